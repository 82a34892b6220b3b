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

const CASH_OUT = '/cashout'

export async function betOnFlight(bet: number, autoCashout: number | null): Promise<boolean> {
  const isPlaced = await ask('', { bet, autoCashout })
  // The browser asks leave at the first use of an address, which costs a trip. In the flight that would cost money.
  if (isPlaced) void api.get(`/bets/aviator${CASH_OUT}`).catch(() => {})
  return isPlaced
}

export async function cashOutOfFlight(): Promise<void> {
  if (await ask(CASH_OUT)) void loadPet()
}
