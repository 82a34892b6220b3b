import { Box3, type Camera, Raycaster, Vector2, Vector3 } from 'three'
import { wallTime } from '#core/graphics/frames.ts'
import type { ModeContext } from '../../core/mode.ts'
import { partySynth } from '../../sound/synth.ts'

export interface PickTarget {
  box: Box3
  /** The middle of an object that stands there. */
  heart: Vector3
}

/** A box of this size that stands on the spot. */
export const pickTarget = (spot: Vector3, size: Vector3, objectSize: number): PickTarget => ({
  box: new Box3().setFromCenterAndSize(spot.clone().setY(spot.y + size.y / 2), size),
  heart: spot.clone().setY(spot.y + 0.3 * objectSize),
})

interface PickRules {
  allowed: () => boolean
  /** Asked at a press while nothing is selected. */
  mayLift: (place: number) => boolean
  exchange: (one: number, other: number) => void
}

/** The second press of a double click comes sooner. It would put down again what the first has lifted. */
const DOUBLE_CLICK_MS = 500

const caster = new Raycaster()
const pointer = new Vector2()

/** Two clicks, or one drag, exchange two places. */
export class PlacePicker {
  selected: number | null = null
  hovered: number | null = null

  private draggedFrom: number | null = null
  private pressed: { place: number | null; at: number } | undefined
  private readonly core: ModeContext['core']
  private readonly camera: Camera
  private readonly targets: readonly PickTarget[]
  private readonly rules: PickRules

  constructor(
    { core, scope }: ModeContext,
    camera: Camera,
    targets: readonly PickTarget[],
    rules: PickRules,
  ) {
    this.core = core
    this.camera = camera
    this.targets = targets
    this.rules = rules
    scope.listen(core.canvas, 'pointermove', (event) => (this.hovered = this.placeUnder(event)))
    scope.listen(core.canvas, 'pointerleave', () => (this.hovered = null))
    scope.listen(
      core.canvas,
      'pointerdown',
      (event) => this.counts(event) && this.press(this.placeUnder(event)),
    )
    scope.listen(window, 'pointerup', (event) =>
      this.release(this.counts(event) ? this.placeUnder(event) : null),
    )
    scope.onEnd(() => (core.canvas.style.cursor = ''))
  }

  clear(): void {
    this.selected = this.draggedFrom = null
  }

  /** Once a frame: the right to act comes and goes without the pointer moving. */
  showCursor(): void {
    const { style } = this.core.canvas
    const hand = this.draggedFrom !== null ? 'grabbing' : this.hovered !== null ? 'grab' : ''
    const cursor = this.rules.allowed() ? hand : ''
    if (style.cursor !== cursor) style.cursor = cursor
  }

  private counts({ button }: PointerEvent): boolean {
    return button === 0 && this.core.input.on && this.rules.allowed()
  }

  private press(place: number | null): void {
    const { selected, pressed } = this
    const at = wallTime()
    this.pressed = { place, at }
    if (pressed?.place === place && at - pressed.at < DOUBLE_CLICK_MS)
      return void (this.draggedFrom = selected)
    this.clear()
    if (place === null || place === selected) return
    if (selected !== null) return this.rules.exchange(selected, place)
    if (!this.rules.mayLift(place)) return
    this.selected = this.draggedFrom = place
    partySynth.fxs.pick()
  }

  private release(place: number | null): void {
    const from = this.draggedFrom
    this.draggedFrom = null
    if (from === null || place === null || place === from) return
    this.clear()
    this.pressed = undefined
    this.rules.exchange(from, place)
  }

  private placeUnder({ clientX, clientY }: PointerEvent): number | null {
    const { left, top, width, height } = this.core.canvas.getBoundingClientRect()
    pointer.set(((clientX - left) / width) * 2 - 1, 1 - ((clientY - top) / height) * 2)
    caster.setFromCamera(pointer, this.camera)
    // Not the first box hit: those of the floor are taller than their objects, and cover the ones behind.
    let best: number | null = null
    let least = Infinity
    for (const [place, { box, heart }] of this.targets.entries()) {
      const distance = caster.ray.intersectsBox(box) ? caster.ray.distanceSqToPoint(heart) : Infinity
      if (distance < least) [best, least] = [place, distance]
    }
    return best
  }
}
