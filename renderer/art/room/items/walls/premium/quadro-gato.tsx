/*
 * Draws a framed picture of a cat with a ball of yarn, back to front: cord, frame, canvas, yarn,
 * tail, body, head and face. The tail swings and the eyes blink on separate clocks, while the rest
 * stays still. Feet and ears are drawn for the right half and repeated by BothSides about x 60.
 */
import { AnimAttr, BothSides, Box, Dot, each, Line, Oval, Shape, Turning } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const YARN = '#ef4444'
const INK = '#111827'

export function QuadroGatoArt({ c: [fur, canvas, frame] }: RoomArtProps) {
  // The tail comes before the body, so its pivot at (70, 54) stays hidden under the body's edge
  // while it swings 8 degrees. The blink squeezes the iris from 2.6 to 0.3 high between 90 and 98
  // percent of 4.5 s, which takes about 0.36 s and leaves the eyes open for the rest.
  return (
    <g>
      <Shape d="M44 16L60 9L76 16" stroke="#6b7280" sw={0.8} />
      <Box x={33} y={15} w={54} h={48} r={2} fill={frame} />
      <Box x={37} y={19} w={46} h={40} fill={canvas} />
      <Box x={37} y={19} w={46} h={40} fill="#000" o={0.06} />
      <Dot x={46} y={54} r={4} fill={YARN} />
      <Shape d="M43 52q3-2 6 0M43 55q4 0 6-3" stroke="#fecaca" sw={0.7} />
      <Shape d="M50 55Q56 59 62 57" stroke={YARN} sw={0.8} />

      <Turning v={[0, -8, 0]} about={[70, 54]} d={2.4}>
        <Line d="M70 54Q80 54 78 44" stroke={fur} sw={4} />
      </Turning>
      <Oval x={60} y={51} rx={11} ry={9} fill={fur} />
      <Shape d="M54 46q2 4 0 8M66 46q-2 4 0 8" stroke="#000" sw={1.4} o={0.18} />
      <BothSides x={60}>
        <Oval x={65} y={58} rx={3.2} ry={1.8} fill={fur} />
        <Shape d="M69 31L68 23L62 29Z" fill={fur} />
        <Shape d="M67 29L66.5 25.5L64 28Z" fill="#fbcfe8" />
      </BothSides>
      <Dot x={60} y={37} r={9} fill={fur} />
      <Shape d="M56 29.5v3M60 29v3.4M64 29.5v3" stroke="#000" sw={1.2} o={0.18} />
      {each([56, 64], (x) => (
        <>
          <Oval x={x} y={37} rx={2.4} ry={2.6} fill="#a3e635">
            <AnimAttr a="ry" v={[2.6, 2.6, 0.3, 2.6, 2.6]} k={[0, 0.9, 0.94, 0.98, 1]} d={4.5} />
          </Oval>
          <Oval x={x} y={37} rx={0.7} ry={2} fill={INK} />
        </>
      ))}
      <Shape d="M59 40H61L60 41Z" fill="#f472b6" />
      <Shape d="M60 41v1.4q-1.3 1.2-2.6 0M60 42.4q1.3 1.2 2.6 0" stroke={INK} sw={0.6} />
      <Shape d="M52 40L46 39M52 42L46 44M68 40L74 39M68 42L74 44" stroke="#e5e7eb" sw={0.6} o={0.9} />
    </g>
  )
}
