import { Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, bump } from '../easing.ts'
import { easeField } from '../ease-pose.ts'
import { tmpVec } from '../scratch.ts'
import type { BirdIdle, BirdLayer } from './action-plan.ts'
import { bowToGround, groundAhead, headForBill, reachHead, type Bow } from './bill.ts'
import { fromBody } from './body-frame.ts'
import type { BirdPose } from './pose.ts'
import type { BirdEngine } from './state.ts'
import type { BirdActionTunings } from './table.ts'

export const newIdle = (tuning: BirdActionTunings): BirdIdle => ({
  w: 0,
  shiftPh: 0,
  lookT: 0,
  look: new Vector3(),
  hasLook: false,
  cock: 0,
  still: 1,
  behaviours: [...BEHAVIOURS, ...(tuning.idle?.crow ? [{ ...CROW, weight: tuning.idle.crow }] : [])],
  now: null,
  t: 0,
  dur: 0,
  nextT: 3,
  side: 1,
  chance: 0,
  called: false,
  wanted: null,
})

/** A small thing that a standing bird does. */
export interface Behaviour {
  name: string
  /** How often, against the others. */
  weight: number
  /** Seconds. */
  dur: number
  /** `w` fades it in and out, `present` is how much the bird idles. */
  act(pose: BirdPose, w: number, idle: BirdIdle, engine: BirdEngine, present: number): void
}

/** Standing about: it shifts its weight, looks around, and keeps its feathers in order. */
export function applyIdle(pose: BirdPose, w: number, dt: number, { engine, idle }: BirdLayer): void {
  if (w <= 0.001) {
    idle.hasLook = idle.called = false
    idle.now = null
    return
  }
  idle.shiftPh += 0.21 * dt
  const sway = 0.6 * Math.sin(TAU * idle.shiftPh) + 0.4 * Math.sin(TAU * 0.41 * idle.shiftPh + 1.3)
  easeField(pose, 'side', 0.004 * sway, w)
  easeField(pose, 'roll', -0.03 * sway, w)
  if (!engine.input.look) lookAround(pose, w, dt, idle, engine)

  const turns = engine.pivot !== null || Math.abs(angleDelta(engine.heading, engine.wantHeading)) > 0.3
  idle.still = clamp(idle.still + (turns ? -4 : 2) * dt, 0, 1)
  idle.nextT -= dt
  if (!idle.now) choose(idle, engine, w, turns)
  const { now, dur } = idle
  if (!now) return
  idle.t += dt
  const fadeIn = smoothstep(0, Math.min(0.25, 0.3 * dur), idle.t)
  const fadeOut = 1 - smoothstep(dur - Math.min(0.3, 0.35 * dur), dur, idle.t)
  const present = w * smoothstep(0, 1, idle.still)
  now.act(pose, fadeIn * fadeOut * present, idle, engine, present)
  if (idle.t < dur) return
  idle.now = null
  idle.called = false
}

function choose(idle: BirdIdle, { rand }: BirdEngine, w: number, turns: boolean): void {
  const asked = w > 0.6 ? idle.wanted : null
  if (asked) {
    idle.now = asked
    idle.dur = asked.dur
    idle.wanted = null
  } else if (idle.nextT <= 0 && w > 0.95 && !turns) {
    let sum = 0
    for (const { weight } of idle.behaviours) sum += weight
    let left = rand() * sum
    for (const behaviour of idle.behaviours) {
      left -= behaviour.weight
      if (left > 0) continue
      idle.now = behaviour
      idle.dur = behaviour.dur * (behaviour.name === 'crow' ? 1 : 0.8 + 0.5 * rand())
      break
    }
  } else return
  idle.t = 0
  idle.side = rand() < 0.5 ? -1 : 1
  idle.chance = rand()
  idle.nextT = 2.5 + 5 * rand()
}

function lookAround(pose: BirdPose, w: number, dt: number, idle: BirdIdle, engine: BirdEngine): void {
  const { rand, heading, cfg, pos } = engine
  idle.lookT -= dt
  if (idle.lookT <= 0) {
    idle.lookT = 0.5 + 1.8 * rand()
    idle.hasLook = rand() >= 0.2
    if (idle.hasLook) {
      const far = 4 * cfg.legLen
      const direction = heading + (rand() - 0.5) * 3.4
      const distance = (1.5 + 8 * rand()) * far
      const up = rand() < 0.2 ? 1 + 6 * rand() : (rand() - 0.3) * 0.4
      idle.look.set(Math.sin(direction) * distance, up * far, Math.cos(direction) * distance).add(pos)
      idle.cock = rand() >= 0.35 ? 0 : rand() < 0.5 ? -1 : 1
    }
  }
  if (!idle.hasLook) return
  pose.look = idle.look
  pose.lookW = w
  pose.cock = idle.cock * w
}

const bow: Bow = { pitch: 0, drop: 0, reach: 0 }
const asked: Bow = { pitch: 0, drop: 0, reach: 0 }

const BEHAVIOURS: readonly Behaviour[] = [
  { name: 'preen', weight: 0.2, dur: 2.2, act: preen },
  {
    name: 'wingFlick',
    weight: 0.18,
    dur: 0.35,
    act(pose, w) {
      easeField(pose, 'wingOpen', 0.22, w)
      easeField(pose, 'wingElev', 12 * DEG, w)
      easeField(pose, 'wingOmega', 3, w)
    },
  },
  {
    name: 'tailFlick',
    weight: 0.14,
    dur: 0.4,
    act(pose, w, { t, dur }, _engine, present) {
      easeField(pose, 'tailPitch', 0.25 * Math.sin(TAU * Math.min(1, t / dur)), present)
      easeField(pose, 'tailFan', 0.45, w)
    },
  },
  {
    name: 'shake',
    weight: 0.1,
    dur: 0.8,
    act(pose, w, { t }) {
      const shake = Math.sin(38 * t) * w
      easeField(pose, 'fluff', 1, w)
      pose.roll = 0.12 * shake
      pose.headRoll = 0.5 * shake
      easeField(pose, 'wingOpen', 0.12, w)
      easeField(pose, 'tailFan', 0.3, w)
    },
  },
  {
    name: 'cock',
    weight: 0.25,
    dur: 1.6,
    act(pose, w, { side }) {
      easeField(pose, 'headRoll', 0.55 * side, w)
      easeField(pose, 'headPitch', -0.15, w)
    },
  },
  {
    name: 'stretch',
    weight: 0.06,
    dur: 1.8,
    act(pose, w, { side }) {
      const wing = side === 1 ? 0 : 1
      pose.wingElevS[wing] += (-10 * DEG - pose.wingElevS[wing]) * w
      easeField(pose, 'wingOpen', 0.45, w)
      easeField(pose, 'wingAlpha', 50 * DEG, w)
      easeField(pose, 'tailFan', 0.5, w)
      easeField(pose, 'wingOmega', 0.6, w)
    },
  },
  { name: 'bill', weight: 0.07, dur: 1.2, act: wipeBill },
]

/** Claps its wings more often than not, stretches up and calls. */
const CROW: Behaviour = {
  name: 'crow',
  weight: 0,
  dur: 3.4,
  act(pose, _w, idle, engine, present) {
    const { t, dur, chance } = idle
    if (chance < 0.6) {
      const clap = bump(t, 0.02, 0.18, 0.75) * present
      easeField(pose, 'wingOpen', 0.9, clap)
      easeField(pose, 'flap', 1, clap)
      easeField(pose, 'flapAmp', 0.7, clap)
      easeField(pose, 'wingElev', 10 * DEG, clap)
    }
    const stretched = smoothstep(0.55, 1.05, t) * (1 - smoothstep(dur - 0.55, dur, t)) * present
    easeField(pose, 'headUp', 0.07, stretched)
    easeField(pose, 'neckReach', 0.028, stretched)
    easeField(pose, 'headPitch', -0.8, stretched)
    easeField(pose, 'headW', 0, stretched)
    easeField(pose, 'pitch', 0.28, stretched)
    easeField(pose, 'chestPitch', 0.1, stretched)
    easeField(pose, 'tailPitch', 0.12, stretched)
    easeField(pose, 'fluff', 0.35, stretched)
    easeField(pose, 'lookW', 0, stretched)
    easeField(pose, 'cock', 0, stretched)
    easeField(pose, 'headOmega', 0.8, stretched)
    const open = smoothstep(1, 1.15, t) * (1 - smoothstep(2.55, 2.75, t)) * present
    easeField(pose, 'jaw', 0.55 * (0.75 + 0.25 * Math.sin(7.5 * Math.max(0, t - 1))), open)
    if (t <= 1 || idle.called) return
    idle.called = true
    engine.emit('vocalize', { kind: 'crow' })
  },
}

/** Combs the feathers of its breast. */
function preen(pose: BirdPose, w: number, { t, side }: BirdIdle, engine: BirdEngine): void {
  const { cfg, support } = engine
  const { s, actions, neckArc, billLocal, headH, pivotY } = cfg
  // The head stands before the breast, with its bill turned back to it.
  const { spot, pitch = 1.7 } = actions.preen ?? {}
  const along = 0.01 * s * Math.sin(1.3 * t)
  const breast = tmpVec(side * 0.012 * s, headH - pivotY - 0.055 * s, 0.075 * s + along)
  let yaw = 0.5 * side
  let head = breast
  if (spot) head.set(side * spot[0] * s, spot[1] * s, spot[2] * s + along)
  fromBody(engine, head, head)
  if (support.preen && !spot) {
    const { place, normal } = support.preen[side === 1 ? 0 : 1]
    const reach = clamp((neckArc / Math.max(1e-4, billLocal.length()) - 0.45) / 0.4, 0, 1)
    yaw = side * lerp(1, 0.75, reach)
    const feathers = tmpVec()
      .copy(place)
      .sub(cfg.pivot)
      .addScaledVector(normal, 0.004 * s)
    feathers.y += 0.012 * s * Math.sin(1.3 * t)
    feathers.z += 0.008 * s * Math.sin(0.9 * t)
    head = headForBill(engine, fromBody(engine, feathers, feathers), pitch, yaw, tmpVec())
    head.lerp(fromBody(engine, cfg.occLocal, tmpVec()), 0.7 * (1 - reach))
  }
  reachHead(pose, head, w)
  easeField(pose, 'headW', 1, w)
  easeField(pose, 'headYaw', yaw, w)
  easeField(pose, 'headPitch', pitch, w)
  easeField(pose, 'headRoll', 0.2 * side, w)
  easeField(pose, 'jaw', 0.12 * (0.5 + 0.5 * Math.sin(22 * t)), w)
  easeField(pose, 'lookW', 0, w)
  easeField(pose, 'fluff', 0.4, w)
  pose.wingElevS[side === 1 ? 0 : 1] += 8 * DEG * w
}

/** Wipes its bill on the ground. */
function wipeBill(pose: BirdPose, w: number, { t, side }: BirdIdle, engine: BirdEngine): void {
  const { eat = {} } = engine.cfg.actions
  const tears = eat.style === 'tear'
  const pitch = tears ? (eat.billPitch ?? 1.2) : Math.max(0.95, eat.billPitch ?? 1.05)
  asked.reach = eat.reach ?? (tears ? 1.3 : 1.12)
  asked.pitch = eat.bodyPitch ?? (tears ? -0.72 : -0.45)
  asked.drop = eat.drop ?? (tears ? 0.1 : 0.25)
  bowToGround(engine, asked, pitch, bow)
  const ground = groundAhead(engine, bow.reach, tmpVec())
  reachHead(pose, headForBill(engine, ground, pitch, 0.3 * side * Math.sin(7 * t), tmpVec()), w)
  easeField(pose, 'headW', 1, w)
  easeField(pose, 'headPitch', pitch, w)
  easeField(pose, 'pitch', bow.pitch, w)
  easeField(pose, 'lookW', 0, w)
  easeField(pose, 'drop', bow.drop, w)
  easeField(pose, 'tailPitch', -0.3, w)
}
