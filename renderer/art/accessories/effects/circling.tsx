/*
 * Draws planets or little ghosts that circle the pet, passing behind it and then in front. Both
 * passes run every body around the complete orbit, and a clip at the orbit's centre line shows
 * only the half that belongs to the pass. The halves join without a gap only if path, duration and
 * offsets are the same in both.
 */
import type { ReactNode } from 'react'
import { AnimMotion, Clip, Dot, each, Oval, Shape, SIDES, Sliding, times } from '../../kit/index.ts'
import type { EffectLayer, EffectProps } from '../geometry.ts'
import { lapPath } from '../kit/orbit.tsx'

/** Behind the pet shows what is above the orbit's centre line `y`, before it what is below. */
function OrbitHalf({
  id,
  layer,
  y,
  children,
}: {
  id: string
  layer: EffectLayer
  /**
   * Must equal the centre height given to `lapPath`, or bodies would change layers away from the
   * ends of the orbit.
   */
  y: number
  children: ReactNode
}) {
  // With `y` 66 the back keeps 0 to 66 and the front 66 to 126, across the full width of 120. The
  // clip wraps the moving groups from outside; within them it would travel along.
  return (
    <Clip id={id} shape={`M0 ${y}H120V${layer === 'back' ? 0 : y + 60}H0Z`}>
      {children}
    </Clip>
  )
}

const PLANET_ORBIT = lapPath(60, 66, 50, 13, -1, 'lower')
const PLANETS = [
  { r: 4, fill: '#f59e0b', b: 0, ringed: true },
  { r: 3.4, fill: '#38bdf8', b: 3.4 },
  { r: 2.8, fill: '#e879f9', b: 6.8 },
]

export function PlanetsEffect({ layer, uid }: EffectProps) {
  // The dotted track stands outside the clip, so the back pass shows the whole ellipse.
  return (
    <>
      {layer === 'back' && (
        <Shape d={PLANET_ORBIT} stroke="#c4b5fd" sw={0.4} strokeDasharray="1.4 2" o={0.5} />
      )}
      <OrbitHalf id={`${uid}-planets-${layer}`} layer={layer} y={66}>
        {each(PLANETS, ({ r, fill, b, ringed }) => (
          <g>
            <AnimMotion path={PLANET_ORBIT} d={10} b={b} />
            <Dot r={r} fill={fill} />
            {ringed && <Oval rx={1.8 * r} ry={0.45 * r} turn={-16} stroke="#fde68a" sw={0.7} />}
            <Dot x={-0.35 * r} y={-0.35 * r} r={0.35 * r} fill="#fff" o={0.4} />
          </g>
        ))}
      </OrbitHalf>
    </>
  )
}

const GHOST_ORBIT = lapPath(60, 70, 52, 16, -1, 'lower')

export function GhostsEffect({ layer, uid }: EffectProps) {
  // Offsets of 0, 3 and 6 on a lap of 9 keep the ghosts a third of the orbit apart.
  return (
    <OrbitHalf id={`${uid}-ghosts-${layer}`} layer={layer} y={70}>
      {times(3, (ghost) => (
        <g opacity={0.82}>
          <AnimMotion path={GHOST_ORBIT} d={9} b={3 * ghost} />
          <Sliding v="0 0;0 -3;0 0" d={1.4} begin={0.3 * ghost}>
            <Shape
              d="M-5.6 3V-2a5.6 5.6 0 0 1 11.2 0V3L3.73 1.6L1.87 3L0 1.6L-1.87 3L-3.73 1.6Z"
              fill="#f8fafc"
              stroke="#94a3b8"
              sw={0.35}
            />
            {each(SIDES, (side) => (
              <Dot x={side * 1.8} y={-2} r={0.9} fill="#1e1b4b" />
            ))}
            <Oval y={0.6} rx={0.8} ry={1} fill="#1e1b4b" />
          </Sliding>
        </g>
      ))}
    </OrbitHalf>
  )
}
