import { type Matrix4, Object3D, Vector3 } from 'three'
import type { AnimalData } from './animal-data.ts'
import type { ActionOptions, ActionResult } from './motion/actions.ts'
import { createMotionEngine } from './motion/create.ts'
import type { Leader, MotionEngine, MotionEvents, MotionOptions, MotionState } from './motion/engine.ts'
import { type AnimalRender, type AnimalRenderOptions, createAnimalRender } from './render/render.ts'
import type { AnimalSpecies, SpeciesParams } from './species.ts'

type Point = Readonly<Pick<Vector3, 'x' | 'y' | 'z'>>

/** What has happened to an animal. */
export type AnimalEvent<Type extends keyof MotionEvents> = MotionEvents[Type] & { type: Type; animal: Animal }
type Listener<Type extends keyof MotionEvents> = (event: AnimalEvent<Type>) => void

export interface AnimalOptions
  extends AnimalRenderOptions, Pick<MotionOptions, 'ground' | 'water' | 'perches' | 'position' | 'heading'> {}

/**
 * A living animal: add `object` to a scene, and call `update` once a frame. `object` stays at the scene's origin;
 * `position` says where the animal is. Metres, seconds and radians; a heading of 0 faces +z and grows toward +x.
 */
export class Animal {
  readonly species: AnimalSpecies
  readonly id: string
  readonly data: AnimalData
  readonly seed: number
  readonly params: SpeciesParams
  quality: string
  readonly ground: (x: number, z: number) => number
  readonly water: AnimalOptions['water']
  readonly render: AnimalRender
  readonly object: Object3D
  readonly motion: MotionEngine
  /** Nodes that follow points of the body, such as `mouth`. */
  readonly attachments: Readonly<Record<string, Object3D>>
  readonly stats: {
    vertices: number
    triangles: number
    bones: number
    buildMs: number
    /** Of an update, on average. */
    updateMs: number
  }
  /** Seconds that it has lived through. */
  time = 0
  lod?: number
  private readonly listeners = new Map<string, Set<(event: never) => void>>()
  private readonly carried: { node: Object3D; bone: string; local: Matrix4 }[]

  constructor(species: AnimalSpecies, data: AnimalData, options: AnimalOptions = {}) {
    this.species = species
    this.id = species.id
    this.data = data
    this.seed = data.seed
    this.params = data.params
    this.quality = options.quality ?? data.quality
    this.ground = options.ground ?? (() => 0)
    this.water = options.water ?? null
    this.render = createAnimalRender(data, species, options)
    this.object = this.render.group
    this.object.userData.animal = this
    this.motion = createMotionEngine(species.plan, {
      species,
      data,
      skeleton: this.render.skeleton,
      ground: this.ground,
      water: this.water,
      perches: options.perches,
      position: options.position,
      heading: options.heading ?? 0,
      emit: (type, payload) => this._emit(type, payload),
    })
    this.carried = Object.entries(this.motion.attachmentPoints).map(([name, point]) => {
      const node = new Object3D()
      node.name = name
      node.matrixAutoUpdate = false
      this.object.add(node)
      return { node, ...point }
    })
    this.attachments = Object.fromEntries(this.carried.map(({ node }) => [node.name, node]))
    this.stats = {
      vertices: data.nV,
      triangles: data.index.length / 3,
      bones: data.bones.length,
      buildMs: data.stats?.buildMs ?? 0,
      updateMs: 0,
    }
    this.update(0)
  }

  /** Walks on at a speed. Without a heading it keeps its own. */
  move({ speed = 0, heading, climb = 0, gait }: Steering = {}): this {
    const { input } = this.motion
    input.follow = null
    input.target = null
    input.speed = Math.max(speed, 0)
    if (heading !== undefined) input.heading = heading
    input.climb = climb
    input.gait = gait ?? null
    return this
  }

  stop(): this {
    return this.move()
  }

  /** Walks to a point and stops there; `arrive` tells when. */
  moveTo(point: Point | null | undefined, { speed = 3 }: { speed?: number } = {}): this {
    const { input } = this.motion
    input.follow = null
    input.target = point ? new Vector3().copy(point) : null
    input.targetSpeed = speed
    return this
  }

  /** Keeps to the place of a leader. To be called as the leader moves. */
  follow(position: Point, velocity?: Point | null, { heading }: Pick<Leader, 'heading'> = {}): this {
    const { input } = this.motion
    input.follow ??= { position: new Vector3(), velocity: new Vector3() }
    input.follow.position.copy(position)
    input.follow.velocity!.copy(velocity ?? { x: 0, y: 0, z: 0 })
    input.follow.heading = heading ?? null
    return this
  }

  /** Turns head and eyes to a point. A `Vector3` is followed as it changes. */
  lookAt(target?: Point | null): this {
    const live = target instanceof Vector3 || !target ? target : new Vector3().copy(target)
    this.motion.input.look = live ?? null
    return this
  }

  /** Rejects an unknown action. */
  play(action: string, options: ActionOptions = {}): Promise<ActionResult> {
    return this.motion.play(action, options)
  }

  /** Without a name it stops them all. */
  stopAction(action?: string): this {
    this.motion.stop(action)
    return this
  }

  get actions(): readonly string[] {
    return this.motion.actions
  }

  get gaits(): readonly string[] {
    return this.motion.gaits
  }

  /** Named speeds. */
  get gears(): Readonly<Record<string, number>> {
    return this.motion.gears ?? {}
  }

  /** Returns the function that stops listening. */
  on<Type extends keyof MotionEvents>(type: Type, listener: Listener<Type>): () => void {
    const listeners = this.listeners.get(type) ?? new Set()
    this.listeners.set(type, listeners.add(listener))
    return () => void this.off(type, listener)
  }

  off<Type extends keyof MotionEvents>(type: Type, listener: Listener<Type>): this {
    this.listeners.get(type)?.delete(listener)
    return this
  }

  private _emit<Type extends keyof MotionEvents>(type: Type, payload: MotionEvents[Type]): void {
    const event = { type, animal: this, ...payload }
    for (const listener of this.listeners.get(type) ?? []) listener(event as never)
  }

  get state(): MotionState {
    return this.motion.state
  }

  /** The engine's own vector: it changes in place. */
  get position(): Vector3 {
    return this.state.position
  }

  get velocity(): Vector3 {
    return this.state.velocity
  }

  get heading(): number {
    return this.state.heading
  }

  get speed(): number {
    return this.state.speed
  }

  /** Once a frame, with the seconds since the last one. */
  update(dt: number): this {
    const started = performance.now()
    const step = dt > 0 && isFinite(dt) ? Math.min(dt, 0.1) : 0
    this.time += step
    this.motion.update(step)
    this.render.update({ dt: step, time: this.time, motion: this.motion })
    for (const { node, bone, local } of this.carried) {
      const carrier = this.render.skeleton.byName[bone]
      if (!carrier) continue
      node.matrix.multiplyMatrices(carrier.matrixWorld, local)
      node.matrixWorld.multiplyMatrices(this.object.matrixWorld, node.matrix)
      node.matrixWorldNeedsUpdate = false
    }
    this.stats.updateMs = 0.9 * this.stats.updateMs + 0.1 * (performance.now() - started)
    return this
  }

  /** Draws it at another quality tier. The mesh stays as it was built. */
  setQuality(tier: string): this {
    this.render.setQuality(tier)
    this.quality = tier
    return this
  }

  /** How carefully it moves: 0 in full, 2 for crowds. */
  setLod(level: number): this {
    this.motion.setLod(level)
    this.lod = level
    return this
  }

  /** `albedo`, `weights`, `material`, `holes`, or `bare` for the body without its fur. */
  setDebug(mode: string, on?: boolean): this {
    this.render.setDebug(mode, on)
    return this
  }

  /** Shows or hides the fur. */
  setCoverings(on: boolean): this {
    this.render.setCoverings(on)
    return this
  }

  dispose(): this {
    this.render.dispose()
    this.motion.dispose()
    this.listeners.clear()
    return this
  }
}

interface Steering {
  speed?: number
  heading?: number
  /** −1 to 1, or a bird's metres per second. */
  climb?: number
  /** The engine chooses when absent. */
  gait?: string | null
}
