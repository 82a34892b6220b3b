import type { ReactNode } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { costOf, type Ware } from '#shared/world/farm/upgrades.ts'
import { ItemRow } from '../../screen/panels/item-row.tsx'
import { lacksRequirements, RequirementChips } from './requirements.tsx'
import type { SectionProps } from './use-purchase.ts'

/** From this price on, in Espigas, a double click is one purchase. Below it one presses quickly for several. */
export const DEAR = 500

interface WareRowProps extends SectionProps {
  id: string
  icon: ReactNode
  name: ReactNode
  detail?: ReactNode
  /** What is told about it. */
  hint: ReactNode
  ware: Ware
  /** How many it is sold in. */
  counts: readonly number[]
  /** Of the prices on the buttons. */
  format?: (espigas: number) => string
  /** Of the price in their tooltips, which there are only then. */
  tip?: (espigas: number) => string
  buy: (count: number) => Promise<boolean>
  /** What is said once it is bought. */
  bought: (count: number) => string
  /** Shown instead of the buttons. */
  end?: ReactNode
}

/** Something that a counter sells by the piece. */
export function WareRow({ s, shop, id, icon, name, detail, hint, ware, counts, end, ...more }: WareRowProps) {
  const { format = String, tip, buy, bought } = more
  const isLocked = s.level < (ware.level ?? 1)
  return (
    <ItemRow
      icon={icon}
      name={name}
      detail={detail}
      lock={!end && isLocked && `Nível ${ware.level}`}
      flash={shop.flash === id}
      end={
        end ||
        counts.map((count) => {
          const cost = costOf(ware, count)
          return (
            <BusyButton
              key={count}
              quick={cost.espigas < DEAR}
              className="btn sm"
              disabled={shop.busy || lacksRequirements(s, cost)}
              title={tip && `${count} por ${tip(cost.espigas)} Espigas`}
              onClick={() => shop.buy(id, () => buy(count), bought(count))}
            >
              {count} · {format(cost.espigas)}
            </BusyButton>
          )
        })
      }
    >
      <p>{hint}</p>
      {ware.mats && !isLocked && !end && <RequirementChips s={s} {...costOf(ware, 1)} />}
    </ItemRow>
  )
}
