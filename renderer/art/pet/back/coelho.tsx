import { Dot, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import { Ears, moonPath, Star } from '../species/pieces.tsx'
import { BackBody, backFootY, SHADOW_INK, type BackInput } from './body.tsx'

export function coelho(input: BackInput) {
  const { B, L, stage, R, hx, hy, brx } = input
  const lunar = stage >= 2
  const [earX, earY] = [hx + 0.4 * R, hy - (1.3 + 0.2 * stage) * R]
  const half = (0.5 + 0.2 * stage) * R
  const crease = path`M${earX} ${earY - half}V${earY + half}`
  return (
    <BackBody
      input={input}
      behind={
        lunar && (
          <Glow>
            <Shape d={moonPath([60, 20], [96, 82], 42, 35)} fill={L} o={0.4} />
            <Dot x={88} y={36} r={3} fill="#fde68a" />
            <Star x={28} y={48} r={3.5} fill={L} />
          </Glow>
        )
      }
      feet={
        stage >= 1 && (
          <Feet spread={0.5 * brx} y={backFootY(input)}>
            <Oval rx={8.5} ry={4.5} fill={B} stroke={SHADOW_INK} sw={0.8} />
            {lunar && (
              <Glow>
                <Oval rx={3.4} ry={2} fill={L} />
              </Glow>
            )}
          </Feet>
        )
      }
      between={
        <Ears turn={lunar ? 14 : 10} about={[earX, hy - 0.7 * R]}>
          <Oval x={earX} y={earY} rx={(0.24 + 0.03 * stage) * R} ry={(0.75 + 0.25 * stage) * R} fill={B} />
          {lunar ? (
            <Glow>
              <Line d={crease} stroke={L} sw={1.4} o={0.7} />
              <Line d={path`M${earX} ${hy - 2.1 * R}l2 -4`} stroke={L} sw={1.8} />
            </Glow>
          ) : (
            <Line d={crease} stroke={SHADOW_INK} sw={1.6} />
          )}
        </Ears>
      }
      over={<CottonTail {...input} />}
    />
  )
}

function CottonTail({ L, stage, by, bry }: BackInput) {
  const y = by + 0.45 * bry
  const edge = { stroke: SHADOW_INK, sw: 0.8 }
  if (stage === 0) return <Dot x={60} y={y} r={6.5} fill={L} {...edge} />
  if (stage === 1)
    return (
      <>
        <Oval x={60} y={y} rx={9} ry={8} fill={L} {...edge} />
        <Dot x={58} y={y - 3} r={5} fill="#fff" o={0.6} />
      </>
    )
  return (
    <>
      <Dot x={60} y={y} r={8.5} fill={L} {...edge} />
      <Dot x={54} y={y - 3} r={6} fill={L} />
      <Dot x={66} y={y - 3} r={5.5} fill={L} />
      <Dot x={59} y={y - 2} r={4.5} fill="#fff" o={0.7} />
      <Glow>
        <Dot x={61} y={y - 9} r={1.4} fill={L} />
      </Glow>
    </>
  )
}
