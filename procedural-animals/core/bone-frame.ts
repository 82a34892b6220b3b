import { Matrix4, Quaternion, Vector3 } from 'three'

type Point = { readonly x: number; readonly y: number; readonly z: number }

const X = new Vector3()
const Y = new Vector3()
const Z = new Vector3()
const frame = new Matrix4()

/** A bone lies along its frame's Y; its X is as near to the hint as that allows. */
function setFrame(direction: Point, hint: Point): void {
  const length = Math.sqrt(direction.x ** 2 + direction.y ** 2 + direction.z ** 2)
  if (length < 1e-9) Y.set(0, 1, 0)
  else Y.set(direction.x / length, direction.y / length, direction.z / length)
  acrossBone(hint.x, hint.y, hint.z)
  if (X.lengthSq() < 1e-10) acrossBone(0, 0, 1)
  if (X.lengthSq() < 1e-10) X.set(1, 0, 0)
  X.normalize()
  Z.crossVectors(X, Y)
}

function acrossBone(x: number, y: number, z: number): void {
  const along = x * Y.x + y * Y.y + z * Y.z
  X.set(x - Y.x * along, y - Y.y * along, z - Y.z * along)
}

export function orientToward(out: Quaternion, direction: Point, hint: Point): Quaternion {
  setFrame(direction, hint)
  return out.setFromRotationMatrix(frame.makeBasis(X, Y, Z))
}

/** Places a bone's head at `position`, without scale. */
export function aimBone(out: Matrix4, position: Point, direction: Point, hint: Point): Matrix4 {
  setFrame(direction, hint)
  const e = out.elements
  writeColumn(e, 0, X, 0)
  writeColumn(e, 4, Y, 0)
  writeColumn(e, 8, Z, 0)
  writeColumn(e, 12, position, 1)
  return out
}

function writeColumn(elements: number[], at: number, { x, y, z }: Point, w: number): void {
  elements[at] = x
  elements[at + 1] = y
  elements[at + 2] = z
  elements[at + 3] = w
}

/** The same, then turned by `correction` (three columns of a rotation) and scaled along its own axes. */
export function composeBoneMatrix(
  out: Matrix4,
  position: Point,
  direction: Point,
  hint: Point,
  correction: ArrayLike<number>,
  scale?: Point,
): Matrix4 {
  setFrame(direction, hint)
  const e = out.elements
  for (let column = 0; column < 3; column++) {
    const a = correction[3 * column]
    const b = correction[3 * column + 1]
    const c = correction[3 * column + 2]
    const size = !scale ? 1 : column === 0 ? scale.x : column === 1 ? scale.y : scale.z
    e[4 * column] = (X.x * a + Y.x * b + Z.x * c) * size
    e[4 * column + 1] = (X.y * a + Y.y * b + Z.y * c) * size
    e[4 * column + 2] = (X.z * a + Y.z * b + Z.z * c) * size
    e[4 * column + 3] = 0
  }
  e[15] = 1
  return out.setPosition(position.x, position.y, position.z)
}

const turned = new Quaternion()
const UNSCALED = new Vector3(1, 1, 1)

/** Places a bone's head at `position`, the bone turned from how it rests. */
export const turnBone = (
  out: Matrix4,
  position: Vector3,
  turn: Quaternion,
  rest: Quaternion,
  scale: Readonly<Vector3> = UNSCALED,
): Matrix4 => out.compose(position, turned.multiplyQuaternions(turn, rest), scale as Vector3)

/** A × B. `out` may be either of them. */
export const multiplyAffine = (out: Matrix4, A: Matrix4, B: Matrix4): Matrix4 => out.multiplyMatrices(A, B)
