import type { SdfModel } from '../rig/sdf.ts'
import { vLength, vSub, type Vec3 } from '../vec.ts'
import { meshField, type FieldMesh, type MeshBox } from './field-mesh.ts'

/** A ball in which a finer mesh replaces the region's own. */
export interface MeshPatch {
  c: Vec3
  R: number
  /** Half the width of the band in which both meshes exist. */
  B: number
  /** Cell size. */
  h: number
}

/** A box in which a part of the body model becomes a mesh. Lengths in metres. */
export interface MeshRegion extends MeshBox {
  name: string
  /** Which shapes to mesh; `body` when absent. */
  part?: string
  patches?: readonly MeshPatch[]
  /** The whole region moves with this bone. */
  rigidBone?: string
}

/** The mesh of one region. Three numbers for a vertex and for a triangle. */
export interface MeshPart extends Omit<FieldMesh, 'lists'> {
  name: string
  /** For each vertex the number of its list in `listIds`. */
  listIndex: Uint32Array
  /** Lists of the shapes near a vertex, by their `id`. */
  listIds: Int16Array[]
  /** 1 for vertices of a patch; null without patches. */
  patch: Uint8Array | null
}

export function meshRegion(model: SdfModel, region: MeshRegion): MeshPart {
  const { name, part = 'body', patches = [], h, clip = () => true } = region
  const list = model.forPart(part)
  if (!list.length) throw new Error(`region ${name}: no primitives in part ${part}`)
  if (!patches.length) return indexPrimLists(name, meshField(list, region), null)

  const outsidePatches = (x: number, y: number, z: number) =>
    clip(x, y, z) && patches.every(({ c, R, B }) => vLength(vSub([x, y, z], c)) > Math.max(0, R - B - h))
  const meshes = [
    meshField(list, { ...region, clip: outsidePatches }),
    ...patches.map(({ c, R, B, h: fine }) => {
      const outer = R + B
      const half = outer + 3 * fine
      return meshField(list, {
        bmin: [c[0] - half, c[1] - half, c[2] - half],
        bmax: [c[0] + half, c[1] + half, c[2] + half],
        h: fine,
        F: 4,
        clip: (x, y, z) => vLength(vSub([x, y, z], c)) < outer && clip(x, y, z),
      })
    }),
  ]
  return indexPrimLists(name, mergeParts(meshes), meshes[0].count)
}

function mergeParts(meshes: readonly FieldMesh[]): FieldMesh {
  const merged = {
    positions: new Float32Array(sum(meshes, ({ positions }) => positions.length)),
    normals: new Float32Array(sum(meshes, ({ normals }) => normals.length)),
    indices: new Uint32Array(sum(meshes, ({ indices }) => indices.length)),
    lists: meshes.flatMap(({ lists }) => lists),
    count: 0,
  }
  let triangles = 0
  for (const { positions, normals, indices, count } of meshes) {
    merged.positions.set(positions, 3 * merged.count)
    merged.normals.set(normals, 3 * merged.count)
    merged.indices.set(
      Uint32Array.from(indices, (vertex) => vertex + merged.count),
      triangles,
    )
    triangles += indices.length
    merged.count += count
  }
  return merged
}

/** Names the shapes near each vertex by their numbers, so that workers can send them. */
function indexPrimLists(name: string, mesh: FieldMesh, ownCount: number | null): MeshPart {
  const { lists, ...rest } = mesh
  const numbers = new Map(Array.from(new Set(lists), (list, number) => [list, number]))
  return {
    ...rest,
    name,
    listIndex: Uint32Array.from(lists, (list) => numbers.get(list)!),
    listIds: Array.from(numbers.keys(), (list) => Int16Array.from(list, ({ id }) => id)),
    patch: ownCount === null ? null : new Uint8Array(mesh.count).fill(1, ownCount),
  }
}

const sum = <T>(items: readonly T[], size: (item: T) => number) =>
  items.reduce((total, item) => total + size(item), 0)
