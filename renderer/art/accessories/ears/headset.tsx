/*
 * Draws a gaming headset in coordinates centred on the head: a dark band with a colour-cycling
 * strip, two cups with cycling rings, and a microphone on a boom. The boom comes after the cups,
 * so it lies over the left one.
 */
import { AnimAttr, At, Box, Dot, each, Fade, Line, Oval, path, SIDES } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { archPath, RAINBOW_CYCLE } from '../kit/head.tsx'

export function GamerHeadset({ hx, hy, R }: AccessoryGeometry) {
  const cupX = 1.03 * R
  // The boom starts just inside the left cup's centre and ends here. With R 30 it runs from
  // (-29.9, 10) to (-11.4, 18.6).
  const [micX, micY] = [-0.38 * R, 0.62 * R]
  return (
    <At x={hx} y={hy}>
      <Line d={archPath(0, -1, R, 1.1 * R)} stroke="#111827" sw={4.6} />
      <Line d={archPath(0, -3, 0.98 * R, 1.07 * R)} stroke="#f43f5e" sw={1.2}>
        <AnimAttr a="stroke" v={RAINBOW_CYCLE} d={3.2} />
      </Line>
      {each(SIDES, (side) => (
        <At x={side * cupX}>
          <Box x={-5.5} y={-9} w={11} h={19} r={5} fill="#1f2937" stroke="#111827" sw={1} />
          <Dot y={0.5} r={3} stroke="#f43f5e" sw={1.6}>
            <AnimAttr a="stroke" v={RAINBOW_CYCLE} d={3.2} begin={side < 0 ? 0 : 0.4} />
          </Dot>
          <Dot y={0.5} r={0.9} fill="#e5e7eb" />
        </At>
      ))}
      <Line d={path`M${1 - cupX} 10Q${-0.95 * R} ${0.8 * R} ${micX} ${micY}`} stroke="#1f2937" sw={2.6} />
      <Oval x={micX} y={micY} rx={3.8} ry={2.8} fill="#111827" />
      <Dot x={micX} y={micY} r={1.1} fill="#ef4444">
        <Fade v={[1, 0.25, 1]} d={1.4} />
      </Dot>
    </At>
  )
}
