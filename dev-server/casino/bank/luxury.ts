/*
 * Sells luxuries for coins and lets a pet wear those it owns. A purchase ends up in one of three
 * places: furniture and accessories become ordinary pieces, and the rest is kept by id in
 * pet.luxury.owned. The second route checks that list before it changes what is worn, then passes
 * the change on to those who can see it.
 */
import { findLuxury, type LuxuryDef } from '#shared/pet/luxury.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { luxuryBuySchema } from '#shared/protocol/requests/bank.ts'
import { luxuryUseSchema } from '#shared/protocol/requests/pets.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { userChanged } from '../../people/people.ts'
import { roomChanged } from '../../pets/hooks.ts'
import { activePet } from '../../pets/pet.ts'
import { givePiece } from '../../pets/pieces.ts'
import type { StoredPet } from '../../pets/records.ts'
import { petView } from '../../pets/views.ts'
import { isCrisis, spend } from '../../wallet/vault.ts'

/**
 * Furniture is never added to the owned list by a purchase, so it can be bought any number of
 * times.
 */
const has = (pet: StoredPet, def: LuxuryDef): boolean =>
  def.kind === 'accessory' ? pet.inventory.includes(def.accessory) : pet.luxury.owned.includes(def.id)

export function luxury(app: App): void {
  const { routes, data } = app

  routes.post('/bank/luxury/buy', ({ me, body }) => {
    const { id, variant } = check(luxuryBuySchema, body)
    const def = findLuxury(id)!
    const pet = activePet(app, me.id)
    if (has(pet, def)) throw new Failure(409, 'Isso já é seu')
    const variants = def.kind === 'furniture' ? findFurniture(def.item)!.variants : []
    // Without a wish the first colour is taken. Things that aren't furniture have no variants, so
    // color stays undefined for them and naming a variant is refused.
    const color = variant ? variants.find((other) => other.id === variant) : variants[0]
    if (variant && !color) throw new Failure(409, 'Essa cor não existe mais. Escolha outra.')
    // Payment comes after the refusals above and before anything is given. If spend throws, the
    // pet has gained nothing.
    spend(app, me.id, crisisPrice(def.price, isCrisis(app)))
    if (def.kind === 'furniture') givePiece(app, pet, { kind: 'item', item: def.item, variant: color!.id })
    else if (def.kind === 'accessory') givePiece(app, pet, { kind: 'accessory', accessory: def.accessory })
    else pet.luxury = { ...pet.luxury, owned: [...pet.luxury.owned, id] }
    return petView(app, pet)
  })

  routes.post('/pets/@me/luxury/use', ({ me, body }) => {
    const wanted = check(luxuryUseSchema, body)
    const pet = activePet(app, me.id)
    const mustOwn = (id: string) => {
      if (!pet.luxury.owned.includes(id)) throw new Failure(409, 'Isso ainda não é seu')
    }
    // The owned ids are built from a prefix and the value, so the trail 'ouro' needs
    // 'rastro-ouro'. A falsy value needs no ownership.
    if (wanted.trail) mustOwn(`rastro-${wanted.trail}`)
    if (wanted.frame) mustOwn(`moldura-${wanted.frame}`)
    if (wanted.callPet) mustOwn('mascote-call')
    // Fields that weren't sent keep their value.
    pet.luxury = { ...pet.luxury, ...wanted }
    const { frame, callPet } = pet.luxury
    const account = data.accounts.get(me.id)!
    // The account keeps a copy of these two, and others are told only if one of them really
    // changed. The trail belongs to the pet alone.
    if (account.frame !== frame || account.callPet !== callPet) {
      Object.assign(account, { frame, callPet })
      userChanged(app, account)
    }
    // Those who walk with it see its trail.
    if (wanted.trail !== undefined) roomChanged(app, pet)
    return petView(app, pet)
  })
}
