/*
 * Draws comic extras for the lower face: a moustache, a party blower, fangs and a butterfly on the
 * nose. Each is drawn in its own small coordinates and moved into place by an At, its height being
 * the eye line plus a share of R. Mirrored parts are drawn once, for the right side.
 */
import { AnimAttr, At, BothSides, Box, Dot, Fade, Line, Scaling, Shape } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

/**
 * Shared by the blower and the fangs so that they agree on where the mouth is: with R 30 it lies
 * 10.8 below the eyes.
 */
const mouthY = ({ ey, R }: AccessoryGeometry) => ey + 0.36 * R

/**
 * The drawing has a fixed size and is scaled as a whole with the head, so R 35 gives 1.35. Stroke
 * widths within it grow along.
 */
export function Moustache({ hx, R, ey }: AccessoryGeometry) {
  return (
    <At x={hx} y={ey + 0.27 * R} scale={(1.08 * R) / 28}>
      <BothSides>
        <Shape
          d="M0 -1.6C2 -4.4 5.4 -3.6 7.6 -2C10.4 0 14 -0.4 14.6 -3.6C15 -6 12.4 -6.8 12 -5.2C11.8 -4.4 12.8 -4.2 13.2 -4.8C13.4 -2.8 10.6 -3.2 11 -5.4C11.6 -8.2 16.2 -7.6 16 -3.6C15.8 1 11 3 6.6 3C3.6 3 1.4 2.4 0 1Z"
          fill="#3b2417"
        />
        <Line d="M1.6 -1.6C4 -3.2 6 -1.6 8 -0.6Q11 0.8 13.4 -0.6" stroke="#7c5a3a" sw={0.6} o={0.7} />
        <Line d="M2 0.8Q6 2.4 10.4 1.4" stroke="#1a0f08" sw={0.6} o={0.6} />
      </BothSides>
    </At>
  )
}

/**
 * Scale pairs for x and y. The paper strip starts at x 0, so it shrinks towards the mouthpiece:
 * 0.15 leaves 2.7 of its 18.
 */
const ROLLED_UP = [0.15, 1]
const UNROLLED = [1, 1]

/**
 * The five values need five keys. In the cycle of 4 seconds the strip stays rolled until 1.8, is
 * out by 2.2, holds until 3.4 and then rolls up. The mouthpiece stands outside the scaling and
 * keeps its shape.
 */
export function PartyBlowout(geo: AccessoryGeometry) {
  return (
    <At x={geo.hx + 3} y={mouthY(geo)}>
      <Box x={-5} y={-1.4} w={5} h={2.8} r={1} fill="#facc15" />
      <Scaling v={[ROLLED_UP, ROLLED_UP, UNROLLED, UNROLLED, ROLLED_UP]} k={[0, 0.45, 0.55, 0.85, 1]} d={4}>
        <Box y={-1.6} w={18} h={3.2} fill="#ec4899" />
        <Shape d="M3 -1.6v3.2M7 -1.6v3.2M11 -1.6v3.2M15 -1.6v3.2" stroke="#fde68a" sw={1} />
        <Line d="M18 0c4.6 0 4.6 5 0.6 4.6" stroke="#ec4899" sw={3.2} />
      </Scaling>
    </At>
  )
}

/**
 * The drop's fall and fade must last equally long, so that it is invisible when it jumps back up.
 */
export function VampireFangs(geo: AccessoryGeometry) {
  return (
    <At x={geo.hx} y={mouthY(geo) + 0.6}>
      <BothSides>
        <Shape d="M1.4 0h2.4l-1.2 3.6z" fill="#fff" stroke="#94a3b8" sw={0.35} />
      </BothSides>
      <Dot x={3.6} y={3.6} r={0.6} fill="#dc2626" o={0}>
        <AnimAttr a="cy" v={[3.6, 6]} d={2.4} />
        <Fade v={[0, 1, 0]} d={2.4} />
      </Dot>
    </At>
  )
}

/**
 * Wings fold by shrinking to 0.3 in width about the body; body and feelers are left outside, or
 * they would narrow as well.
 */
export function NoseButterfly({ hx, R, ey }: AccessoryGeometry) {
  return (
    <At x={hx} y={ey + 0.16 * R}>
      <Scaling
        v={[
          [1, 1],
          [0.3, 1],
          [1, 1],
        ]}
        d={0.5}
      >
        <BothSides>
          <Shape d="M0 0C2 -4.6 7 -4.4 7 -1.6C7 0.6 3 0.8 0 0Z" fill="#a78bfa" stroke="#6d28d9" sw={0.35} />
          <Shape d="M0 0C3 0 5 0.8 4.6 2.2C4 3.8 1 3 0 0Z" fill="#fde68a" stroke="#6d28d9" sw={0.35} />
          <Dot x={4} y={-1.6} r={0.7} fill="#fff" o={0.7} />
        </BothSides>
      </Scaling>
      <Line d="M0 -2V1.6" stroke="#1f2937" sw={0.8} />
      <Line d="M-2 -4.4Q-0.4 -4 0 -2Q0.4 -4 2 -4.4" stroke="#1f2937" sw={0.35} />
    </At>
  )
}
