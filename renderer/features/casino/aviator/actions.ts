import { api } from '#core/net/api.ts'
import { expectBalance, loadPet } from '#features/pet/index.ts'
import type { AviatorRound } from '#shared/casino/records.ts'
import type { AviatorBetRequest } from '#shared/protocol/requests/casino.ts'
import { betCall, loadBets } from '../actions.ts'
import { applyTimed } from '../store.ts'

interface FlightAnswer {
  coins: number | null
  state: AviatorRound
}

async function ask(path: string, body?: AviatorBetRequest): Promise<boolean> {
  const putBalance = expectBalance()
  const answer = await betCall(() => api.post<FlightAnswer>(`/bets/aviator${path}`, body))
  // Perhaps only the answer was lost: what became of the bet is told by the server.
  if (!answer) void loadBets()
  else if (applyTimed('aviator', answer.state) && answer.coins !== null) putBalance({ chips: answer.coins })
  return answer !== null
}

export const betOnFlight = (bet: number, autoCashout: number | null) => ask('', { bet, autoCashout })

export async function cashOutOfFlight(): Promise<void> {
  if (await ask('/cashout')) void loadPet()
}
