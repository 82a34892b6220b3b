import { type Scene, type Sprite, Vector3 } from 'three'
import { burningOn, type PotView } from '#shared/party/views/potato.ts'
import { type Actor, type Cast, createCast } from '../../core/blocks/cast.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import type { Walker } from '../../core/blocks/walker.ts'
import type { ModeContext } from '../../core/mode.ts'
import { damp } from '../../core/motion.ts'
import { ROBOT_CROUCH_DROP } from '../../robot/motion.ts'
import type { Expression } from '../../robot/robot.ts'
import { type PlayroomMap, SPAWNS } from './playroom/playroom.ts'
import { inSight, type Stance } from './sight.ts'

const TAG = { height: 2.95, scale: 1.6 }
/** Sight tests a second, for each name. */
const POT_SIGHT_RATE = 8
const SOOT = {
  v: new Vector3(0, 1.1, 0),
  color: '#5c5664',
  color2: '#9a94a2',
  size: 0.35,
  grow: 2.6,
  life: 1.4,
  jitter: 0.3,
  spread: 0.2,
}

interface Seen extends Stance {
  feet: Vector3
  tag?: Sprite
  seen: boolean
  /** Seconds to the next sight test. */
  seenT: number
}
export type PotatoBot = Actor<Seen>

export const spawnOf = ({ spawns }: PotView, id: string) => SPAWNS[(spawns[id] ?? 0) % SPAWNS.length]

const KNEE = 0.3
const SETTLING_SPEED = 8
const DOWN = new Vector3(0, -1, 0)
const above = new Vector3()

/** Everybody's robot, with a name that shows only while they can be seen. */
export class Robots {
  readonly cast: Cast<Seen>
  private readonly me: string
  private readonly fx: Effects
  private readonly map: PlayroomMap

  constructor(ctx: ModeContext, scene: Scene, fx: Effects, map: PlayroomMap) {
    this.map = map
    this.me = ctx.me
    this.fx = fx
    this.cast = createCast<Seen>(ctx, scene, {
      tagMe: false,
      dress({ root }) {
        const tag = root.getObjectByName('tag') as Sprite | undefined
        if (tag) {
          Object.assign(tag.material, { depthTest: true, opacity: 0 })
          tag.scale.multiplyScalar(TAG.scale)
        }
        return { feet: root.position, crouch: 0, tag, seen: false, seenT: Math.random() / POT_SIGHT_RATE }
      },
    })
  }

  get(id: string | null | undefined): PotatoBot | undefined {
    return this.cast.actors.get(id ?? '')
  }

  /** Those who are still in the round. */
  others({ spawns }: PotView): PotatoBot[] {
    return [...this.cast.actors.values()].filter(({ id }) => id !== this.me && id in spawns)
  }

  view(pot: PotView, isNewRound: boolean): void {
    const { cast } = this
    for (const id of Object.keys(pot.spawns)) cast.botOf(id)
    for (const actor of cast.actors.values()) {
      if (isNewRound) Object.assign(actor, { crouch: 0 }).bot.setCharred(false)
      // Who has burned stays as a warning; who has left doesn't.
      if (!(actor.id in pot.spawns) && !actor.bot.charred) cast.remove(actor.id)
    }
    if (isNewRound) cast.toSpawns((id) => spawnOf(pot, id))
  }

  /** `walker` is the user's while they play. */
  update(pot: PotView, walker: Walker | null, isInside: boolean, dt: number): void {
    for (const actor of this.cast.actors.values()) {
      const { id, bot, feet } = actor
      const isMe = id === this.me
      const isIn = id in pot.spawns
      const pose = !isIn ? null : isMe ? walker?.pose() : this.cast.follow(actor, dt)
      if (isMe) bot.setHeadVisible(!isInside)
      if (!isIn) this.settle(feet, dt)
      else if (isMe && walker) {
        feet.copy(walker.feet)
        bot.root.rotation.y = walker.yaw
      }
      const hold = burningOn(pot) === id
      actor.crouch = pose?.c ?? 0
      bot.setExpr(this.moodOf(actor, pot))
      bot.animate(dt, { speed: pose?.m, air: pose?.a, look: pose?.p, crouch: actor.crouch, hold })
      if (bot.charred && !(isMe && isInside) && Math.random() < 14 * dt)
        this.fx.dust.emit({ ...SOOT, p: above.copy(feet).setY(feet.y + 1.6) })
    }
  }

  updateTags(eye: Vector3, dt: number): void {
    for (const actor of this.cast.actors.values()) {
      const { tag } = actor
      if (!tag) continue
      if ((actor.seenT -= dt) <= 0) {
        actor.seenT += 1 / POT_SIGHT_RATE
        actor.seen = inSight(this.map, eye, actor)
      }
      tag.material.opacity = damp(tag.material.opacity, Number(actor.seen), actor.seen ? 10 : 14, dt)
      tag.visible = tag.material.opacity > 0.02
      tag.position.y = TAG.height - ROBOT_CROUCH_DROP * actor.crouch
    }
  }

  /** Somebody who went out in mid-jump would hang in the air. */
  private settle(feet: Vector3, dt: number): void {
    const drop = this.map.solids.clip(above.copy(feet).setY(feet.y + KNEE), DOWN, 10) - KNEE
    feet.y = Math.max(0, feet.y - Math.min(drop, SETTLING_SPEED * dt))
  }

  private moodOf({ id, bot }: PotatoBot, pot: PotView): Expression {
    if (bot.charred) return 'dead'
    if (burningOn(pot) === id) return 'hot'
    return id !== this.me && pot.fly?.to === id ? 'scared' : 'idle'
  }
}
