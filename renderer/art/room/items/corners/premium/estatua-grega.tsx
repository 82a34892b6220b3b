/*
 * Draws a robed marble figure with a raised arm and a laurel wreath, on a two-part plinth. It is
 * built from back to front out of three variant colours and one fixed green, and has no animation.
 */
import { Box, Dot, GroundShadow, Line, Shape } from '../../../../kit/index.ts'
import { scaleAbout } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Stroked twice, once wide in marble and once thin in shade, so both strokes bend together. The
 * laurel sprig starts just past its end at (228, 68) and has to move with it.
 */
const RAISED_ARM = 'M216 82Q226 79 228 68'
const LAUREL = '#84cc16'

export function EstatuaGregaArt({ c: [marble, shade, carving] }: RoomArtProps) {
  // The raised arm is painted before the robe, which hides its shoulder end; the lowered arm comes
  // after and lies in front. Hair covers the head, and the wreath covers the hair. The robe's hem
  // and the slab's top share y 122, so the figure stands without a gap.
  return (
    <g transform={scaleAbout([211, 146], 0.93)}>
      <GroundShadow cx={211} cy={142} rx={18} ry={3.2} o={0.2} />
      <Box x={195} y={126} w={32} h={14} r={1.5} fill={shade} />
      <Box x={192} y={122} w={38} h={6} r={1.5} fill={marble} />
      <Shape d="M200 131H222M200 135H222" stroke={carving} sw={0.8} o={0.7} />

      <Line d={RAISED_ARM} stroke={marble} sw={5} />
      <Shape d={RAISED_ARM} stroke={shade} sw={1} o={0.7} />
      <Line d="M229 66L227 60M229 66L233 62M229 66L234 67" stroke={LAUREL} sw={1.4} />
      <Shape d="M201 82Q211 77 221 82L226 102L230 122H192L196 102Z" fill={marble} />
      <Shape d="M203 84Q198 102 194 122H202Q203 102 206 86Z" fill={shade} o={0.55} />
      <Shape d="M205 86Q211 100 223 106" stroke={carving} sw={1.1} />
      <Shape
        d="M209 100Q211 112 215 122M216 104Q218 114 222 122M203 104Q201.5 113 202 122"
        stroke={carving}
        sw={1}
        o={0.85}
      />
      <Shape d="M201 82Q211 90 221 82" stroke={carving} sw={1.2} />
      <Line d="M202 84Q198.2 94 200 104" stroke={marble} sw={4.5} />

      {/* The neck reaches into the robe, or the head would float over the shoulders. */}
      <Box x={208.5} y={72} w={5} h={8} fill={marble} />
      <Dot x={211} y={68} r={7} fill={marble} />
      <g fill={shade}>
        <Shape d="M204 66C204 55.3 218 55.3 218 66Q211 60 204 66Z" />
        <Dot x={206} y={63.5} r={2.2} />
        <Dot x={211} y={60.5} r={2.4} />
        <Dot x={216} y={63.5} r={2.2} />
      </g>
      <Line d="M204.5 63Q211 57 217.5 63" stroke={LAUREL} sw={1.8} />
      <Line d="M208 69v1M214 69v1M209.5 73q1.5 1 3 0" stroke={carving} sw={0.9} />
      <Shape d="M200 124H222" stroke="#fff" sw={1} o={0.5} />
    </g>
  )
}
