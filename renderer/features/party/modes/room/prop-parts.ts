/*
 * Builds models out of single-colour meshes: `partAdder` binds a group, and the function it
 * returns places one part in it per call. Six defaults put a part at the origin, unturned and at
 * full size.
 */
import {
  type BufferGeometry,
  type ColorRepresentation,
  type Group,
  Mesh,
  MeshPhysicalMaterial,
  type MeshPhysicalMaterialParameters,
} from 'three'

/** Position, turn in radians and scale; all else goes to the material. */
export type PartOptions = Partial<Record<`${'' | 'r' | 's'}${'x' | 'y' | 'z'}`, number>> &
  MeshPhysicalMaterialParameters

export type AddPart = (geometry: BufferGeometry, color: ColorRepresentation, options?: PartOptions) => Mesh

export const GLOSSY = { roughness: 0.35, clearcoat: 0.7, clearcoatRoughness: 0.2 }
export const MATTE = { roughness: 0.8, clearcoat: 0 }
export const METAL = { metalness: 0.8, roughness: 0.28 }

export const partAdder =
  (group: Group): AddPart =>
  (
    geometry,
    color,
    { x = 0, y = 0, z = 0, rx = 0, ry = 0, rz = 0, sx = 1, sy = 1, sz = 1, ...finish } = {},
  ) => {
    // Later spreads win, so a part's own finish overrides the glossy default. The material is new
    // for each part, but the geometry is used as passed in.
    const mesh = new Mesh(geometry, new MeshPhysicalMaterial({ color, ...GLOSSY, ...finish }))
    mesh.position.set(x, y, z)
    mesh.rotation.set(rx, ry, rz)
    mesh.scale.set(sx, sy, sz)
    mesh.castShadow = mesh.receiveShadow = true
    group.add(mesh)
    return mesh
  }
