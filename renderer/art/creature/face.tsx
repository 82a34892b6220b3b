/*
 * Places a creature's eyes and whatever its head bears, at points the caller takes from the body
 * plan. `eyePlaces` works out positions without drawing, so it can be tested alone, and
 * `CreatureEyes` puts one eye at each. `CreatureHorns` chooses the drawing by `kind` and scales it
 * to the head.
 */
import { At, Dot, each, Line, Shape, SIDES, variantHash, type Point } from '../kit/index.ts'
import type { CreatureColors, Ornament } from './variant.ts'

interface EyesProps {
  at: Point
  count: number
  spacing: number
  colors: CreatureColors
}

/** The first two stand in a row; any more in a row of smaller ones above it. */
export function eyePlaces(at: Point, count: number, spacing: number) {
  // Centres the row on `at[0]`: two eyes stand half a spacing to either side, and a single one
  // right on it.
  const row = (size: number, y: number, scale: number) =>
    Array.from({ length: size }, (_, index) => ({
      x: at[0] + (index - (size - 1) / 2) * spacing,
      y,
      scale,
    }))
  // A count of 2 leaves the upper row empty, and 4 puts two small eyes straight above the others.
  // Smaller counts still give the lower pair.
  return [...row(2, at[1], 1), ...row(count - 2, at[1] - 0.55 * spacing, 0.7)]
}

/**
 * The delay, from 0 to 2 seconds, is hashed from the eye's index. The eyes thus keep out of step,
 * yet every render gives the same markup, which a random number would not.
 */
export const CreatureEyes = ({ at, count, spacing, colors: { eye, dark, paint } }: EyesProps) =>
  each(eyePlaces(at, count, spacing), ({ x, y, scale }, index) => (
    <At x={x} y={y} scale={scale}>
      <g className="creature-eye" style={{ animationDelay: `${(2 * variantHash(index, 9)).toFixed(2)}s` }}>
        <Shape d="M-13 0Q0 -11 13 0Q0 9 -13 0Z" fill={eye} filter={paint('lit')} />
        <Shape d="M-2.4 -4.5H2.4L0 4Z" fill={dark} />
      </g>
    </At>
  ))

interface HornsProps {
  at: Point
  size: number
  kind: Ornament
  colors: CreatureColors
}

/** What grows or sits on a head, drawn for a head of size 60. */
export function CreatureHorns({ at: [x, y], size, kind, colors }: HornsProps) {
  if (kind === 'none') return null
  const horn = { fill: colors.paint('horn'), stroke: colors.dark }
  // Horns and spikes are drawn for one side and flipped by the x scale of `side`. Any kind other
  // than `crown` and `horns` that gets this far is drawn as spikes.
  return (
    <At x={x} y={y} scale={size / 60} stroke={colors.dark} sw={3}>
      {kind === 'crown' ? (
        <Crown glow={colors.glow} gold={colors.paint('gold')} lit={colors.paint('lit')} />
      ) : (
        each(SIDES, (side) => (
          <At scale={[side, 1]}>
            {kind === 'horns' ? (
              <>
                <Shape d="M34 -40C56 -34 76 -48 60 -88C92 -58 84 -12 44 -14Z" {...horn} />
                <Line d="M52 -32Q58 -25 56 -17M64 -38Q71 -32 70 -23" stroke={colors.dark} sw={2} o={0.45} />
              </>
            ) : (
              <>
                <Shape d="M36 -34L72 -62L50 -14Z" {...horn} />
                <Shape d="M12 -46L34 -96L38 -34Z" {...horn} />
              </>
            )}
          </At>
        ))
      )}
    </At>
  )
}

/**
 * Its coordinates count from the head's centre, inside the scaled group of `CreatureHorns`. The
 * five dots repeat the tips of the outline, so both must be moved together.
 */
const Crown = ({ glow, gold, lit }: { glow: string; gold: string; lit: string }) => (
  <At stroke="#7c4a03" sw={2.5}>
    <Shape
      d="M-46 -20L-56 -62L-32 -44L-24 -78L-10 -48L0 -90L10 -48L24 -78L32 -44L56 -62L46 -20Q0 -8 -46 -20Z"
      fill={gold}
      stroke="#7c4a03"
    />
    <Line d="M-44 -28Q0 -16 44 -28" stroke="#7c4a03" sw={1.6} o={0.6} />
    {each(
      [
        [-56, -62],
        [-24, -78],
        [0, -90],
        [24, -78],
        [56, -62],
      ],
      ([x, y]) => (
        <Dot x={x} y={y} r={4} fill="#fff3b0" />
      ),
    )}
    <Shape d="M0 -37L9 -26L0 -15L-9 -26Z" fill={glow} stroke="#7c4a03" filter={lit} />
  </At>
)
