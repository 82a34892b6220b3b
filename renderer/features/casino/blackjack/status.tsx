import { useSession } from '#core/session/store.ts'
import { BLACKJACK_DEALERS } from '#shared/casino/blackjack.ts'
import type { BlackjackTable } from '#shared/casino/records.ts'
import { useDeadlineSeconds } from '../widgets/deadline.ts'

/** Alone redraws each second. */
export function TableStatus({ table }: { table: BlackjackTable }) {
  const seconds = useDeadlineSeconds(table.deadline) ?? 0
  const myId = useSession(({ user }) => user?.id)
  return statusText(table, seconds, myId)
}

export function statusText(
  { phase, seats, activeSeat, dealer }: BlackjackTable,
  seconds: number,
  myId: string | undefined,
): string {
  const active = activeSeat === null ? null : seats[activeSeat]
  switch (phase) {
    case 'waiting':
      return 'Esperando apostas'
    case 'betting':
      return `Apostas fecham em ${seconds}s`
    case 'dealing':
      return 'Distribuindo cartas...'
    case 'playing':
      return active && active.userId === myId
        ? `Sua vez de decidir · ${seconds}s`
        : `Vez de ${active?.name ?? 'outro jogador'} · ${seconds}s`
    case 'dealer':
      return `Vez de ${BLACKJACK_DEALERS[dealer]?.name ?? 'Crupiê'}`
    default:
      return 'Fim da rodada'
  }
}
