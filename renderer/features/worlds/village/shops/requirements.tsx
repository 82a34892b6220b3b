/*
 * Compares the cost of an upgrade with what the farm has. `lacksRequirements` gives one answer,
 * fit for disabling a button, and `RequirementChips` shows the same conditions one by one. Both
 * have to test alike, or a button would contradict the chips beside it.
 */
import type { ReactNode } from 'react'
import { Tag } from '#core/ui/play/facts.tsx'
import { bagCount, farmItemName } from '#shared/world/farm/goods/items.ts'
import type { MaterialId, Materials } from '#shared/world/farm/goods/materials.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { UpgradeCost } from '#shared/world/farm/upgrades.ts'
import { EspigaIcon } from '../../icons/marks.tsx'
import { MaterialIcon } from '../../icons/materials.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'

/**
 * Object.entries types its keys as plain strings, so the cast brings the material ids back.
 */
const entriesOf = (mats: Materials) => Object.entries(mats) as [MaterialId, number][]

/**
 * Having exactly the amount is enough. Without materials in the cost, only level and Espigas
 * decide.
 */
export const lacksRequirements = (s: FarmState, { level, espigas, mats }: UpgradeCost): boolean =>
  s.level < level || s.espigas < espigas || entriesOf(mats).some(([id, need]) => bagCount(s, id) < need)

const Need = ({ met, title, children }: { met: boolean; title?: string; children: ReactNode }) => (
  <Tag tone={met ? 'var(--toy-green)' : undefined} title={title}>
    {children}
  </Tag>
)

/**
 * Takes the cost's fields one by one, so that a caller can spread an upgrade into it.
 */
interface RequirementChipsProps extends UpgradeCost {
  s: FarmState
  /** Further ones. */
  children?: ReactNode
}

/** What something costs, each thing green once the farm has it. */
export function RequirementChips({ s, level, espigas, mats, children }: RequirementChipsProps) {
  return (
    <p className="requirements">
      <Need met={s.level >= level}>nível {level}</Need>
      <Need met={s.espigas >= espigas}>
        <EspigaIcon />
        {formatEspigas(espigas)}
      </Need>
      {entriesOf(mats).map(([id, need]) => {
        // Shown as it is, even beyond the need: 7 held of 5 reads 7/5.
        const held = bagCount(s, id)
        return (
          <Need key={id} met={held >= need} title={farmItemName(id)}>
            <MaterialIcon m={id} />
            {held}/{need}
          </Need>
        )
      })}
      {children}
    </p>
  )
}
