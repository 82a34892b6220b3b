import type { ReactNode } from 'react'
import { At, path, Turning, type Values } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

type Feather = readonly [turn: number, length: number, halfWidth: number]

export const ANGEL_FEATHERS: readonly Feather[] = [
  [-88, 30, 5.4],
  [-74, 39, 6],
  [-60, 46, 6.4],
  [-46, 48, 6.4],
  [-32, 45, 6.4],
  [-18, 41, 6.2],
  [-4, 36, 5.8],
  [10, 28, 5.2],
]
export const PHOENIX_FEATHERS: readonly Feather[] = [
  [-76, 34, 6],
  [-60, 42, 7],
  [-44, 46, 7.5],
  [-28, 44, 7.5],
  [-12, 42, 7],
  [4, 37, 6.5],
  [20, 29, 6],
]

/** Where a wing or a strap is rooted. */
export const shoulderPoint = (
  { bx, by, brx, bry }: AccessoryGeometry,
  side: number,
  kx = 0.58,
  ky = 0.5,
) => ({
  x: bx + side * brx * kx,
  y: by - bry * ky,
})

/** Takes a right wing, drawn from its root; the side -1 mirrors it. */
export function SideGroup({
  s,
  x,
  y,
  k = 1,
  children,
}: {
  s: number
  x: number
  y: number
  k?: number
  children: ReactNode
}) {
  return (
    <At x={x} y={y} scale={[s * k, k]}>
      {children}
    </At>
  )
}

/** Beats softly through the angles. */
export function SwingGroup({ values, dur, children }: { values: Values; dur: number; children: ReactNode }) {
  return (
    <Turning v={values} d={dur} ease>
      {children}
    </Turning>
  )
}

/** From the origin along x; `tip` bends its end down. */
export const featherPath = (length: number, half: number, tip: number) =>
  path`M0 0C${0.25 * length} ${-half} ${0.78 * length} ${-1.05 * half + 0.55 * tip} ${length} ${tip}C${0.8 * length} ${0.95 * half + 0.55 * tip} ${0.28 * length} ${half} 0 0Z`

export const phoenixFeatherPath = (length: number, half: number, tip: number) =>
  path`M0 0C${0.25 * length} ${-half} ${0.62 * length} ${-0.95 * half + 0.4 * tip} ${length} ${tip}C${0.66 * length} ${0.55 * half + 0.4 * tip} ${0.3 * length} ${half} 0 0Z`
