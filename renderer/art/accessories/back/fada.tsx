/*
 * Draws translucent wings at both sides of the head, with twinkles and two rising motes around
 * them. Each wing is drawn once in its own units, and a group per side places and scales it.
 * Twinkles and motes are outside the turning groups, so they hold their places while the wings
 * beat.
 */
import { At, each, Line, RisingMote, Shape, SIDES, Turning, TwinkleSparkle } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { SideGroup } from '../kit/wings.tsx'

/** `out` counts from the wing's root, in the wing's units. */
const TWINKLES = [
  { side: -1, out: 30, dy: -14, r: 3.2, fill: '#fef9c3' },
  { side: 1, out: 36, dy: -2, r: 2.4, fill: '#f0abfc' },
  { side: -1, out: 38, dy: 14, r: 3.2, fill: '#fef9c3' },
  { side: 1, out: 30, dy: 18, r: 2.4, fill: '#f0abfc' },
]

export function FairyWings({ hx, hy, R }: AccessoryGeometry) {
  // The twinkles start from here too: with R at 25 it is 23, so an `out` of 30 on the left lands
  // at −(23 + 24) = −47. Their `dy`, however, counts from the head's centre.
  const root = 0.92 * R
  return (
    <At x={hx} y={hy}>
      {each(SIDES, (side) => (
        <SideGroup s={side} x={side * root} y={-0.1 * R} k={(0.8 * R) / 28}>
          <Turning v={[0, -9, 0]} d={1.7} begin={side < 0 ? 0 : 0.15}>
            <Shape
              d="M0 0C4 -16 17 -31 29 -31C34 -31 36 -27 36 -22C36 -9 17 0 0 0Z"
              fill="#bae6fd"
              fillOpacity={0.55}
              stroke="#e0f2fe"
              sw={1.2}
            />
            <Shape
              d="M0 1C13 0 27 7 27 17C27 22 23.6 24 20 24C10 24 3 12 0 1Z"
              fill="#fbcfe8"
              fillOpacity={0.55}
              stroke="#fce7f3"
              sw={1.2}
            />
            <Line d="M2 -2Q13 -18 28 -26M3 -1.4Q19 -7 31 -17M2 3Q13 8 21 19" stroke="#fff" sw={0.8} o={0.7} />
          </Turning>
        </SideGroup>
      ))}
      {each(TWINKLES, ({ side, out, dy, r, fill }, at) => (
        <TwinkleSparkle x={side * (root + 0.8 * out)} y={dy} r={r} fill={fill} dur={2.2} begin={0.55 * at} />
      ))}
      <RisingMote x={-root - 8} y={22} rise={14} r={1.1} fill="#fff" dur={2} />
      <RisingMote x={root + 8} y={28} rise={14} r={1.1} fill="#fff" dur={2} begin={0.8} />
    </At>
  )
}
