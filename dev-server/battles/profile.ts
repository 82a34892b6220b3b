/*
 * Gathers what the battle page shows of one person: the active pet's stats, skills, stones and
 * scrolls, the day's counts, and a running fight or wild encounter. Most of it is read from the
 * pet and its `Trained` record, while the fight and the encounter come ready-made from their own
 * modules.
 */
import type { BattleProfile } from '#shared/battle/records.ts'
import type { App } from '../core/app.ts'
import { activePet, countsToday, levelOf } from '../pets/pet.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { fightOf } from './fights.ts'
import { fighterStats, fits, growWithLevel, knows, SCROLLS_FROM_LEVEL, stoneBuyback } from './trained.ts'
import { fightView } from './views.ts'
import { encounterOf } from './wild.ts'

export function profileOf(app: App, userId: string): BattleProfile {
  const pet = activePet(app, userId)
  // Asking for a profile can change state: skills due by level are learned here, so this must run
  // before `trained.skills` is read.
  const trained = growWithLevel(app, pet)
  const level = levelOf(pet)
  const { types, atk, def, vel, maxHp, maxMp } = fighterStats(pet)
  const today = countsToday(app, pet)
  const fight = fightOf(app, userId)
  return {
    level,
    types,
    atk,
    def,
    vel,
    maxHp,
    maxMp,
    fainted: pet.fainted,
    items: pet.bag,
    hpPct: Math.round(pet.hpPct * 10) / 10,
    mpPct: Math.round(pet.mpPct * 10) / 10,
    skills: trained.skills,
    stones: trained.stones.map(({ id, skill }) => ({
      id,
      skill,
      type: findSkill(skill)!.type!,
      usable: fits(pet, skill) && !knows(trained, skill),
      buyback: stoneBuyback(skill),
    })),
    scrolls: [...trained.scrolls].map(([skill, qty]) => ({ skill, qty })),
    scrollUnlocked: level >= SCROLLS_FROM_LEVEL,
    scrollIntroSeen: trained.introSeen,
    today: { duels: today.battleDuels ?? 0, betDuels: today.battleBets ?? 0, wild: today.battleWild ?? 0 },
    active: fight ? fightView(app, fight, userId) : null,
    encounter: encounterOf(app, userId),
  }
}
