/*
 * Builds a bird as one mutable engine record and advances it frame by frame. An update takes the
 * wishes, runs the actions, moves the bird by its mode and derives its acceleration; then it
 * either poses the skeleton anew or, at level of detail 2, may shift the last pose as a rigid
 * whole. The steps hand data on through the engine's fields, so their order matters: position and
 * heading must be settled before the pose reads them, and publishing comes last. The matrices and
 * vectors at module level are shared by every bird and are overwritten by the next one.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import { SkinTransforms } from '../../render/skin-transforms.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { newFeatherFrame } from '../../rig/feathers.ts'
import { CriticalSpring, xorshift32 } from '../easing.ts'
import type { AttachmentPoint, MotionOptions } from '../engine.ts'
import { ONE3, tmpQuat, UP } from '../scratch.ts'
import {
  attachmentPoints,
  betweenEyes,
  groundNormal,
  lodLevel,
  newInput,
  newState,
  soundGround,
  soundStep,
  soundWater,
} from '../surroundings.ts'
import { birdLayer, keepsFlying, onAirborne, onLand, playBird } from './action-rules.ts'
import { altitude, isAirborne } from './air.ts'
import { newTrunkPose, placeTrunk, settleBody, shapeTrunk, swayBody } from './body.ts'
import { birdBones, boneCorrections } from './bones.ts'
import { birdConfig, type BirdConfig } from './config.ts'
import { stepAir } from './flight.ts'
import { gaitAt } from './gait.ts'
import { bodyMatrix, heightSitting, restOnGround } from './ground-rest.ts'
import { poseHead } from './head.ts'
import { stepLanding } from './landing.ts'
import { poseLegs } from './legs.ts'
import { newNeck } from './neck.ts'
import { newBirdPose } from './pose.ts'
import { newFlight, newGait, newHeadPose, newLeg, newRoot, newWing } from './records.ts'
import type { BirdEngine, BirdSupport } from './state.ts'
import { drive, travel } from './steering.ts'
import { neutralContact, stepLegs } from './stepping.ts'
import { bodySupport, headSupport, preenSpots, wingSupport } from './support.ts'
import type { BirdMotion } from './table.ts'
import { poseTail } from './tail.ts'
import { stepTakeoff } from './takeoff.ts'
import { poseWings } from './wings.ts'

/** An engine that stands at its starting point. */
export function createBird({ species, data, skeleton, ...options }: MotionOptions): BirdEngine {
  const cfg = birdConfig((species.motion ?? {}) as Partial<BirdMotion>, data)
  const heading = options.heading ?? 0
  const spring = (x?: number) => new CriticalSpring(x)
  const pos = new Vector3()
  const velocity = new Vector3()
  const legs = [newLeg(cfg.legs[0]), newLeg(cfg.legs[1])] as const
  const terrainH = soundGround(options.ground)
  const support = supportOf(data, skeleton, cfg)

  const engine: BirdEngine = {
    cfg,
    sk: skeleton,
    emit: options.emit ?? (() => {}),
    rand: xorshift32((data.seed || 1) * 7919 + 29),
    terrainH,
    terrainN: (x, z, out) => groundNormal(terrainH, x, z, 0.06 * cfg.s + 0.02, out),
    water: soundWater(options.water),
    perches: (options.perches ?? []).map(({ x, y, z }) => new Vector3(x, y, z)),
    P: newBirdPose(),
    actionsLayer: undefined!,
    loiter: false,
    // These callbacks close over `engine`, which has no value yet while the literal is being
    // evaluated, so they may run only once it is complete.
    keepsFlying: () => keepsFlying(engine),
    onAirborne: () => onAirborne(engine),
    onLand: (perch) => onLand(engine, perch),

    bones: birdBones(skeleton, cfg),
    corrections: boneCorrections(skeleton, cfg),
    bindQ: skeleton.bind.map((matrix) => new Quaternion().setFromRotationMatrix(matrix)),
    rel: skeleton.bind.map(() => new Matrix4()),
    fullFrame: true,
    lodPhase: (data.seed || 0) % 3,
    posedFrames: 0,
    poseDt: 0,
    root: newRoot(),

    input: newInput(heading, 1),
    state: {
      ...newState(pos, velocity, heading),
      mode: 'ground',
      altitude: 0,
      stats: { gait: 'stand', freq: 0, duty: 1, flapFreq: 0 },
      legs: cfg.legs.map(({ key }) => ({ key, stance: true, contact: new Vector3() })),
    },
    gaits: [...new Set(cfg.gaits.map(({ name }) => name)), 'fly'],
    gears: cfg.gears,
    actions: [],
    attachmentPoints: birdAttachments(skeleton, cfg, data.eyes),
    frame: 0,
    lod: 0,
    headPose: newHeadPose(),
    rigidCarry: null,

    time: 0,
    frameDt: 1 / 60,
    mode: 'ground',
    wantSpeed: 0,
    wantHeading: heading,
    wantClimb: 0,
    pos,
    body: new Vector3(),
    bodyV: new Vector3(),
    velocity,
    lastVel: new Vector3(),
    accel: new Vector3(),
    heading,
    speed: 0,
    vy: 0,
    yawRate: 0,
    push: new Vector3(),
    turnTo: null,

    phase: 0,
    gait: newGait(),
    legs,
    yawAhead: 0.05,
    pivot: null,
    standTurn: false,

    to: null,
    ld: null,
    perch: null,
    fl: newFlight(),
    toW: 0,
    flying: false,
    turnBank: 0,
    turnBankS: spring(),
    fallPitch: 0,
    fallBank: 0,
    touchTime: -1,
    touchFrame: -1,
    landOff: { x: 0, z: 0, vx: 0, vz: 0 },

    hY: spring(),
    pitchS: spring(),
    bankS: spring(),
    swayS: spring(),
    hopS: spring(),
    pitchOmega: 14,
    bankOmega: 12,
    flare: spring(),
    shapeW: spring(),
    breath: 0,
    F: new Vector3(),
    Lf: new Vector3(),
    qH: new Quaternion(),
    qB: new Quaternion(),
    qChest: new Quaternion(),
    support,
    restPen: 0,
    sitHeight: heightSitting(cfg, support.body),
    airLeg: spring(),
    legReach: 0,

    wings: [newWing(cfg), newWing(cfg)],
    wingInit: false,
    flapS: spring(),
    strokeS: spring(),
    featherAir: 0,
    ff: newFeatherFrame(),
    tailS: { pitch: spring(), yaw: spring(), fan: spring(cfg.tail.fanRest), twist: spring() },
    headS: { x: spring(), y: spring(), z: spring() },
    headInit: false,
    gaze: { yaw: 0, pitch: 0, roll: 0, hold: 0 },
    gazeS: { yaw: spring(), pitch: spring(), roll: spring() },
    jaw: spring(cfg.jawRest),
    lookTarget: new Vector3(),
    neck: newNeck(cfg),

    // Worked out at each read, so it follows a change of mode within the frame; a destructured
    // copy is only a snapshot.
    get airborne() {
      return isAirborne(engine)
    },
    reset: (position, toward = engine.heading) => reset(engine, position, toward),
    // The update divides by the step to get the acceleration, so the raw frame time goes through
    // soundStep first.
    update: (dt) => update(engine, soundStep(dt)),
    play: (name, opts) => playBird(engine, name, opts),
    stop: (name) => engine.actionsLayer.stop(name),
    setLod(level) {
      engine.lod = lodLevel(level)
      return engine
    },
    dispose: () => engine.actionsLayer.clear(),
  }
  // The layer is built from the finished engine, so it replaces the placeholder here, before the
  // first update can ask for it.
  engine.actionsLayer = birdLayer(engine)
  engine.actions = engine.actionsLayer.names
  // Passing `pos` itself is harmless, because reset takes x and z out as plain numbers before it
  // writes to the vector.
  reset(engine, options.position ?? pos, heading)
  return engine
}

/**
 * Skin transforms are made only if the body or the head has support points. Without them `skin`
 * stays null, and the ground tests fall back on the simple belly and bill shapes. The reach for
 * preening is 85% of neck and bill together: with an arc of 0.3 and a bill of 0.1 it is 0.34.
 */
function supportOf(data: MotionOptions['data'], skeleton: AnimalSkeleton, cfg: BirdConfig): BirdSupport {
  const body = bodySupport(data, skeleton.index)
  const head = headSupport(data, skeleton.index)
  return {
    body,
    head,
    wings: wingSupport(data, skeleton),
    preen: preenSpots(data, skeleton.index, 0.85 * (cfg.neckArc + cfg.billLocal.length())),
    skin: body || head ? new SkinTransforms(skeleton) : null,
    frame: new Matrix4(),
    posed: false,
  }
}

function birdAttachments(
  skeleton: AnimalSkeleton,
  { J, belly, mouthLocal }: BirdConfig,
  eyes: MotionOptions['data']['eyes'],
): Record<string, AttachmentPoint> {
  // The joints in J belong to the configuration, and lerp and add change a vector in place, hence
  // the clones.
  const back = J.synsacrum.clone().lerp(J.neckBase, 0.4)
  back.y += 0.5 * belly.hh
  return attachmentPoints(skeleton, [
    ['mouth', 'head', J.occiput.clone().add(mouthLocal)],
    ['head', 'head', betweenEyes(eyes, J.occiput.clone().lerp(J.bill, 0.3))],
    ['back', 'chest', back],
    ['footL', 'toe3aL', J.mtpL],
    ['footR', 'toe3aR', J.mtpR],
  ])
}

/**
 * Puts the bird on its feet at rest, facing `heading`. The clock, the frame count and the running
 * actions go on as they were.
 */
function reset(engine: BirdEngine, { x, z }: { x: number; z: number }, heading: number): void {
  const { pos, body, cfg, landOff } = engine
  engine.heading = engine.input.heading = heading
  // Only x and z of the wanted place count; the height comes from the terrain.
  pos.set(x, engine.terrainH(x, z), z)
  engine.speed = engine.yawRate = engine.vy = 0
  engine.velocity.set(0, 0, 0)
  engine.lastVel.set(0, 0, 0)
  engine.mode = 'ground'
  engine.to = engine.ld = engine.perch = engine.pivot = null
  engine.standTurn = false
  // The gait record still holds the values of the last speed, so it is refilled for standing.
  gaitAt(engine, 0)
  for (const leg of engine.legs) {
    neutralContact(engine, leg.def, 0, 0, leg.plant)
    // All points of the foot start at the new plant, or some would still lie where the bird stood
    // before.
    leg.contact.copy(leg.plant)
    leg.mtp.copy(leg.plant)
    leg.mtpReal.copy(leg.plant)
    engine.terrainN(leg.plant.x, leg.plant.z, leg.plantN)
    leg.state = 'stance'
    leg.yaw = heading
  }
  body.copy(pos)
  body.y += cfg.pivotY
  // The height spring starts at the very height of the body, so the first pose does not rise or
  // sink toward it.
  engine.hY.reset(body.y)
  for (const spring of [engine.pitchS, engine.bankS, engine.airLeg, engine.shapeW]) spring.reset(0)
  engine.qH.setFromAxisAngle(UP as Vector3, heading)
  engine.qB.copy(engine.qH)
  engine.headInit = engine.wingInit = false
  // A negative touch time stands for no landing; restOnGround tests for it before it measures the
  // time since touchdown.
  engine.touchTime = engine.touchFrame = -1
  landOff.x = landOff.z = landOff.vx = landOff.vz = 0
}

/** One frame: wishes, actions, the way over the ground or through the air, and the pose. */
function update(engine: BirdEngine, dt: number): void {
  const { velocity, lastVel } = engine
  engine.frame++
  engine.frameDt = dt
  engine.time += dt
  drive(engine)
  engine.actionsLayer.update(dt)
  move(engine, dt)
  // The change of velocity over the step: from 1 to 1.1 within 1/60 s gives 6. `lastVel` may be
  // overwritten only after this.
  engine.accel.subVectors(velocity, lastVel).divideScalar(dt)
  lastVel.copy(velocity)

  // Carried frames do not step the pose, so their time is saved up. After one carried frame of
  // 1/60 s, the next pose advances by 1/30 s.
  engine.poseDt += dt
  if (mayCarry(engine)) carryRigidly(engine)
  else poseAnew(engine)
  publish(engine)
}

/**
 * Rigid frames alternate with posed ones, and `lodPhase` staggers the flock: phase 0 is carried on
 * odd frames, phase 1 on even ones. A bird that has just left or reached the ground is posed anew,
 * because its root frame changes its origin between `pos` and `body`.
 */
const mayCarry = ({ lod, root, airborne, frame, lodPhase }: BirdEngine): boolean =>
  lod === 2 && root.stored && root.airborne === airborne && (frame + lodPhase) % 2 === 1

function poseAnew(engine: BirdEngine): void {
  const { root, lod } = engine
  engine.rigidCarry = null
  // Counts posed frames only. At level 2, where about half the frames are carried, every third
  // posed frame is roughly every sixth frame overall.
  engine.posedFrames++
  // Without a pose to follow, toes and feathers would be placed by nothing.
  engine.fullFrame = lod < 2 || !root.stored || (engine.posedFrames + engine.lodPhase) % 3 === 0
  pose(engine, engine.poseDt)
  engine.poseDt = 0
  // At finer levels nothing is stored, so a bird that comes back to level 2 begins with a full
  // pose.
  root.stored = lod === 2
  root.airborne = engine.airborne
  if (root.stored) rootFrame(engine, root.frame)
}

/**
 * Mode, take-off and landing are read once at the top, so a mode changed on the way takes effect
 * in the next frame. A take-off still on the ground runs both the walking steps and its own.
 */
function move(engine: BirdEngine, dt: number): void {
  const { mode, to, ld } = engine
  if (mode === 'ground' || mode === 'perch' || (mode === 'takeoff' && !to!.air)) {
    travel(engine, dt)
    stepLegs(engine, dt)
  }
  if (mode === 'takeoff') stepTakeoff(engine, to!, dt)
  else if (mode === 'air') stepAir(engine, dt)
  else if (mode === 'landing') stepLanding(engine, ld!, dt)
  if (engine.airborne) return
  // On the ground the bank springs back to level instead of snapping. Clearing `flying` also makes
  // the next flight start its bank from the current yaw rate.
  engine.flying = false
  engine.turnBank = engine.turnBankS.step(0, engine.cfg.rollOmega, dt)
}

const now = new Matrix4()
const carry = new Matrix4()

/**
 * Holds position and heading only, without pitch or bank, and rewrites `qH` on the way.
 */
function rootFrame({ airborne, body, pos, heading, qH }: BirdEngine, out: Matrix4): Matrix4 {
  return out.compose(airborne ? body : pos, qH.setFromAxisAngle(UP as Vector3, heading), ONE3 as Vector3)
}

/** In every other frame of a crowd, the whole bird moves as it is. */
function carryRigidly(engine: BirdEngine): void {
  const { root, sk, support, headPose } = engine
  rootFrame(engine, now)
  // The motion since the stored frame: undo the old root, then apply the new one. A bird that only
  // moved 0.02 along x gets a plain shift by 0.02.
  carry.copy(root.frame).invert().premultiply(now)
  // The world matrices are moved directly, each by the same motion, so no parent chain is walked.
  for (const { matrixWorld } of sk.bones) matrixWorld.premultiply(carry)
  // Later poses and ground tests start from these records, so they have to travel with the bones.
  support.frame.premultiply(carry)
  headPose.position.applyMatrix4(carry)
  headPose.quaternion.premultiply(tmpQuat().setFromRotationMatrix(carry))
  // This refers to the shared matrix, so it must be read before another bird is carried.
  engine.rigidCarry = carry
  root.frame.copy(now)
}

const trunk = newTrunkPose()
const restingBody = new Vector3()

/**
 * The body is settled, swayed and lifted clear of the ground before legs, wings, tail and head are
 * placed, since they hang from it.
 */
function pose(engine: BirdEngine, dt: number): void {
  const { body, support, to } = engine
  settleBody(engine, dt)
  // The swaying body is drawn, but the bird's way goes on from the steady one.
  restingBody.copy(body)
  swayBody(engine, dt)
  shapeTrunk(engine, trunk)
  placeTrunk(engine, trunk)
  if (!engine.airborne || to?.dead) restOnGround(engine, trunk)
  poseLegs(engine, dt)
  poseWings(engine, dt)
  poseTail(engine, dt)
  poseHead(engine, dt)
  // Taken before the steady body is put back, so the frame matches the trunk as drawn.
  bodyMatrix(engine, support.frame)
  support.posed = true
  body.copy(restingBody)
  // Restoring the body has just undone the lift out of the ground. A dead bird in the air keeps
  // it, loses its downward speed and is marked as touching; otherwise it would sink in again with
  // each frame.
  if (to?.dead && engine.restPen > 0) {
    body.y += engine.restPen
    engine.bodyV.y = Math.max(0, engine.bodyV.y)
    to.touch = true
  }
}

function publish(engine: BirdEngine): void {
  const { state, P, fl, legs, actionsLayer, airborne, mode } = engine
  state.heading = engine.heading
  state.speed = engine.speed
  state.mode = mode
  state.grounded = !airborne
  state.gait = airborne ? (fl.glide > 0.6 ? 'glide' : 'fly') : state.stats.gait
  state.altitude = airborne ? Math.max(0, altitude(engine)) : 0
  state.eyelid = P.eyelid
  actionsLayer.publish(state)
  // A foot counts as bearing only while the bird truly stands: a sitting one publishes no stance,
  // even if the leg's own state still says so.
  const bears = mode === 'ground' && P.legGait > 0.5 && P.sit < 0.05 && engine.airLeg.x < 0.01
  for (const { def, state: step, planted, contact } of legs) {
    const published = state.legs[def.idx]
    published.stance = bears && step === 'stance' && planted && P.scratchW[def.idx] < 0.02
    // Copied into the existing vector, so whoever holds the published state keeps the same object.
    published.contact.copy(contact)
  }
}
