import { Dot, Glow, Line, Oval, ribbonPath, Shape, type Curve } from '../../kit/index.ts'
import { Orbs, SHEET } from '../species/fantasma.tsx'
import { Pair } from '../species/pieces.tsx'
import { BlobPattern, Sheen, type BackInput } from './body.tsx'

export function fantasma(input: BackInput) {
  const { A, B, L, stage, uid } = input
  const guardian = stage >= 2
  return (
    <g className="pet-float">
      {guardian ? (
        <>
          <Orbs fill={L} />
          <Glow>
            <Pair>
              <Oval x={96} y={72} rx={5} ry={12} turn={-35} fill={L} />
              <Shape d="M92 58Q98 64 94 72Q87 66 92 58Z" fill={A} />
            </Pair>
          </Glow>
        </>
      ) : (
        <Pair>
          <Oval x={94} y={74} rx={6} ry={9} turn={-30} fill={B} />
        </Pair>
      )}
      <Shape d={SHEET} fill={B} o={0.94} />
      <Sheen uid={uid} d={SHEET} />
      {stage === 0 ? (
        <Shape d="M55 30Q53 20 60 18Q66 16.5 65.5 22Q62 20.5 61.5 23.5Q61.5 27 65 30Z" fill={B} />
      ) : (
        <Hood {...input} />
      )}
      {guardian && (
        <Glow>
          <Shape d="M60 36q4.5 7 0 10q-4.5 -3 0 -10z" fill={L} o={0.85} />
        </Glow>
      )}
      <Line d="M60 50V88" stroke={A} sw={1.6} o={0.2} />
      {stage === 1 && <Shape d="M36 84q24 10 48 0v8q-24 10 -48 0z" fill={A} o={0.8} />}
      {guardian && <Shape d="M34 82q26 12 52 0v8q-26 12 -52 0z" fill={A} o={0.8} />}
      <BlobPattern
        input={input}
        dots={[
          [48, 70],
          [71, 76],
          [57, 84],
        ]}
        r={3.4}
        stripes={[
          [22, 60],
          [22, 68],
        ]}
        stars={[
          [48, 62, 3.4],
          [72, 70, 2.8],
          [58, 76, 2.2],
        ]}
        o={0.7}
      />
      <Wisp {...input} />
    </g>
  )
}

function Hood({ A, B, stage }: BackInput) {
  const guardian = stage >= 2
  const rim = 'M33 64C34 42 46 31 60 31S86 42 87 64'
  const hem = 'Q74 76 60 80Q46 76 33 64'
  return (
    <>
      <Shape d={`${rim}${hem}Z`} fill={A} o={guardian ? 0.3 : 0.22} />
      <Line d={rim} stroke={A} sw={2.2} o={0.7} />
      <Line d={`M87 64${hem}`} stroke={A} sw={1.6} o={0.45} />
      <Shape d="M51 76Q60 82 69 76Q67 90 60 100Q53 90 51 76Z" fill={A} o={guardian ? 0.75 : 0.6} />
      <Line d="M60 81V95" stroke={B} sw={1.4} o={0.5} />
    </>
  )
}

/** Trails to the right along the ground. */
function Wisp({ A, B, L, stage, uid }: BackInput) {
  const length = 34 * [0.8, 1, 1.12, 1.2][stage]
  const curve: Curve = (t) => [
    64 + length * t,
    102 - 3 * t + Math.sin(2.4 * Math.PI * t) * 5.5 * (0.35 + 0.65 * t),
  ]
  const width = (t: number) => (10 + stage) * (1 - t) ** 0.85 + 1.2
  const outline = ribbonPath(curve, width, 32)
  const [endX, endY] = curve(1)
  const wisp = (
    <>
      <Shape d={outline} fill={B} />
      <Sheen uid={uid} d={outline} />
      {stage >= 1 && <Shape d={ribbonPath(curve, (t) => 0.3 * width(t))} fill={A} o={0.4} />}
    </>
  )
  if (stage < 2) return wisp
  return (
    <Glow>
      {wisp}
      <Dot x={endX} y={endY} r={2.4} fill={L} />
    </Glow>
  )
}
