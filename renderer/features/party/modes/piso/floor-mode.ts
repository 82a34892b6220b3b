import { type Mesh, PerspectiveCamera, Scene } from 'three'
import {
  FLOOR_EVENTS,
  FLOOR_HALF,
  floorTileAt,
  floorTileCenter,
  nearestFreeTile,
} from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import {
  FLOOR_CUTS_AFTER_MS,
  type FloorPhase,
  type PisoFx,
  type PisoView,
} from '#shared/party/views/floor.ts'
import { type Cast, createCast } from '../../core/blocks/cast.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { takeGameKeys } from '../../core/blocks/game-keys.ts'
import { lastSeconds } from '../../core/blocks/last-seconds.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { between } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { pisoDevEvent } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { keepRoomInSight } from '../../core/scenery.ts'
import { ejection, type Falling, type FloorBot, updateFall } from './floor-bots.ts'
import { FloorPlayer, showFallenForGood } from './floor-player.ts'
import { buildStage, swayLasers } from './stage.ts'
import { TilePicker } from './tile-picker.ts'
import { buildFloor, dropTile, type FloorTile, resetTiles, updateTiles } from './tiles.ts'
import { Wind, windOf } from './wind.ts'

const { PISO_CUT_MS, PISO_PUNCH_PUSH } = PARTY_RULES
const FLOOR_DROP_DELAY_MS = 350
const EJECT_AFTER_MS = 250
const LATE_FALL_AFTER_MS = 600

/** Null for a tile that nobody chose. */
function cutDelayMs({ cuts }: PisoView, tile: number | null): number | null {
  const at = tile === null ? -1 : cuts.indexOf(tile)
  return at < 0 ? null : FLOOR_CUTS_AFTER_MS + (at + 1) * PISO_CUT_MS
}

export class TrickFloorMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(48, 1, 0.1, 200)
  readonly cast: Cast<Falling>
  readonly tiles: FloorTile[]
  readonly player: FloorPlayer

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly lasers: Mesh[]
  private readonly wind: Wind
  private readonly picker: TilePicker
  private readonly tick: () => void
  private round = 0
  private turn = 0
  private sub: FloorPhase | null = null
  private frozen = false
  private time = 0
  /** Runs faster in the wind. */
  private laserAngle = 0

  constructor(ctx: ModeContext) {
    const { core, scope } = ctx
    this.ctx = ctx
    this.tiles = buildFloor(this.scene, core.hi)
    this.lasers = buildStage(this.scene, core.hi)
    this.fx = createEffects(ctx, this.scene, { sparks: [500, 0.2], confetti: 260 })
    this.wind = new Wind(this.scene, this.fx.sparks)
    this.picker = new TilePicker(ctx, this.scene, this.camera)
    this.cast = createCast<Falling>(ctx, this.scene, {
      tagScale: 2,
      dress: () => ({ fall: null, eject: null }),
    })
    this.player = new FloorPlayer(ctx, this.cast, this.fx, this.tiles)
    this.tick = lastSeconds(ctx)
    takeGameKeys(ctx)
    scope.listen(core.canvas, 'pointerdown', ({ button }) => {
      if (button === 0 && core.input.on) this.player.punch()
    })
    scope.onFx<PisoFx>((fx) => this.onFx(fx))
    scope.expose('__ptPiso', this.automation())
  }

  wantsLock(): boolean {
    return false
  }

  view({ piso }: PartyView): void {
    if (!piso) return
    for (const id in piso.spawns) this.cast.botOf(id)
    if (piso.round !== this.round) this.beginRound(piso)
    if (piso.phase !== this.sub || piso.turn !== this.turn) {
      this.enter(piso)
      this.sub = piso.phase
      this.turn = piso.turn
    } else if (piso.phase === 'drop' && piso.ev === 'briga') for (const id of piso.out) this.lateOut(id)
  }

  update(dt: number): void {
    const { ctx, camera } = this
    const { piso, endsAt } = ctx.view() ?? {}
    const now = ctx.serverNow()
    this.time += dt
    if (piso) {
      if (piso.phase === 'pick' && piso.ev !== 'briga' && endsAt && now >= endsAt) this.frozen = true
      if (piso.phase === 'pick' || piso.phase === 'mark') this.tick()
      for (const actor of this.cast.actors.values()) this.updateBot(actor, piso, dt)
      updateTiles(this.tiles, piso, this.time, dt)
      this.picker.update(piso, this.time)
      this.wind.update(windOf(piso), now, dt)
      swayLasers(this.lasers, (this.laserAngle += (windOf(piso) ? 1.8 : 1) * dt))
    }
    camera.position.set(0, 14, 12.6)
    camera.lookAt(0, 0, -1)
    keepRoomInSight(camera)
    this.fx.update(dt, camera)
  }

  dispose(): void {
    disposeScene(this.scene)
  }

  private updateBot(actor: FloorBot, piso: PisoView, dt: number): void {
    const { id, bot, fall } = actor
    if (fall !== null) return updateFall(actor, this.ctx.serverNow() - fall, dt, this.fx.sparks)
    const { phase, ev } = piso
    const isMe = id === this.ctx.me
    if (isMe && id in piso.spawns) this.player.update(piso, this.frozen, dt)
    else {
      // Also when frozen: poses come late, and the last step may be the one onto the safe tile.
      const pose = this.cast.follow(actor, dt)
      bot.animate(dt, { speed: this.frozen ? 0 : pose?.m, air: pose?.a })
    }
    if (phase === 'ready' || phase === 'over') return
    const unseen =
      ev !== 'briga' && (phase === 'mark' || (phase === 'pick' && (ev === 'corte' || !this.frozen)))
    bot.root.visible = piso.alive.includes(id) && (isMe || !unseen)
  }

  private beginRound(piso: PisoView): void {
    const { spawns, holes, alive } = piso
    const { player, ctx } = this
    // The first view may come in the middle of a round.
    function spotOf(id: string) {
      if (!(id in spawns) || !alive.includes(id)) return null
      const { x, z } = floorTileCenter(nearestFreeTile(spawns[id], holes))
      return { x, z, yaw: Math.atan2(-x, -z) }
    }
    this.round = piso.round
    this.sub = null
    this.frozen = false
    this.picker.clearMarks()
    resetTiles(this.tiles, holes)
    this.cast.toSpawns(spotOf)
    for (const actor of this.cast.actors.values()) actor.fall = actor.eject = null
    const { yaw = 0, ...spot } = spotOf(ctx.me) ?? { x: 0, z: 0 }
    player.walker.place(spot)
    player.walker.yaw = yaw
    player.backAt = null
  }

  private enter(piso: PisoView): void {
    const { phase, round, rounds, ev } = piso
    const { fxs } = partySynth
    if (phase === 'show' || phase === 'pick') {
      this.frozen = false
      this.player.beginPhase()
    } else if (phase === 'mark' || phase === 'drop') {
      this.frozen = ev !== 'briga'
      this.player.backAt = null
    }

    if (phase === 'ready') {
      const event = ev && FLOOR_EVENTS[ev]
      const title = `Rodada ${round} de ${rounds}${event ? `: ${event.name}!` : ''}`
      showBanner(title, 'hot', 2600, event?.how ?? 'Leia a PALAVRA, não a cor!')
      fxs.whistle()
    } else if (phase === 'show') this.onShow(piso)
    else if (phase === 'pick') {
      fxs.go()
      const style = { n: 2, v: { x: 0, y: 2.5, z: 0 }, jitter: 1.4, color: 0xffffff, life: 0.5, size: 0.22 }
      for (const { mesh, home } of this.tiles) if (mesh.visible) this.fx.sparks.emit({ p: home, ...style })
    } else if (phase === 'mark') {
      fxs.lock()
      const hint = 'Ninguém se vê: clique em um quadrado (pode ser o seu)'
      if (piso.alive.includes(this.ctx.me))
        showBanner('Escolha um quadrado para derrubar!', 'hot', 1800, hint)
      else showBanner('Quem ficou escolhe o que cai!', 'info', 1800)
    } else if (phase === 'drop') this.onDrop(piso)
    else this.onOver(piso)
  }

  private onShow({ alive, holes }: PisoView): void {
    if (alive.includes(this.ctx.me)) {
      this.player.walker.fell = false
      this.player.backAt = null
    }
    if (this.sub === 'drop' || this.sub === 'mark') resetTiles(this.tiles, holes)
    this.picker.clearMarks()
    for (const actor of this.cast.actors.values()) {
      actor.eject = null
      if (actor.fall === null) actor.bot.setExpr('idle')
    }
    partySynth.fxs.beat()
  }

  private onDrop(piso: PisoView): void {
    const { scope, me } = this.ctx
    const { fxs } = partySynth
    const throws = piso.ev === 'seq'
    fxs.clang()
    if (!throws) this.dropTiles(piso)
    this.picker.showMarks(piso, this.tiles)
    for (const id of piso.out) this.putOut(this.cast.botOf(id), piso)
    if (!throws) scope.after(450, () => fxs.fall())
    else if (piso.out.length) scope.after(EJECT_AFTER_MS, () => fxs.eject())

    if (piso.out.includes(me)) {
      this.player.walker.fell = true
      if (throws) showBanner('Arremessado!', 'bad', 1500, 'Não terminou a sequência')
      else showFallenForGood()
    } else if (piso.alive.includes(me)) {
      showBanner('Ficou de pé!', 'good', 1100, piso.ev === 'briga' ? 'A briga continua!' : undefined)
      fxs.point()
    }
  }

  private dropTiles(piso: PisoView): void {
    this.tiles.forEach((tile, index) => {
      const cutMs = cutDelayMs(piso, index)
      if (!tile.mesh.visible || (cutMs === null && piso.tiles?.[index] === piso.word)) return
      dropTile(tile, (cutMs ?? FLOOR_DROP_DELAY_MS * between(1, 2)) / 1000)
      if (cutMs === null) return
      this.ctx.scope.after(cutMs, () => {
        partySynth.fxs.cut()
        this.fx.shake.kick(0.7)
      })
    })
  }

  private putOut(actor: FloorBot, piso: PisoView): void {
    const { root } = actor.bot
    const { x, z } = piso.spots[actor.id] ?? root.position
    root.position.set(x, 0, z)
    root.visible = true
    actor.bot.setExpr('scared')
    actor.eject = piso.ev === 'seq' ? ejection(root.position) : null
    const delayMs = actor.eject ? EJECT_AFTER_MS : cutDelayMs(piso, floorTileAt(x, z))
    actor.fall = this.ctx.serverNow() + (delayMs ?? FLOOR_DROP_DELAY_MS)
  }

  private lateOut(id: string): void {
    const actor = this.cast.botOf(id)
    if (actor.fall !== null) return
    // One that is on its way down would hang in the air while it waits.
    actor.fall = this.ctx.serverNow() + (actor.bot.root.position.y < 0 ? 0 : LATE_FALL_AFTER_MS)
    actor.bot.setExpr('scared')
    if (id !== this.ctx.me) return
    if (!this.player.walker.fell) showFallenForGood()
    this.player.walker.fell = true
  }

  private onOver({ alive }: PisoView): void {
    if (alive.includes(this.ctx.me)) {
      this.fx.confetti.burst({ x: 0, y: 3, z: 0 }, 160)
      partySynth.fxs.fanfare()
    }
    this.picker.clearMarks()
    const several = alive.length ? 'Acabou o tempo!' : 'Ninguém ficou de pé!'
    showBanner(alive.length === 1 ? `${this.ctx.name(alive[0])} sobreviveu!` : several, 'info', 2400)
  }

  private onFx({ k, by, to, dx, dz }: PisoFx): void {
    const { actors } = this.cast
    if (k !== 'soco') return
    // The user's own arm has swung already.
    if (by !== this.ctx.me) actors.get(by)?.bot.punch()
    const target = to && actors.get(to)?.bot
    if (!target) return
    const { x, y, z } = target.root.position
    partySynth.fxs.punch()
    this.fx.sparks.burst({ x, y: y + 1, z }, 18, 5, {
      color: 0xffe066,
      color2: 0xffffff,
      life: 0.4,
      size: 0.3,
    })
    if (to !== this.ctx.me) return
    this.player.walker.shove(dx * PISO_PUNCH_PUSH, dz * PISO_PUNCH_PUSH)
    this.fx.shake.kick(1)
    target.setExpr('scared')
  }

  private automation() {
    const { walker, sequence } = this.player
    const moveTo = (spot: { x: number; z?: number }) => void Object.assign(walker.pos, spot)
    return {
      to: (tile: number) => moveTo(floorTileCenter(tile)),
      off: () => moveTo({ x: FLOOR_HALF + 1.5 }),
      at: (x: number, z: number) => moveTo({ x, z }),
      mark: (tile: number) => this.picker.mark(tile),
      punch: () => this.player.punch(),
      ev: pisoDevEvent,
      state: () => {
        const { tiles, word, word2, ev, holes, seq } = this.ctx.view()?.piso ?? {}
        const seen = [...this.cast.actors.values()].filter(
          ({ id, bot }) => id !== this.ctx.me && bot.root.visible,
        )
        const own = { prog: sequence.prog, fell: walker.fell, pos: walker.pos }
        return { tiles, word, word2, ev, holes, seq, ...own, visible: seen.map(({ id }) => id) }
      },
    }
  }
}
