/*
 * Draws bombs as three.js models, one for each bomb id, from the list in the game's view. `sync`
 * makes the models match that list and places the new ones, and `update` then moves, swells and
 * sparks them as time goes on. Both take their target from `bombPlace`, which works out a throw or
 * a slide from where and when it began, so the list need not change while a bomb is on its way.
 * `update` skips a bomb without a model, so `sync` has to come first for it to show.
 */
import { CylinderGeometry, Group, MeshStandardMaterial, type Object3D, SphereGeometry, Vector3 } from 'three'
import { lerp } from '#shared/numbers.ts'
import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import type { BomberBomb } from '#shared/party/views/bomber.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { between, clamp01, dampPoint } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import { addMesh, flatMaterial, glossyMaterial, makeSprite } from '../../core/models.ts'
import type { Board } from './board.ts'

const FUSE_TIP = new Vector3(0.28, 0.9, 0)
const FUSE_SPARK = {
  v: new Vector3(0, 1.2, 0),
  spread: 0.8,
  color: '#ffe27a',
  color2: '#ff8a1a',
  size: 0.07,
  life: 0.3,
}
const THROW_HEIGHT = 2.4
/** A longer throw has gone round the edge, and must not be seen crossing the board. */
const LONGEST_ARC = 4

function bombObj(): Group {
  const model = new Group()
  addMesh(model, new SphereGeometry(0.34, 24, 16), glossyMaterial('#14141c', { clearcoat: 1 }), 0, 0.34, 0)
  const metal = new MeshStandardMaterial({ color: '#9aa0ad', metalness: 0.7, roughness: 0.35 })
  addMesh(model, new CylinderGeometry(0.11, 0.13, 0.12, 14), metal, 0.12, 0.66, 0, 0, 0, -0.4)
  const cord = new MeshStandardMaterial({ color: '#d8b77e' })
  addMesh(model, new CylinderGeometry(0.025, 0.025, 0.22, 6), cord, 0.2, 0.78, 0, 0, 0, -0.7)
  addMesh(model, new SphereGeometry(0.07, 10, 8), flatMaterial('#ff2020'), -0.1, 0.5, 0.28).name = 'light'
  const spark = Object.assign(makeSprite(glowTexture(), '#ffd76a', 0.45), { name: 'spark' })
  spark.position.copy(FUSE_TIP)
  return model.add(spark)
}

/** In cells, with its height. */
function bombPlace({ x, y, fly, slide }: BomberBomb, now: number): [x: number, y: number, height: number] {
  if (fly) {
    const flown = clamp01((now - fly.at) / fly.ms)
    // Thrown from x 0 to x 6, a bomb spans more than 4 cells, so its share is rounded: it stays at
    // 0 for the first half of the flight and is at 6 from then on. Its height still follows the
    // smooth arc.
    const jumps = Math.max(Math.abs(x - fly.x), Math.abs(y - fly.y)) > LONGEST_ARC
    const share = jumps ? Math.round(flown) : flown
    return [lerp(fly.x, x, share), lerp(fly.y, y, share), Math.sin(Math.PI * flown) * THROW_HEIGHT]
  }
  if (!slide) return [x, y, 0]
  // Held at 0.95 of the step, so the bomb waits there until the list brings its next place. A
  // start that lies in the future counts as no time gone, or the bomb would slide backwards.
  const ahead = Math.min(0.95, (Math.max(0, now - slide.at) / 1000) * BOMBER_RULES.KICK_SPEED)
  return [slide.x + slide.dx * ahead, slide.y + slide.dy * ahead, 0]
}

function pulseRate({ at, fuse }: BomberBomb, now: number): number {
  // No fuse counts as endless time, which gives the slowest beat. With 1000 ms left the rate is 9.
  const leftMs = fuse === null ? Infinity : at + fuse - now
  return leftMs > 1500 ? 4 : leftMs > 700 ? 9 : 18
}

/**
 * Scratch for `update`: first the bomb's target, then the spark's start. The target's height must
 * be read before the sparks overwrite it.
 */
const place = new Vector3()

export class Bombs {
  /** Hidden in the group, so that the scene frees what its copies share. */
  private readonly original = Object.assign(bombObj(), { visible: false })
  readonly group = new Group().add(this.original)
  private readonly models = new Map<string, Object3D>()

  /** Gives the new ones. */
  sync(listed: BomberBomb[], board: Board, now: number): BomberBomb[] {
    for (const [id, model] of this.models) {
      if (listed.some((bomb) => bomb.id === id)) continue
      model.removeFromParent()
      this.models.delete(id)
    }
    const laid = listed.filter(({ id }) => !this.models.has(id))
    for (const bomb of laid) {
      // A clone shares geometry and materials with the original, but also copies its `visible:
      // false`, which has to be undone.
      const model = Object.assign(this.original.clone(), { visible: true })
      board.at(...bombPlace(bomb, now), model.position)
      this.group.add(model)
      this.models.set(bomb.id, model)
    }
    return laid
  }

  update(listed: BomberBomb[], board: Board, fx: Effects, now: number, time: number, dt: number): void {
    for (const bomb of listed) {
      const model = this.models.get(bomb.id)
      if (!model) continue
      dampPoint(model.position, board.at(...bombPlace(bomb, now), place), 25, dt)
      // The height is set outright: damped like the rest, it would lag behind the throw's arc.
      model.position.y = place.y
      const swell = 1 + 0.12 * Math.sin(time * pulseRate(bomb, now))
      // Height shrinks as width grows: at a swell of 1.12 the bomb is about 0.89 high.
      model.scale.set(swell, 1 / swell, swell)
      model.getObjectByName('light')!.visible = bomb.fuse === null && Math.floor(time * 4) % 2 === 0
      model.getObjectByName('spark')!.scale.setScalar(between(0.35, 0.6))
      if (Math.random() < 0.5)
        fx.sparks.emit({ ...FUSE_SPARK, p: place.addVectors(model.position, FUSE_TIP) })
    }
  }
}
