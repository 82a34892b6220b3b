/*
 * Lists the fish in the bucket with what each would bring today, sells one or all of them, and
 * then shows how the payment came about. FishBuyer picks between the receipt, the list and a line
 * for an empty bucket. A sale goes from the buttons through the store's sell and back up by
 * onReceipt, so the parent holds the receipt. Prices in the list are worked out here with
 * salePrice, while the receipt's figures come from the sale itself.
 */
import { formatAmount, formatNumber, formatPercent } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { showToast } from '#core/ui/store.ts'
import { round2 } from '#shared/numbers.ts'
import { findFish } from '#shared/world/fish.ts'
import { FISH_RARITIES } from '#shared/world/lake/fish-kinds.ts'
import type { FishingState, FishSale } from '#shared/world/lake/fishing.ts'
import { ItemRow, ItemRows } from '../../../screen/panels/item-row.tsx'
import { Facts, Note } from '../../../screen/panels/note.tsx'
import { FishArt, rarityLook } from '../../art/index.ts'
import { sell, useFishing } from '../../fishing/store.ts'
import { bonusOf, salePrice } from './prices.ts'

/**
 * A status without an entry, such as 'healthy', shows no note. The percentages are only text: the
 * prices take theirs from bankMultiplier in the state, so the two have to be kept in step.
 */
const BANK_NOTES: Partial<Record<string, string>> = {
  reduced: 'O banco está com reservas baixas: hoje pago 80% do valor.',
  critical: 'O banco está em crise: hoje só consigo pagar 60% do valor.',
  depleted: 'Hoje estou sem dinheiro para comprar peixe. O banco está sem reservas!',
}

interface FishBuyerProps {
  state: FishingState
  /** Of the last sale, until the user has read it. */
  receipt: FishSale | null
  onReceipt: (sale: FishSale | null) => void
}

/**
 * The receipt is tested before the bucket, because selling everything can leave the bucket empty
 * and the result would then go unseen. Handing null back closes it and brings the list or the
 * empty line.
 */
export function FishBuyer({ state, receipt, onReceipt }: FishBuyerProps) {
  const { bankStatus = 'healthy', bucket } = state
  const note = BANK_NOTES[bankStatus]
  return (
    <>
      {note && (
        <div className="bank-note" data-status={bankStatus}>
          <Note icon="bank">{note}</Note>
        </div>
      )}
      {receipt ? (
        <Receipt sale={receipt} overCapPct={state.overCapPct} onRead={() => onReceipt(null)} />
      ) : bucket.length > 0 ? (
        <FishForSale state={state} onSold={onReceipt} />
      ) : (
        <p className="farm-sheet-empty">Seu balde está vazio. Vá até o lago e traga peixe fresco!</p>
      )}
    </>
  )
}

function FishForSale({ state, onSold }: { state: FishingState; onSold: (sale: FishSale) => void }) {
  const busy = useFishing(({ busy }) => busy)
  const { bucket, bankStatus, soldToday = 0, taxPct = 15 } = state
  // One sale at a time: while the store is busy every sell button is off, as it is when the bank
  // is depleted. The list and its prices stay readable.
  const isShut = busy || bankStatus === 'depleted'
  // An estimate before tax, hence the "~" on the button. A fish worth 10 with a bonus of 0.2 and a
  // bank multiplier of 0.8 adds 10 × 1.2 × 0.8 = 9.6.
  const total = round2(bucket.reduce((sum, fish) => sum + salePrice(state, fish), 0))

  // Without ids the whole bucket is offered. The buttons call it through arrow functions so that
  // the click event doesn't arrive as the list of ids.
  async function offer(fishIds?: string[]): Promise<void> {
    const sale = await sell(fishIds)
    // No sale, no receipt: the list stays as it was.
    if (!sale) return
    onSold(sale)
    if (sale.message) showToast(sale.message, 'info')
  }

  return (
    <>
      <ItemRows className="fish-for-sale">
        {bucket.map((fish) => {
          // A species that isn't found gets no row, though its fish still counts in the total and
          // goes along when everything is sold.
          const species = findFish(fish.speciesId)
          if (!species) return null
          const bonus = bonusOf(state, species.id)
          return (
            <ItemRow
              key={fish.id}
              {...rarityLook(species.rarity)}
              icon={<FishArt species={species} size={64} still />}
              name={species.name}
              end={
                <>
                  <Amount value={salePrice(state, fish)} />
                  <BusyButton
                    className="btn sm"
                    title="Vender só este peixe"
                    disabled={isShut}
                    onClick={() => offer([fish.id])}
                  >
                    Vender
                  </BusyButton>
                </>
              }
            >
              <p>
                {formatNumber(fish.kg)} kg · {FISH_RARITIES[species.rarity].name}
                {bonus > 0 && <strong> peixe do dia +{formatPercent(bonus)}</strong>}
              </p>
            </ItemRow>
          )
        })}
      </ItemRows>
      <div className="fish-shop-total">
        <p>
          Vendido hoje: {formatAmount(soldToday)} · sem limite · taxa {taxPct}%
        </p>
        <BusyButton disabled={isShut} onClick={() => offer()}>
          Vender tudo (~{formatAmount(total)})
        </BusyButton>
      </div>
    </>
  )
}

interface ReceiptProps {
  sale: FishSale
  overCapPct?: number
  onRead: () => void
}

function Receipt({ sale, overCapPct = 50, onRead }: ReceiptProps) {
  const { lines, overCap, taxPct, tax, net, message } = sale
  // Adds up what the lines paid, before the tax comes off. Tax and net are taken from the sale as
  // they are, not worked out again.
  const paid = round2(lines.reduce((sum, line) => sum + line.paid, 0))
  return (
    <section className="fish-receipt" role="status">
      <h3>Negócio fechado!</h3>
      {message && <p className="fish-receipt-message">{message}</p>}
      <Facts
        rows={[
          ['Valor dos peixes', formatAmount(paid)],
          ...(overCap > 0
            ? [['Passou do limite do dia', `pago ${overCapPct}% de ${formatAmount(overCap)}`] as const]
            : []),
          [`Taxa das barracas (${taxPct}%), vai para o banco`, `-${formatAmount(tax)}`],
          ['Você recebeu', <strong key="net">{formatAmount(net)} moedas</strong>],
        ]}
      />
      <button type="button" className="btn" autoFocus onClick={onRead}>
        Ok
      </button>
    </section>
  )
}
