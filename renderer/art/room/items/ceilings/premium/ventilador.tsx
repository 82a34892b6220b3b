/*
 * Draws a ceiling fan seen almost from the side, with a lamp and a pull cord. The blades turn
 * behind a still motor housing, over a faint ellipse that suggests their sweep.
 */
import { At, Box, Dot, Oval, Shape, times, Turning } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

export function VentiladorArt({ c: [blade, light, metal] }: RoomArtProps) {
  // The squash to 0.2 must stay outside the turning group. Blades then turn in a flat circle that
  // is squashed afterwards, reaching 33 across but only 6.6 down. The other way round, a squashed
  // cross would tumble as a whole.
  return (
    <g>
      <Shape d="M120 0V10" stroke={metal} sw={2} />
      <Shape d="M114 0Q120 5 126 0Z" fill={metal} />
      <Oval x={120} y={16} rx={32} ry={6} fill={blade} o={0.12} />
      <At x={120} y={16} scale={[1, 0.2]}>
        <Turning v={[0, 360]} d={1.4}>
          {times(4, (arm) => (
            <At turn={90 * arm}>
              <Box x={7} y={-5} w={26} h={10} r={5} fill={blade} />
              <Box x={10} y={-2} w={20} h={2.5} r={1.2} fill={light} o={0.7} />
              <Dot x={29} r={1.6} fill={metal} />
            </At>
          ))}
        </Turning>
      </At>
      <Box x={112} y={9} w={16} h={9} r={3.5} fill={metal} />
      <Box x={112} y={9} w={16} h={2.4} r={1.2} fill="#fff" o={0.2} />
      <Shape d={trapezoidPath([18, 114, 126], [21, 116, 124])} fill={metal} />
      <Shape d="M113 22a7 4.5 0 0 0 14 0Z" fill={light} o={0.85} />
      <Oval x={120} y={22.5} rx={7} ry={1.6} fill={metal} />
      <Oval x={120} y={30} rx={16} ry={9} fill={light} o={0.13} />
      <Shape d="M126 12.5h3M126 12.5Q130 14 129 21.5" stroke={light} sw={0.8} />
      <Dot x={129} y={22} r={1.4} fill={light} />
    </g>
  )
}
