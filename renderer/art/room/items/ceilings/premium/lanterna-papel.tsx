/*
 * Draws three paper lanterns that rock from the ceiling while their light pulses. Each row of
 * `LANTERNS` gives only a position, a cord length and radii, and the heights of caps, paper and
 * tassel are worked out from those. The negative `begin` values put each swing already partway
 * through when the picture appears, so the three don't move together.
 */
import { At, Box, each, Fade, Line, Oval, Shape, Turning } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/** `cord` is the string's length; `rx` and `ry` are the paper's radii. */
const LANTERNS = [
  { x: 98, cord: 10, ry: 9, rx: 8, begin: -1 },
  { x: 120, cord: 18, ry: 11, rx: 9.5, begin: -2.5 },
  { x: 142, cord: 14, ry: 9, rx: 8, begin: -4 },
]

export function LanternaPapelArt({ c: [paper, light, dark] }: RoomArtProps) {
  return (
    <g>
      {each(LANTERNS, ({ x, cord, rx, ry, begin }) => {
        // Measured down from the ceiling. With a cord of 10 and `ry` 9 the centre is at 21 and the
        // paper's top at 12, tucked under the cap, which covers 10 to 12.6.
        const y = cord + 2 + ry
        // Just below the paper: 21 + 9 + 2 = 32, where the lower cap ends at 32.1.
        const tassel = y + ry + 2
        // Both caps share this and differ only in `y`. Starting at -0.45 and spanning 0.9 of the
        // radius centres them on the cord.
        const cap = { x: -0.45 * rx, w: 0.9 * rx, h: 2.6, r: 1, fill: dark }
        return (
          <At x={x}>
            <Turning v={[-2.5, 2.5, -2.5]} d={5} begin={begin}>
              <Shape d={`M0 0V${cord}`} stroke={dark} sw={0.9} />
              <Oval y={y} rx={2.2 * rx} ry={1.5 * ry} fill={light} o={0.1}>
                <Fade v={[0.1, 0.22, 0.1]} d={3} begin={begin} />
              </Oval>
              <Box {...cap} y={cord} />
              <Oval y={y} rx={rx} ry={ry} fill={paper} />
              <Oval y={y} rx={0.72 * rx} ry={0.82 * ry} fill={light} o={0.35} />
              <Oval y={y} rx={0.5 * rx} ry={ry} stroke={dark} sw={0.6} o={0.6} />
              <Shape d={`M0 ${y - ry}V${y + ry}`} stroke={dark} sw={0.6} o={0.6} />
              <Shape d={`M${-rx} ${y}H${rx}`} stroke={dark} sw={0.5} o={0.4} />
              <Box {...cap} y={y + ry - 0.5} />
              <Line d={`M0 ${tassel}v3`} stroke={light} sw={1.2} />
              <Shape d={trapezoidPath([tassel + 3, -1.6, 1.6], [tassel + 5.2, -1, 1])} fill={light} />
              <Oval x={-0.45 * rx} y={y - 0.35 * ry} rx={1.6} ry={3} fill="#fff" o={0.25} />
            </Turning>
          </At>
        )
      })}
    </g>
  )
}
