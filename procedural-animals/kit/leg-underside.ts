import { smoothstep } from '../core/scalar.ts'
import type { CoatContext } from '../core/species.ts'
import { vectorAt } from '../core/vec.ts'

/**
 * How much each vertex lies on a leg's underside where it joins the body, from 0 to 1: legs rub there, and nobody
 * looks. The backs of front legs count only below two heights, between which they fade.
 */
export function legUndersideFinder(
  { pos, nrm, rig, weights }: CoatContext,
  [high, low]: readonly [high: number, low: number],
): (vertex: number) => number {
  const limbs = Object.values(rig.LIMBS)
  return (vertex) => {
    const limb = limbs[weights.limbWhich[vertex]]
    if (!limb) return 0
    const member = weights.limbMember[vertex]
    const joined = 4 * member * (1 - member)
    const [, ny, nz] = vectorAt(nrm, vertex)
    if (!limb.front) return joined * smoothstep(0.35, -0.45, ny + 0.35 * Math.abs(nz))
    const back = smoothstep(0.15, -0.55, nz) * smoothstep(high, low, pos[3 * vertex + 1])
    return joined * Math.max(back, smoothstep(0.2, -0.6, ny))
  }
}
