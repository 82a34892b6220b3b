import { type Camera, type Object3D, Vector3, type Vector3Like } from 'three'
import { clamp } from '#shared/numbers.ts'
import { setPartyHud } from '../hud/store.ts'
import type { PartyInput } from './input.ts'
import { dampPoint, LOOK_SPEED } from './motion.ts'
import { usePartySettings } from './settings.ts'

/** A player still in play, and their robot's root. */
export interface Candidate {
  id: string
  obj: Object3D
}

/** How far a ray goes before it meets something; `most` when it doesn't. */
export type Clip = (origin: Vector3, direction: Vector3, most: number) => number

const PITCH = { lowest: -1.45, highest: 1.35 }
const FLIGHT = { speed: 10, fast: 22, lowest: 0.4 }
const FOLLOW = { height: 1.3, rate: 12, distance: 5.2, nearest: 0.6, offWall: 0.3 }

const forward = new Vector3()
const scratch = new Vector3()

/** The camera of somebody who is out: behind another player, or flying free. Dispose it when they play again. */
export class SpectatorCamera {
  free = false
  who: string | null = null
  private yaw: number
  private pitch: number
  private readonly clip: Clip | undefined
  /** Of the free flight. */
  private readonly pos: Vector3
  /** What the following camera looks at. */
  private readonly look: Vector3
  private wasDown = false
  private placed = false

  constructor(start: { pos: Vector3Like; target: Vector3Like }, clip?: Clip) {
    this.pos = new Vector3().copy(start.pos)
    this.look = new Vector3().copy(start.target)
    this.clip = clip
    const { x, y, z } = scratch.subVectors(this.look, this.pos)
    this.yaw = Math.atan2(x, z)
    this.pitch = Math.atan2(y, Math.hypot(x, z))
  }

  /** The candidates come in the same order at every frame. */
  update(dt: number, input: PartyInput, camera: Camera, candidates: readonly Candidate[]): void {
    const active = input.locked && input.on
    if (active) this.turn(input.take())
    if (!candidates.some(({ id }) => id === this.who)) this.who = null
    if (!this.free) this.who ??= candidates[0]?.id ?? null

    const isDown = active && input.down
    if (isDown && !this.wasDown && candidates.length) {
      const at = candidates.findIndex(({ id }) => id === this.who)
      this.who = candidates[(at + 1) % candidates.length].id
      this.free = false
    }
    this.wasDown = isDown
    if (active && input.hit('KeyF')) {
      this.free = !this.free
      if (this.free) this.pos.copy(camera.position)
      else this.who ??= candidates[0]?.id ?? null
    }

    const level = Math.cos(this.pitch)
    forward.set(Math.sin(this.yaw) * level, Math.sin(this.pitch), Math.cos(this.yaw) * level)
    const followed = this.free ? undefined : candidates.find(({ id }) => id === this.who)
    if (followed) this.follow(dt, camera, followed.obj)
    else {
      if (active) this.fly(dt, input)
      this.pos.y = Math.max(FLIGHT.lowest, this.pos.y)
      camera.position.copy(this.pos)
      camera.lookAt(scratch.addVectors(this.pos, forward))
    }
    setPartyHud({ spec: followed?.id ?? '' })
  }

  private turn(moved: { x: number; y: number }): void {
    const speed = LOOK_SPEED * usePartySettings.getState().sens
    this.yaw -= moved.x * speed
    this.pitch = clamp(this.pitch - moved.y * speed, PITCH.lowest, PITCH.highest)
  }

  private fly(dt: number, input: PartyInput): void {
    const step = (input.run() ? FLIGHT.fast : FLIGHT.speed) * dt
    const { f: ahead, s: aside } = input.axis()
    const right = scratch.set(-Math.cos(this.yaw), 0, Math.sin(this.yaw))
    this.pos.addScaledVector(forward, ahead * step).addScaledVector(right, aside * step)
    this.pos.y += (Number(input.held('Space')) - Number(input.held('KeyC'))) * step
  }

  private follow(dt: number, camera: Camera, target: Object3D): void {
    const focus = target.getWorldPosition(scratch)
    focus.y += FOLLOW.height
    if (this.placed) dampPoint(this.look, focus, FOLLOW.rate, dt)
    else this.look.copy(focus)
    this.placed = true
    const back = scratch.copy(forward).negate()
    const room = this.clip?.(this.look, back, FOLLOW.distance) ?? Infinity
    const distance = clamp(room - FOLLOW.offWall, FOLLOW.nearest, FOLLOW.distance)
    camera.position.copy(this.look).addScaledVector(forward, -distance)
    camera.lookAt(this.look)
  }

  dispose(): void {
    setPartyHud({ spec: null })
  }
}
