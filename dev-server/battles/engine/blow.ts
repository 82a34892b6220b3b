/*
 * Works out whether a blow lands and what each hit of it does. A Use carries the blow: fields such
 * as pierce, crit and factor must be set before lands and strike read them, and strike adds to
 * dealt. For one hit, strike settles decoy, type and critical first, then damage, guard and
 * shield, and after that the fall, the waking and the reflected part. usualDamage shares
 * plainDamage with the real blow but needs neither a scene nor a target.
 */
import { typeFactor } from '#shared/battle/elements.ts'
import { skillHealPct, skillPower } from '#shared/battle/mastery.ts'
import type { BattleEvent, SideIndex } from '#shared/battle/records.ts'
import { BATTLE_RULES } from '#shared/battle/rules.ts'
import type { SkillId } from '#shared/battle/skills/catalog.ts'
import type { SkillDef } from '#shared/battle/skills/types.ts'
import { clamp, lerp } from '#shared/numbers.ts'
import { attackOf, buffOf, defenceOf, type Fighter, has, lastingOf, speedOf } from './fighter.ts'
import { perkOf } from './perks.ts'
import { cure, fall, happens, heal, last, other, type Scene, tell, wear } from './scene.ts'

/** One use of a skill. Its effects change the blow before it falls, and see afterwards what it did. */
export interface Use {
  scene: Scene
  side: SideIndex
  user: Fighter
  target: Fighter
  skill: SkillDef<SkillId>
  rank: number
  hits: number
  neverMisses: boolean
  ignoresShield: boolean
  /** The share of the target's defence that it ignores, in percent. */
  pierce: number
  crit: number
  critMult: number
  /** On the damage. */
  factor: number
  dealt: number
}

const R = BATTLE_RULES

/** By how much the first is faster, from 0 to 1. */
const edge = (one: Fighter, two: Fighter) => clamp(speedOf(one) / speedOf(two) - 1, 0, 1)

export function lands({ scene, user, target, skill, neverMisses }: Use): boolean {
  if (neverMisses) return true
  // Speed helps only a faster target, as edge is 0 otherwise. At 1.5 times the user's speed it
  // gets half of evaVelPoints.
  const evasion = buffOf(target, 'eva') + R.evaVelPoints * edge(target, user)
  return happens(scene, skill.acc + buffOf(user, 'acc') - evasion)
}

export function typeMultiplier(skill: Pick<SkillDef, 'type'>, target: Pick<Fighter, 'types'>): number {
  const factor = target.types.reduce((product, type) => product * typeFactor(skill.type, type), 1)
  return clamp(factor, R.typeMulMin, R.typeMulMax)
}

export const sameTypeBonus = ({ type }: Pick<SkillDef, 'type'>, { types }: Pick<Fighter, 'types'>): number =>
  type && types.includes(type) ? R.stab : 1

function isCritical({ scene, user, target, crit }: Use): boolean {
  // The next hit is critical for certain, and then the promise is kept.
  const certain = lastingOf(user, 'buff').find(({ effect }) => effect.stat === 'crit' && effect.pct === 100)
  // Removed before points is summed, so buffOf doesn't count the promised 100 as well. Other
  // critical buffs stay.
  if (certain) user.lasting = user.lasting.filter((one) => one !== certain)
  const points = R.baseCrit + R.critVelPoints * edge(user, target) + crit + buffOf(user, 'crit')
  const chance = Math.min(points + (perkOf(user).crit ?? 0), R.critCap)
  // The roll stands first, so it is made even when the critical is certain. A certain one also
  // gets past critCap.
  return happens(scene, chance) || certain !== undefined
}

/** Between pets of one level, without luck, types and critical hits. `ratio` is attack over defence. */
function plainDamage(
  power: number,
  { level, growth }: Pick<Fighter, 'level' | 'growth'>,
  ratio: number,
): number {
  // 1 at level 1, falling evenly to 0 at earlyBoostUntil. Were that 11, level 6 would give 5 / 10
  // = 0.5.
  const youth = Math.max(0, R.earlyBoostUntil - level) / (R.earlyBoostUntil - 1)
  return power * R.damageK * growth * clamp(ratio, R.ratioMin, R.ratioMax) * (1 + R.earlyBoost * youth)
}

function damageOf(use: Use, isCrit: boolean, type: number): number {
  const { scene, user, target, skill, rank } = use
  const defence = defenceOf(target) * (1 - use.pierce / 100)
  // Shared among the hits: a power of 60 in three hits strikes with 20 each time.
  const power = skillPower(skill, rank) / use.hits
  const levels = clamp((user.level / target.level) ** R.levelEdgePow, R.levelEdgeMin, R.levelEdgeMax)
  const luck = lerp(R.luckMin, R.luckMax, scene.random())
  const bonus = type > 1 && happens(scene, R.superChance) ? R.superBonus : 1
  const factors = levels * type * bonus * sameTypeBonus(skill, user) * (isCrit ? use.critMult : 1) * luck
  // Defence counts as at least 1, since a pierce of 100 brings it to 0.
  return plainDamage(power, user, attackOf(user) / Math.max(defence, 1)) * factors * use.factor
}

const USUAL_DEFENCE = 80

/** What a skill does to a pet of the same level, as offers promise it. */
export function usualDamage(
  skill: Pick<SkillDef, 'power' | 'type'>,
  user: Pick<Fighter, 'level' | 'growth' | 'atk' | 'types'>,
): { min: number; max: number } | undefined {
  if (!skill.power) return
  // statsOf has already multiplied atk by growth, so growth cancels out: a base attack of 100
  // gives 100 / 80 = 1.25 at each level.
  const ratio = user.atk / (USUAL_DEFENCE * user.growth)
  const damage = plainDamage(skill.power, user, ratio) * sameTypeBonus(skill, user)
  return { min: Math.round(damage * R.luckMin), max: Math.round(damage * R.luckMax) }
}

function surviveLastHit(scene: Scene, side: SideIndex): void {
  const fighter = scene.battle.sides[side]
  const { effect } = lastingOf(fighter, 'survive')[0]
  // Above 0 again, so that strike goes on past its check for a fall.
  fighter.hp = 1
  fighter.survived = true
  last(fighter, { k: 'buff', stat: 'vel', pct: effect.velPct, turns: 3 })
  tell(scene, {
    k: 'buff',
    side,
    stat: 'vel',
    amount: effect.velPct,
    text: `${fighter.name} se recusa a cair!`,
  })
  if (effect.healPct) heal(scene, side, (fighter.maxHp * skillHealPct(effect.healPct)) / 100)
}

/** What the target's shield leaves of the damage. */
function pastShield({ target, ignoresShield }: Use, damage: number): number {
  if (!target.shield || ignoresShield) return damage
  const absorbed = Math.min(target.shield.points, damage)
  // With 30 points against 50 damage, 30 are absorbed, the shield becomes null and 20 go through.
  target.shield.points -= absorbed
  if (!target.shield.points) target.shield = null
  return damage - absorbed
}

/** One hit of the blow. */
export function strike(use: Use): void {
  const { scene, side, user, target, skill } = use
  const hit = other(side)
  // Comes before everything else, so neither a promised critical nor the shield is spent on a
  // decoy.
  if (target.decoy) {
    target.decoy = false
    return tell(scene, { k: 'miss', side: hit, text: `O golpe acertou o sósia de ${target.name}!` })
  }
  const type = typeMultiplier(skill, target)
  const isCrit = isCritical(use)
  // Only the strongest guard counts; the 0 is for when there is none.
  const guard = Math.max(0, ...lastingOf(target, 'guard').map(({ effect }) => effect.pct))
  const damage = Math.max(1, Math.round(damageOf(use, isCrit, type) * (1 - guard / 100)))
  // Read before pastShield, which may set the shield to null: one that breaks under this hit still
  // reflects.
  const reflected =
    (target.shield?.reflect ?? 0) +
    Math.max(0, ...lastingOf(target, 'thorns').map(({ effect }) => effect.pct))
  // Capped at the HP left, so dealt, which drain goes by, counts neither overkill nor absorbed
  // points.
  const dmg = Math.min(pastShield(use, damage), target.hp)
  target.hp -= dmg
  use.dealt += dmg
  tell(scene, {
    k: 'hit',
    side: hit,
    type: skill.type,
    dmg,
    crit: isCrit,
    eff: type > 1 ? 'super' : type < 1 ? 'weak' : undefined,
    text: lineOf(target.name, dmg, isCrit, type),
  })
  if (!target.hp && lastingOf(target, 'survive').length && !target.survived) surviveLastHit(scene, hit)
  // Returns before the wear below, so a target that falls here reflects nothing.
  if (!target.hp) return fall(scene, hit)
  // Goes by the HP really lost, whereas the reflection below takes the damage from before the
  // shield.
  if (has(target, 'sleep') && dmg >= (target.maxHp * R.wakeDamagePct) / 100) cure(scene, hit, 'sleep')
  if (reflected)
    wear(scene, side, (damage * reflected) / 100, { text: `Parte do golpe voltou para ${user.name}!` })
}

function lineOf(name: string, dmg: number, isCrit: boolean, type: number): BattleEvent['text'] {
  if (!dmg) return `O escudo de ${name} segurou tudo!`
  const how = isCrit
    ? 'Em cheio! '
    : type > 1
      ? 'Foi super efetivo! '
      : type < 1
        ? 'Não fez muito efeito… '
        : ''
  return `${how}${name} perdeu ${dmg} de HP.`
}
