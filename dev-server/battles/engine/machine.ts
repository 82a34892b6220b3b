/*
 * Picks the move of the side whose turn it is, going through its usable skills in three steps: a
 * healing one when HP is low, sometimes one at random, else the strongest against the foe's types.
 */
import type { BattleAction } from '#shared/battle/records.ts'
import { effort, type SkillId } from '#shared/battle/skills/catalog.ts'
import { pickOne } from '#shared/random.ts'
import { sameTypeBonus, typeMultiplier } from './blow.ts'
import { skillOf } from './fighter.ts'
import type { BattleState } from './scene.ts'
import { skillBlock } from './turn.ts'

const HEALS_UNDER = 0.35
const WHIM = 0.25

/** What a fighter that nobody plays does: it heals in need, else hits hard, and now and then does as it likes. */
export function machineAction({ sides, turn }: BattleState, random: () => number): BattleAction {
  const [me, foe] = [sides[turn], sides[1 - turn]]
  const usable = me.skills.map(({ id }) => skillOf(id)).filter(({ id }) => !skillBlock(me, id))
  const attack = (skill: SkillId): BattleAction => ({ k: 'skill', skill })
  const healing = usable.find(({ effects }) => effects.some(({ k }) => k === 'heal' || k === 'regen'))
  if (healing && me.hp < me.maxHp * HEALS_UNDER) return attack(healing.id)
  if (usable.length && random() < WHIM) return attack(pickOne(random, usable).id)
  const strength = (skill: (typeof usable)[number]) =>
    skill.power * typeMultiplier(skill, foe) * sameTypeBonus(skill, me)
  // effort stands first and only a greater strength replaces it, so there is a move even when
  // usable is empty, and a tie keeps the earlier skill.
  return attack(
    [effort, ...usable].reduce((best, skill) => (strength(skill) > strength(best) ? skill : best)).id,
  )
}
