/*
 * Draws four small tables, each a stateless SVG group that takes three colours from `c` by
 * position. They share one coordinate space, with the ground shadow centred at 120,143. SVG paints
 * in document order, so the shadow comes first and the things on the table last.
 */
import { Box, Dot, each, GroundShadow, Oval, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

export function MesinhaArt({ c: [top, legs, box] }: RoomArtProps) {
  // The top ends at 126 + 5 = 131, exactly where the legs start, so move them together.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={22} ry={2.5} o={0.18} />
      <Box x={100} y={126} w={40} h={5} r={1.5} fill={top} stroke={legs} sw={0.8} />
      {each([103, 134], (x) => (
        <Box x={x} y={131} w={3} h={11} fill={legs} />
      ))}
      <Box x={112} y={121} w={9} h={5} r={1} fill={box} />
    </g>
  )
}

export function MesaRedondaArt({ c: [top, pedestal, vase] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={16} ry={2.5} o={0.18} />
      <Box x={117} y={128} w={6} h={14} fill={pedestal} />
      <Oval x={120} y={142} rx={9} ry={2} fill={pedestal} />
      <Oval x={120} y={127} rx={20} ry={5} fill={top} stroke={pedestal} o={0.92} />
      <Shape d="M114 122H119L118 116H116Z" fill={vase} />
      <Dot x={117} y={115} r={2.5} fill={vase} />
    </g>
  )
}

export function MesaBanqueteArt({ c: [wood, gold, cloth] }: RoomArtProps) {
  // Legs follow the cloth in order to stay in front of it between y 131 and 135.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={34} o={0.2} />
      <Box x={88} y={124} w={64} h={7} r={2} fill={wood} />
      <Box x={88} y={131} w={64} h={4} fill={cloth} />
      {each([92, 146], (x) => (
        <Box x={x} y={131} w={4} h={12} fill={wood} />
      ))}
      <Box x={112} y={116} w={16} h={8} r={2} fill={gold} />
      <Dot x={104} y={121} r={3} fill={cloth} />
      <Dot x={137} y={121} r={3} fill={gold} />
    </g>
  )
}

export function CaixoteArt({ c: [wood, slats, vegetable] }: RoomArtProps) {
  // Lines at 130 and 136 cut the 18-unit box, which starts at 124, into three bands of 6.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={16} ry={2.5} o={0.18} />
      <Box x={105} y={124} w={30} h={18} fill={wood} stroke={slats} sw={1.2} />
      <Shape d="M105 130h30M105 136h30" stroke={slats} sw={1.2} />
      <Dot x={114} y={122} r={3} fill={vegetable} />
      <Dot x={122} y={121} r={3.2} fill="#ef4444" />
    </g>
  )
}
