import { api } from '#core/net/api.ts'
import { expectBalance, loadPet } from '#features/pet/index.ts'
import type { AddressOf, Answer } from '#shared/protocol/requests.ts'
import type { AviatorBetRequest } from '#shared/protocol/requests/casino.ts'
import { betCall, loadBets } from '../actions.ts'
import { applyTimed } from '../store.ts'

type FlightAnswer = Answer<'POST', '/bets/aviator'>

async function ask(path: AddressOf<'POST', FlightAnswer>, body?: object): Promise<boolean> {
  const putBalance = expectBalance()
  const answer = await betCall(() => api.post(path, body))
  // Perhaps only the answer was lost: what became of the bet is told by the server.
  if (!answer) void loadBets()
  else if (applyTimed('aviator', answer.state) && answer.coins !== null) putBalance({ chips: answer.coins })
  return answer !== null
}

const CASH_OUT = '/bets/aviator/cashout'

export async function betOnFlight(bet: number, autoCashout: number | null): Promise<boolean> {
  const isPlaced = await ask('/bets/aviator', { bet, autoCashout } satisfies AviatorBetRequest)
  // The browser asks leave at the first use of an address, which costs a trip. In the flight that would cost money.
  if (isPlaced) void api.request('GET', CASH_OUT).catch(() => {})
  return isPlaced
}

export async function cashOutOfFlight(): Promise<void> {
  if (await ask(CASH_OUT)) void loadPet()
}
