/*
 * Draws a neon sign on a hanging board as stacked SVG layers: halo, wires and board first, then
 * the tube, the heart and a sparkle. Tube and heart are built alike, from a wide blurred stroke up
 * to a thin one in the core colour. Halo, tube, heart and sparkle fade with different periods, so
 * they flicker out of step.
 */
import { Blur, Box, Dot, each, Fade, Shape, sparkleCuspPath, url } from '../../../../kit/index.ts'
import { scaleAbout } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Centred on (60, 40), since 39 + 42 / 2 = 60 and 21 + 38 / 2 = 40; the board and the heart's
 * scaling use the same centre.
 */
const TUBE = { x: 39, y: 21, w: 42, h: 38, r: 6 }
const HEART = 'M60 56C38 42 39 24.5 48 24.5Q57 24 60 31Q63 24 72 24.5C81 24.5 82 42 60 56Z'
const WIRE = '#94a3b8'

export function LetreiroNeonArt({ c: [neon, core, board], uid }: RoomArtProps) {
  // The filter must name the id given to Blur below; the uid prefix keeps it apart from other
  // drawings in the same page.
  const glow = { stroke: neon, filter: url(`${uid}-neon`) }
  return (
    <g>
      <Blur id={`${uid}-neon`} by={2.2} />
      <Dot x={60} y={40} r={34} fill={neon} o={0.14}>
        <Fade v={[0.14, 0.14, 0.05, 0.14, 0.08, 0.14]} d={3.4} />
      </Dot>
      <Shape d="M42 16V11M78 16V11" stroke={WIRE} sw={1} />
      {each([42, 78], (x) => (
        <Dot x={x} y={11} r={1.4} fill={WIRE} />
      ))}
      <Box x={34} y={16} w={52} h={48} r={7} fill={board} stroke="#475569" sw={1} />
      <g>
        <Fade v={[1, 1, 1, 0.25, 1, 0.5, 1, 1]} k={[0, 0.5, 0.6, 0.62, 0.66, 0.68, 0.7, 1]} d={4.2} />
        <Box {...TUBE} {...glow} sw={4} o={0.9} />
        <Box {...TUBE} stroke={neon} sw={1.8} />
        <Box {...TUBE} stroke={core} sw={0.6} />
      </g>
      <g transform={scaleAbout([60, 40], 0.8)}>
        <Fade v={[1, 0.55, 1, 1, 0.7, 1]} k={[0, 0.15, 0.3, 0.7, 0.8, 1]} d={2.6} />
        <Shape d={HEART} {...glow} sw={6} />
        <Shape d={HEART} fill={neon} o={0.18} />
        <Shape d={HEART} stroke={neon} sw={2.6} />
        <Shape d={HEART} stroke={core} sw={1} />
      </g>
      <Shape d={sparkleCuspPath(76, 27, 3)} fill={core}>
        <Fade v={[1, 0.2, 1]} d={1.6} />
      </Shape>
    </g>
  )
}
