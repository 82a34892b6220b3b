/*
 * Makes the cow charge or kick, as one action whose record says which. Its start picks the style,
 * the leg and the moment of the blow; update emits the blow once that moment comes, and apply
 * shapes the pose by the same times, in seconds since the start. The run of a charge lives in the
 * cow's state: start puts a charge there, update passes it through its phases, behaviour.ts steers
 * by it, and end takes it away.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadLayer, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { bearingTo } from '../../kit/behaviour.ts'
import { passCharge } from '../../kit/habits.ts'
import { cowState } from './behaviour.ts'
import type { CowParams } from './variation.ts'

interface Attack extends QuadOneShot {
  /**
   * A copy made at the start, so the attack goes for where the target was then, even if it moves
   * on.
   */
  target: Vector3 | null
  /**
   * Decides which fields are filled: threat, paws and scrapes belong to a charge, back to a kick.
   * Both set leg where they need one, and hitAt.
   */
  charges: boolean
  /** When it strikes, and whether it has. */
  hitAt: number
  hit: boolean
  /** The leg that paws or kicks, as a place in the engine's list. */
  leg: number
  /** A charge: how long it threatens, whether it paws meanwhile, and how often it has. */
  threat: number
  paws: boolean
  scrapes: number
  /** A kick: backward rather than to the side. */
  back: boolean
}

/**
 * Each lies 0.32 s into one of the strokes of pawGround, which begin at 0.55, 1.1 and 1.65 s, so
 * the scrape comes while the hoof is dragged back. They have to change along with STROKE_S.
 */
const SCRAPES = [0.87, 1.42, 1.97]
/** It runs on for a moment past the blow. */
const RUNS_PAST = 0.15

/** Bulls and running cows charge, the others kick with a hind leg. */
export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.18,
  needsStand: true,
  start(record, { engine }) {
    const { style, kick, target } = record.opts
    const { bull } = engine.params as CowParams
    // From 0 at a walk to 1 at a full run, with speed scaled to the animal's size. The limit of
    // 0.3 used below is passed at a scaled speed of about 2.
    const run = smoothstep(1.2, 3.5, engine.speed / engine.cfg.sq)
    // A requested kick outweighs being a bull or running, and a style given in the options
    // outweighs all of this. Any style other than charge ends as a kick.
    const usual = kick ? 'kick' : bull >= 0.5 || run > 0.3 ? 'charge' : 'kick'
    record.charges = (style ?? usual) === 'charge'
    record.target = target ? new Vector3().copy(target) : null
    record.hit = false
    if (record.charges) beginCharge(record, engine, run)
    else beginKick(record, engine)
  },

  update(record, dt, { engine }) {
    const { t, hitAt, charges, scrapes } = record
    if (charges) {
      const { charge } = cowState(engine)
      if (charge) passCharge(charge, t, { threat: record.threat, brakes: hitAt + RUNS_PAST }, dt)
      // After the third scrape the index points past the list, and comparing with undefined is
      // false, so no more follow.
      if (record.paws && t >= SCRAPES[scrapes]) {
        record.scrapes++
        const { def, plant } = engine.legs[record.leg]
        engine.emit('footstep', {
          foot: def.key,
          position: plant.clone(),
          speed: 0,
          strength: 0.8,
          paw: true,
        })
      }
    }
    // The frame may land well past hitAt; the flag still gives exactly one blow. It comes before
    // the return so that a long last frame cannot skip it.
    if (!record.hit && t >= hitAt) strike(record, engine)
    return t >= record.dur
  },

  // However it ends: a charge that goes on would carry the animal away, or hold it for ever.
  end(_record, { engine }) {
    cowState(engine).charge = null
  },

  apply(pose, weight, record, layer) {
    if (record.target) {
      pose.look = record.target
      easeField(pose, 'lookW', 1, weight)
    }
    if (!record.charges) kickOut(pose, weight, record, layer)
    else {
      butt(pose, weight, record, layer)
      if (record.paws && record.t < record.threat) pawGround(pose, weight, record, layer)
    }
  },
}

function beginCharge(record: Attack, engine: QuadrupedEngine, run: number): void {
  const { cfg, pos, rand } = engine
  const { target, opts } = record
  // An animal that is already running does not stop to paw: it threatens for 0.2 s instead of 2.3
  // s.
  record.paws = run < 0.3 && opts.paw !== false
  record.threat = record.paws ? 2.3 : 0.2
  record.scrapes = 0
  record.leg = rand() < 0.5 ? 0 : 1
  const distance = target ? Math.hypot(target.x - pos.x, target.z - pos.z) : 5 * cfg.s
  const speed = clamp(0.9 * distance, 3.5, 6.5) * cfg.sq
  // The time grows with the distance but stays between 1.4 and 3.2 s. For a target 5 m away and sq
  // 1, speed is 4.5, the run takes 5 / 3.6 + 0.6 = 1.99 s, and after pawing the blow falls at 4.29
  // s.
  record.hitAt = record.threat + clamp(distance / (0.8 * speed) + 0.6, 1.4, 3.2)
  record.dur = record.hitAt + 1.3
  cowState(engine).charge = { phase: 'threat', heading: bearingTo(engine, target), speed, runs: 0 }
}

function beginKick(record: Attack, engine: QuadrupedEngine): void {
  const { pos, heading, rand } = engine
  const { target, opts } = record
  record.back = opts.kick === 'back'
  record.leg = rand() < 0.5 ? 2 : 3
  // A positive product means the target is on the left, which picks leg 2; otherwise it is leg 3.
  // The random choice above stands when there is no target.
  if (target) record.leg = engine.left(heading, tmpVec()).dot(tmpVec().subVectors(target, pos)) > 0 ? 2 : 3
  // The moment at which kickOut has the leg fully stretched. Moving one without the other would
  // part the blow from the picture.
  record.hitAt = 0.52
  record.dur = 1.25
}

function strike(record: Attack, engine: QuadrupedEngine): void {
  const { heading, legs, headPose } = engine
  record.hit = true
  // A vector of its own and not a scratch one, since it leaves with the event.
  const direction = engine.forward(heading, new Vector3())
  if (record.charges) {
    engine.emit('attackHit', { position: headPose.position.clone(), direction, style: 'butt' })
    return
  }
  const { contact, def } = legs[record.leg]
  // A sideways kick also points half as much forward: for def.s 1 that is about 0.89 to the left
  // and 0.45 ahead.
  if (record.back) direction.negate()
  else direction.multiplyScalar(0.5).addScaledVector(engine.left(heading, tmpVec()), def.s).normalize()
  engine.emit('attackHit', { position: contact.clone(), direction, style: 'kick' })
}

/** Runs with its head down and tosses it up at the end. */
function butt(pose: QuadPose, weight: number, { t, hitAt }: Attack, { engine }: QuadLayer): void {
  const { unit } = engine.cfg
  const lowered = plateau(t, 0, 0.5, hitAt + 0.05, hitAt + 0.9) * weight
  easeField(pose, 'headRaise', -0.2 / unit, lowered)
  easeField(pose, 'headPitch', 0.3, lowered)
  easeField(pose, 'neckReach', 0.04 / unit, lowered)
  easeField(pose, 'earFlat', 0.7, lowered)
  easeField(pose, 'tailLift', 0.3, lowered)
  // Starts before the head is released from its lowered pose. Because it is eased afterwards, it
  // wins over the lowered pitch and carries the head up through the blow.
  const tossed = plateau(t, hitAt - 0.1, hitAt + 0.12, hitAt + 0.25, hitAt + 0.8) * weight
  easeField(pose, 'headPitch', -0.35, tossed)
  easeField(pose, 'headRaise', 0.02 / unit, tossed)
}

/**
 * Seconds for one stroke. Three of them last from 0.55 to 2.2 s, which is just when the hold on
 * the leg ends for a threat of 2.3 s.
 */
const STROKE_S = 0.55

/** Three strokes: the hoof reaches forward and is dragged back. */
function pawGround(pose: QuadPose, weight: number, record: Attack, { engine }: QuadLayer): void {
  const { t, threat, leg } = record
  const { cfg, legs, heading } = engine
  const { plant, def } = legs[leg]
  const held = plateau(t, 0.35, 0.55, threat - 0.4, threat - 0.1) * weight
  easeField(pose, 'legGait', 0, held)
  easeField(pose, 'gaitW', 0, held)
  const strokes = clamp((t - 0.55) / STROKE_S, 0, 3)
  const stroke = strokes % 1
  // At the end strokes stays at 3, whose remainder of 0 would look like a new stroke. This puts
  // the hoof back on its plant instead.
  const on = strokes < 3 ? 1 : 0
  const forth = stroke < 0.45
  const ahead = on * 0.2 * cfg.s * (forth ? smoothstep(0, 0.4, stroke) : 1 - smoothstep(0.45, 0.9, stroke))
  // Going forward the hoof rises in an arc; coming back it stays almost on the ground, so that it
  // scrapes.
  const above = on * cfg.s * (forth ? 0.12 * Math.sin((Math.PI * stroke) / 0.45) : 0.004)
  const place = engine
    .forward(heading, tmpVec())
    .multiplyScalar(ahead - 0.03 * cfg.s * on)
    .add(plant)
  place.y += above
  reachFoot(pose.legs[leg], place, held)
  // The body leans away from the lifted foot, as it does in a kick.
  easeField(pose, 'side', (-0.02 * def.s) / cfg.unit, held)
  easeField(pose, 'dropF', 0.04, held)
}

/** Draws a hind leg up, then strikes back or to its side. */
function kickOut(pose: QuadPose, weight: number, record: Attack, { engine }: QuadLayer): void {
  const { t, leg, back } = record
  const { cfg, legs, heading, pos } = engine
  const { def, plant } = legs[leg]
  const { s: side, cx, len } = def
  // The drawing up outlasts the strike at both ends. The foot therefore passes through the
  // drawn-up place on its way out and again on its way back to the plant.
  const drawn = plateau(t, 0.08, 0.3, 0.78, 1.15)
  const struck = plateau(t, 0.3, 0.52, 0.62, 0.95)
  const held = drawn * weight
  easeField(pose, 'side', (-0.035 * side) / cfg.unit, held)
  easeField(pose, 'roll', 0.04 * side, held)
  easeField(pose, 'legGait', 0, held)
  easeField(pose, 'gaitW', 0, held)
  easeField(pose, 'earFlat', 0.6, held)
  easeField(pose, 'headYaw', 0.25 * side, held)
  // Measured in leg lengths except for cx: a back kick stays in the leg's own line, a side kick
  // goes out by 0.28 and slightly forward.
  const [aside, ahead, above] = back ? [cx, -0.55, 0.35] : [cx + 0.28 * len, 0.12, 0.3]
  const goal = engine.bodyToWorld(side * aside, 0, cfg.zH + ahead * len, heading, pos, tmpVec())
  // Height is taken from the ground under the goal, not under the standing foot, so that it fits
  // on a slope.
  goal.y = engine.terrainH(goal.x, goal.z) + above * len
  const chamber = tmpVec().lerpVectors(plant, goal, 0.35)
  chamber.y = plant.y + 0.22 * len
  const place = tmpVec()
    .lerpVectors(plant, chamber, smoothstep(0, 1, drawn))
    .lerp(goal, struck)
  reachFoot(pose.legs[leg], place, held)
}
