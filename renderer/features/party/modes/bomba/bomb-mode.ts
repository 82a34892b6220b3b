import { PerspectiveCamera, Scene } from 'three'
import { formatBombClock, PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { BombaView, BombPhase } from '#shared/party/views/bomb.ts'
import { type Cast, createCast } from '../../core/blocks/cast.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { takeGameKeys } from '../../core/blocks/game-keys.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { damp } from '../../core/motion.ts'
import { formatBombSeconds } from '../../hud/formats.ts'
import { isInGame, isPlayer } from '../../hud/players.ts'
import { showBanner } from '../../hud/store.ts'
import { bombaPress } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { Bunker } from './bunker.ts'
import { CLOCK_GREEN, CLOCK_RED } from './clock-face.ts'
import { Explosion } from './explosion.ts'
import { hasLives, hotPlayer } from './places.ts'
import { newSeat, type Seating, updateSeat } from './seats.ts'
import { BombTable } from './table.ts'

const { BOMB_SHOW_MS } = PARTY_RULES
const HIDDEN = '--.--'
const PUSH_S = 0.4
const VERDICT_AFTER_MS = 1500

let activeBombMode: TimeBombMode | null = null

/** For the HUD's button. */
export const pressBombButton = (): void => activeBombMode?.press()

export class TimeBombMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(50, 1, 0.1, 60)
  readonly cast: Cast<Seating>
  readonly table: BombTable

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly bunker: Bunker
  private readonly explosion: Explosion
  /** The last phase, bomb and turn seen, and when one of them changed. */
  private sub: BombPhase | null = null
  private round = 0
  private turn: string | null = null
  private subAt = 0
  /** When the user started the clock. It runs from then, without waiting for the server. */
  private myRun: number | null = null
  private stopSent = false
  /** The answer to the user's start: a refusal, or null. */
  private goP: Promise<string | null> | null = null
  /** The clock of this run has gone dark. */
  private blanked = false
  private time = 0

  constructor(ctx: ModeContext) {
    const { core, scope } = ctx
    this.ctx = ctx
    this.bunker = new Bunker(this.scene, core.hi)
    this.table = new BombTable(this.scene, core.hi)
    this.table.face.draw('00.00', CLOCK_RED, 0)
    this.fx = createEffects(ctx, this.scene, { sparks: [700, 0.15], dust: [900, 0.1] })
    this.explosion = new Explosion(this.scene, this.fx)
    this.cast = createCast(ctx, this.scene, { dress: (bot, id) => newSeat(bot, id, ctx.view()!.bomba!) })
    takeGameKeys(ctx, ({ code, repeat }) => {
      if (!repeat && (code === 'Space' || code.endsWith('Enter'))) this.press()
    })
    scope.listen(core.canvas, 'pointerdown', ({ button }) => {
      if (button === 0 && core.input.on) this.press()
    })
    // oxlint-disable-next-line typescript/no-this-alias
    activeBombMode = this
  }

  wantsLock(): boolean {
    return false
  }

  press(): void {
    const v = this.ctx.view()
    if (!v?.bomba || !this.isMyTurn(v)) return
    const { phase } = v.bomba
    if (phase === 'wait' && this.myRun === null) void this.go()
    else if ((phase === 'wait' || phase === 'run') && !this.stopSent) void this.stop(phase === 'wait')
  }

  view(v: PartyView): void {
    const { bomba } = v
    if (!bomba) return
    const { phase, round, turn, prev } = bomba
    const { me } = this.ctx
    for (const id of bomba.order) this.cast.botOf(id)
    if (phase === this.sub && round === this.round && turn === this.turn) return
    const isNewBomb = round !== this.round
    if (isNewBomb) this.table.dropBomb()

    // The user's own presses were shown when they were made.
    if (phase === 'run') {
      if (this.sub === 'wait' && (this.turn !== me || this.myRun === null)) this.pushAnim(turn)
      partySynth.dip(BOMB_SHOW_MS + 9000, 0.35)
    } else if (phase === 'pass') {
      if (this.sub === 'run' && !(prev === me && this.stopSent)) this.pushAnim(prev)
      partySynth.fxs.whoosh()
    } else if (phase === 'boom') {
      // A victim who leaves meanwhile only passes the turn on.
      if (isNewBomb || this.sub !== 'boom') this.explode(bomba)
    } else if (phase === 'wait' && this.isMyTurn(v)) partySynth.fxs.tickHigh()

    if (phase !== 'run') {
      this.myRun = null
      this.stopSent = false
      this.blanked = false
    }
    this.blanked ||= bomba.acc > 0
    this.sub = phase
    this.round = round
    this.turn = turn
    this.subAt = this.ctx.serverNow()
  }

  update(dt: number): void {
    const { camera } = this
    const v = this.ctx.view()
    this.time += dt
    if (v?.bomba) {
      this.updateProps(v.bomba, dt)
      this.updateSeats(v, v.bomba, dt)
    }
    const distance = Math.max(2.75, 4.6 / (camera.aspect || 1))
    camera.position.set(0, 1.85 + 0.3 * (distance - 2.75), distance)
    camera.lookAt(0, 1.08, -0.7)
    this.fx.update(dt, camera)
  }

  dispose(): void {
    if (activeBombMode === this) activeBombMode = null
    disposeScene(this.scene)
  }

  private isMyTurn(v: PartyView): boolean {
    return v.bomba?.turn === this.ctx.me && isInGame(v, this.ctx.me)
  }

  private async go(): Promise<void> {
    this.myRun = this.ctx.serverNow()
    this.stopSent = false
    this.pushAnim(this.ctx.me)
    const refusal = await (this.goP = bombaPress('go'))
    if (!refusal) return
    this.myRun = null
    showBanner(refusal, 'bad', 1400)
  }

  private async stop(afterGo: boolean): Promise<void> {
    this.stopSent = true
    this.pushAnim(this.ctx.me)
    // Requests may overtake each other, and the server would refuse a stop before the start.
    if (afterGo && (await this.goP)) return void (this.stopSent = false)
    const refusal = await bombaPress('stop')
    if (!refusal) return
    this.stopSent = false
    showBanner(refusal, 'bad', 1400)
  }

  private pushAnim(id: string | null): void {
    const seat = this.cast.actors.get(id ?? '')
    if (seat) seat.push = PUSH_S
    this.table.press()
    partySynth.fxs.press()
  }

  private explode(bomba: BombaView): void {
    const { ctx } = this
    const { victim, last, target } = bomba
    this.table.bomb.visible = false
    this.bunker.swing = 0.45
    this.explosion.start()
    partySynth.fxs.boom()
    partySynth.dip(3000, 0.15)
    if (!victim) return
    const name = victim === ctx.me ? 'Você' : ctx.name(victim)
    const verdict = hasLives(bomba, victim) ? `${name} explodiu!` : `${name} está fora!`
    const times =
      last === null
        ? undefined
        : `Parou em ${formatBombSeconds(last)} s; a bomba era ${formatBombSeconds(target)} s`
    ctx.scope.after(VERDICT_AFTER_MS, () => showBanner(verdict, 'bad', 2400, times))
  }

  private updateProps(bomba: BombaView, dt: number): void {
    const { table, explosion, time } = this
    const { phase, target } = bomba
    table.face.draw(this.clockText(bomba), phase === 'prep' ? CLOCK_GREEN : CLOCK_RED, target)
    table.ring.color.set(this.ringColor(bomba))
    table.update(phase === 'run', dt)
    if (table.isLanding) this.fx.shake.kick(0.25)
    this.bunker.update(phase === 'run', time, dt)
    explosion.update(phase === 'boom', time, dt)
    table.scorch.opacity =
      phase === 'boom' ? Math.min(0.85, 4 * explosion.age) : damp(table.scorch.opacity, 0, 1.5, dt)
  }

  private clockText({ phase, acc, runAt, last, target }: BombaView): string {
    if (phase === 'boom') return Math.floor(3 * this.time) % 2 ? '' : formatBombClock(last ?? target)
    if (phase === 'prep') return '00.00'
    if (phase === 'pass' || acc > 0 || this.blanked) return HIDDEN
    const startedAt = this.myRun ?? (phase === 'run' ? runAt : null)
    const elapsed = startedAt === null ? 0 : this.ctx.serverNow() - startedAt
    if (elapsed < BOMB_SHOW_MS) return formatBombClock(elapsed)
    this.blanked = true
    partySynth.fxs.blank()
    return HIDDEN
  }

  private ringColor({ phase, turn }: BombaView): number {
    const isMine = turn === this.ctx.me
    if (phase === 'wait') return !isMine ? 0x1f6b31 : Math.sin(8 * this.time) > 0 ? 0x39ff6a : 0x168a33
    if (phase !== 'run') return 0x2a2a2a
    if (!this.blanked) return 0xffb02e
    return !isMine ? 0xb01515 : Math.sin(9 * this.time) > 0 ? 0xff2a2a : 0x8a0f0f
  }

  private updateSeats(v: PartyView, bomba: BombaView, dt: number): void {
    const now = this.ctx.serverNow()
    const hot = hotPlayer(bomba, now - this.subAt, (v.endsAt ?? now) - now)
    const moment = { bomba, hot, boomAge: this.explosion.age, fx: this.fx, dt }
    for (const seat of this.cast.actors.values()) {
      const { id, bot } = seat
      bot.root.visible = bomba.order.includes(id) && isPlayer(v, id)
      if (bot.root.visible) updateSeat(seat, moment)
    }
  }
}
