/*
 * Lists the bag's slots that hold something sellable other than a material, one row for each slot,
 * with a button for the row and one for the whole list. The rows are worked out anew from the farm
 * state on each render. A sale goes out as bag positions with amounts through the caller's
 * `submit`, and the caller's `busy` disables the buttons.
 */
import { CROP_QUALITIES } from '#shared/world/farm/goods/crops.ts'
import { FARM_ITEM_NAMES, farmSellPrice } from '#shared/world/farm/goods/items.ts'
import { isMaterial } from '#shared/world/farm/goods/materials.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { QualityStar } from '../../icons/marks.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { type SectionProps, sellItems } from './use-purchase.ts'

/** Crops, animal products and the factory's goods. */
export function HarvestSale({ s, shop: { busy, submit } }: SectionProps) {
  // Filters and maps in one pass. `i` is taken before anything is dropped, so it stays the
  // position in the bag: with slot 0 empty and tomatoes in slot 1, the only row has i 1.
  const goods = s.bag.flatMap((slot, i) => {
    // Empty slots and materials get 0 here, and the next line drops them together with goods that
    // have no price.
    const price = slot && !isMaterial(slot.id) ? farmSellPrice(slot.id, slot.q) : 0
    return slot && price > 0 ? [{ ...slot, i, price }] : []
  })
  // Prices are for one item, so 3 at 8 and 4 at 5 make 44.
  const total = goods.reduce((sum, { n, price }) => sum + n * price, 0)
  // Serves a single row and the whole list alike. Prices stay behind; they are only for show here.
  const sell = (slots: typeof goods) => submit(() => sellItems(slots.map(({ i, n }) => ({ i, n }))))
  return (
    <>
      <h3>Vender colheita e produtos</h3>
      {goods.length === 0 && (
        <p className="shop-empty">Nada para vender: o que você colhe e coleta no celeiro vai para a bolsa.</p>
      )}
      {goods.length > 0 && (
        <>
          <ItemRows>
            {goods.map((good) => {
              // A slot without `q` counts as 0, which shows no quality name.
              const { i, id, n, q = 0, price } = good
              return (
                <ItemRow
                  key={i}
                  icon={
                    <>
                      <ItemIcon id={id} size={26} />
                      <QualityStar q={q} />
                    </>
                  }
                  name={FARM_ITEM_NAMES[id]}
                  detail={q > 0 && CROP_QUALITIES[q]}
                  end={
                    <button
                      type="button"
                      className="btn sm"
                      disabled={busy}
                      onClick={() => void sell([good])}
                    >
                      Vender
                    </button>
                  }
                >
                  <p>
                    {n} × {price}
                  </p>
                </ItemRow>
              )
            })}
          </ItemRows>
          <button type="button" className="btn wide" disabled={busy} onClick={() => void sell(goods)}>
            Vender tudo por {formatEspigas(total)} Espigas
          </button>
        </>
      )}
    </>
  )
}
