/*
 * Draws a writing desk with a computer, a pile of books and a lamp, in absolute coordinates. Legs
 * and drawers are painted before the desktop, which covers their upper ends, and the objects
 * follow on top. No part of it is animated here.
 */
import { Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Accent marks the handles, the screen's glow, two of the books and the lamp shade, so a change of
 * palette reaches them together.
 */
export function EscrivaninhaArt({ c: [top, frame, accent] }: RoomArtProps) {
  // The books meet exactly: 116.6 + 2.4 = 119, 119 + 2.4 = 121.4, and 121.4 + 2.6 = 124, the
  // desktop's upper edge. Each trapezoid takes two edges as height, left end and right end; the
  // accent one is inset within the dark one to leave a bezel. The lamp's glow and bulb share the
  // room-bulb group, so a style on that class reaches both without touching the arm or shade.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={35} o={0.2} />
      <Box x={91} y={129} w={4} h={13} fill={frame} />
      <Box x={99} y={129} w={3} h={11} fill={frame} o={0.55} />
      <Box x={130} y={129} w={22} h={14} r={1.5} fill={frame} />
      <Shape d="M130 136H152" stroke={top} sw={0.8} />
      {each([131.4, 138.4], (y) => (
        <Box x={138} y={y} w={6} h={1.4} r={0.7} fill={accent} />
      ))}
      <Box x={102} y={129} w={26} h={4} r={1.2} fill={frame} />
      <Box x={112} y={130.2} w={6} h={1.4} r={0.7} fill={accent} />
      <Box x={88} y={124} w={64} h={5.5} r={2} fill={top} stroke={frame} sw={0.9} />
      <Line d="M91 125.3H149" stroke="#fff" sw={0.8} o={0.4} />

      <Box x={96} y={121} w={22} h={3.2} r={1} fill={frame} />
      <Shape
        d={trapezoidPath([109.5, 100.4, 114.4], [120.6, 99, 116])}
        fill="#1f2937"
        stroke={frame}
        sw={1}
      />
      <Shape d={trapezoidPath([111.2, 101.6, 113.2], [118.8, 101, 114.2])} fill={accent} o={0.5} />
      <Line d="M103 113.5H110M103 116H112" stroke={accent} sw={0.8} />
      <Box x={120} y={116.6} w={12} h={2.4} r={0.6} fill={accent} />
      <Box x={121} y={119} w={11} h={2.4} r={0.6} fill={frame} />
      <Box x={120.4} y={121.4} w={12} h={2.6} r={0.6} fill={accent} o={0.8} />

      <Oval x={142} y={124} rx={5} ry={1.2} fill={frame} />
      <Line d="M142 123.5L140 113L145 106.5" stroke={frame} sw={1.3} />
      <Shape d="M141.5 105.6L150 108.8L148 112.4L140 108.6Z" fill={accent} stroke={frame} sw={0.7} />
      <g className="room-bulb">
        <Oval x={147} y={115} rx={6} ry={4.4} fill="#fde68a" o={0.28} />
        <Dot x={146.4} y={111.6} r={1.3} fill="#fef9c3" />
      </g>
    </g>
  )
}
