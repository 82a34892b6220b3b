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

const isAlike = (a: ItemStack, b: ItemSlot) => a.id === b?.id && (a.q ?? 0) === (b.q ?? 0)

function withSlot(farm: FarmState, { box, i, c = 0 }: SlotRef, item: ItemSlot): FarmState {
  const put = (slots: readonly ItemSlot[]) => slots.map((held, at) => (at === i ? item : held))
  if (box !== 'chest') return { ...farm, [box]: put(farm[box]) }
  if (!c) return { ...farm, chest: put(farm.chest) }
  const chests = farm.chests?.map((chest, at) =>
    at === c - 1 ? { ...chest, slots: put(chest.slots) } : chest,
  )
  return { ...farm, chests }
}

/** The farm once a stack, or `n` of it, lies elsewhere. */
export function withMove(farm: FarmState, from: SlotRef, to: SlotRef, n?: number): FarmState {
  const item = slotAt(farm, from)
  const other = slotAt(farm, to)
  if (!item) return farm
  if (other && !isAlike(item, other)) return withSlot(withSlot(farm, to, item), from, other)
  const held = other?.n ?? 0
  const moved = Math.min(n ?? item.n, stackMax(item.id) - held)
  const rest = item.n > moved ? { ...item, n: item.n - moved } : null
  return withSlot(withSlot(farm, to, { ...item, n: held + moved }), from, rest)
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
  const hasRoom = (held: ItemSlot) => isAlike(item, held) && held!.n < stackMax(item.id)
  return (
    targets.find((place) => hasRoom(slotAt(farm, place))) ??
    targets.find((place) => !slotAt(farm, place)) ??
    null
  )
}
