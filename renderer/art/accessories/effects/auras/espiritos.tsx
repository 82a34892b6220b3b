/*
 * Draws small ghosts that circle the pet, each with a glowing orb trailing it on the same orbit.
 * Both passes mount all the ghosts and orbs and define their own body gradient, while the dotted
 * orbit line and the sparkles differ between back and front. One table of orbits feeds both the
 * ghosts and the orbs, so an orb keeps to its ghost's path when a row changes.
 */
import { AnimAttr, At, Dot, each, Line, Linear, Oval, path, Shape, Sliding, url } from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, type Phased } from '../../kit/auras.tsx'
import { OrbitRider } from '../../kit/orbit.tsx'

/**
 * The hem runs back from x 6 to -6 in four steps of 3. Each `t` mirrors the curve before it, which
 * makes the scallops alternate up and down.
 */
const SPIRIT_BODY_OUTLINE = 'M-6 7V-1A6 6 0 0 1 6 -1V7q-1.5 -2.4 -3 0t-3 0t-3 0t-3 0Z'

/** The eyes have no length: they need round ends. */
const SPIRIT_FACE_OUTLINE = 'M-2.5 0h0M2.5 0h0M-1.6 2.6q1.6 1.4 3.2 0'

const SPIRIT_ORBITS = [
  { cy: 66, rx: 46, ry: 18, d: 11, b: 0, dir: 1, s: 1.6 },
  { cy: 72, rx: 40, ry: 14, d: 9, b: 3, dir: -1, s: 1.4 },
  { cy: 80, rx: 48, ry: 12, d: 13, b: 6, dir: 1, s: 1.2 },
  { cy: 60, rx: 42, ry: 20, d: 15, b: 9, dir: -1, s: 1.05 },
] as const

/**
 * One dash and its gap measure 7, so a shift of 14 is two whole periods and the loop restarts
 * without a jump. The front arc is drawn from left to right, against the direction of the
 * ellipse's lower half, and therefore shifts by +14 where the ellipse shifts by -14: the dashes
 * drift the same way on both.
 */
const ORBIT_LINE = { stroke: '#5eead4', sw: 0.9, strokeDasharray: '2 5' }
/** The share of a lap by which an orb trails its spirit. */
const ORB_LAG = 0.05

/**
 * The bobbing takes 0.3 of a lap, so 3.3 for a lap of 11.
 */
function SpiritGhost({ s: scale, d, b, gid }: Phased & { s: number; gid: string }) {
  return (
    <At scale={scale}>
      <Sliding v="0 -1.5;0 1.5;0 -1.5" d={0.3 * d} b={b}>
        <Shape d={SPIRIT_BODY_OUTLINE} fill={url(gid)} stroke="#ecfeff" strokeOpacity={0.7} sw={0.8} />
        <Line d={SPIRIT_FACE_OUTLINE} stroke="#0f766e" sw={1.7} />
      </Sliding>
    </At>
  )
}

export function SpiritsAura({ layer, uid, bx }: EffectProps) {
  const body = `${uid}-spirit-${layer}`
  // For the first orbit an orb's `b` is 0 + 0.95 × 11 = 10.45, which is 0.55 short of a full lap.
  // The ghosts add their index to `b` so that they do not bob in step.
  return (
    <>
      <Linear
        id={body}
        stops={[
          [0, '#ccfbf1', 0.85],
          [1, '#22d3ee', 0.5],
        ]}
      />
      {layer === 'back' ? (
        <>
          <Oval x={bx} y={66} rx={46} ry={18} {...ORBIT_LINE} strokeOpacity={0.28}>
            <AnimAttr a="stroke-dashoffset" v={[0, -14]} d={3} />
          </Oval>
          <AuraSparkle x={16} y={30} r={2.8} fill="#99f6e4" d={2.8} b={0} />
          <AuraSparkle x={106} y={22} r={2.6} fill="#a5f3fc" d={3.2} b={1.4} />
        </>
      ) : (
        <>
          <Shape d={path`M${bx - 46} 66a46 18 0 0 0 92 0`} {...ORBIT_LINE} strokeOpacity={0.4}>
            <AnimAttr a="stroke-dashoffset" v={[0, 14]} d={3} />
          </Shape>
          <AuraSparkle x={12} y={92} r={2.6} fill="#ccfbf1" d={2.6} b={0.8} />
          <AuraSparkle x={110} y={86} r={2.8} fill="#a5f3fc" d={3} b={2} />
        </>
      )}
      {each(SPIRIT_ORBITS, ({ s, ...orbit }, at) => (
        <OrbitRider layer={layer} cx={bx} {...orbit}>
          <SpiritGhost s={s} d={orbit.d} b={orbit.b + at} gid={body} />
        </OrbitRider>
      ))}
      {each(SPIRIT_ORBITS, ({ s, ...orbit }) => (
        // Almost a lap ahead is the same place, and never has to wait for its start.
        <OrbitRider layer={layer} cx={bx} {...orbit} b={orbit.b + (1 - ORB_LAG) * orbit.d}>
          <Dot y={4 * s} r={1.4 * s} fill="#99f6e4" fillOpacity={0.75} />
        </OrbitRider>
      ))}
    </>
  )
}
