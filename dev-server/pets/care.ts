/*
 * Serves the owner's care of an active pet: food, petting, sleep, mosquitoes, the energy boost and
 * worn accessories. An action first goes through `refusalOf`, whose reason is returned as a normal
 * result, while an unknown food, a stale id or an accessory that isn't owned throws a `Failure`.
 * What gets through changes the stored pet in place, and the answer is built from it afterwards.
 */
import { PET_FOODS } from '#shared/pet/foods.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import { type CareAction, FULL_BELOW, type PestHitResult } from '#shared/pet/records.ts'
import { pestHitSchema, petActionSchema, wornAccessoriesSchema } from '#shared/protocol/requests/pets.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { isCrisis, spend } from '../wallet/vault.ts'
import { roomChanged } from './hooks.ts'
import { BOOST, FEEDING, NOT_SLEEPY_FROM, PEST, PETTING } from './numbers.ts'
import { activePet, busyWith, changeNeeds, grantXp, type Growth } from './pet.ts'
import type { StoredPet } from './records.ts'
import { actionResult, petView } from './views.ts'

/**
 * Gives the reason against an action, or undefined if it may go ahead. The order decides which
 * reason wins: what the pet is busy with comes before cooldown, and cooldown before its needs.
 */
function refusalOf(app: App, pet: StoredPet, action: CareAction): string | undefined {
  const busy = busyWith(app, pet)
  // Waking is the one action that needs a sleeping pet, so it is settled before sleep counts as an
  // obstacle.
  if (action === 'wake') return busy === 'sleeping' ? undefined : (busy ?? 'awake')
  if (busy === 'fighting') return 'Agora não! Estou no meio de uma batalha.'
  // A pet that is busy in another way, such as sleeping, can still be petted.
  if (busy === 'away' || (busy && action !== 'pet')) return busy
  if ((pet.readyAt[action] ?? 0) > app.clock.now()) return 'cooldown'
  // Rounded, as the owner sees them.
  if (action === 'feed' && Math.round(pet.needs.hunger) < FULL_BELOW) return 'full'
  // A hurt, drained or fainted pet may sleep however much energy it has.
  const isWhole = pet.hpPct >= 100 && pet.mpPct >= 100 && !pet.fainted
  if (action === 'sleep' && isWhole && Math.round(pet.needs.energy) >= NOT_SLEEPY_FROM) return 'not_sleepy'
}

/**
 * The first time is certain, later ones go by `chance`. `had` isn't part of a new life, so a pet
 * that became an egg again doesn't get a second certain time.
 */
function happens(app: App, pet: StoredPet, event: string, chance: number): boolean {
  const comes = !pet.had.has(event) || app.random() < chance
  pet.had.add(event)
  return comes
}

/** For the end of a game. */
export function maybeOfferBoost(app: App, pet: StoredPet): void {
  if (!pet.boost && pet.needs.energy < BOOST.underEnergy && happens(app, pet, 'boost', BOOST.chance))
    pet.boost = { id: newId(), until: app.clock.now() + BOOST.ms }
}

function feed(app: App, pet: StoredPet, foodId: string | undefined): Growth {
  const food = PET_FOODS.find(({ id }) => id === foodId)
  if (!food) throw new Failure(400, 'Escolha uma comida')
  spend(app, pet.userId, crisisPrice(food.price, isCrisis(app)))
  const now = app.clock.now()
  changeNeeds(pet, { hunger: -food.hungerReduction })
  pet.readyAt.feed = now + FEEDING.everyMs
  if (happens(app, pet, 'pest', PEST.chance)) pet.pest = { id: newId(), until: now + PEST.ms, killed: 0 }
  return grantXp(pet, FEEDING.xp)
}

function stroke(app: App, pet: StoredPet): Growth {
  changeNeeds(pet, { happiness: PETTING.happiness })
  pet.readyAt.pet = app.clock.now() + PETTING.everyMs
  return grantXp(pet, PETTING.xp)
}

export function care(app: App): void {
  const { routes } = app

  routes.post('/pets/@me/actions', ({ me, body }) => {
    const { action, foodId } = check(petActionSchema, body)
    const pet = activePet(app, me.id)
    const refused = refusalOf(app, pet, action)
    if (refused) return actionResult(app, pet, { refused })
    let growth: Growth | undefined
    if (action === 'feed') growth = feed(app, pet, foodId)
    else if (action === 'pet') growth = stroke(app, pet)
    else pet.sleeping = action === 'sleep'
    pet.caredAt = app.clock.now()
    // Only sleeping and waking leave `growth` undefined. Visitors see those at once, but hear of a
    // meal or a petting just when it made the pet evolve.
    if (!growth || growth.evolved) roomChanged(app, pet)
    return actionResult(app, pet, growth)
  })

  routes.post('/pets/@me/pest/:pest/hit', ({ me, params, body }): PestHitResult => {
    const { hit } = check(pestHitSchema, body)
    const pet = activePet(app, me.id)
    // This also catches a pet without mosquitoes, whose id is undefined here.
    if (pet.pest?.id !== params.pest) throw new Failure(409, 'Os mosquitos já foram embora')
    pet.pest.killed += hit
    const done = pet.pest.killed >= PEST.count
    // Clearing the swarm makes a further hit with its id fail above, so its XP is given once. Hits
    // beyond `PEST.count` are fine, as the test is "at least".
    if (done) pet.pest = null
    return { ...actionResult(app, pet, done ? grantXp(pet, PEST.xp) : {}), done }
  })

  routes.post('/pets/@me/boost/:boost', ({ me, params }) => {
    const pet = activePet(app, me.id)
    if (pet.boost?.id !== params.boost) throw new Failure(409, 'O energético já perdeu o gás')
    pet.boost = null
    changeNeeds(pet, { energy: BOOST.energy })
    return actionResult(app, pet)
  })

  routes.put('/pets/@me/accessories', ({ me, body }) => {
    const { accessories } = check(wornAccessoriesSchema, body)
    const pet = activePet(app, me.id)
    // An empty list passes, which is how everything is taken off.
    if (!accessories.every((id) => pet.inventory.includes(id)))
      throw new Failure(409, 'Esse acessório não está mais no seu inventário')
    pet.accessories = accessories
    roomChanged(app, pet)
    return petView(app, pet)
  })
}
