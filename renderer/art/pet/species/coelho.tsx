/*
 * Builds the parts of a long-eared figure from the head's centre and radius and from `stage`,
 * which picks one of four body sizes. The same body radii go back to the caller and place the
 * feet, so the two stay in step. Ears are drawn for the right side and mirrored by `Ears`. Stages
 * 2 and 3 share the `lunar` details, though the ears still lengthen between them.
 */
import { Box, Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Ears, footY, LitDot, moonPath, Pair, Star } from './pieces.tsx'

export function coelho(input: SpeciesDrawInput): SpeciesParts {
  const { A, B, L, stage, R, hx, hy, droop } = input
  const bodyRx = [22, 24, 23, 23][stage]
  const bodyRy = [17, 20, 22, 22][stage]
  const lunar = stage >= 2
  const earX = hx + 0.4 * R
  // Held apart because the lunar ear draws it inside a `Glow` and the younger one does not. Its
  // lower end stays 0.7 R above the head's centre at any stage, as the 0.2 * `stage` in height and
  // radius cancel: 1.25 - 0.55 = 0.7. That is also the point the ear turns about.
  const innerEar = (
    <Oval
      x={earX}
      y={hy - (1.25 + 0.2 * stage) * R}
      rx={0.12 * R}
      ry={(0.55 + 0.2 * stage) * R}
      fill={lunar ? L : A}
    />
  )
  // `droop` outranks the stage, so a drooping ear turns by 72 even when lunar. At stage 0 the
  // chest and the feet come out as `false`, which React draws as nothing.
  return {
    bodyRx,
    bodyRy,
    back: <TailAndMoon {...input} />,
    top: (
      <Ears turn={droop ? 72 : lunar ? 14 : 10} about={[earX, hy - 0.7 * R]}>
        <Oval
          x={earX}
          y={hy - (1.3 + 0.2 * stage) * R}
          rx={(0.24 + 0.03 * stage) * R}
          ry={(0.75 + 0.25 * stage) * R}
          fill={B}
        />
        {lunar ? (
          <Glow>
            {innerEar}
            <Line d={path`M${earX} ${hy - 2.1 * R}l2 -4`} stroke={L} sw={1.8} />
          </Glow>
        ) : (
          innerEar
        )}
      </Ears>
    ),
    chest: lunar ? (
      <g opacity={0.9}>
        {each(
          [
            [53, 81, 6],
            [60, 83, 7],
            [67, 81, 6],
          ],
          ([x, y, r]) => (
            <Dot x={x} y={y} r={r} fill={L} />
          ),
        )}
        <Dot x={60} y={83} r={4} fill="#fff" o={0.6} />
      </g>
    ) : (
      stage === 1 && <Oval x={60} y={82} rx={9} ry={7} fill={L} o={0.8} />
    ),
    feet: stage >= 1 && (
      <Feet spread={0.5 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={8.5} ry={4.5} fill={B} />
        {lunar && <LitDot r={2.5} fill={L} />}
      </Feet>
    ),
    front: <Box x={hx - 3} y={hy + 0.5 * R} w={6} h={lunar ? 5.5 : 4.5} r={1.5} fill="#fff" />,
    eyesOverlay: lunar && (
      <Glow>
        <Shape d={moonPath([hx + 2, hy - 0.65 * R - 5], [hx - 5, hy - 0.65 * R], 6, 5)} fill={L} />
        <Pair>
          <Dot x={hx + 8} y={hy + 0.3 * R} r={1.5} fill={L} />
        </Pair>
      </Glow>
    ),
  }
}

function TailAndMoon({ L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Dot x={34} y={98} r={6.5} fill={L} />
  if (stage === 1)
    return (
      <>
        <Oval x={32} y={96} rx={9} ry={8} fill={L} />
        <Dot x={30} y={93} r={5} fill="#fff" o={0.6} />
      </>
    )
  // Reached by stages 2 and 3. The moon's horns are about 71.7 apart, so its outer radius has to
  // stay above 35.85 for the arc to keep its own size; SVG enlarges a smaller radius until it
  // spans the gap.
  return (
    <>
      <Glow>
        <Shape d={moonPath([60, 20], [96, 82], 42, 35)} fill={L} o={0.4} />
        <Dot x={88} y={36} r={3} fill="#fde68a" />
        <Star x={28} y={48} r={3.5} fill={L} />
      </Glow>
      {each(
        [
          [32, 96, 8],
          [26, 92, 6],
          [35, 90, 5],
        ],
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill={L} />
        ),
      )}
      <Dot x={30} y={92} r={4} fill="#fff" o={0.7} />
    </>
  )
}
