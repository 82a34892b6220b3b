import { At, Dot, Glow, Oval, path, Shape, times } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { archPath } from '../kit/head.tsx'

export function Bow({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx + 0.55 * R} y={hy - 0.85 * R} turn={20}>
      <Shape d="M0 0L-10 -6V6ZM0 0L10 -6V6Z" fill="#ec4899" />
      <Dot r={3} fill="#be185d" />
    </At>
  )
}

export function PartyHat({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx - 0.1 * R} y={hy - 0.92 * R} turn={-12}>
      <Shape d="M-11 0L0 -24L11 0Z" fill="#8b5cf6" />
      <Shape d="M-7 -8l4 -2M-3 -16l4 -2M2 -6l4 -2" stroke="#fde68a" sw={2} />
      <Dot y={-25} r={3.5} fill="#facc15" />
    </At>
  )
}

export function Crown({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx} y={hy - 0.98 * R}>
      <Shape d="M-12 0L-14 -14L-7 -8L0 -18L7 -8L14 -14L12 0Z" fill="#facc15" stroke="#b45309" sw={1.2} />
    </At>
  )
}

export function Halo({ hx, hy, R }: AccessoryGeometry) {
  return (
    <Glow>
      <Oval x={hx} y={hy - 1.2 * R} rx={0.6 * R} ry={5} stroke="#fde68a" sw={3.5} />
    </Glow>
  )
}

export function Flower({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx - 0.55 * R} y={hy - 0.78 * R}>
      {times(5, (petal) => (
        <Oval y={-5} rx={3.6} ry={5} turn={[72 * petal, 0, 0]} fill="#f9a8d4" />
      ))}
      <Dot r={3.2} fill="#facc15" />
    </At>
  )
}

export function Cap({ hx, hy, R }: AccessoryGeometry) {
  const rim = hy - 0.45 * R
  return (
    <>
      <Shape d={`${archPath(hx, rim, 0.85 * R, 0.62 * R)}z`} fill="#3b82f6" />
      <Shape d={path`M${hx + 0.2 * R} ${rim}h${0.95 * R}a2 2 0 0 1 0 4h${-0.95 * R}z`} fill="#1d4ed8" />
      <Dot x={hx} y={hy - 1.06 * R} r={2.5} fill="#1d4ed8" />
    </>
  )
}
