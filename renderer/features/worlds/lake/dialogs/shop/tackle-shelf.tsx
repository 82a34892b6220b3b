/*
 * Offers rods, baits and the bucket, each with a button that buys straight through the fishing
 * store. What the player owns comes in with the state, while the chosen bait amounts belong to the
 * parent and change only through onAmount. The helpers at the end turn rod data into the short
 * texts of the rows.
 */
import { formatAmount, formatPercent, plural } from '#core/text/amounts.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { PriceButton } from '#features/pet/widgets/index.ts'
import { clamp, round2 } from '#shared/numbers.ts'
import type { FishingState, OwnedRod } from '#shared/world/lake/fishing.ts'
import {
  BAIT_IDS,
  BAIT_TIER_NAMES,
  type BaitId,
  BAITS,
  BUCKET_PRICE,
  BUCKET_SIZE,
  isRod,
  ROD_IDS,
  type RodDef,
  RODS,
} from '#shared/world/lake/tackle.ts'
import { Done, ItemRow, ItemRows } from '../../../screen/panels/item-row.tsx'
import { BaitIcon, BucketIcon, RodIcon } from '../../art/index.ts'
import { buyBait, buyBucket, buyRod, useFishing } from '../../fishing/store.ts'

/**
 * Both the amount a bait starts with and the step of its buttons.
 */
const BAIT_STEP = 5
const MOST_BAITS = 50

interface TackleShelfProps {
  state: FishingState
  /** How many of each bait are to be bought. */
  amounts: Partial<Record<BaitId, number>>
  /**
   * Gets the new amount, already within its limits, and not the step.
   */
  onAmount: (bait: BaitId, amount: number) => void
}

export function TackleShelf({ state, amounts, onAmount }: TackleShelfProps) {
  // Shared by all purchases and sales of the store that set it, so one under way turns off every
  // price button on the shelf.
  const busy = useFishing(({ busy }) => busy)
  // A state without a level counts as level 1.
  const { level = 1, rod, baits, hasBucket } = state
  return (
    <>
      <h3>Varas de pesca</h3>
      <p className="fish-shop-note">
        Nível de pesca {level}
        {rod ? ` · na mão: ${rodName(rod)} (${leftText(rod)})` : ' · sem vara'}
      </p>
      <ItemRows>
        {ROD_IDS.map((id) => {
          const def = RODS[id]
          // Either false or the reason in words, which then serves three ends: it blocks the
          // button, dims the row and is printed below. At level 3 a rod with a minLevel of 5 is
          // locked; at level 5 it is not.
          const lock = level < def.minLevel && `Precisa de nível ${def.minLevel} de pesca`
          return (
            <ItemRow
              key={id}
              icon={<RodIcon rod={id} size={36} />}
              name={def.name}
              dim={Boolean(lock)}
              end={
                <PriceButton
                  className="btn sm"
                  price={def.price}
                  blocked={lock}
                  disabled={busy}
                  title={rod ? 'A vara da mão fica guardada; troque pela barra de itens' : undefined}
                  onClick={() => buyRod(id)}
                />
              }
            >
              <p>{merits(def)}</p>
              {def.blurb && <p>{def.blurb}</p>}
              {lock && <p className="fish-shop-lock">{lock}</p>}
            </ItemRow>
          )
        })}
      </ItemRows>

      <h3>Iscas</h3>
      <ItemRows className="baits">
        {BAIT_IDS.map((id) => {
          // This price is for a single bait. The button multiplies it by the amount and rounds to
          // two decimals, so that floating-point remainders don't reach the price.
          const { name, price, tier } = BAITS[id]
          // Only a missing amount falls back to 5.
          const amount = amounts[id] ?? BAIT_STEP
          // The clamp makes both ends reachable exactly, which the buttons rely on when they
          // compare with 1 and MOST_BAITS. From 5, "Menos" gives 0 and so 1; "Mais" then goes 6,
          // 11 and on to 46, where 51 becomes 50. Going down from 50 gives 45.
          const change = (by: number) => onAmount(id, clamp(amount + by, 1, MOST_BAITS))
          return (
            <ItemRow
              key={id}
              icon={<BaitIcon bait={id} size={36} />}
              name={name}
              end={
                <>
                  <span className="bait-amount" role="group" aria-label={name}>
                    <IconButton
                      icon="minus"
                      size={16}
                      label="Menos"
                      disabled={amount === 1}
                      onClick={() => change(-BAIT_STEP)}
                    />
                    <b aria-live="polite">{amount}</b>
                    <IconButton
                      icon="plus"
                      size={16}
                      label="Mais"
                      disabled={amount === MOST_BAITS}
                      onClick={() => change(BAIT_STEP)}
                    />
                  </span>
                  <PriceButton
                    className="btn sm"
                    price={round2(price * amount)}
                    disabled={busy}
                    onClick={() => buyBait(id, amount)}
                  />
                </>
              }
            >
              <p>
                {BAIT_TIER_NAMES[tier]} · {formatAmount(price)} cada · na bolsa: {baits[id] ?? 0}
              </p>
            </ItemRow>
          )
        })}
      </ItemRows>

      <h3>Para guardar</h3>
      <ItemRows>
        <ItemRow
          icon={<BucketIcon size={36} />}
          name="Balde"
          end={
            hasBucket ? (
              <Done>Já tem</Done>
            ) : (
              <PriceButton className="btn sm" price={BUCKET_PRICE} disabled={busy} onClick={buyBucket} />
            )
          }
        >
          <p>Guarda até {BUCKET_SIZE} peixes. Aparece do seu lado quando você para na beira do lago.</p>
        </ItemRow>
      </ItemRows>
    </>
  )
}

/**
 * An id that isn't among the known rods is shown as it stands, since looking up its name in RODS
 * would fail.
 */
const rodName = ({ id }: OwnedRod) => (isRod(id) ? RODS[id].name : id)

/**
 * Rods wear out by casts or by time. For the second kind the rest is in seconds and is rounded up
 * to minutes: 61 seconds read as 2, and the last few seconds still as 1 instead of 0.
 */
const leftText = ({ kind, left }: OwnedRod) =>
  kind === 'casts'
    ? plural(Math.round(left), 'fisgada restante', 'fisgadas restantes')
    : plural(Math.ceil(left / 60), 'min restante', 'min restantes')

/**
 * The number of casts is always given. A merit that is zero or missing leaves a falsy entry, which
 * the filter drops so that no stray separator remains.
 */
const merits = ({ durability, control, rareBonus, legendaryChance }: RodDef): string =>
  [
    `${durability.n} fisgadas`,
    control && `+${formatPercent(control)} de controle`,
    rareBonus && `+${formatPercent(rareBonus)} de raros`,
    legendaryChance && `+${formatPercent(legendaryChance)} de lendário`,
  ]
    .filter(Boolean)
    .join(' · ')
