import { api } from '#core/net/api.ts'
import { expectBalance } from '#features/pet/index.ts'
import type { BlackjackTable } from '#shared/casino/records.ts'
import type { BlackjackActionRequest, BlackjackBetRequest } from '#shared/protocol/requests/casino.ts'
import { betCall, loadBets, setSeatedAt } from '../actions.ts'
import { applyOpen } from '../store.ts'

type TableAnswer = BlackjackTable | { table: BlackjackTable; coins?: number | null }
export type PlayerAction = BlackjackActionRequest['action']

async function ask(
  id: string,
  what: 'sit' | 'bet' | 'action' | 'leave',
  body?: BlackjackBetRequest | BlackjackActionRequest,
): Promise<boolean> {
  const putBalance = expectBalance()
  const answer = await betCall(() => api.post<TableAnswer>(`/bets/blackjack/${id}/${what}`, body))
  if (!answer) {
    // Perhaps only the answer was lost.
    void loadBets()
    return false
  }
  const { table, coins = null } = 'table' in answer ? answer : { table: answer }
  if (applyOpen('table', table) && coins !== null) putBalance({ chips: coins })
  return true
}

export async function sitDown(id: string): Promise<void> {
  if (await ask(id, 'sit')) setSeatedAt(id)
}
export async function getUp(id: string): Promise<void> {
  if (await ask(id, 'leave')) setSeatedAt(null)
}
export const betOnHand = (id: string, amount: number) => ask(id, 'bet', { amount })
export const play = (id: string, action: PlayerAction) => ask(id, 'action', { action })
