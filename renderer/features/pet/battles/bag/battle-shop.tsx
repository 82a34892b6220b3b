/*
 * Lists the battle item catalogue as cards that sell one or five at a time and let restoring items
 * be used on the spot. BattleShop waits for a profile, then hands the same profile, crisis flag
 * and submit state to each ShopItem. Since busy is shared, a running purchase or use on one card
 * disables the buttons of all of them. A success toast appears only when the action gives back
 * something truthy.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { agreeing } from '#core/text/agreeing.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { showToast } from '#core/ui/store.ts'
import {
  BATTLE_ITEMS,
  type BattleItemDef,
  battleItemUseBlock,
  isRestoringItem,
} from '#shared/battle/items.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { PET_DUEL_RULES } from '#shared/battle/rules.ts'
import { roundCents } from '#shared/numbers.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import { useCheckedCrisis } from '../../state/crisis.ts'
import { usePet } from '../../state/store.ts'
import { BattleItemIcon, battleItemColor } from '../../widgets/battle-item-icon.tsx'
import { PriceButton } from '../../widgets/money.tsx'
import { NoticeRow } from '../../widgets/notice-row.tsx'
import { battleActions } from '../actions.ts'
import { ProfileWait, useFreshProfile } from '../profile-wait.tsx'
import './battle-shop.css'

/**
 * The first match wins, revive before fleeOnly before shield, so an item with two of these traits
 * would show one text. null means that the card gets no purpose line.
 */
function purposeOf({ revive, fleeOnly, shield }: BattleItemDef): string | null {
  if (revive) return 'Reanima desmaiado'
  if (fleeOnly) return 'Só contra selvagem'
  return shield ? 'Só em batalha' : null
}

/** The department of potions and other battle items. */
export function BattleShop() {
  // The hooks all run before the early return below, so their order is the same with and without a
  // profile.
  const profile = useFreshProfile()
  const crisis = useCheckedCrisis(usePet(({ pet }) => pet))
  const { busy, submit } = useSubmit()
  if (!profile) return <ProfileWait text="Carregando…" />
  return (
    <>
      {profile.fainted && (
        <NoticeRow icon="moon">
          Seu mascote está desmaiado. Uma <b>Poção de Vida</b> (P ou G) o reanima na hora; ou deixe-o dormir
          por 10 minutos.
        </NoticeRow>
      )}
      <ShopGrid className="battle-shop">
        {BATTLE_ITEMS.map((item) => (
          <ShopItem key={item.id} {...{ item, profile, crisis, busy, submit }} />
        ))}
      </ShopGrid>
      <p className="battle-shop-note">
        Em batalha dá para levar até {PET_DUEL_RULES.itemsPerBattle} itens e usar 1 por turno. O Mercado Negro
        às vezes vende itens de batalha com desconto.
      </p>
    </>
  )
}

interface ShopItemProps extends Pick<ReturnType<typeof useSubmit>, 'busy' | 'submit'> {
  item: BattleItemDef
  profile: BattleProfile
  crisis: boolean
}

function ShopItem({ item, profile, crisis, busy, submit }: ShopItemProps) {
  const { id, name, desc } = item
  const purpose = purposeOf(item)
  const count = profile.items[id] ?? 0
  const price = crisisPrice(item.price, crisis)
  // Marks the card as wanted and changes the texts of the button and the toast. The use handler
  // keeps the value from the render that was clicked, so the toast still tells of waking up even
  // if the new profile has arrived by then.
  const revives = item.revive === true && profile.fainted
  // null means that the item can be used now. With a count of 0 the item's own rules are not asked
  // and the missing stock is the reason; the text becomes the button's title.
  const block = count ? battleItemUseBlock(item, profile) : 'Você não tem este item'

  // Takes the quantity and returns the click handler. Above 1 just the participle gets a plural s,
  // as in "compradas", while the item's name stays as it is.
  const buy = (qty: number) => () =>
    submit(async () => {
      if (await battleActions.buy(id, qty))
        showToast(
          `${qty}x ${name} ${agreeing(name, 'comprado', 'comprada')}${qty > 1 ? 's' : ''}!`,
          'success',
        )
    })
  const use = () =>
    submit(async () => {
      if (await battleActions.useItem(id))
        showToast(
          revives ? 'Seu mascote acordou do desmaio!' : `${name} ${agreeing(name, 'usado', 'usada')}!`,
          'success',
        )
    })
  // Builds the props of one price button. The unit price is multiplied first and the product
  // rounded, so rounding happens once: at 12.5 a unit, offer(5) shows 62.5. The total is for
  // display, as buy sends just the id and the quantity.
  const offer = (qty: number) => {
    const total = roundCents(qty * price)
    return {
      price: total,
      disabled: busy,
      title: `Comprar ${qty} por ${formatAmount(total)} moedas`,
      onClick: buy(qty),
    }
  }

  return (
    <ItemCard
      art={<BattleItemIcon id={id} size={44} />}
      name={name}
      tone={battleItemColor(id)}
      tag={<Tag title="Quantidade no estoque">Você tem {count}</Tag>}
      data-wanted={revives || undefined}
      foot={
        <>
          <PriceButton className="btn sm" {...offer(1)} />
          <PriceButton className="btn sm" {...offer(5)}>
            ×5
          </PriceButton>
          {isRestoringItem(item) && (
            <BusyButton
              className="btn secondary sm"
              disabled={busy || block !== null}
              title={block ?? 'Usar agora'}
              onClick={use}
            >
              {revives ? 'Reanimar' : 'Usar'}
            </BusyButton>
          )}
        </>
      }
    >
      <p>{desc}</p>
      {purpose && (
        <small className="battle-shop-use">
          <Icon name="sparkle" size={13} />
          {purpose}
        </small>
      )}
    </ItemCard>
  )
}
