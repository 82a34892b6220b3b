/*
 * Ties three balloons to one point on the body, each bobbing together with its string at its own
 * pace.
 */
import { each, Oval, path, Shape, Sliding } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

const BALLOONS = [
  { x: 96, y: 16, fill: '#f472b6' },
  { x: 108, y: 30, fill: '#38bdf8' },
  { x: 88, y: 30, fill: '#facc15' },
]

export function TiedBalloons({ bx, by, brx, bry }: AccessoryGeometry) {
  const [tieX, tieY] = [bx + 0.35 * brx, by - 0.3 * bry]
  // The middle string hangs evenly, while `at - 1` bows the first 4 to the left and the last 4 to
  // the right.
  return each(BALLOONS, ({ x, y, fill }, at) => (
    <Sliding v="0 0;1 -2;0 0" d={2.6 + 0.5 * at}>
      <Shape
        d={path`M${x} ${y + 9}Q${(x + tieX) / 2 + 4 * (at - 1)} ${(y + 9 + tieY) / 2 + 6} ${tieX} ${tieY}`}
        stroke="#e5e7eb"
        sw={0.5}
      />
      <Oval x={x} y={y} rx={6.4} ry={8} fill={fill} />
      <Shape d={path`M${x - 1.2} ${y + 8.4}h2.4L${x} ${y + 7}Z`} fill={fill} />
      <Oval x={x - 2.2} y={y - 3} rx={1.4} ry={2.4} turn={-18} fill="#fff" o={0.55} />
    </Sliding>
  ))
}
