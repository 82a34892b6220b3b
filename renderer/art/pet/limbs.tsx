import type { ReactNode } from 'react'
import { At, BothSides, Box, Line, Oval, path, type Side } from '../kit/index.ts'
import { CENTRE_X } from './model.ts'

const sideClass = (side: Side) => (side < 0 ? 'l' : 'r')

/** Takes the right foot, drawn about its centre, which lies `spread` from the centre line. */
export function Feet({ spread, y, children }: { spread: number; y: number; children: ReactNode }) {
  return (
    <BothSides x={CENTRE_X}>
      {(side) => (
        <g className={`pet-foot ${sideClass(side)}`}>
          <At x={CENTRE_X + spread} y={y}>
            {children}
          </At>
        </g>
      )}
    </BothSides>
  )
}

interface ArmProps {
  side: Side
  /** The shoulder. */
  sx: number
  sy: number
  color: string
  pose: string
}

export function PetArm({ side, sx, sy, color, pose }: ArmProps) {
  return (
    <g className={`pet-arm ${sideClass(side)}`} style={{ transformOrigin: path`${sx}px ${sy}px` }}>
      <Oval
        x={sx + 3 * side}
        y={sy + 6}
        rx={4.4}
        ry={8}
        turn={[-18 * side, sx, sy]}
        fill={color}
        stroke="#00000022"
      />
      {pose === 'hammer' && side > 0 && (
        <g className="pet-hammer">
          <At turn={[-30, sx + 4, sy + 13]}>
            <Box x={sx + 3} y={sy + 2} w={3} h={18} r={1} fill="#92400e" />
            <Box x={sx - 2} y={sy - 2} w={13} h={6} r={1.5} fill="#64748b" stroke="#334155" sw={0.8} />
          </At>
        </g>
      )}
    </g>
  )
}

/** Worn while the owner is in a call. */
export function PetHeadset({ hx, hy, R }: { hx: number; hy: number; R: number }) {
  return (
    <g className="pet-headset">
      <Line
        d={path`M${hx - 0.98 * R} ${hy - 0.05 * R}a${R} ${1.08 * R} 0 0 1 ${1.96 * R} 0`}
        stroke="#111827"
        sw={3.6}
      />
      <BothSides x={hx}>
        <Box x={hx + 1.12 * R - 9} y={hy - 7} w={9} h={15} r={4} fill="#22d3ee" stroke="#0e7490" sw={1} />
      </BothSides>
      <Line
        d={path`M${hx - 1.04 * R} ${hy + 6}q2 ${0.5 * R} ${0.62 * R} ${0.55 * R}`}
        stroke="#111827"
        sw={1.8}
      />
      <Oval x={hx - 0.4 * R} y={hy + 0.56 * R} rx={3} ry={2.4} fill="#111827" />
    </g>
  )
}
