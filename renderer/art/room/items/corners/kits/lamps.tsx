/*
 * Draws two floor lamps, a tripod with a pleated shade and an arc lamp on a marble block. Both set
 * up gradients under uid-prefixed ids, then paint shadow and glow before the solid parts, so the
 * light lies behind the stand and the shade.
 */
import {
  At,
  BothSides,
  Box,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Linear,
  Oval,
  path,
  seriesPath,
  Shape,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The glow colour is fixed here, whereas the arc lamp takes its light from the palette. The legs
 * are given for the right side only, inside BothSides. At y = -4 a leg's edges lie near x = 13.1
 * and 15, where the brass foot begins, so the two shapes must change together.
 */
export function LuminariaNogueiraArt({ c: [wood, linen, trim], uid }: RoomArtProps) {
  // In the shade, fill follows the inked spread because the later prop wins. The shade also comes
  // after the pull cord and hides its top end. Subtracting 4 centres the nine pleats: the first
  // runs from x = -10.8 to -14.4, the last from 10.8 to 14.4.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Linear id={`${uid}-linen`} dir="right" stops={[linen, '#fff6d0', linen, darker(linen, 0.14)]} />
      <Linear id={`${uid}-beam`} stops={glowStops('#fde68a', 0.5)} />
      <GroundShadow cx={0} cy={-0.5} rx={19} />
      <Halo id={`${uid}-halo`} y={-65} r={28} color="#fde68a" pulse={6} />
      <Shape d="M-16-58H16L27-20H-27Z" fill={url(`${uid}-beam`)} />
      {/* The tripod, with a shelf for a cactus */}
      <Rod d="M0-52L2-3" color={darker(wood)} sw={1.8} />
      <Oval y={-19.2} rx={10.6} ry={2.2} {...inked(trim)} />
      <Oval y={-20.4} rx={10.6} ry={2} {...inked(lighter(wood, 0.15))} />
      <Rod d="M0-25V-30.4M0-26.6h-2.4v-1.8" color="#5f8a3a" sw={1.7} />
      <Shape d="M-3-24.6h6l-.8 4.4h-4.4Z" {...inked('#c2603f', 0.3)} />
      <BothSides>
        <Shape d="M.4-52h3L16 0h-1.8Z" fill={lighter(wood, 0.22)} stroke={darker(wood, 0.7)} sw={0.7} />
        <Shape d="M13.1-4H15L16 0h-1.8Z" fill="#d4a24c" />
      </BothSides>
      <Box x={-1} y={-59} w={2} h={6} fill="#d4a24c" />
      <Box x={-4} y={-54} w={8} h={4} r={1.2} {...inked('#d4a24c')} />
      <SwayGroup x={8} y={-58} deg={5} dur={3.4}>
        <Line d="M8-58v9" stroke="#d4a24c" sw={0.6} strokeDasharray="0 .9" />
        <Oval x={8} y={-48} rx={0.9} ry={1.4} fill={trim} />
      </SwayGroup>
      <Shape d="M-13-81Q0-83 13-81L17.6-58Q0-55-17.6-58Z" {...inked(linen)} fill={url(`${uid}-linen`)} />
      <Line
        d={seriesPath(9, (pleat) => path`M${2.7 * (pleat - 4)} -81L${3.6 * (pleat - 4)} -57.6`)}
        stroke={darker(linen)}
        sw={0.3}
        o={0.6}
      />
      <Line d="M-13-81Q0-83 13-81M17.6-58Q0-55-17.6-58" stroke={trim} sw={1.3} />
    </At>
  )
}

/**
 * The lamp head, halo, beam and pool of light are all centred on x = -13, while pole and block
 * stand at x = 19. Moving the head means shifting that whole group and the end of the arc.
 */
export function LuminariaArcoArt({ c: [metal, light, marble], uid }: RoomArtProps) {
  // The rods start at y = -14, below the block's top at -16, so painting the marble after them
  // makes the pole look sunk into it. The bulb follows the bright oval to stay visible in the
  // opening.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[metal, marble]} />
      <Linear id={`${uid}-beam`} stops={glowStops(light, 0.6)} />
      <GroundShadow cx={18} cy={-0.5} rx={12} />
      <Oval x={-13} y={-1} rx={16} ry={3} fill={light} o={0.25} />
      <Shape d="M-24-57H-2L3-2H-29Z" fill={url(`${uid}-beam`)}>
        <Fade v={[1, 0.75, 1]} d={5} />
      </Shape>
      <Rod d="M19-14V-50C19-92-13-92-13-70" color={metal} sw={1.5} />
      <Rod d="M19-14V-44" color={metal} sw={2.4} />
      <Box x={17} y={-46} w={4} h={2.4} r={0.6} {...inked(lighter(metal, 0.35), 0.3)} />
      <Shape d="M10-16l2-2.4H26L28-16Z" {...inked(lighter(marble, 0.5), 0.4)} />
      <Box x={10} y={-16} w={18} h={16} r={0.8} {...lit(uid, marble)} />
      <Line
        d="M11-13l5 3l1 4l5 2l2 3.4M16-10l5-1l3-4M27-8l-4 1.6l-1 2.4M11-4l3 1.4"
        stroke={darker(marble, 0.35)}
        sw={0.35}
      />
      <Halo id={`${uid}-halo`} x={-13} y={-55} r={15} color={light} o={0.7} />
      <Box x={-15} y={-72} w={4} h={4} r={1} {...inked(metal)} />
      <Shape d="M-25-57A12 12.4 0 0 1-1-57Z" {...lit(uid, metal)} />
      <Oval x={-13} y={-57} rx={12} ry={2.2} {...inked(metal)} fill={light} />
      <Shape d="M-16.4-58.4a3.6 3.6 0 1 0 6.8 0Z" fill="#fffbeb" />
      <Glint d="M-22-61.4q1.6-4.6 6-5.8" sw={1.1} />
    </At>
  )
}
