import type { ReactNode } from 'react'
import { BusyButton, type BusyButtonProps } from '#core/ui/controls/controls.tsx'
import { Amount, Chip, Tag } from '#core/ui/play/facts.tsx'
import { usePet } from '../state/store.ts'

const useCoins = () => usePet(({ pet }) => pet?.coins ?? 0)

export function CoinChip({ title = 'Suas moedas' }: { title?: string }) {
  return (
    <Chip title={title}>
      <Amount value={useCoins()} />
    </Chip>
  )
}

export function WalletBadge({ chips, coins }: { chips: number; coins: number }) {
  return (
    <Chip className="wallet-badge">
      <Amount value={chips} unit="chips" title="Fichas: troque moedas por fichas no caixa da aba Apostar" />
      <span aria-hidden>/</span>
      <Amount
        value={coins}
        title="Moedas: ganhe cuidando do mascote, jogando, espantando mosquitos e passeando"
      />
    </Chip>
  )
}

interface PriceButtonProps extends BusyButtonProps {
  /** As it is charged: with the crisis. */
  price: number
  /** Another reason why it can't be bought now. */
  blocked?: string | false | null
}

/** Shows the price unless it has children. It takes no second click until the promise of the first settles. */
export function PriceButton({ price, blocked, disabled, title, children, ...rest }: PriceButtonProps) {
  const reason = useCoins() < price ? 'Moedas insuficientes' : blocked
  return (
    <BusyButton disabled={disabled || Boolean(reason)} title={reason || title} {...rest}>
      {children ?? <Amount value={price} />}
    </BusyButton>
  )
}

export function CrisisTag({ title, children = 'Crise: +20%' }: { title?: string; children?: ReactNode }) {
  return (
    <Tag icon="alert" tone="var(--toy-red)" title={title}>
      {children}
    </Tag>
  )
}
