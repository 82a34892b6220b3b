import type { ElementId } from '#shared/battle/elements.ts'
import { petElements, SPECIES_STATS } from '#shared/battle/fighters.ts'
import type { BattleSide } from '#shared/battle/records.ts'
import { BATTLE_RULES, type StatusId } from '#shared/battle/rules.ts'
import { findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import type { BattleStat, SkillDef, SkillEffectOf } from '#shared/battle/skills/types.ts'
import { isIdOf } from '#shared/tables.ts'
import { formIndexAt } from '#shared/pet/species.ts'
import { perkOf } from './perks.ts'

/** What stays on a fighter for some turns. */
export type LastingEffect = SkillEffectOf<
  'buff' | 'regen' | 'dot' | 'thorns' | 'freeMp' | 'immunity' | 'guard' | 'survive'
>

export interface KnownMove {
  id: SkillId
  rank: number
}

/** Whom a battle is fought with. */
export interface FighterSpec extends Pick<BattleSide, 'name' | 'level' | 'species' | 'palette'> {
  appearance?: BattleSide['appearance']
  accessories?: string[]
  boss?: BattleSide['boss']
  /** For a boss, which has more than a pet of its level. */
  hpFactor?: number
  /** In the order of their slots. */
  skills: KnownMove[]
  /** Whole when absent. */
  hpPct?: number
  mpPct?: number
}

export interface Fighter extends FighterSpec {
  types: ElementId[]
  stage: number
  /** By how much its level and form have made it grow. */
  growth: number
  atk: number
  def: number
  vel: number
  maxHp: number
  maxMp: number
  hp: number
  mp: number
  /** In turns left. */
  status: Partial<Record<StatusId, number>>
  lasting: { effect: LastingEffect; turns: number; stacks: number }[]
  shield: { points: number; turns: number; reflect: number } | null
  /** A skill that can't be used for some turns. */
  sealed: { id: SkillId; turns: number } | null
  /** Loses its next turn. */
  hesitates: boolean
  /** The next attack misses it. */
  dodges: boolean
  /** Takes the next hit. */
  decoy: boolean
  /** It has come back from a last hit, which works once. */
  survived: boolean
  /** Its palette has kept off a status, which works once. */
  warded: boolean
  /** Null after anything else than a skill. */
  lastSkill: SkillId | null
  /** The skills used in this battle, which a victory counts for. */
  used: Set<SkillId>
}

const isSpecies = isIdOf(SPECIES_STATS)

export interface Stats extends Pick<
  Fighter,
  'types' | 'stage' | 'growth' | 'atk' | 'def' | 'vel' | 'maxHp' | 'maxMp'
> {}

export function statsOf({
  species,
  palette,
  level,
  hpFactor = 1,
}: Omit<FighterSpec, 'name' | 'skills'>): Stats {
  const base = SPECIES_STATS[isSpecies(species) ? species : 'gato']
  const stage = formIndexAt(species, level)
  const { hpBase, hpPerLevel, hpPerForm, mpBase, mpPerLevel, mpPerForm } = BATTLE_RULES
  const growth = 1 + BATTLE_RULES.statPerLevel * (level - 1) + BATTLE_RULES.statPerForm * stage
  return {
    types: petElements(species, palette).filter((type) => type !== null),
    stage,
    growth,
    atk: base.atk * growth,
    def: base.def * growth,
    vel: base.vel * growth,
    maxHp: Math.round((hpBase + hpPerLevel * level + hpPerForm * stage) * base.hp * hpFactor),
    maxMp: Math.round(mpBase + mpPerLevel * level + mpPerForm * stage),
  }
}

export function enterBattle(spec: FighterSpec): Fighter {
  const stats = statsOf(spec)
  return {
    ...spec,
    ...stats,
    hp: Math.max(1, Math.round((stats.maxHp * (spec.hpPct ?? 100)) / 100)),
    mp: Math.round((stats.maxMp * (spec.mpPct ?? 100)) / 100),
    status: {},
    lasting: [],
    shield: null,
    sealed: null,
    hesitates: false,
    dodges: false,
    decoy: false,
    survived: false,
    warded: false,
    lastSkill: null,
    used: new Set(),
  }
}

export const has = (fighter: Fighter, status: StatusId): boolean => (fighter.status[status] ?? 0) > 0

/** The lasting effects of a kind, such as `lastingOf(fighter, 'guard')`. */
export const lastingOf = <Kind extends LastingEffect['k']>(fighter: Fighter, kind: Kind) =>
  fighter.lasting.filter(
    (one): one is Fighter['lasting'][number] & { effect: SkillEffectOf<Kind> } => one.effect.k === kind,
  )

/** In percent; for accuracy, evasion and critical chance in points. */
export const buffOf = (fighter: Fighter, stat: BattleStat): number =>
  lastingOf(fighter, 'buff')
    .filter(({ effect }) => effect.stat === stat)
    .reduce((sum, { effect, stacks }) => sum + effect.pct * stacks, 0)

/** With its buffs and the perk of its palette. */
const raised = (fighter: Fighter, stat: 'atk' | 'def' | 'vel', perk = 0) =>
  fighter[stat] * Math.max(0.1, 1 + buffOf(fighter, stat) / 100) * (1 + perk / 100)

export function speedOf(fighter: Fighter): number {
  const slowed = has(fighter, 'paralysis') ? BATTLE_RULES.paralysisVel : 1
  return raised(fighter, 'vel', perkOf(fighter).vel) * slowed
}

export function attackOf(fighter: Fighter): number {
  const burnt = has(fighter, 'burn') ? BATTLE_RULES.burnAtk : 1
  const afraid = has(fighter, 'fear') ? BATTLE_RULES.fearAtk : 1
  const fury = (perkOf(fighter).atkWhenHurt ?? 0) * (1 - fighter.hp / fighter.maxHp)
  return raised(fighter, 'atk', fury) * burnt * afraid
}

export const defenceOf = (fighter: Fighter): number => raised(fighter, 'def', perkOf(fighter).def)

export const skillOf = (id: SkillId): SkillDef<SkillId> => findSkill(id)!
