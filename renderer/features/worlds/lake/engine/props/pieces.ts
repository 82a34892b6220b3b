import { type BufferGeometry, Color, InstancedMesh, type Material, Object3D } from 'three'
import type { LakeKit } from '../lake-kit.ts'

/** One of many copies of a shape. */
export interface Piece {
  at: readonly [x: number, y: number, z: number]
  size?: readonly [x: number, y: number, z: number]
  /** About the vertical. */
  turn?: number
  /** Either all pieces of a mesh have one, or none. */
  color?: string
}

/** Many copies of a shape in one mesh. */
export function addPieces(
  { scene, keep, shadowy }: LakeKit,
  shape: BufferGeometry,
  material: Material,
  pieces: readonly Piece[],
): void {
  const mesh = shadowy(new InstancedMesh(keep(shape), material, pieces.length))
  const place = new Object3D()
  const paint = new Color()
  pieces.forEach(({ at, size = [1, 1, 1], turn = 0, color }, index) => {
    place.position.set(...at)
    place.scale.set(...size)
    place.rotation.y = turn
    place.updateMatrix()
    mesh.setMatrixAt(index, place.matrix)
    if (color) mesh.setColorAt(index, paint.set(color))
  })
  mesh.computeBoundingSphere()
  scene.add(mesh)
}
