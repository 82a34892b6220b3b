import { onReady } from '#core/session/steps.ts'
import { showToast } from '#core/ui/store.ts'
import { loadBets, myId, openRound, openTable } from './actions.ts'
import { useBets } from './store.ts'

/** Where the user has chips in a game that isn't over. */
function stakes(): boolean[] {
  const { aviator, mines, table, roulette, horses } = useBets.getState()
  const me = myId()
  return [
    aviator?.phase !== 'crashed' &&
      !!aviator?.players.some((one) => one.userId === me && one.cashout === null),
    mines?.status === 'playing',
    table?.phase !== 'settled' && !!table?.seats.some((seat) => seat?.userId === me && seat.bet > 0),
    ...[roulette, horses].map(
      (round) =>
        round?.phase !== 'result' && !!round?.players.some((one) => one.userId === me && one.total > 0),
    ),
  ]
}

// Whatever happened meanwhile, no event tells of it any more. The server may even have started anew.
onReady(async () => {
  const { aviator, table, roulette, horses } = useBets.getState()
  if (!aviator && !table) return
  const before = stakes()
  await Promise.all([
    loadBets(),
    table && openTable(table.id),
    roulette && openRound('roulette', roulette.id),
    horses && openRound('horses', horses.id),
  ])
  const after = stakes()
  if (before.some((had, at) => had && !after[at]))
    showToast('A conexão caiu no meio da rodada. Seu saldo já mostra como ela terminou.', 'info')
})
