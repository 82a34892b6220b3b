import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { type RoomSlot, slotPlace } from '#shared/pet/furniture/slots.ts'
import { THRONE_ITEM } from '#shared/pet/house.ts'
import { FIXED_SIZE_ITEMS, ITEM_EXTENTS, placeItem, SLOT_LAYER, slotBounds } from '#shared/pet/placement.ts'
import type { OwnedFurniture, PetHome } from '#shared/pet/records.ts'
import { type PlacedItem, roomSize } from '#shared/pet/room.ts'

/** What the editor changes of a storey. */
export type RoomLayout = Pick<PetHome, 'placed' | 'floor' | 'wall' | 'mailbox' | 'size'>

const FIRST_Y = { rug: 128, floor: 140 }
const LAYER_DEPTH = 1000

export function defaultItemSpot(slot: RoomSlot, level: number): { x: number; y: number } {
  const { x, y } = slotBounds(slot, level)!
  const onFloor = slot === 'tapete' ? FIRST_Y.rug : FIRST_Y.floor
  return { x: (x[0] + x[1]) / 2, y: slotPlace(slot) === 'floor' ? onFloor : (y[0] + y[1]) / 2 }
}

const STRIDE = 4

/** Where along the room a new piece hides the least of those there, and as near to `start` as that allows. */
function freeX({ placed, size }: RoomLayout, slot: RoomSlot, start: number): number {
  // Rugs lie under the others, and lights that span the ceiling hang behind them.
  const layerOf = (one: RoomSlot) => (one === 'tapete' ? one : slotPlace(one))
  const others = placed.filter(
    (one) => layerOf(one.slot) === layerOf(slot) && !FIXED_SIZE_ITEMS.has(one.item),
  )
  const reach = ITEM_EXTENTS[slot].r
  const hidden = (x: number) =>
    others.reduce((sum, one) => {
      const apart = reach + ITEM_EXTENTS[one.slot].r * (one.s ?? 1)
      return sum + Math.max(0, apart - Math.abs(x - one.x))
    }, 0)
  let best = start
  for (let away = STRIDE; away <= roomSize(size).w / 2 - reach; away += STRIDE)
    for (const x of [start - away, start + away]) if (hidden(x) < hidden(best)) best = x
  return best
}

export function withPiece(layout: RoomLayout, { id, item, variant, tint }: OwnedFurniture): RoomLayout {
  const { slot } = findFurniture(item)!
  const piece = { itemId: id, item, variant }
  if (slotPlace(slot) === 'cover') return { ...layout, [slot === 'piso' ? 'floor' : 'wall']: piece }
  const spot = defaultItemSpot(slot, layout.size)
  if (item === THRONE_ITEM) spot.x = roomSize(layout.size).w / 2
  if (!FIXED_SIZE_ITEMS.has(item)) spot.x = freeX(layout, slot, spot.x)
  const z = SLOT_LAYER[slot] * LAYER_DEPTH + layout.placed.length
  return { ...layout, placed: [...layout.placed, { ...piece, slot, ...spot, z, tint }] }
}

export const withoutPiece = (layout: RoomLayout, itemId: string): RoomLayout => ({
  ...layout,
  placed: layout.placed.filter((piece) => piece.itemId !== itemId),
  floor: layout.floor?.itemId === itemId ? null : layout.floor,
  wall: layout.wall?.itemId === itemId ? null : layout.wall,
})

const changed = (
  layout: RoomLayout,
  itemId: string,
  change: (piece: PlacedItem) => Partial<PlacedItem> | null,
): RoomLayout => ({
  ...layout,
  placed: layout.placed.map((piece) => (piece.itemId === itemId ? { ...piece, ...change(piece) } : piece)),
})

/** Moved or resized, as far as the room allows. */
export const refitted = (
  layout: RoomLayout,
  itemId: string,
  wish: Partial<Pick<PlacedItem, 'x' | 'y' | 's'>>,
) =>
  changed(layout, itemId, (piece) => {
    const { slot, item, x, y, s } = { ...piece, ...wish }
    return placeItem(slot, item, x, y, s, layout.size)
  })

/** Before or behind all that stands, or hangs, as it does. */
export const restacked = (layout: RoomLayout, itemId: string, to: 'front' | 'back') =>
  changed(layout, itemId, ({ slot }) => {
    const depths = layout.placed
      .filter((other) => slotPlace(other.slot) === slotPlace(slot))
      .map(({ z }) => z)
    return { z: to === 'front' ? Math.max(...depths) + 1 : Math.min(...depths) - 1 }
  })

export const layoutRequest = ({ placed, floor, wall, mailbox }: RoomLayout) => ({
  placed: placed.map(({ itemId, x, y, z, s = 1 }) => ({ itemId, x, y, z, ...(s !== 1 && { s }) })),
  floor: floor?.itemId ?? null,
  wall: wall?.itemId ?? null,
  mailbox: { x: mailbox.x, y: mailbox.y, flip: mailbox.flip },
})
