import type { QualityTier } from './quality.ts'
import type { EyeFrame, EyeSpec, Side } from './rig/eye-frame.ts'
import type { Bone, Joints } from './rig/rig.ts'
import type { Primitive } from './rig/sdf.ts'
import type { EyeLook, SpeciesParams } from './species.ts'

/**
 * A built animal in its rest pose. All who show the same animal share it: nothing writes to it.
 * But for its arrays it is plain JSON. Lengths in metres, y up, z forward, x to the animal's left.
 */
export interface AnimalData extends AnimalArrays {
  version: 1
  species: string
  seed: number
  quality: QualityTier
  params: SpeciesParams
  /** Vertices: the body's, then those of extra surfaces. */
  nV: number
  /** How deep a fading surface sinks under the one that takes over. */
  seamSink: number
  joints: Joints
  /** A bone's place here is its number in `skinIndex`. */
  bones: Pick<Bone, 'name' | 'parent' | 'headJ' | 'tailJ' | 'region' | 'group'>[]
  /** The joints before warps and size. */
  refJoints: Joints
  eyes: AnimalEye[]
  prims: (Pick<Primitive, 'type' | 'bone' | 'group' | 'part' | 'carve' | 'tag' | 'k'> & { P: number[] })[]
  stats: BuildStats
}

/** For each vertex, but for `index`. */
export interface AnimalArrays {
  /** 3 numbers. */
  pos: Float32Array
  /** 3; length 1, out of the body. */
  nrm: Float32Array
  /** 3 for a triangle, counter-clockwise seen from outside. */
  index: Uint32Array
  /** 4 bones. */
  skinIndex: Uint16Array
  /** 4, falling, with the sum 1; an unused slot holds bone 0 with 0. */
  skinWeight: Float32Array
  /** 3: where the hair lies. */
  comb: Float32Array
  /** 4: linear RGB and the material, which may lie between two where they blend. */
  tint: Float32Array
  /** 4: distances to the edge of pattern and of marks (negative inside), fur length, and the fade between regions. */
  coat: Float32Array
  /** 4: the pattern's linear RGB and opacity. */
  pat: Float32Array
  /** 4, whose meaning depends on the material. */
  surf: Float32Array
}

/** The arrays in the order in which files and workers carry them. */
export const ARRAY_KEYS = [
  'pos',
  'nrm',
  'index',
  'skinIndex',
  'skinWeight',
  'comb',
  'tint',
  'coat',
  'pat',
  'surf',
] as const satisfies (keyof AnimalArrays)[]

/** Its centre moves with the warps, its axes don't. */
export interface AnimalEye extends EyeFrame {
  side: Side
  bone: string
  /** How much larger the warps make it. */
  scale: number
  spec: EyeSpec
  look: EyeLook
}

/** A species' coat may add its own. */
export interface BuildStats {
  nV: number
  tris: number
  prims: number
  bones: number
  weightsMs: number
  coatMs: number
  furSlopeShortened?: number
  furSlopeMaxCutMm?: number
  seamMaxMm?: number
  seamSinkMm?: number
  buildMs?: number
}

/** A deep copy without functions, as JSON carries it. */
export const jsonSafe = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T
