import { Matrix3, type Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from './skeleton.ts'

/** Of a bone: its dual quaternion's real and dual part, then three rows that scale points at rest. */
export const BONE_FLOATS = 20
const FLOATS = BONE_FLOATS
const ROWS = 8
const UNIT_ROWS = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0]

/** Points of the resting body, as `AnimalData` has them: 3 numbers each, 4 bones and their weights. */
interface SkinPoints {
  pos: ArrayLike<number>
  skinIndex: ArrayLike<number>
  skinWeight: ArrayLike<number>
}

/** How posed bones move the skin. Blended as dual quaternions, joints keep their volume where matrices would pinch them. */
export class SkinTransforms {
  readonly data: Float32Array<ArrayBuffer>
  private readonly bindQinv: Quaternion[]
  private readonly bindT: Vector3[]
  private readonly bindR: Matrix3[]

  constructor({ bind }: AnimalSkeleton) {
    this.data = new Float32Array(FLOATS * bind.length)
    this.bindQinv = bind.map((matrix) => new Quaternion().setFromRotationMatrix(matrix).invert())
    this.bindT = bind.map((matrix) => new Vector3().setFromMatrixPosition(matrix))
    this.bindR = bind.map((matrix) => new Matrix3().setFromMatrix4(matrix))
  }

  /** The bone has this matrix in the world. */
  setBone(bone: number, matrix: Matrix4): void {
    matrix.decompose(position, turn, scale)
    turn.multiply(this.bindQinv[bone])
    position.sub(rotated.copy(this.bindT[bone]).applyQuaternion(turn))
    turn.toArray(this.data, FLOATS * bone)
    setDual(dual, turn, position).toArray(this.data, FLOATS * bone + 4)
    this.writeScale(bone)
  }

  /** Scales points at rest along the bone's own axes, away from its head. */
  private writeScale(bone: number): void {
    const { data } = this
    const at = FLOATS * bone + ROWS
    if (Math.abs(scale.x - 1) + Math.abs(scale.y - 1) + Math.abs(scale.z - 1) < 1e-5) {
      data.set(UNIT_ROWS, at)
      return
    }
    const { elements: r } = this.bindR[bone]
    const { x, y, z } = this.bindT[bone]
    for (let row = 0; row < 3; row++) {
      const a = r[row] * scale.x
      const b = r[row + 3] * scale.y
      const c = r[row + 6] * scale.z
      const toX = a * r[0] + b * r[3] + c * r[6]
      const toY = a * r[1] + b * r[4] + c * r[7]
      const toZ = a * r[2] + b * r[5] + c * r[8]
      data[at + 4 * row] = toX
      data[at + 4 * row + 1] = toY
      data[at + 4 * row + 2] = toZ
      data[at + 4 * row + 3] = (row === 0 ? x : row === 1 ? y : z) - (toX * x + toY * y + toZ * z)
    }
  }

  /** Moves the posed skin by one rigid matrix, without reading a bone. */
  carry(matrix: Matrix4): void {
    turn.setFromRotationMatrix(matrix)
    setDual(dual, turn, position.setFromMatrixPosition(matrix))
    for (let at = 0; at < this.data.length; at += FLOATS) {
      real.fromArray(this.data, at)
      moved.fromArray(this.data, at + 4).premultiply(turn)
      product.multiplyQuaternions(dual, real)
      moved.set(moved.x + product.x, moved.y + product.y, moved.z + product.z, moved.w + product.w)
      real.premultiply(turn).toArray(this.data, at)
      moved.toArray(this.data, at + 4)
    }
  }

  /** Where the shaders put a vertex of the resting body. */
  skinPoint({ pos, skinIndex, skinWeight }: SkinPoints, vertex: number, out: Vector3): Vector3 {
    const { data } = this
    const x = pos[3 * vertex]
    const y = pos[3 * vertex + 1]
    const z = pos[3 * vertex + 2]
    const first = FLOATS * skinIndex[4 * vertex]
    let sum = 0
    out.set(0, 0, 0)
    real.set(0, 0, 0, 0)
    dual.set(0, 0, 0, 0)
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      const weight = skinWeight[slot]
      if (!(weight > 0)) continue
      const at = FLOATS * skinIndex[slot]
      sum += weight
      out.x += weight * scaledBy(data, at + ROWS, x, y, z)
      out.y += weight * scaledBy(data, at + ROWS + 4, x, y, z)
      out.z += weight * scaledBy(data, at + ROWS + 8, x, y, z)
      let alike = 0
      for (let part = 0; part < 4; part++) alike += data[first + part] * data[at + part]
      addTo(real, data, at, alike < 0 ? -weight : weight)
      addTo(dual, data, at + 4, alike < 0 ? -weight : weight)
    }
    const length = Math.max(real.length(), 1e-6)
    real.set(real.x / length, real.y / length, real.z / length, real.w / length)
    // The translation is the vector part of 2 · dual · conjugate(real).
    product.set(-real.x, -real.y, -real.z, real.w).premultiply(dual)
    out.divideScalar(Math.max(sum, 1e-5)).applyQuaternion(real)
    return out.set(
      out.x + (2 * product.x) / length,
      out.y + (2 * product.y) / length,
      out.z + (2 * product.z) / length,
    )
  }
}

const turn = new Quaternion()
const real = new Quaternion()
const dual = new Quaternion()
const moved = new Quaternion()
const product = new Quaternion()
const position = new Vector3()
const rotated = new Vector3()
const scale = new Vector3()

/** ½ (t, 0) ⊗ q */
const setDual = (out: Quaternion, q: Quaternion, { x, y, z }: Vector3): Quaternion =>
  out.set(x / 2, y / 2, z / 2, 0).multiply(q)

const scaledBy = (rows: Float32Array, at: number, x: number, y: number, z: number): number =>
  rows[at] * x + rows[at + 1] * y + rows[at + 2] * z + rows[at + 3]

function addTo(sum: Quaternion, data: Float32Array, at: number, weight: number): void {
  sum.set(
    sum.x + weight * data[at],
    sum.y + weight * data[at + 1],
    sum.z + weight * data[at + 2],
    sum.w + weight * data[at + 3],
  )
}
