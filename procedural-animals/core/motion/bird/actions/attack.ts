/*
 * Plays a bird's attack as a peck, a lunge, a spurred leap or a grab with the talons. `start`
 * settles the style and the timing, `update` launches the spurred leap and times the blow, and
 * `apply` poses the body from the same record. Lunge and spur also depend on the engine's hop:
 * `onLand` notes when it ended, and from that moment the rest of the action is timed. `strike`
 * emits the blow.
 */
import { Vector3 } from 'three'
import { clamp, DEG, smoothstep } from '../../../scalar.ts'
import { bump, GRAVITY } from '../../easing.ts'
import { easeField } from '../../ease-pose.ts'
import { forward } from '../../surroundings.ts'
import type { BirdOneShot, BirdOneShotDefinition } from '../action-plan.ts'
import type { BirdPose } from '../pose.ts'
import type { BirdEngine } from '../state.ts'
import { distanceTo, hop, launch } from './jump.ts'

interface Attack extends BirdOneShot {
  style: string
  target: Vector3 | null
  struck: boolean
  /** When it strikes; −1 for when its hop tells. */
  hitAt: number
  /** How long a cock threatens before it leaps. */
  windup: number
  /**
   * Guards the leap so that it is launched once, and lets `onLand` ignore a landing that came
   * before it.
   */
  jumped: boolean
  landedAt?: number
}

export const attack: BirdOneShotDefinition<Attack> = {
  start(record, { engine }) {
    const { cfg, airborne, input, pos } = engine
    const { legLen, s, sq, actions } = cfg
    const { target, style = actions.attack?.style ?? 'peck' } = record.opts
    // A copy, so that the aim stays put if the caller changes its vector.
    record.target = target ? new Vector3().copy(target) : null
    record.struck = record.jumped = false
    record.windup = 0.3 * sq
    const away = record.target && distanceTo(engine, record.target)
    // A peck at something out of reach becomes a lunge. With legs of 0.2 the limit is 0.28: a
    // target 0.5 away gets a hop of 0.5 − 0.16 = 0.34, which stops just short of it.
    const lunges = style === 'peck' && away !== null && away > 1.4 * legLen
    // In the air there is nothing to hop from, so any style asked for gives way to the talons.
    record.style = airborne ? 'talons' : lunges ? 'lunge' : style
    const leaps = record.style === 'spur' || record.style === 'lunge'
    if (record.target && leaps) {
      // Heading 0 looks along +z, hence x before z: a target straight along +x gives a quarter
      // turn.
      input.heading = Math.atan2(record.target.x - pos.x, record.target.z - pos.z)
    }
    // The 4 s of a leap are only an upper bound; normally it ends shortly after landing.
    record.dur = record.style === 'peck' ? 0.75 : record.style === 'talons' ? 0.9 : leaps ? 4 : 1.4
    record.hitAt = record.style === 'peck' ? 0.34 : record.style === 'talons' ? 0.45 : -1
    // A lunge hops at once. A spur first threatens, and `update` launches it after the windup.
    if (record.style !== 'lunge') return
    hop(engine, 0.12 * s, away === null ? 1.6 * legLen : clamp(away - 0.8 * legLen, 0.05, 4 * legLen))
    record.jumped = true
  },
  update(record, _dt, { engine }) {
    const { t, style, landedAt } = record
    // −1 keeps this test shut for styles whose blow depends on the hop; a lunge gets its time in
    // `onLand`.
    if (!record.struck && record.hitAt > 0 && t >= record.hitAt) strike(engine, record)
    if (style === 'spur') {
      if (!record.jumped && t >= record.windup) {
        record.jumped = true
        // A bird that has left the ground during the windup can't leap, so the attack ends without
        // a blow.
        if (engine.mode !== 'ground') return true
        leap(engine, record)
      }
      const { to, vy } = engine
      // The spurs hit near the top of the leap, once the climb has slowed to 0.15.
      if (record.jumped && !record.struck && to?.hopOnly && to.air && vy <= 0.15) strike(engine, record)
    }
    const rest = style === 'spur' ? 0.5 : 0.45
    return t >= record.dur || (landedAt !== undefined && t - landedAt > rest)
  },
  onLand(record) {
    if (!record.jumped || record.landedAt !== undefined) return
    record.landedAt = record.t
    // The lunge pecks after touchdown: landing at 0.5 s, it strikes at 0.62 and ends just after
    // 0.95.
    if (record.style === 'lunge') record.hitAt = record.t + 0.12
  },
  apply(pose, w, record, { engine }) {
    if (record.target) {
      pose.look = record.target
      easeField(pose, 'lookW', 1, w)
    }
    if (record.style === 'peck') peck(pose, w, record)
    else if (record.style === 'lunge') lunge(pose, w, record, engine)
    else if (record.style === 'spur') spur(pose, w, record, engine)
    else talons(pose, w, record, engine)
  },
}

/**
 * `vy` is the speed that reaches the tuned height against 0.8 of gravity, and the distance is
 * spread over the time in the air at 0.7 of it. With a height of 0.3, size 1 and gravity 9.8, `vy`
 * is about 2.2 and the flight lasts about 0.63 s, so 0.5 of ground needs a speed of about 0.8.
 */
function leap(engine: BirdEngine, { target }: Attack): void {
  const { legLen, s, actions } = engine.cfg
  const near = 0.9 * legLen
  const distance = target ? clamp(distanceTo(engine, target) - near, 0.03, 3 * legLen) : near
  const vy = Math.sqrt(2 * GRAVITY * 0.8 * (actions.attack?.height ?? 0.3) * s)
  launch(engine, vy, distance / ((2 * vy) / (0.7 * GRAVITY)))
}

function strike(engine: BirdEngine, record: Attack): void {
  const { headPose, legs, cfg, heading } = engine
  const { style, target } = record
  // Set before the event goes out; `update` tests it, so each attack strikes at most once.
  record.struck = true
  const position = new Vector3()
  if (style === 'talons' || style === 'spur') position.copy(legs[0].mtp).lerp(legs[1].mtp, 0.5)
  else position.copy(cfg.billLocal).applyQuaternion(headPose.quaternion).add(headPose.position)
  const direction = new Vector3()
  if (target) direction.copy(target).sub(headPose.position).setY(0).normalize()
  // After normalizing, the squared length is 1 or 0. It is 0 without a target or with one straight
  // above or below the head, and then the blow goes where the bird faces.
  if (direction.lengthSq() < 0.5) forward(heading, direction)
  engine.emit('attackHit', { position, direction, style })
}

function peck(pose: BirdPose, w: number, { t }: Attack): void {
  const back = w * bump(t, 0, 0.2, 0.3)
  // The middle time equals `hitAt` of a peck, so that the head arrives as the blow is emitted;
  // change both together.
  const blow = w * bump(t, 0.24, 0.34, 0.6)
  easeField(pose, 'headUp', 0.02, back)
  easeField(pose, 'neckReach', -0.02, back)
  easeField(pose, 'fwd', 0.035, blow)
  easeField(pose, 'pitch', -0.35, blow)
  easeField(pose, 'neckReach', 0.05, blow)
  easeField(pose, 'headUp', -0.035, blow)
  easeField(pose, 'headPitch', 0.55, blow)
  easeField(pose, 'jaw', 0.35, w * bump(t, 0.18, 0.28, 0.36))
  const spread = w * bump(t, 0.05, 0.3, 0.7)
  easeField(pose, 'wingOpen', 0.35, spread)
  easeField(pose, 'wingElev', 25 * DEG, spread)
  easeField(pose, 'tailFan', 0.6, w * bump(t, 0.05, 0.3, 0.75))
  easeField(pose, 'fluff', 0.5, w * bump(t, 0, 0.2, 0.7))
  easeField(pose, 'headOmega', 1.6, w)
}

function lunge(pose: BirdPose, w: number, { t, landedAt }: Attack, { to }: BirdEngine): void {
  const hops = to?.hopOnly === true
  const since = landedAt === undefined ? 0 : t - landedAt
  // Full during the hop, then gone 0.45 s after landing, which is the rest that `update` grants;
  // halfway, at 0.225 s, half is left.
  const weight =
    w * (hops ? 1 : landedAt === undefined ? smoothstep(0, 0.1, t) : 1 - smoothstep(0, 0.45, since))
  easeField(pose, 'wingOpen', 1, weight)
  easeField(pose, 'wingElev', 30 * DEG, weight)
  easeField(pose, 'tailFan', 0.8, weight)
  easeField(pose, 'neckReach', 0.04, weight)
  easeField(pose, 'headPitch', 0.35, weight)
  easeField(pose, 'flap', hops ? 1 : 0, w)
  if (landedAt === undefined) return
  // Peaks 0.12 s after landing, together with the strike set in `onLand`.
  easeField(pose, 'headPitch', 0.6, w * bump(since, 0, 0.12, 0.3))
  easeField(pose, 'jaw', 0.3, w * bump(since, 0, 0.08, 0.2))
}

/** A cock ruffles its neck, leaps and kicks. */
function spur(
  pose: BirdPose,
  w: number,
  { t, windup, jumped, landedAt }: Attack,
  { to, vy }: BirdEngine,
): void {
  const hops = jumped && to?.hopOnly === true
  const threat = jumped ? 1 : smoothstep(0, windup, t)
  const calm = landedAt === undefined ? 1 : 1 - smoothstep(0, 0.45, t - landedAt)
  easeField(pose, 'fluff', 1, w * calm)
  easeField(pose, 'headUp', -0.03, w * threat * calm * (hops ? 0.3 : 1))
  easeField(pose, 'neckReach', 0.02, w * threat * calm)
  easeField(pose, 'headPitch', 0.25, w * calm)
  easeField(pose, 'tailFan', 0.7, w * calm)
  // `calm` is 1 at touchdown, so the wings begin at the 1 they had in the hop and fold back to
  // 0.25 without a jump.
  easeField(pose, 'wingOpen', hops ? 1 : landedAt === undefined ? 0.25 : 0.25 + 0.75 * calm, w)
  easeField(pose, 'wingElev', 30 * DEG, hops ? w : landedAt === undefined ? 0 : w * calm)
  easeField(pose, 'flap', hops ? 1 : 0, w)
  easeField(pose, 'flapAmp', 0.95, w)
  if (!hops || !to) return
  // The legs shoot out within 0.12 s of leaving the ground and are drawn back as the bird falls:
  // at a `vy` of −0.55 half of the kick is left.
  const kick = w * smoothstep(0.02, 0.12, to.tAir) * (1 - smoothstep(-0.2, -0.9, vy))
  easeField(pose, 'legFree', 1, kick)
  easeField(pose, 'legReach', 1, kick)
  easeField(pose, 'toeCurl', -30 * DEG, kick)
  easeField(pose, 'pitch', 0.45, kick)
}

function talons(pose: BirdPose, w: number, { t }: Attack, { airborne, cfg }: BirdEngine): void {
  const grip = w * bump(t, 0.05, 0.4, 0.85)
  easeField(pose, 'legFree', 1, grip)
  easeField(pose, 'legReach', 1, grip)
  easeField(pose, 'toeCurl', -25 * DEG, grip)
  easeField(pose, 'tailFan', 0.8, grip)
  easeField(pose, 'pitch', 0.5, grip)
  const mantle = cfg.actions.attack?.mantle
  // Only on the ground does the bird mantle; the wings rise as they open, then sink and droop as
  // `covered` grows.
  if (!mantle || airborne) return
  const spread = w * smoothstep(0, 0.25, t)
  const covered = w * smoothstep(0.45, 0.8, t)
  easeField(pose, 'wingOpen', 0.95 * mantle, spread)
  easeField(pose, 'wingElev', 22 * DEG, spread * (1 - covered))
  easeField(pose, 'wingAlpha', -18 * DEG * mantle, spread)
  easeField(pose, 'wingDroop', 0.45 * mantle, covered)
  easeField(pose, 'headUp', -0.03, covered)
  easeField(pose, 'neckReach', 0.02, covered)
  easeField(pose, 'headPitch', 0.5, covered)
  easeField(pose, 'fluff', 0.6, spread)
  easeField(pose, 'jaw', 0.25, spread * (1 - covered))
}
