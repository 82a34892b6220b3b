import { Dot, each, Glow, Line, path, Shape } from '../../kit/index.ts'
import { Ears, headPoints, Star } from '../species/pieces.tsx'
import { BackBody, FrontFeet, OutlinedLine, SHADOW_INK, type BackInput } from './body.tsx'

export function gato(input: BackInput) {
  const { B, L, stage, R, hx, hy, front } = input
  const head = headPoints(input)
  const [tip, crease] = head([0.62, -1.2 - 0.1 * stage], [0.4, -0.6])
  return (
    <BackBody
      input={input}
      feet={front.feet && <FrontFeet {...input} />}
      between={
        <Ears turn={0} about={tip}>
          <Shape d={[...head([0.9, -0.35]), tip, ...head([0.12, -0.85])]} fill={B} />
          <Line d={[tip, crease]} stroke={SHADOW_INK} sw={1.4} />
          {stage >= 2 && (
            <Glow>
              <Line d={path`M${hx + 0.62 * R} ${hy - 1.4 * R}l3 -7l-2 4`} stroke={L} sw={2} />
            </Glow>
          )}
        </Ears>
      }
      over={<Tail {...input} />}
    />
  )
}

function Tail({ A, B, L, stage, R, hy, by, bry }: BackInput) {
  const root = by + 0.62 * bry
  if (stage === 0)
    return (
      <>
        <OutlinedLine d={path`M60 ${root}C74 ${root + 2} 83 ${root - 8} 80 ${root - 20}`} stroke={B} sw={6} />
        <Line d={path`M80.4 ${root - 12}Q81 ${root - 16} 80 ${root - 20}`} stroke={A} sw={6} />
      </>
    )
  if (stage === 1)
    return (
      <>
        <OutlinedLine
          d={path`M60 ${root}C80 ${root + 3} 92 ${root - 12} 88 ${root - 32}`}
          stroke={B}
          sw={6.5}
        />
        <Line d={path`M88.6 ${root - 22}Q89 ${root - 27} 88 ${root - 32}`} stroke={A} sw={6.5} />
      </>
    )
  const branch = (side: number) =>
    path`M${60 + 3 * side} ${root}C${60 + 22 * side} ${root + 2} ${60 + 37 * side} ${root - 10} ${60 + 36 * side} ${root - 24}` +
    path`Q${60 + 35.5 * side} ${root - 34} ${60 + 33 * side} ${root - 44}`
  return (
    <>
      <OutlinedLine d={branch(-1) + branch(1)} stroke={B} sw={7.5} />
      <Glow>
        <Star x={26} y={root - 49} r={6.5} fill={L} />
        <Star x={94} y={root - 49} r={7} fill={L} />
        {each([24, 96], (x) => (
          <Dot x={x} y={root - 18} r={1.8} fill={L} />
        ))}
        {each([30, 90], (x) => (
          <Dot x={x} y={root - 2} r={1.3} fill={L} />
        ))}
        <Star x={60} y={hy + R + 6} r={3.4} fill={L} />
      </Glow>
    </>
  )
}
