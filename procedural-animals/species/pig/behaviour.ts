/*
 * Gives the pig its habits on top of the shared quadruped motion. The update hook runs the timers
 * for grunts, wags and idle acts, adds gait, rooting and head carriage to the pose, and starts
 * one-shots through the layer. The pose hook then works on tail, ears and snout. Both share the
 * pig's own state: update sets curl, wag and sniff, which the later steps draw on. Within update
 * the curl has to be settled before the wag, which is divided by it.
 */
import type { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach, fract, plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadOneShot } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { ONE3, tmpQuatAxisAngle, tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, bonePose, weightOf } from '../../kit/behaviour.ts'
import { actions } from './actions.ts'
import { flopEars } from './ear-flop.ts'
import { pigOf, turnAmount } from './state.ts'
import { curlTail } from './tail-curl.ts'
import { isPiglet, type PigParams } from './variation.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures, oneshots } = layer
  const piglet = isPiglet(engine.params as PigParams)
  const pig = pigOf(engine)
  const dead = weightOf(postures, 'death') > 0
  const lies = isLying(layer)
  const feeds = isFeeding(oneshots)

  pig.fear = Math.max(0, pig.fear - dt)
  // The order sets the priority: death beats fear, and fear beats lying down. A resting piglet
  // keeps most of its curl, a resting adult none.
  const curl = dead ? 0.1 : pig.fear > 0 ? 0 : lies ? (piglet ? 0.7 : 0) : 1
  pig.curl = approach(pig.curl, curl, dt, curl > pig.curl ? 1 / 1.5 : 1 / 3)
  wagTail(engine, pose, dt, feeds, !lies && !dead)
  rollAlong(engine, pose, piglet)
  if (piglet) raiseHead(pose, layer, dead)

  // Feeding runs the clock 1.6 times as fast, so a wait of 8 s takes 5 s.
  pig.nextGrunt -= dt * (feeds ? 1.6 : 1)
  const mayGrunt = !dead && weightOf(postures, 'sleep') <= 0.5 && weightOf(oneshots, 'grunt') === 0
  // The clock runs on below zero while grunting is barred, so an overdue grunt comes as soon as it
  // is allowed again.
  if (pig.nextGrunt <= 0 && mayGrunt) {
    pig.nextGrunt = 3 + 9 * engine.rand()
    void layer.play('grunt')
  }
  rootAbout(pose, dt, layer)
  const turning = engine.input.follow ? 0 : turnAmount(engine)
  lookAhead(pose, layer, turning)
  // The time to the next idle act counts down just while this holds. Otherwise it is paused, not
  // reset.
  const idle = layer.idle.w > 0.9 && !postures.length && !isBusy(oneshots) && turning < 0.05
  if (idle) idleAbout(layer, dt, piglet)
  // Strong sniffing ebbs away to a resting level rather than to zero. From 1 it takes about 0.7 s
  // to reach the idle 0.35.
  pig.sniff = Math.max(pig.sniff * Math.exp(-1.5 * dt), idle ? 0.35 : 0.15)
}

function isLying({ postures }: QuadLayer): boolean {
  for (const { name, target } of postures) {
    // Goes by the target, not the weight, so a pig that is getting up no longer counts as lying.
    if (target > 0 && (name === 'lie' || name === 'sleep' || name === 'wallow')) return true
  }
  return false
}

const isFeeding = (oneshots: readonly QuadOneShot[]): boolean =>
  weightOf(oneshots, 'eat') > 0 || weightOf(oneshots, 'root') > 0 || weightOf(oneshots, 'drink') > 0

/** A grunt doesn't keep it from anything. */
function isBusy(oneshots: readonly QuadOneShot[]): boolean {
  // A move that is already stopping doesn't count either, even if it still has weight.
  for (const { name, stopping } of oneshots) if (!stopping && name !== 'grunt') return true
  return false
}

const WAG_S = 2.4

/** The engine wags the part of the tail that hangs, the curl itself is wagged as the tail is posed. */
function wagTail(engine: QuadrupedEngine, pose: QuadPose, dt: number, feeds: boolean, may: boolean): void {
  const pig = pigOf(engine)
  const { rand } = engine
  pig.nextWag -= dt
  if (pig.nextWag <= 0) {
    pig.nextWag = feeds ? 1.5 + 3 * rand() : 4 + 8 * rand()
    // The clock is set anew even when wagging is barred, so a wag missed while lying isn't made up
    // for later.
    if (may) {
      pig.wagAge = 0
      pig.wagSize = (feeds ? 0.8 : 0.5) + 0.3 * rand()
    }
  }
  pig.wagAge += dt
  // One swell and ebb over 2.4 s. Beyond that the clamp holds the sine at its end, practically
  // zero, until the next wag resets the age.
  const wags = Math.sin(Math.PI * clamp(pig.wagAge / WAG_S, 0, 1)) * pig.wagSize
  // The wag is shared out by curl: at a size of 0.6 and a curl of 0.75, the curled part gets 0.45
  // and the hanging part 0.15.
  pig.wag = wags * pig.curl
  pig.wagPhase += 3.2 * TAU * dt
  if (wags > 0.001) pose.tailWag = Math.max(pose.tailWag, wags * (1 - pig.curl))
}

/** Short legs make it roll from side to side. Piglets bounce as they trot. */
function rollAlong({ speed, cfg, phase, gait }: QuadrupedEngine, pose: QuadPose, piglet: boolean): void {
  const pace = speed / cfg.sq
  // Fades in from a slow walk and out again at high pace. Scaling by gaitW also quiets it where
  // another move holds the gait back, as the attack does.
  const moves = plateau(pace, 0.1, 0.5, 3, 4) * pose.gaitW
  if (moves <= 0.001) return
  const trots = smoothstep(1.3, 1.9, pace)
  const stride = TAU * (phase - gait.off[2])
  const sway = Math.sin(stride) * moves
  pose.roll += lerp(0.045, 0.03, trots) * (piglet ? 0.7 : 1) * sway
  pose.side += (0.006 / cfg.unit) * sway
  // The doubled angle dips the head twice per stride. The last factor removes the nod as the walk
  // turns into a trot.
  pose.headRaise -= (0.018 / cfg.unit) * moves * (0.5 + 0.5 * Math.cos(2 * stride)) * (1 - trots)
  if (piglet) pose.lift += 0.012 * cfg.s * Math.sin(2 * stride) ** 2 * moves * trots
}

/** Piglets look up while nothing else wants their head. */
function raiseHead(pose: QuadPose, { engine, oneshots, postures }: QuadLayer, dead: boolean): void {
  // The strongest claim on the head counts, not the sum, so 1 - busy stays between 0 and 1 for
  // weights in that range.
  let busy = dead ? 1 : 0
  for (const { name, w } of oneshots) {
    if (name === 'eat' || name === 'root' || name === 'drink') busy = Math.max(busy, w)
  }
  for (const { w } of postures) busy = Math.max(busy, w)
  pose.headPitch -= 0.26 * (1 - busy)
  pose.headRaise += (0.025 / engine.cfg.unit) * (1 - busy)
}

/** Its snout pushes into the soil and flips it up. */
function rootAbout(pose: QuadPose, dt: number, { engine, oneshots }: QuadLayer): void {
  // The weight of root is used when that of eat is zero; the two are not added.
  const roots = smoothstep(0, 1, weightOf(oneshots, 'eat') || weightOf(oneshots, 'root'))
  if (!roots) return
  const pig = pigOf(engine)
  const { cfg, heading } = engine
  // 1.6 cycles a second make each one 0.625 s. The push leads, the flip sets in at 40% as the push
  // is about to let go, and the last 5% is still.
  pig.rootPhase += 1.6 * dt
  const cycle = fract(pig.rootPhase)
  const pushes = plateau(cycle, 0, 0.35, 0.45, 0.75)
  const flips = plateau(cycle, 0.4, 0.6, 0.7, 0.95)
  pose.headPos.addScaledVector(engine.forward(heading, tmpVec()), 0.04 * cfg.s * pushes * roots)
  pose.headPos.y += (0.035 * flips - 0.012 * pushes) * cfg.s * roots
  pose.headPitch += (0.12 * pushes - 0.18 * flips) * roots
  // Its slower rhythm, one sweep in about 2.7 pushes, keeps successive pushes from landing on the
  // same spot.
  pose.headYaw += 0.12 * Math.sin(0.37 * TAU * pig.rootPhase) * roots
  pose.fwd += (0.015 / cfg.unit) * pushes * roots
  easeField(pose, 'jaw', 0.03 + 0.05 * flips, roots)
  pig.sniff = Math.max(pig.sniff, roots)
}

/** While it turns it doesn't look around out of boredom. */
function lookAhead(pose: QuadPose, { engine, idle }: QuadLayer, turning: number): void {
  // Compares by identity: a look that an attack or other move has put into the pose is left alone,
  // and so is one asked for through the input.
  if (turning <= 0.001 || engine.input.look || idle.w <= 0.001 || pose.look !== idle.look) return
  pose.lookW *= 1 - turning
  if (turning <= 0.5) return
  // In a sharper turn the idle look is dropped altogether, and lookT is raised to at least 1.2 so
  // that a new one doesn't follow at once.
  idle.hasLook = false
  idle.lookT = Math.max(idle.lookT, 1.2)
}

function idleAbout(layer: QuadLayer, dt: number, piglet: boolean): void {
  const { engine } = layer
  const pig = pigOf(engine)
  pig.nextAct -= dt
  if (pig.nextAct > 0) return
  pig.nextAct = 6 + 10 * engine.rand()
  // A piglet frolics in 45% of cases, an adult always sniffs.
  void layer.play(piglet && engine.rand() < 0.45 ? 'frolic' : 'sniff')
}

function pose(engine: QuadrupedEngine, dt: number): void {
  curlTail(engine)
  // From lod 2 upwards the tail is still posed, but ears and snout are left out.
  if (engine.lod >= 2) return
  flopEars(engine, dt)
  twitchSnout(engine, dt)
}

function twitchSnout(engine: QuadrupedEngine, dt: number): void {
  const { bone, P, cfg } = engine
  const pig = pigOf(engine)
  // The phase moves on even when the snout is held still below. It runs at 2.5 cycles a second
  // without sniffing and at 6 with full sniffing.
  pig.twitchPhase += dt * TAU * (2.5 + 3.5 * pig.sniff)
  const awake = pig.sniff * (1 - P.eyelid)
  if (awake < 0.001) return
  // Cutting off the negative half gives a short lift and then a pause, where a plain sine would
  // bob without rest.
  const lifts = Math.max(0, Math.sin(pig.twitchPhase)) ** 2 * awake
  const rolls = Math.sin(0.43 * pig.twitchPhase + 1.3) * awake
  const [across, along, third]: Vector3[] = [
    boneAxis(bone.snout, 0),
    boneAxis(bone.snout, 1),
    boneAxis(bone.snout, 2),
  ]
  const { position, rotation } = bonePose(bone.snout)
  position.addScaledVector(along, -0.003 * lifts * cfg.s)
  rotation
    .premultiply(tmpQuatAxisAngle(third, 0.06 * rolls))
    .premultiply(tmpQuatAxisAngle(across, -0.12 * lifts))
  // Written straight to the world matrix, so it has to come after the bone has been placed for
  // this frame.
  bone.snout.matrixWorld.compose(position, rotation, ONE3)
}

export const hooks: QuadHooks = { update, pose, actions }
