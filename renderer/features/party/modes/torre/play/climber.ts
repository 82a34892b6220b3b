/*
 * Handles what befalls the user's body besides plain walking. `push` and `slip` change the
 * walker's velocity and set end times on the server's clock; `move` and `roll` compare those times
 * with the present, so nothing has to switch the states off. Each `move` ends by rescuing a body
 * that is inside the pillar or below the island. `report` sends the position at a fixed pace,
 * apart from the movement.
 */
import { clamp } from '#shared/numbers.ts'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { onTowerTop } from '#shared/party/tower-rules.ts'
import { every } from '../../../core/blocks/every.ts'
import { between } from '../../../core/motion.ts'
import { showBanner } from '../../../hud/store.ts'
import { sendTowerPos } from '../../../moves.ts'
import { TURN } from '../../../core/models.ts'
import { type Arena, rounded } from './arena.ts'

const { PILLAR_R, TOP_Y, TUNNEL_Y, TUNNEL_W, TUNNEL_H } = TOWER_ISLAND
const TOWER_REPORT_MS = 200
const TOWER_FALL_Y = -14
const TOWER_PUSH_SPEED = 30
const TOWER_SLIP_STUN_MS = 1300
export const TOWER_SLIP_MS = 1400
/** A confused robot walks off when no key has been held for so long. */
const WANDER_AFTER_S = 2

/** What happens to the user's own body beyond walking: blows, slips, confusion, and getting lost. */
export class Climber {
  private readonly arena: Arena
  private readonly reports = every(TOWER_REPORT_MS)
  private stunUntil = 0
  private slipUntil = 0
  private idleFor = 0
  private readonly wander = { f: 0, s: 0, left: 0 }

  constructor(arena: Arena) {
    this.arena = arena
  }

  toSpawn(): void {
    const { walker, spawnPoint, ctx } = this.arena
    walker.place({ ...spawnPoint(ctx.me), y: 0.05 }, 0.18)
    // Clears both end times so that a respawned body can walk at once and the view stops swaying.
    this.stunUntil = this.slipUntil = 0
  }

  move(dt: number): void {
    const { ctx, walker, isPlaying, isConfused } = this.arena
    const active = isPlaying() && ctx.core.input.on
    const stunned = ctx.serverNow() < this.stunUntil
    // Idle time counts only while playing under confusion, so each new confusion starts with the
    // full two seconds.
    if (!active || !isConfused()) this.idleFor = 0
    walker.look(isConfused() ? -1 : 1)
    walker.move(dt, { active, stunned, axis: active && isConfused() ? this.muddledAxis(dt) : undefined })
    // Comes after the step, so a body that has just crossed a limit is put back in the same frame.
    this.bringBack()
  }

  report(dt: number): void {
    const { feet } = this.arena.walker
    if (this.reports.due(dt)) void sendTowerPos({ ...rounded(feet), top: onTowerTop(feet.x, feet.y, feet.z) })
  }

  /** The camera's tilt. */
  get roll(): number {
    const { t, ctx, isConfused } = this.arena
    // Falls from 1 to 0 over the slip: with 700 ms left it is 0.5, and the sway reaches 0.175
    // radians. While it lasts, it hides the sway of confusion.
    const slip = clamp((this.slipUntil - ctx.serverNow()) / TOWER_SLIP_MS, 0, 1)
    if (slip) return Math.sin(14 * t) * 0.35 * slip
    return isConfused() ? Math.sin(2.2 * t) * 0.12 : 0
  }

  /** A strength of 1 throws across half the island. */
  push(dx: number, dz: number, strength: number): void {
    const { ctx, walker, fx, isShielded } = this.arena
    if (isShielded()) return
    // Dividing by the length makes the blow independent of how long (dx, dz) is: (3, 4) at
    // strength 0.5 gives (9, 12), a speed of 15. With no direction the divisor is 1, and the body
    // is only lifted.
    const speed = (TOWER_PUSH_SPEED * strength) / (Math.hypot(dx, dz) || 1)
    // A fifth of the old speed is kept, so the blow outweighs a run towards it.
    walker.vel.x = dx * speed + 0.2 * walker.vel.x
    walker.vel.z = dz * speed + 0.2 * walker.vel.z
    walker.launch(3 + 11 * strength)
    this.stunUntil = ctx.serverNow() + 250 + 900 * strength
    fx.shake.kick(0.4 + strength)
  }

  slip(): void {
    const { ctx, walker } = this.arena
    const aside = Math.random() < 0.5 ? -7 : 7
    // This direction is at right angles to where the body faces, and it is added to the velocity,
    // so the forward motion carries on through the slip.
    walker.vel.x -= Math.cos(walker.yaw) * aside
    walker.vel.z += Math.sin(walker.yaw) * aside
    walker.launch(3.5)
    this.slipUntil = ctx.serverNow() + TOWER_SLIP_MS
    this.stunUntil = ctx.serverNow() + TOWER_SLIP_STUN_MS
    showBanner('Escorregou!', 'bad', 1100)
  }

  private muddledAxis(dt: number): { f: number; s: number } {
    const { f: ahead, s: aside } = this.arena.ctx.core.input.axis()
    this.idleFor = ahead || aside ? 0 : this.idleFor + dt
    // Keys act in reverse while the user steers, and for up to two seconds after they let go.
    if (this.idleFor <= WANDER_AFTER_S) return { f: -ahead, s: -aside }
    // A random heading is kept for its drawn time before the next one, so the robot strays in
    // short stretches instead of trembling on the spot.
    if ((this.wander.left -= dt) <= 0) {
      const angle = between(0, TURN)
      Object.assign(this.wander, { f: Math.cos(angle), s: Math.sin(angle), left: between(0.6, 1.2) })
    }
    return this.wander
  }

  /** A hard blow or a portal can put the body through the pillar's wall, which from inside is not there. */
  private bringBack(): void {
    const { walker } = this.arena
    const { x, y, z } = walker.feet
    // The tunnel runs through the pillar along x, so a body inside its width and height belongs
    // there and is left alone.
    const isInTunnel = Math.abs(z) < TUNNEL_W / 2 + 0.3 && y > TUNNEL_Y - 0.6 && y < TUNNEL_Y + TUNNEL_H
    if (Math.hypot(x, z) < PILLAR_R - 0.6 && y < TOP_Y - 0.4 && !isInTunnel) {
      // Keeps the bearing from the centre, so the body comes out on the side it was nearest to,
      // 1.6 beyond the pillar's radius.
      const angle = Math.atan2(z, x)
      walker.teleport(Math.cos(angle) * (PILLAR_R + 1.6), 0.2, Math.sin(angle) * (PILLAR_R + 1.6))
    } else if (y < TOWER_FALL_Y) {
      this.toSpawn()
      showBanner('Caiu da ilha!', 'bad', 1200)
    }
  }
}
