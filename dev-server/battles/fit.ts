/*
 * Turns somebody's pet into what the engine needs to let it fight, or refuses with a reason the
 * person can read. The checks build on each other: readyFighter demands all that ableFighter does
 * and then calls mustBeFree. specOf makes no such checks, so callers do them first.
 */
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { publicUser } from '../people/people.ts'
import { activePet, levelOf, mustBeFree } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import type { FighterSpec } from './engine/fighter.ts'
import { fightOf } from './fights.ts'
import { equipped, growWithLevel } from './trained.ts'

export function personName(app: App, userId: string): string {
  const { displayName, username } = publicUser(app, userId)
  // An empty display name also gives way to the username.
  return displayName || username
}

/** The pet of somebody who is to fight, at home or on a walk. */
export function ableFighter(app: App, userId: string): StoredPet {
  const pet = activePet(app, userId)
  if (pet.fainted)
    throw new Failure(409, `${pet.name} está desmaiado: precisa dormir ou de uma Poção de Vida`)
  if (fightOf(app, userId)) throw new Failure(409, `${pet.name} já está em uma batalha`)
  return pet
}

/** Awake and at home, too. */
export function readyFighter(app: App, userId: string): StoredPet {
  const pet = ableFighter(app, userId)
  mustBeFree(app, pet)
  return pet
}

export function specOf(app: App, pet: StoredPet): FighterSpec {
  const { name, appearance, egg, accessories, hpPct, mpPct } = pet
  // growWithLevel runs before the equipped skills are read, so the spec follows the pet's present
  // level.
  return {
    name,
    appearance,
    accessories,
    hpPct,
    mpPct,
    species: appearance.species,
    palette: egg.palette,
    level: levelOf(pet),
    skills: equipped(growWithLevel(app, pet)),
  }
}
