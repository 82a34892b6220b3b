import { clamp, round1 } from '#shared/numbers.ts'
import type { RoomSlot } from './furniture/slots.ts'

export const ROOM_KINDS = [
  { id: 'aconchego', name: 'Quarto aconchegante' },
  { id: 'cabana', name: 'Cabana de madeira' },
  { id: 'estufa', name: 'Estufa de vidro' },
  { id: 'neon', name: 'Sala gamer' },
  { id: 'castelo', name: 'Torre do castelo' },
] as const

export type RoomKindId = (typeof ROOM_KINDS)[number]['id']

/** What a room looks like: its kind, or a building site. */
export type RoomKind = RoomKindId | 'obra'

/** A piece of furniture that a pet owns. As a room's floor or wall it needs no more than this. */
export interface RoomCover {
  /** The id of this very piece. */
  itemId: string
  /** Its entry in the catalogue. */
  item: string
  variant: string
}

export interface PlacedItem extends RoomCover {
  slot: RoomSlot
  /** Where the slot's anchor stands. */
  x: number
  y: number
  /** Larger is drawn later. */
  z: number
  /** The scale, 1 when absent. */
  s?: number
  /** Replaces the variant's third colour. */
  tint?: string
}

/** A room that was never expanded. The wall reaches down to `wall`, the floor from there to `h`. */
export const ROOM_SIZE = { w: 240, h: 150, wall: 104 } as const

/** Each level adds `step` of the first width and of the first depth of the floor. */
export const ROOM_EXPANSION = { max: 3, price: 2500, step: 0.2 } as const

const FURNITURE_CAP = { base: 14, perLevel: 4 }
const PANEL_WIDTHS = [520, 585, 645, 700]

const wholeLevel = (level: number) =>
  Number.isFinite(level) ? clamp(Math.floor(level), 0, ROOM_EXPANSION.max) : 0

/** `k` is the factor by which the room has grown. */
export function roomSize(level = 0): { w: number; h: number; k: number } {
  const k = 1 + ROOM_EXPANSION.step * wholeLevel(level)
  const { w, h, wall } = ROOM_SIZE
  return { w: round1(w * k), h: round1(wall + (h - wall) * k), k }
}

export function roomGrowth(level = 0): { dx: number; dy: number } {
  const { w, h } = roomSize(level)
  return { dx: w - ROOM_SIZE.w, dy: h - ROOM_SIZE.h }
}

export const roomSizePercent = (level = 0): number => Math.round(100 * roomSize(level).k)

export const roomFurnitureCap = (level = 0): number =>
  FURNITURE_CAP.base + FURNITURE_CAP.perLevel * wholeLevel(level)

/** In pixels. */
export const roomPanelWidth = (level = 0): number => PANEL_WIDTHS[wholeLevel(level)]

export interface RoomCamera {
  /** The zoom, from 0 (the whole room) to 1. */
  z: number
  /** The pan, from 0 (left) to 1 (right). */
  x: number
  locked: boolean
}

export const DEFAULT_ROOM_CAMERA: Readonly<RoomCamera> = { z: 0, x: 0.5, locked: false }

const FULL_ZOOM_GAIN = 0.75

function fraction(value: number | undefined, fallback: number): number {
  if (value === undefined || !Number.isFinite(value)) return fallback
  return Math.round(clamp(value, 0, 1) * 1000) / 1000
}

export function normalizeRoomCamera(camera?: Partial<RoomCamera> | null): RoomCamera {
  return {
    z: fraction(camera?.z, DEFAULT_ROOM_CAMERA.z),
    x: fraction(camera?.x, DEFAULT_ROOM_CAMERA.x),
    locked: Boolean(camera?.locked),
  }
}

/** The part of a room of `W` by `H` that a camera shows. */
export interface RoomViewport {
  x: number
  y: number
  w: number
  h: number
  W: number
  H: number
}

/** Zooming in keeps the floor's front edge in view. */
export function roomViewport(level = 0, camera?: Partial<RoomCamera> | null): RoomViewport {
  const { z, x } = normalizeRoomCamera(camera)
  const { w: W, h: H } = roomSize(level)
  const zoom = z <= 0.001 ? 1 : 1 + FULL_ZOOM_GAIN * z
  const w = W / zoom
  const h = H / zoom
  return { x: (W - w) * x, y: H - h, w, h, W, H }
}

/** The camera's `x` that puts the left edge of the view at `offset`. */
export function roomPanFraction(
  level: number,
  camera: Partial<RoomCamera> | null | undefined,
  offset: number,
): number {
  const { w, W } = roomViewport(level, camera)
  const slack = W - w
  return slack > 0.01 ? clamp(offset / slack, 0, 1) : DEFAULT_ROOM_CAMERA.x
}
