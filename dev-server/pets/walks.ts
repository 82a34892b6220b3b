import { type ExpeditionResult, type ExpeditionReturn, type Pet, WALKS_PER_DAY } from '#shared/pet/records.ts'
import { pickOne, weightedPick } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { pay } from '../wallet/wallet.ts'
import { petHooks, roomChanged } from './hooks.ts'
import { sped, WALK } from './numbers.ts'
import { activePet, changeNeeds, countsToday, isAway, mustBeFree, mustNotFight } from './pet.ts'
import { findAnAccessory } from './pieces.ts'
import type { StoredPet } from './records.ts'
import { petView } from './views.ts'

function bringHome(app: App, pet: StoredPet): ExpeditionReturn {
  if (pet.bringsNothing) return { kind: 'nothing' }
  const kind = Object.keys(WALK.odds)[weightedPick(app.random, Object.values(WALK.odds))]
  if (kind === 'coins') {
    const { least, most } = WALK.coins
    const coins = least + Math.floor(app.random() * (most - least + 1))
    pay(app, pet.userId, coins)
    return { kind, coins }
  }
  if (kind === 'food') {
    changeNeeds(pet, { hunger: -WALK.foodHunger })
    return { kind, food: pickOne(app.random, WALK.foods) }
  }
  const accessory = kind === 'accessory' ? findAnAccessory(app, pet) : undefined
  return accessory ? { kind: 'accessory', accessory } : { kind: 'nothing' }
}

/** Only for an answer that shows the owner what it brought. */
export function endWalkIfDue(app: App, pet: StoredPet): ExpeditionReturn | undefined {
  if (pet.walkUntil === null || isAway(app, pet)) return
  pet.walkUntil = null
  roomChanged(app, pet)
  return bringHome(app, pet)
}

/** Ends a walk early, with nothing. */
export function sendHome(app: App, pet: StoredPet): void {
  if (!isAway(app, pet)) return
  Object.assign(pet, { walkUntil: app.clock.now(), bringsNothing: true })
  roomChanged(app, pet)
}

export function walks(app: App): void {
  app.routes.post('/pets/@me/expedition', ({ me }): ExpeditionResult => {
    const pet = activePet(app, me.id)
    mustBeFree(app, pet)
    if (pet.walkUntil !== null) throw new Failure(409, `${pet.name} está chegando do passeio`)
    const today = countsToday(app, pet)
    const taken = today.walks ?? 0
    if (taken >= WALKS_PER_DAY) return { pet: petView(app, pet), refused: 'limit' }
    if (pet.fainted || Math.round(pet.needs.energy) < WALK.needsEnergy)
      return { pet: petView(app, pet), refused: 'tired' }
    today.walks = taken + 1
    changeNeeds(pet, { energy: -WALK.costsEnergy })
    Object.assign(pet, { walkUntil: app.clock.now() + sped(WALK.ms), pest: null, boost: null })
    pet.bringsNothing = false
    roomChanged(app, pet)
    for (const listener of petHooks(app).onWalk) listener(pet)
    return { pet: petView(app, pet) }
  })

  app.routes.post('/pets/@me/expedition/recall', ({ me }): Pet => {
    const pet = activePet(app, me.id)
    if (pet.walkUntil === null) throw new Failure(409, `${pet.name} já está em casa`)
    mustNotFight(app, pet)
    // A pet that was due anyway keeps what it found.
    const returned = endWalkIfDue(app, pet) ?? { kind: 'recalled' }
    pet.walkUntil = null
    roomChanged(app, pet)
    return { ...petView(app, pet), returned }
  })
}
