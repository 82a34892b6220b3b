import type { Vec3 } from '../vec.ts'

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
export interface MeshRegion {
  name: string
  /** Which shapes to mesh; `body` when absent. */
  part?: string
  bmin: Vec3
  bmax: Vec3
  /** Cell size. */
  h: number
  /** Cells per edge of a block; 6 when absent. */
  F?: number
  patches?: readonly MeshPatch[]
  /** Cells whose centre gives false stay empty. */
  clip?(x: number, y: number, z: number): boolean
  /** The whole region moves with this bone. */
  rigidBone?: string
}

/** The mesh of one region. Three numbers for a vertex and for a triangle. */
export interface MeshPart {
  name: string
  positions: Float32Array
  normals: Float32Array
  indices: Uint16Array | Uint32Array
  /** Vertices. */
  count: number
  /** For each vertex the number of its list in `listIds`. */
  listIndex: Uint32Array
  /** Lists of the shapes near a vertex, by their `id`. */
  listIds: Int16Array[]
  /** 1 for vertices of a patch; null without patches. */
  patch: Uint8Array | null
}
