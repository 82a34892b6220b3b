/*
 * Draws a parrot perched on one shoulder, with a wing that flaps briefly in each 5 second loop and
 * a head that rocks on its own 3 second loop. The perch comes from shoulderPoint, but is pushed
 * outwards when that would bring the bird too near the face.
 */
import { At, Dot, Line, Oval, Shape, Turning } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { shoulderPoint } from '../kit/wings.tsx'

const RED = '#ef4444'

/** How far to its left its head reaches. */
const HEAD_REACH = 4.5

export function Parrot(geo: AccessoryGeometry) {
  const { hx, R } = geo
  const shoulder = shoulderPoint(geo, 1, 0.82, 0.78)
  // The youngest pets' shoulders are so narrow that it would sit before an eye.
  const besideEye = hx + 0.53 * R + HEAD_REACH
  // With hx 60 and R 30, besideEye is 80.4, so a shoulder at 76 gives way and one at 84 is kept.
  // The head's left edge, 1.6 - 4.4 = -2.8, becomes about -4.1 at scale 1.45, so HEAD_REACH has to
  // grow if the scale does.
  return (
    <At x={Math.max(shoulder.x, besideEye)} y={shoulder.y} scale={1.45}>
      <Shape d="M-2.4 -1L-7.4 9.6L-4.6 9.4L0.6 1Z" fill="#1d4ed8" />
      <Shape d="M-0.8 0L-3.8 10.8L-1.4 9.6L2 1Z" fill="#facc15" />
      <Oval x={1} y={-5} rx={5.4} ry={7} fill={RED} />
      <Oval x={2} y={-3} rx={2.6} ry={4} fill="#fde047" o={0.85} />
      <Turning v={[0, 0, -30, 0, 0]} k={[0, 0.7, 0.75, 0.8, 1]} d={5} about={[-2, -6]}>
        <Shape d="M-2 -9C-6 -8 -6.4 -2 -4.6 3C-1 1 1.6 -6 -2 -9Z" fill="#2563eb" />
        <Line d="M-3.8 -4.4L-4.2 0.6M-1.8 -4.6L-2.8 -0.4" stroke="#16a34a" sw={0.8} />
      </Turning>
      <Turning v={[0, -10, 0, 6, 0]} d={3} about={[1, -10]}>
        <Dot x={1.6} y={-13} r={4.4} fill={RED} />
        <Oval x={3.6} y={-13.4} rx={1.8} ry={1.6} fill="#fff" />
        <Dot x={4} y={-13.4} r={0.8} fill="#111827" />
        <Shape
          d="M5.4 -14.4C8.6 -14.8 9.6 -12 8 -9.4Q7.4 -11.4 5.2 -11Z"
          fill="#fbbf24"
          stroke="#92400e"
          sw={0.4}
        />
        <Line d="M1.4 -17Q0.6 -20.4 -2 -19.4" stroke={RED} sw={1.4} />
      </Turning>
      <Line d="M0 2l-0.8 2M0 2l0.8 2M3 2l-0.8 2M3 2l0.8 2" stroke="#78716c" sw={0.8} />
    </At>
  )
}
