import { piecesIn } from '#shared/pet/collection.ts'
import type { PetLook } from '#shared/pet/look.ts'
import { type Pet, type PetActionResult, type PetHome, WALKS_PER_DAY } from '#shared/pet/records.ts'
import type { App } from '../core/app.ts'
import { iso } from '../seed/clock.ts'
import { purseOf } from '../wallet/wallet.ts'
import { petHooks } from './hooks.ts'
import { HOUR, LIFE, PEST, SECOND, xpForLevel } from './numbers.ts'
import { countsToday, isBuilding, levelOf, stageOf } from './pet.ts'
import type { StoredPet } from './records.ts'

export const lookOf = (pet: StoredPet): PetLook => ({
  name: pet.name,
  appearance: pet.appearance,
  stage: stageOf(pet),
  accessories: pet.accessories,
})

export function homeOf(app: App, pet: StoredPet, at = pet.at): PetHome {
  const storey = pet.storeys[at]
  const { name: _name, ...owner } = lookOf(pet)
  const tintOf = (itemId: string) => pet.furniture.find(({ id }) => id === itemId)?.tint
  return {
    ...storey,
    room: pet.room,
    placed: storey.placed.map((piece) => ({ ...piece, tint: tintOf(piece.itemId) })),
    storeys: pet.storeys.length > 1 ? { at, count: pet.storeys.length, home: pet.homeStorey } : undefined,
    buildingUntil: isBuilding(app, pet) ? iso(pet.buildingUntil) : null,
    owner: pet.phase === 'egg' ? null : owner,
  }
}

/** The record as its owner gets it. */
export function petView(app: App, pet: StoredPet): Pet {
  const { userId, needs, pest, boost } = pet
  const now = app.clock.now()
  const secondsTo = (time = 0) => Math.max(0, Math.ceil((time - now) / SECOND))
  const elsewhere = new Set(pet.storeys.filter((_, at) => at !== pet.at).flatMap(piecesIn))
  const level = levelOf(pet)
  return {
    name: pet.name,
    phase: pet.phase,
    canRename: pet.canRename,
    taps: pet.taps,
    tapsRequired: LIFE.taps,
    egg: pet.egg,
    appearance: pet.phase === 'egg' ? undefined : pet.appearance,
    stage: stageOf(pet),
    level,
    xp: pet.xp,
    levelXp: xpForLevel(level),
    nextLevelXp: xpForLevel(level + 1),
    ...purseOf(app, userId)!,
    sleeping: pet.sleeping,
    health: Math.round(needs.health),
    hunger: Math.round(needs.hunger),
    energy: Math.round(needs.energy),
    happiness: Math.round(needs.happiness),
    fun: Math.round(needs.fun),
    idleHours: Math.floor((now - pet.caredAt) / HOUR),
    hpPct: Math.floor(pet.hpPct),
    fainted: pet.fainted,
    cooldowns: { pet: secondsTo(pet.readyAt.pet), feed: secondsTo(pet.readyAt.feed) },
    accessories: pet.accessories,
    inventory: pet.inventory,
    furniture: pet.furniture.map((piece) =>
      elsewhere.has(piece.id) ? { ...piece, elsewhere: true } : piece,
    ),
    home: homeOf(app, pet),
    pest: pest && { id: pest.id, seconds: secondsTo(pest.until), count: PEST.count, killed: pest.killed },
    boost: boost ? { id: boost.id, seconds: secondsTo(boost.until) } : undefined,
    expedition: pet.walkUntil === null ? undefined : { until: iso(pet.walkUntil) },
    expeditionsLeft: WALKS_PER_DAY - (countsToday(app, pet).walks ?? 0),
    mailUnread: petHooks(app).unreadMail(userId),
    luxury: pet.luxury,
    ruptureSeen: pet.ruptureSeen,
  }
}

/** `actionResult(app, pet, { ...grantXp(pet, 5), coinsGained })` */
export const actionResult = (
  app: App,
  pet: StoredPet,
  outcome: Partial<Omit<PetActionResult, 'pet'>> = {},
): PetActionResult => ({
  xpGained: 0,
  coinsGained: 0,
  evolved: false,
  leveledUp: false,
  ...outcome,
  pet: petView(app, pet),
})

/** After a change that the owner didn't ask for. Never of an egg, which would open the hatching. */
export function syncPet(app: App, pet: StoredPet): void {
  if (pet.phase !== 'egg') app.gateway.send([pet.userId], 'PET_SYNC', petView(app, pet))
}
