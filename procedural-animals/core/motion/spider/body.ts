/*
 * Works out one frame of the body: ground slope, gaze, gait and pose values give its height and
 * turn, from which the engine's root, turn, unturn and up are set. The order matters, since the
 * abdomen needs unturn, and bones and limbs need the root as lifted out of the ground. Mouth parts
 * and the head's pose come last, once the root is final. Springs in the engine carry the motion
 * from frame to frame.
 */
import { Euler, Quaternion, Vector3 } from 'three'
import { clamp, smoothMin, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { AXIS_Z, UP } from '../scratch.ts'
import { bodyToWorld, forward } from '../surroundings.ts'
import { abdomenBase, poseAbdomen } from './abdomen.ts'
import { setBone, toWorld } from './chain.ts'
import { sinkOntoLegs } from './flight.ts'
import { poseLegs } from './legs.ts'
import { poseChelicerae, posePalps } from './mouth.ts'
import type { SpiderEngine } from './state.ts'
import { legsInGround, surfaceInGround } from './support.ts'

const point = new Vector3()
const angles = new Euler()
const part = new Quaternion()

/** Places body and limbs for this frame. */
export function pose(engine: SpiderEngine, dt: number): void {
  const { springs, P, cfg, body, gait, phase, heading, turn, root, pos } = engine
  const { size } = cfg
  const slope = fitGround(engine)
  const { yaw: lookYaw, pitch: lookPitch } = look(engine, dt)
  const moves = stride(engine)
  // The body bobs twice but sways once in a cycle of the gait.
  const bob = gait.bob * moves * Math.cos(2 * TAU * phase)
  const sway = gait.sway * moves * Math.sin(TAU * phase)

  // A full crouch takes 55% off the standing height; one of 0.5 leaves 72.5%.
  const standing = slope.height + body.middle.y * cfg.stance.height * (1 - 0.55 * P.crouch) + bob
  const height = bodyHeight(engine, standing, dt)
  const pitch = springs.pitch.step(slope.pitch * (1 - P.dead) + P.pitch + lookPitch, 14, dt)
  const roll = springs.roll.step(slope.roll * (1 - P.dead), 14, dt)
  // A positive turn about x lowers the front, so the pitch, which counts upward, is negated.
  turn.setFromEuler(angles.set(-pitch, heading + lookYaw + sway, roll, 'YXZ'))
  if (P.flip > 1e-4)
    turn.multiply(part.setFromAxisAngle(AXIS_Z as Vector3, P.flip * P.flipAngle * P.flipSide))
  // Built anew from pos, so neither fwd nor the lift piles up over frames.
  forward(heading, root).multiplyScalar(P.fwd).add(pos).setY(height)
  engine.unturn.copy(turn).invert()
  engine.up.copy(UP).applyQuaternion(engine.unturn)
  poseAbdomen(engine, moves, dt)

  const rolls = P.dead * Math.max(smoothstep(0, 0.08, P.flip), P.curl2)
  let needed = surfaceInGround(engine)
  // Gets last frame's lift, since this frame's isn't known yet.
  if (rolls > 0.001) needed = Math.max(needed, legsInGround(engine, rolls, engine.lifted))
  const eased = springs.support.step(needed, 30, dt)
  // A smooth maximum, made from the minimum of the negatives: the lift rises as soon as the ground
  // needs it, and the spring shows only as it sinks again.
  engine.lifted = -smoothMin(-eased, -needed, 0.0003 * size)
  root.y += engine.lifted

  // Summed up rather than taken from the time, so a change of rate doesn't make the breath jump.
  engine.breath = (engine.breath + dt * TAU * cfg.breath.rate * P.breathRate) % TAU
  placeBody(engine)
  poseLegs(engine, dt)
  // Measures again with the legs now laid. Whatever is still in the ground lifts the root, so body
  // and legs are placed anew, with a dt of 0 because this frame's time is already spent.
  const still = rolls > 0.001 ? legsInGround(engine, rolls, 0) : 0
  if (still > 1e-6) {
    root.y += still
    engine.lifted += still
    placeBody(engine)
    poseLegs(engine, 0)
  }
  posePalps(engine, dt)
  poseChelicerae(engine)
  if (body.bones.head < 0) return
  toWorld(engine, engine.eyes, engine.headPose.position)
  engine.headPose.quaternion.copy(turn)
}

/** 0 to 1: how far the body moves with its steps. */
const stride = ({ moving, speed, cfg }: SpiderEngine) =>
  moving ? smoothstep(0, 0.15, speed / cfg.maxSpeed) : 0

/** The plane through the ground under the resting feet. The body follows most of its slope. */
export function fitGround({ body, heading, pos, terrainH, slope }: SpiderEngine): SpiderEngine['slope'] {
  // Ready-made weights for each leg: summed with the ground heights they give the plane's height
  // and its slopes to the left and ahead.
  const [height, toLeft, ahead] = body.groundFit
  let middle = 0
  let left = 0
  let front = 0
  for (let leg = 0; leg < 8; leg++) {
    const { foot } = body.legs[leg]
    bodyToWorld(foot.x, 0, foot.z, heading, pos, point)
    const ground = terrainH(point.x, point.z)
    middle += ground * height[leg]
    left += ground * toLeft[leg]
    front += ground * ahead[leg]
  }
  slope.height = middle
  slope.pitch = 0.85 * Math.atan(front)
  slope.roll = 0.85 * Math.atan(left)
  return slope
}

const looking = { yaw: 0, pitch: 0 }

/** Spiders can't turn their heads: the body turns a little, and rears to look up. */
function look(engine: SpiderEngine, dt: number): typeof looking {
  const { input, P, pos, heading, speed, cfg, body, springs, state, lookTarget } = engine
  const target = input.look ?? P.look
  looking.yaw = 0
  looking.pitch = 0
  state.lookTarget = null
  if (target && P.lookW > 0.01 && P.dead < 0.5) {
    const dx = target.x - pos.x
    const dz = target.z - pos.z
    const pace = speed / cfg.maxSpeed
    const aside = clamp(angleDelta(heading, Math.atan2(dx, dz)), -cfg.look.yaw, cfg.look.yaw)
    const above = Math.atan2(target.y - (pos.y + 1.5 * body.middle.y), Math.hypot(dx, dz) + 1e-6)
    looking.yaw = aside * P.lookW * (1 - 0.8 * smoothstep(0.2, 0.6, pace))
    looking.pitch = clamp(above, 0, cfg.look.pitch) * P.lookW * (1 - smoothstep(0.1, 0.4, pace))
    state.lookTarget = lookTarget.copy(target)
  }
  // Stepped without a target too, so the body eases back to 0.
  looking.yaw = springs.lookYaw.step(looking.yaw, 7, dt)
  looking.pitch = springs.lookPitch.step(looking.pitch, 6, dt)
  if (looking.pitch > 0.01) {
    const raised = (0.8 * looking.pitch) / cfg.look.pitch
    // Only ever raises, so an action that holds these legs higher keeps its value.
    P.raise[0] = Math.max(P.raise[0], raised)
    P.raise[4] = Math.max(P.raise[4], raised)
  }
  return looking
}

function bodyHeight(engine: SpiderEngine, standing: number, dt: number): number {
  const { air, springs } = engine
  if (!air.active) return sinkOntoLegs(engine, dt) ?? springs.height.step(standing, 18, dt)
  // Keeps the spring at the flight's height, so that after landing it starts from there and not
  // from the height before the jump.
  springs.height.reset(air.y)
  return air.y
}

const scale = new Vector3()
const turned = new Quaternion()

function placeBody(engine: SpiderEngine): void {
  const { body, turn, pedicelTurn, abdomenTurn, P, cfg, time } = engine
  const { joints, bones } = body
  setBone(engine, bones.prosoma, toWorld(engine, joints.pedA, point), turn)
  setBone(engine, bones.head, toWorld(engine, joints.ceph, point), turn)
  // The point holds the head's place by now, so this one is worked out again.
  toWorld(engine, joints.pedA, point)
  setBone(engine, bones.pedicel, point, turned.multiplyQuaternions(turn, pedicelTurn))

  abdomenBase(engine, point)
  turned.multiplyQuaternions(turn, abdomenTurn)
  const swells = Math.sin(engine.breath) * cfg.breath.amp * P.breathAmp
  setBone(engine, bones.abdomen, point, turned, scale.set(1 + swells, 1 + 0.4 * swells, 1 + swells))
  // Lengthened by the factor that stretches the bone, so the spinnerets stay at its end. This
  // overwrites scale, so it must follow setBone.
  scale.subVectors(joints.abdEnd, joints.pedB).multiplyScalar(1 + 0.4 * swells)
  point.add(scale.applyQuaternion(turned))
  angles.set(0.05 * Math.sin(1.7 * time) * P.twitch, 0.06 * Math.sin(0.9 * time + 1) * P.twitch, 0, 'YXZ')
  setBone(engine, bones.spinnerets, point, turned.multiply(part.setFromEuler(angles)))
}
