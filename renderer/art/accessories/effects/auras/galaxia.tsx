/*
 * Draws a tilted spiral galaxy behind the pet, with two planets on orbits around it. The nebula,
 * the turning arms, the dotted track and the background stars belong to the back pass. The planets
 * are mounted in both passes with the same timing, and the front pass adds glints and a shooting
 * star. One tilt angle is shared by the disc, the track and the orbits, so that they read as a
 * single plane.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Oval,
  Radial,
  Turning,
  url,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, galaxyArmPath, GlowDot } from '../../kit/auras.tsx'
import { OrbitRider } from '../../kit/orbit.tsx'

/**
 * Two wide arms lie half a turn apart and two thin ones sit in the quarter turns between them. The
 * paths depend on no props, so they are computed once when the module loads.
 */
const GALAXY_ARMS = [
  { d: galaxyArmPath(0), c: '#c084fc', w: 7, o: 0.8 },
  { d: galaxyArmPath(Math.PI), c: '#60a5fa', w: 7, o: 0.75 },
  { d: galaxyArmPath(Math.PI / 2), c: '#f0abfc', w: 3, o: 0.9 },
  { d: galaxyArmPath(-Math.PI / 2), c: '#7dd3fc', w: 3, o: 0.9 },
] as const

const GALAXY_STARS = [
  { x: 14, y: 30, r: 1.4, c: '#fff' },
  { x: 30, y: 12, r: 1, c: '#bae6fd' },
  { x: 52, y: 7, r: 1.2, c: '#fde68a' },
  { x: 88, y: 9, r: 1.3, c: '#fff' },
  { x: 106, y: 26, r: 1, c: '#fbcfe8' },
  { x: 114, y: 52, r: 1.2, c: '#bae6fd' },
  { x: 8, y: 62, r: 1, c: '#fde68a' },
] as const

/**
 * The track and the ringed planet's orbit also repeat the same centre height and radii, 74, 50 and
 * 17; change them together or the planet leaves its line.
 */
const TILT = -16

function Galaxy({ uid, bx }: Pick<EffectProps, 'uid' | 'bx'>) {
  const [nebula, core] = [`${uid}-galaxy-back`, `${uid}-galaxy-core-back`]
  // The flattening to half height lies outside the turning group, so the arms spin within a
  // resting disc instead of the ellipse tumbling. The track's dash period is 6, and its shift of
  // 18 covers three of them, so the loop has no seam. Each star's time and offset grow with its
  // index, from 1.8 and 0 to 3.9 and 4.2 for the seventh, which spreads out the twinkling.
  return (
    <>
      <Radial
        id={nebula}
        stops={[
          [0, '#a78bfa', 0.5],
          [0.55, '#6366f1', 0.25],
          [1, '#1e1b4b', 0],
        ]}
      />
      <Radial id={core} stops={glowStops('#fef9c3', 1, '#f0abfc')} />
      <Dot x={bx} y={68} r={58} fill={url(nebula)}>
        <Fade v={[0.7, 1, 0.7]} d={5} />
      </Dot>
      <At x={bx} y={68} turn={TILT} scale={[1, 0.5]}>
        <Dot r={52} fill={url(nebula)} o={0.8} />
        <Turning v={[0, 360]} d={44}>
          {each(GALAXY_ARMS, ({ d, c, w, o }) => (
            <Line d={d} stroke={c} sw={w} strokeOpacity={o} />
          ))}
        </Turning>
        <Dot r={20} fill={url(core)} />
      </At>
      <Oval
        x={bx}
        y={74}
        rx={50}
        ry={17}
        turn={TILT}
        stroke="#c4b5fd"
        strokeOpacity={0.3}
        sw={0.8}
        strokeDasharray="2 4"
      >
        <AnimAttr a="stroke-dashoffset" v={[0, -18]} d={4} />
      </Oval>
      {each(GALAXY_STARS, ({ c, ...star }, at) => (
        <GlowDot {...star} fill={c} d={1.8 + 0.35 * at} b={0.7 * at} />
      ))}
    </>
  )
}

export function GalaxyAura({ layer, uid, bx }: EffectProps) {
  // The shooting star crosses in the first 0.12 of its loop of 6, about 0.72, and stays invisible
  // for the rest. Its movement and its fade need the same `d` and `b`, or it would show while
  // standing still.
  return (
    <>
      {layer === 'back' && <Galaxy uid={uid} bx={bx} />}
      <OrbitRider layer={layer} cx={bx} cy={74} rx={50} ry={17} d={15} b={2} tilt={TILT}>
        <Dot r={3.8} fill="#fb923c" />
        <Oval rx={7} ry={1.9} turn={-20} stroke="#fde68a" sw={1} />
      </OrbitRider>
      <OrbitRider layer={layer} cx={bx} cy={76} rx={38} ry={12} d={9} b={4} dir={-1} tilt={TILT}>
        <Dot r={2.4} fill="#38bdf8" />
      </OrbitRider>
      {layer === 'front' && (
        <>
          <GlowDot x={18} y={84} r={1.5} fill="#fff" d={2.3} b={0.5} />
          <GlowDot x={104} y={86} r={1.4} fill="#fde68a" d={2.8} b={1.6} />
          <AuraSparkle x={12} y={44} r={3.2} fill="#e0f2fe" d={3} b={0.2} />
          <AuraSparkle x={110} y={34} r={3} fill="#fbcfe8" d={3.4} b={1.8} />
          <Line d="M112 8L102 4" stroke="#e0f2fe" sw={1.2} o={0}>
            <AnimTransform type="translate" v="0 0;-26 16;-26 16" k={[0, 0.12, 1]} d={6} b={1} />
            <Fade v={[0, 1, 0, 0]} k={[0, 0.04, 0.12, 1]} d={6} b={1} />
          </Line>
        </>
      )}
    </>
  )
}
