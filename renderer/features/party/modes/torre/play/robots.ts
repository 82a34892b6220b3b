import { type Group, Sprite } from 'three'
import { onTowerTop, type TowerItemId } from '#shared/party/tower-rules.ts'
import type { TowerView } from '#shared/party/views/tower.ts'
import { type Actor, type Cast, createCast } from '../../../core/blocks/cast.ts'
import { every } from '../../../core/blocks/every.ts'
import { damp } from '../../../core/motion.ts'
import type { Robot } from '../../../robot/robot.ts'
import { buildDizzyRing } from '../models/confusion.ts'
import { buildTowerItem } from '../models/items.ts'
import { discard, runTicks, showUsesLeft } from '../../../core/models.ts'
import { buildShieldBubble, type ShieldBubble } from '../models/shield.ts'
import type { Arena } from './arena.ts'
import { TOWER_SLIP_MS } from './climber.ts'

const TOWER_POSE_MS = 66

interface Gear {
  item?: { k: TowerItemId; model: Group }
  bubble: ShieldBubble
  dizzy: Group
  slipUntil: number
}

export type Player = Actor<Gear>

function dress({ root }: Robot): Gear {
  const [bubble, dizzy] = [buildShieldBubble().translateY(0.85), buildDizzyRing()]
  root.add(bubble, dizzy)
  // It wobbles about its own axes, whichever way it faces.
  root.rotation.order = 'YXZ'
  // Names don't give away who is behind the pillar.
  root.traverse((part) => {
    if (part instanceof Sprite) part.material.depthTest = true
  })
  return { bubble, dizzy, slipUntil: 0 }
}

/** The players' robots, with what each holds and suffers. */
export class Robots {
  private readonly arena: Arena
  private readonly cast: Cast<Gear>
  private readonly poseBeat = every(TOWER_POSE_MS)

  constructor(arena: Arena) {
    this.arena = arena
    this.cast = createCast(arena.ctx, arena.scene, { tagMe: false, dress })
  }

  get(id: string | undefined): Player | undefined {
    return id === undefined ? undefined : this.cast.actors.get(id)
  }

  /** Everybody but the user. */
  others(): Player[] {
    return [...this.cast.actors.values()].filter(({ id }) => id !== this.arena.ctx.me)
  }

  view({ spawns, held }: TowerView): void {
    for (const id of this.cast.actors.keys()) if (!(id in spawns)) this.cast.remove(id)
    for (const id of Object.keys(spawns)) {
      const player = this.cast.botOf(id)
      const item = held[id]
      if (player.item?.k !== item?.k) {
        discard(player.item?.model)
        player.item = item && { k: item.k, model: this.putInHand(player.bot, item.k) }
      }
      if (item) showUsesLeft(player.item!.model, item.n)
    }
  }

  toSpawns(): void {
    this.cast.toSpawns(this.arena.spawnPoint)
  }

  update(dt: number): void {
    for (const player of this.cast.actors.values()) {
      const isMe = player.id === this.arena.ctx.me
      if (isMe) this.showMe(player, dt)
      else this.showOther(player, dt)
      this.showGear(player, dt, !(isMe && this.arena.isInside()))
    }
  }

  private putInHand({ handR }: Robot, id: TowerItemId): Group {
    const model = buildTowerItem(id)
    model.scale.setScalar(1.5)
    model.position.set(0, -0.08, 0.16)
    handR.add(model)
    return model
  }

  private showMe({ bot, item }: Player, dt: number): void {
    const { walker, isInside, isConfused } = this.arena
    const { feet } = walker
    bot.root.position.copy(feet)
    bot.root.rotation.y = walker.yaw
    bot.setHeadVisible(!isInside())
    bot.setExpr(isConfused() ? 'scared' : onTowerTop(feet.x, feet.y, feet.z) ? 'happy' : 'focus')
    bot.animate(dt, { speed: walker.pace, air: !walker.onFloor, hold: Boolean(item), look: walker.pitch })
    if (this.poseBeat.due(dt)) this.cast.poses.send(walker.pose())
  }

  private showOther(player: Player, dt: number): void {
    const { id, bot, item } = player
    const { tower, isConfused } = this.arena
    const pose = this.cast.follow(player, dt)
    bot.setExpr(isConfused(id) ? 'scared' : tower()?.on[id] === undefined ? 'idle' : 'happy')
    bot.animate(dt, { speed: pose?.m, air: pose?.a, hold: Boolean(item), look: pose?.p })
  }

  private showGear({ id, bot, item, bubble, dizzy, slipUntil }: Player, dt: number, isSeen: boolean): void {
    const { t, ctx, isShielded, isConfused } = this.arena
    const { rotation } = bot.root
    const slip = (slipUntil - ctx.serverNow()) / TOWER_SLIP_MS
    rotation.z = slip > 0 ? Math.sin(22 * t) * 0.6 * slip : damp(rotation.z, 0, 10, dt)
    rotation.x = slip > 0 ? Math.sin(17 * t + 1) * 0.5 * slip : damp(rotation.x, 0, 10, dt)
    bubble.visible = isSeen && isShielded(id)
    bubble.scale.setScalar(1 + 0.03 * Math.sin(6 * t))
    runTicks(bubble, t, dt)
    dizzy.visible = isSeen && isConfused(id)
    runTicks(dizzy, t, dt)
    if (!item) return
    item.model.visible = isSeen
    // The raised arm would point every pistol at the sky.
    item.model.rotation.x = -bot.armR.rotation.x
    runTicks(item.model, t, dt)
  }
}
