/*
 * Measures the resting skin of a swimmer. One pass over the vertices sorts each into the box of
 * its strongest bone, once with the fins and once without. The full boxes become the bones'
 * bounds, the finless ones give the trunk's width and the shares of mass. The result is kept
 * through recordCache, which is handed neither skeleton nor cfg, so these must be the ones that
 * belong to the data.
 */
import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { MATERIAL } from '../../coat-kit.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { clamp } from '../../scalar.ts'
import { recordCache } from '../record-cache.ts'
import type { SwimmerConfig } from './config.ts'
import type { SwimmerMeasures } from './state.ts'

export const measureSwimmer = (
  data: AnimalData,
  skeleton: AnimalSkeleton,
  cfg: SwimmerConfig,
): SwimmerMeasures => recordCache(data, 'swimmer', () => measure(data, skeleton, cfg))

function measure(data: AnimalData, sk: AnimalSkeleton, cfg: SwimmerConfig): SwimmerMeasures {
  const { pos, coat, tint, skinIndex, bones, joints } = data
  const skins = bones.map(() => new Box())
  const bodies = bones.map(() => new Box())
  let lowest = Infinity
  let highest = -Infinity
  const point = new Vector3()
  for (let vertex = 0; vertex < (pos?.length ?? 0) / 3; vertex++) {
    const height = pos[3 * vertex + 1]
    // Heights count every vertex, even those that the coat test below leaves out of the boxes.
    lowest = Math.min(lowest, height)
    highest = Math.max(highest, height)
    if (coat[4 * vertex + 3] < 0.5) continue
    // The strongest bone comes first.
    const bone = skinIndex[4 * vertex]
    // In the bone's own frame, where the bone runs from the origin along y; addAxis relies on
    // this.
    point.fromArray(pos, 3 * vertex).applyMatrix4(sk.inverses[bone])
    skins[bone].add(point)
    if (Math.round(tint[4 * vertex + 3]) !== MATERIAL.FIN) bodies[bone].add(point)
  }
  if (lowest > highest) {
    // Without a skin, its joints must do.
    const heights = Object.values(joints).map(([, y]) => y)
    lowest = Math.min(...heights)
    highest = Math.max(...heights)
  }

  const boxes = new Float64Array(6 * bones.length)
  for (const [bone, skin] of skins.entries()) {
    const { headJ, tailJ } = bones[bone]
    const length = cfg.J[headJ].distanceTo(cfg.J[tailJ])
    // Must come before the box is stored: an empty one still holds infinities, whose middle is
    // NaN. With a bone of length 2 it becomes a line with middle (0, 1, 0) and half size (0, 1,
    // 0).
    skin.addAxis(length)
    // Six numbers for each bone, in pairs by axis: middle x, half x, middle y, half y, middle z,
    // half z.
    boxes.set(
      [...skin.min].flatMap((low, axis) => [(low + skin.max[axis]) / 2, (skin.max[axis] - low) / 2]),
      6 * bone,
    )
  }
  const trunk = Uint8Array.from(bones, ({ name }) => Number(name === 'head' || cfg.chain.includes(name)))
  const halfWidth = Math.max(...bodies.map((body, bone) => trunk[bone] * body.halfWidth(0)))
  return { boxes, trunk, mass: massOf(bodies, sk, cfg), halfWidth, lowest, highest }
}

/** As thick as its skin without the fins. */
function massOf(bodies: readonly Box[], { index }: AnimalSkeleton, cfg: SwimmerConfig): Float64Array {
  // Half width times half depth across the bone. The floor keeps a bone without finless skin from
  // having no mass.
  const area = (bone: string) =>
    Math.max(1e-8, bodies[index[bone]].halfWidth(0) * bodies[index[bone]].halfWidth(2))
  const mass = Float64Array.from([
    ...cfg.chain.map((bone, at) => area(bone) * cfg.boneLength[at]),
    area('head') * cfg.headLength * 1.3,
  ])
  const sum = mass.reduce((total, one) => total + one, 0)
  // Scales the products to a sum of 1: 2, 3 and 5 become 0.2, 0.3 and 0.5.
  return mass.map((one) => one / sum)
}

class Box {
  readonly min = [Infinity, Infinity, Infinity]
  readonly max = [-Infinity, -Infinity, -Infinity]

  add(point: Vector3): void {
    for (let axis = 0; axis < 3; axis++) {
      const at = point.getComponent(axis)
      this.min[axis] = Math.min(this.min[axis], at)
      this.max[axis] = Math.max(this.max[axis], at)
    }
  }

  /** Takes in the bone itself. An empty box becomes that line. */
  addAxis(length: number): void {
    for (let axis = 0; axis < 3; axis++) {
      this.min[axis] = Math.min(this.min[axis], 0)
      this.max[axis] = Math.max(this.max[axis], axis === 1 ? length : 0)
    }
  }

  halfWidth(axis: number): number {
    // An empty box would give minus infinity; clamped to 0, it drops out of the maximum and of the
    // areas.
    return clamp((this.max[axis] - this.min[axis]) / 2, 0, Infinity)
  }
}
