import { type ComponentProps, type ReactNode, useState } from 'react'
import { Amount } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { useCalmMode } from '../state/store.ts'
import { CrisisTag, PriceButton } from '../widgets/money.tsx'

export interface OfferProps {
  pet: ActivePet
  crisis: boolean
}

interface OfferRowProps {
  art: ReactNode
  tone: string
  name: string
  crisis: boolean
  buy: ComponentProps<typeof PriceButton>
  children?: ReactNode
}

export function OfferRow({ art, tone, name, crisis, buy, children }: OfferRowProps) {
  return (
    <section className="shop-offer" aria-label={name}>
      <span className="item-art" style={cssVars({ tone })}>
        {art}
      </span>
      <div className="shop-offer-text">
        <h4>{name}</h4>
        {children}
        {crisis && <CrisisTag />}
      </div>
      <div className="item-foot">
        {/* A reason that more coins wouldn't change goes before their lack. */}
        <PriceButton {...buy} price={buy.blocked ? 0 : buy.price}>
          {buy.children ?? <Amount value={buy.price} />}
        </PriceButton>
      </div>
    </section>
  )
}

interface ConfirmPurchaseProps {
  label: string
  title: string
  /** The button's text before the click, and after it. */
  action: [string, string]
  danger?: boolean
  onConfirm: () => Promise<void>
  onClose: () => void
  children: ReactNode
}

/** It can't be closed while the purchase runs, and closes when that ends. */
export function ConfirmPurchase({ action, danger, onConfirm, onClose, ...dialog }: ConfirmPurchaseProps) {
  const [isBusy, setBusy] = useState(false)
  const close = isBusy ? () => {} : onClose

  async function confirm(): Promise<void> {
    setBusy(true)
    await onConfirm()
    onClose()
  }

  return (
    <GameDialog
      mood="pet"
      size="sm"
      className="shop-confirm"
      calm={useCalmMode()}
      onClose={close}
      footer={
        <>
          <button type="button" className="btn ghost" disabled={isBusy} onClick={close}>
            Cancelar
          </button>
          <button type="button" className={danger ? 'btn danger' : 'btn'} disabled={isBusy} onClick={confirm}>
            {action[Number(isBusy)]}
          </button>
        </>
      }
      {...dialog}
    />
  )
}
