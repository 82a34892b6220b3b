import { GENERAL_POOLS, isUniqueAccessory, isUniqueItem, piecesIn } from '#shared/pet/collection.ts'
import { findFurniture, type FurnitureDef } from '#shared/pet/furniture/catalog.ts'
import { placeItem, SLOT_LAYER } from '#shared/pet/placement.ts'
import { RARITIES, type Rarity } from '#shared/pet/rarities.ts'
import type { OwnedFurniture, PetPiece } from '#shared/pet/records.ts'
import { pickOne, weightedPick } from '#shared/random.ts'
import { type App, areaState } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { roomChanged } from './hooks.ts'
import { FIND_ODDS } from './numbers.ts'
import { type Storey, type StoredPet, storedPets } from './records.ts'

export const isUniquePiece = (piece: PetPiece): boolean =>
  piece.kind === 'item' ? isUniqueItem(piece.item) : isUniqueAccessory(piece.accessory)

export const owns = (pet: StoredPet, piece: PetPiece): boolean =>
  piece.kind === 'item'
    ? pet.furniture.some(({ item, variant }) => item === piece.item && variant === piece.variant)
    : pet.inventory.includes(piece.accessory)

/** Pieces that no pet has for now, such as those in the auction. */
export const awayPieces = areaState(() => new Map<string, PetPiece>())

const isSame = (one: PetPiece, other: PetPiece) =>
  one.kind === 'item'
    ? other.kind === 'item' && one.item === other.item && one.variant === other.variant
    : other.kind === 'accessory' && one.accessory === other.accessory

/** A unique piece exists once, and an accessory given twice would vanish. */
export function canReceive(app: App, pet: StoredPet, piece: PetPiece): boolean {
  if (isUniquePiece(piece))
    return (
      ![...awayPieces(app).values()].some((other) => isSame(other, piece)) &&
      ![...storedPets(app).values()].some((other) => owns(other, piece))
    )
  return piece.kind === 'item' || !owns(pet, piece)
}

/** Gives the id under which the pet has it. Ask `canReceive` before charging for it. */
export function givePiece(app: App, pet: StoredPet, piece: PetPiece): string {
  if (!canReceive(app, pet, piece)) throw new Failure(409, 'Essa peça já tem dono')
  if (piece.kind === 'accessory') {
    pet.inventory.push(piece.accessory)
    return piece.accessory
  }
  const { item, variant, tint } = piece
  const id = newId()
  pet.furniture.push({ id, item, variant, tint })
  return id
}

/** Takes a piece of furniture or an accessory away, by its id, also out of the room and off the pet. */
export function takePiece(app: App, pet: StoredPet, kind: PetPiece['kind'], id: string): PetPiece {
  const gone = new Failure(409, 'Essa peça não está mais com o dono')
  if (kind === 'accessory') {
    if (!pet.inventory.includes(id)) throw gone
    const wasWorn = pet.accessories.includes(id)
    pet.inventory = pet.inventory.filter((other) => other !== id)
    pet.accessories = pet.accessories.filter((other) => other !== id)
    if (wasWorn) roomChanged(app, pet)
    return { kind, accessory: id }
  }
  const piece = pet.furniture.find((other) => other.id === id)
  if (!piece) throw gone
  pet.furniture = pet.furniture.filter((other) => other !== piece)
  const storey = pet.storeys.find((other) => piecesIn(other).includes(id))
  if (storey) {
    storey.placed = storey.placed.filter(({ itemId }) => itemId !== id)
    if (storey.floor?.itemId === id) storey.floor = null
    if (storey.wall?.itemId === id) storey.wall = null
    roomChanged(app, pet)
  }
  return { kind, item: piece.item, variant: piece.variant, tint: piece.tint }
}

/** Sets an owned piece up as near to the point as it may stand; a floor or wallpaper is laid. */
export function setUp(storey: Storey, { id, item, variant }: OwnedFurniture, x = 0, y = 0, scale = 1): void {
  const { slot } = findFurniture(item)!
  const piece = { itemId: id, item, variant }
  const spot = placeItem(slot, item, x, y, scale, storey.size)
  if (spot) storey.placed.push({ ...piece, slot, ...spot, z: SLOT_LAYER[slot] })
  else storey[slot === 'piso' ? 'floor' : 'wall'] = piece
}

export function drawRarity(random: () => number, odds: Record<Rarity, number>): Rarity {
  const possible = RARITIES.filter((rarity) => odds[rarity] > 0)
  const weights = possible.map((rarity) => odds[rarity])
  return possible[weightedPick(random, weights)] ?? possible[0]
}

export interface Pool {
  /** Which furniture; none when absent. */
  furniture?: (item: FurnitureDef) => boolean
  accessories?: boolean
}

/** One that the pet can receive, not yet given. Where a rarity has none left, the next lower is tried. */
export function drawPiece(
  app: App,
  pet: StoredPet,
  rarity: Rarity,
  { furniture = () => false, accessories }: Pool,
  random = app.random,
): PetPiece | undefined {
  for (const wanted of RARITIES.slice(0, RARITIES.indexOf(rarity) + 1).reverse()) {
    const items = GENERAL_POOLS.furniture
      .filter((item) => item.rarity === wanted && furniture(item))
      .flatMap(({ id: item, variants }) =>
        variants.map(({ id }): PetPiece => ({ kind: 'item', item, variant: id })),
      )
    const worn = GENERAL_POOLS.accessories
      .filter((accessory) => accessories && accessory.rarity === wanted)
      .map(({ id }): PetPiece => ({ kind: 'accessory', accessory: id }))
    const free = [...items, ...worn].filter((piece) => canReceive(app, pet, piece))
    if (free.length) return pickOne(random, free)
  }
}

/** Draws an accessory and gives it. Its id, or nothing when the pet has them all. */
export function findAnAccessory(app: App, pet: StoredPet): string | undefined {
  const piece = drawPiece(app, pet, drawRarity(app.random, FIND_ODDS), { accessories: true })
  return piece && givePiece(app, pet, piece)
}

export function addToBag(pet: StoredPet, item: string, count = 1): void {
  pet.bag[item] = (pet.bag[item] ?? 0) + count
}
