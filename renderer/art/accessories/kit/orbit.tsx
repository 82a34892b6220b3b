import type { ReactNode } from 'react'
import { AnimMotion, AnimTransform, At, Fade, path, type Side } from '../../kit/index.ts'
import type { EffectLayer } from '../geometry.ts'
import type { Phased } from './auras.tsx'

interface OrbitRiderProps extends Phased {
  layer: EffectLayer
  cx: number
  cy: number
  rx: number
  ry: number
  /** 1 starts at the left end, -1 at the right. */
  dir?: number
  /** How far it climbs in one lap. */
  lift?: number
  tilt?: number
  children: ReactNode
}

/** The far half of a lap comes first, and shows behind the pet. */
const SEEN = {
  back: { v: [0, 0.85, 0.85, 0, 0], k: [0, 0.05, 0.45, 0.5, 1] },
  front: { v: [0, 0, 1, 1, 0], k: [0, 0.5, 0.55, 0.95, 1] },
}

/** A whole ellipse from its left end (`from` -1) or its right one, over the upper or the lower half first. */
export function lapPath(
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  from: Side,
  first: 'upper' | 'lower',
) {
  const clockwise = Number((from === -1) === (first === 'upper'))
  const halfTo = (end: number) => path`A${rx} ${ry} 0 0 ${clockwise} ${cx + end * rx} ${cy}`
  return path`M${cx + from * rx} ${cy}${halfTo(-from)}${halfTo(from)}Z`
}

/** Drawn in both layers, it reads as one thing that circles the pet. */
export function OrbitRider({
  layer,
  cx,
  cy,
  rx,
  ry,
  d,
  b,
  dir = 1,
  lift = 0,
  tilt,
  children,
}: OrbitRiderProps) {
  const rider = (
    <g opacity={0}>
      <AnimMotion path={lapPath(cx, cy, rx, ry, dir > 0 ? -1 : 1, 'upper')} d={d} b={b} />
      <Fade {...SEEN[layer]} d={d} b={b} />
      {lift > 0 && <AnimTransform type="translate" v={`0 0;0 ${-lift}`} d={d} b={b} />}
      {children}
    </g>
  )
  return tilt ? <At turn={[tilt, cx, cy]}>{rider}</At> : rider
}
