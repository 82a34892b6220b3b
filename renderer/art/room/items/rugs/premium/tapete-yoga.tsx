/*
 * Draws a partly rolled mat: shadow, slanted mat, dashed border and dots, then a flower and the
 * roll, which comes late enough to cover the mat's far edge.
 */
import { At, Box, Dot, each, Line, Oval, Shape, SIDES, times } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

export function TapeteYogaArt({ c: [mat, light, dark] }: RoomArtProps) {
  // The petals turn about 0 0, their shared base, rather than about their own centres, and the 0.5
  // scale lays the whole fan flat.
  return (
    <g>
      <Shape d={trapezoidPath([122, 98, 142], [147, 82, 158])} fill="#000" o={0.15} />
      <Shape d={trapezoidPath([121, 98, 142], [146, 82, 158])} fill={mat} />
      <Shape
        d={trapezoidPath([124.5, 101, 139], [143.5, 87, 153])}
        stroke={light}
        sw={0.8}
        strokeDasharray="2 1.5"
        o={0.85}
      />
      {each([127, 132, 137, 142], (y) => {
        // The mat's half width grows with y, and taking 0.78 of it keeps the dots inside the
        // dashed border: y 127 gives about 19.4, so six dots run evenly from 100.6 to 139.4.
        const reach = 0.78 * (21 + (16 * (y - 121)) / 25)
        return times(6, (dot) => <Dot x={120 + reach * (0.4 * dot - 1)} y={y} r={0.8} fill={light} o={0.4} />)
      })}
      <At x={120} y={138} scale={[1, 0.5]}>
        {each([-60, -30, 0, 30, 60], (angle) => (
          <Oval y={-4.5} rx={2.4} ry={4.6} turn={[angle, 0, 0]} fill={light} stroke={dark} sw={0.7} />
        ))}
        <Dot r={2} fill={dark} />
      </At>
      {each(SIDES, (side) => (
        <Oval x={120 + 14 * side} y={143} rx={3} ry={1.1} turn={8 * side} fill={dark} o={0.35} />
      ))}
      <Box x={97} y={118} w={46} h={6} r={3} fill={light} stroke={dark} sw={0.7} />
      <Dot x={139.5} y={121} r={2.2} stroke={dark} sw={0.7} />
      <Dot x={139.5} y={121} r={0.9} fill={dark} />
      <Box x={112} y={117.5} w={5} h={7} r={1.5} fill={dark} o={0.8} />
      <Line d="M100 119.8H137" stroke="#fff" sw={0.8} o={0.45} />
    </g>
  )
}
