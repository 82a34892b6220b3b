import { At, Dot, each, Glow, Line, Oval, path, polygonPath, Shape } from '../../kit/index.ts'
import { LitDot, Pair } from '../species/pieces.tsx'
import { BackBody, SHADOW_INK, type BackInput } from './body.tsx'

export function coruja(input: BackInput) {
  const { A, L, stage, R, hx, hy, by, bry, front } = input
  return (
    <BackBody
      input={input}
      behind={<TailFeathers {...input} />}
      between={
        <>
          <Pair>
            <Wing {...input} />
          </Pair>
          {front.top}
        </>
      }
      over={
        <>
          <Pair>
            {each([7, 11, 15], (x) => (
              <Oval x={60 + x} y={by + 0.9 * bry} rx={2.6} ry={4} fill="#f59e0b" />
            ))}
          </Pair>
          {stage >= 1 && <Line d={path`M${hx - 6} ${hy + 0.7 * R}l6 4l6 -4`} stroke={A} sw={1.6} o={0.8} />}
          {stage >= 2 && <LitDot x={hx} y={hy + 0.25 * R} r={2.5} fill={L} />}
        </>
      }
    />
  )
}

function TailFeathers({ A, L, stage, by, bry }: BackInput) {
  const y = by + 0.7 * bry
  if (stage === 0) return <Shape d={path`M48 ${y}h24l-12 17z`} fill={A} />
  const [spread, rx, ry, fan] = stage === 1 ? [[-9, 0, 9], 4.5, 11, 1.6] : [[-12, -6, 0, 6, 12], 4.2, 12, 1.8]
  return each(spread, (dx) => (
    <At x={60 + dx} y={y} turn={fan * dx}>
      <Oval y={stage === 1 ? 8 : 9} rx={rx} ry={ry} fill={A} stroke={SHADOW_INK} sw={0.6} />
      {stage >= 2 && dx % 12 === 0 && (
        <Glow>
          <Shape d="M-2.8 16h5.6l-2.8 5z" fill={L} />
        </Glow>
      )}
    </At>
  ))
}

/** The right wing, folded. */
function Wing({ A, B, L, stage, by, brx }: BackInput) {
  const [rx, ry] = [
    [9, 15],
    [12, 20],
    [14, 23],
    [14, 23],
  ][stage]
  const grown = stage >= 2
  // A little less than the half-width of the wing at a share of its height below the centre.
  const half = (down: number) => 0.88 * rx * Math.sqrt(1 - down * down)
  const fringe = polygonPath(
    [-1, -0.75, -0.5, -0.25, 0, 0.25, 0.5, 0.75, 1].map((at, index) => {
      const x = 0.72 * rx * at
      return [x, ry * Math.sqrt(1 - (x / rx) ** 2) + (index % 2 ? 4 : -1.5)] as const
    }),
  )
  return (
    <At x={60 + 0.62 * brx} y={by + 2} turn={9}>
      {stage >= 1 && !grown && <Shape d={fringe} fill={A} />}
      {grown && (
        <Glow>
          <Shape d={fringe} fill={L} />
        </Glow>
      )}
      <Oval rx={rx} ry={ry} fill={A} stroke={SHADOW_INK} sw={1} />
      {stage >= 1 && (
        <>
          <Oval y={2} rx={0.65 * rx} ry={0.82 * ry} fill={B} o={grown ? 0.65 : 0.45} />
          {each([0.2, 0.55], (down) => (
            <Line
              d={path`M${-half(down)} ${down * ry}q${half(down)} 6 ${2 * half(down)} 0`}
              stroke={A}
              sw={1.6}
              o={0.9}
            />
          ))}
        </>
      )}
      {grown && (
        <Glow>
          <Dot x={2} y={-6} r={2} fill={L} />
          <Dot x={-1} y={8} r={1.8} fill={L} />
        </Glow>
      )}
    </At>
  )
}
