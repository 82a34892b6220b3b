import { Quaternion, Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import type { QuadrupedEngine } from './state.ts'

/** Points of a part of the head that stay out of the ground, and how far the part is turned for that. */
export interface Clearing {
  points: readonly ClearPoint[]
  turn: { angle: number; rate: number }
  /** Radians per second squared; without it the turn starts at full speed. */
  acceleration?: number
}

export interface ClearPoint {
  /** At rest, from the joint about which the part turns. */
  at: Vector3
  /** Metres that it keeps above the ground. */
  above: number
}

export const newClearing = (points: readonly ClearPoint[]): Clearing => ({
  points,
  turn: { angle: 0, rate: 0 },
})

/** The turns at which a point is high enough: up to `half` around `centre`. A negative `half`: none is. */
interface Arc {
  offset: Vector3
  /** From the pivot. */
  lowest: number
  missing: number
  centre: number
  half: number
}
const arcs = Array.from({ length: 14 }, (): Arc => ({
  offset: new Vector3(),
  lowest: 0,
  missing: 0,
  centre: 0,
  half: 0,
}))
const probe = new Vector3()
const turned = new Quaternion()

/** Whether something that reaches this far from `point` may touch the ground. */
export function isLow({ cfg, pos, terrainH }: QuadrupedEngine, point: Vector3, reach: number): boolean {
  if (point.y - pos.y >= reach + 0.5 * cfg.legLen) return false
  return point.y - terrainH(point.x, point.z) < reach + 0.02 * cfg.k
}

/** Turns a part further about `axis` until its points are out of the ground, and back once they can be. */
export function turnOut(
  engine: QuadrupedEngine,
  { points, turn, acceleration }: Clearing,
  pivot: Vector3,
  rotation: Quaternion,
  axis: Vector3,
): void {
  const { cfg, frameDt, terrainH } = engine
  let worst = arcs[0]
  for (let at = 0; at < points.length; at++) {
    const arc = arcs[at]
    arc.offset.copy(points[at].at).applyQuaternion(rotation)
    probe.copy(arc.offset)
    // One point alone would hunt on a slope: there the ground rises as it turns.
    if (points.length > 1 && turn.angle !== 0) probe.applyAxisAngle(axis, turn.angle)
    arc.lowest = terrainH(pivot.x + probe.x, pivot.z + probe.z) + points[at].above - pivot.y
    arc.missing = arc.lowest - arc.offset.y
    if (arc.missing > worst.missing) worst = arc
  }
  if (worst.missing <= 0 && turn.angle === 0) {
    turn.rate = 0
    return
  }
  for (let at = 0; at < points.length; at++) measureArc(arcs[at], axis)

  const back = 4 * frameDt
  const relaxed = turn.angle - clamp(turn.angle, -back, back)
  if (worst.missing <= 0 && allClear(points.length, relaxed)) {
    turn.rate = (relaxed - turn.angle) / frameDt
    turn.angle = relaxed
  } else {
    const wanted = clamp(clearAngle(points.length, turn.angle, worst), -FARTHEST, FARTHEST)
    const toGo = wanted - turn.angle
    const fastest = 30 / cfg.sk
    if (acceleration) {
      const harder = acceleration / cfg.sk
      const inTime = Math.min(fastest, Math.sqrt(2 * harder * Math.abs(toGo)), Math.abs(toGo) / frameDt)
      const change = harder * frameDt
      turn.rate = clamp(Math.sign(toGo) * inTime, turn.rate - change, turn.rate + change)
    } else turn.rate = clamp(toGo / frameDt, -fastest, fastest)
    turn.angle += turn.rate * frameDt
  }
  if (turn.angle !== 0) rotation.premultiply(turned.setFromAxisAngle(axis, turn.angle))
}

/** A point that turns about the axis rises and falls like a cosine. */
function measureArc(arc: Arc, axis: Vector3): void {
  const { offset } = arc
  const fixed = axis.y * axis.dot(offset)
  const up = offset.y - fixed
  const aside = axis.z * offset.x - axis.x * offset.z
  const swing = Math.hypot(up, aside)
  const needed = (arc.lowest - fixed) / swing
  arc.centre = Math.atan2(aside, up)
  arc.half = swing < 1e-6 || needed <= -1 ? Infinity : needed >= 1 ? -1 : Math.acos(needed)
}

function allClear(count: number, angle: number): boolean {
  for (let at = 0; at < count; at++) {
    if (Math.abs(angleDelta(arcs[at].centre, angle)) > arcs[at].half + 1e-9) return false
  }
  return true
}

/** No part turns over: a head that rolled on its crown would have its cheeks out of the ground, too. */
const FARTHEST = Math.PI / 2

/** The nearest angle that clears all points, or the one that is best for the worst of them. */
function clearAngle(count: number, now: number, worst: Arc): number {
  let nearest = NaN
  let least = Infinity
  for (let at = 0; at < count; at++) {
    const { centre, half } = arcs[at]
    if (half < 0 || half === Infinity) continue
    for (let side = -1; side <= 1; side += 2) {
      const end = angleDelta(0, centre + side * half)
      const away = Math.abs(angleDelta(now, end))
      if (Math.abs(end) > FARTHEST || away >= least || !allClear(count, end)) continue
      nearest = end
      least = away
    }
  }
  if (least < Infinity) return nearest
  if (worst.missing <= 0) return now
  if (worst.half < 0) return worst.centre
  const low = worst.centre - worst.half
  const high = worst.centre + worst.half
  return Math.abs(angleDelta(now, low)) < Math.abs(angleDelta(now, high)) ? low : high
}
