// What a pet has learned for its battles. Its items lie in the pet's own bag.
import type { KnownSkill } from '#shared/battle/records.ts'
import { SKILL_SLOTS } from '#shared/battle/rules.ts'
import { ALL_SKILLS, canLearnSkill, findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import type { SkillDef } from '#shared/battle/skills/types.ts'
import { petElements } from '#shared/battle/fighters.ts'
import { areaState, type App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { newId } from '../core/ids.ts'
import { levelOf } from '../pets/pet.ts'
import type { StoredPet } from '../pets/records.ts'
import { type Stats, statsOf } from './engine/fighter.ts'

export const SCROLLS_FROM_LEVEL = 18

export interface Trained {
  /** Without `effort`, which everybody knows. */
  skills: KnownSkill[]
  /** Each skill comes by level once. */
  offered: Set<SkillId>
  /** Up to which its level has brought skills. */
  level: number
  stones: { id: string; skill: SkillId }[]
  scrolls: Map<SkillId, number>
  introSeen: boolean
}

const everybody = areaState(() => new Map<string, Trained>())

const untrained = (): Pick<Trained, 'skills' | 'offered' | 'level'> => ({
  skills: [],
  offered: new Set(),
  level: 0,
})

export const trainedOf = (app: App, userId: string): Trained =>
  entry(everybody(app), userId, () => ({
    ...untrained(),
    stones: [],
    scrolls: new Map(),
    introSeen: false,
  }))

/** A new egg has learned nothing. Stones and scrolls stay in the bag. */
export const forgetAll = (app: App, userId: string): void =>
  void Object.assign(trainedOf(app, userId), untrained())

export const equipped = ({ skills }: Trained): KnownSkill[] =>
  skills.filter(({ state }) => state === 'equipped').sort((a, b) => a.slot! - b.slot!)

export const knows = ({ skills }: Trained, id: string): boolean => skills.some((skill) => skill.id === id)

const freeSlot = (trained: Trained) =>
  Array.from({ length: SKILL_SLOTS }, (_, slot) => slot).find((slot) =>
    equipped(trained).every((skill) => skill.slot !== slot),
  )

/** Into a free slot, or the owner decides. */
export function learn(trained: Trained, id: SkillId): void {
  if (knows(trained, id)) return
  const slot = freeSlot(trained)
  const state = slot === undefined ? 'pending' : 'equipped'
  trained.skills = [...trained.skills, { id, state, slot, rank: 1, wins: 0 }]
  trained.offered.add(id)
}

export const fighterStats = (pet: StoredPet): Stats =>
  statsOf({ species: pet.appearance.species, palette: pet.egg.palette, level: levelOf(pet) })

export const fits = (pet: StoredPet, id: string): boolean =>
  canLearnSkill(findSkill(id)!, pet.appearance.species, pet.egg.palette)

/** What a species of some colours learns by growing: its own skills first. */
function skillsByLevel(species: string, palette: string, level: number): SkillDef<SkillId>[] {
  const elements = petElements(species, palette)
  const comesBy = ({ owner, type }: SkillDef) =>
    owner === species || owner === 'universal' || (owner === 'elemental' && elements.includes(type))
  return ALL_SKILLS.filter((skill) => skill.lv !== undefined && skill.lv <= level && comesBy(skill))
}

/** Whoever looks at a pet's skills first brings them up to its level. One without any chooses its first itself. */
export function growWithLevel(app: App, pet: StoredPet): Trained {
  const trained = trainedOf(app, pet.userId)
  const level = levelOf(pet)
  if (level <= trained.level || !trained.skills.length) return trained
  trained.level = level
  for (const { id } of skillsByLevel(pet.appearance.species, pet.egg.palette, level))
    if (!trained.offered.has(id)) learn(trained, id)
  return trained
}

/** The four that a pet of that level would carry: two strong attacks and two that help. */
export function usualSkills(species: string, palette: string, level: number): SkillId[] {
  const known = skillsByLevel(species, palette, level)
  const newest = known
    .filter(({ id }) => !known.some(({ replaces }) => replaces === id))
    .sort((a, b) => Number(b.owner === species) - Number(a.owner === species) || b.lv! - a.lv!)
  const attacks = newest.filter(({ power }) => power > 0).sort((a, b) => b.power - a.power)
  const [strong, ...others] = attacks
  const help = newest.filter(({ power }) => !power)
  return [strong, ...others.slice(0, 1), ...help, ...others.slice(1)]
    .filter(Boolean)
    .slice(0, SKILL_SLOTS)
    .map(({ id }) => id)
}

/** For the demo and the house: a pet that has had its skills for a while. */
export function train(app: App, pet: StoredPet, skills?: readonly SkillId[]): void {
  const trained = trainedOf(app, pet.userId)
  const { species } = pet.appearance
  const { palette } = pet.egg
  const level = levelOf(pet)
  for (const id of skills ?? usualSkills(species, palette, level)) learn(trained, id)
  trained.level = level
  for (const { id } of skillsByLevel(species, palette, level)) trained.offered.add(id)
}

export function addStone(app: App, userId: string, skill: SkillId): void {
  trainedOf(app, userId).stones.push({ id: newId(), skill })
}

export const scrollCount = ({ scrolls }: Trained): number =>
  [...scrolls.values()].reduce((sum, qty) => sum + qty, 0)

export function addScroll(trained: Trained, skill: SkillId, qty = 1): void {
  const left = (trained.scrolls.get(skill) ?? 0) + qty
  if (left > 0) trained.scrolls.set(skill, left)
  else trained.scrolls.delete(skill)
}

/** By rarity; a stone sells back for `BUYBACK` of it. */
const STONE_PRICES = { comum: 10, rara: 25, epica: 60, lendaria: 120 }
const BUYBACK = 0.4
export const stonePrice = (id: string): number => STONE_PRICES[findSkill(id)!.rarity]
export const stoneBuyback = (id: string): number => stonePrice(id) * BUYBACK
