import { api } from '#core/net/api.ts'
import { expectBalance, loadPet } from '#features/pet/index.ts'
import type { MinesGame } from '#shared/casino/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { RevealMineRequest, StartMinesRequest } from '#shared/protocol/requests/casino.ts'
import { betCall, loadBets } from '../actions.ts'
import { useBets } from '../store.ts'

async function ask(path: AddressOf<'POST', MinesGame>, body?: object): Promise<void> {
  const putBalance = expectBalance()
  const mines = await betCall(() => api.post(path, body))
  // Perhaps only the answer was lost, or the server knows another game.
  if (!mines) return void loadBets()
  putBalance({ chips: mines.coins })
  useBets.setState({ mines })
  if (mines.status !== 'playing') void loadPet()
}

export const startMines = (bet: number, mines: number) =>
  ask('/bets/mines', { bet, mines } satisfies StartMinesRequest)
export const revealCell = ({ id }: MinesGame, cell: number) =>
  ask(`/bets/mines/${id}/reveal`, { cell } satisfies RevealMineRequest)
export const cashOutMines = ({ id }: MinesGame) => ask(`/bets/mines/${id}/cashout`)
