import type { MeshLambertMaterial, Object3D, PerspectiveCamera, Scene, Vector3 } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { BiomeId } from '#shared/world/lake/biomes.ts'
import type { SharedValues } from '../../stage/view/materials.ts'

export interface LakeFrame {
  /** Seconds since the valley was made. */
  t: number
  /** Since the last frame, at most 0.05 s. */
  dt: number
  night: number
  rain: number
  /** How much of each biome is around, gliding from one to the next. They add up to 1. */
  weights: Readonly<Record<BiomeId, number>>
  /** What the camera follows: on the map, and where the camera looks. */
  followed: Point
  target: Vector3
}

/** The valley, and what its pieces are made with. */
export interface LakeKit {
  scene: Scene
  camera: PerspectiveCamera
  prof: GraphicsProfile
  /** The same numbers at every visit: the order of the draws is part of the valley's look. */
  r: () => number
  /** Takes a geometry, material or texture to be freed with the valley. */
  keep: Surface['keep']
  /** Of the ground, without decks. */
  groundHeight: (point: Point) => number
  /** Where one stands: on a deck, on the ice or on the ground. */
  standHeight: (point: Point) => number
  /** The water's surface, or where one stands. */
  surfaceAt: (point: Point) => { y: number; water: boolean; lava: boolean }
  biomeAt: (point: Point) => BiomeId
  /** For shaders. */
  shared: SharedValues
  /** For painted shapes that vanish where they would hide the pet: rocks, ruins, the stall, the gate. */
  rock: MeshLambertMaterial
  /** Lets an object cast and receive shadows where the profile has them. */
  shadowy: <T extends Object3D>(object: T) => T
  /** Called at each frame in which the valley moves, before it is drawn, in the order of the calls. */
  onFrame: (callback: (frame: LakeFrame) => void) => void
  /** Called every so many seconds of them. */
  every: (seconds: number, callback: (frame: LakeFrame) => void) => void
}
