import { round2 } from '#shared/numbers.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { MiraView } from '#shared/party/views/blind-aim.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import type { ModeContext } from '../../core/mode.ts'
import { easing, lerpAngle } from '../../core/motion.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { sendMiraPose } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import type { AimWalker } from './aim-walker.ts'
import { MIRA_BEAM_RED } from './blaster.ts'
import { PUFF } from './firing.ts'
import type { BlindAimActor, Shooters } from './shooters.ts'

/** With less time left than this, a fallen player stays down. */
const LATEST_RETURN_MS = 300
const RETURN_HEIGHT = 1.6
export const OUT_OF_SIGHT = -30
export const TURN_RATE = 18

interface Parts {
  ctx: ModeContext
  fx: Effects
  shooters: Shooters
  walker: AimWalker
}

/** The user's own ten seconds of one shoot-out. */
export class Aiming {
  locked = false
  falling = false
  /** When a fall ends, on the party's clock; null when it doesn't. */
  private backAt: number | null = null
  private readonly parts: Parts
  private readonly mine: BlindAimActor
  private readonly reportBeat = every(300)
  private readonly poseBeat = every(66)

  constructor(parts: Parts, mine: BlindAimActor) {
    this.parts = parts
    this.mine = mine
  }

  get wantsLock(): boolean {
    return !this.locked && (!this.falling || this.backAt !== null)
  }

  update(mira: MiraView, leftMs: number, t: number, dt: number): void {
    const { ctx, walker, shooters } = this.parts
    if (!this.locked && !this.falling) this.walk(mira, leftMs, dt)
    if (this.backAt !== null && ctx.serverNow() >= this.backAt) this.endFall(mira, leftMs)

    const { bot, beam } = this.mine
    const { root } = bot
    if (this.falling) {
      root.visible = walker.pos.y > OUT_OF_SIGHT
      if (root.visible) walker.fall(dt)
      root.rotation.x += 3 * dt
    } else root.rotation.y = lerpAngle(root.rotation.y, walker.yaw, easing(TURN_RATE, dt))
    root.position.copy(walker.pos)

    const pose = walker.pose(this.falling)
    if (this.poseBeat.due(dt)) shooters.poses.send(pose, (id) => !mira.alive.includes(id))
    bot.animate(dt, { speed: pose.m, air: pose.a, aim: !this.falling })
    beam.glow.opacity = 0.18 + 0.06 * Math.sin(8 * t)
  }

  private walk({ r }: MiraView, leftMs: number, dt: number): void {
    const { ctx, walker } = this.parts
    walker.walk(ctx.core.input, dt)
    if (walker.isOff(r)) this.beginFall()
    else if (leftMs <= 0) this.lock()
    else if (this.reportBeat.due(dt)) this.report()
  }

  private report(): void {
    const { pos, yaw } = this.parts.walker
    void sendMiraPose({ x: round2(pos.x), z: round2(pos.z), yaw: Math.round(yaw * 1000) / 1000 })
  }

  private lock(): void {
    this.locked = true
    this.parts.walker.vel.set(0, 0, 0)
    this.mine.beam.shine(MIRA_BEAM_RED)
    this.mine.bot.setExpr('scared')
    setPartyHud({ me: 'locked' })
    showBanner('TRAVOU!', 'hot', 1400)
    partySynth.fxs.lock()
    this.report()
    this.parts.ctx.core.input.unlock()
  }

  private beginFall(): void {
    const { ctx, walker } = this.parts
    this.falling = true
    this.backAt = ctx.serverNow() + PARTY_RULES.FALL_BACK_MS
    walker.vel.y = 1.5
    setPartyHud({ me: 'fell' })
    showBanner('Você caiu!', 'bad', 1600, 'Volta em 2 segundos.')
    partySynth.fxs.fall()
    void sendMiraPose({ x: walker.pos.x, z: walker.pos.z, yaw: walker.yaw, fell: true })
  }

  private endFall({ me }: MiraView, leftMs: number): void {
    const { ctx, fx, walker } = this.parts
    this.backAt = null
    if (!me || leftMs <= LATEST_RETURN_MS) {
      showBanner('Não deu tempo de voltar', 'bad', 2000, 'Assista aos tiros lá de baixo.')
      return ctx.core.input.unlock()
    }
    this.falling = false
    walker.place(me, RETURN_HEIGHT)
    ctx.core.input.take()
    const { root } = this.mine.bot
    root.rotation.x = 0
    root.visible = true
    setPartyHud({ me: 'move' })
    this.reportBeat.restart()
    this.report()
    fx.dust.burst({ x: me.x, y: 0.6, z: me.z }, 26, 3, PUFF)
    partySynth.fxs.pop()
    showBanner('Voltou!', 'good', 900)
  }
}
