import { AnimAttr, At, BothSides, Box, Dot, each, Line, Linear, Shape, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

// Both have the same segments, or one couldn't flutter into the other.
const RIBBON_UP =
  'M0 -1.5C4 -6 9 -6.4 13 -3.5C17 -0.6 22 -1 26 -5L24 2.4C20 5.6 16 5.4 12 3C8 0.4 4 -0.6 0 1.5Z'
const RIBBON_DOWN =
  'M0 -1.5C4 0.4 9 -0.6 13 -3C17 -5.6 22 -5.6 26 -2L24 5C20 1 16 1 12 3.6C8 6.2 4 5.4 0 1.5Z'

const TAILS = [
  { turn: -14, scale: 1, fill: '#111827', frames: [RIBBON_UP, RIBBON_DOWN, RIBBON_UP], d: 1.1 },
  { turn: 26, scale: 0.8, fill: '#1f2937', frames: [RIBBON_DOWN, RIBBON_UP, RIBBON_DOWN], d: 1.3 },
]

export function NinjaHeadband(geo: AccessoryGeometry) {
  const steel = `${geo.uid}-nj-steel`
  return (
    <HeadScale {...geo}>
      <Linear
        id={steel}
        dir="diagonal"
        stops={[
          [0, '#f1f5f9'],
          [0.55, '#94a3b8'],
          [1, '#64748b'],
        ]}
      />
      {each(TAILS, ({ turn, scale, fill, frames, d }) => (
        <At x={25} y={-8} turn={turn} scale={scale}>
          <Shape d={frames[0]} fill={fill} stroke="#030712" sw={0.7}>
            <AnimAttr a="d" v={frames} d={d} />
          </Shape>
        </At>
      ))}
      <Shape d={bandPath([25.5, -12, -21], [26.5, -3.5, -11.75])} fill="#111827" stroke="#030712" sw={0.9} />
      <Line d={edgePath([24, -11.4, -19.4])} stroke="#374151" sw={0.9} o={0.9} />
      <Box x={-10.5} y={-24} w={21} h={13.5} r={3} fill={url(steel)} stroke="#334155" sw={1.1} />
      <Line d="M-9 -22.5H9" stroke="#fff" sw={0.8} o={0.6} />
      <Shape d="M0 -22.6L1.9 -18.6L5.4 -17.3L1.9 -16L0 -12L-1.9 -16L-5.4 -17.3L-1.9 -18.6Z" fill="#1e293b" />
      <Dot y={-17.3} r={1} fill="#e2e8f0" />
      <BothSides>
        {each([-22, -12.5], (y) => (
          <Dot x={8.2} y={y} r={0.6} fill="#475569" />
        ))}
      </BothSides>
      <At x={25} y={-8}>
        <Dot r={3.8} fill="#0f172a" stroke="#030712" sw={0.8} />
        <Line d="M-2 1.2Q0.4 0.6 1.4 -2M-0.4 2.6Q1.8 1.8 2.6 -0.2" stroke="#475569" sw={0.8} />
        <Dot x={-1.2} y={-1.4} r={1} fill="#475569" o={0.7} />
      </At>
    </HeadScale>
  )
}
