/*
 * Sells the materials in the bag, one row for each kind however many slots it fills. `heapsOf`
 * gathers the slots by item, the rows show amount and worth, and a button sends the slots of one
 * heap or of all heaps as a single sale. The section has its own `useSubmit`, so its `busy`
 * follows only the sales that start here.
 */
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { FARM_ITEM_NAMES, type FarmItemId, farmSellPrice } from '#shared/world/farm/goods/items.ts'
import { isMaterial } from '#shared/world/farm/goods/materials.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import { sellItems } from './use-purchase.ts'

/**
 * Everything the bag holds of one material.
 */
interface Heap {
  id: FarmItemId
  /**
   * Position in the bag and amount there, the form in which `sellItems` gets them.
   */
  slots: { i: number; n: number }[]
  /**
   * The sum over `slots`.
   */
  n: number
  /**
   * For all `n` together, not for one.
   */
  worth: number
}

/** The bag's materials, each with all of its slots. */
function heapsOf({ bag }: FarmState): Heap[] {
  // A Map keeps the order in which its keys first came, so the rows follow the first slot of each
  // material.
  const heaps = new Map<FarmItemId, Heap>()
  for (const [i, slot] of bag.entries()) {
    // Anything but a material gets 0 and is skipped below.
    const price = slot && isMaterial(slot.id) ? farmSellPrice(slot.id) : 0
    if (!slot || price <= 0) continue
    const { slots, n } = heaps.get(slot.id) ?? { slots: [], n: 0 }
    const all = n + slot.n
    // Replaces the heap with a larger one. With stone at 0.2, 3 in slot 0 and 4 in slot 2, the
    // heap first has n 3 and then n 7, worth 1.4, with both slots.
    heaps.set(slot.id, { id: slot.id, slots: [...slots, { i, n: slot.n }], n: all, worth: all * price })
  }
  return [...heaps.values()]
}

export function MaterialSaleSection({ s }: { s: FarmState }) {
  const { busy, submit } = useSubmit()
  const heaps = heapsOf(s)
  // The `true` marks a sale of materials; the harvest sale leaves it out.
  const sell = (sold: Heap[]) =>
    submit(() =>
      sellItems(
        sold.flatMap(({ slots }) => slots),
        true,
      ),
    )
  return (
    <>
      <h3>Vender material</h3>
      <Note icon="box">
        Pedra, madeira, minério, gema e fóssil repetido. A sucata sai por quase nada (serve para abrir
        espaço); gema vale mais. Traga na bolsa: o que está no baú fica na fazenda.
      </Note>
      {heaps.length === 0 && <p className="shop-empty">Nenhum material na bolsa.</p>}
      {heaps.length > 0 && (
        <>
          <ItemRows>
            {heaps.map((heap) => (
              <ItemRow
                key={heap.id}
                icon={<ItemIcon id={heap.id} />}
                name={FARM_ITEM_NAMES[heap.id]}
                end={
                  <button type="button" className="btn sm" disabled={busy} onClick={() => void sell([heap])}>
                    Vender
                  </button>
                }
              >
                <p>
                  {heap.n} × {formatEspigas(farmSellPrice(heap.id))} = {formatEspigas(heap.worth)}
                </p>
              </ItemRow>
            ))}
          </ItemRows>
          <button type="button" className="btn wide" disabled={busy} onClick={() => void sell(heaps)}>
            Vender todo o material por {formatEspigas(heaps.reduce((sum, { worth }) => sum + worth, 0))}{' '}
            Espigas
          </button>
        </>
      )}
    </>
  )
}
