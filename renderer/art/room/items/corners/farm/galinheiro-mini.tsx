/*
 * Draws a small raised hen house as SVG, with a hen in the doorway, two eggs beside the ramp and a
 * chick on the ground. Later elements paint over earlier ones, so the shadow, legs and ramp come
 * first, then walls, roof and doorway, and the hen goes in after the dark opening she stands in.
 * The three palette colours arrive by position as wall paint, trim and ramp, while the roof,
 * animals and outlines keep fixed colours.
 */
import { At, Box, Dot, each, GroundShadow, Oval, Shape, Sliding } from '../../../../kit/index.ts'
import { FarmChick } from '../../../blocks/farm.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const OUTLINE = '#7f1d1d'
/**
 * Spread onto both body and head, so the two overlapping circles stay matched in fill and outline.
 */
const FEATHERS = { fill: '#fafaf9', stroke: '#a8a29e', sw: 0.4 }

/**
 * The hen is drawn around her feet at the local origin, so moving the outer placement moves her
 * whole. Her comb reaches 20 up, to y 111, and the bob lifts it to 110.5, which still clears the
 * top of the door arch at 108.5.
 */
function Hen() {
  return (
    <At x={211} y={131}>
      <Sliding v="0 0;0 -0.5;0 0" d={1.8}>
        <Oval y={-6} rx={7} ry={6} {...FEATHERS} />
        <Dot x={2} y={-13.4} r={4.4} {...FEATHERS} />
        <Shape d="M.6-17.4L1.2-20L2.6-18.4L4-20L4.6-17Q2.6-18.2.6-17.4Z" fill="#dc2626" />
        <Dot x={3.6} y={-14} r={0.7} fill="#1c1917" />
        <Shape d="M6-13.8L8.2-13.2L6-12.4Z" fill="#f59e0b" />
        <Oval x={5.1} y={-10.8} rx={0.8} ry={1.2} fill="#dc2626" />
      </Sliding>
    </At>
  )
}

export function GalinheiroMiniArt({ c: [paint, trim, ramp] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={29} />
      <Shape d="M187 146V132M235 146V132" stroke="#6b4423" sw={2.4} />
      <Shape d="M222 146L208 132H214L228 146Z" fill={ramp} stroke="#5e4023" sw={0.5} />
      <Shape d="M211 134l4-1M214 137l4-1M218 140l4-1M221 143l4-1" stroke="#5e4023" sw={0.6} />

      <Box x={184} y={96} w={54} h={36} fill={paint} stroke={OUTLINE} sw={0.7} />
      <Shape d="M184 105h54M184 114h54M184 123h54" stroke={OUTLINE} sw={0.5} o={0.7} />
      {each([184, 235], (x) => (
        <Box x={x} y={96} w={3} h={36} fill={trim} />
      ))}
      <Shape d="M179 97L211 76L243 97Z" fill="#475569" stroke="#1e293b" sw={0.7} />
      <Shape d="M186 92L211 76L236 92M193 87L211 76L229 87" stroke="#334155" sw={0.5} />
      <Shape d="M204 96a7 7 0 0 1 14 0Z" fill={trim} stroke={OUTLINE} sw={0.5} />
      <Dot x={211} y={93} r={2.4} fill="#57534e" />

      <Box x={202} y={108} w={19} h={24} r={9} fill="#1c1917" />
      <Shape d="M202 132V118a9.5 9.5 0 0 1 19 0V132Z" fill="#292524" />
      <Hen />
      {each([189, 225], (x) => (
        <At x={x} y={103}>
          <Box w={9} h={9} fill="#fde68a" stroke={OUTLINE} sw={0.5} />
          <Shape d="M4.5 0V9M0 4.5H9" stroke={OUTLINE} sw={0.4} />
        </At>
      ))}
      <Box x={189} y={140} w={13} h={6} fill="#b98a55" stroke="#7d5a35" sw={0.4} />
      <Oval x={192.4} y={139.6} rx={2} ry={2.5} fill="#fff7ed" />
      <Oval x={197} y={139.2} rx={2} ry={2.5} fill="#fef3c7" />
      <FarmChick x={231} y={146} s={0.9} begin={-1} />
    </g>
  )
}
