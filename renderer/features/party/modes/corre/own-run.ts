import { round2 } from '#shared/numbers.ts'
import { runnerChunk, type RunnerObstacle, type RunnerPowerSpot } from '#shared/party/levels/runner.ts'
import { chunkAt, isDuct, obstaclesNear } from '#shared/party/levels/runner-lookup.ts'
import type { Pose } from '#shared/party/poses.ts'
import { RUNNER_RULES, runnerSpeed } from '#shared/party/runner-rules.ts'
import type { CorreView } from '#shared/party/views/runner.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import type { ModeContext } from '../../core/mode.ts'
import { between } from '../../core/motion.ts'
import type { Scope } from '../../core/scope.ts'
import { setPartyHud, showBanner, usePartyHud } from '../../hud/store.ts'
import { fireRunnerPower, pickRunnerPower, sendRunnerProgress } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { boostTrail, crashFx, fryFx, pickFx, puff, smashFx } from './effects.ts'
import { frying, type RunnerFigure } from './figure.ts'
import { type Death, Racer } from './racer.ts'
import type { Track } from './track/track.ts'

const { FWD, BACK, BOOST_MUL, WAVE_SLOW, WAVE_MS, WAVE_RANGE, PICK_R, HALF_W } = RUNNER_RULES
const RUNNER_REPORT_MS = 200
const JUMP_KEYS = ['Space', 'KeyW', 'ArrowUp']
const ROLL_KEYS = ['KeyS', 'ArrowDown']
/** A jump pressed so long before landing still counts. */
const EARLY_JUMP_MS = 140
const WAVE_MS_PER_METRE = 22
const FULL_SPEED = 9

const DEATH_TEXTS: Record<Death, string> = {
  fall: 'Caiu no buraco!',
  saw: 'Serrado!',
  glass: 'Vidro na cara!',
  box: 'Bateu na caixa!',
}

/** The user's part in one round: keys and powers go into the racer, and what befalls it is shown and reported. */
export class OwnRun {
  readonly racer: Racer
  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly track: Track
  private readonly reportBeat = every(RUNNER_REPORT_MS)
  private readonly sizzleBeat = every(0)
  /** A shock wave slows the racer before the view says so. */
  private slowUntil = 0
  private picking = false
  private isCharred = false

  constructor(ctx: ModeContext, fx: Effects, track: Track, seed: number) {
    this.ctx = ctx
    this.fx = fx
    this.track = track
    this.racer = new Racer(seed, {
      stepped: () => this.reachForPowers(),
      landedHard: () => {
        partySynth.fxs.step()
        puff(fx, this.racer, 8)
      },
      smashed: (obstacle) => {
        fx.shake.kick(0.5)
        this.showSmashed(obstacle)
      },
      died: (kind) => this.onDeath(kind),
      downed: () => {
        fx.shake.kick(0.35)
        partySynth.fxs.punch()
      },
    })
  }

  get pose(): Pose {
    const { shown, spin, lie, tuck, dead, vx, ground } = this.racer
    const m = dead ? 0 : Math.min(1, vx / FULL_SPEED)
    return {
      x: shown.x,
      y: Math.max(-30, shown.y),
      z: 0,
      r: spin,
      p: lie > 0.01 ? -lie : tuck,
      m,
      a: !ground && !dead,
    }
  }

  update(corre: CorreView, figure: RunnerFigure, clicked: boolean, dt: number): void {
    const { racer, ctx } = this
    if (!racer.dead && corre.dead.includes(ctx.me)) racer.dieSilently()
    const isActive = corre.phase === 'play' && ctx.serverNow() >= corre.startAt && !racer.dead
    if (isActive) this.race(corre, clicked, dt)
    else racer.rest(dt)
    this.show(corre, figure, dt)

    const run = { d: Math.max(0, Math.floor(racer.x)), v: racer.dead ? 0 : Math.round(racer.vx) }
    const before = usePartyHud.getState().run
    if (run.d !== before?.d || run.v !== before.v) setPartyHud({ run })
  }

  /** The user's own shock wave sweeps the track ahead. */
  waveSmash(round: Scope): void {
    const { racer } = this
    for (const obstacle of obstaclesNear(racer.seed, racer.x, 1)) {
      if (obstacle.k === 'gap' || (obstacle.k === 'plat' && !isDuct(obstacle))) continue
      const ahead = obstacle.x - racer.x
      if (ahead + ('w' in obstacle ? obstacle.w : 0) < -0.5 || ahead > WAVE_RANGE) continue
      this.fx.shake.kick(0.7)
      round.after(WAVE_MS_PER_METRE * ahead, () => racer.smash(obstacle) && this.showSmashed(obstacle))
    }
  }

  catchWave(): void {
    this.racer.catchWave()
    this.slowUntil = this.ctx.serverNow() + WAVE_MS
    this.fx.shake.kick(1)
    showBanner('Onda de choque!', 'bad', 1200, 'Segurou você')
  }

  private isSlowed({ slow }: CorreView): boolean {
    return Math.max(this.slowUntil, slow[this.ctx.me] ?? 0) > this.ctx.serverNow()
  }

  private race(corre: CorreView, clicked: boolean, dt: number): void {
    const { racer } = this
    const {
      me,
      core: { input },
    } = this.ctx
    const now = this.ctx.serverNow()
    if ((input.hit('KeyE') || clicked) && corre.held[me]) void fireRunnerPower()
    this.jumpAndRoll()

    const forward = input.held('KeyD') || input.held('ArrowRight')
    const braking = input.held('KeyA') || input.held('ArrowLeft')
    const boosted = corre.boost[me] > now
    const raceMs = now - corre.startAt
    const powers = (boosted ? BOOST_MUL : 1) * (this.isSlowed(corre) ? WAVE_SLOW : 1)
    const speed = runnerSpeed(raceMs) * (forward ? FWD : braking ? BACK : 1) * powers
    racer.run(dt, { speed, boosted, invincible: corre.inv[me] > now, raceMs })
    if (racer.dead) return
    if (boosted) boostTrail(this.fx, racer, racer.vx)
    if (this.reportBeat.due(dt)) void sendRunnerProgress({ x: round2(racer.x), y: round2(racer.y) })
  }

  private jumpAndRoll(): void {
    const { racer } = this
    const { input } = this.ctx.core
    const jump = JUMP_KEYS.some((key) => input.recent(key, EARLY_JUMP_MS)) && racer.jump()
    if (jump) {
      for (const key of JUMP_KEYS) input.use(key)
      partySynth.fxs[jump === 'first' ? 'whoosh' : 'boing']()
      if (jump === 'second') puff(this.fx, racer, 14)
    }
    if (ROLL_KEYS.some((key) => input.hit(key))) {
      if (racer.ground) partySynth.fxs.whoosh()
      racer.roll()
    }
    racer.rollHeld = ROLL_KEYS.some((key) => input.held(key))
  }

  private show(corre: CorreView, figure: RunnerFigure, dt: number): void {
    const { dead, deadT, lie } = this.racer
    const { bot, holder } = figure
    const { pose } = this
    const isOver = corre.phase === 'over'
    const isHappy = isOver || corre.inv[this.ctx.me] > this.ctx.serverNow()
    const fry = dead && dead !== 'fall' ? frying(deadT) : 0
    if (bot.charred !== this.isCharred) bot.setCharred(this.isCharred)
    bot.setExpr(dead ? 'dead' : this.isSlowed(corre) ? 'scared' : isHappy ? 'happy' : 'focus')
    const speed = corre.phase === 'play' && !dead ? Math.max(0.4, pose.m) : 0
    figure.show(pose, dt, { speed, fry, dance: isOver && !dead })
    if (!fry) return
    fryFx(this.fx, holder.position, lie, fry, false)
    if (!this.sizzleBeat.due(dt)) return
    partySynth.fxs.sizzle()
    this.sizzleBeat.restart(between(180, 480) + 400 * (1 - fry))
  }

  private showSmashed(obstacle: RunnerObstacle): void {
    this.track.hide(obstacle)
    smashFx(this.fx, obstacle)
  }

  private onDeath(kind: Death): void {
    const { x, y } = this.racer
    if (kind === 'fall') partySynth.fxs.fall()
    else crashFx(this.fx, this.racer, kind)
    this.isCharred = kind !== 'fall'
    showBanner(DEATH_TEXTS[kind], 'bad', 1800, `${Math.floor(x)} m`)
    void sendRunnerProgress({ x: round2(Math.max(0, x)), y: round2(y), dead: true })
  }

  private reachForPowers(): void {
    if (this.picking || this.ctx.view()?.corre?.held[this.ctx.me]) return
    const { seed, x, y, height } = this.racer
    for (let index = Math.max(1, chunkAt(x) - 1); index <= chunkAt(x) + 1; index++)
      for (const spot of runnerChunk(seed, index).pw) {
        const isNear =
          Math.abs(spot.x - x) < PICK_R + HALF_W && Math.abs(spot.y - y - height / 2) < PICK_R + height / 2
        if (isNear && !this.track.got.has(spot.i)) return void this.pick(spot)
      }
  }

  private async pick(spot: RunnerPowerSpot): Promise<void> {
    const { got } = this.track
    this.picking = true
    got.add(spot.i)
    pickFx(this.fx, spot)
    const refusal = await pickRunnerPower(spot.i, round2(this.racer.x), round2(this.racer.y))
    this.picking = false
    // When somebody else was quicker, the spot stays empty.
    if (refusal && !this.ctx.view()?.corre?.used.includes(spot.i)) got.delete(spot.i)
  }
}
