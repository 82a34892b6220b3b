import { Group, type Material, Mesh, type Object3D } from 'three'
import { type PartName, partGeometry } from './geometries.ts'

/** Puts one part into `parent`. */
export type PartMaker = (
  parent: Object3D,
  name: PartName,
  material: Material,
  x?: number,
  y?: number,
  z?: number,
) => Mesh

export const QUARTER_TURN = Math.PI / 2

/** The robot's own left, then its right. */
export const SIDES = [1, -1]

export const partMaker =
  (shadows: boolean): PartMaker =>
  (parent, name, material, x = 0, y = 0, z = 0) => {
    const mesh = new Mesh(partGeometry(name), material)
    mesh.name = name
    mesh.position.set(x, y, z)
    mesh.castShadow = shadows
    parent.add(mesh)
    return mesh
  }

export function addPivot(parent: Object3D, x: number, y: number, z: number): Group {
  const pivot = new Group()
  pivot.position.set(x, y, z)
  parent.add(pivot)
  return pivot
}

/** The cosine and sine of `count` angles spread evenly round a circle. */
export const aroundCircle = (count: number) =>
  Array.from({ length: count }, (_, index) => {
    const angle = (index / count) * Math.PI * 2
    return { index, cos: Math.cos(angle), sin: Math.sin(angle) }
  })
