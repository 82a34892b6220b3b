import { Mesh, PerspectiveCamera, Scene, SphereGeometry } from 'three'
import type { Pose } from '#shared/party/poses.ts'
import { RUNNER_POWERS, RUNNER_RULES, type RunnerPower } from '#shared/party/runner-rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { CorreFx, CorreView } from '#shared/party/views/runner.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import { takeGameKeys } from '../../core/blocks/game-keys.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { clamp01 } from '../../core/motion.ts'
import { PoseChannel } from '../../core/pose-channel.ts'
import type { Scope } from '../../core/scope.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'
import { keepRoomInSight } from '../../core/scenery.ts'
import { flatMaterial, GLOWING } from '../../core/models.ts'
import { fryFx, waveFx } from './effects.ts'
import { frying, RunnerFigure } from './figure.ts'
import { FollowCamera, RUNNER_SPECTATE_DELAY, Spectator } from './follow-camera.ts'
import { OwnRun } from './own-run.ts'
import { addBackdrop } from './track/backdrop.ts'
import { RUNNER_PLAYER_Z, RUNNER_TRACK_Z } from './track/parts.ts'
import { Track } from './track/track.ts'

const { V0, VMAX } = RUNNER_RULES
const RUNNER_POSE_MS = 66
/** Who comes later than this into the race is not told to go. */
const GO_SHOWN_MS = 1500
const BODY_GONE_S = 4.5
const BUBBLE_WARNING_MS = 1200
const AT_THE_LINE: Pose = { x: 0, y: 0, z: 0, r: 0, p: 0, m: 0, a: false }

/** What is made anew for each round. */
interface Round {
  number: number
  own: OwnRun
  follower: FollowCamera
  spectator: Spectator
  /** The last number of the countdown that was shown; 0 is the start. */
  count?: number
  /** The power that the user was last told of. */
  held?: RunnerPower
}

export class RunnerMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(40, 1, 0.1, 400)
  readonly track = new Track()
  readonly figures = new Map<string, RunnerFigure>()
  round?: Round

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly poses: PoseChannel
  private readonly roundScope: Scope
  private readonly moveBackdrop: (cameraX: number, dt: number) => void
  private readonly bubble = new Mesh(new SphereGeometry(1.15, 32, 20), flatMaterial('#fff3b8', GLOWING))
  private readonly poseBeat = every(RUNNER_POSE_MS)
  private phase?: CorreView['phase']
  /** Since the last frame. */
  private clicked = false
  private time = 0

  constructor(ctx: ModeContext) {
    const { core, scope } = ctx
    this.ctx = ctx
    this.moveBackdrop = addBackdrop(this.scene, core.hi)
    this.bubble.visible = false
    this.scene.add(this.track.group, this.bubble)
    this.fx = createEffects(ctx, this.scene, { sparks: [400, 0.3], dust: [900, 0.2] })
    this.poses = scope.keep(new PoseChannel())
    this.roundScope = scope.child()
    takeGameKeys(ctx)
    scope.listen(core.canvas, 'mousedown', ({ button }) => (this.clicked ||= button === 0 && core.input.on))
    scope.onFx<CorreFx>((fx) => this.onFx(fx))
  }

  wantsLock(): boolean {
    return false
  }

  view({ corre }: PartyView): void {
    if (!corre) return
    const { me } = this.ctx
    this.sync(corre)
    const isSame = this.round?.number === corre.round && this.round.own.racer.seed === corre.seed
    const round = (this.round = isSame ? this.round! : this.beginRound(corre))
    for (const id of corre.used) this.track.got.add(id)

    if (corre.phase === 'over' && this.phase !== 'over') {
      if (me in corre.got) showBanner(`${corre.got[me]} m`, 'good', 2600, 'nesta rodada')
      partySynth.fxs.fanfare()
    }
    this.phase = corre.phase
    const held = corre.held[me]
    if (held && held !== round.held) {
      showBanner(RUNNER_POWERS[held].name, 'good', 1400, 'E ou clique para usar')
      partySynth.fxs.power()
    }
    round.held = held
  }

  update(dt: number): void {
    this.time += dt
    const corre = this.ctx.view()?.corre
    const { round, time } = this
    if (!corre || !round) return
    const now = this.ctx.serverNow()
    const raceMs = now - corre.startAt
    this.countDown(corre, round, raceMs)
    // Before the start, a pose can only be a straggler from the last round.
    if (corre.phase === 'ready') this.poses.reset()
    for (const figure of this.figures.values()) {
      if (figure.ghost) this.showOther(figure, corre, dt)
      else {
        round.own.update(corre, figure, this.clicked, dt)
        if (this.poseBeat.due(dt)) this.poses.send(round.own.pose)
      }
      figure.showPowers(corre, now, time, dt)
    }
    this.showBubble(round, (corre.inv[this.ctx.me] ?? 0) - now)
    this.moveCamera(corre, round, dt)
    this.clicked = false
    this.track.update(round.follower.focus.x, raceMs, time)
    this.moveBackdrop(round.follower.focus.x, dt)
    this.fx.update(dt, this.camera)
  }

  dispose(): void {
    setPartyHud({ spec: null, specFree: true, run: null, fade: 0 })
    for (const figure of this.figures.values()) figure.dispose()
    disposeScene(this.scene)
    this.track.dispose()
  }

  private sync({ racers }: CorreView): void {
    for (const [id, figure] of this.figures) {
      if (racers.includes(id)) continue
      figure.dispose()
      this.figures.delete(id)
    }
    for (const id of racers) {
      if (this.figures.has(id)) continue
      const figure = new RunnerFigure(this.ctx, id)
      this.figures.set(id, figure)
      this.scene.add(figure.holder)
    }
  }

  private beginRound({ round, rounds, seed }: CorreView): Round {
    this.roundScope.end()
    this.poses.reset()
    this.track.reset(seed)
    for (const figure of this.figures.values()) figure.reset()
    showBanner(`Rodada ${round} de ${rounds}`, 'info', 2200, 'Pule, role e não pare!')
    const own = new OwnRun(this.ctx, this.fx, this.track, seed)
    return { number: round, own, follower: new FollowCamera(), spectator: new Spectator() }
  }

  private countDown({ phase }: CorreView, round: Round, raceMs: number): void {
    const seconds = Math.ceil(-raceMs / 1000)
    if (phase === 'ready' && seconds !== round.count && seconds >= 1 && seconds <= 3) {
      round.count = seconds
      showBanner(String(seconds), 'hot', 800)
      partySynth.fxs.tick()
    } else if (phase === 'play' && round.count !== 0 && raceMs < GO_SHOWN_MS) {
      round.count = 0
      showBanner('VAI!', 'good', 900)
      partySynth.fxs.go()
    }
  }

  private onFx(event: CorreFx): void {
    const { me } = this.ctx
    const chestOf = (id: string) => this.figures.get(id)?.holder.position.clone().add({ x: 0, y: 1, z: 0 })
    if (event.k === 'poder') {
      const chest = chestOf(event.id)
      if (chest) this.fx.rings.spawn(chest, RUNNER_POWERS[event.p].color, 3, 0.5, false)
      if (event.id === me) partySynth.fxs[event.p === 'boost' ? 'zap' : 'shield']()
    } else if (event.k === 'onda') {
      waveFx(this.fx, this.roundScope, chestOf(event.by) ?? { x: event.x, y: 1, z: RUNNER_TRACK_Z })
      const own = this.round?.own
      if (!own || own.racer.dead) return
      if (event.by === me) own.waveSmash(this.roundScope)
      if (event.to.includes(me)) own.catchWave()
    }
  }

  /** Nobody is told how another racer died: all fry, and only one who is seen lying turns charred. */
  private showOther(figure: RunnerFigure, corre: CorreView, dt: number): void {
    const { id, bot, holder } = figure
    const pose = this.poses.pose(id) ?? AT_THE_LINE
    const isOut = corre.dead.includes(id)
    if (isOut) figure.out += dt
    holder.visible = figure.out < BODY_GONE_S
    if (!holder.visible) return
    if (figure.out > 0.05 && pose.p < 0 && !bot.charred) bot.setCharred(true)
    bot.setExpr(isOut ? 'dead' : corre.phase === 'ready' ? 'focus' : 'idle')
    const fry = isOut ? frying(figure.out) : 0
    figure.show(pose, dt, { fry })
    if (fry) fryFx(this.fx, holder.position, Math.max(0, -pose.p), fry, true)
  }

  private showBubble({ own: { racer } }: Round, leftMs: number): void {
    const { bubble } = this
    bubble.visible = leftMs > 0 && !racer.dead
    if (!bubble.visible) return
    bubble.position.set(racer.shown.x, racer.shown.y + 0.85, RUNNER_PLAYER_Z)
    bubble.material.opacity = leftMs < BUBBLE_WARNING_MS && Math.floor(leftMs / 100) % 2 ? 0.08 : 0.24
    bubble.material.color.setHSL(this.time / 1.25, 0.9, 0.6)
  }

  private moveCamera(
    { racers, dead }: CorreView,
    { own: { racer }, follower, spectator }: Round,
    dt: number,
  ): void {
    const { me } = this.ctx
    const isRacer = racers.includes(me)
    let watched: string | undefined
    if (!isRacer || racer.deadT > RUNNER_SPECTATE_DELAY) {
      const running = racers.filter((id) => id !== me && !dead.includes(id))
      watched = spectator.choose(racers, running, (id) => this.poses.pose(id)?.x ?? 0, this.clicked, dt)
    }
    for (const figure of this.figures.values()) figure.setWatched(figure.id === watched)
    const pose = watched && this.poses.pose(watched)
    setPartyHud({ spec: pose ? watched : null, specFree: false })
    if (pose) follower.follow(watched!, pose, 10, dt)
    else follower.follow(me, racer.shown, racer.dead ? 3 : 14, dt)
    const haste = isRacer && !racer.dead ? clamp01((racer.vx - V0) / (VMAX - V0)) : 0.35
    follower.place(this.camera, haste, dt)
    keepRoomInSight(this.camera)
  }
}
