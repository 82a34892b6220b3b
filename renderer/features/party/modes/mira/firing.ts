import { Mesh, type Scene, SphereGeometry, Vector3 } from 'three'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { fireMs, type MiraShot, type MiraView } from '#shared/party/views/blind-aim.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import type { ModeContext } from '../../core/mode.ts'
import { clamp01, easeOutBack } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'
import { flatMaterial } from '../../core/models.ts'
import { MIRA_BEAM_RED, MIRA_MUZZLE } from './blaster.ts'
import type { BlindAimActor, Shooters } from './shooters.ts'

/** Seconds on the timeline. */
const POP = { first: 0.3, apart: 0.16, lasts: 0.45, beamAfter: 0.3, beamLasts: 0.5 }
const SHOT = { first: 2, apart: PARTY_RULES.MIRA_SHOT_MS / 1000, flight: 0.24, white: 0.55 }
const FLASH_GLOW = 0.7
const BLOWN = { away: 7, up: 8, gravity: 14, spin: 9, shrink: 0.35 }
const MISS_REACH = 30
const SMALLEST = 0.001

export const PUFF = { color: '#fff', size: 0.45, grow: 2, life: 0.6, drag: 3 }
const MUZZLE_SPARK = { color: '#fff', color2: '#ffd23f', size: 0.25, life: 0.35, drag: 3 }
const TRAIL_SPARK = {
  color: '#fff',
  color2: '#ff5d6d',
  size: 0.35,
  life: 0.35,
  spread: 0.6,
  jitter: 0.2,
  n: 3,
}
const HIT_SPARK = { color: '#ffd23f', color2: '#ff3048', size: 0.35, life: 0.8, g: 6, drag: 1.5 }

interface Standing extends BlindAimActor {
  /** When it pops in, and when it has fired. */
  appear: number
  firedAt?: number
  hasAppeared?: boolean
  /** Once it is hit: its velocity, and the seconds since. */
  fly?: Vector3
  gone: number
}

/** The shoot-out as the server decided it, played on the party's clock. */
export class Firing {
  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly bolt = new Mesh(new SphereGeometry(0.16, 14, 10), flatMaterial(0xffffff))
  private readonly path = { from: new Vector3(), to: new Vector3(), at: -Infinity }
  private readonly standing = new Map<string, Standing>()
  private shots: MiraShot[] = []
  private fireT0 = 0
  private shotsDone = 0
  private hitsDone = 0

  constructor(ctx: ModeContext, scene: Scene, fx: Effects) {
    this.ctx = ctx
    this.fx = fx
    this.stop()
    scene.add(this.bolt)
  }

  start({ spots = {}, shots = [] }: MiraView, endsAt: number | null | undefined, shooters: Shooters): void {
    this.stop()
    this.shots = shots
    this.fireT0 = endsAt ? endsAt - fireMs(shots) : this.ctx.serverNow()
    for (const [id, spot] of Object.entries(spots)) {
      if (spot.fell) continue
      const actor = shooters.stand(id, spot, MIRA_BEAM_RED)
      actor.bot.root.scale.setScalar(SMALLEST)
      this.standing.set(id, { ...actor, appear: POP.first + POP.apart * this.standing.size, gone: 0 })
    }
    partySynth.fxs.drumroll()
  }

  stop(): void {
    this.standing.clear()
    this.shotsDone = this.hitsDone = 0
    this.path.at = -Infinity
    this.bolt.visible = false
  }

  update(dt: number): void {
    const { shots, bolt, path } = this
    const seconds = (this.ctx.serverNow() - this.fireT0) / 1000
    for (const robot of this.standing.values())
      if (robot.fly) this.tumble(robot, robot.fly, dt)
      else this.pose(robot, seconds, dt)

    const timeOf = (shot: number) => (shot < shots.length ? SHOT.first + SHOT.apart * shot : Infinity)
    for (; seconds >= timeOf(this.shotsDone); this.shotsDone++)
      this.shoot(shots[this.shotsDone], timeOf(this.shotsDone))
    for (; seconds >= timeOf(this.hitsDone) + SHOT.flight; this.hitsDone++) this.land(shots[this.hitsDone])

    const flown = (seconds - path.at) / SHOT.flight
    bolt.visible = flown < 1
    if (!bolt.visible) return
    bolt.position.lerpVectors(path.from, path.to, clamp01(flown))
    this.fx.sparks.emit({ ...TRAIL_SPARK, p: bolt.position })
  }

  private pose(robot: Standing, seconds: number, dt: number): void {
    const { bot, beam, appear, firedAt } = robot
    if (seconds >= appear && !robot.hasAppeared) {
      robot.hasAppeared = true
      partySynth.fxs.pop()
      this.fx.dust.burst(bot.root.position.clone().setY(0.6), 20, 3, PUFF)
    }
    bot.root.scale.setScalar(Math.max(SMALLEST, easeOutBack((seconds - appear) / POP.lasts)))
    beam.stretch(clamp01((seconds - appear - POP.beamAfter) / POP.beamLasts))
    const cooled = seconds - (firedAt ?? Infinity) - SHOT.white
    if (cooled >= 0) beam.shine(MIRA_BEAM_RED, Math.max(0.08, FLASH_GLOW - 2 * cooled))
    bot.animate(dt, { aim: true })
  }

  private tumble(robot: Standing, fly: Vector3, dt: number): void {
    const { root } = robot.bot
    fly.y -= BLOWN.gravity * dt
    root.position.addScaledVector(fly, dt)
    root.rotation.x += BLOWN.spin * dt
    root.rotation.z += 0.7 * BLOWN.spin * dt
    root.scale.setScalar(Math.max(SMALLEST, 1 - BLOWN.shrink * (robot.gone += dt)))
    robot.bot.animate(dt, { air: true })
  }

  private shoot({ by, hit = '' }: MiraShot, at: number): void {
    const shooter = this.standing.get(by)
    if (!shooter) return
    const { path } = this
    const { root } = shooter.bot
    const victim = this.standing.get(hit)
    path.at = shooter.firedAt = at
    root.localToWorld(path.from.copy(MIRA_MUZZLE))
    if (victim) path.to.copy(victim.bot.root.position).setY(MIRA_MUZZLE.y)
    else root.getWorldDirection(path.to).multiplyScalar(MISS_REACH).add(path.from)
    shooter.beam.shine(0xffffff, FLASH_GLOW)
    shooter.bot.setExpr('focus')
    this.fx.sparks.burst(path.from, 24, 4, MUZZLE_SPARK)
    partySynth.fxs.zap()
  }

  private land({ by, hit }: MiraShot): void {
    const { ctx, fx } = this
    const shooter = this.standing.get(by)
    if (!shooter) return
    if (!hit) return by === ctx.me ? showBanner('Errou!', 'info', 900) : undefined
    const victim = this.standing.get(hit)
    if (!victim) return
    const { position } = victim.bot.root
    const chest = position.clone().setY(MIRA_MUZZLE.y)
    fx.sparks.burst(chest, 90, 8, HIT_SPARK)
    fx.confetti.burst(chest, 60)
    fx.rings.spawn(position.clone().setY(0.05), 0xffffff, 4, 0.5)
    fx.shake.kick(hit === ctx.me ? 1.6 : 0.8)
    victim.fly = position.clone().sub(shooter.bot.root.position).setLength(BLOWN.away).setY(BLOWN.up)
    victim.beam.stretch(0)
    victim.bot.setExpr('dead')
    partySynth.fxs.hit()
    if (hit === ctx.me) showBanner('Você foi atingido!', 'bad', 2400)
    else showBanner(`${ctx.name(by)} acertou ${ctx.name(hit)}!`, 'hot', 1300)
  }
}
