import { Dot, each, Glow, Line, path, Shape, type Point } from '../../kit/index.ts'
import { Ears, headPoints, moonPath, Pair, Star } from '../species/pieces.tsx'
import { BackBody, type BackInput } from './body.tsx'

const MOONLIGHT = '#fde68a'

export function morcego(input: BackInput) {
  const { A, B, L, stage, R, hx, hy, by } = input
  const head = headPoints(input)
  const lunar = stage >= 2
  const [base, tip] = head([0.95, -0.1], [1 + 0.08 * stage, -1.3 - 0.2 * stage])
  return (
    <BackBody
      input={input}
      nape="curve"
      behind={
        lunar && (
          <Glow>
            <Shape d={moonPath([98, 18], [112, 48], 18, 15)} fill={MOONLIGHT} />
            <Dot x={20} y={30} r={1.8} fill={L} />
            <Dot x={106} y={62} r={1.5} fill={L} />
          </Glow>
        )
      }
      between={
        <>
          <Pair>
            <Wing {...input} />
          </Pair>
          <Ears turn={0} about={tip}>
            <Shape d={[base, tip, ...head([0.25, -0.8])]} fill={B} />
            <Shape
              d={head([0.8, -0.25], [0.92 + 0.07 * stage, -1.12 - 0.17 * stage], [0.42, -0.78])}
              fill="#00000026"
            />
            <Line d={[base, tip]} stroke={A} sw={1.4} />
            {lunar && <Line d={path`M${hx + 0.75 * R} ${hy - 0.55 * R}q3 -5 0 -10`} stroke={A} sw={1.5} />}
          </Ears>
        </>
      }
      over={
        lunar && (
          <Glow>
            <Shape d={moonPath([54, by + 6], [62, by + 14], 7, 5.6)} fill={L} o={0.85} />
          </Glow>
        )
      }
    />
  )
}

/** The right wing, spread from the shoulder. */
function Wing({ A, B, L, stage, by }: BackInput) {
  const k = [0.55, 0.8, 0.95, 1][stage]
  const at = (x: number, y: number): Point => [77 + x * k, by - 6 + y * k]
  const [root, claw, top, middle, low, end] = [
    at(0, 0),
    at(26, -34),
    at(37, -52),
    at(41, -20),
    at(33, 4),
    at(10, 18),
  ]
  const scallop = (from: Point, to: Point, inward: number, down: number) =>
    path`Q${(from[0] + to[0]) / 2 - inward * k} ${(from[1] + to[1]) / 2 + down * k} ${to[0]} ${to[1]}`
  const membrane =
    path`M${root[0]} ${root[1]}L${claw[0]} ${claw[1]}L${top[0]} ${top[1]}` +
    `${scallop(top, middle, 9, 3)}${scallop(middle, low, 11, 3)}${scallop(low, end, 10, 2)}Z`
  const [starX, starY] = at(31, -8)
  return (
    <>
      <Shape d={membrane} fill={A} stroke={B} sw={1.2} />
      <Shape d={[root, claw, middle, end]} fill="#00000022" />
      {each(
        [
          [root, claw, top],
          [claw, middle],
          [claw, low],
        ],
        (bone) => (
          <Line d={bone} stroke={B} sw={2} />
        ),
      )}
      {stage >= 1 && <Dot x={claw[0]} y={claw[1]} r={2.2} fill={B} />}
      {stage >= 2 && (
        <Glow>
          <Dot x={top[0]} y={top[1]} r={2.5} fill={MOONLIGHT} />
          <Star x={starX} y={starY} r={3} fill={L} />
          {stage === 3 && each([middle, low], ([x, y]) => <Dot x={x} y={y} r={1.8} fill={MOONLIGHT} />)}
        </Glow>
      )}
    </>
  )
}
