import { type Group, Sprite, Vector3 } from 'three'
import { smokeFlightMs, TOWER_RULES } from '#shared/party/tower-rules.ts'
import type { TowerMark, TowerView } from '#shared/party/views/tower.ts'
import { between, clamp01, easeOutBack } from '../../../core/motion.ts'
import { partySynth } from '../../../sound/synth.ts'
import { onCircle } from '../level/site.ts'
import type { Smoke } from '../level/sky.ts'
import { buildBananaPeel } from '../models/banana.ts'
import { discard, runTicks, TURN } from '../../../core/models.ts'
import { buildPortalGate, setPortalOpen } from '../models/portal.ts'
import { buildSmokeItem } from '../models/smoke-bomb.ts'
import { trampolineModel } from '../models/trampoline.ts'
import { above, type Arena } from './arena.ts'

const { SMOKE_R, SMOKE_OWN } = TOWER_RULES
const GROW_S = 0.4
/** A cloud's middle is so far above its bomb. */
const SMOKE_HEIGHT = 1.2
const SMOKE_PUFFS_PER_S = 120
export const PORTAL_COLORS = { open: 0x3dd6ff, waiting: 0xff9a3d, violet: 0xb46bff }
const GREY = 0x9aa0a8
const DUST = { color: 0xffffff, size: 0.2, life: 0.5, drag: 3 }
const DUST_TINTS: Record<string, number> = { banana: 0xffd93d, portal: PORTAL_COLORS.violet }
const TRAIL = { color: GREY, size: 0.25, grow: 1.5, life: 0.5 }
const PUFF = {
  v: { x: 0, y: 0.3, z: 0 },
  spread: 0.3,
  color: GREY,
  color2: 0xd9dde2,
  size: 2.4,
  grow: 1.6,
  life: 2,
}
const PORTAL_SPARK = { spread: 0.8, color2: PORTAL_COLORS.violet, size: 0.15, life: 0.6 }

/** Over a smoke bomb's flight, as a share of it. */
export const throwLift = (share: number, distance: number): number =>
  Math.sin(Math.PI * share) * (1 + 0.15 * distance)

export interface ShownMark {
  mark: TowerMark
  model: Group
  /** When it appeared or landed, in the game's seconds. */
  born: number
  isFlying: boolean
}

const scratch = new Vector3()

function showSprites(model: Group, visible: boolean): void {
  model.traverse((part) => {
    if (part instanceof Sprite) part.visible = visible
  })
}

/** Peels, trampolines, portals and smoke, as they are seen. */
export class Marks {
  readonly shown = new Map<string, ShownMark>()
  private readonly arena: Arena

  constructor(arena: Arena) {
    this.arena = arena
  }

  view({ marks }: TowerView): void {
    for (const [id, { model }] of this.shown) {
      if (marks.some((mark) => mark.id === id)) continue
      this.arena.fx.dust.burst(above(model.position, 0.3), 16, 2.5, { ...DUST, size: 0.18 })
      discard(model)
      this.shown.delete(id)
    }
    for (const mark of marks) (this.shown.get(mark.id) ?? this.add(mark)).mark = mark
  }

  /** Gives the smoke that the camera is in. */
  update(dt: number): Smoke {
    const { t, ctx, camera } = this.arena
    let smoke: Smoke = 'none'
    for (const shown of this.shown.values()) {
      const { mark, model } = shown
      if (shown.isFlying) this.fly(shown, dt)
      if (shown.isFlying) continue
      model.scale.setScalar(Math.max(0.01, easeOutBack((t - shown.born) / GROW_S)))
      runTicks(model, t, dt)
      if (mark.k === 'portal') this.shimmer(shown, dt)
      if (mark.k !== 'fumaca') continue
      this.puff(mark, dt)
      scratch.copy(mark).y += SMOKE_HEIGHT
      if (smoke !== 'other' && camera.position.distanceTo(scratch) < SMOKE_R)
        smoke = mark.by === ctx.me ? 'own' : 'other'
    }
    return smoke
  }

  private thicknessOf({ by }: TowerMark): number {
    return by === this.arena.ctx.me ? SMOKE_OWN : 1
  }

  private markModel(mark: TowerMark): Group {
    if (mark.k === 'banana') return buildBananaPeel()
    if (mark.k === 'trampolim') return trampolineModel()
    return mark.k === 'portal' ? buildPortalGate(Boolean(mark.pair)) : buildSmokeItem(this.thicknessOf(mark))
  }

  private add(mark: TowerMark): ShownMark {
    const { t, scene, fx } = this.arena
    const model = this.markModel(mark)
    model.position.copy(mark)
    model.scale.setScalar(0.01)
    scene.add(model)
    const shown = { mark, model, born: t, isFlying: mark.k === 'fumaca' }
    this.shown.set(mark.id, shown)
    if (shown.isFlying) showSprites(model, false)
    else fx.dust.burst(above(mark, 0.3), 18, 3, { ...DUST, color2: DUST_TINTS[mark.k] ?? GREY })
    if (mark.k === 'portal') partySynth.fxs.portal()
    return shown
  }

  private fly(shown: ShownMark, dt: number): void {
    const { ctx, fx } = this.arena
    const { mark, model } = shown
    const leftMs = (mark.t0 ?? 0) - ctx.serverNow()
    if (leftMs <= 0 || !mark.o) return this.smokeLand(shown)
    const distance = scratch.copy(mark.o).distanceTo(mark)
    const share = clamp01(1 - leftMs / smokeFlightMs(distance))
    model.position.lerpVectors(mark.o, mark, share).y += throwLift(share, distance)
    model.rotation.x += 12 * dt
    model.scale.setScalar(0.45)
    if (Math.random() < 30 * dt) fx.dust.emit({ ...TRAIL, p: model.position })
  }

  private smokeLand(shown: ShownMark): void {
    const { mark, model } = shown
    Object.assign(shown, { isFlying: false, born: this.arena.t })
    model.position.copy(mark)
    model.rotation.set(0, 0, 0)
    showSprites(model, true)
    this.arena.fx.dust.burst(above(mark, 0.3), 18, 3, { ...DUST, color2: GREY })
    partySynth.fxs.puff()
  }

  /** By the second, so that a fast screen is no blinder than a slow one. */
  private puff(mark: TowerMark, dt: number): void {
    // A few puffs at full size would still blind the thrower.
    const size = mark.by === this.arena.ctx.me ? PUFF.size / 4 : PUFF.size
    for (let due = SMOKE_PUFFS_PER_S * dt * this.thicknessOf(mark); due > Math.random(); due--) {
      const [dx, dz] = onCircle(between(0, TURN), between(0, SMOKE_R))
      const p = scratch.set(dx, SMOKE_HEIGHT + between(-0.96, 1.44), dz).add(mark)
      this.arena.fx.dust.emit({ ...PUFF, size, p })
    }
  }

  private shimmer({ mark, model }: ShownMark, dt: number): void {
    const { camera, fx } = this.arena
    setPortalOpen(model, Boolean(mark.pair))
    model.rotation.y = Math.atan2(camera.position.x - mark.x, camera.position.z - mark.z)
    if (Math.random() < 20 * dt)
      fx.sparks.emit({
        ...PORTAL_SPARK,
        p: above(mark, 1),
        color: PORTAL_COLORS[mark.pair ? 'open' : 'waiting'],
      })
  }
}
