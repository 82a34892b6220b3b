/*
 * Builds a figure with pointed ears, a pale muzzle and a tail that becomes three from stage 2.
 * `raposa` scales the head's details by its radius, while `Tails` uses fixed coordinates. Ears and
 * brows are mirrored; the tails are not. Chest and feet begin at stage 1, and `grown` adds the lit
 * details from stage 2.
 */
import { At, Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Bib, Ears, footY, headPoints, LitDot, Pair, Star } from './pieces.tsx'

const DARK = '#181424'

export function raposa(input: SpeciesDrawInput): SpeciesParts {
  const { A, B, L, stage, R, hx, hy, droop } = input
  const head = headPoints(input)
  const bodyRx = [20, 23, 25, 25][stage]
  const bodyRy = [16, 20, 22, 22][stage]
  const grown = stage >= 2
  // The muzzle has to come before the nose, which would vanish under it otherwise. The nose starts
  // 2.5 left of the head's centre, runs 5 right and then 2.5 back, so its point ends on the centre
  // line. The ears turn about a point near their base, and their glow turns with them.
  return {
    bodyRx,
    bodyRy,
    back: <Tails {...input} />,
    top: (
      <Ears turn={droop ? 34 : 0} about={head([0.55, -0.5])[0]}>
        <Shape d={head([0.95, -0.2], [0.75, -1.35 - 0.15 * stage], [0.15, -0.8])} fill={B} />
        <Shape d={head([0.78, -0.4], [0.72, -1.1 - 0.12 * stage], [0.36, -0.75])} fill={A} />
        {grown && (
          <Glow>
            <Line d={path`M${hx + 0.75 * R} ${hy - 1.6 * R}q4 -4 0 -8`} stroke={L} sw={1.8} />
          </Glow>
        )}
      </Ears>
    ),
    chest: stage >= 1 && (
      <>
        <Bib width={16} y={82} to={90} fill={L} />
        {grown && (
          <>
            <Line d="M48 78q12 8 24 0" stroke={A} sw={2.4} />
            <Glow>
              <Dot x={60} y={84} r={4.5} fill={L} />
              <Dot x={60} y={84} r={2.2} fill="#facc15" />
            </Glow>
          </>
        )}
      </>
    ),
    feet: stage >= 1 && (
      <Feet spread={0.45 * bodyRx} y={footY(input, bodyRy)}>
        <Oval rx={7} ry={4} fill={DARK} />
        {grown && <LitDot r={2} fill={L} />}
      </Feet>
    ),
    front: (
      <>
        <Oval x={hx} y={hy + 0.48 * R} rx={0.52 * R} ry={0.34 * R} fill={L} />
        <Shape d={path`M${hx - 2.5} ${hy + 0.38 * R}h5l-2.5 ${0.1 * R}z`} fill={DARK} />
      </>
    ),
    eyesOverlay: grown && (
      <Pair>
        <Line d={path`M${hx + 0.45 * R} ${hy + 10}q6 0 10 -6`} stroke={A} sw={2} />
      </Pair>
    ),
  }
}

function Tails({ A, B, L, stage }: SpeciesDrawInput) {
  if (stage === 0)
    return (
      <At turn={[30, 94, 85]}>
        <Oval x={94} y={85} rx={10} ry={17} fill={B} />
        <Oval x={99} y={73} rx={5.5} ry={7.5} fill={L} />
      </At>
    )
  // The group turns about the larger oval's centre, so the tail leans in place and its pale tip
  // swings outward with it.
  if (stage === 1)
    return (
      <At turn={[35, 102, 78]}>
        <Oval x={102} y={78} rx={12} ry={24} fill={B} />
        <Oval x={106} y={62} rx={7} ry={9} fill={L} />
      </At>
    )
  // One tail is drawn three times, turned by -32, 0 and 32 degrees about the shared root at 80 94.
  // The stars lie outside these groups and don't follow a change of angle. The turn of -32, for
  // instance, takes the pale tip from 109 58 to about 85.5 48, close to the star at 84 44.
  return (
    <>
      {each([-32, 0, 32], (fan) => (
        <At turn={[fan, 80, 94]}>
          <Oval x={102} y={76} rx={13} ry={26} turn={32} fill={B} />
          <Oval x={109} y={58} rx={8} ry={11} turn={32} fill={L} />
        </At>
      ))}
      <Glow>
        <Star x={114} y={48} r={5} fill={L} />
        <Dot x={114} y={48} r={2} fill={A} />
        <Star x={84} y={44} r={4.5} fill={L} />
        <Dot x={84} y={44} r={1.8} fill={A} />
        <Dot x={100} y={34} r={2.5} fill={L} />
      </Glow>
    </>
  )
}
