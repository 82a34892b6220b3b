/*
 * Moves the whole posed fish up or down so that its skin clears the ground and, unless it is
 * breaching, stays below the surface. `deepest` measures the bones' boxes against both and returns
 * two depths in a shared object, which the next call overwrites. `keepInWater` makes one lift of
 * them and carries it into the height and the vertical speed. It reads bone matrices, so the pose
 * must be finished first.
 */
import { clamp, lerp } from '../../scalar.ts'
import type { SwimmerEngine } from './state.ts'
import { surfaceAt } from './water.ts'

/** Lifts the body out of the ground, or presses it below the surface. */
export function keepInWater(engine: SwimmerEngine): void {
  if (engine.lod >= 2 && engine.frame % 2 === 1) {
    if (engine.lift) shift(engine, engine.lift)
    return
  }
  const { P, pos, air, beached } = engine
  // An infinite surface makes `out` minus infinity, so nothing presses the fish down.
  const surface = air || beached ? Infinity : surfaceAt(engine, pos.x, pos.z)
  const { sunk, out } = deepest(engine, surface)
  engine.lift = sunk
  // The ground wins: the fish is pressed down only by the room beneath it. If it is 0.05 out of
  // the water with 0.02 to spare below, it moves down by 0.02.
  if (sunk <= 0) engine.lift = out > 0 && P.breach <= 0 && P.surfaceOK <= 0 ? -Math.min(out, -sunk) : 0
  if (!engine.lift) return
  shift(engine, engine.lift)
  pos.y += engine.lift
  engine.vy = engine.lift > 0 ? Math.max(0, engine.vy) : Math.min(0, engine.vy)
}

function shift({ sk, body }: SwimmerEngine, height: number): void {
  // Element 13 of a three.js matrix is its shift along y.
  for (const { matrixWorld } of sk.bones) matrixWorld.elements[13] += height
  for (const point of body.world) point.y += height
}

const extremes = { sunk: 0, out: 0 }

/** How far the skin is in the ground at most (below 0: above it), and how far out of the water. */
function deepest(engine: SwimmerEngine, surface: number): typeof extremes {
  const { cfg, sk, body, ground, pos, lod, measures } = engine
  const { boxes, trunk } = measures
  const margin = 0.002 * cfg.length
  const tail = body.world[cfg.chain.length]
  const snout = body.world[cfg.chain.length + 1]
  const groundAtTail = ground(tail.x, tail.z)
  const groundAtSnout = ground(snout.x, snout.z)
  const groundHere = ground(pos.x, pos.z)
  const alongX = snout.x - tail.x
  const alongZ = snout.z - tail.z
  // A fish that stands upright has no extent here, and 1 avoids dividing by zero.
  const along2 = alongX * alongX + alongZ * alongZ || 1

  extremes.sunk = extremes.out = -Infinity
  for (let bone = 0; bone < sk.bones.length; bone++) {
    const box = 6 * bone
    if (!boxes[box + 1] && !boxes[box + 5]) continue
    const e = sk.bones[bone].matrixWorld.elements
    const cx = boxes[box]
    const cy = boxes[box + 2]
    const cz = boxes[box + 4]
    const x = e[0] * cx + e[4] * cy + e[8] * cz + e[12]
    const y = e[1] * cx + e[5] * cy + e[9] * cz + e[13]
    const z = e[2] * cx + e[6] * cy + e[10] * cz + e[14]
    const acrossY = boxes[box + 1] * e[1]
    const upY = boxes[box + 5] * e[9]
    // Spine, tail and head are round; fins and gill covers are flat.
    const round = trunk[bone] === 1
    // Half the box's height in the world. With 0.03 across and 0.04 up, a round part reaches 0.05,
    // as an ellipse does, and a flat one 0.07, out to its corner.
    const half =
      Math.abs(boxes[box + 3] * e[5]) +
      (round ? Math.sqrt(acrossY * acrossY + upY * upY) : Math.abs(acrossY) + Math.abs(upY))
    let floor: number
    if (lod === 0 && !round) floor = ground(x, z)
    else {
      const t = clamp(((x - tail.x) * alongX + (z - tail.z) * alongZ) / along2, 0, 1)
      // Saves a ground query per bone by blending three samples; at `t` = 0.75 it is midway
      // between the ground at the centre and at the snout.
      floor = t < 0.5 ? lerp(groundAtTail, groundHere, 2 * t) : lerp(groundHere, groundAtSnout, 2 * t - 1)
    }
    extremes.sunk = Math.max(extremes.sunk, floor + margin - (y - half))
    extremes.out = Math.max(extremes.out, y + half - (surface - margin))
  }
  return extremes
}
