/*
 * Builds a horned, winged figure whose body, wings, tail, horns and belly change with `stage`.
 * `dragao` passes its whole input to small components, and each of these picks its own variant.
 * Wings and horns are drawn for the right side and mirrored, while the tail stays single. Some
 * tables hold three rows for four stages, so stage 3 is either clamped to the last row or handled
 * before the lookup.
 */
import { Dot, Glow, Line, Oval, path, Shape, url } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Claws, footY, headPoints, LitDot, Pair } from './pieces.tsx'

export const FIRE = '#f97316'
const EMBER = '#fb923c'
export const SPARK = '#fde68a'

export function dragao(input: SpeciesDrawInput): SpeciesParts {
  const { A, B, L, stage, R, hx, hy, uid } = input
  const bodyRx = [20, 24, 27, 30][stage]
  const bodyRy = [17, 19, 22, 24][stage]
  const ancient = stage === 3
  // The backdrop comes first so that wings and tail lie over it. Its fill is named from `fire` and
  // `uid`, and a paint of that name has to exist where the figure is drawn. The feet spread with
  // the body: 0.48 * 20 = 9.6 at stage 0, 0.48 * 30 = 14.4 at stage 3.
  return {
    bodyRx,
    bodyRy,
    back: (
      <>
        {ancient && <LitDot x={60} y={70} r={56} fill={url(`fire${uid}`)} />}
        <Pair>
          <DragonWing {...input} />
        </Pair>
        <Tail {...input} />
      </>
    ),
    top: (
      <Pair>
        <Horn {...input} />
      </Pair>
    ),
    chest: <BellyPlate {...input} />,
    feet: (
      <Feet spread={0.48 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={7.5} ry={4.5} fill={B} />
        {stage >= 1 && <Claws depth={4} fill={ancient ? FIRE : L} />}
      </Feet>
    ),
    front: stage >= 2 && (
      <>
        <Pair>
          <Dot x={hx + 4} y={hy + 0.38 * R} r={1.2} fill={A} />
        </Pair>
        <Shape d={path`M${hx - 2} ${hy + 0.58 * R}h4L${hx} ${hy + 0.7 * R}z`} fill={A} />
      </>
    ),
    eyesOverlay: stage >= 2 && (
      <>
        <Pair>
          <Line d={path`M${hx + 0.55 * R} ${hy + 1}q6 -1 10 -7`} stroke={A} sw={2.4} />
        </Pair>
        {ancient && (
          <Glow>
            <Shape d={path`M${hx - 3} ${hy - 0.4 * R}h6L${hx} ${hy - 0.65 * R}z`} fill={SPARK} />
          </Glow>
        )}
      </>
    ),
  }
}

/** The right wing. */
export function DragonWing({ A, B, L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Shape d="M76 84L88 72L84 88Z" fill={A} />
  if (stage === 1) return <Shape d="M78 82L102 54.6L97.4 81.6L99.8 84Z" fill={A} />
  // The stroke retraces the outline's first edge, from 78 80 to 108 54, and the dot sits on its
  // end. Moving the wing's tip means changing all three.
  if (stage === 2)
    return (
      <>
        <Shape d="M78 80L108 54L102 72L106 80L94 84L86 92Z" fill={A} />
        <Line d="M78 80L108 54" stroke={B} sw={3} />
        <Dot x={108} y={54} r={2} fill={L} />
      </>
    )
  // The stroke has two parts, one along the upper edge and round the tip, the other from the root
  // across the wing to 102 84. The sparks sit on two corners of the outline.
  return (
    <Glow>
      <Shape d="M78 80L118 44L110 64L116 76L102 84L106 94L90 96Z" fill={A} />
      <Line d="M78 80L118 44L110 64M78 80L102 84" stroke={EMBER} sw={2.5} />
      <Dot x={118} y={44} r={3} fill={SPARK} />
      <Dot x={116} y={76} r={2} fill={SPARK} />
    </Glow>
  )
}

const TAILS = [
  { curve: 'M78 96Q92 102 96 88', width: 6, tip: 'M96 88L103 92L96 96Z' },
  { curve: 'M80 98Q98 106 106 88', width: 7, tip: 'M104 82L112 88L104 92Z' },
  { curve: 'M82 98Q104 104 112 84', width: 8, tip: 'M108 80L118 87L108 94Z' },
]

function Tail({ A, B, stage }: SpeciesDrawInput) {
  // Stage 3 reuses the row of stage 2 and differs by its fill and spark. The spark at 118 87 is
  // the outer corner of that row's tip, so the two have to move together.
  const { curve, width, tip } = TAILS[Math.min(stage, 2)]
  return (
    <>
      <Line d={curve} stroke={B} sw={width} />
      <Shape d={tip} fill={stage === 3 ? FIRE : A} />
      {stage >= 2 && <Shape d="M92 94L96 88L98 96Z" fill={A} />}
      {stage === 3 && <LitDot x={118} y={87} r={3} fill={SPARK} />}
    </>
  )
}

/**
 * Draws the right horn in head radii, so it scales and moves with the head. Stage 0 is a plain
 * triangle and returns before the curved outline is built.
 */
function Horn(input: SpeciesDrawInput) {
  const { A, L, stage, R, hx, hy } = input
  const head = headPoints(input)
  if (stage === 0) return <Shape d={head([0.45, -0.7], [0.65, -1.05], [0.75, -0.65])} fill={L} />
  // The order of the five points matters, because they are unpacked by position below. Stage 3
  // raises only the second, from -1.45 to -1.65, which arches the horn higher and leaves its tip
  // in place.
  const points =
    stage === 1
      ? head([0.4, -0.8], [0.7, -1.3], [0.9, -1.15], [0.7, -0.9], [0.65, -0.6])
      : head([0.35, -0.8], [0.7, stage === 3 ? -1.65 : -1.45], [1.05, -1.25], [0.75, -0.85], [0.65, -0.6])
  const [root, arch, tip, hollow, base] = points.map(([x, y]) => path`${x} ${y}`)
  // `arch` and `hollow` are control points: the outline bends towards them without passing
  // through, up to `tip` and back to `base`. The stage 3 spark floats 0.2 R above the tip, at 1.45
  // against 1.25.
  return (
    <>
      <Shape d={`M${root}Q${arch} ${tip}Q${hollow} ${base}Z`} fill={L} />
      {stage >= 2 && <Shape d={head([0.7, -0.6], [0.95, -0.8], [0.8, -0.45])} fill={A} />}
      {stage === 3 && <LitDot x={hx + 1.05 * R} y={hy - 1.45 * R} r={2.5} fill={SPARK} />}
    </>
  )
}

/**
 * Rows for stages 0 to 2. The first has no `lines` or `width`, and its plate is drawn without
 * strokes.
 */
const PLATES = [
  { rx: 10, ry: 8, opacity: 0.8 },
  { rx: 11, ry: 9, opacity: 0.85, lines: 'M52 85h16M50 89h20M53 93h14', width: 2 },
  { rx: 13, ry: 11, opacity: 0.9, lines: 'M50 84h20M48 89h24M51 94h18', width: 2.4 },
]

function BellyPlate({ A, L, stage }: SpeciesDrawInput) {
  // Has to return before the lookup below, as `PLATES` has no row 3 and destructuring `undefined`
  // would throw.
  if (stage === 3)
    return (
      <Glow>
        <Oval x={60} y={88} rx={14} ry={12} fill="#181424" />
        <Dot x={60} y={88} r={6} fill={FIRE} />
        <Dot x={60} y={88} r={3} fill={SPARK} />
        <Line d="M50 84L70 92M70 84L50 92" stroke={EMBER} sw={1.5} />
      </Glow>
    )
  const { rx, ry, opacity, lines, width } = PLATES[stage]
  return (
    <>
      <Oval x={60} y={88} rx={rx} ry={ry} fill={L} o={opacity} />
      {lines && <Line d={lines} stroke={A} sw={width} />}
    </>
  )
}
