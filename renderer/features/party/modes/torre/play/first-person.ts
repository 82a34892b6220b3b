import { CylinderGeometry, Group, SphereGeometry } from 'three'
import { TOWER_ITEMS, type TowerItemId } from '#shared/party/tower-rules.ts'
import { showBanner } from '../../../hud/store.ts'
import { buildTowerItem, HELD_ITEM_POSES } from '../models/items.ts'
import {
  addUnshadowed,
  discard,
  glossyMaterial,
  kickItem,
  QUARTER,
  runTicks,
  showUsesLeft,
} from '../../../core/models.ts'
import type { Arena } from './arena.ts'

/**
 * Shrunk toward the eye, the hand looks the same but lies inside the body, where no wall can cut it. Without a depth
 * test instead, an item's far parts would be drawn over its near ones.
 */
const NEARNESS = 0.15
const RAISE_S = 0.45
const JAB_S = 0.3

function buildFist(): Group {
  const fist = new Group()
  addUnshadowed(
    fist,
    new SphereGeometry(0.075, 20, 14),
    glossyMaterial('#ffffff', { clearcoat: 1 }),
  ).scale.set(1, 0.9, 1.1)
  const metal = glossyMaterial('#2a2f3a', { metalness: 0.7 })
  addUnshadowed(fist, new CylinderGeometry(0.035, 0.04, 0.16, 16), metal, 0, 0, 0.1, -QUARTER)
  return fist
}

/** The user's hand in front of the camera: the item in it, or the fist. */
export class FirstPerson {
  private readonly arena: Arena
  private readonly fist = buildFist()
  private readonly hand = new Group().add(this.fist)
  private item: { k: TowerItemId; model: Group } | undefined
  /** From 0 to 1 while a new item comes up. */
  private raised = 1
  /** From 1 to 0 during a punch. */
  private jabLeft = 0

  constructor(arena: Arena) {
    this.arena = arena
    this.hand.scale.setScalar(NEARNESS)
    arena.camera.add(this.hand)
  }

  view(): void {
    const k = this.arena.heldBy()?.k
    if (k === this.item?.k) return
    discard(this.item?.model)
    this.item = k && k in TOWER_ITEMS ? { k, model: buildTowerItem(k) } : undefined
    if (!this.item) return
    this.item.model.traverse((part) => (part.castShadow = part.receiveShadow = false))
    this.hand.add(this.item.model)
    const { name, desc } = TOWER_ITEMS[this.item.k]
    showBanner(name, 'good', 1400, `${desc} Clique usa, Q larga.`)
  }

  raise(): void {
    this.raised = 0
  }

  kick(): void {
    kickItem(this.item?.model)
  }

  jab(): void {
    this.jabLeft = 1
  }

  update(dt: number): void {
    this.hand.visible = this.arena.isInside()
    this.jabLeft = Math.max(0, this.jabLeft - dt / JAB_S)
    const out = this.jabLeft > 0.65 ? (1 - this.jabLeft) / 0.35 : this.jabLeft / 0.65
    this.fist.visible = this.jabLeft > 0 && !this.item
    this.fist.position.set(0.2 - 0.12 * out, -0.32 + 0.14 * out, -0.55 - 0.25 * out)
    this.raised = Math.min(1, this.raised + dt / RAISE_S)
    if (this.item) this.carry(this.item.k, this.item.model, dt)
  }

  private carry(k: TowerItemId, model: Group, dt: number): void {
    const { t, walker, heldBy } = this.arena
    const { p: position, r: rotation, s: scale } = HELD_ITEM_POSES[k]
    const lowered = (1 - this.raised) ** 3
    const sway = 0.012 * walker.pace * Math.sin(7 * t)
    const bob = 0.008 * Math.sin(3 * t) + Math.abs(sway)
    model.position.set(position[0] + sway, position[1] - 0.35 * lowered + bob, position[2])
    model.rotation.set(rotation[0] + 0.9 * lowered, rotation[1], rotation[2] + 0.6 * lowered)
    model.scale.setScalar(scale)
    showUsesLeft(model, heldBy()?.n ?? 0)
    runTicks(model, t, dt)
  }
}
