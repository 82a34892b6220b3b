import { useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { useQuestion } from '#core/ui/controls/use-question.ts'
import { Amount } from '#core/ui/play/facts.tsx'
import { ItemCard } from '#core/ui/play/items.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { PriceButton } from '#features/pet/widgets/index.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { DEFAULT_TINT, TINTABLE_ITEMS } from '#shared/pet/furniture/tint.ts'
import type { LuxuryDef } from '#shared/pet/luxury.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import type { ActivePet, LuxuryState } from '#shared/pet/records.ts'
import type { LuxuryBuyRequest } from '#shared/protocol/requests/bank.ts'
import type { LuxuryUseRequest, TintRequest } from '#shared/protocol/requests/pets.ts'
import { changePet } from '../requests.ts'
import { LuxuryItemArt } from './luxury-item-art.tsx'

const CONFIRM_MS = 4000

const NOTHING: LuxuryState = { owned: [], trail: null, frame: null, callPet: false }

/** What is switched on and off once it was bought, and what its switch asks for. */
function switchOf(
  def: LuxuryDef,
  { trail, frame, callPet }: LuxuryState,
): [on: boolean, body: LuxuryUseRequest] | null {
  switch (def.kind) {
    case 'trail':
      return trail === def.trail ? [true, { trail: null }] : [false, { trail: def.trail }]
    case 'frame':
      return frame === def.frame ? [true, { frame: null }] : [false, { frame: def.frame }]
    case 'call':
      return [callPet, { callPet: !callPet }]
    default:
      return null
  }
}

interface LuxuryCardProps {
  def: LuxuryDef
  pet: ActivePet
  crisis: boolean
}

export function LuxuryCard({ def, pet, crisis }: LuxuryCardProps) {
  const item = def.kind === 'furniture' ? def.item : undefined
  const variants = (item && findFurniture(item)?.variants) || []
  const [variant, setVariant] = useState(variants[0]?.id ?? '')
  const [tint, setTint] = useState(DEFAULT_TINT)
  const isTintable = item !== undefined && TINTABLE_ITEMS.has(item)
  const count = item ? pet.furniture.filter((piece) => piece.item === item).length : 0
  return (
    <ItemCard
      className="luxury-card r-lendario"
      data-kind={def.kind}
      art={<LuxuryItemArt {...{ def, pet, variant, tint }} />}
      name={def.name}
      foot={<LuxuryFoot {...{ def, pet, crisis, variant }} tint={isTintable ? tint : undefined} />}
    >
      <p>{def.pitch}</p>
      {variants.length > 1 && (
        <div className="luxury-colors" role="group" aria-label="Escolher a cor">
          {variants.map(({ id, name, c }) => (
            <Piece key={id} aria-pressed={id === variant} onClick={() => setVariant(id)}>
              <span style={cssVars({ from: c[0], to: c[1] })} />
              {name}
            </Piece>
          ))}
        </div>
      )}
      {isTintable && (
        <label className="luxury-tint">
          <input type="color" value={tint} onChange={(event) => setTint(event.target.value)} />
          Cor do fogo (dá para trocar depois, ao arrumar o cômodo)
        </label>
      )}
      {count > 0 && <small>Você tem {count}</small>}
    </ItemCard>
  )
}

interface LuxuryFootProps extends LuxuryCardProps {
  variant: string
  /** Of a piece that can have any colour. */
  tint?: string
}

function LuxuryFoot({ def, pet, crisis, variant, tint }: LuxuryFootProps) {
  const [isAsked, setAsked] = useQuestion(CONFIRM_MS)
  const luxury = pet.luxury ?? NOTHING

  async function buy(): Promise<void> {
    const body: LuxuryBuyRequest = { id: def.id, ...(def.kind === 'furniture' && { variant }) }
    const after = await changePet('/bank/luxury/buy', body, `${def.name}: é seu. O seu saldo sentiu.`)
    setAsked(false)
    if (!after || !tint || def.kind !== 'furniture') return
    const known = new Set(pet.furniture.map(({ id }) => id))
    const piece = after.furniture.find(({ id, item }) => item === def.item && !known.has(id))
    if (piece)
      await changePet('/pets/@me/luxury/tint', { itemId: piece.id, color: tint } satisfies TintRequest)
  }

  const owned = luxury.owned.includes(def.id) && switchOf(def, luxury)
  if (owned) {
    const [isOn, body] = owned
    return (
      <BusyButton
        className={isOn ? 'btn sm is-way-back' : 'btn sm'}
        onClick={() => changePet('/pets/@me/luxury/use', body)}
      >
        {isOn ? 'Guardar' : 'Usar'}
      </BusyButton>
    )
  }
  if (def.kind === 'accessory' && pet.inventory.includes(def.accessory)) return <b>Já é seu</b>
  const price = crisisPrice(def.price, crisis)
  return isAsked ? (
    <PriceButton className="btn sm is-confirm" price={price} autoFocus onClick={buy}>
      Confirmar?
    </PriceButton>
  ) : (
    <PriceButton className="btn sm" price={price} onClick={() => setAsked(true)}>
      <Amount value={price} />
    </PriceButton>
  )
}
