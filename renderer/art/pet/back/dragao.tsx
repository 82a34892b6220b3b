import {
  At,
  cubicPoint,
  Dot,
  each,
  Glow,
  Line,
  path,
  ribbonPath,
  Shape,
  times,
  url,
  type Curve,
} from '../../kit/index.ts'
import { DragonWing, FIRE, SPARK } from '../species/dragao.tsx'
import { LitDot, Pair } from '../species/pieces.tsx'
import { BackBody, FrontFeet, SHADOW_INK, Sheen, type BackInput } from './body.tsx'

export function dragao(input: BackInput) {
  const { stage, uid, front } = input
  return (
    <BackBody
      input={input}
      nape="seam"
      behind={
        <>
          {stage === 3 && <LitDot x={60} y={70} r={56} fill={url(`fire${uid}`)} />}
          {stage < 2 && <Wings {...input} />}
        </>
      }
      feet={
        <>
          {stage >= 1 && <Scales {...input} />}
          <FrontFeet {...input} />
        </>
      }
      between={front.top}
      over={
        <>
          <SpinePlates {...input} />
          <Tail {...input} />
          {stage >= 2 && <Wings {...input} />}
        </>
      }
    />
  )
}

/** From stage 2 with a second bone, and a joint where they leave the back. */
const Wings = (input: BackInput) => (
  <Pair>
    <DragonWing {...input} />
    {input.stage === 2 && <Line d="M82 82L102 72" stroke={input.B} sw={3} />}
    {input.stage === 3 && <Line d="M82 82L110 64" stroke={input.B} sw={2} />}
    {input.stage >= 2 && <Dot x={78} y={80} r={4.2} fill={input.B} stroke="#00000028" sw={0.8} />}
  </Pair>
)

const Scales = ({ A, by, brx, bry }: BackInput) => (
  <Pair>
    <Line
      d={[0, 1]
        .flatMap((column) =>
          [0, 1, 2].map(
            (row) =>
              path`M${60 + brx * (0.35 + 0.3 * column) - 3.5} ${by - 0.2 * bry + 6.5 * row + 3 * column}q3.5 8 7 0`,
          ),
        )
        .join('')}
      stroke={A}
      sw={1.3}
      o={0.4}
    />
  </Pair>
)

function SpinePlates({ A, L, stage, R, hy, by, bry }: BackInput) {
  const burning = stage === 3
  const count = 3 + stage
  const top = hy + 0.98 * R
  const length = by + 0.55 * bry - top
  const plates = times(count, (at) => {
    const middle = 1 - Math.abs(at - (count - 1) / 2) / count
    const size = (3.4 + 0.9 * stage) * (0.7 + 0.6 * middle)
    const half = 0.62 * size
    return (
      <At x={60} y={top + (length * (at + 0.3)) / count}>
        <Shape
          d={path`M0 ${-size}L${half} 0L0 ${0.8 * size}L${-half} 0Z`}
          fill={burning ? FIRE : A}
          stroke={SHADOW_INK}
          sw={0.6}
        />
        <Shape d={path`M0 ${-size}L${half} 0H0Z`} fill={burning ? SPARK : L} o={0.55} />
      </At>
    )
  })
  return burning ? <Glow>{plates}</Glow> : plates
}

function Tail({ A, B, stage, by, bry, uid }: BackInput) {
  const length = [0.8, 0.95, 1.05, 1][stage]
  const root = [8, 10, 12, 14][stage]
  const y = by + 0.35 * bry
  const curve: Curve = (t) =>
    cubicPoint(
      [60, y],
      [60 - 4 * length, y + 17 * length],
      [60 + 22 * length, y + 24 * length],
      [60 + 46 * length, y + 6 * length],
      t,
    )
  const width = (t: number) => root + (2.5 - root) * t
  const outline = ribbonPath(curve, width, 30)
  const [[nearX, nearY], [endX, endY]] = [curve(0.94), curve(1)]
  const [dx, dy] = [endX - nearX, endY - nearY]
  const reach = stage >= 2 ? 11 : 8
  const tip = (
    <At x={endX} y={endY} turn={(Math.atan2(dy, dx) * 180) / Math.PI}>
      <Shape d={path`M${reach} 0L-3 ${-0.6 * reach}L0 0L-3 ${0.6 * reach}Z`} fill={stage === 3 ? FIRE : A} />
    </At>
  )
  const beyond = 6 / Math.hypot(dx, dy)
  return (
    <>
      <Shape d={outline} fill={B} stroke={SHADOW_INK} sw={0.8} />
      <Sheen uid={uid} d={outline} />
      <Shape d={ribbonPath(curve, (t) => 0.35 * width(t), 20)} fill={A} o={0.35} />
      {each([0.3, 0.5, 0.7], (t) => {
        const [x, top] = curve(t)
        return <Shape d={path`M${x - 2.2} ${top - 0.45 * width(t)}h4.4l-2.2 -4.5z`} fill={A} />
      })}
      {stage === 3 ? (
        <Glow>
          {tip}
          <Dot x={endX + beyond * dx} y={endY + beyond * dy} r={2.6} fill={SPARK} />
        </Glow>
      ) : (
        tip
      )}
    </>
  )
}
