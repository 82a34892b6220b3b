import { type Camera, PointLight, type Scene, Vector3 } from 'three'
import { burningOn, type PotView } from '#shared/party/views/potato.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { clamp01, damp } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import { makeSprite } from '../../core/models.ts'
import { buildCurseMarker, buildPotato } from './models.ts'
import type { Robots } from './robots.ts'

/** In the camera's frame. */
const IN_HAND = new Vector3(0.3, -0.27, -0.74)
const RISE = new Vector3(0, 1.4, 0)
export const FIRE = { color: '#ff9a1f', color2: '#ff3d0a', size: 0.32, grow: 0.3, life: 0.45 }
const FLAME = { ...FIRE, v: RISE, jitter: 0.22, spread: 0.35 }
const EMBER = { ...FIRE, v: RISE, size: 0.16, jitter: 0.7, spread: 0.3 }
const SMOKE = { color: '#8a8490', color2: '#bdb7c4', v: RISE, size: 0.22, grow: 2.6, life: 0.9, spread: 0.25 }
const BLAST = { color: '#ff6a0a', color2: '#c81e00', size: 0.55, grow: 2.2, life: 0.7, drag: 2.5 }
const BLAST_SMOKE = { color: '#5c5664', color2: '#9a94a2', size: 0.6, grow: 2.6, life: 1.8, drag: 2, g: -1 }

const landing = new Vector3()

/** The potato wherever it is: in the air, in a robot's hand or before the user's own eyes. */
export class Potato {
  readonly model = buildPotato()
  /** The user's own in first person. */
  readonly near = buildPotato()
  private readonly flames = [0xff7a1a, 0xffd23f, 0xff7a1a].map((color) =>
    makeSprite(glowTexture(), color, 0.2),
  )
  private readonly marker = buildCurseMarker()
  private readonly light = new PointLight(0xff6a1a, 0, 7, 1.6)
  private readonly fx: Effects
  private readonly robots: Robots

  constructor(scene: Scene, camera: Camera, fx: Effects, robots: Robots) {
    const { model, near, marker } = this
    this.fx = fx
    this.robots = robots
    model.scale.setScalar(1.1)
    near.scale.setScalar(0.62)
    near.position.copy(IN_HAND)
    near.castShadow = false
    // Its own light, a hand's breadth away, would bleach it.
    near.material.color.setScalar(0.25)
    // Flames show through their smoke.
    fx.sparks.points.renderOrder++
    near.add(...this.flames)
    model.visible = near.visible = marker.visible = false
    scene.add(model, marker, this.light, camera.add(near))
  }

  /** `insideOf` is whose eyes the camera looks out of. Gives the potato's place, when it is in play. */
  update(pot: PotView, insideOf: string | null, now: number, t: number, dt: number): Vector3 | null {
    const { model, near, marker, light } = this
    const holder = this.robots.get(burningOn(pot))
    const flight = pot.phase === 'play' ? pot.fly : null
    const isInPlay = Boolean(flight ?? holder)
    near.visible = holder?.id === insideOf
    model.visible = isInPlay && !near.visible
    marker.visible = Boolean(holder) && !near.visible

    if (flight) this.fly(flight, now, t, dt)
    else if (holder) {
      this.handOf(holder.id, model.position)
      model.material.emissiveIntensity = near.material.emissiveIntensity = 1.1 + 0.6 * Math.sin(7 * t)
      if (near.visible) this.flicker(t)
      else this.smoulder(holder.feet, t, dt)
    }
    light.intensity = damp(light.intensity, isInPlay ? 6 + 1.5 * Math.sin(20 * t) : 0, 6, dt)
    if (isInPlay) light.position.copy(model.position)
    return isInPlay ? model.position : null
  }

  explode(at: Vector3): void {
    const { sparks, dust, confetti, rings } = this.fx
    const ground = at.clone().setY(at.y - 1)
    sparks.burst(at, 220, 9, BLAST)
    dust.burst(at, 80, 4, BLAST_SMOKE)
    confetti.burst(at, 40)
    rings.spawn(ground, 0xff7a1a, 9, 0.7)
    rings.spawn(at, 0xfff1c4, 5, 0.4)
    this.light.position.copy(at)
    this.light.intensity = 60
  }

  private handOf(id: string, into: Vector3): Vector3 {
    return this.robots.get(id)?.bot.handR.getWorldPosition(into) ?? into.set(0, 0, 0)
  }

  private fly({ from, to, at, ms }: NonNullable<PotView['fly']>, now: number, t: number, dt: number): void {
    const { position, rotation, material } = this.model
    const feet = this.robots.get(to)?.feet
    this.handOf(from, position)
    if (feet) landing.copy(feet).y += 1.1
    else landing.copy(position)
    const flown = clamp01((now - at) / ms)
    const arc = Math.sin(Math.PI * flown) * (1 + 0.08 * position.distanceTo(landing))
    position.lerp(landing, flown).y += arc
    rotation.x += 14 * dt
    rotation.z += 9 * dt
    material.emissiveIntensity = Math.floor(14 * t) % 2 ? 2.2 : 0.3
    this.fx.sparks.emit({ ...FLAME, p: position, n: 4 })
    this.fx.dust.emit({ ...SMOKE, p: position })
  }

  private flicker(t: number): void {
    this.near.rotation.z = 0.15 * Math.sin(3 * t)
    this.near.position.y = IN_HAND.y + 0.01 * Math.sin(9 * t)
    this.flames.forEach(({ position, scale }, nth) => {
      scale.set(0.2 + 0.04 * Math.sin(17 * t + nth), 0.32 + 0.08 * Math.sin(13 * t + 2 * nth), 1)
      position.set(0.08 * (nth - 1), 0.2 + 0.03 * Math.sin(11 * t + nth), 0)
    })
  }

  private smoulder(feet: Vector3, t: number, dt: number): void {
    const { model, marker, fx } = this
    marker.position.copy(feet).y += 2 + 0.06 * Math.sin(4 * t)
    marker.rotation.y = 3 * t
    fx.sparks.emit({ ...FLAME, p: model.position, n: 3 })
    if (Math.random() < 5 * dt) fx.dust.emit({ ...SMOKE, p: model.position })
    if (Math.random() < 40 * dt) fx.sparks.emit({ ...EMBER, p: marker.position })
  }
}
