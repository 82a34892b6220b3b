import { PointLight, type Scene, Sprite, SpriteMaterial, Vector3 } from 'three'
import type { Effects } from '../../core/blocks/effects.ts'
import { between, clamp01, damp, dampPoint } from '../../core/motion.ts'
import { cloudTexture } from '../../core/textures.ts'
import { BOMB_SPOT, BOMB_TURN_SPOT } from './places.ts'

export const BOMB_SOOT_COLOR = 0x6b6670
/** The victim turns black behind the smoke, so many seconds after the bang. */
export const CHAR_AFTER_S = 0.7
const CLOUDS = 16
const CLOUD_GAP_S = 0.02
const HEART = { ...BOMB_SPOT, y: BOMB_SPOT.y + 0.2 }

/** Fire, flash, clouds and embers. */
export class Explosion {
  /** Seconds since the last one. */
  age = Infinity
  private readonly fx: Effects
  private readonly flash = new PointLight(0xffb35c, 0, 14, 1.4)
  private readonly ember = new PointLight(0x9a3a10, 0, 4, 1.4)
  private readonly clouds = Array.from({ length: CLOUDS }, () => ({
    sprite: new Sprite(
      new SpriteMaterial({ map: cloudTexture(), color: BOMB_SOOT_COLOR, depthWrite: false }),
    ),
    rest: new Vector3(),
  }))

  constructor(scene: Scene, fx: Effects) {
    this.fx = fx
    // The fire shines through the smoke.
    fx.sparks.points.renderOrder++
    this.flash.position.copy(HEART).y += 0.4
    this.ember.position.set(0, 1.2, -0.05)
    scene.add(this.flash, this.ember, ...this.clouds.map(({ sprite }) => sprite))
    for (const { sprite } of this.clouds) sprite.visible = false
  }

  start(): void {
    const { sparks, dust, shake } = this.fx
    this.age = 0
    this.flash.intensity = 60
    shake.kick(3)
    sparks.burst(HEART, 220, 8, { color: 0xff5a14, color2: 0xffc23d, life: 0.8, size: 0.3, g: 4, drag: 2.2 })
    sparks.burst(HEART, 90, 3.2, { color: 0xffffff, color2: 0xffe9a8, life: 0.45, size: 0.5, drag: 3 })
    const smoke = { color: BOMB_SOOT_COLOR, jitter: 0.5, spread: 0.5, life: 2, size: 0.45, grow: 2.4 }
    dust.emit({ p: HEART, v: { x: 0, y: 1.1, z: 0 }, n: 40, ...smoke })
    for (const { sprite, rest } of this.clouds) {
      sprite.visible = true
      sprite.position.copy(HEART)
      sprite.material.rotation = between(-0.6, 0.6)
      rest.set(
        BOMB_TURN_SPOT.x + between(-0.8, 0.8),
        between(0.5, 2.1),
        BOMB_TURN_SPOT.z + between(-0.2, 0.5),
      )
    }
  }

  update(booming: boolean, time: number, dt: number): void {
    this.age += dt
    this.flash.intensity = damp(this.flash.intensity, 0, 5, dt)
    const glow = booming && this.age >= CHAR_AFTER_S ? 5 + 1.2 * Math.sin(13 * time) : 0
    this.ember.intensity = damp(this.ember.intensity, glow, 6, dt)
    for (let index = 0; index < CLOUDS; index++) {
      const { sprite, rest } = this.clouds[index]
      if (!sprite.visible) continue
      const age = this.age - index * CLOUD_GAP_S
      const size = 0.4 + 2.2 * clamp01(2.2 * age) + 0.25 * age
      dampPoint(sprite.position, rest, 6, dt)
      sprite.scale.set(size, 0.7 * size, 1)
      sprite.material.opacity = age < 0 ? 0 : clamp01(0.95 - 1.5 * Math.max(0, age - 0.7))
      sprite.visible = age <= 1.6
    }
  }
}
