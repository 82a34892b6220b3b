import type { TowerMark } from '#shared/party/views/tower.ts'
import { towerBounce, towerStep } from '../../../moves.ts'
import { partySynth } from '../../../sound/synth.ts'
import { above, type Arena, facing, flatDistance } from './arena.ts'
import { type Marks, PORTAL_COLORS, type ShownMark } from './marks.ts'

const TOWER_OWN_MARK_MS = 1500
const TOWER_TRAMP_LAUNCH = 19
const TOWER_PORTAL_COOLDOWN_MS = 1000
/** How far beyond a portal's other end one comes out. */
const PORTAL_EXIT = 1.3

/** What the marks do to the user who steps on them. */
export class Contacts {
  private readonly arena: Arena
  private readonly marks: Marks
  /** Marks that the server has just been told of. */
  private readonly pending = new Set<string>()
  /** Each portal's id, with its other end's. */
  private readonly seenPortals = new Set<string>()
  private portalIn: string | null = null
  private portalsRestUntil = 0

  constructor(arena: Arena, marks: Marks) {
    this.arena = arena
    this.marks = marks
  }

  restPortals(): void {
    this.portalsRestUntil = this.arena.ctx.serverNow() + TOWER_PORTAL_COOLDOWN_MS
  }

  touch(): void {
    let portal: TowerMark | undefined
    for (const shown of this.marks.shown.values()) {
      const { mark } = shown
      if (this.pending.has(mark.id)) continue
      if (mark.k === 'banana') this.touchPeel(shown)
      if (mark.k === 'trampolim') this.touchTrampoline(mark)
      if (mark.k === 'portal' && this.isInPortal(mark)) portal = mark
    }
    const hasEntered = portal?.id !== this.portalIn && this.arena.ctx.serverNow() >= this.portalsRestUntil
    this.portalIn = portal?.id ?? null
    const exit = portal?.pair && this.marks.shown.get(portal.pair)
    if (portal && exit && hasEntered) this.teleport(portal, exit.mark)
  }

  private isNear(mark: TowerMark, reach: number, below: number, over = below): boolean {
    const { feet } = this.arena.walker
    return flatDistance(feet, mark) < reach && feet.y > mark.y - below && feet.y < mark.y + over
  }

  private tell({ id }: TowerMark, send: (id: string) => Promise<unknown>, quietMs: number): void {
    this.pending.add(id)
    void send(id).then(() => this.arena.ctx.scope.after(quietMs, () => this.pending.delete(id)))
  }

  private touchPeel({ mark, born }: ShownMark): void {
    const { t, ctx } = this.arena
    const isFreshlyOwn = mark.by === ctx.me && (t - born) * 1000 < TOWER_OWN_MARK_MS
    if (!isFreshlyOwn && this.isNear(mark, 0.75, 0.8)) this.tell(mark, towerStep, 800)
  }

  private touchTrampoline(mark: TowerMark): void {
    const { walker, fx } = this.arena
    if (walker.vel.y > 0.5 || !this.isNear(mark, 1, 0.3, 0.6)) return
    walker.launch(TOWER_TRAMP_LAUNCH)
    partySynth.fxs.boing()
    fx.rings.spawn(above(mark, 0.1), 0x2fd27a, 2.4, 0.5)
    this.tell(mark, towerBounce, 500)
  }

  private isInPortal(mark: TowerMark): boolean {
    const state = `${mark.id}>${mark.pair}`
    if (!this.seenPortals.has(state) && mark.by === this.arena.ctx.me) this.restPortals()
    this.seenPortals.add(state)
    return Boolean(mark.pair) && this.isNear(mark, 0.9, 1.2)
  }

  private teleport(entry: TowerMark, exit: TowerMark): void {
    const { walker, fx } = this.arena
    this.restPortals()
    this.portalIn = null
    this.portalFx(entry, PORTAL_COLORS.open)
    this.portalFx(exit, PORTAL_COLORS.violet)
    const { x, y, z } = above(exit, 0.1).addScaledVector(facing(walker.yaw), PORTAL_EXIT)
    walker.teleport(x, y, z)
    partySynth.fxs.portal()
    fx.rings.spawn(above(exit, 1), PORTAL_COLORS.violet, 2, 0.4, false)
    fx.shake.kick(0.25)
  }

  private portalFx(end: TowerMark, color: number): void {
    const { fx } = this.arena
    fx.sparks.burst(above(end, 1.15), 40, 4, { color, color2: 0xffffff, size: 0.18, life: 0.5, drag: 3 })
    fx.rings.spawn(above(end, 0.1), color, 2.6, 0.45)
  }
}
