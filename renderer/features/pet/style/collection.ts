import { ACCESSORIES, accessoryKit, findAccessory } from '#shared/pet/accessories.ts'
import { accessoryKey, groupCopies, isUniqueAccessory, isUniqueItem } from '#shared/pet/collection.ts'
import { findFurniture, findFurnitureVariant, FURNITURE } from '#shared/pet/furniture/catalog.ts'
import { sellPrice } from '#shared/pet/prices.ts'
import { RARITIES, type Rarity } from '#shared/pet/rarities.ts'
import type { Pet, PetPiece } from '#shared/pet/records.ts'

/** All the pieces of one item in one colour, or an accessory. */
export interface CatalogEntry {
  key: string
  piece: PetPiece
  /** In the catalogue. */
  id: string
  name: string
  sub: string
  rarity: Rarity
  unique: boolean
  ugly: boolean
  kit?: string
  count: number
  /** Of one piece. */
  value: number
}

type Unpriced = Omit<CatalogEntry, 'value'>

function furnitureEntries(furniture: Pet['furniture']): Unpriced[] {
  return groupCopies(furniture).flatMap(([key, pieces]) => {
    const [{ item, variant, tint }] = pieces
    const entry = findFurniture(item)
    if (!entry) return []
    const { id, name, rarity, kit, variants, ugly = false } = entry
    const sub = (variants.length > 1 && findFurnitureVariant(item, variant)?.name) || 'Móvel'
    const piece = { kind: 'item', item, variant, tint } as const
    return { key, piece, id, name, sub, rarity, unique: isUniqueItem(id), ugly, kit, count: pieces.length }
  })
}

function accessoryEntry(id: string): Unpriced | [] {
  const entry = findAccessory(id)
  if (!entry) return []
  const { name, rarity, kit } = entry
  const piece = { kind: 'accessory', accessory: id } as const
  const unique = isUniqueAccessory(id)
  return {
    key: accessoryKey(id),
    piece,
    id,
    name,
    sub: 'Acessório',
    rarity,
    unique,
    ugly: false,
    kit,
    count: 1,
  }
}

/** The rarest and dearest first. */
export function catalogEntries({
  furniture,
  inventory,
}: Pick<Pet, 'furniture' | 'inventory'>): CatalogEntry[] {
  return [...furnitureEntries(furniture), ...inventory.flatMap(accessoryEntry)]
    .map((entry) => ({ ...entry, value: sellPrice(entry.rarity, entry.unique, entry.ugly) }))
    .sort(
      (a, b) =>
        RARITIES.indexOf(b.rarity) - RARITIES.indexOf(a.rarity) ||
        b.value - a.value ||
        a.name.localeCompare(b.name, 'pt-BR'),
    )
}

/** An item counts once, in whichever colours. */
export function kitProgress(entries: CatalogEntry[], kit: string): { have: number; total: number } {
  const owned = entries.filter((entry) => entry.kit === kit).map(({ piece, id }) => `${piece.kind} ${id}`)
  const items = FURNITURE.filter((item) => item.kit === kit)
  const accessories = ACCESSORIES.filter(({ id }) => accessoryKit(id) === kit)
  return { have: new Set(owned).size, total: items.length + accessories.length }
}
