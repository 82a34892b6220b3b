/*
 * Keeps one model for each item box in the view and asks the server for a box when the user's feet
 * enter it. `view` adds and removes models, `touch` notices the moment of entry, `pick` sends the
 * request, and `update` animates. A successful pick removes nothing itself: the box goes once a
 * view no longer lists it.
 */
import type { Group, Vector3Like } from 'three'
import type { TowerBox, TowerView } from '#shared/party/views/tower.ts'
import { pickTowerItem } from '../../../moves.ts'
import { buildItemBox } from '../models/item-box.ts'
import { discard, runTicks } from '../../../core/models.ts'
import { above, type Arena, flatDistance, rounded } from './arena.ts'

const HOVER = 0.9
const QUIET_MS = 120
const RETRY_MS = 150
const SHREDS = { color: 0xffd23f, color2: 0xff7ac0, size: 0.18, life: 0.5, drag: 3 }

const overBox = (feet: Vector3Like, box: TowerBox): boolean =>
  flatDistance(feet, box) < 1.4 && feet.y > box.y - 0.8 && feet.y < box.y + 2

interface ShownBox extends TowerBox {
  model: Group
  /** The feet were in it at the last frame. Only stepping in takes a box. */
  hasFeet: boolean
  /**
   * True from the request until 120 ms after its answer, so one box has no two requests under way.
   */
  isPending: boolean
}

/** The item boxes on the course. */
export class Boxes {
  private readonly arena: Arena
  private readonly shown = new Map<string, ShownBox>()

  constructor(arena: Arena) {
    this.arena = arena
  }

  view({ boxes }: TowerView): void {
    const { scene, fx, walker, isPlayer } = this.arena
    for (const { id, model } of this.shown.values()) {
      if (boxes.some((box) => box.id === id)) continue
      fx.dust.burst(model.position, 14, 3, SHREDS)
      discard(model)
      // A `Map` allows deleting the current entry while it is being walked, so no copy is needed.
      this.shown.delete(id)
    }
    for (const box of boxes) {
      if (this.shown.has(box.id)) continue
      const model = buildItemBox()
      model.position.copy(above(box, HOVER))
      model.scale.setScalar(0.01)
      scene.add(model)
      fx.rings.spawn(above(box, 0.05), SHREDS.color, 1.6, 0.5)
      // A box with `d` set that appears around the user's feet counts as already entered, so they
      // must step out and in again to take it.
      const hasFeet = Boolean(box.d) && isPlayer() && overBox(walker.feet, box)
      this.shown.set(box.id, { ...box, model, hasFeet, isPending: false })
    }
  }

  touch(): void {
    const { walker, heldBy } = this.arena
    for (const box of this.shown.values()) {
      const hasFeet = overBox(walker.feet, box)
      if (hasFeet && !box.hasFeet && !box.isPending && !heldBy()) void this.pick(box)
      // Noted even when nothing was sent: whoever enters with a full hand and empties it inside
      // has to step out first.
      box.hasFeet = hasFeet
    }
  }

  update(dt: number): void {
    const { t } = this.arena
    for (const { model, x, y } of this.shown.values()) {
      model.scale.setScalar(Math.min(1, model.scale.x + 3 * dt))
      model.rotation.y += 1.2 * dt
      // Worked out from the box's own height each time, so the bobbing cannot drift; `x` puts the
      // boxes out of step.
      model.position.y = y + HOVER + 0.12 * Math.sin(3 * t + x)
      runTicks(model, t, dt)
    }
  }

  private async pick(box: ShownBox): Promise<void> {
    const { ctx, walker } = this.arena
    box.isPending = true
    const answer = await pickTowerItem(box.id, rounded(walker.feet))
    ctx.scope.after(QUIET_MS, () => (box.isPending = false))
    // After a refusal this makes standing still count as a new entry. It must come later than the
    // end of `isPending`, or `touch` would use up the entry while requests are still blocked.
    if (!answer) ctx.scope.after(RETRY_MS, () => (box.hasFeet = false))
  }
}
