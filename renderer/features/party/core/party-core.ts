import type { Texture, WebGLRenderer } from 'three'
import { createFrameLoop, wallTime } from '#core/graphics/frames.ts'
import { SLOW } from '#core/graphics/quality.ts'
import { createSurface, type Surface, watchSize } from '#core/graphics/surface.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { disposeKept, markKept, materialsOf } from './dispose.ts'
import { type LockHooks, PartyInput } from './input.ts'
import type { GameMode } from './mode.ts'
import type { Scope } from './scope.ts'
import { usePartySettings } from './settings.ts'

const HIGHEST_PIXEL_RATIO = 1.75

/** What outlives a scene: canvas, input and frames. Throws where there is no WebGL. */
export class PartyCore {
  readonly host: HTMLElement
  readonly renderer: WebGLRenderer
  readonly canvas: HTMLCanvasElement
  readonly input: PartyInput
  mode: GameMode | null = null
  /** The pointer stays locked although the mode doesn't want it: the next one will. */
  keep = false
  /** The mode is drawn but not updated. */
  frozen = false
  /** The drawing's size in CSS pixels. */
  w = 1
  h = 1
  /** What the phase's screen leaves free of it. */
  free = new DOMRect()

  private readonly surface: Surface
  private readonly frames = createFrameLoop((dt, time) => this.loop(dt, time))
  private readonly stops: (() => void)[]
  private scope: Scope | undefined
  /** The mode has had no frame yet. */
  private fresh = true
  private still = false
  /** Since when frames are counted, and for how many seconds they have been too few. */
  private readonly speed = { since: 0, frames: 0, slow: 0 }

  constructor(host: HTMLElement, hooks: LockHooks) {
    this.host = host
    this.surface = createSurface({
      pixelRatio: () => Math.min(window.devicePixelRatio || 1, this.hi ? HIGHEST_PIXEL_RATIO : 1),
      exposure: 1.05,
    })
    this.renderer = this.surface.renderer
    this.canvas = this.surface.canvas
    this.canvas.tabIndex = -1
    host.append(this.canvas)
    this.input = new PartyInput(this.canvas, hooks)
    this.applyGfx()
    this.stops = [
      usePartySettings.subscribe(({ gfx }, before) => {
        if (gfx === before.gfx) return
        this.speed.slow = 0
        this.applyGfx()
      }),
      watchSize(host, () => this.resize()),
    ]
    this.frames.start()
  }

  /** Shadows and fine detail are wanted, and the computer keeps up with them. */
  get hi(): boolean {
    return usePartySettings.getState().gfx === 'hi' && this.speed.slow < SLOW.seconds
  }

  /** The light of a neutral room. A mode that compiles its shaders ahead gives it to its scene first. */
  get env(): Texture {
    return markKept(this.surface.roomLight())
  }

  /** The drawing's height in device pixels, for point sprites. */
  get pixelHeight(): number {
    return this.h * this.renderer.getPixelRatio()
  }

  applyGfx(): void {
    this.renderer.shadowMap.enabled = this.hi
    this.resize()
    this.mode?.scene.traverse((object) => {
      for (const material of materialsOf(object)) material.needsUpdate = true
    })
  }

  resize(): void {
    this.w = Math.max(1, this.host.clientWidth)
    this.h = Math.max(1, this.host.clientHeight)
    this.surface.resize(this.w, this.h, this.mode?.camera)
  }

  /** Keeps the picture as it is, for another one in 3-D that lies over it. Returns the function that lets it go on. */
  standStill(): () => void {
    this.still = true
    return () => void (this.still = false)
  }

  /** Only there the picture is seen. Returns the function that ends it. */
  showIn(element: Element): () => void {
    const measure = () => {
      const whole = this.host.getBoundingClientRect()
      const { x, y, width, height } = element.getBoundingClientRect()
      this.free = new DOMRect(x - whole.x, y - whole.y, width, height)
    }
    // In a stage that only grows higher, it moves and keeps its size.
    const stops = [element, this.host].map((part) => watchSize(part, measure))
    return () => {
      for (const stop of stops) stop()
      this.free = new DOMRect()
    }
  }

  /** Disposes the mode before it, and ends that one's scope. */
  setMode(mode: GameMode | null, scope?: Scope): void {
    this.scope?.end()
    this.mode?.dispose()
    this.mode = mode
    this.scope = scope
    this.fresh = true
    if (!mode) return
    mode.scene.environment = this.env
    mode.camera.aspect = this.w / this.h
    mode.camera.updateProjectionMatrix()
    if (!mode.wantsLock() && !this.keep) this.input.unlock()
  }

  private watchSpeed(time: number): void {
    const { speed } = this
    speed.frames++
    const seconds = (time - speed.since) / 1000
    if (seconds < 1 || !this.hi) return
    // More than two are a hidden window or a stall.
    const isSlow = seconds < 2 && speed.frames / seconds < SLOW.fps
    Object.assign(speed, { since: time, frames: 0, slow: isSlow ? speed.slow + 1 : 0 })
    if (!this.hi) this.applyGfx()
  }

  private loop(dt: number, time: number): void {
    const { mode, input } = this
    if (!mode) return
    this.watchSpeed(time)
    // A dialog over the game, such as a clip's, needs the mouse.
    if (input.locked && (!isOnTop(this.canvas) || (!mode.wantsLock() && !this.keep))) input.unlock()
    if (!this.frozen) this.scope?.runTimers()
    if (!this.frozen || this.fresh) mode.update(this.frozen ? 0 : dt, wallTime())
    this.fresh = false
    input.endFrame()
    if (!this.still && this.surface.prepare(mode.scene, mode.camera))
      this.surface.draw(mode.scene, mode.camera)
  }

  dispose(): void {
    this.frames.stop()
    for (const stop of this.stops) stop()
    this.setMode(null)
    disposeKept()
    this.input.dispose()
    this.surface.dispose()
  }
}
