import { At, Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Ears, headPoints, Star } from '../species/pieces.tsx'
import { BackBody, FrontFeet, SHADOW_INK, type BackInput } from './body.tsx'

export function raposa(input: BackInput) {
  const { A, B, L, stage, R, hx, hy, by, bry, front } = input
  const head = headPoints(input)
  const grown = stage >= 2
  const tip = head([0.75, -1.35 - 0.15 * stage])
  return (
    <BackBody
      input={input}
      behind={<Tails {...input} />}
      feet={front.feet && <FrontFeet {...input} />}
      between={
        <Ears turn={0} about={tip[0]}>
          <Shape d={[...head([0.95, -0.2]), ...tip, ...head([0.15, -0.8])]} fill={B} />
          <Shape
            d={[...head([0.77, -1 - 0.11 * stage]), ...tip, ...head([0.5, -1 - 0.12 * stage])]}
            fill={A}
          />
          {grown && (
            <Glow>
              <Line d={path`M${hx + 0.75 * R} ${hy - 1.6 * R}q4 -4 0 -8`} stroke={L} sw={1.8} />
            </Glow>
          )}
        </Ears>
      }
      over={
        grown && (
          <>
            <Plume y={by + 0.95 * bry} turn={0} rx={10} ry={15} B={B} L={L} />
            <Glow>
              <Star x={60} y={hy + R + 5} r={3.4} fill={L} />
            </Glow>
          </>
        )
      }
    />
  )
}

interface PlumeProps extends Pick<BackInput, 'B' | 'L'> {
  x?: number
  y: number
  turn: number
  rx: number
  ry: number
}

/** A bushy tail that stands on its point. */
const Plume = ({ x = 60, y, turn, rx, ry, B, L }: PlumeProps) => (
  <At x={x} y={y} turn={turn}>
    <Oval y={-ry} rx={rx} ry={ry} fill={B} stroke={SHADOW_INK} sw={1} />
    <Oval y={-ry} rx={rx} ry={ry} fill="#fff" o={0.06} />
    <Oval y={-1.66 * ry} rx={0.62 * rx} ry={0.4 * ry} fill={L} />
  </At>
)

function Tails({ A, B, L, stage, by, bry }: BackInput) {
  const root = by + 0.55 * bry
  if (stage === 0) return <Plume x={64} y={root} turn={62} rx={10} ry={17} B={B} L={L} />
  if (stage === 1) return <Plume x={64} y={root} turn={58} rx={12} ry={24} B={B} L={L} />
  return (
    <>
      <Plume x={58} y={root} turn={-50} rx={13} ry={26} B={B} L={L} />
      <Plume x={62} y={root} turn={50} rx={13} ry={26} B={B} L={L} />
      <Glow>
        {each(
          [
            [110, 5, 2],
            [10, 4.5, 1.8],
          ],
          ([x, r, heart]) => (
            <>
              <Star x={x} y={root - 52} r={r} fill={L} />
              <Dot x={x} y={root - 52} r={heart} fill={A} />
            </>
          ),
        )}
        <Dot x={100} y={root - 56} r={2.5} fill={L} />
      </Glow>
    </>
  )
}
