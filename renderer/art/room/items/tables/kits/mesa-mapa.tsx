/*
 * Draws a table with a map spread over it, as SVG placed at the mesa slot's anchor. Paint order
 * does the layering: shadow, stretcher and legs first, then the top and its front edge, then the
 * map, and last the quill, candle, coins and compass that lie on them. Lighting comes before the
 * shapes and shares its uid with them; the colours handed to lit are the ones in its list, so a
 * newly lit colour belongs there too.
 */
import {
  At,
  BothSides,
  Box,
  GroundShadow,
  Line,
  Oval,
  Shape,
  straightStarPath,
} from '../../../../kit/index.ts'
import { darker, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import { Doubloons } from '../../../blocks/pirate.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The palette is read by position. Wood also colours the waves and the star on the map, while ink
 * draws the dashed route, the cross and the compass needle.
 */
export function MesaMapaArt({ c: [wood, parchment, ink], uid }: RoomArtProps) {
  // The map must follow the table's edge, which spans y -13 to -9: the parchment runs down to -7
  // and so covers it, and the roll at -8 hides the parchment's lower end. Segments such as
  // M-31-11h0 have no length and show just as dots, which needs round or square line caps. Three
  // coins climb from y -16 to -18.4 as a stack, and the one at [12, 2] lies on the floor.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[wood, parchment]} />
      <GroundShadow cx={0} cy={1} rx={33} />
      <Rod d="M-25-3H25" color={darker(wood, 0.2)} sw={1.8} />
      <BothSides>
        <Shape d="M23-11h6v2q2 3-1 6l1.4 4.6h-6.8L24-3q-3-3-1-6Z" {...lit(uid, wood)} />
      </BothSides>
      <Shape d="M-27-29H27L34-13H-34Z" {...inked(lighter(wood, 0.15))} />
      <Line d="M-29-24H29M-31.6-18.6H31.6" stroke={darker(wood)} sw={0.4} />
      <Box x={-34} y={-13} w={68} h={4} r={0.8} {...lit(uid, wood)} />
      <Line d="M-31-11h0M31-11h0" stroke="#c9a227" sw={1.4} />
      {/* The map hangs over the edge */}
      <Shape d="M-17-28H2l1.4 1.6L5-28H17L21-13V-7H-21V-13l1-4l1.6-1l-1-1.4Z" {...lit(uid, parchment)} />
      <Box x={-22} y={-8} w={44} h={3} r={1.5} {...inked(darker(parchment, 0.1), 0.4)} />
      <Shape
        d="M-13-18C-16-24-7-26-2-24S12-27 14-21S13-13 5-14.4S-11-12-13-18Z"
        fill="#b5c47e"
        stroke="#7fb8c4"
        sw={1.1}
      />
      <Line
        d="M-6-21l2-2.8l2 2.8l1.4-1.8l1.4 1.8M-17-10.4q1-1.2 2 0t2 0M-7-10.6q1-1.2 2 0t2 0M4-10.4q1-1.2 2 0t2 0"
        stroke={wood}
        sw={0.45}
      />
      <Line d="M-11-18Q-6-14.6-2-17.4T6-19" stroke={ink} sw={0.7} strokeDasharray="1 1.4" />
      <Line d="M7.4-22.4l4.4 4m0-4l-4.4 4" stroke={ink} sw={1.4} />
      <Shape d={straightStarPath(16.6, -11.6, 3, 0.22)} fill={wood} />
      <At x={-14} y={-24} turn={-14}>
        <Shape d="M0 0L-1.4-3V-8H1.4V-3Z" {...inked('#e2e8f0', 0.3)} />
        <Rod d="M0-9v-3" color={ink} sw={1.3} />
        <Rod d="M-2.6-8.2h5.2M0-12.6h0" color="#c9a227" sw={0.9} />
      </At>
      <Oval x={24} y={-24} rx={3.4} ry={1.1} {...inked('#c9a227', 0.3)} />
      <Box x={22.6} y={-30.6} w={2.8} h={6.4} r={0.6} {...inked('#fef3c7', 0.3)} />
      <Halo id={`${uid}-candle`} x={24} y={-32} r={6} color="#fde68a" />
      <FlameFlicker x={24} y={-30.8} s={0.65} />
      <Doubloons
        at={[
          [25, -16],
          [29, -15],
          [25.2, -17.2],
          [24.8, -18.4],
          [12, 2],
        ]}
      />
      <Oval x={-26} y={-17} rx={4.2} ry={2.9} {...inked('#c9a227', 0.35)} />
      <Oval x={-26} y={-17.2} rx={3} ry={1.9} fill="#fffbeb" />
      <Shape d="M-28-16.2l4-2l-1.6 1.6Z" fill={ink} stroke={ink} sw={0.3} />
    </At>
  )
}
