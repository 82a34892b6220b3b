/*
 * Adds the rat's own habits to the shared quadruped motion. Each `update` adjusts the pose for the
 * head's carriage, sets how it sniffs and scans, steers a scurry, holds a freeze and picks idle
 * acts. These steps talk to each other through the state from `ratOf`: bouts are chosen first,
 * then toned down by what the animal is doing, and a scurry that ends starts a freeze. The `pose`
 * hook then shows the sniffing at the finer levels of detail.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { isBusy, isIdleActDue, playIdly, weightOf } from '../../kit/behaviour.ts'
import { isUpToRun } from '../../kit/habits.ts'
import { actions, looksUp } from './actions.ts'
import { poseSniffing } from './sniffing.ts'
import { ratOf, type Scurry } from './state.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const rat = ratOf(engine)
  // 0 up to 0.4, 1 from 1.3, and half at 0.85, then scaled by the weight of the gait.
  const runs = smoothstep(0.4, 1.3, engine.speed / engine.cfg.sq) * pose.gaitW
  carryHead(pose, layer, runs)
  chooseSniffing(engine, dt)
  sniffAsItActs(pose, layer, runs)
  scanAround(pose, layer, dt)
  // Steered before the freeze, so a freeze that the run's end sets begins in the same frame.
  // Clearing it also ends the scurry action.
  if (rat.scurry && !steerScurry(engine, rat.scurry, dt)) rat.scurry = null
  if (rat.freeze > 0) freeze(pose, engine, dt)
  // Stricter than the limits of 1 and 0.03 at which the act lets go, so a point near the edge
  // doesn't make it rise and drop over and over.
  if (layer.idle.w > 0.9 && !isBusy(layer) && looksUp(engine, 1.2, 0.06)) {
    void layer.play('rear', { loop: true, follow: true })
  }
  idleAbout(layer, dt)
}

/** Stretched and low in a run. Asleep or dead it rests on its cheek. */
function carryHead(pose: QuadPose, { engine, postures }: QuadLayer, runs: number): void {
  const { unit, s } = engine.cfg
  const dead = weightOf(postures, 'death')
  const asleep = weightOf(postures, 'sleep')
  if (pose.headW > 0) pose.headPos.y += (0.01 * dead + 0.008 * asleep) * s
  pose.headPitch -= 0.25 * asleep + 0.1 * runs
  pose.lift += (0.0015 * dead) / unit
  pose.dropF += 0.14 * runs
  pose.dropH += 0.1 * runs
  pose.neckReach += (0.004 * runs) / unit
  pose.headRaise -= (0.003 * runs) / unit
}

/** In bouts, with pauses. */
function chooseSniffing(engine: QuadrupedEngine, dt: number): void {
  const { rand } = engine
  const { sniff, whisk } = ratOf(engine)
  sniff.next -= dt
  if (sniff.next > 0) return
  // A new choice comes every 0.6 to 2.4 seconds. One in four is a pause, which still leaves a
  // faint sniff of 0.15.
  sniff.next = 0.6 + 1.8 * rand()
  const pauses = rand() < 0.25
  sniff.bout = pauses ? 0.15 : 0.7 + 0.4 * rand()
  sniff.wantedRate = 6 + 3 * rand()
  whisk.bout = pauses ? 0.08 : 0.35 + 0.25 * rand()
}

function sniffKeenly(engine: QuadrupedEngine, rate: number, seconds: number): void {
  const { sniff, whisk } = ratOf(engine)
  sniff.bout = 1.2
  sniff.wantedRate = rate
  whisk.bout = 0.6
  // Puts off the next random choice, which would otherwise overwrite this bout before its time.
  sniff.next = seconds
}

/** What else it does leaves less of it, and lays the whiskers back. */
function sniffAsItActs(pose: QuadPose, { engine, oneshots, postures }: QuadLayer, runs: number): void {
  const { sniff, whisk, freeze: frozenFor } = ratOf(engine)
  const feeds = Math.max(weightOf(oneshots, 'eat'), weightOf(oneshots, 'drink'))
  const grooms = weightOf(oneshots, 'groom')
  const fights = Math.max(weightOf(oneshots, 'attack'), weightOf(oneshots, 'box'))
  const rests = Math.max(weightOf(postures, 'sleep'), weightOf(postures, 'death'), weightOf(postures, 'lie'))
  // The strongest claim counts, not the sum, so it doesn't pass 1 when acts overlap. Fully at rest
  // it is 0.8, which leaves 0.2 of the whisking and 0.32 of the sniffing.
  const occupied = Math.max(feeds, grooms, fights, 0.8 * rests, clamp(pose.eyelid, 0, 1))
  const frozen = smoothstep(0, 0.15, frozenFor)
  whisk.wantedStrength = whisk.bout * (1 - occupied) * (1 - 0.6 * runs) * (1 - frozen)
  whisk.fan = 0.12 + 0.18 * runs - 0.45 * feeds - 0.45 * grooms - 0.5 * fights - 0.3 * rests
  sniff.wantedStrength = sniff.bout * (1 - 0.85 * occupied) * (1 - 0.8 * frozen)
}

/** Swings its head about for a scent. */
function scanAround(pose: QuadPose, layer: QuadLayer, dt: number): void {
  const { engine, idle } = layer
  const { scan, sniff } = ratOf(engine)
  scan.weight = approach(scan.weight, scan.on && !isBusy(layer) ? idle.w : 0, dt, 1 / 3)
  if (scan.weight <= 0.01) return
  scan.phase += 0.6 * dt
  // The swings run at 1, 1.7 and 3.1 times one phase, uneven enough that the search doesn't look
  // like a plain to and fro.
  const swing = (cycles: number) => Math.sin(TAU * cycles * scan.phase)
  easeField(pose, 'headYaw', 0.45 * swing(1) + 0.1 * swing(3.1), scan.weight)
  easeField(pose, 'headPitch', 0.2 + 0.12 * swing(1.7), scan.weight)
  const bob = 0.0015 * Math.sin(sniff.phase) * sniff.wantedStrength
  pose.headRaise += (bob * scan.weight) / engine.cfg.unit
}

/** Longest run and longest wait for its end, in seconds. */
const LONGEST_SCURRY_S = 4
const LONGEST_STOP_S = 2

/** Steers it for a frame; false once it is over. */
function steerScurry(engine: QuadrupedEngine, scurry: Scurry, dt: number): boolean {
  const { cfg, speed, rand } = engine
  if (engine.actionsLayer.dead()) return false
  // Until it is able to run, it waits without using up its time or distance.
  if (!isUpToRun(engine)) return true
  scurry.t += dt
  if (scurry.stopsAt === null) {
    engine.wantSpeed = scurry.speed * cfg.sq
    engine.wantHeading = scurry.heading
    // Counts the ground really covered, so a blocked rat doesn't get there by distance; the time
    // limit ends its run instead.
    scurry.ran += speed * dt
    if (scurry.ran < scurry.distance && scurry.t <= LONGEST_SCURRY_S) return true
    // Falls through, so the braking starts in this same frame.
    scurry.stopsAt = scurry.t
  }
  engine.wantSpeed = 0
  if (speed < 0.05 * cfg.sq) {
    const rat = ratOf(engine)
    // Both last the same 0.5 to 1.3 seconds, so no new sniffing bout is chosen while it is frozen.
    rat.freeze = rat.sniff.next = 0.5 + 0.8 * rand()
    return false
  }
  // If it can't come to a halt within the limit, the scurry ends without a freeze.
  return scurry.t - scurry.stopsAt <= LONGEST_STOP_S
}

/** Keeps still and listens, then sniffs all the more. */
function freeze(pose: QuadPose, engine: QuadrupedEngine, dt: number): void {
  const rat = ratOf(engine)
  rat.freeze -= dt
  // Full until the last 0.15 seconds, over which the hold eases off.
  const frozen = smoothstep(0, 0.15, rat.freeze) * pose.gaitW
  easeField(pose, 'breathRate', 2.5, frozen)
  easeField(pose, 'earFlat', -0.1, frozen)
  easeField(pose, 'lookW', 0, frozen)
  if (rat.freeze <= 0) sniffKeenly(engine, 9, 1.2)
}

function idleAbout(layer: QuadLayer, dt: number): void {
  const { engine } = layer
  const rat = ratOf(engine)
  if (isBusy(layer)) rat.scan.on = false
  if (!isIdleActDue(layer, rat, dt, 2.5)) return
  rat.nextAct = 4 + 6 * engine.rand()
  // One draw decides it all: 28 in 100 groom, 22 rear, 35 scan for a scent, and 15 do nothing
  // until the next act is due in 4 to 10 seconds.
  const choice = engine.rand()
  rat.scan.on = choice >= 0.5 && choice < 0.85
  if (choice < 0.28) playIdly(layer, 'groom')
  else if (choice < 0.5) playIdly(layer, 'rear')
  else if (rat.scan.on) sniffKeenly(engine, 8.5, 2.5)
}

function pose(engine: QuadrupedEngine, dt: number): void {
  if (engine.lod < 2) poseSniffing(engine, dt)
}

export const hooks: QuadHooks = { update, pose, actions }
