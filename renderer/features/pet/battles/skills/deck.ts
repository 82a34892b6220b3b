import type { BattleProfile, KnownSkill } from '#shared/battle/records.ts'
import { effort, findSkill } from '#shared/battle/skills/catalog.ts'

const LAST = 9

/** In the order of their slots. `effort` is always at hand and takes none. */
export const equippedSkills = ({ skills }: BattleProfile): KnownSkill[] =>
  skills
    .filter(({ id, state }) => state === 'equipped' && id !== effort.id)
    .sort((a, b) => (a.slot ?? LAST) - (b.slot ?? LAST))

export const skillName = (id: string): string => findSkill(id)?.name ?? id

/** Of all its scrolls together. */
export const scrollUnits = ({ scrolls = [] }: BattleProfile): number =>
  scrolls.reduce((sum, { qty }) => sum + qty, 0)

/** What is told after a skill was learned; `old` had to make room for it. */
export const learnedText = (id: string, old: string | null): string =>
  `${skillName(id)} aprendida!${old ? ` ${findSkill(old)?.name ?? 'A antiga'} foi esquecida.` : ''}`
