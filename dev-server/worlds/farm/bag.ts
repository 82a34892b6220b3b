/*
 * Moves goods in and out of rows of slots, be it the bag, a chest or what is worn. Other farm code
 * puts away with `store` and its kin and pays with `take`, while `move` serves the player who
 * drags a stack from slot to slot. Slots are changed in place and an empty one is `null`. Stacks
 * join only if both item and quality match.
 */
import { moveItemSchema, nameChestSchema, type SlotRef } from '#shared/protocol/requests/farm.ts'
import { cleanChestName } from '#shared/world/farm/chest-name.ts'
import { CROP_QUALITIES } from '#shared/world/farm/goods/crops.ts'
import {
  countIn,
  FARM_ITEM_NAMES,
  type FarmItemId,
  type ItemSlot,
  stackMax,
} from '#shared/world/farm/goods/items.ts'
import type { Materials } from '#shared/world/farm/goods/materials.ts'
import { equipSlotAccepts } from '#shared/world/farm/goods/supplies.ts'
import { Failure, found } from '../../core/failure.ts'
import { type Actions, refuse, takes, type Turn } from './turn.ts'
import type { StoredFarm } from './record.ts'

/**
 * A slot without `q` counts as quality 0, the same as one that says 0.
 */
const isAlike = (slot: ItemSlot, id: string, q = 0) => slot?.id === id && (slot.q ?? 0) === q

/** Puts away as many as there is room for, and gives their number. */
export function store(slots: ItemSlot[], id: FarmItemId, n: number, q = 0): number {
  let left = n
  const fill = (i: number, held: number) => {
    const more = Math.min(left, stackMax(id) - held)
    if (more <= 0) return
    // Quality 0 is left out of the slot, so plain goods look the same wherever they come from.
    slots[i] = { id, n: held + more, ...(q && { q }) }
    left -= more
  }
  // Started stacks first, so that a new slot is opened only for what they can't hold.
  for (const [i, slot] of slots.entries()) if (isAlike(slot, id, q)) fill(i, slot!.n)
  for (const [i, slot] of slots.entries()) if (!slot) fill(i, 0)
  return n - left
}

export const fullBag = (): Failure => refuse('A bolsa está cheia: guarde algo no baú ou venda na Vila')

export function storeAll(slots: ItemSlot[], id: FarmItemId, n: number): void {
  if (store(slots, id, n) < n) throw fullBag()
}

/** Puts what was gathered into the owner's bag, and gives how many there was room for. */
export function storeGoods({ farm, helper }: Turn, id: FarmItemId, n: number, q?: number): number {
  // A guest's surplus goes on to the host's first chest. What doesn't fit there either is missing
  // from the number given back.
  const stored = store(farm.bag, id, n, q)
  // A guest can't make room in their host's bag.
  return helper ? stored + store(farm.chests[0].slots, id, n - stored, q) : stored
}

/** The plainest go first, from quality `least` up. */
export function take(slots: ItemSlot[], id: FarmItemId, n = 1, least = 0): void {
  // Counted beforehand, so a refusal leaves the slots untouched.
  const missing = n - countIn(slots, id, least)
  if (missing > 0) throw refuse(`Falta na bolsa: ${missing}× ${FARM_ITEM_NAMES[id]}`)
  for (let quality = least; quality < CROP_QUALITIES.length; quality++) {
    for (const [i, slot] of slots.entries()) {
      if (!isAlike(slot, id, quality)) continue
      // Taking 5 from 3 plain ones and 4 of quality 1 uses up the 3, then 2 of the better, and
      // leaves 2.
      const taken = Math.min(n, slot!.n)
      slots[i] = slot!.n > taken ? { ...slot!, n: slot!.n - taken } : null
      n -= taken
    }
  }
}

export function takeMaterials({ bag }: StoredFarm, mats: Materials = {}): void {
  for (const [id, n] of Object.entries(mats)) take(bag, id as keyof Materials, n)
}

function boxOf({ bag, equip, chests }: StoredFarm, { box, c = 0 }: SlotRef): ItemSlot[] {
  if (box === 'chest') return found(chests[c], 'Esse baú não existe mais').slots
  return box === 'bag' ? bag : equip
}

function move(farm: StoredFarm, from: SlotRef, to: SlotRef, n?: number): void {
  const [source, target] = [boxOf(farm, from), boxOf(farm, to)]
  if (from.i >= source.length || to.i >= target.length) throw new Failure(400, 'Essa vaga não existe')
  // Without this, a stack of 5 dropped on itself would be written as 10 and then cleared as its
  // own source.
  if (source === target && from.i === to.i) return
  const item = source[from.i]
  if (!item) throw refuse('Essa vaga já está vazia')
  const other = target[to.i]
  // Only worn slots are choosy, and an empty slot fits anywhere.
  const fits = ({ box, i }: SlotRef, slot: ItemSlot) =>
    box !== 'equip' || !slot || equipSlotAccepts(i, slot.id)
  if (!fits(to, item)) throw refuse(`${FARM_ITEM_NAMES[item.id]} não serve nessa vaga`)

  // Without `n` the whole stack is meant, and asking for too many gives as many as there are.
  const wanted = Math.min(n ?? item.n, item.n)
  if (!other || isAlike(other, item.id, item.q)) {
    const held = other?.n ?? 0
    // May be fewer than wanted: if the target has room for 4 out of 10, then 4 move and 6 stay.
    const moved = Math.min(wanted, stackMax(item.id) - held)
    if (moved <= 0) throw refuse('Essa pilha já está cheia')
    target[to.i] = { ...item, n: held + moved }
    source[from.i] = item.n > moved ? { ...item, n: item.n - moved } : null
  } else {
    // Different goods change places, but only as whole stacks, since the rest of a split one would
    // have no slot. The other item must also suit the place that this one leaves.
    if (wanted < item.n || !fits(from, other)) throw refuse('Essa vaga já guarda outra coisa')
    target[to.i] = item
    source[from.i] = other
  }
  if (to.box === 'chest') farm.flags.bau = true
}

export const bagActions: Actions = {
  inv: takes(moveItemSchema, ({ farm }, { from, to, n }) => move(farm, from, to, n)),
  'chest/name': takes(nameChestSchema, ({ farm }, { c, name }) => {
    found(farm.chests[c], 'Esse baú não existe mais').name = cleanChestName(name)
  }),
}
