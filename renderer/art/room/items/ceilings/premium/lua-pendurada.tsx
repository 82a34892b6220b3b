/*
 * Draws a crescent moon with a sleeping face, hung on two cords, with small stars beside it. The
 * moon, its glow and its cords rock together about (120, 0), the point where both cords start. The
 * star strings lie outside that group and stay still, and one star bobs slightly on its own.
 */
import { Dot, Fade, fivePointStarPath, Line, Oval, Shape, Sliding, Turning } from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

export function LuaPenduradaArt({ c: [silver, glow, ink] }: RoomArtProps) {
  // The crescent is two arcs between the same ends, (116, 8) and (116, 46). The outer one is a
  // half circle of radius 19 reaching x = 135, while the flatter inner one of radius 34 bulges
  // only to about 121.8. If the moon moves, the face, the craters and the cord ends must move with
  // it.
  return (
    <g>
      <Turning v={[-2.5, 2.5, -2.5]} about={[120, 0]} d={6}>
        <Shape d="M120 0L116 8" stroke={ink} sw={1} />
        <Shape d="M120 0L134 22" stroke={ink} sw={0.6} o={0.5} />
        <Oval x={124} y={27} rx={27} ry={24} fill={glow} o={0.1}>
          <Fade v={[0.1, 0.24, 0.1]} d={4.2} />
        </Oval>
        <Shape d="M116 8A19 19 0 0 1 116 46A34 34 0 0 0 116 8Z" fill={silver} stroke={ink} sw={0.8} />
        <Line d="M118 12A15 15 0 0 1 132 26" stroke="#fff" sw={2.2} o={0.55} />
        <Dot x={130} y={19} r={2.2} fill={ink} o={0.35} />
        <Dot x={131.5} y={35} r={1.8} fill={ink} o={0.35} />
        <Dot x={128} y={29} r={1.2} fill={ink} o={0.3} />
        <Line d="M121 25q2 2 4 0" stroke={ink} sw={1} />
        <Line d="M121.5 31q1.8 1.6 3.6 0" stroke={ink} sw={0.9} />
        <Oval x={122.5} y={28} rx={1.8} ry={1.1} fill="#f9a8d4" o={0.6} />
      </Turning>
      <Shape d="M100 0V24M91 0V34M148 0V16" stroke={ink} sw={0.7} />
      <Sliding v="0 0;0 1.5;0 0" d={3}>
        <Shape d={fivePointStarPath(100, 27, 4, 0.5)} fill={glow} />
      </Sliding>
      <Shape d={fivePointStarPath(91, 37, 3, 0.5)} fill={silver} />
      <Shape d={fivePointStarPath(148, 19, 3.2, 0.5)} fill={glow} />
      <DecorTwinkleStar x={104} y={14} s={3.4} fill={glow} dur={2.6} />
      <DecorTwinkleStar x={140} y={40} s={3} dur={3.1} begin={1.1} />
      <DecorTwinkleStar x={113} y={42} s={2.4} fill={silver} dur={2.9} begin={2} />
    </g>
  )
}
