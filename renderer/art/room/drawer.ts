import type { ComponentType } from 'react'
import type { FurnitureIdIn } from '#shared/pet/furniture/catalog.ts'
import type { RoomSlot } from '#shared/pet/furniture/slots.ts'
import type { VariantColors } from '#shared/pet/furniture/types.ts'

/** An item is drawn in a room that was never expanded, at its slot's anchor; the scene moves it from there. */
export interface RoomArtProps {
  /** The variant's colours; a tint has already replaced the third. */
  c: VariantColors
  /** Starts every id that the drawing defines: two copies on a page would otherwise paint each other. */
  uid: string
  variant: string
}

export type RoomDrawer = ComponentType<RoomArtProps>

/** The drawings of one slot, by catalogue id. */
export type SlotArt<Slot extends RoomSlot> = Record<FurnitureIdIn<Slot>, RoomDrawer>
