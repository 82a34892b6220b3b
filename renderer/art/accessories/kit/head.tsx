import type { ReactNode } from 'react'
import { At, Dot, Line, Oval, path, polar, polylinePath, SIDES, times } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

// Each ends on its first colour, so that its loop doesn't jump.
export const RAINBOW_CYCLE = '#f43f5e;#facc15;#22c55e;#22d3ee;#a855f7;#f43f5e'
export const NEON_CYCLE = '#22d3ee;#e879f9;#a3e635;#22d3ee'

export const HEART_OUTLINE =
  'M0 7.4C-4 4.4 -9.6 0.8 -9.6 -3.6C-9.6 -6.6 -7.4 -8.6 -4.9 -8.6C-2.8 -8.6 -1 -7.4 0 -5.6C1 -7.4 2.8 -8.6 4.9 -8.6C7.4 -8.6 9.6 -6.6 9.6 -3.6C9.6 0.8 4 4.4 0 7.4Z'

/** All three have the same segments, or they couldn't melt into one another. */
export const FLAME_FRAMES = [
  'M-9 0C-13 -7 -8 -13 -5 -20C-3 -16 -2 -23 0 -30C3 -21 11 -15 9 -6C8.4 -1 4 0 0 0Z',
  'M-9 0C-12 -6 -9 -12 -6 -19C-3 -15 1 -21 3 -28C4 -20 12 -14 9 -6C8.4 -1 4 0 0 0Z',
  'M-9 0C-13 -8 -6 -14 -4 -22C-2 -18 -3 -24 -2 -31C3 -23 10 -16 9 -6C8.4 -1 4 0 0 0Z',
] as const

const DESIGN_RADIUS = 28

type Head = Pick<AccessoryGeometry, 'hx' | 'hy' | 'R'>

/** Within it the head is a circle of radius 28 about the origin. */
export const HeadScale = ({ hx, hy, R, children }: Head & { children: ReactNode }) => (
  <At x={hx} y={hy} scale={R / DESIGN_RADIUS}>
    {children}
  </At>
)

/** An arch over the head, between two points at the height `y`. */
export const archPath = (x: number, y: number, rx: number, ry: number) =>
  path`M${x - rx} ${y}a${rx} ${ry} 0 0 1 ${2 * rx} 0`

/** Lenses never touch, however close the eyes stand. */
export const lensRadius = (ex: number, cap = 9) => Math.min(cap, ex - 2)

interface TempleArmsProps extends Pick<AccessoryGeometry, 'hx' | 'R' | 'ex' | 'ey'> {
  /** The lens radius. */
  w: number
  color: string
  sw?: number
}

export function TempleArms({ hx, R, ex, ey, w, color, sw = 2 }: TempleArmsProps) {
  const arms = SIDES.map((side) => path`M${hx + side * (ex + w)} ${ey - 2}L${hx + side * 0.97 * R} ${ey - 4}`)
  return <Line d={arms.join('')} stroke={color} sw={sw} />
}

/** The curve under the chin on which necklaces hang. `mid` is the height of its lowest point. */
export function neckArc(hx: number, hy: number, R: number, sag: number) {
  const [half, top, depth] = [0.72 * R, hy + 0.8 * R, (sag - 0.8) * R]
  return {
    d: path`M${hx - half} ${top}Q${hx} ${top + depth} ${hx + half} ${top}`,
    /** From 0 at the left end to 1 at the right; `ang` is the curve's direction in degrees. */
    at: (t: number) => ({
      x: hx + (2 * t - 1) * half,
      y: top + 2 * t * (1 - t) * depth,
      ang: (Math.atan2((1 - 2 * t) * depth, half) * 180) / Math.PI,
    }),
    mid: top + depth / 2,
  }
}

/** About the origin; `phase` is in radians. */
export const spiralPath = (radius: number, turns: number, phase: number) =>
  polylinePath(
    Array.from({ length: 25 }, (_, at) =>
      polar(radius * (0.1 + (0.9 * at) / 24), (phase * 180) / Math.PI + (at / 24) * turns * 360),
    ),
  )

export function Blossom({
  x,
  y,
  r,
  fill,
  center = '#facc15',
}: {
  x: number
  y: number
  r: number
  fill: string
  center?: string
}) {
  return (
    <At x={x} y={y}>
      {times(5, (petal) => (
        <Oval y={-0.62 * r} rx={0.42 * r} ry={0.62 * r} turn={[72 * petal, 0, 0]} fill={fill} />
      ))}
      <Dot r={0.34 * r} fill={center} />
    </At>
  )
}
