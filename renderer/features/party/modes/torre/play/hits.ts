import { Vector3 } from 'three'
import { TOWER_BLOW_PUSH, TOWER_ITEMS, TOWER_RULES, type TowerItemId } from '#shared/party/tower-rules.ts'
import type { AnvilDrop, TowerBlow, TowerFx } from '#shared/party/views/tower.ts'
import { showBanner } from '../../../hud/store.ts'
import { partySynth } from '../../../sound/synth.ts'
import { discard, kickItem } from '../../../core/models.ts'
import { flashShield } from '../models/shield.ts'
import { above, type Arena } from './arena.ts'
import { type Climber, TOWER_SLIP_MS } from './climber.ts'
import type { FirstPerson } from './first-person.ts'
import type { Marks } from './marks.ts'
import { fallingAnvil, glovePunch, type Passing, pow, tracer } from './passing.ts'
import type { Player, Robots } from './robots.ts'

const YELLOW = 0xffd23f
const RARE_PURPLE = 0xc084fc
const PICKED = { color: YELLOW, color2: 0xff7ac0, size: 0.16, life: 0.55, drag: 3, g: 4 }
const STRUCK = { color: 0xffffff, size: 0.2, life: 0.4, drag: 3 }
const BLOCKED = { ...STRUCK, color: 0x7cf7ff }
const SHOT = { color: 0xffe066, color2: 0xff7a1a, size: 0.14, life: 0.3 }
const PUNCHED = { color: 0xffffff, color2: 0xffe066, size: 0.12, life: 0.25, drag: 4 }
const MUZZLE = { color: 0x9dffcf, color2: 0xffe066, size: 0.12, life: 0.22, drag: 4 }
const POW = { color: 0xffe14d, color2: 0xff2d3d, size: 0.2, life: 0.4, drag: 3 }

interface Helpers {
  climber: Climber
  robots: Robots
  marks: Marks
  firstPerson: FirstPerson
}

/** Shows the server's effects, and lets the user feel those that are theirs. */
export class Hits {
  private readonly arena: Arena
  private readonly helpers: Helpers
  private readonly passing = new Set<Passing>()

  constructor(arena: Arena, helpers: Helpers) {
    this.arena = arena
    this.helpers = helpers
    arena.ctx.scope.onFx<TowerFx>((event) => this.onFx(event))
  }

  update(dt: number): void {
    for (const thing of this.passing) if (!thing.step(dt)) this.end(thing)
  }

  /** The anvils of one round must not fall into the next. */
  clear(): void {
    for (const thing of this.passing) this.end(thing)
  }

  private start(thing: Passing): void {
    this.passing.add(thing)
    this.arena.scene.add(thing.model)
  }

  private end(thing: Passing): void {
    this.passing.delete(thing)
    discard(thing.model)
  }

  private isMe(id: string | undefined): boolean {
    return id === this.arena.ctx.me
  }

  private onFx(event: TowerFx): void {
    switch (event.k) {
      case 'pega':
        return this.picked(event.id, event.item)
      case 'soco':
      case 'luva':
      case 'tiro':
        this.strike(event)
        return this.struck(event)
      case 'bigorna':
        return this.rain(event.by, event.drops)
      case 'slip':
        return this.slipped(event.id, event.b)
      case 'confuso':
        return this.confused(event.by)
      case 'pula':
        return this.bounced(event.id, event.mark)
    }
  }

  private picked(id: string, item: TowerItemId): void {
    const { fx } = this.arena
    const feet = this.helpers.robots.get(id)?.bot.root.position
    if (feet) {
      fx.sparks.burst(above(feet, 1.2), 30, 4, PICKED)
      fx.rings.spawn(above(feet, 0.05), TOWER_ITEMS[item]?.rare ? RARE_PURPLE : YELLOW, 2, 0.4)
    }
    if (!this.isMe(id)) return
    partySynth.fxs.box()
    this.helpers.firstPerson.raise()
  }

  private strike({ k, by, to, dx, dz }: TowerBlow): void {
    const { robots, firstPerson } = this.helpers
    const striker = robots.get(by)
    if (k !== 'soco') partySynth.fxs[k === 'luva' ? 'punch' : 'pew']()
    else if (to) partySynth.fxs.hit()
    if (this.isMe(by)) firstPerson.kick()
    if (!striker) return
    kickItem(striker.item?.model)
    const way = new Vector3(dx, 0, dz).normalize()
    // The user's own punch has played at the click.
    if (k === 'soco' && !this.isMe(by)) striker.bot.punch()
    if (k === 'luva') this.start(glovePunch(striker.bot.root.position, way, (tip) => to && this.pow(tip)))
    if (k === 'tiro') this.shoot(striker, robots.get(to), way)
  }

  private pow(tip: Vector3): void {
    const { fx } = this.arena
    this.start(pow(above(tip, 0.4)))
    fx.sparks.burst(tip, 30, 6, POW)
    fx.shake.kick(0.3)
  }

  private shoot(shooter: Player, target: Player | undefined, way: Vector3): void {
    const hand = shooter.bot.handR.getWorldPosition(new Vector3())
    const miss = hand.clone().addScaledVector(way, TOWER_RULES.PISTOL_RANGE)
    this.start(tracer(hand, target ? above(target.bot.root.position, 1) : miss))
    this.arena.fx.sparks.burst(hand, 14, 3, MUZZLE)
  }

  private struck({ k, to, dx, dz, b: isBlocked }: TowerBlow): void {
    const { dust, sparks } = this.arena.fx
    if (this.isMe(to) && !isBlocked) this.helpers.climber.push(dx, dz, TOWER_BLOW_PUSH[k])
    const target = this.helpers.robots.get(to)
    if (!target) return
    const chest = above(target.bot.root.position, 1)
    if (k === 'tiro') sparks.burst(chest, 16, 3, SHOT)
    if (k === 'soco') sparks.burst(chest, 10, 2.5, PUNCHED)
    if (!isBlocked) return dust.burst(chest, 24, 5, STRUCK)
    dust.burst(chest, 10, 2, BLOCKED)
    partySynth.fxs.shield()
    flashShield(target.bubble)
  }

  private rain(by: string, drops: AnvilDrop[]): void {
    if (this.isMe(by)) showBanner('Chuva de bigorna! Cuidado você também.', 'hot', 1800)
    else showBanner(`${this.arena.ctx.name(by)} chamou a chuva de bigorna!`, 'bad', 1800)
    for (const drop of drops) this.start(fallingAnvil(this.arena, this.helpers.climber, drop))
  }

  private slipped(id: string, isBlocked = false): void {
    const { ctx, fx } = this.arena
    const player = this.helpers.robots.get(id)
    partySynth.fxs.slip()
    if (isBlocked) return player && fx.dust.burst(above(player.bot.root.position, 0.5), 10, 2, BLOCKED)
    if (player) player.slipUntil = ctx.serverNow() + TOWER_SLIP_MS
    if (this.isMe(id)) this.helpers.climber.slip()
  }

  private confused(by: string): void {
    partySynth.fxs.warble()
    if (this.isMe(by) || !this.arena.isPlayer()) showBanner('Todo mundo confuso!', 'good', 1300)
    else showBanner('CONFUSO!', 'hot', 1500, `${this.arena.ctx.name(by)} bagunçou o seu controle por 6 s`)
  }

  private bounced(id: string, markId: string): void {
    if (!this.isMe(id)) partySynth.fxs.boing()
    const trampoline = this.helpers.marks.shown.get(markId)?.model
    if (trampoline) trampoline.userData.squash = 1
  }
}
