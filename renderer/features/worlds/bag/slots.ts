import type { SlotRef } from '#shared/protocol/requests/farm.ts'
import { type ItemSlot, type ItemStack, stackMax } from '#shared/world/farm/goods/items.ts'
import { equipSlotAccepts } from '#shared/world/farm/goods/supplies.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { TOOL_BAR_SLOTS } from '../stores/farm.ts'

export function slotsOf(farm: FarmState, { box, c = 0 }: Omit<SlotRef, 'i'>): readonly ItemSlot[] {
  if (box !== 'chest') return farm[box]
  return (c ? farm.chests?.[c - 1]?.slots : farm.chest) ?? []
}

export const slotAt = (farm: FarmState, ref: SlotRef): ItemSlot => slotsOf(farm, ref)[ref.i] ?? null

export const isSameSlot = (a: SlotRef, b: SlotRef): boolean => a.box === b.box && a.i === b.i && a.c === b.c

/** Every place in a box, by its number. */
export const placesIn = (farm: FarmState, box: Omit<SlotRef, 'i'>): SlotRef[] =>
  slotsOf(farm, box).map((_, i) => ({ ...box, i }))

/** The bag's places: those of the tool bar, and the others. */
export function bagPlaces(farm: FarmState): { bar: SlotRef[]; pack: SlotRef[] } {
  const places = placesIn(farm, { box: 'bag' })
  return { bar: places.slice(0, TOOL_BAR_SLOTS), pack: places.slice(TOOL_BAR_SLOTS) }
}

function targetsFor(farm: FarmState, from: SlotRef, { id }: ItemStack, chest?: number): SlotRef[] {
  const { bar, pack } = bagPlaces(farm)
  if (from.box === 'equip') return pack
  const worn = placesIn(farm, { box: 'equip' }).filter(({ i }) => equipSlotAccepts(i, id))
  if (worn.length) return worn
  if (from.box === 'chest') return [...pack, ...bar]
  if (chest !== undefined) return placesIn(farm, { box: 'chest', c: chest })
  return from.i < TOOL_BAR_SLOTS ? pack : bar
}

/** Where a whole stack goes by itself: to others of its kind, else to a free place. `chest` is the open one. */
export function quickMoveTarget(farm: FarmState, from: SlotRef, chest?: number): SlotRef | null {
  const item = slotAt(farm, from)
  if (!item) return null
  const targets = targetsFor(farm, from, item, chest)
  const hasRoom = (held: ItemSlot) =>
    held?.id === item.id && (held.q ?? 0) === (item.q ?? 0) && held.n < stackMax(item.id)
  return (
    targets.find((place) => hasRoom(slotAt(farm, place))) ??
    targets.find((place) => !slotAt(farm, place)) ??
    null
  )
}
