import { Vector3 } from 'three'
import type { SwimmerEngine } from './state.ts'

const axis = new Vector3()
const up = new Vector3()
/** How far each point of the chain must be lifted, before and after it is smoothed. */
let lifts = new Float64Array(0)
let smoothed = new Float64Array(0)

/** Lays the underside of the body along the ground, by a weight. */
export function layOnGround(engine: SwimmerEngine, weight: number): void {
  const { world } = engine.body
  if (lifts.length < world.length) {
    lifts = new Float64Array(world.length)
    smoothed = new Float64Array(world.length)
  }
  for (let at = 0; at < world.length; at++) lifts[at] = liftToRest(engine, at)
  const tail = world.length - 2
  const snout = world.length - 1
  for (let pass = 0; pass < 3; pass++) {
    for (let at = 0; at <= tail; at++) {
      const before = lifts[at === 0 ? snout : at - 1]
      const after = lifts[Math.min(at + 1, tail)]
      smoothed[at] = 0.25 * before + 0.5 * lifts[at] + 0.25 * after
    }
    smoothed[snout] = 0.5 * lifts[snout] + 0.5 * lifts[0]
    lifts.set(smoothed)
  }
  for (let at = 0; at < world.length; at++) world[at].y += lifts[at] * weight
}

/** How far a point of the chain is from lying where the skin around it touches the ground. */
function liftToRest({ cfg, body, sk, measures, ground }: SwimmerEngine, at: number): number {
  const { world, sides } = body
  const bones = cfg.chain.length
  const isSnout = at === bones + 1
  const bone = Math.min(bones - 1, at)
  const side = sides[isSnout ? bones : bone]
  if (isSnout) axis.subVectors(world[at], world[0]).normalize()
  else axis.subVectors(world[Math.min(bones, at + 1)], world[bone]).normalize()
  up.crossVectors(side, axis)
  const box = 6 * sk.index[isSnout ? 'head' : cfg.chain[bone]]
  const { boxes } = measures
  const half = Math.sqrt((boxes[box + 1] * side.y) ** 2 + (boxes[box + 5] * up.y) ** 2)
  const reach = half - (boxes[box] * side.y + boxes[box + 4] * up.y)
  const { x, y, z } = world[at]
  return ground(x, z) + reach + 0.004 * cfg.length - y
}
