/*
 * Draws a sofa of three equal modules whose right end extends into a chaise with a throw over it.
 * The steel legs and the long body come first, then the modules with their own back, base and seat
 * pads, then the mirrored armrests. The chaise is painted over the finished right module, so it
 * needs no special case in the loop, and the loose cushions come last.
 */
import { At, BothSides, Box, Dot, each, GroundShadow, Line, Shape } from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Left edges, one module width apart: -37 + 24.6 = -12.4, and so on. The last module ends at 36.8,
 * just under the armrest that starts at 36.6.
 */
const MODULES = [-37, -12.4, 12.2]
/**
 * The seam and button inside a module sit at 12.3, half of this value written out, so they and the
 * edges above must change with it.
 */
const MODULE_WIDTH = 24.6

export function SofaModularArt({ c: [cloth, cushions, steel], uid }: RoomArtProps) {
  // Both colours also go to Lighting under the same uid; keep the two lists in step.
  const [body, pad] = [lit(uid, cloth), lit(uid, cushions)]
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={[cloth, cushions]} />
      <GroundShadow cx={0} cy={-1} rx={47} />
      <Rod d="M-42-8v6.4h8V-8M-4-8v6.4M43-8v5.4M14-4V.6H38V-4" color={steel} sw={1.2} />
      <Box x={-41} y={-39} w={82} h={30} r={3} {...body} />
      {each(MODULES, (x) => (
        <At x={x}>
          <Box y={-44} w={MODULE_WIDTH} h={22} r={4} {...pad} />
          <Line d="M12.3-42v18M2-34H22.6" stroke={cloth} sw={0.4} />
          <Dot x={12.3} y={-34} r={0.9} fill={darker(cloth)} />
          <Glint d="M2.4-39q0-2.8 3-2.8h4" o={0.3} />
          <Box y={-15} w={MODULE_WIDTH} h={8} r={1.4} {...body} />
          <Box y={-23} w={MODULE_WIDTH} h={9} r={3} {...pad} />
          <Glint d="M3-20.8h12" o={0.25} />
        </At>
      ))}
      <BothSides>
        <Box x={36.6} y={-31} w={9.4} h={24} r={2.6} {...body} />
        <Glint d="M39-29h4.6" o={0.25} />
      </BothSides>
      {/* The last module reaches out as a chaise, under a throw */}
      <Box x={11} y={-10} w={30} h={7.4} r={1.4} {...body} />
      <Shape
        d="M14-23H35Q37-23 37.6-21L41-14V-11Q41-9 39-9H13Q11-9 11-11V-14L12-21Q12.2-23 14-23Z"
        {...pad}
      />
      <Line d="M12-14.4H40" stroke={lighter(cushions)} sw={0.5} />
      <Shape d="M23-23.4H33L36.4-14.6V-5H24V-14.6Z" {...inked('#f5efe0', 0.3)} />
      <Shape d="M25.2-23.4l1.4 8.8V-5M30.8-23.4l3 8.8V-5" stroke={steel} sw={0.8} />
      <Shape d="M24.2-4.2H36.4" stroke="#f5efe0" sw={1.8} strokeDasharray=".5 .8" />
      <At x={-29} y={-29} turn={-12}>
        <Shape d="M-7-7Q0-5.6 7-7Q5.6 0 7 7Q0 5.6-7 7Q-5.6 0-7-7Z" {...inked('#e9c46a')} />
        <Line d="M-4 3.4V0a4 4 0 0 1 8 0V3.4M-1.6 3.4V0a1.6 1.6 0 0 1 3.2 0V3.4" stroke="#fff7ed" sw={0.9} />
      </At>
      <Dot x={-18} y={-27.4} r={5} {...inked('#264653')} />
      <Line d="M-21-27.4h6M-18-30.4v6M-20-29.4l4 4m0-4l-4 4" stroke="#5c8794" sw={0.4} />
    </At>
  )
}
