import { clamp, round1, round2 } from '#shared/numbers.ts'
import type { FurnitureId } from './furniture/catalog.ts'
import { type RoomSlot, slotPlace } from './furniture/slots.ts'
import { ROOM_SIZE, roomGrowth, roomSize } from './room.ts'

/** Both ends belong to it. */
export type Range = readonly [from: number, to: number]

export interface SlotArea {
  x: Range
  y: Range
}

/** A new piece starts on its slot's layer, so that rugs lie under seats and seats stand behind tables. */
export const SLOT_LAYER: Record<RoomSlot, number> = {
  tapete: 0,
  assento: 1,
  mesa: 2,
  canto: 2,
  parede: 0,
  janela: 0,
  teto: 0,
  piso: 0,
  papel: 0,
}

/** Where an anchor may lie in a room that was never expanded. */
export const SLOT_AREAS = {
  tapete: { x: [44, 196], y: [114, 140] },
  chao: { x: [22, 218], y: [112, 148] },
  wall: { x: [26, 214], y: [22, 80] },
  ceiling: { x: [30, 210], y: [0, 0] },
} as const satisfies Record<string, SlotArea>

/** How far an item of scale 1 reaches from its anchor: left, right, top and bottom. */
export const ITEM_EXTENTS: Record<RoomSlot, { l: number; r: number; t: number; b: number }> = {
  tapete: { l: -68, r: 68, t: -17, b: 17 },
  assento: { l: -50, r: 50, t: -84, b: 0 },
  mesa: { l: -36, r: 36, t: -38, b: 4 },
  canto: { l: -29, r: 29, t: -88, b: 0 },
  parede: { l: -32, r: 32, t: -32, b: 32 },
  janela: { l: -39, r: 39, t: -33, b: 33 },
  teto: { l: -36, r: 36, t: 0, b: 48 },
  piso: { l: 0, r: 0, t: 0, b: 0 },
  papel: { l: 0, r: 0, t: 0, b: 0 },
}

export const ITEM_SCALE = { min: 0.6, max: 1.25, step: 0.05 } as const

/** The string of lights spans the ceiling, whatever its size. */
export const FIXED_SIZE_ITEMS: ReadonlySet<string> = new Set<FurnitureId>(['luzinhas'])

/** Null for floors and wallpapers, which have no point. */
export function slotBounds(slot: RoomSlot, level = 0): SlotArea | null {
  const place = slotPlace(slot)
  if (place === 'cover') return null
  const onFloor = place === 'floor'
  const { x, y } = SLOT_AREAS[onFloor ? (slot === 'tapete' ? 'tapete' : 'chao') : place]
  const { dx, dy } = roomGrowth(level)
  return { x: [x[0], x[1] + dx], y: [y[0], y[1] + (onFloor ? dy : 0)] }
}

export const slotRoomHeight = (slot: RoomSlot, level = 0): number =>
  slotPlace(slot) === 'wall' ? ROOM_SIZE.wall : roomSize(level).h

/**
 * Narrows an anchor's range, so that a scaled item sticks out of the room no further than an unscaled
 * one may. `before` and `after` are the item's extents on this axis. The range can come out empty.
 */
export function clampAxis(
  [from, to]: Range,
  before: number,
  after: number,
  size: number,
  scale: number,
): Range {
  const nearEdge = Math.min(0, from + before)
  const farEdge = Math.max(size, to + after)
  return [Math.max(from, nearEdge - before * scale), Math.min(to, farEdge - after * scale)]
}

/** Dividing by the inverse gives 0.85 where multiplying by 0.05 gives 0.8500000000000001. */
export const roundToStep = (value: number, step: number): number =>
  Math.round(value * (1 / step)) / (1 / step)

function scaledBounds(slot: RoomSlot, scale: number, level: number): SlotArea | null {
  const bounds = slotBounds(slot, level)
  if (!bounds) return null
  const { l, r, t, b } = ITEM_EXTENTS[slot]
  return {
    x: clampAxis(bounds.x, l, r, roomSize(level).w, scale),
    y: clampAxis(bounds.y, t, b, slotRoomHeight(slot, level), scale),
  }
}

/** The largest scale at which an item fits a room that was never expanded. */
export function maxItemScale(slot: RoomSlot, item: string): number {
  if (FIXED_SIZE_ITEMS.has(item)) return 1
  for (let scale: number = ITEM_SCALE.max; scale > 1; scale = round2(scale - ITEM_SCALE.step)) {
    const bounds = scaledBounds(slot, scale, 0)
    if (bounds && bounds.x[0] <= bounds.x[1] && bounds.y[0] <= bounds.y[1]) return scale
  }
  return 1
}

export function clampItemScale(slot: RoomSlot, item: string, scale?: number): number {
  if (scale === undefined || !Number.isFinite(scale)) return 1
  const smallest = FIXED_SIZE_ITEMS.has(item) ? 1 : ITEM_SCALE.min
  return round2(clamp(scale, smallest, maxItemScale(slot, item)))
}

/** The nearest position and scale that an item may have. Null for floors and wallpapers. */
export function placeItem(
  slot: RoomSlot,
  item: string,
  x: number,
  y: number,
  scale = 1,
  level = 0,
): { x: number; y: number; s: number } | null {
  const s = clampItemScale(slot, item, scale)
  const bounds = scaledBounds(slot, s, level)
  return bounds && { x: round1(clamp(x, ...bounds.x)), y: round1(clamp(y, ...bounds.y)), s }
}
