import { Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, type CriticalSpring, rootCosine, softCap } from '../easing.ts'
import { tmpQuatAxisAngle, tmpVec, UP } from '../scratch.ts'
import { forward } from '../surroundings.ts'
import { isAirborne } from './air.ts'
import { fromBody } from './body-frame.ts'
import { aimBirdBone, carryOn, keepOn } from './bones.ts'
import type { BirdEngine, BirdLeg } from './state.ts'
import { groundFoot } from './stepping.ts'
import { poseToes } from './toes.ts'
import { landPlant } from './touch-down.ts'

/** A species' own may leave out the last two. */
const LEG_TUCK = { back: 0.82, down: 0.04, side: 0.55 }

export function poseLegs(engine: BirdEngine, dt: number): void {
  const { P, to, ld, airLeg, legs } = engine
  const airborne = isAirborne(engine)
  const tucked = to?.air ? smoothstep(0.02, 0.28, to.tAir) : airborne ? 1 : 0
  airLeg.step(tucked, airborne ? 12 : 30, dt)
  if (ld) engine.legReach = ld.reach
  else if (to?.hopOnly) engine.legReach = to.reach
  else if (airborne || airLeg.x < 0.01) engine.legReach = 0
  const free = clamp(Math.max(airLeg.x, P.legFree), 0, 1)
  const reach = Math.max(engine.legReach, P.legReach * P.legFree)
  for (const leg of legs) poseLeg(engine, leg, free, reach, dt)
}

function poseLeg(engine: BirdEngine, leg: BirdLeg, free: number, reach: number, dt: number): void {
  const { cfg, P, qB, terrainH, bones, sk } = engine
  const { def, mtp, ankle, knee, mtpReal } = leg
  const { L1, L2, L3, idx } = def
  const off = Math.max(free, P.legUp[idx])
  const normal = tmpVec(0, 1, 0)
  const hip = fromBody(engine, def.hip, tmpVec())
  let yaw = footTarget(engine, leg, off, reach, normal)
  yaw += angleDelta(yaw, engine.heading) * smoothstep(0.25, 0.75, off)
  const sole = lerp(0.8 * cfg.feet.pad, cfg.feet.sole ?? 0.8 * cfg.feet.pad, off)
  mtp.y = Math.max(mtp.y, terrainH(mtp.x, mtp.z) + sole)

  driveToes(engine, leg, off, reach, dt)
  const target = tmpVec().copy(mtp)
  if (leg.roll.x > 1e-4) target.addScaledVector(normal, def.toes[2].la * Math.sin(leg.roll.x))

  const bodyAhead = tmpVec(0, 0, 1).applyQuaternion(qB)
  const bodyLeft = tmpVec(1, 0, 0).applyQuaternion(qB)
  const bodyUp = tmpVec(0, 1, 0).applyQuaternion(qB)
  guessAnkle(engine, leg, hip, target, bodyAhead, bodyLeft, bodyUp)
  sitOnHocks(engine, leg, hip, target, yaw, off)
  liftHock(engine, leg, hip, target)
  bendKnee(hip, leg, bodyAhead)

  const along = tmpVec().copy(target).sub(ankle)
  if (along.lengthSq() < 1e-12) along.copy(bodyUp).negate()
  along.normalize()
  mtpReal.copy(ankle).addScaledVector(along, L3)
  const steady = engine.mode === 'ground' && engine.speed > 0.05 * cfg.sq
  leg.planted =
    leg.state === 'stance' &&
    off < 0.001 &&
    mtpReal.distanceTo(target) < 0.0025 * cfg.s &&
    (steady || Math.abs(leg.curl.v) < 0.25)

  const [femur, tibia, tarsus] = bones.leg[idx]
  const thin = 1 - (cfg.shape?.legs ?? 0) * clamp(engine.shapeW.x, 0, 1)
  const thighScale = thin < 1 ? tmpVec(thin, thin, thin) : undefined
  const shankScale = thin < 1 ? tmpVec(thin, 1, thin) : undefined
  aimBirdBone(engine, femur, hip, tmpVec().copy(knee).sub(hip).divideScalar(L1), bodyLeft, thighScale)
  aimBirdBone(engine, tibia, knee, tmpVec().copy(ankle).sub(knee).divideScalar(L2), bodyLeft, shankScale)
  aimBirdBone(engine, tarsus, ankle, along, bodyLeft)

  const toes = bones.toes[idx]
  if (engine.fullFrame) {
    const ahead = forward(yaw, tmpVec()).projectOnPlane(normal).normalize()
    poseToes(engine, leg, normal, ahead, dt)
    if (engine.lod === 2 && sk.bones[tarsus]) keepOn(engine, tarsus, toes)
  } else carryOn(engine, tarsus, toes)
  leg.contact.copy(mtp).addScaledVector(normal, -cfg.feet.pad)
}

/** Writes where the foot's joint should be, and the normal it stands on; its heading is the result. */
function footTarget(engine: BirdEngine, leg: BirdLeg, off: number, reach: number, normal: Vector3): number {
  const { cfg, P, heading } = engine
  const { mtp, state, w } = leg
  const inAir = Math.min(1, off / 0.995)
  let { yaw } = leg
  if (inAir < 1) {
    groundFoot(engine, leg, mtp)
    if (state === 'stance') normal.copy(leg.plantN)
    else {
      const landing = heading + engine.yawRate * engine.yawAhead
      yaw = leg.liftYaw + angleDelta(leg.liftYaw, landing) * smoothstep(0, 1, w)
    }
    if (off > 0.5) normal.lerp(UP as Vector3, smoothstep(0.5, 0.995, off)).normalize()
    mtp.addScaledVector(normal, cfg.feet.pad)
    if (P.sit > 0.001) mtp.y += P.sit * (cfg.feet.sitPad ?? 0.004) * cfg.s
  }
  scratch(engine, leg)
  if (off > 0.001) mtp.lerp(freeFoot(engine, leg, reach), inAir)
  return yaw
}

/** Scratching the ground: the foot reaches forward, rakes back and returns. */
function scratch({ cfg, P, heading }: BirdEngine, leg: BirdLeg): void {
  const weight = P.scratchW[leg.def.idx]
  leg.scratchLift = 0
  if (weight <= 1e-4 || leg.state !== 'stance') return
  const t = P.scratchU[leg.def.idx]
  const ahead =
    0.28 * smoothstep(0, 0.22, t) - 0.7 * smoothstep(0.22, 0.72, t) + 0.42 * smoothstep(0.72, 1, t)
  const lift =
    t < 0.22
      ? 0.13 * Math.sin((Math.PI * t) / 0.22) ** 2
      : t > 0.72
        ? 0.1 * Math.sin((Math.PI * (t - 0.72)) / 0.28) ** 2
        : 0
  leg.mtp.addScaledVector(forward(heading, tmpVec()), ahead * cfg.legLen * weight)
  leg.mtp.y += lift * cfg.legLen * weight
  leg.scratchLift = (lift * weight) / 0.13
}

/** Where a foot off the ground is held: folded back along the body, stretched out to land, or drawn up to stand on one leg. */
function freeFoot(engine: BirdEngine, leg: BirdLeg, reach: number): Vector3 {
  const { cfg, P, ld, to } = engine
  const { side, cx, hip, len, idx } = leg.def
  const { back, down = 0, side: aside = 0.7 } = cfg.flight.legTuck ?? LEG_TUCK
  const sin = Math.sin(cfg.tilt)
  const cos = Math.cos(cfg.tilt)
  const x = cx * side
  const foot = tmpVec(
    x * aside,
    hip.y - len * (back * sin + down * cos),
    hip.z - len * (back * cos - down * sin),
  )
  foot.lerp(tmpVec(x * 1.1, hip.y - 0.86 * len, hip.z + 0.18 * len), reach)
  foot.lerp(tmpVec(x * 0.55, hip.y - 0.4 * len, hip.z + 0.04 * len), P.legUp[idx])
  fromBody(engine, foot, foot)
  if (leg.frozenOn && to?.air) {
    const left = 1 - smoothstep(0, 0.16, to.tAir)
    if (left > 0) foot.lerp(leg.frozen, left)
    else leg.frozenOn = false
  }
  if (ld && ld.feetW > 0) {
    const place = landPlant(engine, ld, leg, tmpVec())
    place.y += cfg.feet.pad
    foot.lerp(place, ld.feetW)
  }
  return foot
}

function driveToes(engine: BirdEngine, leg: BirdLeg, off: number, reach: number, dt: number): void {
  const { cfg, P, perch, frameDt } = engine
  const { state, w, mode } = leg
  const fullCurl = cfg.feet.curl * DEG
  const swings = state === 'swing'
  const free = smoothstep(0.25, 0.75, off)
  let roll = swings || mode === 'idle' ? 0 : 30 * DEG * smoothstep(0.7, 1, leg.u) * P.legGait
  let curl = swings ? fullCurl * Math.sin(Math.PI * clamp(1.5 * w, 0, 1)) : 0
  let spread = swings ? 1 - 0.5 * Math.sin(Math.PI * w) : 1
  roll *= 1 - free
  curl = lerp(curl, lerp(1.1 * fullCurl, 0, reach), free)
  spread = lerp(spread, lerp(0.35, 1.25, reach), free)
  if (perch) {
    roll = 0
    curl = perch.curl
    spread = 1
  }
  curl += P.toeCurl
  if (leg.scratchLift > 0) {
    curl += 0.6 * fullCurl * clamp(leg.scratchLift, 0, 1)
    roll = 0
  }
  leg.roll.step(roll, 25, dt)
  leg.curl.step(curl, swings && off < 0.5 ? 60 : 30, dt)
  leg.spread.step(spread, 18, dt)
  if (!swings || off >= 0.5 || engine.mode !== 'ground') return

  // A foot comes down flat.
  const near = smoothstep(0.72, 0.97, Math.min(1, w + frameDt / leg.swingDur)) * (1 - 2 * off)
  settle(leg.roll, 0, near)
  settle(leg.curl, P.toeCurl, near)
  settle(leg.spread, 1, near)
}

function settle(spring: CriticalSpring, rest: number, share: number): void {
  spring.x = lerp(spring.x, rest, share)
  spring.v *= 1 - share
}

/** The ankle bends backward, and the femur follows the foot a little. */
function guessAnkle(
  { cfg, qB }: BirdEngine,
  { def, ankle, kneePole }: BirdLeg,
  hip: Vector3,
  target: Vector3,
  ahead: Vector3,
  toLeft: Vector3,
  up: Vector3,
): void {
  const { L1, L2, L3, cz, femur0 } = def
  const lead = (tmpVec().copy(target).sub(hip).dot(ahead) - (cz - def.hip.z)) / cfg.legLen
  const swing = -Math.tanh((lead * 0.9) / 0.7) * 0.7
  const femur = tmpVec().copy(femur0).applyQuaternion(qB).applyQuaternion(tmpQuatAxisAngle(toLeft, swing))
  kneePole.copy(hip).addScaledVector(femur, L1)
  const toFoot = tmpVec().copy(target).sub(kneePole)
  const longest = 0.995 * (L2 + L3)
  const straight = softCap(toFoot.length(), longest, longest - 0.9 * (L2 + L3))
  const distance = Math.max(straight, Math.abs(L2 - L3) + 0.01 * cfg.s)
  if (toFoot.lengthSq() < 1e-12) toFoot.copy(up).negate()
  toFoot.normalize()
  const bend = tmpVec().copy(up).multiplyScalar(0.6).sub(ahead).projectOnPlane(toFoot)
  if (bend.lengthSq() < 1e-10) bend.copy(up)
  const cos = rootCosine(L2, L3, distance)
  ankle.copy(kneePole).addScaledVector(toFoot, cos * L2)
  ankle.addScaledVector(bend.normalize(), Math.sqrt(1 - cos * cos) * L2)
}

/** Keeps a joint within a distance of another. */
function keepWithin(joint: Vector3, centre: Vector3, longest: number): void {
  const distance = joint.distanceTo(centre)
  if (distance > longest)
    joint
      .sub(centre)
      .multiplyScalar(longest / distance)
      .add(centre)
}

/** A sitting bird lays its tarsi on the ground. */
function sitOnHocks(
  { cfg, P, terrainH }: BirdEngine,
  { def, ankle, state, w, plant }: BirdLeg,
  hip: Vector3,
  target: Vector3,
  yaw: number,
  off: number,
): void {
  const down = state === 'stance' ? 1 : 1 - Math.sin(Math.PI * clamp(w, 0, 1) ** 0.9) ** 1.2
  const weight = P.sit * (1 - smoothstep(0, 0.6, off)) * down
  if (weight <= 0.001) return
  const { L1, L2, L3 } = def
  const hock = tmpVec()
    .copy(target)
    .addScaledVector(forward(yaw, tmpVec()), -0.94 * L3)
  hock.y = (state === 'stance' ? plant.y : terrainH(hock.x, hock.z)) + 0.0085 * cfg.s + 0.12 * L3
  const longest = 0.995 * (L1 + L2)
  ankle.lerp(hock, weight * (1 - smoothstep(0.92, 1.12, hip.distanceTo(hock) / longest)))
  keepWithin(ankle, hip, longest)
}

/** Keeps the ankle above the ground, also where the tarsus is too long for its place. */
function liftHock(
  { cfg, terrainH }: BirdEngine,
  { def, ankle }: BirdLeg,
  hip: Vector3,
  target: Vector3,
): void {
  const { L1, L2, L3 } = def
  const clearance = (cfg.feet.hock ?? 0.004) * cfg.s
  ankle.y = Math.max(ankle.y, terrainH(ankle.x, ankle.z) + clearance)
  const toAnkle = tmpVec().copy(ankle).sub(target)
  const distance = toAnkle.length()
  if (distance >= 0.999 * L3 || distance < 1e-9) return
  toAnkle.divideScalar(distance)
  const end = tmpVec().copy(ankle).addScaledVector(toAnkle, -L3)
  const weight = smoothstep(0, 1, (terrainH(end.x, end.z) + cfg.feet.pad - end.y) / cfg.feet.pad)
  if (weight <= 0) return
  const moved = tmpVec().copy(target).addScaledVector(toAnkle, L3)
  const lowest = terrainH(moved.x, moved.z) + clearance
  if (moved.y < lowest) {
    const up = Math.min(lowest - target.y, 0.999 * L3)
    const level = tmpVec(toAnkle.x, 0, toAnkle.z).normalize()
    moved.copy(target).addScaledVector(level, Math.sqrt(L3 * L3 - up * up))
    moved.y = target.y + up
  }
  keepWithin(moved, hip, 0.995 * (L1 + L2))
  ankle.lerp(moved, weight)
}

/** The knee bends forward. Then the ankle lies exactly a tibia away. */
function bendKnee(hip: Vector3, { def, ankle, knee, kneePole }: BirdLeg, ahead: Vector3): void {
  const { L1, L2 } = def
  const toAnkle = tmpVec().copy(ankle).sub(hip)
  const distance = clamp(toAnkle.length(), Math.abs(L1 - L2) + 1e-4, 0.999 * (L1 + L2))
  toAnkle.normalize()
  const bend = tmpVec()
    .copy(kneePole)
    .sub(hip)
    .normalize()
    .addScaledVector(ahead, 0.7)
    .projectOnPlane(toAnkle)
  if (bend.lengthSq() < 1e-10) bend.copy(ahead)
  const cos = rootCosine(L1, L2, distance)
  knee.copy(hip).addScaledVector(toAnkle, cos * L1)
  knee.addScaledVector(bend.normalize(), Math.sqrt(1 - cos * cos) * L1)
  ankle.sub(knee).normalize().multiplyScalar(L2).add(knee)
}
