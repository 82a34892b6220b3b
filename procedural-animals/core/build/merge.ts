import type { Primitive } from '../rig/sdf.ts'
import type { MeshPart } from './mesher.ts'
import type { PreparedBuild } from './prepare.ts'

/** All regions of an animal as one mesh. */
export interface MergedMesh {
  pos: Float32Array
  nrm: Float32Array
  index: Uint32Array
  /** The shapes near each vertex. */
  lists: Primitive[][]
  /** Each vertex' region, as a number in `regionNames`. */
  regionOf: Uint8Array
  regionNames: string[]
  /** Each region's cell size. */
  hOf: number[]
  /** 1 inside a patch. */
  patchOf: Uint8Array
  /** The bone that a vertex' region is fixed to, or −1. */
  rigidBone: Int16Array
  nV: number
  /** How much a vertex shows where two regions overlap. */
  fade: Float32Array
}

/** The order of vertices is the regions' order, whichever worker was done first. */
export function mergeRegions(
  jobs: readonly (readonly MeshPart[])[],
  { reg, rig, model }: PreparedBuild,
): MergedMesh {
  const regions = reg.jobs.flat()
  const delivered = jobs.flat()
  const parts = regions.map(({ name }) => delivered.find((part) => part.name === name)!)
  const nV = parts.reduce((sum, { count }) => sum + count, 0)
  const merged: MergedMesh = {
    pos: new Float32Array(3 * nV),
    nrm: new Float32Array(3 * nV),
    index: new Uint32Array(parts.reduce((sum, { indices }) => sum + indices.length, 0)),
    lists: [],
    regionOf: new Uint8Array(nV),
    regionNames: regions.map(({ name }) => name),
    hOf: regions.map(({ h }) => h),
    patchOf: new Uint8Array(nV),
    rigidBone: new Int16Array(nV).fill(-1),
    nV,
    fade: new Float32Array(nV).fill(1),
  }
  let first = 0
  let corners = 0
  parts.forEach(({ positions, normals, indices, count, listIds, listIndex, patch }, region) => {
    merged.pos.set(positions, 3 * first)
    merged.nrm.set(normals, 3 * first)
    for (const vertex of indices) merged.index[corners++] = first + vertex
    const lists = listIds.map((ids) => Array.from(ids, (id) => model.prims[id]))
    for (const list of listIndex) merged.lists.push(lists[list])
    merged.regionOf.fill(region, first, first + count)
    if (patch) merged.patchOf.set(patch, first)
    const { name, rigidBone } = regions[region]
    if (rigidBone) merged.rigidBone.fill(rig.BONE[rigidBone].index, first, first + count)
    for (let vertex = first; reg.fade && vertex < first + count; vertex++) {
      const [x, y, z] = merged.pos.subarray(3 * vertex, 3 * vertex + 3)
      merged.fade[vertex] = reg.fade(x, y, z, name, merged.patchOf[vertex])
    }
    first += count
  })
  return merged
}
