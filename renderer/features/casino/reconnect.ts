import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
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

/** Noted when the connection is lost: once it is back, another answer may already have cleared the table. */
let before: boolean[] = []
useSession.subscribe(({ gateway }, { gateway: last }) => {
  if (last === 'connected' && gateway !== last) before = stakes()
})

// Whatever happened meanwhile, no event tells of it any more. The server may even have started anew.
onReady(async (_, { before: user }) => {
  const { aviator, table, roulette, horses } = useBets.getState()
  if (!aviator && !table) return
  await Promise.all([
    loadBets(),
    table && openTable(table.id),
    roulette && openRound('roulette', roulette.id),
    horses && openRound('horses', horses.id),
  ])
  const after = stakes()
  if (user && before.some((had, at) => had && !after[at]))
    showToast('A conexão caiu no meio da rodada. Seu saldo já mostra como ela terminou.', 'info')
  before = []
})
