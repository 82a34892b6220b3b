/*
 * Adds the small movements that go on beside a snake's actions. They are layered onto the pose
 * and, through raiseNeck, onto the engine, while the idle record keeps springs and timers between
 * frames. Only the resting movements take the idle weight; looking and the tail fade by weights of
 * their own.
 */
import { clamp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, approach, CriticalSpring } from '../easing.ts'
import type { SnakeIdle, SnakeLayer } from './action-plan.ts'
import { raiseNeck, type SnakePose } from './pose.ts'

export const newIdle = (): SnakeIdle => ({
  w: 0,
  rise: 0,
  bend: 0,
  next: 3,
  risen: new CriticalSpring(),
  bent: new CriticalSpring(),
  look: { weight: new CriticalSpring(), rise: new CriticalSpring(), bend: new CriticalSpring() },
  tail: 0,
})

/** What a snake does beside its actions: it breathes, raises its head, looks about and carries its rattle. */
export function applyIdle(P: SnakePose, weight: number, dt: number, layer: SnakeLayer): void {
  rest(P, weight, dt, layer)
  lookAround(dt, layer)
  carryTail(P, dt, layer)
}

function rest(P: SnakePose, weight: number, dt: number, { idle, engine }: SnakeLayer): void {
  // The springs sink to 0 unseen, so that the next rest starts from a lowered head. The countdown
  // stands still meanwhile.
  if (weight <= 0.001) {
    idle.risen.step(0, 3, dt)
    idle.bent.step(0, 3, dt)
    return
  }
  const { time, cfg, joints, body, rand, input } = engine
  // Two sines of unrelated rates keep the sway from repeating soon.
  P.headYaw += weight * (0.05 * Math.sin(0.7 * time) + 0.03 * Math.sin(1.9 * time + 1))
  P.headPitch += weight * 0.03 * Math.sin(0.43 * time + 2)
  const breath = weight * cfg.breath.roll * Math.sin(TAU * cfg.breath.rate * time)
  for (let at = 0; at < joints.length; at++) {
    // Breathing shows in the trunk: it fades in behind the neck and out before the tail.
    const share = joints[at].along / body.length
    P.roll[at] += breath * smoothstep(0.1, 0.3, share) * (1 - smoothstep(0.6, 0.85, share))
  }
  idle.next -= dt
  // A new wish comes after 2.5 to 6.5 seconds. In 45 percent of cases the head rises by 0.02 to
  // 0.055 of the total length; otherwise it stays low and bends by 0.3 of the chosen angle.
  if (idle.next <= 0) {
    idle.next = 2.5 + 4 * rand()
    idle.rise = rand() < 0.45 ? 0.02 + 0.035 * rand() : 0
    idle.bend = (rand() - 0.5) * 1.1
  }
  const risen = idle.risen.step(idle.rise * weight, 1.6, dt)
  const bent = idle.bent.step(idle.bend * weight * (idle.rise ? 1 : 0.3), 1.4, dt)
  // Checked after the springs have moved, so they don't jump when the look ends. Meanwhile
  // lookAround raises the neck.
  if (input.look) return
  raiseNeck(engine, risen * body.totalLength, bent, 1.4 * cfg.body.neck * body.totalLength, 1)
}

/**
 * An action that is already stopping, or a posture being left, no longer counts.
 */
const keepsFromLooking = ({ postures, oneshots }: SnakeLayer): boolean => {
  for (const { name, target } of postures)
    if (target > 0 && (name === 'death' || name === 'sleep')) return true
  for (const { name, stopping } of oneshots) {
    if (!stopping && (name === 'strike' || name === 'eat' || name === 'jump')) return true
  }
  return false
}

function lookAround(dt: number, layer: SnakeLayer): void {
  const { engine, idle } = layer
  const { input, joints, segments, speed, body, terrainH, cfg } = engine
  const { totalLength } = body
  const point = keepsFromLooking(layer) ? null : input.look
  let rise = 0
  let bend = 0
  if (point) {
    const { x, z } = joints[0].ground
    // A moving snake turns and rises less toward what it looks at, which leaves the neck to its
    // gait.
    const share = speed > 0.02 ? 0.3 : 1
    const toward = angleDelta(segments[0].yaw, Math.atan2(point.x - x, point.z - z))
    const distance = Math.hypot(point.x - x, point.z - z) / totalLength
    // A point below the ground at the head adds nothing, rather than pulling the head down.
    const above = 0.25 * Math.max(0, point.y - terrainH(x, z))
    const near = 0.04 * totalLength * smoothstep(3, 0.5, distance)
    bend = share * clamp(toward, -1.5, 1.5)
    rise = share * clamp(0.03 * totalLength + above + near, 0.02 * totalLength, 0.14 * totalLength)
  }
  // Stepped without a target too, so the neck sinks back gradually when the look ends.
  const weight = idle.look.weight.step(point ? 1 : 0, 3, dt)
  const risen = idle.look.rise.step(rise, 2.5, dt)
  const bent = idle.look.bend.step(bend, 2.5, dt)
  if (weight <= 0.001) return
  // A sharper bend takes in more of the neck: 1.2 times its length when straight, 2.1 times at 1.5
  // radians.
  raiseNeck(engine, risen, bent, cfg.body.neck * totalLength * (1.2 + 0.6 * Math.abs(bent)), weight)
}

/** A rattle doesn't drag over the ground. */
function carryTail(P: SnakePose, dt: number, { engine, idle, postures }: SnakeLayer): void {
  const { cfg, speed, body, joints } = engine
  // Variants without a tail carry stop here.
  if (!cfg.tailCarry) return
  const moving = postures.length ? 0 : smoothstep(0.003, 0.03, speed / body.pace)
  idle.tail = approach(idle.tail, moving, dt, 1 / 3)
  if (idle.tail <= 0.001) return
  const length = 0.07 * body.totalLength
  // Runs forward from the tip over the last 0.07 of the total length. The lift grows with the
  // square, so halfway along it is a quarter of the tip's, and the tail leaves the ground without
  // a kink.
  for (let at = joints.length - 1; body.length - joints[at].along < length; at--) {
    const share = 1 - (body.length - joints[at].along) / length
    P.lift[at] += idle.tail * cfg.tailCarry * share * share
    joints[at].held += idle.tail * share
  }
}
