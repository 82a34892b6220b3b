/*
 * Gives the cow the habits it follows unasked: chewing the cud, licking, lowing, shaking its head,
 * swishing its tail and flicking its ears. In update the timers run and the pose is eased, while
 * jaw and tongue merely get targets. Then movePosed works on bones that the engine has already
 * posed, lets springs follow those targets and clears the sums. Both share the state from cowState
 * with the actions, so whatever adds to a target or to the shake must do so again in each frame
 * before movePosed.
 */
import { Matrix4, Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { CriticalSpring, fract, plateau } from '../../core/motion/easing.ts'
import type { QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, stateOf, swingBones, turnBone } from '../../kit/behaviour.ts'
import { nodWalking, steerCharge, type Charge } from '../../kit/habits.ts'
import type { CowParams } from './variation.ts'

/** A value that hooks sum up anew in each frame, and what follows it. */
class Aim {
  target = 0
  private readonly spring = new CriticalSpring()

  get value(): number {
    return this.spring.x
  }

  /**
   * Steps first and clears afterwards, so the next frame sums from 0. When nobody adds anything,
   * the value springs back to rest.
   */
  follow(omega: number, dt: number): void {
    this.spring.step(this.target, omega, dt)
    this.target = 0
  }
}

interface EarFlick {
  age: number
  duration: number
  /** Radians, to either side. */
  size: number
}

/** Timers in seconds. */
function newCowState({ rand, J, sk, bone }: QuadrupedEngine) {
  // Runs from the back of the head to the nose and serves as the axis of a roll. The crown below
  // is at right angles to it: a face along z gives (0, 1, 0).
  const face = J.nose.clone().sub(J.occiput).normalize()
  const mouth = J.jawTip.clone().lerp(J.nose, 0.12)
  const tongueAhead = J.tongueTip.clone().sub(J.tongueBase).normalize()
  return {
    nextLick: 8 + 10 * rand(),
    nextMoo: 40 + 60 * rand(),
    /** Drawn when it is first needed. */
    nextShake: null as number | null,
    nextSwish: 2 + 4 * rand(),
    swish: { age: 9, size: 0.6 },
    /** Chewing the cud, on one side for the length of a bolus, with rests between. */
    cud: {
      on: false,
      nextChange: 3 + 4 * rand(),
      phase: 0,
      side: 1,
      chews: 0,
      bolus: 50,
      swallowing: 0,
      /** What an action still makes it chew. */
      forced: 0,
      weight: 0,
    },
    nextFlick: 1.5 + 3 * rand(),
    flicks: [newFlick(), newFlick()] as const,
    jawAside: new Aim(),
    /** How far the tongue is out, and where it points. */
    tongue: { out: new Aim(), up: new Aim(), aside: new Aim(), curl: new Aim() },
    /** Of a head that shakes in this frame. */
    shake: { roll: 0, yaw: 0 },
    charge: null as Charge | null,

    // At rest.
    face,
    crown: face
      .clone()
      .cross(new Vector3(1, 0, 0))
      .normalize(),
    earLength: J.earTipL.distanceTo(J.earBaseL),
    mouth,
    tongueAhead,
    /** From its root to the lips. */
    tongueInside: mouth.clone().sub(J.tongueBase).dot(tongueAhead),
    tongueBind: bone.tongue ? sk.bind[sk.index.tongue] : null,
    jawInverse: bone.jaw ? sk.inverses[sk.index.jaw] : null,
  }
}

/**
 * An age beyond the duration marks a flick as finished, so a new one is at rest and free to be
 * started.
 */
const newFlick = (): EarFlick => ({ age: 9, duration: 0.3, size: 0 })

export type CowState = ReturnType<typeof newCowState>
export const cowState = stateOf(newCowState)

export function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, idle, postures } = layer
  const state = cowState(engine)
  nodWalking(engine, pose, WALKING_NOD)

  const resting = isResting(layer)
  const lies = liesAwake(layer)
  const busy = isActing(layer)
  // Any posture ends idling, but a cow lying awake may still chew. Sleeping or dead it may not,
  // unless an action forces it.
  const idles = idle.w > 0.9 && !postures.length && !busy
  die(pose, layer)
  // Comes before graze, which eases the same jaw field and so has the last word while the cow
  // eats.
  chew(pose, state, idles || (lies && !busy), lies, engine, dt)
  graze(pose, state, layer)
  if (idles) passTime(state, layer, dt)
  swish(pose, state, layer, resting, dt)
  waitForFlicks(pose, state, engine, dt)
  if (state.charge) steerCharge(engine, state.charge, 0.5)
}

const WALKING_NOD = { starts: [0.15, 0.6], ends: [1.5, 2], drop: 0.05, pitch: 0.05 } as const

/**
 * Swishing and chewing go along with idling, so they do not count, and neither does an action that
 * is already fading out.
 */
function isActing({ oneshots }: QuadLayer): boolean {
  for (const { name, stopping } of oneshots) {
    if (!stopping && name !== 'swish' && name !== 'chew') return true
  }
  return false
}

/**
 * The target tells a cow that stays down from one getting up, and the weight tells it from one
 * still on its way down.
 */
function liesAwake({ postures }: QuadLayer): boolean {
  for (const { name, target, w } of postures) if (name === 'lie' && target > 0 && w > 0.95) return true
  return false
}

/**
 * Unlike liesAwake this includes sleep. It merely calms the tail and does not permit chewing.
 */
function isResting({ postures }: QuadLayer): boolean {
  for (const { name, target, w } of postures) {
    if ((name === 'lie' || name === 'sleep') && target > 0 && w > 0.95) return true
  }
  return false
}

/** Its legs go apart as it falls, and its horns keep the head off the ground. */
function die(pose: QuadPose, { engine, postures }: QuadLayer): void {
  for (const { name, w, t, side } of postures) {
    if (name !== 'death' || w <= 0) continue
    const { s } = engine.cfg
    // Needs both the posture's weight and its time, so the changes wait for the fall: nothing
    // before 0.3 s, half at 0.6 s, all at 0.9 s.
    const fallen = smoothstep(0, 1, w) * smoothstep(0.3, 0.9, t)
    easeField(pose, 'earFlat', 1, fallen)
    easeField(pose, 'earTwitch', 0, fallen)
    pose.headPos.y += 0.08 * s * fallen
    easeField(pose, 'headYaw', -0.6 * side, fallen)
    if ((engine.params as CowParams).horns) {
      // With horns the head rolls onto one of them and is raised by a further 0.1 s, 0.18 s in
      // all.
      const onHorn = w * smoothstep(0.35, 1, t)
      easeField(pose, 'headRoll', 0.9 * side, onHorn)
      pose.headPos.y += 0.1 * s * onHorn
    }
    for (const leg of pose.legs) leg.spread = Math.max(leg.spread, smoothstep(0.35, 0.9, t) * w)
    // The tail is stiff while the body falls and goes limp between 1 and 1.6 s.
    easeField(pose, 'tailStiff', 1.6, (1 - smoothstep(1, 1.6, t)) * w)
  }
}

/**
 * Two clocks run here: nextChange switches between chewing and resting, and phase counts the
 * chews. After 40 to 59 chews the cow swallows for 3 to 5 s and changes sides. The weight fades
 * the jaw in and out, so that an interruption does not snap it shut.
 */
function chew(
  pose: QuadPose,
  { cud, jawAside }: CowState,
  allowed: boolean,
  lying: boolean,
  { rand }: QuadrupedEngine,
  dt: number,
): void {
  cud.forced = Math.max(0, cud.forced - dt)
  const forced = cud.forced > 0
  if (forced || allowed) {
    cud.nextChange -= dt
    if (cud.nextChange <= 0) {
      cud.on = !cud.on
      if (cud.on) {
        cud.nextChange = lying ? 50 + 60 * rand() : 25 + 30 * rand()
        cud.chews = 0
        cud.bolus = 40 + Math.floor(20 * rand())
        cud.side = rand() < 0.5 ? -1 : 1
        cud.swallowing = 0
      } else cud.nextChange = lying ? 4 + 5 * rand() : 8 + 12 * rand()
    }
    // Must follow the switch above: a rest that has just been drawn is overruled while an action
    // forces chewing, and the timer is stretched to cover what is left of it.
    if (forced && !cud.on) {
      cud.on = true
      cud.chews = cud.swallowing = 0
      cud.nextChange = Math.max(cud.nextChange, cud.forced)
    }
  } else {
    cud.on = false
    // The timer stands still here. The limit is drawn again in each frame, so a long interruption
    // brings it close to 2 s, and chewing starts soon after the cow is calm.
    cud.nextChange = Math.min(cud.nextChange, 2 + rand())
  }

  const chews = isChewing(cud)
  cud.swallowing = Math.max(0, cud.swallowing - dt)
  cud.weight = clamp(cud.weight + (chews ? 2.5 : -3) * dt, 0, 1)
  // At rest the phase stands still too, so the next chew goes on from where the last one stopped.
  if (!cud.weight) return
  const weight = smoothstep(0, 1, cud.weight)
  const before = Math.floor(cud.phase)
  cud.phase += 1.05 * (0.4 + 0.6 * weight) * dt
  // Passing a whole number completes a chew. At full weight there are 1.05 a second, so a bolus of
  // 50 lasts about 48 s.
  if (Math.floor(cud.phase) !== before) {
    cud.chews++
    if (cud.chews >= cud.bolus) {
      cud.chews = 0
      cud.bolus = 40 + Math.floor(20 * rand())
      cud.side = -cud.side
      cud.swallowing = 3 + 2 * rand()
    }
  }
  const turn = TAU * fract(cud.phase)
  easeField(pose, 'jaw', 0.02 + 0.075 * (0.5 - 0.5 * Math.cos(turn)), weight)
  easeField(pose, 'jawOmega', 22, weight)
  // Out of step with the opening, so the jaw goes round in a loop rather than along a line. The
  // side mirrors that loop.
  jawAside.target += 0.06 * cud.side * Math.sin(turn + 0.9) * weight
}

const isChewing = ({ on, swallowing }: CowState['cud']) => on && swallowing <= 0

/** The tongue reaches around the grass, to one side and then the other, and pulls it in. */
function graze(pose: QuadPose, { tongue, jawAside }: CowState, { oneshots }: QuadLayer): void {
  for (const { name, w, t } of oneshots) {
    if (name !== 'eat' || w <= 0) continue
    const weight = smoothstep(0, 1, w)
    // A bite takes about 1.1 s. Its first part belongs to the tongue, the part from 0.45 on to
    // grinding, and the next bite goes to the other side.
    const bites = 0.9 * t
    const bite = fract(bites)
    const side = Math.floor(bites) % 2 ? 1 : -1
    const opened = plateau(bite, 0, 0.1, 0.32, 0.44)
    // Two sine waves fit into the rest of the bite, and cutting off their lower halves leaves two
    // grinds. The last factor is 0 up to 0.45, where the sine alone would be positive at times.
    const ground = Math.max(0, Math.sin((2 * TAU * (bite - 0.45)) / 0.55)) * smoothstep(0.45, 0.5, bite)
    easeField(pose, 'jaw', 0.05 + 0.2 * opened + 0.06 * ground, weight)
    const sweep = plateau(bite, 0.04, 0.18, 0.26, 0.4) * weight
    tongue.out.target += 0.75 * sweep
    tongue.up.target -= 0.35 * sweep
    tongue.aside.target += 0.45 * side * smoothstep(0.12, 0.3, bite) * sweep
    tongue.curl.target += 0.6 * smoothstep(0.18, 0.32, bite) * sweep
    jawAside.target += 0.03 * side * ground * weight
  }
}

/**
 * Runs only while the cow idles, so its timers wait during everything else and do not pile up
 * actions.
 */
function passTime(state: CowState, layer: QuadLayer, dt: number): void {
  const { rand } = layer.engine
  state.nextLick -= dt
  state.nextMoo -= dt
  if (state.nextLick <= 0) {
    state.nextLick = 14 + 20 * rand()
    // A chewing cow skips seven licks in ten; the timer has been set anew either way.
    if (!isChewing(state.cud) || rand() < 0.3) void layer.play('lick')
  }
  if (state.nextMoo <= 0) {
    state.nextMoo = 60 + 90 * rand()
    void layer.play('moo')
  }
  // The first shake comes after 12 to 32 s of idling, later ones 20 to 50 s apart.
  state.nextShake = (state.nextShake ?? 12 + 20 * rand()) - dt
  if (state.nextShake <= 0) {
    state.nextShake = 20 + 30 * rand()
    void layer.play('shake')
  }
}

const SWISH_S = 2.2

/** The tail drives off flies. */
function swish(pose: QuadPose, state: CowState, layer: QuadLayer, resting: boolean, dt: number): void {
  const { engine, idle } = layer
  const { swish: swing } = state
  const calm = idle.w > 0.5 || engine.speed / engine.cfg.sq < 1.4 || resting
  if (calm && !layer.dead()) {
    state.nextSwish -= dt
    if (state.nextSwish <= 0) {
      state.nextSwish = 3 + 8 * engine.rand()
      swing.age = 0
      swing.size = 0.45 + 0.4 * engine.rand()
    }
  }
  // Outside the calm branch, so a swing that has begun is finished even when the cow breaks into a
  // run. It also drives the swings that the action starts.
  swing.age += dt
  const swung = Math.sin(Math.PI * clamp(swing.age / SWISH_S, 0, 1))
  if (swung <= 0.001) return
  // The larger value counts, so a swish never weakens a wag that is already in the pose.
  pose.tailWag = Math.max(pose.tailWag, swing.size * swung * (resting ? 0.5 : 1))
  easeField(pose, 'tailLift', 0.12, 0.5 * swung)
}

function waitForFlicks({ eyelid }: QuadPose, state: CowState, { rand }: QuadrupedEngine, dt: number): void {
  state.nextFlick -= dt
  if (state.nextFlick <= 0) {
    state.nextFlick = 1.2 + 4 * rand()
    const flick = state.flicks[rand() < 0.5 ? 0 : 1]
    // A flick still under way is left to finish; this turn is then dropped, as the timer has
    // already been reset.
    if (flick.age > flick.duration) {
      flick.age = 0
      flick.duration = 0.22 + 0.12 * rand()
      // Closing the eyelids calms the ears: at 1 the flick keeps a fifth of its size.
      flick.size = (0.35 + 0.35 * rand()) * (rand() < 0.5 ? 1 : -1) * (1 - 0.8 * eyelid)
    }
  }
  for (const flick of state.flicks) flick.age += dt
}

/** Moves what the engine has posed: jaw and tongue, a shaking head, and ears. */
export function movePosed(engine: QuadrupedEngine, dt: number): void {
  const state = cowState(engine)
  const { jawAside, tongue, shake } = state
  // At coarser detail the springs are not stepped, but the targets still have to be cleared, or
  // they would grow from frame to frame.
  if (engine.lod < 2) {
    jawAside.follow(26, dt)
    tongue.out.follow(16, dt)
    tongue.up.follow(16, dt)
    tongue.aside.follow(16, dt)
    tongue.curl.follow(16, dt)
    if (engine.bone.jaw) {
      // Goes before the shake, which then swings jaw and tongue along with the head from where
      // this has put them.
      moveMouth(engine, state)
      shakeHead(engine, state)
      if (engine.actionsLayer.posture !== 'dead') flickEars(engine, state)
    }
  } else jawAside.target = tongue.out.target = tongue.up.target = tongue.aside.target = tongue.curl.target = 0
  shake.roll = shake.yaw = 0
}

/** A direction of the resting head, as the head is held now. */
const onHead = ({ bone, bindQ }: QuadrupedEngine, direction: Vector3): Vector3 =>
  tmpVec()
    .copy(direction)
    .applyQuaternion(tmpQuat().copy(bindQ.head).invert())
    .applyQuaternion(tmpQuat().setFromRotationMatrix(bone.head.matrixWorld))

function moveMouth(engine: QuadrupedEngine, state: CowState): void {
  const { bone, cfg } = engine
  const { jawAside, tongue, crown, mouth, tongueAhead, tongueInside, tongueBind, jawInverse } = state
  const aside = jawAside.value
  const chews = Math.abs(aside) > 1e-5
  if (chews) turnBone(bone.jaw, tmpQuatAxisAngle(onHead(engine, crown), aside))
  const { out, up, aside: toSide, curl } = tongue
  const moves = Math.abs(out.value) + Math.abs(up.value) + Math.abs(toSide.value) + Math.abs(curl.value)
  const licks = moves > 1e-4
  // The tongue is placed anew when the jaw moves as well, since it has to go with it.
  if (!tongueBind || !jawInverse || (!chews && !licks)) return

  // It slides out along its length and turns at the lips, then goes with the jaw. The more it turns, the more of it
  // comes out: what stayed inside would turn out through the chin.
  const rise = up.value + 0.5 * curl.value
  const turn = tmpQuatAxisAngle(crown, toSide.value).multiply(tmpQuatAxisAngle(SIDEWAYS, -rise))
  const slid = 0.13 * cfg.s * out.value
  // With slid 0.05, tongueInside 0.15 and a rise of 1.05 radians, the squared sine is 0.75 and
  // drawn becomes 0.125. Level, it is just slid; at a right angle it is all that was inside.
  const drawn = slid + Math.max(0, tongueInside - slid) * Math.sin(rise) ** 2
  const offset = tmpVec().copy(tongueAhead).multiplyScalar(drawn)
  // Moving the lips to the origin and back makes them the pivot of the turn.
  offset.sub(mouth).applyQuaternion(turn).add(mouth)
  moved.compose(offset, turn, ONE).multiply(tongueBind)
  // Read from the right: the tongue is moved as in the resting head, then carried from the jaw's
  // resting place to where the jaw is now.
  bone.tongue.matrixWorld.copy(bone.jaw.matrixWorld).multiply(jawInverse).multiply(moved)
}
/**
 * Scratch that moveMouth overwrites at each use; nothing may hold on to it.
 */
const moved = new Matrix4()
const ONE = new Vector3(1, 1, 1)
const SIDEWAYS = new Vector3(1, 0, 0)

function shakeHead(engine: QuadrupedEngine, { shake, face }: CowState): void {
  if (!shake.roll && !shake.yaw) return
  const { bone, cfg, terrainH } = engine
  const neck = tmpVec().setFromMatrixPosition(bone.head.matrixWorld)
  // Fades the shake out near the ground, so that a grazing or lying cow does not strike it: none
  // below 0.35 of its scale, all of it from 0.6.
  const free = smoothstep(0.35, 0.6, (neck.y - terrainH(neck.x, neck.z)) / cfg.s)
  // The yaw turns about the world's vertical, the roll about the face as it is held now.
  const turn = tmpQuatAxisAngle(UP as Vector3, shake.yaw * free)
  turn.multiply(tmpQuatAxisAngle(onHead(engine, face), shake.roll * free))
  swingBones(engine, HEAD_BONES, neck, turn)
}
const HEAD_BONES = ['head', 'jaw', 'tongue', 'earL', 'earR']

function flickEars({ bone, cfg, terrainH }: QuadrupedEngine, { flicks, earLength }: CowState): void {
  for (let at = 0; at < 2; at++) {
    const { age, duration, size } = flicks[at]
    const ear = at ? bone.earR : bone.earL
    if (age > duration || !size || !ear) continue
    const along = boneAxis(ear, 1)
    const tip = tmpVec().setFromMatrixPosition(ear.matrixWorld).addScaledVector(along, earLength)
    const free = smoothstep(0.12, 0.3, (tip.y - terrainH(tip.x, tip.z)) / cfg.s)
    const across = tmpVec().crossVectors(along, UP)
    // An ear that points straight up or down has no sideways axis to turn about, and normalizing
    // it would give no direction.
    if (free <= 0 || across.lengthSq() < 1e-8) continue
    // The squared sine begins and ends without a jerk, with its peak halfway through.
    const flicked = size * Math.sin((Math.PI * age) / duration) ** 2 * free
    const turn = tmpQuatAxisAngle(along, 0.8 * flicked)
    turnBone(ear, turn.multiply(tmpQuatAxisAngle(across.normalize(), flicked)))
  }
}
