import {
  type BufferGeometry,
  type CanvasTexture,
  Color,
  Fog,
  InstancedMesh,
  type Material,
  Mesh,
  MeshBasicMaterial,
  type MeshLambertMaterial,
  BoxGeometry,
  Object3D,
  PerspectiveCamera,
  Scene,
  Vector3,
  type WebGLRenderer,
} from 'three'
import { frameTime } from '#core/graphics/frames.ts'
import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { Surface } from '#core/graphics/surface.ts'
import { mulberry32 } from '#shared/random.ts'
import type { Point } from '#shared/world/geometry.ts'
import { createLoadSteps, type LoadSteps } from './load-steps.ts'
import type { ShapeBuilder } from './shapes/shape-builder.ts'
import { stageWorldX, stageWorldZ } from './space.ts'
import { createStageController } from './stage-controller.ts'
import { type Heavens, makeHeavens } from './view/heavens.ts'
import { type Land, mountainRing, raiseGround } from './view/land.ts'
import { matteMaterial, type SharedValues } from './view/materials.ts'
import { paintSign } from './view/sign-texture.ts'
import { SKY_DAY } from './view/palette.ts'
import type { LoadStep, WorldController } from './world-controller.ts'
import { createWorldSurface } from './world-surface.ts'

interface PlaceOptions extends Pick<Land, 'height'> {
  profile: GraphicsProfile
  /** Where the camera first looks. */
  start: Point
  /** The labels of the loading steps: the stage reports the first two. */
  steps: readonly string[]
  onStep: (step: LoadStep) => void
  /** Of the ring of mountains, and of the flight in. */
  center: Point
}

interface Outdoors extends Land {
  /** The radius of their ring, in world units. */
  mountains: number
}

/** A place without land lies underground: it gets neither ground, mountains nor a sky, and is seen as a room. */
export type StageOptions = PlaceOptions & (Outdoors | { extent?: undefined })

export interface FrameInfo {
  /** Seconds since the stage was made. */
  t: number
  /** Since the last frame, at most 0.05 s. */
  dt: number
  nowMs: number
  night: number
  /** What the camera follows. */
  target: Vector3
}

export interface Instance extends Point {
  /** Its scale. */
  s: number
  rot: number
  /** About x, before `rot`. */
  tilt?: number
  /** Above the ground. */
  lift?: number
  /** Either all instances of a mesh have one, or none. */
  tint?: string
}

export interface MatteOptions {
  /** Shows in messages about its shader. */
  key: string
  flat?: boolean
  /** How strongly its instances sway: 0.2 for a crown, above 1 for grass. */
  wind?: number
  /**
   * It vanishes where it would hide the pet, or as a `whole`; its lower part only where it is `slim`, or the pet would
   * seem to stand on it.
   */
  fade?: boolean | 'slim' | 'whole'
}

/** A world, and what its engine furnishes it with. */
export interface StageKit {
  scene: Scene
  renderer: WebGLRenderer
  camera: PerspectiveCamera
  prof: GraphicsProfile
  /** The same numbers at every visit. */
  r: () => number
  /** Takes a geometry, material or texture to be freed with the world. */
  keep: Surface['keep']
  step: LoadSteps['step']
  pace: LoadSteps['pace']
  /** The ground's height. */
  H: (point: Point) => number
  at3: (x: number, y: number, lift?: number) => Vector3
  lambert: (options: MatteOptions) => MeshLambertMaterial
  /** For buildings. */
  structMat: MeshLambertMaterial
  propMat: MeshLambertMaterial
  /** For what has facets. */
  flatMat: MeshLambertMaterial
  /** For shaders: seconds, and the night from 0 to 1. */
  timeU: { value: number }
  nightU: { value: number }
  shared: SharedValues
  /** Puts a model on the ground, with its shadow. */
  place: (builder: ShapeBuilder, x: number, y: number, rotation?: number, material?: Material) => Mesh
  /** Lets an object cast and receive shadows where the profile has them. */
  shadowy: <T extends Object3D>(object: T) => T
  /** A pane that lights up at night. */
  addWindow: (
    parent: Object3D,
    width: number,
    height: number,
    ...place: [x: number, y: number, z: number, rotation?: number]
  ) => void
  /** Where lanterns hang; only those from before `finish` shine. */
  lanterns: Vector3[]
  /** Many copies in one mesh; null without items. */
  instanced: (
    geometry: BufferGeometry,
    material: Material,
    items: readonly Instance[],
    castShadow: boolean,
  ) => InstancedMesh | null
  /** For working out instances. */
  tmpO: Object3D
  /** Called at each frame in which the world moves, before it is drawn. */
  onFrame: (callback: (frame: FrameInfo) => void) => void
  signTexture: (text: string, width?: number, height?: number) => CanvasTexture
  /** Adds lanterns and what flies by, and gets the first picture ready. To be called last, and once. */
  finish: () => Promise<WorldController>
  /** For a world that was never finished. */
  dispose: () => void
}

/** What the controller moves, beside what the engine sees. */
export interface StageParts {
  surface: Surface
  kit: StageKit
  options: StageOptions
  born: number
  /** Not underground. */
  heavens?: Heavens
  windowMat: MeshBasicMaterial
  callbacks: ((frame: FrameInfo) => void)[]
}

const SEE_THROUGH = { beside: [1.6, 3.4], along: [0.8, 0.95], above: [1.6, 2.6] } as const
/** Down to its foot, and right up to the pet: what is left would stick out below the pet. */
const SLIM_SEE_THROUGH = { beside: SEE_THROUGH.beside, along: [0.98, 0.99] } as const
const WIND = [1.5, 2.4] as const

/** Rejects where there is no WebGL, or when the ground can't be worked out; nothing is left behind then. */
export async function createStage(canvas: HTMLCanvasElement, options: StageOptions): Promise<StageKit> {
  const prof = { ...options.profile }
  const loading = createLoadSteps(options.steps, options.onStep)
  await loading.step(1)

  const surface = createWorldSurface(canvas, prof)
  try {
    return await furnish(surface, options, prof, loading)
  } catch (error) {
    surface.dispose()
    throw error
  }
}

async function furnish(
  surface: Surface,
  options: StageOptions,
  prof: GraphicsProfile,
  { step, pace }: LoadSteps,
): Promise<StageKit> {
  const { keep } = surface
  const { height } = options
  const born = frameTime()
  const r = mulberry32(11)
  const camera = new PerspectiveCamera(40, 1.6, 0.1, 900)
  const fog = new Fog(SKY_DAY.fog, 60, prof.far)
  const scene = new Scene()
  scene.fog = fog

  const at3 = (x: number, y: number, lift = 0) =>
    new Vector3(stageWorldX(x), height({ x, y }) + lift, stageWorldZ(y))
  const shared: SharedValues = {
    time: { value: 0 },
    night: { value: 0 },
    eye: { value: new Vector3() },
    target: { value: at3(options.start.x, options.start.y) },
  }
  const lambert = ({ key, flat, wind = 0, fade }: MatteOptions) =>
    keep(
      matteMaterial(
        key,
        shared,
        {
          sway: wind && prof.detail ? { strength: wind, speeds: WIND } : undefined,
          seeThrough: fade
            ? {
                ...(fade === 'slim' ? SLIM_SEE_THROUGH : SEE_THROUGH),
                smooth: prof.antialias,
                whole: fade === 'whole',
              }
            : undefined,
        },
        flat,
      ),
    )
  const structMat = lambert({ key: 'struct', fade: true })
  const propMat = lambert({ key: 'prop' })
  const flatMat = lambert({ key: 'flat', flat: true })

  const shadowed = prof.shadows > 0
  const heavens = options.extent && makeHeavens(keep, r, prof, shared.night, fog)
  if (heavens) scene.add(...heavens.objects)

  await step(2)
  if (options.extent) {
    const soil = keep(matteMaterial('ground', shared, { grain: prof.detail }))
    for (const block of await raiseGround(options, prof.grid, (done) => pace(2, done))) {
      const ground = new Mesh(keep(block), soil)
      ground.receiveShadow = shadowed
      scene.add(ground)
    }
    scene.add(new Mesh(keep(mountainRing(r, options.center, options.mountains)), flatMat))
  }

  const pane = keep(new BoxGeometry())
  const windowMat = keep(new MeshBasicMaterial({ color: '#7fb4d6' }))
  const callbacks: StageParts['callbacks'] = []
  const tmpO = new Object3D()

  const kit: StageKit = {
    scene,
    renderer: surface.renderer,
    camera,
    prof,
    r,
    keep,
    step,
    pace,
    H: height,
    at3,
    lambert,
    structMat,
    propMat,
    flatMat,
    timeU: shared.time,
    nightU: shared.night,
    shared,
    place(builder, x, y, rotation = 0, material = structMat) {
      const mesh = kit.shadowy(new Mesh(keep(builder.geometry()), material))
      mesh.position.copy(at3(x, y))
      mesh.rotation.y = rotation
      scene.add(mesh)
      return mesh
    },
    shadowy: (object) => Object.assign(object, { castShadow: shadowed, receiveShadow: shadowed }),
    addWindow(parent, width, height_, x, y, z, rotation = 0) {
      const glass = new Mesh(pane, windowMat)
      glass.scale.set(width, height_, 0.06)
      glass.position.set(x, y, z)
      glass.rotation.y = rotation
      parent.add(glass)
    },
    lanterns: [],
    instanced(geometry, material, items, castShadow) {
      if (!items.length) return null
      const mesh = new InstancedMesh(keep(geometry), material, items.length)
      const tint = new Color()
      items.forEach((item, at) => {
        tmpO.position.copy(at3(item.x, item.y, item.lift))
        tmpO.rotation.set(item.tilt ?? 0, item.rot, 0)
        tmpO.scale.setScalar(item.s)
        tmpO.updateMatrix()
        mesh.setMatrixAt(at, tmpO.matrix)
        if (item.tint) mesh.setColorAt(at, tint.set(item.tint))
      })
      mesh.computeBoundingSphere()
      mesh.castShadow = castShadow && shadowed
      mesh.receiveShadow = shadowed
      scene.add(mesh)
      return mesh
    },
    tmpO,
    onFrame: (callback) => void callbacks.push(callback),
    signTexture: (...sign) => keep(paintSign(...sign)),
    finish: () =>
      createStageController({
        surface,
        kit,
        options,
        born,
        heavens,
        windowMat,
        callbacks,
      }),
    dispose() {
      // Lights hold their shadow maps, instanced meshes their buffers.
      scene.traverse((object) => object.dispose())
      surface.dispose()
    },
  }
  return kit
}

/** Opens a world and lets its engine furnish it. Should that fail, nothing of it is left behind. */
export async function buildWorld<World>(
  canvas: HTMLCanvasElement,
  options: StageOptions,
  furnishWorld: (kit: StageKit) => Promise<World>,
): Promise<World> {
  const kit = await createStage(canvas, options)
  try {
    return await furnishWorld(kit)
  } catch (error) {
    kit.dispose()
    throw error
  }
}
