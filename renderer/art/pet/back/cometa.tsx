import { Dot, each, Glow, Linear, path, Shape, url } from '../../kit/index.ts'
import { Star } from '../species/pieces.tsx'
import { BackBody, type BackInput } from './body.tsx'

const GROUND = 118

export const cometa = (input: BackInput) => (
  <BackBody
    input={input}
    nape="curve"
    behind={input.front.back}
    between={input.front.top}
    over={<Tail {...input} />}
  />
)

type Strand = readonly [tip: number, sway: number, opacity: number]

/** By stage: the outer strands' distance, and the strands beside the middle one in shares of it. */
function strandsOf(stage: number, spread: number): Strand[] {
  if (stage === 0)
    return [
      [-9, -2, 0.6],
      [9, 2, 0.6],
    ]
  const outer: Strand[] = [
    [-spread, -6, 0.6],
    [spread, 6, 0.6],
  ]
  if (stage === 1) return outer
  return [...outer, [-spread / 2, -3, 0.75], [spread / 2, 3, 0.75]]
}

function Tail({ A, L, stage, by, bry, uid }: BackInput) {
  const fire = `tail${uid}`
  const top = by - 0.05 * bry
  const length = GROUND - top
  const width = [8, 10, 12, 14][stage]
  const spread = 20 + 7 * stage
  const [high, low] = [top + 0.35 * length, GROUND - 0.3 * length]
  const strand = ([tip, sway, o]: Strand) => (
    <Shape
      d={
        path`M${60 - 0.2 * width} ${top}C${60 - 0.6 * width + sway} ${high} ${60 + 0.5 * tip + sway} ${low} ${60 + tip} ${GROUND}` +
        path`C${60 + 0.5 * tip + sway + 0.9 * width} ${low} ${60 + 0.6 * width + sway} ${high} ${60 + 0.2 * width} ${top}Z`
      }
      fill={url(fire)}
      o={o}
    />
  )
  return (
    <>
      <Linear
        id={fire}
        stops={[
          [0, L, 0],
          [0.14, L, 0.95],
          [0.55, A, 0.6],
          [1, A, 0.05],
        ]}
      />
      <Glow>
        {each([...strandsOf(stage, spread), [0, 0, 0.95]], strand)}
        <Dot x={60} y={top + 0.55 * length} r={1.8} fill={L} />
        <Dot x={52} y={115} r={1.5} fill={L} />
        <Dot x={69} y={111} r={1.5} fill={L} />
        {stage >= 1 && (
          <>
            <Dot x={60 - spread} y={114} r={1.6} fill={L} />
            <Dot x={60 + spread} y={112} r={1.6} fill={L} />
          </>
        )}
        {stage >= 2 && <Star x={60 - 0.6 * spread} y={top + 0.7 * length} r={3} fill={L} />}
        {stage === 3 && <Star x={60 + 0.7 * spread} y={top + 0.62 * length} r={3.4} fill="#fde68a" />}
      </Glow>
    </>
  )
}
