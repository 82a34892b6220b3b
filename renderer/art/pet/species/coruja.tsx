/*
 * Builds a bird's parts around the head's centre and radius, with wings, tufts, brows and toes
 * given for the right side and mirrored by `Pair`. `stage` picks the body radii and the wing, and
 * from stage 2 `wise` adds the crest, brows and chest light. `bodyRy` goes to the caller and also
 * sets the height of the toes, so both change together.
 */
import { At, Dot, each, Glow, Line, Oval, path, Shape } from '../../kit/index.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Bib, headPoints, Pair } from './pieces.tsx'

const ORANGE = '#f59e0b'

export function coruja(input: SpeciesDrawInput): SpeciesParts {
  const { A, L, stage, R, hx, hy } = input
  const head = headPoints(input)
  const bodyRy = [17, 21, 23, 23][stage]
  const wise = stage >= 2
  // Each crest feather leans by 1.2 times its offset about a point on the head's upper edge level:
  // offsets -14, 0 and 14 give -16.8, 0 and 16.8 degrees, a fan. The toes use 0.88 of `bodyRy`, so
  // they sit slightly lower than the 0.85 in `footY` would put them.
  return {
    bodyRx: [21, 25, 27, 27][stage],
    bodyRy,
    back: (
      <Pair>
        <Wing {...input} />
      </Pair>
    ),
    top: (
      <>
        <Pair>
          <Shape d={head([0.8, -0.55], [0.85 + 0.08 * stage, -1.15 - 0.25 * stage], [0.4, -0.85])} fill={A} />
        </Pair>
        {wise && (
          <Glow>
            {each([-14, 0, 14], (dx) => (
              <Oval
                x={hx + dx}
                y={hy - 1.15 * R}
                rx={3.5}
                ry={10}
                turn={[1.2 * dx, hx + dx, hy - R]}
                fill={L}
              />
            ))}
          </Glow>
        )}
      </>
    ),
    chest: wise ? (
      <>
        <Bib width={28} y={76} to={84} fill={A} o={0.8} />
        <Glow>
          <Dot x={60} y={85} r={5} fill={L} />
          <Dot x={60} y={85} r={2.5} fill={A} />
        </Glow>
      </>
    ) : (
      stage === 1 && <Line d="M54 84l6 4l6 -4M54 90l6 4l6 -4" stroke={A} sw={2} />
    ),
    feet: (
      <Pair>
        {each([67, 71, 75], (x) => (
          <Oval x={x} y={hy + 0.95 * R + 0.88 * bodyRy} rx={2.8} ry={4.5} fill={ORANGE} />
        ))}
      </Pair>
    ),
    front: (
      <>
        <Pair>
          <Dot x={hx + 0.36 * R} y={hy + 0.05 * R} r={0.32 * R} fill={L} o={0.85} />
        </Pair>
        <Shape d={path`M${hx - 4} ${hy + 0.3 * R}h8l-4 ${0.24 * R}z`} fill={ORANGE} />
      </>
    ),
    eyesOverlay: wise && (
      <Glow>
        <Pair>
          <Line d={path`M${hx + 4} ${hy - 2}q8 -9 18 -4`} stroke={L} sw={2.4} />
        </Pair>
        <Dot x={hx} y={hy - 0.35 * R} r={2.5} fill={L} />
      </Glow>
    ),
  }
}

/**
 * Draws the right wing; the caller's `Pair` adds the left.
 */
function Wing({ A, B, L, stage }: SpeciesDrawInput) {
  if (stage === 0) return <Oval x={82} y={88} rx={8} ry={15} turn={15} fill={A} />
  // The fill is set on the group and inherited, since neither shape inside names its own. The
  // group turns about the oval's centre, so the wing tilts in place and the tail feathers swing
  // with it.
  if (stage === 1)
    return (
      <At turn={[20, 86, 86]} fill={A}>
        <Oval x={86} y={86} rx={11} ry={22} />
        <Shape d="M81 104l1 10l4 -5l4 5l1 -10z" />
      </At>
    )
  // Coordinates inside the group are those before the 24 degree turn, so the lights keep their
  // place on the wing if the angle changes.
  return (
    <At turn={[24, 88, 84]}>
      <Oval x={88} y={84} rx={14} ry={26} fill={A} />
      <Oval x={88} y={86} rx={9} ry={20} fill={B} o={0.65} />
      <Glow>
        <Dot x={94} y={94} r={2.5} fill={L} />
        <Dot x={88} y={105} r={2.2} fill={L} />
        <Shape d="M88 106l-5 12l5 -5l5 5z" fill={L} />
      </Glow>
    </At>
  )
}
