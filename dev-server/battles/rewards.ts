/*
 * Settles a fight that has ended: first the stake, then for each side with an active pet its
 * result, wounds, XP, skill mastery and mission counts. `settle` leads and needs `battle.end` to
 * be set. It must run once per fight, since a second run would pay the stake again and use up
 * another of the day's rewarded fights.
 */
import type { BattleMode, BattleSummary, SideIndex } from '#shared/battle/records.ts'
import { masteryWinsNeeded } from '#shared/battle/mastery.ts'
import { PET_DUEL_RULES } from '#shared/battle/rules.ts'
import type { App } from '../core/app.ts'
import { countForMissions } from '../pets/hooks.ts'
import { countsToday, findActivePet, grantXp } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { isPlayed } from '../pets/social/neighbours.ts'
import { syncPet } from '../pets/views.ts'
import { transact } from '../wallet/wallet.ts'
import { other } from './engine/scene.ts'
import type { Fight } from './fight.ts'
import { trainedOf } from './trained.ts'

/** In the cave it is the farmer's energy that ends. */
const PER_DAY: Partial<Record<BattleMode, { count: string; most: number }>> = {
  duel: { count: 'battleDuels', most: PET_DUEL_RULES.duelRewardedPerDay },
  wild: { count: 'battleWild', most: PET_DUEL_RULES.wildPerDay },
}

function xpFor(app: App, { mode, battle }: Fight, side: SideIndex, pet: StoredPet): number {
  const { outcome, winner } = battle.end!
  // Only the side that gave up loses its XP: `forfeit0` stops side 0, while side 1 goes on.
  // Returning before the count also leaves the day's limit untouched.
  if (outcome === 'fled' || outcome === `forfeit${side}`) return 0
  const limit = PER_DAY[mode]
  // This both checks and raises the day's count, so call it once per side and fight.
  if (limit) {
    const today = countsToday(app, pet)
    const fights = today[limit.count] ?? 0
    if (fights >= limit.most) return 0
    today[limit.count] = fights + 1
  }
  // Against level 10 the winner gets 20 + 2 * 10 = 40, the loser a third of it. In a draw `winner`
  // is null, so both get the third.
  const xp = 20 + 2 * battle.sides[other(side)].level
  return winner === side ? xp : xp / 3
}

/** The wounds go home with the pet. House players are nursed. */
function bringBack(app: App, { battle }: Fight, side: SideIndex, pet: StoredPet): void {
  if (isPlayed(app, pet.userId)) return
  const { hp, maxHp, mp, maxMp } = battle.sides[side]
  pet.hpPct = (100 * hp) / maxHp
  pet.mpPct = (100 * mp) / maxMp
  if (!hp) pet.fainted = pet.sleeping = true
}

/** A victory counts for each skill that was used in it. */
function master(app: App, { battle }: Fight, side: SideIndex, userId: string): void {
  for (const skill of trainedOf(app, userId).skills) {
    if (!battle.sides[side].used.has(skill.id)) continue
    skill.wins++
    const needed = masteryWinsNeeded(skill.rank)
    // Wins start again at 0 with each new rank. A null from `masteryWinsNeeded` means that no rank
    // follows, and the wins just add up.
    if (needed !== null && skill.wins >= needed) Object.assign(skill, { rank: skill.rank + 1, wins: 0 })
  }
}

function countVictory(app: App, { mode, people }: Fight, side: SideIndex, hasWon: boolean): void {
  const userId = people[side]!
  // Counts for the loser too: this mission asks for a duel against a certain person, not for a
  // victory.
  if (mode === 'duel') countForMissions(app, userId, 'duel_target', 1, people[other(side)])
  if (mode === 'duel' && hasWon) countForMissions(app, userId, 'duel_wins')
  if (mode === 'wild' && hasWon) countForMissions(app, userId, 'wild_wins')
}

/** Gives the stake its owner. It was taken when the fight began. */
function payOut(app: App, { people, stake, battle }: Fight): void {
  if (!stake) return
  const { winner } = battle.end!
  // With a stake of 20 the winner gets 40, his own and the other's. In a draw each gets his 20
  // back.
  const coins = winner === null ? stake : 2 * stake
  transact(
    app,
    ...people
      .filter((_, side) => winner === null || side === winner)
      .map((userId) => ({ userId: userId!, coins })),
  )
}

/** Once, at the end. */
export function settle(app: App, fight: Fight): void {
  const { mode, battle, people, stake } = fight
  const { outcome, winner } = battle.end!
  payOut(app, fight)
  for (const side of [0, 1] as const) {
    const pet = people[side] && findActivePet(app, people[side])
    if (!pet) continue
    const hasWon = winner === side
    // `gold` is the net change, plus or minus one stake, not the sum that `payOut` moves. XP is
    // filled into this same object further down, so `fight.results` sees it.
    const result: BattleSummary = {
      outcome,
      home: false,
      xp: 0,
      leveledUp: false,
      won: winner === null ? undefined : hasWon,
      gold: winner === null ? 0 : hasWon ? stake : -stake,
    }
    fight.results[side] = result
    // Training leaves only a result: no wounds, XP or counts.
    if (mode === 'training') continue
    bringBack(app, fight, side, pet)
    if (isPlayed(app, pet.userId)) continue
    const { xpGained, leveledUp } = grantXp(pet, xpFor(app, fight, side, pet))
    Object.assign(result, { xp: xpGained, leveledUp })
    if (hasWon) master(app, fight, side, pet.userId)
    countVictory(app, fight, side, hasWon)
    syncPet(app, pet)
  }
}
