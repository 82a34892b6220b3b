// What one fishes with, as on the shelf of a shop.
import type { ReactNode } from 'react'
import { Box, Dot, each, GroundShadow, Line, Oval, path, Shape, times } from '#art/kit/index.ts'
import { type BaitId, BUCKET_SIZE, isBait, isRod, type RodId } from '#shared/world/lake/tackle.ts'
import { Drawing } from '../../icons/drawing.tsx'

interface RodPaint {
  pole: string
  grip: string
  reel: string
  mark?: ReactNode
}

const BAMBOO_KNOTS = [
  [13.57, 28],
  [19.14, 22],
  [24.71, 16],
] as const

const RODS: Record<RodId, RodPaint> = {
  iniciante: { pole: '#c9a26b', grip: '#7a5532', reel: '#9ca3af' },
  pescador: { pole: '#3b6ea8', grip: '#1f2937', reel: '#cbd5e1' },
  bambu: {
    pole: '#a3b85a',
    grip: '#6b7a2e',
    reel: '#d4a017',
    mark: each(BAMBOO_KNOTS, ([x, y]) => <Dot x={x} y={y} r={1.5} fill="#6b7a2e" />),
  },
  mestre: {
    pole: '#1f1b2e',
    grip: '#7f1d1d',
    reel: '#fbbf24',
    mark: <Shape d="M24 13L26 11L27 14Z" fill="#fbbf24" />,
  },
  ouro: {
    pole: '#fbbf24',
    grip: '#b45309',
    reel: '#fef08a',
    mark: <Dot x={25} y={14} r={2.5} fill="#fef08a" stroke="#b45309" sw={0.6} />,
  },
  almas: {
    pole: '#7c3aed',
    grip: '#2e1065',
    reel: '#a3e635',
    mark: (
      <>
        <Dot x={25} y={14} r={3} fill="#2e1065" stroke="#a3e635" sw={0.8} />
        <Dot x={25} y={14} r={1.1} fill="#a3e635" />
      </>
    ),
  },
}

/** A rod that this version doesn't know looks like a beginner's. */
export function RodIcon({ rod, size = 40 }: { rod: string; size?: number }) {
  const { pole, grip, reel, mark } = RODS[isRod(rod) ? rod : 'iniciante']
  return (
    <Drawing box={40} size={size}>
      {/* On light ground the line is seen by its shadow. */}
      <Line d="M34 6Q37 18 33 26" stroke="#475569" sw={1.3} o={0.55} />
      <Line d="M34 6Q37 18 33 26" stroke="#e5e7eb" sw={0.7} />
      <Dot x={33} y={27} r={1.8} fill="#ef4444" />
      <Line d="M8 34L34 6" stroke={pole} sw={2.4} />
      <Line d="M8 34L14 27" stroke={grip} sw={4} />
      <Dot x={15} y={29} r={3.4} fill={reel} stroke="#1f2937" sw={0.8} />
      {mark}
    </Drawing>
  )
}

interface ShrimpPaint {
  body: string
  line: string
  rings: string
  feelers: string
}

const Shrimp = ({ body, line, rings, feelers }: ShrimpPaint) => (
  <>
    <Line
      d="M28.6 16C31 11.6 33.4 9.4 36.4 8.6M29.6 17.6C32.6 14.6 34.6 14 37 14.4"
      stroke={feelers}
      sw={0.9}
    />
    <Line d="M23 24.6L21.6 28.4M19.4 25.6L18 29.4M26 21.6L26.4 25.8" stroke={line} sw={1} />
    <Shape d="M11.8 25.4L6.4 22.2L5.6 26.2L7 30.2L12.6 28.2Z" fill={body} stroke={line} sw={0.8} />
    <Shape
      d="M28 14C34.4 15.6 33.6 23.6 26 28.4C21 31.2 15 30.2 11 28.6C10.2 27.6 10.4 26 11 24.8C16.4 25.4 20 24.4 21.6 21.4C23 18.4 23 14.2 28 14Z"
      fill={body}
      stroke={line}
      sw={0.8}
    />
    <Line
      d="M22.2 20.4Q26 21.4 28.6 26M19.4 24Q22 26 22.4 29.4M15 25.4Q16.8 27.4 16.6 29.8"
      stroke={rings}
      sw={1.2}
    />
    <Dot x={28.4} y={17.6} r={1.2} fill="#1f2937" />
  </>
)

const BAITS: Record<BaitId, ReactNode> = {
  minhoca: (
    <>
      <Line d="M8 26Q12.4 30 18 24T28 21.4Q32 21 33 16" stroke="#a8505c" sw={5} />
      <Line d="M8 26Q12.4 30 18 24T28 21.4Q32 21 33 16" stroke="#e8909a" sw={4} />
      <Line d="M15.6 25.2L18.2 27.4M18 22.6L20.8 24.6" stroke="#c96a77" sw={1} />
    </>
  ),
  larva: (
    <>
      {times(4, (k) => (
        <Dot x={10 + 5 * k} y={24 - k} r={4.2 - 0.3 * k} fill="#f5e6b8" stroke="#c9a96a" sw={0.6} />
      ))}
      <Dot x={29} y={20} r={3} fill="#8a5a2c" />
      <Dot x={30.2} y={19.2} r={0.6} fill="#fff" />
    </>
  ),
  barata: (
    <>
      <Line
        d="M14 20L9.4 15.4M14 28L9.4 32M22.4 19.4L25 14.4M22.4 28.6L25 33.4M28.4 22.4C31.4 20.4 33 17.4 36 17M28.4 25.6C31.6 27 33.4 29.4 36.2 29.6"
        stroke="#3b1d0c"
        sw={1}
      />
      <Oval x={20} y={24} rx={9} ry={6} fill="#7a3f1d" />
      <Line d="M20 18V30M20 24H11.4" stroke="#4a2410" sw={0.8} />
      <Shape d="M24.4 19.2Q30.6 21 29 24Q30.6 27 24.4 28.8Q26.4 24 24.4 19.2Z" fill="#5c2d13" />
      <Line d="M13 21.4Q15.4 19.8 18 19.8" stroke="#c98a5c" sw={1} o={0.8} />
    </>
  ),
  camarao: <Shrimp body="#f28b6a" line="#c2573a" rings="#fcd5c4" feelers="#c2573a" />,
  neon: (
    <>
      <Dot x={22} y={23} r={12} fill="#22d3ee" o={0.18} />
      <Shrimp body="#22d3ee" line="#0e7490" rings="#ecfeff" feelers="#67e8f9" />
    </>
  ),
  lula: (
    <>
      {times(4, (k) => {
        const sway = k % 2 ? 3 : -3
        return <Line d={path`M${15 + 3 * k} 22q${sway} 3 0 5t0 5`} stroke="#e8a9c2" sw={1.6} />
      })}
      <Shape
        d="M14 8L8.4 12.8L14.6 14L16 22H24L25.4 14L31.6 12.8L26 8L20 1.8Z"
        fill="#f2c4d6"
        stroke="#c98aa8"
        sw={0.8}
      />
      <Dot x={18} y={16} r={1.2} fill="#1f2937" />
      <Dot x={22} y={16} r={1.2} fill="#1f2937" />
    </>
  ),
  sangue: (
    <>
      <Box x={16} y={6} w={8} h={4} r={0.8} fill="#7a5532" />
      <Shape
        d="M15 10H25V14C28.4 15.8 30 19 30 23C30 28.8 26.4 33 20 33S10 28.8 10 23C10 19 11.6 15.8 15 14Z"
        fill="#b91c1c"
        stroke="#5a0b0b"
        sw={0.8}
      />
      <Line d="M13 24Q12.8 20 15.6 17.6" stroke="#fca5a5" sw={1.6} o={0.8} />
      <Shape d="M20.6 19.4Q24.6 23.6 20.6 28Q16.6 23.6 20.6 19.4Z" fill="#fbbf24" o={0.8} />
    </>
  ),
}

export const BaitIcon = ({ bait, size = 40 }: { bait: string; size?: number }) => (
  <Drawing box={40} size={size}>
    <GroundShadow cx={20} cy={33} rx={13} o={0.18} />
    {isBait(bait) && BAITS[bait]}
  </Drawing>
)

const BUCKET_FISH = ['#7fb6cf', '#c89466', '#9fb5a8']

/** With as many fish peeking out as it holds. */
export function BucketIcon({ size = 40, fish = 0 }: { size?: number; fish?: number }) {
  const peeking = Math.min(BUCKET_SIZE, fish)
  return (
    <Drawing box={40} size={size}>
      <GroundShadow cx={20} cy={35} rx={12} ry={2.6} o={0.2} />
      <Line d="M9 14Q20 4 31 14" stroke="#64748b" sw={1.4} />
      {times(peeking, (drawn) => {
        // Those behind come first.
        const k = peeking - 1 - drawn
        const [x, y] = [14 + 6 * (k % 3), 14 - 3 * Math.floor(k / 3)]
        return (
          <>
            <Shape
              d={path`M${x} ${y - 7}q6 7 0 14q-6 -7 0 -14Z`}
              fill={BUCKET_FISH[k % 3]}
              stroke="#334155"
              sw={0.6}
            />
            <Dot x={x + 0.8} y={y - 3.6} r={0.8} fill="#1c1917" />
          </>
        )
      })}
      <Shape d="M9 14H31L28 34H12Z" fill="#94a3b8" stroke="#475569" sw={0.8} />
      <Shape d="M9 14H15L14.4 34H12Z" fill="#e2e8f0" o={0.5} />
      <Oval x={20} y={14} rx={11} ry={2.4} fill="#334155" />
      <Line d="M11 22H29" stroke="#64748b" sw={0.8} />
    </Drawing>
  )
}
