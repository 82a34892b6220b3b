/*
 * Draws two spooky walls: a faded ornamental paper with eyes that appear in the dark, and a
 * night-time stone wall with bats, panelling and bunting. Both lay out static motifs with nested
 * loops and put moving things above them, with start times and positions read from small tables.
 * The order of elements is the depth order, so the panelling covers the lower stones and the
 * bunting hangs in front.
 */
import {
  At,
  BothSides,
  Box,
  cyclePick,
  Dot,
  each,
  Fade,
  Oval,
  Scaling,
  Shape,
  sinHash,
  Sliding,
  times,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { Cobweb } from '../../blocks/cobweb.tsx'
import { lensPath, pennantPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Each x is the left eye, and the right one is placed 5 units further. The different begin values
 * keep the two pairs from sharing one rhythm.
 */
const LURKING_EYES = [
  { x: 200, y: 30, begin: 0 },
  { x: 36, y: 74, begin: 2.2 },
]

/**
 * Odd rows shift by 15, half the column step, so the ornaments interlock; the ninth column of an
 * odd row lands at 255, past the edge. One pair of lenses is turned 90 degrees to cross the other
 * pair. The eyes stay hidden for the first half of their cycle and are gone again at 0.85 of it.
 */
export function ParedeAssombradaArt({ c: [paper, ornament, glow] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(5, (row) =>
        times(9, (col) => (
          <At x={30 * col + 15 * (row % 2)} y={10 + 22 * row} fill={ornament} o={0.55}>
            <Shape d={lensPath(10, 5) + lensPath(-10, 5)} turn={90} />
            <Shape d={lensPath(8, 6) + lensPath(-8, 6)} o={0.7} />
            <Dot r={1.4} fill={glow} o={0.5} />
          </At>
        )),
      )}
      <Cobweb reach={34} rings={[10, 18, 26]} o={0.3} />
      {each(LURKING_EYES, ({ x, y, begin }) => (
        <At x={x} y={y} fill={glow}>
          <Fade v={[0, 0, 1, 1, 0, 0]} k={[0, 0.5, 0.55, 0.8, 0.85, 1]} d={7} begin={begin} />
          <Oval rx={1.4} ry={0.9} />
          <Oval x={5} rx={1.4} ry={0.9} />
        </At>
      ))}
    </g>
  )
}

/**
 * Unequal periods make the bats drift in and out of step instead of repeating one joint pattern.
 */
const BATS = [
  { x: 70, y: 34, scale: 0.9, period: 6, begin: 0 },
  { x: 176, y: 22, scale: 0.7, period: 7, begin: 2 },
  { x: 130, y: 50, scale: 0.55, period: 5.4, begin: 3.5 },
]

/**
 * The slide wraps the placed and scaled body, so its path is in wall units and has to be
 * multiplied by scale itself: the first bat swings 18 units, the last 11. Starting and ending at
 * 0, 0 lets the loop repeat without a jump. Body and ears stay outside Scaling, so just the wings
 * flatten to a quarter of their height.
 */
function Bat({ x, y, scale, period, begin }: (typeof BATS)[number]) {
  return (
    <Sliding
      v={[
        [0, 0],
        [-20 * scale, -6],
        [0, 0],
      ]}
      d={period}
      begin={begin}
    >
      <At x={x} y={y} scale={scale} fill="#0b0712">
        <Oval rx={2.2} ry={3} />
        <BothSides>
          <Shape d="M1.6-1.4L2.2-4L.3-2.6Z" />
        </BothSides>
        <Scaling v="1 1;1 0.25;1 1" d={0.4}>
          <BothSides>
            <Shape d="M1.6-1Q6-5.4 12-2.4Q9.6-1 9.6 1.8Q7.2 0 5.8 3Q4 .8 1.6 1.8Z" />
          </BothSides>
        </Scaling>
      </At>
    </Sliding>
  )
}

/**
 * Serves as a pennant colour and as the ink of the faces.
 */
const BLACK = '#18181b'

/**
 * Two swags of 120 span the wall. Faces go on pennants 0, 3 and 6, which with a list of three
 * colours all take the first one. A list of another length, or with black first, could put a black
 * face on a black pennant.
 */
function Bunting({ colors }: { colors: string[] }) {
  return times(2, (swag) => (
    <At x={120 * swag} y={4}>
      {times(7, (pennant) => {
        // Takes the middle of each seventh of the string. The height 26 * t * (1 - t) is the curve
        // of the string below, whose control point is at 13, so pennants hang exactly on it:
        // pennant 3 has t 0.5, x 60 and y 6.5. Change 13 and 26 together.
        const along = (pennant + 0.5) / 7
        return (
          <At x={120 * along} y={26 * along * (1 - along)}>
            <Shape d={pennantPath(0, 0, 10, 10)} fill={cyclePick(colors, pennant)} />
            {pennant % 3 === 0 && (
              <Shape
                d="M-2.4 2.4l1-1.2l1 1.2ZM.4 2.4l1-1.2l1 1.2ZM-2 4.6q2 1.6 4 0"
                fill={BLACK}
                stroke={BLACK}
                sw={0.4}
              />
            )}
          </At>
        )
      })}
      <Shape d="M0 0Q60 13 120 0" stroke="#a8a29e" sw={0.5} />
    </At>
  ))
}

export function ParedeHalloweenArt({ c: [night, orange, purple] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={night} />
      {times(6, (course) =>
        times(10, (index) => {
          // Starts one stone to the left because odd courses shift right by 15. Stone -1 then
          // covers -14 to 14 and fills the left edge; in even courses it lies outside the wall.
          const stone = index - 1
          return (
            <Box
              x={30 * stone + 15 * (course % 2) + 1}
              y={14 * course + 1}
              w={28}
              h={12}
              r={2}
              fill="#fff"
              o={sinHash(13 * course + stone) > 0.6 ? 0.1 : 0.05}
            />
          )
        }),
      )}
      {times(14, (star) => (
        <Dot
          x={240 * sinHash(star + 40)}
          y={20 + 50 * sinHash(star + 80)}
          r={0.5 + 0.5 * sinHash(star)}
          fill="#fef3c7"
          o={0.5}
        >
          <Fade v={[0.15, 0.7, 0.15]} d={2 + 3 * sinHash(star + 3)} />
        </Dot>
      ))}
      {each(BATS, (bat) => (
        <Bat {...bat} />
      ))}
      <Box y={82} w={240} h={22} fill="#120a1c" />
      {times(8, (panel) => (
        <Box x={30 * panel + 4} y={86} w={22} h={14} r={1.4} stroke={purple} sw={0.6} o={0.45} />
      ))}
      <Box y={81} w={240} h={2} fill={orange} o={0.85} />
      <Bunting colors={[orange, BLACK, purple]} />
      <BothSides x={120}>
        <Cobweb reach={30} rings={[9, 16, 23]} o={0.4} />
      </BothSides>
    </g>
  )
}
