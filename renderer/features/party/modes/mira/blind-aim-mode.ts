import { Scene } from 'three'
import type { PartyView } from '#shared/party/views.ts'
import type { MiraView } from '#shared/party/views/blind-aim.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { lastSeconds } from '../../core/blocks/last-seconds.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'
import { around } from '../../core/models.ts'
import { AimWalker } from './aim-walker.ts'
import { Aiming, OUT_OF_SIGHT, TURN_RATE } from './aiming.ts'
import { MIRA_BEAM_GREEN } from './blaster.ts'
import { AimCamera } from './cameras.ts'
import { Firing } from './firing.ts'
import { addSunset, Platform } from './platform.ts'
import { createShooters, type Shooters } from './shooters.ts'

const ALARM_MS = 3000
/** Changes of the edge's colour in a second. */
const ALARM_RATE = 6
const CRUMB = { color: '#ffd9e8', color2: '#8a5be0', size: 0.5, life: 1.5, g: 7, spread: 0.6, jitter: 0.4 }

/** "Mira Cega": everybody takes aim unseen, then the shots fall one by one. */
export class BlindAimMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new AimCamera()
  readonly walker = new AimWalker()
  readonly platform = new Platform()
  readonly shooters: Shooters

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly firing: Firing
  private readonly driftClouds = addSunset(this.scene)
  private readonly tick: () => void
  /** Null while the user only watches. */
  private aiming: Aiming | null = null
  /** Of the last view: the shoot-out, the game's round and the phase. */
  private last?: { round: number; match: number; phase: MiraView['phase'] }
  private t = 0

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.scene.add(this.platform.group)
    this.fx = createEffects(ctx, this.scene, { sparks: [700, 0.2], dust: [400, 0.3], confetti: 300 })
    this.shooters = createShooters(ctx, this.scene)
    this.firing = new Firing(ctx, this.scene, this.fx)
    this.tick = lastSeconds(ctx)
    ctx.scope.expose('__ptCam', () => this.walker.yaw)
  }

  wantsLock(): boolean {
    return this.ctx.view()?.mira?.phase === 'aim' && Boolean(this.aiming?.wantsLock)
  }

  view({ mira, rnd, endsAt }: PartyView): void {
    if (!mira) return
    const { last, platform } = this
    const { round, phase } = mira
    this.last = { round, phase, match: rnd?.n ?? 0 }
    platform.rWant = mira.r
    if (round === last?.round && phase === last.phase) return

    if (!last) platform.rCur = mira.r
    else if (round !== last.round || phase === 'aim') {
      if (mira.r < platform.rCur - 0.05) this.crumble()
      if (rnd && rnd.n > last.match)
        showBanner(`Rodada ${rnd.n} de ${rnd.of}`, 'info', 2000, 'A plataforma voltou inteira!')
    }
    this.shooters.hideAll()
    this.aiming = null
    if (phase === 'aim') return this.startAim(mira)
    this.firing.start(mira, endsAt, this.shooters)
    this.ctx.core.input.unlock()
  }

  update(dt: number): void {
    const { camera, platform, aiming } = this
    const { mira, endsAt } = this.ctx.view() ?? {}
    const leftMs = endsAt ? endsAt - this.ctx.serverNow() : 0
    const t = (this.t += dt)
    const isAlarm = mira?.phase === 'aim' && leftMs > 0 && leftMs < ALARM_MS
    platform.update(dt, isAlarm && Math.floor(t * ALARM_RATE) % 2 === 0)
    this.driftClouds(dt)

    if (mira && aiming) {
      if (!aiming.locked) this.tick()
      aiming.update(mira, leftMs, t, dt)
      if (aiming.falling) camera.watchFall(this.walker, mira.r, dt)
      else camera.overShoulder(this.walker, dt)
    } else if (mira) {
      if (mira.phase === 'aim') this.watchAiming(mira, dt)
      else this.firing.update(dt)
      camera.orbit(t, mira.r, dt)
    }
    this.fx.update(dt, mira && camera)
  }

  dispose(): void {
    disposeScene(this.scene)
  }

  private crumble(): void {
    const { rCur } = this.platform
    for (const angle of around(90))
      this.fx.dust.emit({ ...CRUMB, p: { x: Math.cos(angle) * rCur, y: 0, z: Math.sin(angle) * rCur } })
    partySynth.fxs.rustle()
    showBanner('A plataforma encolheu!', 'info', 1800)
  }

  private startAim({ me, alive }: MiraView): void {
    const { ctx, fx, shooters, walker } = this
    this.firing.stop()
    if (!me || !alive.includes(ctx.me)) return setPartyHud({ me: 'watch' })
    walker.place(me, 0)
    walker.yaw = me.yaw
    this.aiming = new Aiming({ ctx, fx, shooters, walker }, shooters.stand(ctx.me, me, MIRA_BEAM_GREEN))
    setPartyHud({ me: 'move' })
    ctx.core.input.lockIfOn()
  }

  private watchAiming({ alive }: MiraView, dt: number): void {
    const { shooters } = this
    for (const { id, bot } of shooters.actors.values()) bot.root.visible &&= alive.includes(id)
    for (const id of alive) {
      const pose = id === this.ctx.me ? null : shooters.poses.pose(id)
      if (!pose) continue
      const actor = shooters.botOf(id)
      const { bot } = actor
      if (!bot.root.visible) shooters.stand(id, { ...pose, yaw: pose.r }, MIRA_BEAM_GREEN)
      shooters.follow(actor, dt, TURN_RATE)
      bot.root.visible = pose.y > OUT_OF_SIGHT
      bot.animate(dt, { speed: pose.m, air: pose.a, aim: true })
    }
  }
}
