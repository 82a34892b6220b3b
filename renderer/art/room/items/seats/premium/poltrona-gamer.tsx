/*
 * Draws a gaming chair from the floor upwards: castors, column, armrests, backrest, then the seat,
 * whose front hides the foot of the backrest. Light-coloured lines and the lumbar cushion go on
 * top. Paired parts are mostly given for the right side and mirrored about x 50.
 */
import { BothSides, Box, Dot, each, GroundShadow, Line, Shape } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Centres of the wheels. The outer pair comes first, so the lower, nearer pair is painted over it.
 */
const CASTORS = [
  [20, 143],
  [80, 143],
  [34, 146],
  [66, 146],
]

export function PoltronaGamerArt({ c: [racing, shell, light] }: RoomArtProps) {
  // Legs stop 2.5 above the wheel's centre, just inside its radius of 2.6: for the wheel at (20,
  // 143) the leg ends at y 140.5. Their shared start at (50, 135) disappears behind the column.
  // The two bulbs carry the class room-bulb, which any style rule for them relies on.
  return (
    <g>
      <GroundShadow cx={50} cy={145} rx={38} ry={3.2} />
      {each(CASTORS, ([x, y]) => (
        <>
          <Line d={`M50 135L${x} ${y - 2.5}`} stroke={shell} sw={3.4} />
          <Dot x={x} y={y} r={2.6} fill="#0f172a" />
          <Dot x={x} y={y} r={1} fill={light} o={0.7} />
        </>
      ))}
      <Box x={46} y={124} w={8} h={13} r={2} fill={shell} />
      <Box x={46} y={124} w={3} h={13} fill="#fff" o={0.12} />
      <BothSides x={50}>
        {/* The post turns in under the seat, or it would hang beside it. */}
        <Box x={68} y={118} w={12} h={4} r={2} fill={shell} />
        <Box x={74} y={100} w={9} h={22} r={3.5} fill={shell} />
        <Box x={71.5} y={97} w={14} h={6} r={3} fill={racing} />
      </BothSides>
      <Shape d="M31 118L26 76Q26 66 36 66H64Q74 66 74 76L69 118Z" fill={shell} />
      <BothSides x={50}>
        <Shape d="M60 66H64Q74 66 74 76L69.5 114H60Z" fill={racing} />
      </BothSides>
      <Shape d={trapezoidPath([72, 43, 57], [110, 44, 56])} fill={shell} stroke={racing} sw={1} />
      <Shape d="M50 74V108" stroke={light} sw={1.6} o={0.9} />
      <Shape d="M46 78H54M45 84H55M44.6 90H55.4M44.2 96H55.8M44 102H56" stroke={light} sw={0.6} o={0.5} />
      <Box x={36} y={62} w={28} h={12} r={6} fill={racing} stroke={shell} sw={1} />
      <Line d="M44 68H56" stroke={light} sw={2} />
      <Shape d="M31 118Q50 112 69 118L72 128Q50 136 28 128Z" fill={shell} />
      <Shape d="M33 118Q50 113 67 118L68 123Q50 119 32 123Z" fill={racing} />
      <Shape d="M33 124Q50 130 67 124" stroke={light} sw={1.2} />
      <Box x={39} y={94} w={22} h={10} r={5} fill={racing} stroke={shell} sw={0.8} />
      <Line d="M30 76L32 108M70 76L68 108" stroke={light} sw={1.2} o={0.85} />
      {each([28.5, 71.5], (x) => (
        <g className="room-bulb">
          <Dot x={x} y={72} r={1.4} fill={light} />
        </g>
      ))}
    </g>
  )
}
