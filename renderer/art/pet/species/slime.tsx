/*
 * Draws a drop resting on a flat base, which widens, rises and gains a crown and droplets with
 * `stage`. `DROPS` holds the shapes, `dropPath` turns one into an outline, and `blob` paints it
 * and scales the whole about the base. `slime` returns matching measures and passes `blob` on
 * uncalled.
 */
import { At, Dot, each, Glow, Oval, path, Shape } from '../../kit/index.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Star } from './pieces.tsx'

export const BASE_Y = 104

/** From the youngest; the last stage keeps the third shape. */
export const DROPS = [
  {
    half: 34,
    top: 50,
    opacity: 0.92,
    drip: 'M84 104q2.5 6 5 0z',
    shine: { x: 44, y: 66, rx: 6, ry: 4, o: 0.5 },
  },
  {
    half: 42,
    top: 44,
    opacity: 0.92,
    drip: 'M84 104q3 8 6 0z',
    shine: { x: 42, y: 60, rx: 8, ry: 5, o: 0.5 },
  },
  { half: 48, top: 40, opacity: 0.93, drip: '', shine: { x: 38, y: 56, rx: 9, ry: 5.5, o: 0.55 } },
]

const GIRTHS = [
  { hy: 60, R: 32, by: 82, brx: 32, bry: 22 },
  { hy: 53, R: 40, by: 78, brx: 42, bry: 26 },
  { hy: 46, R: 47, by: 74, brx: 51, bry: 30 },
]

/**
 * `hatY` lies just above the drop's top after scaling. At stage 2 the top is 104 - 64 * 1.16 =
 * 29.76 and the hat's height 29, so a change of `top` or scale calls for new values here.
 */
export const slime = ({ stage }: SpeciesDrawInput): SpeciesParts => ({
  faceY: [14, 13, 10, 12][stage],
  hatY: [49, 39, 29, 24][stage],
  girth: GIRTHS[Math.min(stage, 2)],
  blob,
})

export function dropPath(stage: number): string {
  const { half, top } = DROPS[Math.min(stage, 2)]
  // The height of the sides' control points, 42% of the way down from the top: at stage 0, 50 +
  // 0.42 * 54 = 72.68.
  const waist = top + 0.42 * (BASE_Y - top)
  // `S` mirrors the control point before the top, which keeps both halves alike. The row is
  // clamped but `stage` here is not, so stage 3 gets broader shoulders from the same row: 0.82 *
  // 48 = 39.36 against 35.52 at stage 2.
  return path`M${60 - half} ${BASE_Y}C${60 - half} ${waist} ${60 - (0.58 + 0.08 * stage) * half} ${top} 60 ${top}S${60 + half} ${waist} ${60 + half} ${BASE_Y}Z`
}

function blob({ A, B, L, stage, hatted }: SpeciesDrawInput) {
  const { opacity, drip, shine } = DROPS[Math.min(stage, 2)]
  const drop = dropPath(stage)
  const king = stage >= 2
  // The inner shift brings the middle of the base to the origin, the scale acts there, and the
  // outer shift puts it back. The drop thus grows upward and sideways while its base stays at 104.
  // The band's ends at 12 and 108 match 60 plus and minus the third row's `half`.
  return (
    <At x={60} y={BASE_Y} scale={1 + 0.08 * stage}>
      <At x={-60} y={-BASE_Y}>
        <Shape d={drop + drip} fill={B} o={opacity} />
        {king && <Shape d="M12 104L12.1 96Q60 102 107.9 96L108 104Z" fill={A} o={0.7} />}
        <Oval {...shine} turn={-30} fill="#fff" />
        {stage === 1 && (
          <>
            <Dot x={60} y={88} r={6} fill={A} o={0.75} />
            <Dot x={63} y={86} r={2} fill="#fff" o={0.6} />
          </>
        )}
        {king && (
          <>
            <Glow>
              <Star x={60} y={88} r={8.5} fill={L} />
              <Dot x={60} y={88} r={3} fill="#fff" />
            </Glow>
            {!hatted && <Crown />}
            <Droplets fill={B} />
          </>
        )}
      </At>
    </At>
  )
}

/**
 * Left out when `hatted` is set. Its lower edge at 42 overlaps the drop's unscaled top at 40, and
 * it grows with the drop because it is drawn inside the scaled group.
 */
const Crown = () => (
  <>
    <Shape d="M42 42L44 28L53 34L60 24L67 34L76 28L78 42Z" fill="#facc15" stroke="#b45309" sw={1.2} />
    <Dot x={51} y={37} r={1.8} fill="#ef4444" />
    <Dot x={60} y={31} r={2.2} fill="#3b82f6" />
    <Dot x={69} y={37} r={1.8} fill="#22c55e" />
  </>
)

/** What the largest drop leaves beside it. */
export const Droplets = ({ fill }: { fill: string }) =>
  each(
    [
      [22, 5, 1.5],
      [98, 5.5, 1.6],
    ],
    ([x, r, glint]) => (
      <>
        <Dot x={x} y={102} r={r} fill={fill} />
        <Dot x={x - 1} y={100} r={glint} fill="#fff" o={0.6} />
      </>
    ),
  )
