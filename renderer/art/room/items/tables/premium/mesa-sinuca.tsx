/*
 * Draws a pool table seen slightly from above, in absolute coordinates. Legs, apron and wooden
 * frame are painted first, the cloth is laid inside the frame, and pockets, markers, cue and balls
 * go on top. The trapezoids are wider at the front, and the hand-placed pockets follow that slant.
 */
import { Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Outlines the timber and fills the feet.
 */
const DARK_WOOD = '#451a03'
/**
 * The back pair is 53.2 apart and the front pair 63.2, following the cloth's corners. The two
 * middle pockets are drawn separately because they are smaller.
 */
const CORNER_POCKETS = [
  [93.4, 122.4],
  [146.6, 122.4],
  [88.4, 132],
  [151.6, 132],
]
/**
 * The rack, in columns of 1, 2, 3 and 1, its point turned towards the cue ball at x 108. Within
 * the third column centres are 2.8 apart and balls 3.2 wide, so the nearer one overlaps the one
 * behind it; keep each column listed from back to front.
 */
const BALLS = [
  { x: 132, y: 124, fill: '#facc15' },
  { x: 135.4, y: 122.6, fill: '#ef4444' },
  { x: 135.4, y: 125.8, fill: '#3b82f6' },
  { x: 138.8, y: 121.8, fill: '#111827' },
  { x: 138.8, y: 124.6, fill: '#f97316' },
  { x: 138.8, y: 127.4, fill: '#a855f7' },
  { x: 142, y: 123.2, fill: '#22c55e' },
]

/**
 * Ivory serves the rail markers and the cue's shaft; the balls have fixed colours and look the
 * same in each variant.
 */
export function MesaSinucaArt({ c: [cloth, wood, ivory] }: RoomArtProps) {
  // Leaves out the stroke width, which varies from 0.5 on the legs to 0.8 on the frame.
  const timber = { fill: wood, stroke: DARK_WOOD }
  // The cue is one ivory line from x 92 to 118 with its ends painted over: 92 to 95 as the butt
  // and 116 to 118 as the tip, so those two lines must come later. Pockets leave their fill to the
  // surrounding group. A ball's highlight is placed from its centre, 0.5 up and left, and follows
  // when the ball is moved.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={38} o={0.2} />
      {each([87, 148], (x) => (
        <>
          <Box x={x} y={135} w={5} h={7} {...timber} sw={0.5} />
          <Box x={x - 1} y={141} w={7} h={2} r={1} fill={DARK_WOOD} />
        </>
      ))}
      <Box x={84} y={133.5} w={72} h={5} {...timber} sw={0.6} />
      <Box x={84} y={133.5} w={72} h={2} fill="#fff" o={0.15} />
      <Shape d={trapezoidPath([119.5, 90, 150], [133.5, 84, 156])} {...timber} sw={0.8} />
      <Shape d={trapezoidPath([122.8, 95, 145], [131, 90, 150])} fill={cloth} />
      <Shape d={trapezoidPath([122.8, 95, 145], [124.6, 94, 146])} fill="#000" o={0.2} />
      <Shape d="M100 126.5q20-2 40 0" stroke="#fff" sw={0.7} o={0.18} />
      <g fill="#0b0f1a">
        {each(CORNER_POCKETS, ([x, y]) => (
          <Oval x={x} y={y} rx={2.4} ry={1.5} />
        ))}
        {each([122.1, 132.4], (y) => (
          <Oval x={120} y={y} rx={2.2} ry={1.3} />
        ))}
      </g>
      {each([102, 111, 129, 138], (x) => (
        <Box x={x} y={120.4} w={1.6} h={1} fill={ivory} />
      ))}
      {each([93, 105, 135, 147], (x) => (
        <Box x={x} y={132} w={1.8} h={1} fill={ivory} />
      ))}
      <Line d="M92 130.6H118" stroke={ivory} sw={1.1} />
      <Line d="M92 130.6H95" stroke="#78350f" sw={1.1} />
      <Line d="M116 130.6H118" stroke="#1f2937" sw={1.1} />
      {each(BALLS, ({ x, y, fill }) => (
        <>
          <Dot x={x} y={y} r={1.6} fill={fill} />
          <Dot x={x - 0.5} y={y - 0.5} r={0.5} fill="#fff" o={0.7} />
        </>
      ))}
      <Dot x={108} y={126.8} r={1.7} fill="#f8fafc" />
      <Dot x={107.4} y={126.2} r={0.5} fill="#fff" />
      <Box x={124} y={128.8} w={3} h={2} r={0.4} fill="#38bdf8" />
    </g>
  )
}
