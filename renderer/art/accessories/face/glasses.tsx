/*
 * Draws eyewear fitted to a head given by its centre, its radius R and the eyes' offset ex and
 * height ey. Parts are placed from these numbers, so that lenses sit over the eyes and bridges
 * span the gap between them. Some components work in head coordinates, others move the origin
 * between the eyes first and mirror one side. Later elements paint over earlier ones, so the order
 * in the markup matters.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  Line,
  Linear,
  path,
  Scaling,
  Shape,
  SIDES,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { HEART_OUTLINE, lensRadius, TempleArms } from '../kit/head.tsx'

/**
 * The lenses have a fixed width of 16, so the bridge runs between the inner edges at ex - 8 on
 * either side: with ex 11 it is 6 long. The opacity belongs to the group, so that overlapping
 * parts do not show as darker patches.
 */
export function Sunglasses({ hx, ex, ey }: AccessoryGeometry) {
  return (
    <g opacity={0.92}>
      {each(SIDES, (side) => (
        <Box x={hx + side * ex - 8} y={ey - 6} w={16} h={11} r={4} fill="#0f172a" />
      ))}
      <Line d={path`M${hx - ex + 8} ${ey - 2}H${hx + ex - 8}`} stroke="#0f172a" sw={2} />
      <Line d={path`M${hx - ex - 4} ${ey - 3}l4 -1`} stroke="#fff" sw={1.4} o={0.6} />
    </g>
  )
}

/**
 * Divides the lens radius to give the heart's scale, so a lens of 7.2 yields 0.75. It belongs with
 * HEART_OUTLINE and has to change when that shape's width does.
 */
const HEART_HALF_WIDTH = 9.6

export function HeartGlasses(geo: AccessoryGeometry) {
  const { hx, ex, ey } = geo
  const lens = lensRadius(ex, 9.4)
  // The bridge ends 2.2 beyond the lens's inner edge, inside the heart, so that no gap opens where
  // the outline curves. With ex 11 and a lens of 9 that is 4.2 from the middle.
  const inner = ex - lens + 2.2
  return (
    <>
      <TempleArms {...geo} w={lens} color="#be123c" />
      <Line
        d={path`M${hx - inner} ${ey - 3.6}Q${hx} ${ey - 7.4} ${hx + inner} ${ey - 3.6}`}
        stroke="#be123c"
        sw={1.8}
      />
      {each(SIDES, (side, at) => (
        <At x={hx + side * ex} y={ey + 0.9} scale={lens / HEART_HALF_WIDTH}>
          <Scaling v={[1, 1.07, 1]} d={1.5} begin={0.12 * at}>
            <Shape d={HEART_OUTLINE} fill="#fda4af" fillOpacity={0.34} stroke="#e11d48" sw={2.5} />
            <Line d="M-7 -3.6Q-6.8 -5.8 -4.6 -6.1" stroke="#fff" sw={1.1} o={0.9} />
          </Scaling>
        </At>
      ))}
      <TwinkleSparkle x={hx + ex + lens - 1} y={ey - 9} r={3} dur={2.6} />
    </>
  )
}

export function StereoGlasses({ hx, R, ex, ey }: AccessoryGeometry) {
  const lens = lensRadius(ex, 8.6)
  // Leaves 2.4 of card outside each lens: ex 11 and a lens of 8 give 21.4.
  const half = ex + lens + 2.4
  // The notch for the nose pulls towards 3.2 but, being a quadratic curve, peaks midway at 5.2.
  // The path is kept apart from the holes because the dark outline follows the card alone.
  const card = path`M${-half} -7.6H${half}V7.2H3.6Q0 3.2 -3.6 7.2H${-half}Z`
  // Cut out of the card, so that the eyes show through the tint.
  const holes = SIDES.map(
    (side) => path`M${side * ex - lens + 0.4} -5h${2 * lens - 0.8}v10h${0.8 - 2 * lens}z`,
  )
  // With evenodd, a point in a hole lies within two outlines and stays unpainted. Each hole is 0.4
  // smaller on every side than its tinted box, so a lens of 8 has a hole 15.2 wide under a box of
  // 16, and the tint covers the cut edge.
  return (
    <At x={hx} y={ey}>
      <BothSides>
        <Line d={path`M${half} -3L${0.97 * R} -4`} stroke="#1f2937" sw={2.6} />
      </BothSides>
      <Shape d={card + holes.join('')} fillRule="evenodd" fill="#f6f1e4" />
      <Shape d={card} stroke="#1f2937" sw={1} />
      {each(
        [
          [-ex, '#ef4444', '#991b1b'],
          [ex, '#38bdf8', '#0369a1'],
        ],
        ([x, tint, edge]) => (
          <>
            <Box
              x={x - lens}
              y={-5.4}
              w={2 * lens}
              h={10.8}
              r={2.8}
              fill={tint}
              fillOpacity={0.62}
              stroke={edge}
              sw={1.5}
            />
            <Line d={path`M${x - lens + 2.4} 2.6l3.4 -6.2`} stroke="#fff" sw={1.1} o={0.65} />
          </>
        ),
      )}
      <Line d={path`M${2 - half} -5.8H${half - 2}`} stroke="#fff" sw={0.5} o={0.8} />
      <Line d="M0 -6.6V-5.2" stroke="#d6cfba" sw={0.7} />
      <BothSides>
        <Dot x={half - 1.4} y={5.2} r={0.7} fill="#9ca3af" />
      </BothSides>
      <TwinkleSparkle x={half - 2} y={-9.1} r={2.6} dur={3} begin={0.8} />
    </At>
  )
}

/**
 * The S command mirrors the last control point, 8 6.8 becoming -8 6.8, which keeps the left side
 * equal to the right.
 */
const TEARDROP = 'M-8.6 -6.2Q0 -8.4 8.6 -6.2C10.8 -1 8 6.8 0 6.8S-10.8 -1 -8.6 -6.2Z'

export function Aviators(geo: AccessoryGeometry) {
  const { hx, ex, ey, uid } = geo
  // Stretches the teardrop in width alone: a lens of 9 gives a scale of 0.9 across and 1 down. The
  // shape is drawn twice, a brown stroke of 2.9 under a gold one of 1.7, which leaves a brown rim
  // of 0.6 on either side of the gold.
  const lens = lensRadius(ex, 9.2)
  const sky = `${uid}-aviator`
  // One bar as a curve, with heights relative to ey. Every result opens with its own M, so two
  // bars can be joined into a single path. A bar from -5.6 with its control at -7 crests at -6.3.
  const bridge = (half: number, y: number, controlY: number) =>
    path`M${hx - half} ${ey + y}Q${hx} ${ey + controlY} ${hx + half} ${ey + y}`
  return (
    <>
      <Linear
        id={sky}
        stops={[
          [0, '#bae6fd'],
          [0.45, '#0ea5e9'],
          [0.7, '#0f766e'],
          [1, '#f59e0b'],
        ]}
      />
      <TempleArms {...geo} w={lens} color="#f59e0b" sw={1.5} />
      {each(SIDES, (side, at) => (
        <At x={hx + side * ex} y={ey + 0.5} scale={[lens / 10, 1]}>
          <Shape d={TEARDROP} fill="#b45309" stroke="#b45309" sw={2.9} />
          <Shape d={TEARDROP} fill={url(sky)} fillOpacity={0.92} stroke="#fbbf24" sw={1.7} />
          <Shape d="M-6.8 -4.8L-1 -5.6L-6.4 1.4Z" fill="#fff" o={0.25}>
            <Fade v={[0.25, 0.65, 0.25]} d={3} begin={0.6 * at} />
          </Shape>
        </At>
      ))}
      <Line
        d={bridge(ex - lens + 1, -5.6, -7) + bridge(ex - lens + 1.4, -1.2, -3.4)}
        stroke="#fbbf24"
        sw={1.1}
      />
      <TwinkleSparkle x={hx + ex + lens - 3} y={ey - 6} r={3} dur={3.2} begin={1.2} />
    </>
  )
}

export function RoundGlasses({ hx, hy, R, ex, ey }: AccessoryGeometry) {
  // The second limit keeps the lens at least 1.6 from the middle, so the two never touch: with R
  // 40 and ex 9 the radius is 7.4, not 8.4.
  const lens = Math.min(0.21 * R, ex - 1.6)
  return (
    <>
      {each(SIDES, (side) => (
        <At x={hx + side * ex} y={ey}>
          <Dot r={lens} fill="#e0f2fe" fillOpacity={0.25} stroke="#b8893b" sw={1.1} />
          <Line
            d={path`M${-0.55 * lens} ${-0.4 * lens}a${0.6 * lens} ${0.6 * lens} 0 0 1 ${0.5 * lens} ${-0.35 * lens}`}
            stroke="#fff"
            sw={0.6}
            o={0.7}
          />
        </At>
      ))}
      <Line
        d={path`M${hx - ex + lens} ${ey - 0.6}q${ex - lens} -2.4 ${2 * (ex - lens)} 0`}
        stroke="#b8893b"
        sw={0.9}
      />
      <BothSides x={hx}>
        <Line
          d={path`M${hx + ex + lens} ${ey - 1}L${hx + 0.96 * R} ${hy - 0.1 * R}`}
          stroke="#b8893b"
          sw={0.9}
        />
      </BothSides>
    </>
  )
}

export function DivingMask({ hx, hy, R, ex, ey }: AccessoryGeometry) {
  // The mask is one pane over both eyes, so its half width grows with the eyes' offset as well as
  // with the head.
  const half = ex + 0.3 * R
  // The pane reaches further above the eyes than below: 0.3 of R up, and 0.56 - 0.3, so 0.26,
  // down. The frame is inset by 0.8, half its stroke of 1.6, so its outer edge falls on these
  // bounds, and the glass begins at 1.6, where the frame ends.
  const [left, top, height] = [hx - half, ey - 0.3 * R, 0.56 * R]
  // Tube and orange dots share this x. The tube rises by R from 0.1 * R below the head's centre,
  // so the dots at 0.5 and 0.2 above it lie on the tube.
  const snorkelX = hx + 0.92 * R
  return (
    <>
      <Line
        d={path`M${hx - R} ${hy - 0.08 * R}Q${hx} ${ey - 0.5 * R} ${hx + R} ${hy - 0.08 * R}`}
        stroke="#1f2937"
        sw={2.2}
        o={0.85}
      />
      <Box
        x={left + 0.8}
        y={top + 0.8}
        w={2 * half - 1.6}
        h={height - 1.6}
        r={0.24 * R - 0.8}
        stroke="#06b6d4"
        sw={1.6}
      />
      <Box
        x={left + 1.6}
        y={top + 1.6}
        w={2 * half - 3.2}
        h={height - 3.2}
        r={0.18 * R}
        fill="#a5f3fc"
        o={0.45}
      />
      <Box x={hx - 1.4} y={top + 2} w={2.8} h={height - 4} fill="#06b6d4" />
      <Line d={path`M${left + 3} ${ey - 0.12 * R}l4 -2`} stroke="#fff" sw={1} o={0.7} />
      <Line d={path`M${snorkelX} ${hy + 0.1 * R}v${-R}q0 -3 3 -4`} stroke="#facc15" sw={2.6} />
      {each([0.5, 0.2], (up) => (
        <Dot x={snorkelX} y={hy - up * R} r={1.4} fill="#f97316" />
      ))}
    </>
  )
}
