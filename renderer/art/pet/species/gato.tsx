/*
 * Builds the parts of a whiskered figure from the head's centre and radius, with body sizes picked
 * by `stage`. Ears and whiskers are laid out for the right side and mirrored, while `Tails` draws
 * unmirrored at fixed coordinates. Stages 2 and 3 share the `astral` details, one tail pair and
 * one set of whiskers, and the ears alone still grow between them.
 */
import { Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Bib, Ears, footY, headPoints, LitDot, Pair, Star } from './pieces.tsx'

export function gato(input: SpeciesDrawInput): SpeciesParts {
  const { A, L, B, stage, R, hx, hy, droop } = input
  const head = headPoints(input)
  const bodyRx = [19, 23, 25, 25][stage]
  const bodyRy = [15, 19, 21, 21][stage]
  const astral = stage >= 2
  // `headPoints` gives back a list even for one point, hence the `[0]` for the ear's pivot. Both
  // ear shapes and the glowing tuft lie inside `Ears`, so a drooping ear carries them along by the
  // same 34 degrees.
  return {
    bodyRx,
    bodyRy,
    back: <Tails {...input} />,
    top: (
      <Ears turn={droop ? 34 : 0} about={head([0.5, -0.62])[0]}>
        <Shape d={head([0.9, -0.35], [0.62, -1.2 - 0.1 * stage], [0.12, -0.85])} fill={B} />
        <Shape d={head([0.72, -0.5], [0.6, -1 - 0.08 * stage], [0.32, -0.78])} fill={A} />
        {astral && (
          <Glow>
            <Line d={path`M${hx + 0.62 * R} ${hy - 1.4 * R}l3 -7l-2 4`} stroke={L} sw={2} />
          </Glow>
        )}
      </Ears>
    ),
    chest: astral ? (
      <Bib width={24} y={80} to={88} fill={L} o={0.9} />
    ) : (
      stage === 1 && <Bib width={12} y={82} to={87} fill={L} o={0.75} />
    ),
    feet: astral && (
      <Feet spread={0.45 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={7} ry={4} fill={A} />
        <LitDot r={2} fill={L} />
      </Feet>
    ),
    front: <Whiskers {...input} />,
    eyesOverlay: astral && (
      <>
        <Glow>
          <Star x={hx} y={hy - 0.55 * R} r={5.5} fill={L} />
          <Dot x={hx} y={hy - 0.55 * R} r={1.8} fill={A} />
        </Glow>
        <Pair>
          <Line d={path`M${hx + 0.55 * R} ${hy + 4}q6 -1 9 -8`} stroke={A} sw={1.8} />
        </Pair>
      </>
    ),
  }
}

function Tails({ A, B, L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Line d="M78 95Q94 91 88 74" stroke={B} sw={6} />
  // The second stroke repeats the last curve of the first, from 99 68 to 96 60, at the same width,
  // which recolours just the tip. If the two curves or widths part, the tail's own colour shows
  // beside it.
  if (stage === 1)
    return (
      <>
        <Line d="M80 96C99 94 104 80 99 68Q97.6 64 96 60" stroke={B} sw={6.5} />
        <Line d="M99 68Q97.6 64 96 60" stroke={A} sw={6.5} />
      </>
    )
  // Each of the larger stars is centred two units above the end of a tail, at height 50 against
  // 52, and has to follow if that end moves.
  return (
    <>
      {/* Filled, or a speck of the background would show between it and the neck. */}
      <Line d="M74 95Q92 76 74 52" fill={B} stroke={B} sw={6} />
      <Line d="M82 96C108 92 112 70 98 52" stroke={B} sw={6} />
      <Glow>
        <Star x={74} y={50} r={6} fill={L} />
        <Star x={98} y={50} r={6.5} fill={L} />
        <Dot x={88} y={72} r={1.8} fill={L} />
        <Dot x={78} y={62} r={1.3} fill={L} />
      </Glow>
    </>
  )
}

/** By stage: the root's height below the head's centre in head radii, the length and the fall. */
const WHISKERS = [
  [[0.35, 10, 0]],
  [
    [0.32, 14, 0],
    [0.42, 13, 4],
  ],
  [
    [0.28, 15, -2],
    [0.36, 16, 0],
    [0.46, 14, 5],
  ],
]

function Whiskers({ A, L, stage, R, hx, hy }: SpeciesDrawInput) {
  const rootX = hx + (stage ? 0.45 : 0.4) * R
  // Every stroke opens with its own `M`, so joining them without a separator still gives one path
  // of separate lines. The row `[0.42, 13, 4]` starts 0.42 R below the head's centre and runs 13
  // outward and 4 down; a negative fall rises.
  const strokes = WHISKERS[Math.min(stage, 2)].map(
    ([down, length, fall]) => path`M${rootX} ${hy + down * R}l${length} ${fall}`,
  )
  const whiskers = (
    <Pair>
      <Line d={strokes.join('')} stroke={stage >= 2 ? L : '#00000055'} sw={1.2} />
    </Pair>
  )
  // Returns before the forehead stripes, which belong to stage 1 alone.
  if (stage >= 2) return <Glow>{whiskers}</Glow>
  return (
    <>
      {whiskers}
      {stage === 1 &&
        each(
          [
            [-6, 0.8, 6],
            [0, 0.85, 7],
            [6, 0.8, 6],
          ],
          ([dx, up, length]) => <Line d={path`M${hx + dx} ${hy - up * R}v${length}`} stroke={A} sw={2.4} />,
        )}
    </>
  )
}
