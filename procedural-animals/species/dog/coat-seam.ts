/*
 * Smooths fur length and tint across the join of neck and head. It first collects the furred
 * vertices around the seam in a grid, then works out a weighted mean for those within REACH, and
 * only then writes. Bare vertices neither give nor receive.
 */
import { CellGrid } from '../../core/cell-grid.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vectorAt, vSub } from '../../core/vec.ts'
import { isFur } from '../../kit/carnivore-coat.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import { towardHead } from './regions.ts'

/** Metres over which fur and colour even out. */
const SPREAD = 0.013
/** How far from the seam they do, and how far they are looked at. */
const REACH = 0.06
/**
 * Must be at least REACH plus the averaging radius, 0.06 + 2 * 0.013 = 0.086, or vertices at the
 * rim would miss some neighbours.
 */
const AROUND = 0.09

/** Evens out fur and colour where the neck's mesh meets the head's. */
export function blendSeamFur({ pos, nV }: CoatContext, arrays: CoatArrays): void {
  const { furLen, tint } = arrays
  const grid = new CellGrid<number>(2 * SPREAD)
  const near: number[] = []
  for (let vertex = 0; vertex < nV; vertex++) {
    const point = vectorAt(pos, vertex)
    const away = Math.abs(towardHead(...point))
    if (away > AROUND || !isFur(arrays, vertex)) continue
    grid.add(vertex, ...point)
    if (away < REACH) near.push(vertex)
  }
  // All means are taken before anything is written; otherwise later vertices would average values
  // already blended.
  const means = near.map((vertex) => {
    const point = vectorAt(pos, vertex)
    const mean = [0, 0, 0, 0]
    let weights = 0
    for (const other of grid.near(...point)) {
      const off = vSub(vectorAt(pos, other), point)
      const away2 = vDot(off, off)
      if (away2 > (2 * SPREAD) ** 2) continue
      const weight = Math.exp(-away2 / (2 * SPREAD ** 2))
      weights += weight
      mean[0] += weight * furLen[other]
      for (let channel = 0; channel < 3; channel++) mean[channel + 1] += weight * tint[4 * other + channel]
    }
    return mean.map((sum) => sum / weights)
  })
  near.forEach((vertex, at) => {
    // Full blending up to 0.035 from the seam, half at 0.0475 and none at REACH, so no new edge
    // appears.
    const share = 1 - smoothstep(0.035, REACH, Math.abs(towardHead(...vectorAt(pos, vertex))))
    const [fur, ...colour] = means[at]
    furLen[vertex] = lerp(furLen[vertex], fur, share)
    colour.forEach((value, channel) => {
      tint[4 * vertex + channel] = lerp(tint[4 * vertex + channel], value, share)
    })
  })
}
