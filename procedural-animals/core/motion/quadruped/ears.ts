import { Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { clamp, smoothstep } from '../../scalar.ts'
import { angleDelta, CriticalSpring } from '../easing.ts'
import { recordCache } from '../record-cache.ts'
import { AXIS_X, AXIS_Z, tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { type Clearing, isLow, newClearing, turnOut } from './clearance.ts'
import type { QuadConfig } from './config.ts'
import { earHullPoints } from './skin-measures.ts'
import type { QuadrupedEngine } from './state.ts'

export interface QuadEar {
  name: 'earL' | 'earR'
  /** 1 on the left, −1 on the right. */
  s: 1 | -1
  /** From the occiput to the ear, and from there to its tip. */
  base: Vector3
  toTip: Vector3
  axis: Vector3
  pitch: CriticalSpring
  swivel: CriticalSpring
  /** Only its tip, and all of it near the ground. */
  tip: Clearing
  whole: Clearing | null
  reach: number
}

export function newEars({ J, k, hasEars }: QuadConfig, data: AnimalData): QuadEar[] {
  const ear = (name: QuadEar['name'], s: QuadEar['s'], base?: Vector3, tip?: Vector3): QuadEar[] => {
    if (!hasEars || !base || !tip) return []
    const { pts, reach } = recordCache(data, name, () => earHullPoints(data, name, base, tip))
    const toTip = tip.clone().sub(base)
    const points = [{ at: toTip, above: 0.008 * k }]
    const clearing = newClearing(points)
    return [
      {
        name,
        s,
        base: base.clone().sub(J.occiput),
        toTip,
        axis: toTip.clone().normalize(),
        pitch: new CriticalSpring(),
        swivel: new CriticalSpring(),
        tip: clearing,
        whole: pts && {
          ...clearing,
          points: [...points, ...pts.map((at) => ({ at, above: 0.006 * k }))],
        },
        reach,
      },
    ]
  }
  return [...ear('earL', 1, J.earBaseL, J.earTipL), ...ear('earR', -1, J.earBaseR, J.earTipR)]
}

const rotation = new Quaternion()

/** Ears lie back at speed and on request, turn to what the animal looks at, twitch, and stay out of the ground. */
export function solveEars(engine: QuadrupedEngine, look: Vector3 | null): void {
  const { cfg, P, frameDt, headPose } = engine
  const { rest, mobility, speedFlatten, flattenSpeeds = [4, 14], prick } = cfg.ears
  const fast = smoothstep(flattenSpeeds[0], flattenSpeeds[1], engine.speed / cfg.sq)
  const flat = fast * speedFlatten * P.gaitW + 1.1 * P.earFlat
  for (const ear of engine.ears) {
    const { s } = ear
    const pitch = ear.pitch.step(rest[0] + (flat + twitch(engine, s)) * mobility, 18, frameDt)
    const toLook = look ? clamp(0.6 * clamp(lookAside(engine, look), -1.5, 1.5) * s, -1, 1) * prick : 0
    const swivel = ear.swivel.step((toLook + P.earSwivel * s) * (1 - P.earFlat), 10, frameDt)
    const base = tmpVec().copy(ear.base).applyQuaternion(headPose.quaternion).add(headPose.position)
    rotation
      .copy(headPose.quaternion)
      .multiply(tmpQuatAxisAngle(AXIS_X, pitch))
      .multiply(tmpQuatAxisAngle(AXIS_Z, -s * (0.4 * pitch + rest[1])))
      .multiply(tmpQuatAxisAngle(ear.axis, swivel))

    const ahead = tmpVec(0, 0, 1).applyQuaternion(headPose.quaternion)
    const across = tmpVec().copy(ear.toTip).applyQuaternion(rotation).cross(ahead).normalize()
    const near = ear.whole && (ear.whole.turn.angle !== 0 || isLow(engine, base, ear.reach))
    turnOut(engine, near ? ear.whole! : ear.tip, base, rotation, across)
    engine.setBoneQ(ear.name, base, rotation)
  }
}

/** Each ear at its own times; seen only from near. */
function twitch({ lod, time, cfg, P }: QuadrupedEngine, s: number): number {
  if (lod > 0) return 0
  const jerk = Math.sin(0.7 * time + 3 * s) > 0.985 ? 0.5 : 0
  return cfg.ears.twitch * P.earTwitch * (jerk + 0.08 * Math.sin(1.3 * time + s))
}

const lookAside = ({ heading, headPose: { position } }: QuadrupedEngine, { x, z }: Vector3) =>
  angleDelta(heading, Math.atan2(x - position.x, z - position.z))
