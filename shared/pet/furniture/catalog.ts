import { BASE_ROWS } from './base-rows.ts'
import { KIT_ROWS } from './kit-rows.ts'
import type { RoomSlot } from './slots.ts'
import type { FurnitureRow, FurnitureVariant } from './types.ts'

type Row = (typeof BASE_ROWS | typeof KIT_ROWS)[number]

export type FurnitureId = Row['id']

/** The ids of one slot's items. */
export type FurnitureIdIn<Slot extends RoomSlot> = Extract<Row, { slot: Slot }>['id']

export interface FurnitureDef extends FurnitureRow {
  id: FurnitureId
}

export const KIT_FURNITURE: readonly FurnitureDef[] = KIT_ROWS

/** Tagged "Novidade" while the kits are new. */
export const KIT_FURNITURE_IDS: ReadonlySet<string> = new Set(KIT_FURNITURE.map(({ id }) => id))

/** In the order in which screens list them. */
export const FURNITURE: readonly FurnitureDef[] = [...BASE_ROWS, ...KIT_ROWS]

const BY_ID = new Map<string, FurnitureDef>(FURNITURE.map((item) => [item.id, item]))

export const findFurniture = (id: string): FurnitureDef | undefined => BY_ID.get(id)

export const findFurnitureVariant = (item: string, variant: string): FurnitureVariant | undefined =>
  BY_ID.get(item)?.variants.find(({ id }) => id === variant)
