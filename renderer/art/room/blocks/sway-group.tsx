import type { ReactNode } from 'react'
import { AnimTransform } from '../../kit/index.ts'

interface SwayProps {
  /** The pivot. */
  x: number
  y: number
  /** How far it leans to either side. */
  deg: number
  dur: number
  begin?: number
  children: ReactNode
}

export function SwayGroup({ x, y, deg, dur, begin, children }: SwayProps) {
  return (
    <g>
      <AnimTransform
        type="rotate"
        v={[-deg, deg, -deg].map((angle) => [angle, x, y])}
        d={dur}
        begin={begin}
        ease
      />
      {children}
    </g>
  )
}
