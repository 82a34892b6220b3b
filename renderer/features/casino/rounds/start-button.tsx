import { GoButton } from '#core/ui/play/pieces.tsx'
import type { TableRound } from '#shared/casino/records.ts'
import { useDeadlineSeconds } from '../widgets/deadline.ts'
import type { TableBets } from './use-table-bets.ts'

const COUNTDOWN_S = 10

interface StartButtonProps {
  table: TableRound
  bets: TableBets
  /** While nobody has started the countdown. */
  label: string
}

export function StartButton({ table, bets: { me, betting, start }, label }: StartButtonProps) {
  const seconds = useDeadlineSeconds(table.deadline)
  const isReady = betting && me?.ready === true
  return (
    <GoButton
      title="Começa a contagem de 10 s (uma ficha nova reinicia a contagem)"
      disabled={!betting || !me?.total || isReady}
      onClick={start}
    >
      {isReady ? `Pronto · ${seconds ?? COUNTDOWN_S}s` : seconds === null ? label : `Pronto (${seconds}s)`}
    </GoButton>
  )
}
