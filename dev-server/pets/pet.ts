/*
 * Works out what a pet has become since it was last looked at, and what it may do right now.
 * `findPet` moves the stored record in place from `advancedAt` to the clock's time, spending the
 * elapsed time on sleep first and on waking hours after. The busy checks compare end times with
 * the clock and rely on a pet fetched that way, since `sleeping` is cleared only while advancing.
 * Level and stage are not stored but derived from `xp`.
 */
import { clamp } from '#shared/numbers.ts'
import type { PetNeedValues } from '#shared/pet/records.ts'
import { formIndexAt } from '#shared/pet/species.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { petHooks } from './hooks.ts'
import {
  AWAKE_PER_HOUR,
  dayOf,
  HOUR,
  LIFE,
  MINUTE,
  PET_SPEED,
  REST_PER_MINUTE,
  STARVING,
  xpForLevel,
} from './numbers.ts'
import { type StoredPet, storedPets } from './records.ts'

/** No pet has a timer: whoever looks at one first brings it up to now. */
export function findPet(app: App, userId: string): StoredPet | undefined {
  const pet = storedPets(app).get(userId)
  if (pet) advance(pet, app.clock.now())
  return pet
}

/**
 * An egg, a hatched pet or one still being named counts as none here, though its record exists.
 */
export function findActivePet(app: App, userId: string): StoredPet | undefined {
  const pet = findPet(app, userId)
  return pet?.phase === 'active' ? pet : undefined
}

/** The pet of whoever asks. */
export function activePet(app: App, userId: string): StoredPet {
  const pet = findActivePet(app, userId)
  if (!pet) throw new Failure(409, 'Choque o ovo e dê um nome ao seu mascote primeiro')
  return pet
}

/**
 * The values are added, not set, and each need stops at 0 or 100: hunger 90 changed by 30 gives
 * 100.
 */
export function changeNeeds(pet: StoredPet, changes: Partial<PetNeedValues>): void {
  for (const [need, change] of Object.entries(changes) as [keyof PetNeedValues, number][])
    pet.needs[need] = clamp(pet.needs[need] + change, 0, 100)
}

/**
 * `advancedAt` moves even for a pet that is not active, so the time spent as an egg is not charged
 * once it wakes to life. A clock that stands behind `advancedAt` counts as no time passed.
 */
function advance(pet: StoredPet, now: number): void {
  let passed = Math.max(0, now - pet.advancedAt) * PET_SPEED
  pet.advancedAt = now
  if (pet.phase !== 'active') return
  if (pet.pest && pet.pest.until <= now) pet.pest = null
  if (pet.boost && pet.boost.until <= now) pet.boost = null
  if (pet.sleeping) passed -= sleep(pet, passed)
  stayAwake(pet, passed / HOUR)
}

/** Gives the time that it slept. */
function sleep(pet: StoredPet, ms: number): number {
  // Energy, `hpPct` and `mpPct` all rise by the same amount, so the lowest decides how long the
  // sleep lasts. With 60, 100 and 100, 40 points are missing.
  const missing = 100 - Math.min(pet.needs.energy, pet.hpPct, pet.mpPct)
  const rest = Math.min(missing, (ms / MINUTE) * REST_PER_MINUTE)
  changeNeeds(pet, { energy: rest })
  pet.hpPct = Math.min(100, pet.hpPct + rest)
  pet.mpPct = Math.min(100, pet.mpPct + rest)
  // Still short of full, it slept through the whole time and no waking hours are left. Otherwise
  // it wakes, and only the time the rest took is given back, so the remainder counts as awake.
  if (rest < missing) return ms
  pet.sleeping = pet.fainted = false
  return (rest / REST_PER_MINUTE) * MINUTE
}

function stayAwake(pet: StoredPet, hours: number): void {
  const { hunger, energy, fun, happiness } = AWAKE_PER_HOUR
  // Hours until hunger reaches the starving mark, at most the hours that passed; 0 when it is
  // already there.
  const fedHours = clamp((STARVING.hunger - pet.needs.hunger) / hunger, 0, hours)
  // Health recovers in a call of its own, before starving takes from it, so that the cap at 100
  // applies in between. From 100, five fed and three starved hours at 5 an hour give 85; added up
  // in one call they would give 100.
  changeNeeds(pet, { health: fedHours * STARVING.perHour })
  changeNeeds(pet, {
    health: (fedHours - hours) * STARVING.perHour,
    hunger: hunger * hours,
    energy: energy * hours,
    fun: fun * hours,
    happiness: happiness * hours,
  })
}

export function levelOf({ xp }: StoredPet): number {
  let level = 1
  while (level < LIFE.topLevel && xp >= xpForLevel(level + 1)) level++
  return level
}

export const stageOf = (pet: StoredPet): number => formIndexAt(pet.appearance.species, levelOf(pet))

export interface Growth {
  xpGained: number
  leveledUp: boolean
  evolved: boolean
}

/** Where no answer to the owner carries the record, `syncPet` must follow. */
export function grantXp(pet: StoredPet, xp: number): Growth {
  const before = { xp: pet.xp, level: levelOf(pet), stage: stageOf(pet) }
  pet.xp = Math.min(pet.xp + Math.round(xp), xpForLevel(LIFE.topLevel + 1))
  return {
    xpGained: pet.xp - before.xp,
    leveledUp: levelOf(pet) > before.level,
    evolved: stageOf(pet) > before.stage,
  }
}

export const isAway = (app: App, pet: StoredPet): boolean => (pet.walkUntil ?? 0) > app.clock.now()
export const isBuilding = (app: App, pet: StoredPet): boolean => pet.buildingUntil > app.clock.now()

/** What keeps a pet from eating, playing and going out. */
export function busyWith(
  app: App,
  pet: StoredPet,
): 'away' | 'fighting' | 'building' | 'sleeping' | undefined {
  // The first match wins, so a pet that is both away and asleep is reported as away.
  if (isAway(app, pet)) return 'away'
  if (petHooks(app).fightOf(pet.userId)) return 'fighting'
  if (isBuilding(app, pet)) return 'building'
  return pet.sleeping ? 'sleeping' : undefined
}

const BUSY_TEXTS = {
  away: 'está passeando. Já já ele volta!',
  fighting: 'está em uma batalha. Espere ela acabar.',
  building: 'está construindo o cômodo. Espere a obra acabar.',
  sleeping: 'está dormindo. Acorde-o primeiro.',
}

/** For what would take the pet out of its battle. */
export function mustNotFight(app: App, pet: StoredPet): void {
  if (petHooks(app).fightOf(pet.userId)) throw new Failure(409, 'Termine a batalha primeiro')
}

export function mustBeFree(app: App, pet: StoredPet): void {
  const busy = busyWith(app, pet)
  if (busy) throw new Failure(409, `${pet.name} ${BUSY_TEXTS[busy]}`)
}

/** How often each thing was done today, to read and to raise. */
export function countsToday(app: App, pet: StoredPet): Record<string, number | undefined> {
  // Gives the live counter object, so raising an entry changes the record. A new day puts a fresh
  // object in its place, so ask again rather than keep the old one.
  const day = dayOf(app.clock.now())
  if (pet.daily.day !== day) pet.daily = { day, counts: {} }
  return pet.daily.counts
}
