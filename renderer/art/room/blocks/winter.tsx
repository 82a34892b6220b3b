import { At, Box, Line, Shape, times } from '../../kit/index.ts'
import { darker } from './finish.tsx'
import { SteamWisp } from './fire.tsx'

interface Placed {
  /** Where it stands. */
  x: number
  y: number
  scale?: number
}

/** 16 tall, with snow on its boughs. */
export function SnowyFir(place: Placed) {
  return (
    <At {...place}>
      <Shape d="M0 1V-3" stroke="#57351c" sw={1.4} />
      {times(3, (tier) => (
        <At y={-1.6 - 4.2 * tier} scale={1 - 0.2 * tier}>
          <Shape d="M-5.6 0L0-8L5.6 0Q0 1.4-5.6 0Z" fill="#166534" />
          <Line d="M-5.2 0q1.6 1 2.8.1q2.4 1.4 4.8 0q1.2.9 2.8-.1" stroke="#f8fafc" sw={1} />
        </At>
      ))}
    </At>
  )
}

/** 14 wide, with its windows lit and its chimney smoking. */
export function SnowyCottage({ wall, light, ...place }: Placed & { wall: string; light: string }) {
  return (
    <At {...place}>
      <SteamWisp x={3.7} y={-14} h={5} begin={-0.1 * place.x} />
      <Box x={2.6} y={-13.4} w={2.2} h={5} fill={darker(wall)} />
      <Shape d="M-5.6 0V-7L0-12L5.6-7V0Z" fill={wall} />
      <Line d="M-7-6.2L0-12.4L7-6.2M2.6-13.6h2.2" stroke="#f8fafc" sw={1.9} />
      <Shape d="M1 0V-3.6a1.4 1.4 0 0 1 2.8 0V0Z" fill={darker(wall, 0.5)} />
      <Shape d="M-4-5h3.2v3.2H-4ZM-1-8a1 1 0 1 0 2 0a1 1 0 1 0-2 0Z" fill={light} />
      <Shape d="M-2.4-5v3.2M-4-3.4h3.2" stroke={wall} sw={0.35} />
    </At>
  )
}
