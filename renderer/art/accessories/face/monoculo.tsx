import { At, Dot, Line, path, TwinkleSparkle } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

export function Monocle({ hx, hy, R, ex, ey }: AccessoryGeometry) {
  // The chain's clasp, seen from the middle of the lens.
  const [claspX, claspY] = [0.55 * R - ex, hy + 1.12 * R - ey]
  return (
    <At x={hx + ex} y={ey}>
      <Line d={path`M5 7Q16 28 ${claspX} ${claspY}`} stroke="#f59e0b" sw={1.8} strokeDasharray="2.2 1.3" />
      <Dot x={claspX} y={claspY} r={1.9} fill="#fbbf24" stroke="#b45309" sw={0.7} />
      <Dot r={9} fill="#e0f2fe" o={0.28} />
      <Dot r={9} stroke="#b45309" sw={3.4} />
      <Dot r={9} stroke="#fbbf24" sw={2.2} />
      <Line d="M-5.5 -3A6.5 6.5 0 0 1 -1 -6.2" stroke="#fff" sw={1.4} o={0.8} />
      <TwinkleSparkle x={7} y={-7} r={3} dur={2.8} />
    </At>
  )
}
