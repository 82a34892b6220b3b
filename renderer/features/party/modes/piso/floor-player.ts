import { round2 } from '#shared/numbers.ts'
import { floorTileAt, floorTileCenter, floorWindForce, nearestFreeTile } from '#shared/party/floor-rules.ts'
import { PARTY_RULES, yawVector } from '#shared/party/rules.ts'
import type { PisoView } from '#shared/party/views/floor.ts'
import type { Cast } from '../../core/blocks/cast.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import type { ModeContext } from '../../core/mode.ts'
import { showBanner } from '../../hud/store.ts'
import { pisoPunch, sendPisoPose } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import type { Falling } from './floor-bots.ts'
import { FloorWalker, type Steering } from './floor-walker.ts'
import { Sequence } from './sequence.ts'
import { floorAt, type FloorTile } from './tiles.ts'
import { windOf } from './wind.ts'

const { FALL_BACK_MS, PISO_PUNCH_RANGE, PISO_PUNCH_COOLDOWN_MS } = PARTY_RULES
const FLOOR_POSE_MS = 66
const FLOOR_REPORT_MS = 250
const FALLEN_Y = -0.6
const RETURN_HEIGHT = 2.2
/** With less of the pick left, nobody comes back. */
const RETURN_MARGIN_MS = 200

export const showFallenForGood = () => showBanner('Caiu!', 'bad', 1500, 'Agora é assistir')

/** The user in the game: keys, falls, punches, and what the server and the others are told. */
export class FloorPlayer {
  readonly walker = new FloorWalker()
  readonly sequence: Sequence
  /** When a fallen robot returns, on the party's clock. */
  backAt: number | null = null

  private readonly ctx: ModeContext
  private readonly cast: Cast<Falling>
  private readonly fx: Effects
  private readonly tiles: FloorTile[]
  private readonly poseBeat = every(FLOOR_POSE_MS)
  private readonly reportBeat = every(FLOOR_REPORT_MS)
  private lastTile: number | null = null
  private finalSent = false
  private punchAt = -Infinity

  constructor(ctx: ModeContext, cast: Cast<Falling>, fx: Effects, tiles: FloorTile[]) {
    this.ctx = ctx
    this.cast = cast
    this.fx = fx
    this.tiles = tiles
    this.sequence = new Sequence(fx)
  }

  /** At each `show` and `pick`. */
  beginPhase(): void {
    this.finalSent = false
    this.lastTile = null
    this.sequence.reset()
  }

  update(piso: PisoView, frozen: boolean, dt: number): void {
    const { ctx, walker } = this
    const { pos } = walker
    const alive = piso.alive.includes(ctx.me)
    const moves = !frozen && this.isActive(piso)
    const steering = moves ? this.steering(piso) : null
    if (walker.step(dt, steering, (x, z) => floorAt(this.tiles, piso, x, z))) partySynth.fxs.boing()
    if (alive && !walker.fell && pos.y < FALLEN_Y) this.fall(piso)
    if (this.backAt !== null && ctx.serverNow() >= this.backAt) this.comeBack(piso, frozen)

    const { bot } = this.cast.botOf(ctx.me)
    const air = pos.y > 0.05
    bot.root.position.copy(pos)
    bot.root.rotation.y = walker.yaw
    bot.animate(dt, { speed: walker.pace, air })
    if (!alive) return
    if (this.poseBeat.due(dt))
      this.cast.poses.send({ ...pos, r: walker.yaw, p: 0, m: Number(walker.pace > 0), a: air })

    if (moves && !walker.fell) this.tread(piso, dt)
    if (piso.phase === 'pick' && !this.finalSent && this.msLeft <= 0) {
      this.finalSent = true
      this.report()
    }
    if (ctx.core.input.hit('KeyF')) this.punch()
  }

  punch(): void {
    const { ctx, walker } = this
    const piso = ctx.view()?.piso
    const now = ctx.serverNow()
    if (piso?.ev !== 'briga' || !this.isActive(piso) || now < this.punchAt + PISO_PUNCH_COOLDOWN_MS) return
    this.punchAt = now
    const target = this.punchTarget(piso)
    if (target && target.distance > 0.05) walker.yaw = target.heading
    const { x, z } = yawVector(walker.yaw)
    this.cast.botOf(ctx.me).bot.punch()
    partySynth.fxs.whoosh()
    void pisoPunch({ to: target?.id, dx: round2(x), dz: round2(z) })
  }

  /** The nearest in reach, where those ahead count as nearer. */
  private punchTarget({ alive }: PisoView) {
    const { pos, yaw } = this.walker
    return [...this.cast.actors.values()]
      .filter(({ id, fall }) => id !== this.ctx.me && fall === null && alive.includes(id))
      .map(({ id, bot }) => {
        const [dx, dz] = [bot.root.position.x - pos.x, bot.root.position.z - pos.z]
        const [distance, heading] = [Math.hypot(dx, dz), Math.atan2(dx, dz)]
        const ahead = distance < 0.01 ? 1 : Math.cos(heading - yaw)
        return { id, distance, heading, effort: distance * (1.6 - 0.6 * ahead) }
      })
      .filter(({ distance }) => distance <= PISO_PUNCH_RANGE)
      .sort((a, b) => a.effort - b.effort)
      .at(0)
  }

  private get msLeft(): number {
    return (this.ctx.view()?.endsAt ?? Infinity) - this.ctx.serverNow()
  }

  private isActive({ phase, ev, alive }: PisoView): boolean {
    const open = phase === 'show' || phase === 'pick' || (phase === 'drop' && ev === 'briga')
    return open && alive.includes(this.ctx.me) && !this.walker.fell
  }

  private steering(piso: PisoView): Steering {
    const { input } = this.ctx.core
    const wind = windOf(piso)
    const force = wind && floorWindForce(wind, this.ctx.serverNow())
    return { ...input.axis(), run: input.run(), jump: input.hit('Space'), wind: force }
  }

  private tread(piso: PisoView, dt: number): void {
    const tile = floorTileAt(this.walker.pos.x, this.walker.pos.z)
    if (tile !== null && piso.ev === 'seq' && piso.phase === 'pick') this.sequence.standOn(piso, tile)
    if (!this.reportBeat.due(dt) && tile === this.lastTile) return
    this.lastTile = tile
    this.report()
  }

  private report(): void {
    const { pos, fell } = this.walker
    this.reportBeat.restart()
    void sendPisoPose({ x: round2(pos.x), z: round2(pos.z), fell, ...this.sequence.steps })
  }

  private fall(piso: PisoView): void {
    this.walker.fell = true
    partySynth.fxs.fall()
    this.sequence.fall(piso)
    if (piso.phase === 'drop' && piso.ev === 'briga') showFallenForGood()
    else {
      this.backAt = this.ctx.serverNow() + FALL_BACK_MS
      showBanner('Caiu!', 'bad', 1400, `Você volta em ${FALL_BACK_MS / 1000} segundos`)
    }
    this.report()
  }

  private comeBack({ phase, alive, spawns, holes }: PisoView, frozen: boolean): void {
    const { me } = this.ctx
    this.backAt = null
    const open = phase === 'show' || (phase === 'pick' && !frozen && this.msLeft > RETURN_MARGIN_MS)
    if (!open || !alive.includes(me)) return
    this.walker.place(floorTileCenter(nearestFreeTile(spawns[me], holes)), RETURN_HEIGHT)
    this.lastTile = null
    this.report()
    this.fx.sparks.burst(this.walker.pos, 30, 4, { color: 0x7cf7ff, color2: 0xffffff, life: 0.6, size: 0.25 })
    partySynth.fxs.boing()
  }
}
