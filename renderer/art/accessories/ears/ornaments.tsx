/*
 * Draws hoop earrings and ear muffs. The hoops are placed from the head radius and swing on their
 * own timers, while the muffs are drawn in fixed units that HeadScale fits to the head.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  Line,
  Oval,
  path,
  polar,
  SIDES,
  times,
  Turning,
  TwinkleSparkle,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { archPath, HeadScale } from '../kit/head.tsx'

export function HoopEarrings({ hx, hy, R }: AccessoryGeometry) {
  return each(SIDES, (side, at) => {
    // Drawn twice, brown at 2.7 wide and then gold at 1.7, which leaves a 0.5 brown rim on both
    // edges of the gold.
    const hoop = { x: 0.6 * side, y: 5.8, rx: 3.5, ry: 5 }
    return (
      <At x={hx + side * 0.97 * R} y={hy + 0.2 * R}>
        <Turning v={[0, 7 * side, 0, -5 * side, 0]} d={3} begin={0.4 * at}>
          <Oval {...hoop} stroke="#b45309" sw={2.7} />
          <Oval {...hoop} stroke="#fbbf24" sw={1.7} />
          <Line d={path`M${hoop.x - 2.8} 2.8q-1.2 2.4 -0.5 4.8`} stroke="#fff" sw={0.7} o={0.8} />
          <Dot r={1.5} fill="#fde68a" stroke="#b45309" sw={0.5} />
        </Turning>
        <TwinkleSparkle x={5 * side} y={4} r={2.6} dur={2.6} begin={side < 0 ? 0.2 : 1.1} />
      </At>
    )
  })
}

export function EarMuffs(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <Line d={archPath(0, -2, 27, 28)} stroke="#dc2626" sw={3.2} />
      <Line d="M-22.6 -18A27 28 0 0 1 -6 -29.8" stroke="#fff" sw={0.8} o={0.4} />
      <BothSides>
        <At x={27} y={2}>
          {times(10, (puff) => {
            // Ten steps of 36 degrees close the circle, and the factors 6.4 and 7 stretch it into
            // an oval of fluff around the pad.
            const [x, y] = polar(1, 36 * puff)
            return <Dot x={6.4 * x} y={7 * y} r={3} fill="#f8fafc" />
          })}
          <Oval rx={7.4} ry={8} fill="#f8fafc" />
          <Oval rx={4.4} ry={5} fill="#e2e8f0" />
          <Dot x={-2} y={-3} r={1.6} fill="#fff" />
        </At>
      </BothSides>
    </HeadScale>
  )
}
