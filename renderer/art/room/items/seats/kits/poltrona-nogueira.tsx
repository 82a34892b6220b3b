/*
 * Draws a lounge chair and its footstool from the side. One foot helper serves both pieces at
 * different widths, and one pad builder makes both the headrest and the taller back cushion. The
 * feet and tilted pads go down first, then the seat and wooden arm over their lower ends, and
 * finally the footstool with its book.
 */
import { At, Box, GroundShadow, Line, Shape } from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * reach is half the spread of the feet. The brass glides are centred on the ends at -reach and
 * reach, so they follow when it changes: 16 under the chair, 10 under the stool.
 */
function SwivelFoot({ x, reach, color }: { x: number; reach: number; color: string }) {
  return (
    <At x={x}>
      <Rod d={`M0 -13V-5M${-reach} -1.6L0 -5L${reach} -1.6M0 -5L2 -.8`} color={darker(color, 0.4)} sw={2} />
      <Line d={`M${-reach - 1} 0h2M${reach - 1} 0h2M1 .6h2`} stroke="#d4a24c" sw={1.2} />
    </At>
  )
}

/** A lounge chair of bent wood, seen from its side, with its footstool. */
export function PoltronaNogueiraArt({ c: [wood, leather, base], uid }: RoomArtProps) {
  // Its kit's floor is the same walnut: without the heavy outline it would sink into it.
  const outline = { stroke: darker(wood, 0.7), sw: 0.9 }
  // Lighting below is given this lightened tone rather than the raw leather, matching what lit is
  // called with.
  const hide = lighter(leather, 0.14)
  // The outline is spread last, so its stroke and width win over any that lit brings.
  const [shell, cushion] = [wood, hide].map((color) => ({ ...lit(uid, color), ...outline }))
  // Origin at the pad's top, so a caller places and tilts it from there. The rounded ends keep
  // their size and the straight part takes up the difference: at height 17 the shell's back edge
  // runs from 5 to 12, at 24 from 5 to 19. Below 10 that edge would fold back on itself.
  const backPad = (height: number) => (
    <>
      <Box x={-3} w={14} h={height} r={5.5} {...cushion} />
      <Shape
        d={`M2 -.6Q-6 -1.6-6 5V${height - 5}Q-6 ${height + 1} 2 ${height}Q-1 ${height / 2} 2 -.6Z`}
        {...shell}
      />
      <Line
        d={`M10.6 ${height / 2}h-3.6m0 0l-1.6 -1.6m1.6 1.6l-1.6 1.6`}
        stroke={darker(leather, 0.4)}
        sw={0.6}
      />
      <Glint d="M4 2.2q3.6-.4 4.6 2.6" o={0.35} />
    </>
  )
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={[wood, hide]} />
      <GroundShadow cx={0} cy={-0.5} rx={42} />
      <SwivelFoot x={-11} reach={16} color={base} />
      <SwivelFoot x={30} reach={10} color={base} />
      <Rod d="M-39-50L-30-25" color={base} sw={1.8} />
      <At x={-37} y={-59} turn={-14}>
        {backPad(17)}
      </At>
      <At x={-32.6} y={-42} turn={-19}>
        {backPad(24)}
      </At>
      {/* Seat and arm */}
      <Box x={-24} y={-27} w={37} h={11} r={5} turn={-6} {...cushion} />
      <Glint d="M2-26.4l6-.6q2.6 0 3 2" o={0.35} />
      <Shape d="M-28-21L-26-32L-3-34Q-1-21 12-20.6Q12-15 5-14.4L-19-11.6Q-28-11-28-21Z" {...shell} />
      <Line
        d="M-24-28Q-14-26-6-29M-24-23Q-12-19-3-23M-23-17Q-8-14 6-17.6"
        stroke={darker(wood, 0.3)}
        sw={0.4}
      />
      <Box x={-28} y={-37.4} w={28} h={6} r={3} turn={-5} {...cushion} />
      <Glint d="M-24-35.2l14-1.2" o={0.35} />
      <Line d="M-22-29.4h0M-7-30.8h0" stroke="#d4a24c" sw={1.3} />
      {/* Footstool, with a book laid down open */}
      <Box x={17.5} y={-23} w={25} h={9} r={4.4} {...cushion} />
      <Shape d="M16.6-18Q30-15.6 43.4-18Q43-11.6 37-11.6H23Q17-11.6 16.6-18Z" {...shell} />
      <Glint d="M20-20.6q1-1 4-1" o={0.35} />
      <Shape d="M24-23L31-27.4L38-23L31-24.6Z" {...inked('#f5ead6', 0.3)} />
      <Line d="M23.4-23.6L31-28.2L38.6-23.6" stroke="#1e3a8a" sw={1.2} />
    </At>
  )
}
