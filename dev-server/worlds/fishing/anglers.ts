/*
 * Keeps a record of experience, rods, baits and catch for each angler, and turns it into the state
 * that clients see. anglerOf makes the record on first use and hands out the live object, which
 * the other functions and their callers change in place. Once the changes are complete, changed
 * sends the state to the angler and tells the lake about it.
 */
import { fnv1a, mulberry32, shuffled } from '#shared/random.ts'
import { FISH } from '#shared/world/fish.ts'
import { farmDateKey } from '#shared/world/farm/calendar.ts'
import type { CaughtFish, FishingState, OwnedRod } from '#shared/world/lake/fishing.ts'
import { type BaitId, type RodId, RODS } from '#shared/world/lake/tackle.ts'
import { type App, areaState } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { activePet } from '../../pets/pet.ts'
import { bankHealth, bankPay } from '../../wallet/vault.ts'
import { placeOf, tellRoom, worldNow } from '../rooms.ts'

export const TAX_PCT = 15

export type StoredRod = OwnedRod & { id: RodId }

export interface Angler {
  userId: string
  xp: number
  rods: StoredRod[]
  /** The one in hand. */
  rod: RodId | null
  baits: Partial<Record<BaitId, number>>
  hasBucket: boolean
  bucket: CaughtFish[]
  discovered: string[]
  /** What a day's sales have brought. */
  sold: { date: string; coins: number }
}

const anglers = areaState(() => new Map<string, Angler>())

export function anglerOf(app: App, userId: string): Angler {
  let angler = anglers(app).get(userId)
  if (!angler) {
    // Runs only for somebody without a record; if it throws, none is stored.
    activePet(app, userId)
    const bare = { xp: 0, rods: [], rod: null, baits: {}, hasBucket: false, bucket: [], discovered: [] }
    angler = { userId, ...bare, sold: { date: '', coins: 0 } }
    anglers(app).set(userId, angler)
  }
  return angler
}

/**
 * Only those whose record has been made already. The list is new, the anglers in it are the live
 * ones.
 */
export const everyAngler = (app: App): Angler[] => [...anglers(app).values()]

/**
 * Makes the failure without throwing it; that is left to the caller.
 */
export const refuse = (text: string): Failure => new Failure(409, text)

/** The experience at which a level begins. */
export const xpOfLevel = (level: number): number => Math.round(20 * (level - 1) ** 1.5)

/**
 * With 57 xp the loop passes 20 and 57 but not 104, so the level is 3. Reaching a threshold
 * exactly is enough.
 */
export function levelOf({ xp }: Angler): number {
  let level = 1
  while (xp >= xpOfLevel(level + 1)) level++
  return level
}

export const rodInHand = ({ rods, rod }: Angler): StoredRod | undefined => rods.find(({ id }) => id === rod)

/** It comes into the hand. One that is there already gets more casts. */
export function addRod(angler: Angler, id: RodId): void {
  const { n } = RODS[id].durability
  let rod = angler.rods.find((other) => other.id === id)
  // A new rod starts at 0 because the next line adds the casts for both cases.
  if (!rod) angler.rods.push((rod = { id, kind: 'casts', left: 0, max: n }))
  rod.left += n
  // With 10 of 30 left, 30 more make 40 of 40; with 5 of 60 left they make 35 of 60.
  rod.max = Math.max(rod.max, rod.left)
  angler.rod = id
}

/** Whether a rod was worn out. The next one then comes into the hand. */
export function breakWornRod(angler: Angler): boolean {
  // Takes away one worn rod a call, and the hand changes only if that was the rod in it.
  const worn = angler.rods.find(({ left }) => left <= 0)
  if (!worn) return false
  angler.rods = angler.rods.filter((rod) => rod !== worn)
  if (angler.rod === worn.id) angler.rod = angler.rods[0]?.id ?? null
  return true
}

/** The fish that bring more today. */
export function specialsOf(date: string): { speciesId: string; bonus: number }[] {
  // Seeded by the date alone, so everybody has the same specials that day.
  const random = mulberry32(fnv1a(date))
  const wanted = shuffled(
    random,
    FISH.filter(({ eventOnly }) => !eventOnly),
  )
  // The bonus runs from 0.2 to 0.5 in steps of 0.05: a draw of 0.5 gives 20 + 5 * 3, so 0.35.
  return wanted
    .slice(0, 3)
    .map(({ id }) => ({ speciesId: id, bonus: (20 + 5 * Math.floor(7 * random())) / 100 }))
}

export function fishingState(app: App, angler: Angler): FishingState {
  const { xp, rods, baits, hasBucket, bucket, discovered, sold } = angler
  const level = levelOf(angler)
  const date = farmDateKey(worldNow(app))
  return {
    level,
    xp,
    levelXp: xpOfLevel(level),
    nextLevelXp: xpOfLevel(level + 1),
    rods,
    rod: rodInHand(angler) ?? null,
    baits,
    hasBucket,
    bucket,
    specials: specialsOf(date),
    bankMultiplier: bankPay(app),
    bankStatus: bankHealth(app),
    soldToday: sold.date === date ? sold.coins : 0,
    taxPct: TAX_PCT,
    overCapPct: 50,
    discovered,
  }
}

/** Tells all of their windows, and those around, and gives what is answered. */
export function changed(app: App, angler: Angler): FishingState {
  const state = fishingState(app, angler)
  app.gateway.send([angler.userId], 'FISHING', state)
  const place = placeOf(app, angler.userId)
  if (place?.area === 'lago') tellRoom(app, place)
  return state
}
