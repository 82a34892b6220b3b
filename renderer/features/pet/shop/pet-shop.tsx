import { useState } from 'react'
import { Tag } from '#core/ui/play/facts.tsx'
import { showToast } from '#core/ui/store.ts'
import { SHOP_DEPARTMENTS, shopResetPrice } from '#shared/pet/prices.ts'
import type { Pet } from '#shared/pet/records.ts'
import { BattleShop } from '../battles/bag/battle-shop.tsx'
import { useCheckedCrisis } from '../state/crisis.ts'
import { coinsText } from '../state/reactions.ts'
import { petRequest } from '../state/requests.ts'
import { usePet } from '../state/store.ts'
import type { PetTabProps } from '../state/tabs.ts'
import { CoinChip, CrisisTag } from '../widgets/money.tsx'
import { SectionHead } from '../widgets/section-head.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'
import { useSection } from '../widgets/use-section.ts'
import { PetResetIcon, PotionArt, SurpriseBoxArt } from './art.tsx'
import { SurpriseBoxes } from './boxes.tsx'
import { BuyStoreyBox, ExpandRoomBox } from './house-offers.tsx'
import { ConfirmPurchase, type OfferProps, OfferRow } from './offer.tsx'
import './shop.css'

const CRISIS_HINT = 'Banco em crise: todos os preços aumentaram em 20%'

const DEPARTMENTS = [
  {
    id: 'furniture',
    art: <SurpriseBoxArt box="dourada" size={56} />,
    hint: 'Caixas surpresa com mobílias, decorações, papéis de parede e pisos.',
    badge: () => '3 Caixas · Mobília',
    tone: '#d97706',
  },
  {
    id: 'consumables',
    art: <PotionArt size={56} />,
    hint: 'Poções de vida, mana, reviver e itens para batalhar no Coliseu.',
    badge: () => 'Arena & Poções',
    tone: '#10b981',
  },
  {
    id: 'specials',
    art: <PetResetIcon size={56} />,
    hint: 'Renove o ciclo de vida do mascote transformando-o num novo ovo.',
    badge: (crisis: boolean) => `Reset · ${coinsText(shopResetPrice(crisis))}`,
    tone: '#9333ea',
  },
] as const

export function PetShop({ pet, section }: PetTabProps) {
  const { open, leave, tileOf } = useSection<keyof typeof SHOP_DEPARTMENTS>(section)
  const crisis = useCheckedCrisis(pet)
  const offer = { pet, crisis }
  if (open)
    return (
      <>
        <SectionHead title={SHOP_DEPARTMENTS[open]} back="Voltar à Loja" onBack={leave}>
          {crisis && <CrisisTag title={CRISIS_HINT}>CRISE: +20%</CrisisTag>}
          <CoinChip title="Seu saldo de moedas" />
        </SectionHead>
        {open === 'consumables' ? (
          <BattleShop />
        ) : (
          <div className="shop-offers">
            <ExpandRoomBox {...offer} />
            <BuyStoreyBox {...offer} />
            {open === 'furniture' ? <SurpriseBoxes {...offer} /> : <ResetOffer {...offer} />}
          </div>
        )}
      </>
    )

  return (
    <>
      <header className="pet-section-head">
        <h3>Loja do Mascote</h3>
        {crisis && <CrisisTag title={CRISIS_HINT}>CRISE NO BANCO: +20%</CrisisTag>}
        <CoinChip title="Seu saldo de moedas" />
        <p className="shop-welcome">
          Escolha um departamento para equipar, alimentar ou aprimorar seu companheiro.
        </p>
      </header>
      <TileGrid className="shop-lobby">
        {DEPARTMENTS.map(({ id, badge, ...look }) => (
          <Tile key={id} name={SHOP_DEPARTMENTS[id]} {...look} {...tileOf(id)}>
            <Tag tone={look.tone}>{badge(crisis)}</Tag>
          </Tile>
        ))}
      </TileGrid>
    </>
  )
}

async function reset(): Promise<void> {
  if (!(await petRequest<{ pet: Pet }>('post', '/pets/@me/shop/reset'))) return
  usePet.setState({ scene: true })
  showToast('Seu mascote voltou a ser um novo ovo!', 'success')
}

function ResetOffer({ pet, crisis }: OfferProps) {
  const [isAsking, setAsking] = useState(false)
  const price = shopResetPrice(crisis)
  return (
    <>
      <OfferRow
        art={<PetResetIcon size={56} />}
        tone="#f472b6"
        name="Resetar mascote"
        crisis={crisis}
        buy={{ price, onClick: () => setAsking(true) }}
      />
      {isAsking && (
        <ConfirmPurchase
          danger
          label="Confirmar reset do mascote"
          title="Resetar mascote"
          action={['Confirmar reset', 'Resetando…']}
          onConfirm={reset}
          onClose={() => setAsking(false)}
        >
          <p>
            Deseja resetar <b>{pet.name}</b> por <b>{coinsText(price)}</b>?
            <br />
            Ele voltará a ser um novo ovo do zero (seus móveis e acessórios continuam guardados).
          </p>
        </ConfirmPurchase>
      )}
    </>
  )
}
