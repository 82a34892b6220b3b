/*
 * Sells goods from the bag, in one list for the harvest and one for materials. `lotsOf` turns the
 * bag into priced lots, `Lots` shows them with a button for each and one for all, and `slotsOf`
 * turns the chosen lots back into the slots to sell. The two sections differ in which items they
 * take, whether slots are merged, their texts and the flag for `sellItems`. The harvest uses the
 * `submit` of its caller, while the materials have their own.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import type { FarmSaleRequest } from '#shared/protocol/requests/farm.ts'
import { CROP_QUALITIES } from '#shared/world/farm/goods/crops.ts'
import { farmItemName, type FarmItemId, farmSellPrice } from '#shared/world/farm/goods/items.ts'
import { isMaterial } from '#shared/world/farm/goods/materials.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { QualityStar } from '../../icons/marks.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import { type SectionProps, sellItems } from './use-purchase.ts'

/** What is sold together: slots of the bag that hold the same. */
interface Lot {
  id: FarmItemId
  /**
   * In a merged lot, the quality of its first slot.
   */
  q: number
  /**
   * Never empty, since a lot starts with the slot that opened it. `Lots` relies on this for its
   * keys.
   */
  slots: FarmSaleRequest['items']
  /**
   * The sum over `slots`.
   */
  n: number
  /** Of one. */
  price: number
}

/** With `merges`, all slots of an item are one lot. */
function lotsOf({ bag }: FarmState, buys: (id: string) => boolean, merges = false): Lot[] {
  const lots: Lot[] = []
  // Counts empty slots as well, so `i` is the true position in the bag.
  for (const [i, slot] of bag.entries()) {
    if (!slot || !buys(slot.id)) continue
    const { id, n, q = 0 } = slot
    const price = farmSellPrice(id, q)
    // What has no price is left out even if `buys` accepts it.
    if (price <= 0) continue
    // Compares ids only, so merging suits goods whose price does not depend on quality. Without
    // `merges` this is false and each slot becomes a lot of its own.
    const lot = merges && lots.find((one) => one.id === id)
    if (lot) {
      // Stone with 3 in slot 0 and 4 in slot 2 ends as one lot with both slots and n 7. Changing
      // the lot in place is harmless, because each call builds its own.
      lot.slots.push({ i, n })
      lot.n += n
    } else lots.push({ id, q, slots: [{ i, n }], n, price })
  }
  return lots
}

/**
 * Adds up first and formats last, so that no rounding of single lots gets into the sum.
 */
const worthOf = (lots: Lot[]) => formatEspigas(lots.reduce((sum, { n, price }) => sum + n * price, 0))

interface LotsProps {
  lots: Lot[]
  busy: boolean
  /**
   * Gets one lot from a row's button and all of them from the wide one. Its result is passed on to
   * BusyButton.
   */
  sell: (lots: Lot[]) => unknown
  /** Under the name. */
  tell: (lot: Lot) => string
  /** What the button for all of them sells. */
  all: string
  /**
   * Stands in place of both the rows and the button for all.
   */
  empty: string
}

/**
 * A row's key is the first bag position of its lot. No two lots share a slot, so keys are unique
 * even when two lots hold the same item.
 */
function Lots({ lots, busy, sell, tell, all, empty }: LotsProps) {
  return (
    <div className="shop-lots">
      {lots.length === 0 ? (
        <p className="shop-empty">{empty}</p>
      ) : (
        <>
          <ItemRows>
            {lots.map((lot) => (
              <ItemRow
                key={lot.slots[0]!.i}
                icon={
                  <>
                    <ItemIcon id={lot.id} />
                    <QualityStar q={lot.q} />
                  </>
                }
                name={farmItemName(lot.id)}
                detail={lot.q > 0 && CROP_QUALITIES[lot.q]}
                end={
                  // The next row moves up to it.
                  <BusyButton className="btn sm" disabled={busy} onClick={() => sell([lot])}>
                    Vender
                  </BusyButton>
                }
              >
                <p>{tell(lot)}</p>
              </ItemRow>
            ))}
          </ItemRows>
          <BusyButton className="btn wide" disabled={busy} onClick={() => sell(lots)}>
            Vender {all} por {worthOf(lots)} Espigas
          </BusyButton>
        </>
      )}
    </div>
  )
}

/**
 * Joins the slots of several lots, so that they go out in one sale.
 */
const slotsOf = (lots: Lot[]) => lots.flatMap(({ slots }) => slots)

/** Crops, animal products and the factory's goods. */
export function HarvestSale({ s, shop: { busy, submit } }: SectionProps) {
  // Slots are not merged here, so tomatoes of different quality keep their own rows and prices.
  return (
    <>
      <h3>Vender colheita e produtos</h3>
      <Lots
        lots={lotsOf(s, (id) => !isMaterial(id))}
        busy={busy}
        sell={(lots) => submit(() => sellItems(slotsOf(lots)))}
        tell={({ n, price }) => `${n} × ${price}`}
        all="tudo"
        empty="Nada para vender: o que você colhe e coleta no celeiro vai para a bolsa."
      />
    </>
  )
}

/**
 * Merges by item. Prices can be fractions here, so the row formats them: 7 × 0,2 = 1,4.
 */
export function MaterialSaleSection({ s }: { s: FarmState }) {
  const { busy, submit } = useSubmit()
  return (
    <>
      <h3>Vender material</h3>
      <Note icon="box">
        Pedra, madeira, minério, gema e fóssil repetido. A sucata sai por quase nada (serve para abrir
        espaço); gema vale mais. Traga na bolsa: o que está no baú fica na fazenda.
      </Note>
      <Lots
        lots={lotsOf(s, isMaterial, true)}
        busy={busy}
        sell={(lots) => submit(() => sellItems(slotsOf(lots), true))}
        tell={(lot) => `${lot.n} × ${formatEspigas(lot.price)} = ${worthOf([lot])}`}
        all="todo o material"
        empty="Nenhum material na bolsa."
      />
    </>
  )
}
