/*
 * Draws an arched stone window with a full moon, a castle and a wolf, and bats flying past.
 * Coordinates are relative to the slot's anchor, with x = 0 on the arch's axis. The scene is
 * painted from back to front inside one clip: sky, stars, moon, clouds, land, bats, railing,
 * cobweb. The keystone, ledge and candle come after the clip and may therefore stand outside the
 * opening.
 */
import {
  AnimMotion,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  Line,
  Linear,
  path,
  seriesPath,
  Shape,
  Sliding,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { Cobweb } from '../../../blocks/cobweb.tsx'
import { darker, Glint, Halo, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import { FlyingBat } from '../../../blocks/flying-bat.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Serves both as the clip of the view and as the pale outline drawn round it, so the two edges
 * cannot drift apart.
 */
const OPENING = 'M-24 26V-5Q-23-21 0-29Q23-21 24-5V26Z'
const STARS = [
  [-16, -10],
  [-9, -19],
  [19, 3],
  [-19, 2],
]
/**
 * These are window coordinates, not offsets from the moon. Moving the moon from (4, -7) means
 * moving the craters and the halo too.
 */
const CRATERS = [
  [0, -11, 2.6],
  [9, -3, 2],
  [8, -13, 1.3],
  [-1, -1, 1.4],
]

/**
 * Lighting gets the same uid and the stone colour that the later lit calls pass; keep the two in
 * agreement when a lit part takes another colour.
 */
export function JanelaLuaArt({ c: [night, moon, stone], uid }: RoomArtProps) {
  // Derived from the night colour, so castle and wolf stay darker than whatever sky is chosen.
  const land = darker(night, 0.65)
  // The bats' paths run from x = -32 to 32, past the opening's edges at -24 and 24, so they enter
  // and leave behind the stone. Bat 0 takes 9 seconds at scale 0.75, bat 1 takes 12 at scale 0.5.
  // The scale sits on an inner group, which leaves the path in window units. The railing has 11
  // bars, 4.4 apart, from -22 to 22. The candle's foot is at 19 + 7 = 26, the top of the ledge.
  return (
    <At {...SLOT_ANCHOR.janela}>
      <Lighting uid={uid} colors={[stone]} />
      <Linear id={`${uid}-sky`} stops={[night, night, '#7e3aa8']} />
      <Shape d="M-28.6 27V-5Q-27.6-24 0-33Q27.6-24 28.6-5V27Z" {...lit(uid, stone)} />
      <BothSides>
        <Line
          d="M24 16h4.6M24 5h4.6M24-6h4.4M20-16.6l3.6-2.4M11.6-24l2.2-3.4"
          stroke={darker(stone, 0.5)}
          sw={0.5}
        />
      </BothSides>
      <Clip id={`${uid}-view`} shape={OPENING}>
        <Box x={-25} y={-30} w={50} h={57} fill={url(`${uid}-sky`)} />
        {each(STARS, ([x, y], star) => (
          <TwinkleStar x={x} y={y} r={0.8} begin={-0.7 * star} />
        ))}
        <Halo id={`${uid}-halo`} x={4} y={-7} r={24} color={moon} o={0.7} pulse={6} />
        <Dot x={4} y={-7} r={12.4} fill={moon} />
        {each(CRATERS, ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill={darker(moon, 0.13)} />
        ))}
        <Sliding v="-8 0;10 0;-8 0" d={22} ease>
          <Line d="M-12 2H6M-5 4.4H14M10-17h12" stroke={lighter(night, 0.4)} sw={2.8} o={0.6} />
        </Sliding>
        {/* A castle on one hill, and a wolf on the other */}
        <Shape
          d="M-25 27V17L-21 16V7h-1l3-7l3 7h-1v4h3V4h-1l3.4-9L-8 4h-1V17Q-2 21 2 20L8 14H20L25 19V27Z"
          fill={land}
        />
        <Shape d="M-12.2 6h1.4v2.6h-1.4ZM-19.6 9h1.2v2h-1.2ZM-15.6 13h1.2v2h-1.2Z" fill="#fde047" />
        <Shape
          d="M9.4 14.4l.4-5Q8.4 6 8.6 3L7-.8l1.4.8l.2-1.6l2.4 3l2.2-.2l-.8 1.8Q13.4 7 16 9.6q1.4 1.6 1 3.2q3 0 3.4-3q1.4 5-4 4.6Z"
          fill={land}
        />
        {times(2, (bat) => (
          <g>
            <AnimMotion path={`M-32 ${-6 * bat}Q0 ${-22 + 8 * bat} 32 -12`} d={9 + 3 * bat} b={4 + bat / 2} />
            <At scale={0.75 - 0.25 * bat}>
              <FlyingBat phase={0.2 * bat} />
            </At>
          </g>
        ))}
        <Line
          d={`M-25 22.4H25${seriesPath(11, (bar) => path`M${-22 + 4.4 * bar} 27v-7.4`)}`}
          stroke={lighter(stone, 0.1)}
          sw={0.7}
        />
        <At x={-25} y={-24}>
          <Cobweb reach={20} rings={[12, 16]} o={0.4} />
        </At>
      </Clip>
      <Shape d={OPENING} stroke={lighter(stone, 0.25)} sw={0.9} />
      <Shape d="M-3-33.4H3L2-27H-2Z" {...inked(lighter(stone, 0.2))} />
      <Box x={-32} y={26} w={64} h={4.6} r={1} {...lit(uid, stone)} />
      <Glint d="M-30 27.2H30" sw={0.5} o={0.25} />
      <Box x={-29.4} y={19} w={3.2} h={7} r={0.7} {...inked('#fef3c7', 0.3)} />
      <FlameFlicker x={-27.8} y={18.8} s={0.65} />
    </At>
  )
}
