/*
 * Draws a standing suit of armour with sword and shield, painted from back to front in one scaled
 * group. The variant supplies steel, polish and heraldry colours, while joints, slits and brass
 * stay fixed. Apart from the plume and the twinkling stars, the parts shown here are still.
 */
import { BothSides, Box, Dot, each, GroundShadow, Line, Oval, Shape, Turning } from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { scaleAbout, trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Shared by the knees, neck, seams and outlines, so the plates read as separate pieces whatever
 * steel the variant brings.
 */
const JOINT = '#64748b'
const SLIT = '#0f172a'
const BRASS = '#facc15'

/**
 * The order of the three colours matters: the third one ties together the plume, the sword guard
 * and the shield.
 */
export function ArmaduraArt({ c: [steel, polish, heraldry] }: RoomArtProps) {
  // Later shapes cover earlier ones, so the order carries the depth. The shield comes after the
  // body and hides most of the left arm; the pale dot at (227, 113) comes after the blade, so the
  // hand seems to grip it. The arm and shoulder are drawn on the right and repeated around x 211.
  // The plume swings about (211, 64), its own starting point, so its root stays in the little
  // socket on the helmet. In the foot row, `leg` is the index, which makes the second foot 12 wide
  // against 11 for the first.
  return (
    <g transform={scaleAbout([211, 146], 0.92)}>
      <GroundShadow cx={211} cy={142} rx={21} ry={3.4} o={0.25} />
      <Box x={196} y={136} w={30} h={5} r={1.5} fill="#475569" />
      {each([201, 213], (x) => (
        <Box x={x} y={112} w={8} h={25} r={2.5} fill={steel} />
      ))}
      {each([199, 212], (x, leg) => (
        <Box x={x} y={134} w={11 + leg} h={3} fill={JOINT} />
      ))}
      <Shape d="M203 114V134M215 114V134" stroke={polish} sw={1.2} o={0.7} />
      {each([205, 217], (x) => (
        <Oval x={x} y={124} rx={4.5} ry={2.5} fill={polish} />
      ))}
      <Shape d={trapezoidPath([106, 198, 224], [115, 196, 226])} fill={steel} />
      <Shape d="M203 106v9M211 106v9M219 106v9" stroke={JOINT} sw={0.9} />

      <Shape d="M199 90Q211 84 223 90L224 108H198Z" fill={steel} />
      <Shape d="M211 88V108" stroke={JOINT} sw={1} />
      <Line d="M203 92Q206 99 205 106M219 92Q216 99 217 106" stroke={polish} sw={1.6} o={0.8} />
      <Shape d="M199 104H223" stroke={JOINT} sw={1} />
      <BothSides x={211}>
        <Dot x={224} y={92} r={6.5} fill={polish} stroke={JOINT} sw={0.8} />
        <Shape d="M227 98L229 112L224 113L222 100Z" fill={steel} />
      </BothSides>

      <Box x={208} y={82} w={6} h={6} fill={JOINT} />
      <Shape d="M202 80V75a9 9 0 0 1 18 0V80Z" fill={steel} />
      <Box x={202} y={79} w={18} h={3} fill={JOINT} />
      <Line d="M206 72Q210 69 212 76" stroke={polish} sw={1.6} o={0.9} />
      <Box x={203} y={73} w={16} h={3} r={1.2} fill={SLIT} />
      <Shape d="M206 78H216M206 80H216" stroke={SLIT} sw={0.8} />
      <Box x={210} y={63} w={2} h={4} fill={JOINT} />
      <Turning v={[-3, 3, -3]} about={[211, 64]} d={3.6}>
        <Shape d="M211 64C209 55 217 52 222 55Q227 59 226 66Q222 61 218 62Q214 62 211 64Z" fill={heraldry} />
        <Shape d="M214 59Q218 56.1 222 60" stroke="#fff" sw={0.8} o={0.4} />
      </Turning>

      <Line d="M229 100V134" stroke="#e2e8f0" sw={2.6} />
      <Shape d="M229 100V134" stroke="#fff" sw={0.8} o={0.8} />
      <Box x={224} y={98} w={10} h={2.6} r={1} fill={heraldry} />
      <Box x={227.6} y={92} w={2.8} h={6} r={1.2} fill="#78350f" />
      <Dot x={229} y={91} r={2.2} fill={BRASS} />
      <Dot x={227} y={113} r={2.6} fill="#f1f5f9" />

      <Shape d="M184 94H204V109Q204 120 194 126Q184 120 184 109Z" fill={heraldry} stroke={JOINT} sw={1.6} />
      <Shape d="M194 98V122M186 108H202" stroke={polish} sw={3} />
      <Shape d="M186 96H202" stroke="#fff" sw={1} o={0.4} />
      <Dot x={194} y={108} r={2} fill={BRASS} />
      <DecorTwinkleStar x={199} y={87} s={4} dur={3.2} />
      <DecorTwinkleStar x={188} y={103} s={3} dur={4.1} begin={1.2} />
      <DecorTwinkleStar x={225} y={118} s={3} dur={3.6} begin={2.2} />
    </g>
  )
}
