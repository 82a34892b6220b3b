import { At, Box, Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { footY, Pair } from './pieces.tsx'

export function axolote(input: SpeciesDrawInput): SpeciesParts {
  const { A, B, L, stage, R, hx, hy } = input
  const bodyRx = [20, 24, 26, 26][stage]
  const bodyRy = [15, 18, 21, 21][stage]
  const neon = stage >= 2
  const gap = [0.4, 0.45, 0.5, 0.5][stage]
  const gills = (
    <Pair>
      {each([-gap, 0, gap], (offset) => (
        <Gill {...input} offset={offset} />
      ))}
    </Pair>
  )
  return {
    bodyRx,
    bodyRy,
    back: <Fin {...input} />,
    top: neon ? <Glow>{gills}</Glow> : gills,
    chest: neon ? (
      <Glow>
        <Oval x={60} y={85} rx={8} ry={10} fill={A} o={0.6} />
        <Dot x={60} y={85} r={4.5} fill={L} />
        <Dot x={60} y={85} r={2} fill="#fff" />
      </Glow>
    ) : (
      stage === 1 &&
      each(
        [
          [56, 84, 2],
          [64, 84, 2],
          [60, 88, 2.2],
        ],
        ([x, y, r]) => <Dot x={x} y={y} r={r} fill={L} o={0.75} />,
      )
    ),
    feet: (
      <Feet spread={0.45 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={7.5} ry={4.2} fill={neon ? A : B} />
        {neon && (
          <Glow>
            {each([-3, 0, 3], (x) => (
              <Dot x={x} y={1.5} r={x ? 1.5 : 1.8} fill={L} />
            ))}
          </Glow>
        )}
      </Feet>
    ),
    front: stage >= 1 && (
      <Glow>
        {neon ? (
          <Pair>
            <Line d={path`M${hx + 8} ${hy + 0.35 * R}q13 4 16 18`} stroke={L} sw={2} />
          </Pair>
        ) : (
          each(
            [
              [-14, -8],
              [12, -12],
              [16, 4],
              [-18, 6],
            ],
            ([dx, dy]) => <Dot x={hx + dx} y={hy + dy} r={2} fill={L} />,
          )
        )}
      </Glow>
    ),
    eyesOverlay: neon && (
      <Glow>
        <Pair>
          <Line d={path`M${hx + 0.55 * R} ${hy + 6}q6 2 10 -2`} stroke={L} sw={1.8} />
        </Pair>
        <Dot x={hx} y={hy - 0.4 * R} r={2.5} fill={L} />
      </Glow>
    ),
  }
}

function Fin({ A, L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Shape d="M76 84Q86 84 94 80Q93 96 76 95Z" fill={A} o={0.85} />
  if (stage === 1)
    return (
      <>
        <Shape d="M76 82Q88 68 104 66Q106 94 78 96Z" fill={A} o={0.9} />
        <Line d="M76 86Q92 86 98 70" stroke={L} sw={1.5} o={0.7} />
      </>
    )
  return (
    <Glow>
      <Shape d="M74 80Q86 54 110 48Q116 90 78 96Z" fill={A} o={0.85} />
      <Line d="M74 80Q94 80 102 56" stroke={L} sw={2.2} />
      <Dot x={106} y={50} r={3} fill={L} />
      <Dot x={98} y={64} r={2.2} fill={L} />
    </Glow>
  )
}

/** One stalk of the right side; `offset` is its place above or below the middle one. */
function Gill({ A, L, stage, R, hx, hy, offset }: SpeciesDrawInput & { offset: number }) {
  const [rootX, rootY] = [hx + 0.9 * R, hy + 0.5 * offset * R]
  const edge = hx + 0.95 * R
  if (stage === 0)
    return (
      <Box
        x={edge - 4}
        y={rootY - 0.2 * R - 3}
        w={13}
        h={5.5}
        r={2.8}
        turn={[30 * offset - 8, rootX, rootY]}
        fill={A}
      />
    )
  if (stage === 1) {
    const y = hy - 0.2 * R + 0.55 * offset * R
    return (
      <At turn={[35 * offset - 10, rootX, rootY]}>
        <Box x={edge - 5} y={y - 3.5} w={17} h={6.5} r={3.2} fill={A} />
        <Dot x={edge + 10} y={y} r={2} fill={L} />
      </At>
    )
  }
  const fall = 6 * offset
  return (
    <At x={rootX} y={rootY} turn={40 * offset - 12}>
      <Line d={path`M0 0Q10 -3 20 ${fall}`} stroke={A} sw={4.5} />
      <Line
        d={path`M25 ${fall - 3}l-5 3l4 3M7 -1l3 -4.5M7 -1l3 4M13 ${fall / 2 - 1}l3 -4.5M13 ${fall / 2 - 1}l3 4`}
        stroke={A}
        sw={2}
      />
      <Dot x={20} y={fall} r={3} fill={L} />
      <Dot x={25} y={fall - 3} r={2} fill={L} />
    </At>
  )
}
