import { ACCESSORIES, type AccessoryId, accessoryKit, findAccessory, NEW_ACCESSORIES } from './accessories.ts'
import { findFurniture, FURNITURE, type FurnitureId, KIT_FURNITURE_IDS } from './furniture/catalog.ts'
import { EARNED_KITS, EVENT_KITS, inKitRelease } from './kits.ts'
import { isUniqueRarity, type Rarity } from './rarities.ts'
import type { PetHome, PetPiece } from './records.ts'

/** Copies of one key are counted together. */
export const itemKey = (item: string, variant: string): string => `f:${item}:${variant}`
export const accessoryKey = (id: string): string => `a:${id}`

/** A newer server may know pieces that this version doesn't. */
export const findPiece = (piece: PetPiece) =>
  piece.kind === 'item' ? findFurniture(piece.item) : findAccessory(piece.accessory)

export const accessoryName = (id: string): string => findAccessory(id)?.name ?? id

/** The ids of all that stands in a storey or covers it. */
export const piecesIn = ({ placed, floor, wall }: Pick<PetHome, 'placed' | 'floor' | 'wall'>): string[] =>
  [...placed, floor, wall].flatMap((piece) => piece?.itemId ?? [])

/** The copies of each item in each colour, by `itemKey`, in the order of their first. */
export function groupCopies<Piece extends { item: string; variant: string }>(
  pieces: readonly Piece[],
): [key: string, copies: Piece[]][] {
  const groups = new Map<string, Piece[]>()
  for (const piece of pieces) {
    const key = itemKey(piece.item, piece.variant)
    groups.set(key, [...(groups.get(key) ?? []), piece])
  }
  return [...groups]
}

const isUnique = (entry: { rarity: Rarity; unique?: boolean } | undefined) =>
  entry !== undefined && (entry.unique ?? isUniqueRarity(entry.rarity))

/** A unique piece has one owner in the whole world. */
export const isUniqueItem = (id: string): boolean => isUnique(findFurniture(id))
export const isUniqueAccessory = (id: string): boolean => isUnique(findAccessory(id))

/** For an entry of an auction or a trade, which may also be a stone or a potion. */
export function isUniqueThing({
  kind,
  item,
  accessory,
}: {
  kind: string
  item?: string | null
  accessory?: string | null
}): boolean {
  if (kind === 'item' && item) return isUniqueItem(item)
  if (kind === 'accessory' && accessory) return isUniqueAccessory(accessory)
  return false
}

const isAmong = (kits: ReadonlySet<string>, kit: string | undefined) => kit !== undefined && kits.has(kit)

export const isEventItem = (id: string): boolean => isAmong(EVENT_KITS, findFurniture(id)?.kit)
export const isEventAccessory = (id: string): boolean => isAmong(EVENT_KITS, accessoryKit(id))

/** Earned pieces can't be traded or auctioned. */
export const isEarnedItem = (id: string): boolean => isAmong(EARNED_KITS, findFurniture(id)?.kit)
export const isEarnedAccessory = (id: string): boolean => isAmong(EARNED_KITS, accessoryKit(id))

/** Whether a piece is tagged "Novidade". Any `kind` but `item` asks for an accessory. */
export const isNewRelease = (kind: string, id: string, now: number): boolean =>
  inKitRelease(now) && (kind === 'item' ? KIT_FURNITURE_IDS : NEW_ACCESSORIES).has(id)

export type UniquePiece = { key: string; rarity: Rarity } & (
  | { kind: 'item'; item: FurnitureId; variant: string }
  | { kind: 'accessory'; accessory: AccessoryId }
)

/** Each variant of a unique item is a piece of its own. */
export const UNIQUE_PIECES: readonly UniquePiece[] = [
  ...FURNITURE.filter(isUnique).flatMap(({ id: item, rarity, variants }) =>
    variants.map(({ id: variant }): UniquePiece => ({
      key: itemKey(item, variant),
      kind: 'item',
      item,
      variant,
      rarity,
    })),
  ),
  ...ACCESSORIES.filter(isUnique).map(({ id, rarity }): UniquePiece => ({
    key: accessoryKey(id),
    kind: 'accessory',
    accessory: id,
    rarity,
  })),
]

/** The two winter pieces, the trophy of the lake and the present that comes by mail. */
const SPECIAL_ITEMS = new Set<FurnitureId>([
  'arvore-luzes',
  'boneco-neve',
  'esqueleto-peixe-madeira',
  'polaroide-bramblo',
])

const isGeneralItem = (id: FurnitureId) => !isEventItem(id) && !isEarnedItem(id) && !SPECIAL_ITEMS.has(id)
const isGeneralAccessory = (id: AccessoryId) => !isEventAccessory(id) && !isEarnedAccessory(id)

/** What boxes, the market and finds may hand out. */
export const GENERAL_POOLS = {
  furniture: FURNITURE.filter(({ id }) => isGeneralItem(id)),
  accessories: ACCESSORIES.filter(({ id }) => isGeneralAccessory(id)),
  uniquePieces: UNIQUE_PIECES.filter((piece) =>
    piece.kind === 'item' ? isGeneralItem(piece.item) : isGeneralAccessory(piece.accessory),
  ),
}
