/*
 * Lets owners furnish and view the storeys of their pet's house, and colour single pieces. Each
 * route fetches the active pet, applies one change to it, tells the room hook and answers with the
 * fresh view. `pet.at` is the storey that a layout and a camera view apply to, so moving to
 * another storey decides what later requests change. A body or piece that does not fit throws
 * before the record is touched.
 */
import { piecesIn } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { TINTABLE_ITEMS } from '#shared/pet/furniture/tint.ts'
import { clampMailbox } from '#shared/pet/mailbox.ts'
import { placeItem } from '#shared/pet/placement.ts'
import { normalizeRoomCamera, roomFurnitureCap } from '#shared/pet/room.ts'
import { roomLayoutSchema, roomViewSchema, storeySchema, tintSchema } from '#shared/protocol/requests/pets.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { roomChanged } from './hooks.ts'
import { activePet, isBuilding } from './pet.ts'
import type { StoredPet } from './records.ts'
import { petView } from './views.ts'

const WRONG_PLACE = 'Essa peça não serve nesse lugar'

export function mustBeBuilt(app: App, pet: StoredPet): void {
  if (isBuilding(app, pet)) throw new Failure(409, 'O cômodo precisa estar pronto')
}

/** A piece that may stand in the storey that the pet is on. */
function freePiece(pet: StoredPet, itemId: string) {
  // Pieces already standing in the current storey pass, because a layout replaces that storey as a
  // whole. One in another storey is refused, or it would stand in two places.
  const piece = pet.furniture.find(({ id }) => id === itemId)
  if (!piece) throw new Failure(409, 'Essa peça não está mais no seu inventário')
  if (pet.storeys.some((storey, at) => at !== pet.at && piecesIn(storey).includes(itemId)))
    throw new Failure(409, 'Essa peça está em outro andar. Guarde-a lá primeiro.')
  return { itemId, item: piece.item, variant: piece.variant, slot: findFurniture(piece.item)!.slot }
}

function setLayout(app: App, pet: StoredPet, body: unknown): void {
  const layout = check(roomLayoutSchema, body)
  const storey = pet.storeys[pet.at]
  const cap = roomFurnitureCap(storey.size)
  mustBeBuilt(app, pet)
  if (layout.placed.length > cap)
    throw new Failure(409, `Cabem até ${cap} móveis no cômodo. Guarde algum antes.`)
  const placed = layout.placed.map(({ itemId, x, y, z, s }) => {
    const piece = freePiece(pet, itemId)
    // `placeItem` gives no spot for a floor or wallpaper, so neither can be set up as furniture.
    const spot = placeItem(piece.slot, piece.item, x, y, s, storey.size)
    if (!spot) throw new Failure(409, WRONG_PLACE)
    return { ...piece, ...spot, z }
  })
  // `null` leaves the floor or wall bare; a `piso` piece sent as wallpaper is refused.
  const cover = (itemId: string | null, wanted: string) => {
    if (itemId === null) return null
    const { slot, ...piece } = freePiece(pet, itemId)
    if (slot !== wanted) throw new Failure(409, WRONG_PLACE)
    return piece
  }
  // Without a mailbox in the layout the stored one stays where it is, and without `flip` it keeps
  // its side.
  const { x, y, flip = storey.mailbox.flip } = layout.mailbox ?? storey.mailbox
  // The covers are checked while the new values are being built, before `Object.assign` writes the
  // first. A wrong wallpaper therefore leaves the old furniture in place too.
  Object.assign(storey, {
    placed,
    floor: cover(layout.floor, 'piso'),
    wall: cover(layout.wall, 'papel'),
    mailbox: { ...storey.mailbox, ...clampMailbox(x, y, storey.size), flip },
  })
}

/**
 * Returns the index instead of setting it, as one route stores it in `at` and the other in
 * `homeStorey`.
 */
function storeyIn(pet: StoredPet, body: unknown): number {
  const { at } = check(storeySchema, body)
  if (!pet.storeys[at]) throw new Failure(409, 'Sua casa não tem esse andar')
  return at
}

export function room(app: App): void {
  // What `work` returns is ignored; it changes the pet in place. If it throws, neither the hook
  // nor the view runs.
  function change(method: 'put' | 'post', path: string, work: (pet: StoredPet, body: unknown) => unknown) {
    app.routes[method](`/pets/@me/${path}`, ({ me, body }) => {
      const pet = activePet(app, me.id)
      work(pet, body)
      roomChanged(app, pet)
      return petView(app, pet)
    })
  }

  change('put', 'room/layout', (pet, body) => setLayout(app, pet, body))
  change('post', 'room/floor', (pet, body) => (pet.at = storeyIn(pet, body)))
  change('put', 'room/floor-home', (pet, body) => (pet.homeStorey = storeyIn(pet, body)))
  change('put', 'room/view', (pet, body) => {
    pet.storeys[pet.at].view = normalizeRoomCamera(check(roomViewSchema, body))
  })
  change('post', 'luxury/tint', (pet, body) => {
    const { itemId, color } = check(tintSchema, body)
    const piece = pet.furniture.find(({ id, item }) => id === itemId && TINTABLE_ITEMS.has(item))
    if (!piece) throw new Failure(409, 'Essa peça não muda de cor')
    // The colour lies on the owned piece, not on its place in a storey, so a new layout does not
    // lose it.
    piece.tint = color
  })
}
