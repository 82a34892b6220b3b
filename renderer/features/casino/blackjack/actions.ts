import { api } from '#core/net/api.ts'
import { expectBalance } from '#features/pet/index.ts'
import type { BlackjackTable } from '#shared/casino/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { BlackjackActionRequest, BlackjackBetRequest } from '#shared/protocol/requests/casino.ts'
import { betCall, loadBets, setSeatedAt } from '../actions.ts'
import { applyOpen } from '../store.ts'

type TableAnswer = BlackjackTable | { table: BlackjackTable; coins?: number | null }
export type PlayerAction = BlackjackActionRequest['action']

async function ask(path: AddressOf<'POST', TableAnswer>, body?: object): Promise<boolean> {
  const putBalance = expectBalance()
  const answer = await betCall(() => api.post(path, body))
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
  if (await ask(`/bets/blackjack/${id}/sit`)) setSeatedAt(id)
}
export async function getUp(id: string): Promise<void> {
  if (await ask(`/bets/blackjack/${id}/leave`)) setSeatedAt(null)
}
export const betOnHand = (id: string, amount: number) =>
  ask(`/bets/blackjack/${id}/bet`, { amount } satisfies BlackjackBetRequest)
export const play = (id: string, action: PlayerAction) =>
  ask(`/bets/blackjack/${id}/action`, { action } satisfies BlackjackActionRequest)
