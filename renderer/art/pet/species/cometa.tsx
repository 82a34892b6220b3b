/*
 * Supplies a streaming tail, tilted rings and a star for the head, with more of them at higher
 * stages. `TAILS` gives the outline and opacity for the stage, and `ring` draws the orbits about
 * one shared centre. Everything sits at fixed coordinates, so nothing here follows the head's
 * position or radius.
 */
import { Dot, each, Glow, Line, Oval, Shape, url, type Point } from '../../kit/index.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { LitDot, Star } from './pieces.tsx'

const GOLD = '#fde68a'

/** By stage: a streak with two prongs, and its opacity. */
const TAILS = [
  ['M46 44L44 30Q28 26 14 16Q20 27 28 34Q19 33 10 30Q22 48 40 54Z', 0.55],
  ['M44 40L46 28Q22 20 4 6Q12 22 24 31Q12 30 2 26Q16 46 38 52Z', 0.65],
  ['M44 38L48 26Q20 17 0 0Q8 16 20 26Q7 24 -4 18Q12 42 38 50Z', 0.7],
  ['M42 36L50 25Q16 14 -8 -6Q2 12 15 22Q0 19 -12 12Q8 42 38 52Z', 0.8],
] as const

/**
 * Serves both as the line's points and as the places of the dots, so a point moved here moves in
 * both. The points mirror each other about x 60: 42 with 78, 52 with 68.
 */
const CONSTELLATION: Point[] = [
  [42, 22],
  [52, 16],
  [68, 16],
  [78, 22],
]

export function cometa({ A, L, stage, uid }: SpeciesDrawInput): SpeciesParts {
  // There is one row for each stage from 0 to 3; a stage outside that range would make this
  // destructuring throw.
  const [outline, opacity] = TAILS[stage]
  // Made once because stages 2 and 3 wrap it in a `Glow` and the younger ones use it bare.
  const tail = <Shape d={outline} fill={L} o={opacity} />
  const ring = (stroke: string, rx: number, ry: number, width: number, o: number, turn: number) => (
    <Oval x={60} y={66} rx={rx} ry={ry} stroke={stroke} sw={width} o={o} turn={turn} />
  )
  // The stage 3 backdrop is filled by a name built from `neb` and `uid`, so a paint under exactly
  // that name has to exist where the figure is drawn.
  return {
    back: (
      <>
        {stage === 3 && <LitDot x={60} y={66} r={54} fill={url(`neb${uid}`)} />}
        {stage >= 2 ? <Glow>{tail}</Glow> : tail}
        {stage === 1 && ring(A, 52, 12, 2.5, 0.8, -12)}
        {stage === 2 && (
          <>
            <Glow>
              <Shape d="M40 44L40 35Q22 29 8 18Q14 29 22 36Q12 35 4 32Q18 48 36 54Z" fill={A} o={0.6} />
            </Glow>
            {ring(A, 52, 14, 2.5, 0.85, -14)}
            {ring(L, 50, 12, 1.8, 0.75, 22)}
            <Dot x={10} y={74} r={5} fill={A} />
            <LitDot x={110} y={56} r={4} fill={L} />
          </>
        )}
        {stage === 3 && (
          <>
            {ring(A, 54, 15, 2.6, 0.85, -18)}
            {ring(L, 52, 14, 2, 0.8, 25)}
            {ring(GOLD, 48, 12, 1.5, 0.7, 70)}
            <Dot x={8} y={78} r={5} fill={A} />
            <LitDot x={112} y={52} r={4.5} fill={L} />
            <LitDot x={48} y={20} r={3} fill={GOLD} />
            <Dot x={72} y={112} r={3.2} fill={A} />
          </>
        )}
      </>
    ),
    top: (
      <Glow>
        <Star x={60} y={20} r={stage >= 2 ? 10 : 8} fill={L} />
        {stage === 3 && (
          <>
            <Line d={CONSTELLATION} stroke={L} sw={1.2} />
            {each(CONSTELLATION, ([x, y]) => (
              <Dot x={x} y={y} r={2} fill={L} />
            ))}
          </>
        )}
      </Glow>
    ),
  }
}
