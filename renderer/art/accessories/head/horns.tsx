/*
 * Draws two pairs of horns, one plain and one glowing with embers. The right horn is drawn with
 * positive x, and BothSides supplies the pair. Passing it a function gives access to side, which
 * is used here to shift animation starts so the two horns do not pulse together. Nothing is kept
 * between renders, since the motion is written into the SVG itself.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Dot,
  DriftingMote,
  each,
  Fade,
  Glow,
  glowStops,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { HeadScale } from '../kit/head.tsx'

/**
 * The horn is drawn around its own foot at x 14. The tip flash starts at 1.2 on the negative side,
 * half of its 2.4 cycle, so one tip peaks while the other is dark.
 */
export function DevilHorns(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <BothSides>
        {(side) => (
          <At x={14} y={-23.52}>
            <Oval y={1.5} rx={5.6} ry={2.4} fill="#7f1d1d" o={0.7} />
            <Shape d="M-4.5 2C-5.5 -8 -1 -15.6 7 -19C3.4 -13 3.4 -5 5.5 2Z" fill="#dc2626">
              <AnimAttr a="fill" v="#dc2626;#ef4444;#dc2626" d={2.6} />
            </Shape>
            <Line d="M-2.6 -1Q-2.6 -8.4 1 -12.6" stroke="#fca5a5" sw={1.2} o={0.7} />
            <Shape d="M7 -19L4.8 -13.8L1.7 -15.9Z" fill="#7f1d1d" />
            <Dot x={7} y={-19} r={1.6} fill="#fecaca" o={0}>
              <Fade v={[0, 0.9, 0]} d={2.4} begin={side < 0 ? 1.2 : 0} />
            </Dot>
          </At>
        )}
      </BothSides>
    </HeadScale>
  )
}

/**
 * Sparks near the horn tip at x 26, y -44. left and right are start offsets for the two sides, and
 * the unequal durations keep the sparks from rising in step.
 */
const HORN_EMBERS = [
  { x: 25.5, y: -45, rise: 7, r: 1.1, fill: '#fde047', dur: 1.7, left: 0.7, right: 0 },
  { x: 27, y: -43, rise: 9, r: 0.9, fill: '#fb923c', dur: 2, left: 1.5, right: 0.8 },
  { x: 24, y: -42, rise: 6, r: 0.8, fill: '#fef9c3', dur: 1.5, left: 0.2, right: 1.3 },
]

/**
 * The last gradient stop is a child element because it holds its own colour animation, which a
 * plain offset and colour pair cannot. Both gradients are defined once, outside BothSides, and
 * serve the two horns. left and right are taken out of the ember before the spread, so
 * DriftingMote receives just the begin value chosen for its side.
 */
export function DragonHorns(geo: AccessoryGeometry) {
  const [horn, glow] = [`${geo.uid}-dr-horn`, `${geo.uid}-dr-glow`]
  return (
    <HeadScale {...geo}>
      <Linear
        id={horn}
        dir={[0, 1, 0.2, 0]}
        stops={[
          [0, '#1c1917'],
          [0.45, '#450a0a'],
          [0.78, '#b91c1c'],
        ]}
      >
        <stop offset={1} stopColor="#fb923c">
          <AnimAttr a="stop-color" v="#fb923c;#fde047;#fb923c" d={1.8} />
        </stop>
      </Linear>
      <Radial id={glow} stops={glowStops('#fdba74', 0.85, '#f97316')} />
      <BothSides>
        {(side) => (
          <>
            <Glow>
              <Dot x={26} y={-44} r={11} fill={url(glow)} />
            </Glow>
            <Shape
              d="M6 -25C16 -26 25 -26.6 27 -32Q28.6 -38 26 -46C32 -42.6 35 -37 35 -31.6C35 -24.6 28.6 -19.4 20 -18Q14 -23.4 6 -25Z"
              fill={url(horn)}
              stroke="#1c1917"
              sw={1.1}
            />
            <Line
              d="M21 -26.3q3.6 1.6 4.6 6M28 -29.6q3.6 0.6 5.4 3.6M28 -35.4q3.8 0 6.6 2.6M27 -41q3.4 0.2 5.8 2.6"
              stroke="#0c0a09"
              sw={0.9}
              o={0.65}
            />
            <Line
              d="M15 -24.6C22 -25.4 26.6 -27 28.2 -31.6Q29.4 -36 28.4 -41"
              stroke="#fca5a5"
              sw={0.9}
              o={0.5}
            />
            <Dot x={26} y={-44.4} r={1.8} fill="#fef08a">
              <Fade v={[0.55, 1, 0.55]} d={1.2} begin={side < 0 ? 0.5 : 0} />
            </Dot>
            {each(HORN_EMBERS, ({ left, right, ...ember }) => (
              <DriftingMote {...ember} begin={side < 0 ? left : right} />
            ))}
          </>
        )}
      </BothSides>
    </HeadScale>
  )
}
