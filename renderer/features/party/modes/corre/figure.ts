import { Group, type Sprite } from 'three'
import type { Pose } from '#shared/party/poses.ts'
import { RUNNER_POWERS } from '#shared/party/runner-rules.ts'
import type { CorreView } from '#shared/party/views/runner.ts'
import type { ModeContext } from '../../core/mode.ts'
import { damp } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import { ROBOT_PIVOT_Y, tuckPivot } from '../../robot/motion.ts'
import { makePlayerRobot } from '../../robot/player-robot.ts'
import type { Robot, RobotPose } from '../../robot/robot.ts'
import { discard, makeSprite, QUARTER } from '../../core/models.ts'
import { runnerItemTexture } from './power-texture.ts'
import { RUNNER_PLAYER_Z, RUNNER_TRACK_Z } from './track/parts.ts'

const RUNNER_GHOST_OPACITY = 0.17
/** As faint as the others, the racer on whom the camera rests could hardly be found. */
const WATCHED_OPACITY = 0.7
const RUNNER_FRY_TIME = 3.5

/** How hard a racer who has been out for so many seconds still fries. */
export const frying = (seconds: number): number => Math.max(0, 1 - seconds / RUNNER_FRY_TIME)

/** A racer as it is drawn. All but the user's are ghosts. */
export class RunnerFigure {
  readonly holder = new Group()
  readonly id: string
  readonly ghost: boolean
  readonly bot: Robot
  /** Seconds for which another racer has been out. */
  out = 0
  /** The body rolls and flips about it. */
  private readonly pivot = new Group()
  private readonly power: Sprite
  private readonly aura = makeSprite(glowTexture(), '#fff', 2.6, true, 0)

  constructor(ctx: ModeContext, id: string) {
    const ghost = id !== ctx.me
    this.id = id
    this.ghost = ghost
    this.bot = makePlayerRobot(ctx, id, { tag: ghost, shadows: !ghost && ctx.core.hi })
    const { root } = this.bot
    root.position.y = -ROBOT_PIVOT_Y
    root.rotation.y = QUARTER
    const tag = root.getObjectByName('tag') as Sprite | undefined
    if (tag) {
      tag.position.y = 2.15
      tag.material.opacity = 0.55
      this.holder.add(tag)
    }
    if (ghost) this.bot.setGhost(RUNNER_GHOST_OPACITY)
    this.power = makeSprite(runnerItemTexture('boost'), '#fff', 0.55, false, ghost ? 0.45 : 1)
    this.power.position.set(-0.75, 1.75, 0.3)
    this.power.material.toneMapped = false
    this.aura.position.y = 0.8
    this.holder.add(this.pivot.add(root), this.power, this.aura)
  }

  setWatched(isWatched: boolean): void {
    if (this.ghost) this.bot.setGhost(isWatched ? WATCHED_OPACITY : RUNNER_GHOST_OPACITY)
  }

  reset(): void {
    this.out = 0
    this.bot.setCharred(false)
  }

  /** `p` is how far it is rolled up; below 0, how far it lies. */
  show({ x, y, r, p, m, a }: Pose, dt: number, extra: RobotPose): void {
    const [tuck, limp] = [Math.max(0, p), Math.max(0, -p)]
    this.holder.position.set(x, y, this.ghost ? RUNNER_TRACK_Z : RUNNER_PLAYER_Z)
    this.pivot.rotation.z = -r
    tuckPivot(this.pivot, tuck, limp)
    this.bot.animate(dt, { speed: m, air: a, tuck, limp, ...extra })
  }

  showPowers(corre: CorreView, now: number, time: number, dt: number): void {
    const { id, power, aura } = this
    const held = corre.held[id]
    power.visible = Boolean(held)
    if (held) power.material.map = runnerItemTexture(held)
    power.position.y = 1.75 + 0.08 * Math.sin(4 * time)

    const active = corre.inv[id] > now ? 'inv' : corre.boost[id] > now ? 'boost' : null
    if (active) aura.material.color.set(RUNNER_POWERS[active].color)
    const glow = active ? (this.ghost ? 0.3 : 0.65) * (0.8 + 0.2 * Math.sin(14 * time)) : 0
    aura.material.opacity = damp(aura.material.opacity, glow, 8, dt)
    aura.visible = aura.material.opacity > 0.01
  }

  dispose(): void {
    this.bot.dispose()
    discard(this.holder)
  }
}
