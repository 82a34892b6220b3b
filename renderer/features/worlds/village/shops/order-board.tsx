/*
 * Shows the day's orders, each with what the bag holds towards it, what it pays and a button to
 * deliver. Deliveries run through the `shop` that the caller passes in, so they share its busy
 * state.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { CROP_QUALITIES } from '#shared/world/farm/goods/crops.ts'
import { countIn, farmItemName } from '#shared/world/farm/goods/items.ts'
import { safraMultiplier } from '#shared/world/farm/levels.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import * as farm from '../../stores/farm-actions.ts'
import type { SectionProps } from './use-purchase.ts'

/** What the village wants today. */
export function OrderBoard({ s, shop }: SectionProps) {
  // Without orders the heading goes, too.
  if (!s.orders.length) return null
  // `i` is the order's own number, not its place in the list.
  const deliver = (i: number) => shop.buy(`order ${i}`, () => farm.deliver(i), 'Encomenda entregue!')
  return (
    <>
      <h3>Quadro de encomendas de hoje</h3>
      <ItemRows>
        {s.orders.map(({ i, item, n, q, pay, mult, done }) => {
          // Counts only items of quality `q` or better: for 5 at q 1, a bag with 3 at q 2 and 4
          // plain ones holds 3, so the button stays disabled.
          const held = countIn(s.bag, item, q)
          // `mult` takes no part in this sum; it is only shown, 1.25 as +25%.
          const paid = formatEspigas(pay * safraMultiplier(s.safra ?? 0))
          return (
            <ItemRow
              key={i}
              icon={<ItemIcon id={item} size={26} />}
              name={`${n} × ${farmItemName(item)}`}
              detail={q > 0 && `${CROP_QUALITIES[q]} ou melhor`}
              dim={done}
              end={
                !done && (
                  <BusyButton className="btn sm" disabled={shop.busy || held < n} onClick={() => deliver(i)}>
                    Entregar
                  </BusyButton>
                )
              }
            >
              <p>{done ? 'Entregue' : `tem ${held} · paga ${paid} (+${Math.round((mult - 1) * 100)}%)`}</p>
            </ItemRow>
          )
        })}
      </ItemRows>
    </>
  )
}
