/** What the games' models are built and driven with. */
import {
  AdditiveBlending,
  BufferGeometry,
  type Color,
  type ColorRepresentation,
  Float32BufferAttribute,
  type Material,
  Mesh,
  MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  MeshPhysicalMaterial,
  type MeshPhysicalMaterialParameters,
  NormalBlending,
  type Object3D,
  Sprite,
  SpriteMaterial,
  type Texture,
  Vector3,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { disposeScene } from './dispose.ts'

export const TURN = 2 * Math.PI
export const QUARTER = Math.PI / 2

/** `count` angles, evenly round a circle. */
export const around = (count: number): number[] =>
  Array.from({ length: count }, (_, at) => (at / count) * TURN)

export const glossyMaterial = (color: ColorRepresentation, overrides?: MeshPhysicalMaterialParameters) =>
  new MeshPhysicalMaterial({ color, roughness: 0.32, clearcoat: 0.8, clearcoatRoughness: 0.15, ...overrides })

export const flatMaterial = (color: ColorRepresentation, overrides?: MeshBasicMaterialParameters) =>
  new MeshBasicMaterial({ color, toneMapped: false, ...overrides })

export const chromeMaterial = () => glossyMaterial('#c8ccd6', { metalness: 0.9, roughness: 0.25 })

/** For light that lies on the ground or hangs in the air. */
export const GLOWING = { transparent: true, depthWrite: false, blending: AdditiveBlending }

export const roundedBox = (width: number, height: number, depth: number, corner: number) =>
  new RoundedBoxGeometry(width, height, depth, 2, corner)

export function addMesh<M extends Material | Material[]>(
  parent: Object3D,
  geometry: BufferGeometry,
  material: M,
  ...[x = 0, y = 0, z = 0, rx = 0, ry = 0, rz = 0]: number[]
): Mesh<BufferGeometry, M> {
  const mesh = new Mesh(geometry, material)
  mesh.position.set(x, y, z)
  mesh.rotation.set(rx, ry, rz)
  mesh.castShadow = true
  parent.add(mesh)
  return mesh
}

/** The same for what casts no shadow. */
export const addUnshadowed: typeof addMesh = (...parts) =>
  Object.assign(addMesh(...parts), { castShadow: false })

export function makeSprite(
  map: Texture,
  color: ColorRepresentation,
  size: number,
  additive = true,
  opacity = 1,
): Sprite {
  const blending = additive ? AdditiveBlending : NormalBlending
  const sprite = new Sprite(new SpriteMaterial({ ...GLOWING, map, color, opacity, blending }))
  sprite.scale.setScalar(size)
  return sprite
}

/** Gives each vertex a colour. */
export function paintVertices<G extends BufferGeometry>(
  geometry: G,
  colorOf: (point: Vector3, index: number) => Color,
): G {
  const { position } = geometry.attributes
  const point = new Vector3()
  const colors = Array.from({ length: position.count }, (_, index) =>
    colorOf(point.fromBufferAttribute(position, index), index).toArray(),
  )
  return geometry.setAttribute('color', new Float32BufferAttribute(colors.flat(), 3))
}

/** Makes one mesh, and so one draw call, of all meshes under `root` that look alike. None of them can move afterwards. */
export function mergeAlike(root: Object3D): void {
  const kinds = new Map<string, Mesh<BufferGeometry, Material>[]>()
  root.updateWorldMatrix(true, true)
  root.traverse((object) => {
    if (!(object instanceof Mesh) || 'isInstancedMesh' in object || Array.isArray(object.material)) return
    const key = [object.material.uuid, object.castShadow, object.receiveShadow].join()
    kinds.set(key, [...(kinds.get(key) ?? []), object])
  })
  const toRoot = root.matrixWorld.clone().invert()
  for (const meshes of kinds.values()) {
    if (meshes.length < 2) continue
    const pieces = meshes.map(({ geometry, matrixWorld }) =>
      (geometry.index ? geometry.toNonIndexed() : new BufferGeometry().copy(geometry))
        .applyMatrix4(matrixWorld)
        .applyMatrix4(toRoot),
    )
    const { material, castShadow, receiveShadow } = meshes[0]
    Object.assign(addMesh(root, mergeGeometries(pieces), material), { castShadow, receiveShadow })
    for (const mesh of meshes) mesh.removeFromParent()
  }
}

/** Takes a model out of the scene for good. */
export function discard(model: Object3D | null | undefined): void {
  if (model) disposeScene(model.removeFromParent())
}

/** A node's own animation, by the game's seconds. It runs at every frame, so it must not allocate. */
export type Tick = (t: number, dt: number) => void

export function addTick({ userData }: Object3D, tick: Tick): void {
  const before: Tick | undefined = userData.tick
  userData.tick = (t: number, dt: number) => {
    before?.(t, dt)
    tick(t, dt)
  }
}

export function runTicks(root: Object3D, t: number, dt: number): void {
  root.userData.tick?.(t, dt)
  for (const child of root.children) runTicks(child, t, dt)
}

/** The item was used: its `kickable` nodes get a `kick`, which their ticks clear. */
export function kickItem(root: Object3D | null | undefined): void {
  root?.traverse(({ userData }) => {
    if (userData.kickable) userData.kick = 1
  })
}

/** A node with a `slot` stands for one use. */
export function showUsesLeft(root: Object3D, left: number): void {
  const slot: number | undefined = root.userData.slot
  if (slot !== undefined) root.visible = slot < left
  for (const child of root.children) showUsesLeft(child, left)
}
