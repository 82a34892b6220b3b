/*
 * Draws a gilded chandelier with candles and crystal pendants. The mount and a short rod stay
 * still, while the body below sways as one group about (120, 2), a point inside the mount. Arms,
 * candles and pendants come from coordinate tables that must agree with one another and with the
 * ring drawn between them.
 */
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Oval,
  Radial,
  Shape,
  sinHash,
  TwinkleDot,
  url,
} from '../../../kit/index.ts'
import { MetalSheenGradient } from '../../blocks/luxury.tsx'
import { SwayGroup } from '../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../drawer.ts'

const ARMS = [
  'M120 16Q96 14 90 26',
  'M120 16Q144 14 150 26',
  'M120 16Q107 18 104 30',
  'M120 16Q133 18 136 30',
]
/**
 * Each pair is an x and the top of the candle. The candle is 6 high, so its foot must meet an
 * arm's end: 20 + 6 = 26 for the arm ending at (90, 26), and 24 + 6 = 30 for (104, 30).
 */
const CANDLES = [
  [90, 20],
  [104, 24],
  [136, 24],
  [150, 20],
]

/** Where each hangs, and the length of its thread. */
const PENDANTS = [
  [91, 3],
  [97, 6],
  [103, 8],
  [109, 10],
  [115, 12],
  [120, 13],
  [125, 12],
  [131, 10],
  [137, 8],
  [143, 6],
  [149, 3],
]

export function LustreImperialArt({ c: [gold, crystal, light], uid }: RoomArtProps) {
  // SVG ids are shared by the whole document, so the gradient ids carry `uid`; without it two
  // chandeliers on one page would clash.
  const gilded = url(`${uid}m`)
  const cut = { fill: crystal, stroke: '#ffffffcc' }
  // A pendant's origin is the bottom of its thread, drawn upward again by the same length, so the
  // threads all start at y = 30 on the ring. The middle one hangs at 30 + 13 = 43. Flames begin at
  // x / 80, 1.125 s for the first and 1.875 s for the last, so they don't flicker in step.
  return (
    <g>
      <MetalSheenGradient id={`${uid}m`} c={gold} />
      <Radial id={`${uid}gl`} stops={glowStops(light, 0.65)} />
      <Dot x={120} y={26} r={44} fill={url(`${uid}gl`)}>
        <Fade v={[0.75, 1, 0.8, 1, 0.75]} d={4} />
      </Dot>
      <Box x={110} w={20} h={3} r={1} fill={gilded} />
      <Box x={119.2} y={3} w={1.6} h={9} fill={gilded} />
      <SwayGroup x={120} y={2} deg={1.4} dur={6}>
        <Oval x={120} y={15} rx={5} ry={3.4} fill={gilded} />
        {each(ARMS, (arm) => (
          <Line d={arm} stroke={gilded} sw={1.6} />
        ))}
        <Oval x={120} y={29} rx={31} ry={4} stroke={gilded} sw={1.2} />
        <Box x={119.3} y={16} w={1.4} h={20} fill={gilded} />
        {each(CANDLES, ([x, top]) => (
          <>
            <Box x={x - 1} y={top} w={2} h={6} fill="#fff7ed" />
            <Oval x={x} y={top - 2} rx={1.3} ry={2.4} fill={light}>
              <AnimAttr a="ry" v={[2.4, 1.8, 2.6, 2, 2.4]} d={1.3} begin={x / 80} />
            </Oval>
          </>
        ))}
        {each(PENDANTS, ([x, thread], pendant) => (
          <At x={x} y={30 + thread}>
            <Shape d={`M0 0V${-thread}`} stroke={crystal} sw={0.3} />
            <Shape d="M0 0L1.5 2.4L0 6L-1.5 2.4Z" {...cut} sw={0.25} />
            <TwinkleDot
              x={0}
              y={3}
              r={1.9}
              begin={3 * sinHash(pendant + 1)}
              dur={2.2 + sinHash(pendant + 10)}
            />
          </At>
        ))}
        <Shape d="M120 36L123.4 40.4L120 46.4L116.6 40.4Z" {...cut} sw={0.3} />
        <TwinkleDot x={120} y={41} />
      </SwayGroup>
    </g>
  )
}
