import { Vector3 } from 'three'
import { clamp, TAU } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { bodyToWorld } from '../surroundings.ts'
import type { SnakeEngine } from './state.ts'

const head = new Vector3()
const behind = new Vector3()
const goal = new Vector3()

/** Where the head would go on along its path. */
export function pathHeading({ trail, body }: SnakeEngine, back = 0.04 * body.totalLength): number {
  trail.sample(trail.end, head)
  trail.sample(trail.end - back, behind)
  return Math.atan2(head.x - behind.x, head.z - behind.z)
}

/** The next way starts where the head lies, and in its direction. */
export function setOut(engine: SnakeEngine): void {
  const { trail, wave, leader, pos } = engine
  engine.heading = pathHeading(engine)
  engine.yawRate = 0
  trail.sample(trail.end, pos)
  leader.place.copy(pos)
  leader.on = false
  wave.amplitude.reset(0)
  wave.phase = 0
  engine.setOut = false
}

/** Leads the head after a point that swings from side to side of the way, which has come `advance` metres. */
export function weave(engine: SnakeEngine, advance: number): void {
  const { gait, body, wave, leader, pos, heading } = engine
  const { totalLength, size } = body
  if (advance > 0) {
    // It settles by the way that it comes, not by time.
    const settling = (1.6 * TAU) / Math.max(0.05, wave.length.x)
    wave.amplitude.step(gait.amp * totalLength, settling, advance)
    wave.length.step(gait.wave * totalLength, settling, advance)
    wave.phase += (TAU * advance) / wave.length.x
  }
  bodyToWorld(wave.amplitude.x * Math.sin(wave.phase), 0, 0, heading, pos, goal)
  if (!leader.on) {
    leader.on = true
    leader.heading = pathHeading(engine)
    leader.curvature = 0
    leader.goalX = goal.x
    leader.goalZ = goal.z
  }
  const movedX = goal.x - leader.goalX
  const movedZ = goal.z - leader.goalZ
  leader.goalX = goal.x
  leader.goalZ = goal.z
  const moved = Math.hypot(movedX, movedZ)
  const goalHeading = moved > 1e-7 ? Math.atan2(movedX, movedZ) : leader.heading

  const sin = Math.sin(leader.heading)
  const cos = Math.cos(leader.heading)
  const toGoalX = goal.x - leader.place.x
  const toGoalZ = goal.z - leader.place.z
  const aside = toGoalX * cos - toGoalZ * sin
  const ahead = toGoalX * sin + toGoalZ * cos
  const wanted = goalHeading + clamp(aside / (0.05 * totalLength), -0.7, 0.7)
  const along = moved * clamp(Math.cos(angleDelta(leader.heading, goalHeading)), 0.25, 1)
  const distance = along + 0.12 * clamp(ahead, -0.03 * totalLength, 0.06 * totalLength)
  if (distance > 0) pursue(engine, wanted, distance)

  const { place } = leader
  place.y = engine.terrainH(place.x, place.z)
  engine.trail.lead(place.x, place.y, place.z, 0.005 * size)
}

/** Moves the leader toward a heading. Its curve tightens little by little, and only as far as a body can bend. */
function pursue({ leader, body }: SnakeEngine, wanted: number, distance: number): void {
  const { totalLength, size } = body
  const tightest = 1 / (0.036 * totalLength)
  const tightening = tightest / (0.035 * totalLength)
  const steps = Math.ceil(distance / (0.004 * size))
  const step = distance / steps
  for (let at = 0; at < steps; at++) {
    const off = angleDelta(leader.heading, wanted)
    const curvature = tightest * Math.tanh(off / (0.03 * totalLength * tightest))
    leader.curvature += clamp(curvature - leader.curvature, -tightening * step, tightening * step)
    leader.heading += leader.curvature * step
    leader.place.x += step * Math.sin(leader.heading)
    leader.place.z += step * Math.cos(leader.heading)
  }
}
