/*
 * Draws a round body with a sprout that gains bigger leaves, then a flower, as `stage` rises.
 * `broto` returns fixed measures and hands over `blob` uncalled, for the receiver to draw with the
 * same input. Later shapes cover earlier ones, so the order inside `blob` matters.
 */
import { At, Dot, each, Glow, Line, Oval, Shape, times } from '../../kit/index.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Pair } from './pieces.tsx'

export const LEAF = '#22c55e'
export const DARK_LEAF = '#16a34a'

/**
 * Stages 2 and 3 share one drawing and differ only in `faceY`, 11 against 13. `hatY` is the body
 * oval's top edge, 80 - 30 = 50, and has to move with it.
 */
export const broto = ({ stage }: SpeciesDrawInput): SpeciesParts => ({
  faceY: [14, 13, 11, 13][stage],
  hatY: 50,
  girth: { hy: 62, R: 36, by: 84, brx: 34, bry: 22 },
  blob,
})

/**
 * The side leaves come before the body, which hides their inner ends. Each petal lies 11 from the
 * flower's centre and turns about it in steps of 45 degrees, so eight close the ring.
 */
function blob({ A, B, L, stage }: SpeciesDrawInput) {
  return (
    <>
      {stage >= 2 && <LitLeaves tips={L} />}
      <Oval x={60} y={80} rx={34} ry={30} fill={B} />
      <Line d="M60 52V36" stroke="#15803d" sw={3} />
      {stage === 0 && (
        <>
          <Oval x={50} y={36} rx={8} ry={4} turn={-25} fill={LEAF} />
          <Oval x={70} y={36} rx={8} ry={4} turn={25} fill={DARK_LEAF} />
        </>
      )}
      {stage === 1 && (
        <>
          <Oval x={48} y={34} rx={11} ry={5} turn={-28} fill={LEAF} />
          <Oval x={72} y={34} rx={11} ry={5} turn={28} fill={DARK_LEAF} />
          <Dot x={60} y={30} r={5} fill={A} />
          <Shape d="M46 64q14 12 28 0q-14 4 -28 0z" fill={LEAF} o={0.8} />
        </>
      )}
      {stage >= 2 && (
        <>
          <Shape d="M42 66q18 14 36 0q-18 5 -36 0z" fill={LEAF} o={0.85} />
          <At x={60} y={28}>
            {times(8, (at) => (
              <Oval x={11} rx={7} ry={4.5} turn={[45 * at, 0, 0]} fill={L} />
            ))}
            <Dot r={5} fill="#facc15" />
            <Dot r={2.5} fill="#f59e0b" />
          </At>
          <Glow>
            {each(
              [
                [48, 18, 1.8],
                [72, 20, 2.2],
                [60, 12, 1.8],
              ],
              ([x, y, r]) => (
                <Dot x={x} y={y} r={r} fill={L} />
              ),
            )}
          </Glow>
        </>
      )}
    </>
  )
}

/** They reach out from behind a grown one's body. */
export const LitLeaves = ({ tips }: { tips: string }) => (
  <Glow>
    <Pair>
      <Oval x={94} y={70} rx={14} ry={7} turn={-25} fill="#86efac" o={0.65} />
      <Oval x={92} y={82} rx={10} ry={5} turn={15} fill="#4ade80" o={0.65} />
      <Dot x={104} y={66} r={2} fill={tips} />
    </Pair>
  </Glow>
)
