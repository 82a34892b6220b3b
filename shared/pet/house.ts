import type { FurnitureId } from './furniture/catalog.ts'
import { crisisPrice } from './prices.ts'

/** Storey 0 is the ground floor. Furniture and expansions belong to their storey. */
export const HOUSE_FLOORS = { max: 3, price: 15_000 } as const

export const floorPrice = (crisis?: boolean): number => crisisPrice(HOUSE_FLOORS.price, crisis)

export const floorName = (storey: number): string => (storey <= 0 ? 'Térreo' : `${storey}º andar`)

export const THRONE_ITEM = 'trono-luxo' satisfies FurnitureId

/** The throne that the pet sits on: of several, the one placed last. */
export const findThrone = <Piece extends { item: string }>(
  room: { placed: readonly Piece[] } | null | undefined,
): Piece | undefined => room?.placed.findLast(({ item }) => item === THRONE_ITEM)
