import { counterHint } from './counter.ts'
import { describeSkill } from './describe.ts'
import type { SkillDef, SkillOwner } from './types.ts'

/** A row gives either a line of flavour, which is followed by its numbers in words, or its whole text. */
type Texts = { flavor: string } | { flavor?: undefined; desc: string; counter: string }

type SkillRow<Id extends string> = Omit<SkillDef<Id>, 'owner' | 'elem' | 'desc' | 'counter'> & Texts

export const defineSkills = <const Id extends string>(
  owner: SkillOwner,
  rows: readonly SkillRow<Id>[],
): readonly SkillDef<Id>[] =>
  rows.map(({ flavor, ...row }) => ({
    desc: `${flavor} ${describeSkill(row)}`,
    counter: counterHint(row),
    ...row,
    owner,
    ...(owner === 'elemental' && row.type && { elem: row.type }),
  }))
