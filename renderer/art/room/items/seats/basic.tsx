/*
 * Draws six seats as still SVG groups, with the floor shadow first and the nearer parts over it.
 * Each component splits its three palette colours by position and gives them its own roles, so the
 * third is the legs and arms of one seat and a patch on another. Colours written as hex values
 * don't follow the palette.
 */
import { Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Shared by SofaArt and SofaChesterArt. The legs start at y 132, where both seats end (112 + 20
 * and 114 + 18), so moving either seat would open a gap.
 */
const SofaLegs = ({ color }: { color: string }) => <Line d="M14 132v8M86 132v8" stroke={color} sw={3} />

export function SofaArt({ c: [cloth, cushion, dark] }: RoomArtProps) {
  // The arms come after the cushions and hide 2 units of their outer ends: the left arm reaches x
  // 16, the left cushion starts at 14.
  return (
    <g>
      <GroundShadow cx={50} cy={141} rx={44} ry={4} o={0.2} />
      <Box x={12} y={96} w={76} h={26} r={8} fill={cloth} />
      <Box x={8} y={112} w={84} h={20} r={6} fill={cloth} />
      {each([14, 52], (x) => (
        <Box x={x} y={112} w={34} h={11} r={4} fill={cushion} />
      ))}
      {each([4, 84], (x) => (
        <Box x={x} y={106} w={12} h={26} r={6} fill={dark} />
      ))}
      <SofaLegs color={dark} />
    </g>
  )
}

export function PufeArt({ c: [cloth, top, dark] }: RoomArtProps) {
  // The oval spans x 26 to 70 like the body and rises to 109, so it covers the body's own hump,
  // which peaks at 110.
  return (
    <g>
      <GroundShadow cx={48} cy={140} rx={24} ry={4} o={0.2} />
      <Shape d="M26 116Q48 104 70 116V130Q48 144 26 130Z" fill={cloth} />
      <Oval x={48} y={116} rx={22} ry={7} fill={top} />
      <Dot x={48} y={116} r={2} fill={dark} />
      <Shape d="M30 124Q48 132 66 124" stroke={dark} sw={1.2} o={0.4} />
    </g>
  )
}

export function PoltronaRasgadaArt({ c: [cloth, cushion, patch] }: RoomArtProps) {
  // The rotation sits on the outer group, so the shadow tilts with the chair. The patch turns
  // about 41 101, its own centre (34 + 14 / 2, 96 + 10 / 2).
  return (
    <g transform="rotate(-4 50 130)">
      <GroundShadow cx={50} cy={141} rx={34} ry={4} o={0.2} />
      <Box x={22} y={90} w={56} h={36} r={10} fill={cloth} />
      {each([16, 70], (x) => (
        <Box x={x} y={108} w={14} h={28} r={6} fill={cloth} />
      ))}
      <Box x={26} y={116} w={48} h={16} r={4} fill={cushion} />
      <Box x={34} y={96} w={14} h={10} fill={patch} turn={[10, 41, 101]} />
      <Shape d="M34 98L46 104M36 104L44 100" stroke="#78350f" sw={0.8} />
      <Shape d="M58 98q6-3 7 2q4 2 1 8q-7-2-8-10Z" fill="#f5f5f4" stroke="#d6d3d1" />
      <Dot x={62} y={104} r={3} fill="#f5f5f4" />
      <Shape d="M23 136v5M77 136v3" stroke="#3f2a14" sw={3} />
    </g>
  )
}

export function SofaChesterArt({ c: [leather, sheen, dark] }: RoomArtProps) {
  // Two rows of five studs end just above the seat, at 112 + 1.3 = 113.3 against 114. The arms
  // follow the seat to cover its ends.
  return (
    <g>
      <GroundShadow cx={50} cy={141} rx={44} ry={4} />
      <Shape d="M10 98Q50 84 90 98V122H10Z" fill={leather} />
      {each([104, 112], (y) => each([22, 36, 50, 64, 78], (x) => <Dot x={x} y={y} r={1.3} fill={dark} />))}
      <Box x={8} y={114} w={84} h={18} r={5} fill={leather} />
      <Box x={14} y={114} w={72} h={8} r={3} fill={sheen} o={0.35} />
      {each([9, 91], (x) => (
        <Oval x={x} y={114} rx={7} ry={10} fill={leather} stroke={dark} />
      ))}
      <SofaLegs color={dark} />
    </g>
  )
}

export function CamaNuvemArt({ c: [cloud, mattress, fold] }: RoomArtProps) {
  // The mattress edge sags to 136.5 in the middle, slightly above the cloud's lower edge at about
  // 137, so no gap shows between them.
  return (
    <g>
      <GroundShadow cx={50} cy={141} rx={42} ry={4} o={0.18} />
      <Shape
        d="M10 128C5 118 13 109 26 112C30 99 48 98.6 54 108C61 101 76 103 80 114C93 112 95 129 84 132.6Q50 141.6 14 132.4Z"
        fill={cloud}
      />
      <Shape d="M14 132Q50 141 86 132V138H14Z" fill={mattress} />
      <Oval x={28} y={118} rx={12} ry={6} fill="#fff" o={0.85} />
      <Line d="M60 116H76" stroke={fold} sw={1.5} o={0.6} />
    </g>
  )
}

export function TronoArt({ c: [gold, star, velvet] }: RoomArtProps) {
  // The velvet strip shares the gold seat's top at y 112 but is only 6 high, leaving gold below
  // and at both sides.
  return (
    <g>
      <GroundShadow cx={50} cy={141} rx={30} ry={4} o={0.25} />
      <Shape d="M28 128V72L36 80L42 66L50 76L58 66L64 80L72 72V128Z" fill={gold} stroke="#a16207" sw={1.2} />
      <Box x={34} y={84} w={32} h={30} r={4} fill={velvet} />
      <Shape d="M50 92l2.4 6.6L59 99l-5.2 3.8L56 109l-6-3.8L44 109l2.2-6.2L41 99l6.6-.4Z" fill={star} />
      <Box x={22} y={112} w={56} h={16} r={4} fill={gold} stroke="#a16207" />
      <Box x={26} y={112} w={48} h={6} r={2} fill={velvet} />
      <Dot x={36} y={76} r={2} fill="#38bdf8" />
      <Dot x={64} y={76} r={2} fill="#22c55e" />
      <Line d="M26 128v12M74 128v12" stroke="#a16207" sw={4} />
    </g>
  )
}
