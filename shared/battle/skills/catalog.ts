import { petElements } from '../fighters.ts'
import { AXOLOTL_SKILLS } from './lists/axolotl.ts'
import { BAT_SKILLS } from './lists/bat.ts'
import { CAT_SKILLS } from './lists/cat.ts'
import { COMET_SKILLS } from './lists/comet.ts'
import { DRAGON_SKILLS } from './lists/dragon.ts'
import { ELEMENTAL_SKILLS } from './lists/elemental.ts'
import { FOX_SKILLS } from './lists/fox.ts'
import { GHOST_SKILLS } from './lists/ghost.ts'
import { OWL_SKILLS } from './lists/owl.ts'
import { RABBIT_SKILLS } from './lists/rabbit.ts'
import { SLIME_SKILLS } from './lists/slime.ts'
import { SPROUT_SKILLS } from './lists/sprout.ts'
import { UNIVERSAL_SKILLS } from './lists/universal.ts'
import type { SkillDef, SkillOwner } from './types.ts'

const LISTS = {
  gato: CAT_SKILLS,
  raposa: FOX_SKILLS,
  coelho: RABBIT_SKILLS,
  coruja: OWL_SKILLS,
  axolote: AXOLOTL_SKILLS,
  dragao: DRAGON_SKILLS,
  slime: SLIME_SKILLS,
  fantasma: GHOST_SKILLS,
  broto: SPROUT_SKILLS,
  cometa: COMET_SKILLS,
  morcego: BAT_SKILLS,
  elemental: ELEMENTAL_SKILLS,
  universal: UNIVERSAL_SKILLS,
}

export type SkillId = (typeof LISTS)[SkillOwner][number]['id']

export const SKILL_LISTS: Record<SkillOwner, readonly SkillDef<SkillId>[]> = LISTS

export const ALL_SKILLS: readonly SkillDef<SkillId>[] = Object.values(SKILL_LISTS).flat()

export const SKILL_INDEX: ReadonlyMap<string, SkillDef<SkillId>> = new Map(
  ALL_SKILLS.map((skill) => [skill.id, skill]),
)

export const findSkill = (id: string): SkillDef<SkillId> | undefined => SKILL_INDEX.get(id)

/** The free attack that every pet knows. */
export const effort = findSkill('effort' satisfies SkillId)!

/** Its species' skills, the typeless ones, and anybody's of one of its elements. */
export const canLearnSkill = (
  skill: Pick<SkillDef, 'owner' | 'type'>,
  species: string,
  palette: string,
): boolean => skill.owner === species || !skill.type || petElements(species, palette).includes(skill.type)
