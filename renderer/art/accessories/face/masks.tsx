import {
  At,
  BothSides,
  Dot,
  fivePointStarPath,
  Line,
  Linear,
  Oval,
  path,
  Shape,
  SIDES,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { lensRadius } from '../kit/head.tsx'

export function HeroMask({ hx, ex, ey, uid }: AccessoryGeometry) {
  const half = ex + lensRadius(ex) + 5.5
  const red = `${uid}-hero`
  const outline = path`M${-half} -4Q${-ex} -14.4 -3 -6.5Q0 -5 3 -6.5Q${ex} -14.4 ${half} -4Q${ex + 3} 10.6 3 3Q0 1.8 -3 3Q${-ex - 3} 10.6 ${-half} -4Z`
  const holes = SIDES.map(
    (side) =>
      path`M${side * (ex + 7.2)} -2.4Q${side * ex} -8.2 ${side * (ex - 7)} 1.2Q${side * ex} 6.6 ${side * (ex + 7.2)} -2.4Z`,
  ).join('')
  return (
    <At x={hx} y={ey}>
      <Linear
        id={red}
        stops={[
          [0, '#f87171'],
          [0.55, '#dc2626'],
          [1, '#991b1b'],
        ]}
      />
      <BothSides>
        <Line d={path`M${half - 1} -3L${half + 4} -4.6`} stroke="#7f1d1d" sw={2} />
      </BothSides>
      <Shape
        d={outline + holes}
        fillRule="evenodd"
        fill={url(red)}
        stroke="#7f1d1d"
        sw={1.2}
        strokeLinejoin="miter"
      />
      <Shape d={holes} stroke="#fbbf24" sw={0.8} />
      <Line d={path`M${4.4 - half} -5.2Q${-ex - 1} -10.8 -5.6 -7`} stroke="#fff" sw={0.9} o={0.55} />
      <Shape d={fivePointStarPath(0, -1.2, 2.6)} fill="#fde047" stroke="#b45309" sw={0.4} />
    </At>
  )
}

export function KitsuneMask({ hx, R, ex, ey, uid }: AccessoryGeometry) {
  const [top, bottom, half] = [-0.48 * R, 0.3 * R, 0.86 * R]
  const porcelain = `${uid}-kitsune`
  const outline = path`M${-half} ${top + 6}L${2 - half} ${top - 9}L${-0.45 * half} ${top}Q0 ${top - 3} ${0.45 * half} ${top}L${half - 2} ${top - 9}L${half} ${top + 6}Q${half} ${bottom} 0 ${bottom + 3}Q${-half} ${bottom} ${-half} ${top + 6}Z`
  return (
    <At x={hx} y={ey}>
      <Linear id={porcelain} stops={['#fff', '#f1f5f9']} />
      <Shape d={outline} fill={url(porcelain)} stroke="#cbd5e1" sw={0.6} />
      <BothSides>
        <Shape
          d={path`M${half - 2} ${top + 2}L${half - 3} ${top - 5.6}L${half - 9} ${top}Z`}
          fill="#dc2626"
        />
        <Line d={path`M${ex - 4.6} 1q4.6 -0.2 9.2 -3`} stroke="#111827" sw={1.6} />
        <Line d={path`M${ex - 5} -3.6q5 -4 10 0`} stroke="#dc2626" sw={1.2} />
        <Line d={path`M${0.62 * half} ${0.12 * R}l5 -3.3`} stroke="#dc2626" sw={1} />
      </BothSides>
      <Shape d={path`M0 ${top + 3}q2 3 0 6q-2 -3 0 -6z`} fill="#dc2626" />
      <Dot y={top + 1} r={1} fill="#facc15" />
      <Oval y={bottom - 1.4} rx={1.6} ry={1} fill="#111827" />
    </At>
  )
}

export function EyePatch({ hx, hy, R, ex, ey }: AccessoryGeometry) {
  const x = hx + ex
  return (
    <>
      <Line
        d={[
          [hx - 0.95 * R, hy - 0.22 * R],
          [x, ey - 0.08 * R],
          [hx + 0.98 * R, hy - 0.36 * R],
        ]}
        stroke="#111827"
        sw={1.2}
      />
      <Oval x={x} y={ey} rx={0.22 * R} ry={0.19 * R} fill="#111827" />
      <Oval x={x - 0.06 * R} y={ey - 0.07 * R} rx={0.07 * R} ry={0.04 * R} fill="#fff" o={0.3} />
      <Shape
        d={path`M${x - 1.4} ${ey + 0.25}a1.4 1.4 0 0 1 2.8 0h-0.6v0.9h-1.6v-0.9z`}
        fill="#e5e7eb"
        o={0.85}
      />
    </>
  )
}
