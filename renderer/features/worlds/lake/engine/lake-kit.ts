import { type MeshLambertMaterial, type Object3D, PerspectiveCamera, Scene, Vector3 } from 'three'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import { pointInPolygon, type Point } from '#shared/world/geometry.ts'
import { type BiomeId, dominantBiome } from '#shared/world/lake/biomes.ts'
import { pierAt } from '#shared/world/lake/ground.ts'
import { LAKE_ICE } from '#shared/world/lake/map.ts'
import { matteMaterial, type SeeThrough, type SharedValues } from '../../stage/view/materials.ts'
import { deckHeight, ICE_TOP, toWorldX, toWorldZ, valleyRandom, waterLevelAt } from '../terrain/index.ts'
import type { Ground } from './ground/ground.ts'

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

export const lakeSeeThrough = ({ antialias: smooth }: GraphicsProfile): SeeThrough => ({
  beside: [2.2, 4.8],
  along: [0.82, 0.96],
  smooth,
})

/** `frame` is called for each of them, and passes it on to all pieces. */
export function createLakeKit(
  { keep }: Surface,
  prof: GraphicsProfile,
  ground: Ground,
  start: Point,
): { kit: LakeKit; frame: (frame: LakeFrame) => void } {
  const callbacks: ((frame: LakeFrame) => void)[] = []
  function standHeight(point: Point): number {
    const pier = pierAt(point)
    if (pier) return deckHeight(pier.id)
    return pointInPolygon(point, LAKE_ICE) ? ICE_TOP : ground.height(point)
  }
  const shared = {
    time: { value: 0 },
    night: { value: 0 },
    eye: { value: new Vector3() },
    target: { value: new Vector3(toWorldX(start.x), standHeight(start), toWorldZ(start.y)) },
  }
  const [castShadow, receiveShadow] = [prof.shadows > 0, prof.shadows > 0]

  const kit: LakeKit = {
    scene: new Scene(),
    camera: new PerspectiveCamera(40, 1.6, 0.1, 800),
    prof,
    r: valleyRandom(7),
    keep,
    groundHeight: ground.height,
    standHeight,
    surfaceAt(point) {
      const water = waterLevelAt(point)
      return { y: water?.level ?? standHeight(point), water: !!water, lava: water?.spot.kind === 'lava' }
    },
    biomeAt: dominantBiome,
    shared,
    rock: keep(matteMaterial('rock', shared, { seeThrough: lakeSeeThrough(prof) })),
    shadowy: (object) => Object.assign(object, { castShadow, receiveShadow }),
    onFrame: (callback) => void callbacks.push(callback),
    every(seconds, callback) {
      let due = -Infinity
      kit.onFrame((frame) => {
        if (frame.t < due) return
        due = frame.t + seconds
        callback(frame)
      })
    },
  }
  return {
    kit,
    frame(frame) {
      for (const callback of callbacks) callback(frame)
    },
  }
}
