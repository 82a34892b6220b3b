import type { SpeciesId } from '#shared/pet/species.ts'
import type { ElementId } from '../elements.ts'
import type { StatusId } from '../rules.ts'

export type SkillCategory = 'attack' | 'buff' | 'debuff' | 'heal' | 'status' | 'utility'
export type SkillRarity = 'comum' | 'rara' | 'epica' | 'lendaria'
export type SkillOwner = SpeciesId | 'elemental' | 'universal'
export type SkillVfx = 'aura' | 'swirl' | 'burst' | 'slash' | 'beam' | 'projectile' | 'wave' | 'rain' | 'bite'

/** Attack, defence, speed, evasion, accuracy and critical chance. */
export type BattleStat = 'atk' | 'def' | 'vel' | 'eva' | 'acc' | 'crit'

/** As `turns`: until the battle ends. */
export const WHOLE_BATTLE = 99

/** How often an effect that lasts the whole battle adds up. */
export const MAX_LASTING_STACKS = 3

/** The species that `foeFlying` means. */
export const FLYING_SPECIES: readonly SpeciesId[] = ['morcego', 'coruja', 'dragao']

/** Percents are whole; an effect without `chance` always happens when its skill lands. */
export type SkillEffect =
  /** On the target unless `self`; a negative `pct` lowers. A `crit` of 100 makes the next hit critical. */
  | { k: 'buff'; stat: BattleStat; pct: number; turns: number; self?: true; chance?: number }
  /** Without `turns`, for that status's usual time. */
  | { k: 'status'; status: StatusId; chance?: number; turns?: number }
  | { k: 'heal'; pct: number }
  /** Points on this skill's critical chance, and its own critical factor. */
  | { k: 'crit'; add: number; mult?: number }
  /** Ignores that much of the target's defence. */
  | { k: 'pierce'; pct: number }
  /** Heals by a share of the damage dealt. */
  | { k: 'drain'; pct: number }
  /** Absorbs a share of the user's maximum HP; `reflect` percent of the damage goes back. */
  | { k: 'shield'; pct: number; turns: number; reflect?: number }
  | { k: 'mpGain'; pct: number }
  | { k: 'bonusIf'; cond: 'night' | 'foeFlying' | 'foeHpBelow50'; mult: number }
  /** With `minPct`, only while the target has more of its MP than that. */
  | { k: 'mpBurn'; pct: number; minPct?: number }
  /** Removes the user's bad statuses and debuffs. */
  | { k: 'cleanse' }
  | { k: 'ignoreShield' }
  /** The target loses its next action. */
  | { k: 'flinch'; chance: number }
  | { k: 'cureBurn' }
  | { k: 'regen'; pct: number; turns: number }
  /** Damage at each turn; with `heal` the user gains as much. */
  | { k: 'dot'; pct: number; turns: number; heal?: true }
  /** Removes the target's buffs. */
  | { k: 'dispel' }
  | { k: 'mpFromDamage'; pct: number }
  /** A share of the physical damage that the user takes goes back. */
  | { k: 'thorns'; pct: number; turns: number }
  | { k: 'mpSteal'; pct: number }
  | { k: 'freeMp'; chance: number; turns: number }
  /** To new statuses. */
  | { k: 'immunity'; turns: number }
  | { k: 'neverMiss' }
  | { k: 'selfDamage'; pct: number }
  /** Lessens the physical damage that the user takes. */
  | { k: 'guard'; pct: number; turns: number }
  /** Locks the skill that the target used last. */
  | { k: 'seal'; turns: number }
  /** The power is split over `n` hits, and each rolls for a status. */
  | { k: 'hits'; n: number }
  /** The next attack misses, unless it is one of light. */
  | { k: 'dodge' }
  /** Once a battle, a hit that would faint the user leaves it 1 HP, more speed and `healPct`. */
  | { k: 'survive'; turns: number; velPct: number; healPct?: number }
  /** A double of that strength takes one hit. */
  | { k: 'decoy'; pct: number }

export type SkillEffectOf<Kind extends SkillEffect['k']> = Extract<SkillEffect, { k: Kind }>

export interface SkillDef<Id extends string = string> {
  id: Id
  name: string
  owner: SkillOwner
  type: ElementId | null
  category: SkillCategory
  rarity: SkillRarity
  /** 0 for a skill that deals no damage. */
  power: number
  /** Its cost, in percent of the maximum MP. */
  mpPct: number
  /** Its chance to hit, in percent. */
  acc: number
  /** The level from which it can be learned. */
  lv?: number
  /** The skill of which this is the stronger version. */
  replaces?: string
  /** The same as `type`, on the elemental list only. */
  elem?: ElementId
  noScroll?: true
  effects: readonly SkillEffect[]
  desc: string
  /** How to play against it. */
  counter: string
  vfx: SkillVfx
}
