import { SkillCard } from '#features/pet/battles/skills/skill-card.tsx'
import type { KnownSkill } from '#shared/battle/records.ts'
import { ALL_SKILLS } from '#shared/battle/skills/catalog.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const RANKS = [1, 2, 3]

/** Every skill that pets can learn, in ranks by turns. */
export default Object.fromEntries(
  ALL_SKILLS.map((def, at) => [
    def.id,
    () => {
      const known: KnownSkill = { id: def.id, state: 'equipped', rank: RANKS[at % 3], wins: 4 }
      return (
        <div data-play="battle" style={{ width: 340, padding: 8, background: 'var(--bg-sheet)' }}>
          <SkillCard def={def} known={known} maxMp={80} palette="brasa" badge={at + 1} />
        </div>
      )
    },
  ]),
) satisfies Sheet
