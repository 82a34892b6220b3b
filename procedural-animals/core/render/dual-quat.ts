import { DataTexture, FloatType, type Matrix4, NearestFilter, RGBAFormat, type Vector3 } from 'three'
import type { AnimalData } from '../animal-data.ts'
import type { AnimalSkeleton } from './skeleton.ts'
import { BONE_FLOATS, SkinTransforms } from './skin-transforms.ts'

/** The posed bones as a texture that the skin's shaders read: 5 texels a bone. */
export class DualQuatSkin {
  readonly sk: AnimalSkeleton
  /** Bones. */
  readonly n: number
  readonly tex: DataTexture
  /** The motion frame that it shows. */
  frame?: number
  private readonly transforms: SkinTransforms

  constructor(skeleton: AnimalSkeleton) {
    this.sk = skeleton
    this.n = skeleton.bones.length
    this.transforms = new SkinTransforms(skeleton)
    this.tex = new DataTexture(
      this.transforms.data,
      (BONE_FLOATS / 4) * this.n,
      1,
      RGBAFormat,
      FloatType,
      undefined,
      undefined,
      undefined,
      NearestFilter,
      NearestFilter,
    )
    this.update()
  }

  /** Follows the bones' world matrices. */
  update(): void {
    for (let bone = 0; bone < this.n; bone++) this.transforms.setBone(bone, this.sk.bones[bone].matrixWorld)
    this.tex.needsUpdate = true
  }

  /** Moves the posed skin by one rigid matrix, without reading a bone. */
  carry(matrix: Matrix4): void {
    this.transforms.carry(matrix)
    this.tex.needsUpdate = true
  }

  /** Where the shaders put a vertex of the resting body. */
  skinPoint(data: AnimalData, vertex: number, out: Vector3): Vector3 {
    return this.transforms.skinPoint(data, vertex, out)
  }

  dispose(): void {
    this.tex.dispose()
  }
}
