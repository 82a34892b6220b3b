/*
 * Builds a winged, fanged figure from the head's centre and radius, with the body radii picked by
 * `stage`. Wings, ears, fangs and cheek lines are given for the right side and mirrored. From
 * stage 2 `lunar` adds a moon, a collar with a gem, claws and brighter marks. The body radii also
 * place the feet, so they are worked out before the parts.
 */
import { Dot, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Bib, Claws, Ears, footY, headPoints, moonPath, Pair, Star } from './pieces.tsx'

const MOONLIGHT = '#fde68a'

export function morcego(input: SpeciesDrawInput): SpeciesParts {
  const { A, B, L, stage, R, hx, hy, droop } = input
  const head = headPoints(input)
  const bodyRx = [19, 23, 26, 26][stage]
  const bodyRy = [15, 19, 22, 22][stage]
  const lunar = stage >= 2
  // The moon and its two specks stand outside `Pair` and so appear once, while whatever `Wing`
  // draws appears on both sides. The inner ear rises by 0.18 a stage and the outer by 0.2, so the
  // rim at the tip widens with age: 0.25 R in height at stage 0, 0.29 R at stage 2. Fangs start
  // 0.42 R below the head's centre and reach 0.58 R, or 0.65 R once lunar.
  return {
    bodyRx,
    bodyRy,
    back: (
      <>
        {lunar && (
          <Glow>
            <Shape d={moonPath([98, 18], [112, 48], 18, 15)} fill={MOONLIGHT} />
            <Dot x={20} y={30} r={1.8} fill={L} />
            <Dot x={106} y={62} r={1.5} fill={L} />
          </Glow>
        )}
        <Pair>
          <Wing {...input} />
        </Pair>
      </>
    ),
    top: (
      <Ears turn={droop ? 34 : 0} about={head([0.6, -0.45])[0]}>
        <Shape d={head([0.95, -0.1], [1 + 0.08 * stage, -1.3 - 0.2 * stage], [0.25, -0.8])} fill={B} />
        <Shape
          d={head([0.85, -0.3], [0.9 + 0.08 * stage, -1.05 - 0.18 * stage], [0.45, -0.75])}
          fill={L}
          o={0.6}
        />
        {lunar && <Line d={path`M${hx + 0.75 * R} ${hy - 0.55 * R}q3 -5 0 -10`} stroke={A} sw={1.5} />}
      </Ears>
    ),
    chest: lunar ? (
      <>
        <Bib width={28} y={78} to={86} fill={A} />
        <Glow>
          <Dot x={60} y={86} r={4.5} fill="#b91c1c" />
          <Dot x={60} y={86} r={2.2} fill="#ef4444" />
        </Glow>
      </>
    ) : (
      stage === 1 && <Bib width={20} y={80} to={86} fill={A} o={0.8} />
    ),
    feet: (
      <Feet spread={0.45 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={6.5} ry={4} fill={B} />
        {lunar && <Claws depth={3} fill={L} />}
      </Feet>
    ),
    front: (
      <>
        <Pair>
          <Shape
            d={path`M${hx + 2} ${hy + 0.42 * R}h4L${hx + 4} ${hy + (lunar ? 0.65 : 0.58) * R}z`}
            fill="#fff"
          />
        </Pair>
        {lunar && <Shape d={path`M${hx - 2.5} ${hy + 0.35 * R}h5L${hx} ${hy + 0.22 * R}z`} fill={A} />}
      </>
    ),
    eyesOverlay: lunar && (
      <>
        <Glow>
          <Pair>
            <Line d={path`M${hx + 0.5 * R} ${hy + 2}q5 -1 8 -7`} stroke={L} sw={1.8} />
          </Pair>
        </Glow>
        <Dot x={hx} y={hy - 0.45 * R} r={2} fill={MOONLIGHT} />
      </>
    ),
  }
}

/**
 * Draws the right wing, with its root near the body's side and its tip higher and further out at
 * each of the three variants.
 */
function Wing({ A, B, L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Shape d="M76 82L94 70L90 86L84 82Z" fill={A} />
  // The dot marks the wing's tip at 110 58, a corner of the outline, and has to move with it.
  if (stage === 1)
    return (
      <>
        <Shape d="M78 80L110 58Q104 68 107 78Q100 78 100 86Q93 85 92 92Z" fill={A} />
        <Dot x={110} y={58} r={1.8} fill={L} />
      </>
    )
  // Serves stages 2 and 3. The first stroke follows the line from root to tip, where the light
  // sits, and the second crosses the wing to the corner at 110 82, so changing the outline means
  // changing these too.
  return (
    <>
      <Shape d="M78 78L116 50Q110 60 114 70Q108 73 110 82Q101 81 99 90Q92 84 86 88Z" fill={A} />
      <Line d="M78 78L116 50M86 78L110 82" stroke={B} sw={2} />
      <Glow>
        <Dot x={116} y={50} r={2.5} fill={MOONLIGHT} />
        <Star x={104} y={68} r={3} fill={L} />
      </Glow>
    </>
  )
}
