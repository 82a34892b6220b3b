/*
 * Draws a brick fireplace with a burning log fire and a candle and plant on the mantel. The order
 * of painting builds the depth: wall and joints, hearth slab, dark firebox with a pulsing glow,
 * logs, flames and finally rising sparks. The fire colour is shared by the glow, the largest flame
 * and the candle.
 */
import {
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Oval,
  Radial,
  RisingMote,
  seriesPath,
  Shape,
  url,
} from '../../../../kit/index.ts'
import { FlameShape } from '../../../blocks/flame-shape.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Left open at the bottom: a fill closes the shape by itself, while the stroke leaves no line
 * across the hearth.
 */
const FIREBOX = 'M160 68V42Q160 29 179 29Q198 29 198 42V68'
/**
 * Collects the mortar lines of 8 courses into one path, so the whole wall needs a single stroke.
 */
const JOINTS = seriesPath(8, (course) => {
  // The last course starts at 63.5 and its joints reach 70, below the wall's end at 68; the slab
  // painted later covers the excess.
  const y = 18 + 6.5 * course
  // Odd courses start 6 units, half a brick, further left and need one more joint: 150 to 210
  // against 156 to 204.
  const [first, count] = course % 2 ? [150, 6] : [156, 5]
  return `M146 ${y}H212` + seriesPath(count, (brick) => `M${first + 12 * brick} ${y}v6.5`)
})
const DARK_WOOD = '#78350f'

export function LareiraArt({ c: [brick, fire, spark], uid }: RoomArtProps) {
  // The three central flames share the base at 62 and shrink from 27 to 15 to 8. The taller ones
  // must be painted first, or they would hide the inner ones. Their different durations keep the
  // flicker irregular.
  return (
    <g>
      <Radial id={`${uid}-warm`} cx={0.5} cy={1} r={0.9} stops={glowStops(fire, 0.85)} />
      <Box x={151} y={8} w={4} h={5} fill="#f8fafc" />
      <g className="room-flame">
        <Oval x={153} y={6.6} rx={1.2} ry={2.2} fill={fire} />
      </g>
      <Shape d={trapezoidPath([8, 200, 206], [13, 201, 205])} fill="#b45309" />
      <Line d="M203 8Q200 5 202 3M203 8Q206 5 208 6M203 8Q203 4 205 3" stroke="#16a34a" sw={1.2} />
      <Box x={140} y={12} w={78} h={6} r={2} fill={DARK_WOOD} />
      <Box x={140} y={12} w={78} h={1.8} r={0.9} fill="#fff" o={0.25} />
      <Box x={146} y={18} w={66} h={50} fill={brick} />
      <Shape d={JOINTS} stroke="#000" sw={0.7} o={0.28} />
      <Box x={140} y={67} w={78} h={5} r={1.5} fill="#57534e" />

      <Shape d={FIREBOX} fill="#1c1917" />
      <Shape d={FIREBOX} fill={url(`${uid}-warm`)}>
        <Fade v={[0.7, 1, 0.75, 1, 0.7]} d={1.8} />
      </Shape>
      <Shape d={FIREBOX} stroke="#000" sw={1.4} o={0.4} />
      <Box x={164} y={62} w={30} h={5} r={2.5} turn={[-4, 179, 64]} fill={DARK_WOOD} />
      <Box x={166} y={59} w={28} h={5} r={2.5} turn={[5, 180, 61]} fill="#92400e" />
      <Dot x={165} y={64.5} r={2.2} fill="#a16207" />
      <FlameShape cx={179} base={62} h={27} w={10} fill={fire} dur={0.9} />
      <FlameShape cx={171} base={62} h={17} w={6} fill="#fb923c" dur={0.7} begin={0.2} />
      <FlameShape cx={188} base={62} h={19} w={6.5} fill="#fb923c" dur={0.8} begin={0.4} />
      <FlameShape cx={179} base={62} h={15} w={6} fill="#fbbf24" dur={0.6} />
      <FlameShape cx={179} base={62} h={8} w={3.4} fill={spark} dur={0.5} begin={0.1} />
      {each(
        [
          [174, 0],
          [183, 0.7],
          [179, 1.3],
        ],
        ([x, begin]) => (
          <RisingMote x={x} y={46} rise={14} r={0.9} fill={spark} dur={1.8} begin={begin} />
        ),
      )}
    </g>
  )
}
