import { act, useLayoutEffect } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiError, networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { usePet } from '#features/pet/index.ts'
import type { RouletteRound, TableBet, TablePlayer } from '#shared/casino/records.ts'
import { betsState, flight, rouletteRound } from '../../../../test/casino.ts'
import { render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana } from '../../../../test/records.ts'
import { answer, enter, loseConnection } from '../../../../test/signed-in.ts'
import '../reconnect.ts'
import { useBets } from '../store.ts'
import { useRoundScreen } from './use-round-screen.ts'
import { type TableBets, useTableBets } from './use-table-bets.ts'

const PUT = 'PUT /bets/roulette/classica/bets'
const READY = 'POST /bets/roulette/classica/ready'
const SEND_MS = 280

let bets: TableBets
function Hands() {
  const table = useBets(({ roulette }) => roulette)
  return table && <HandsAt table={table} />
}
function HandsAt({ table }: { table: RouletteRound }) {
  const held = useTableBets(table, (spot) => (spot === 'nada' ? null : 50))
  useLayoutEffect(() => void (bets = held))
  useRoundScreen(table)
  return null
}

let clock = 1000
const mine = (list: TableBet[]): TablePlayer => ({
  userId: ana.id,
  name: 'Ana',
  color: 0,
  bets: list,
  total: list.reduce((sum, { amount }) => sum + amount, 0),
  payout: null,
  ready: false,
})
const round = (list: TableBet[], more: Partial<RouletteRound> = {}) =>
  rouletteRound({ players: [mine(list)], serverNow: ++clock, ...more })
const vermelho = (amount: number): TableBet[] => [{ spot: 'vermelho', amount }]

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const show = (table: RouletteRound) => act(async () => useBets.setState({ roulette: table }))
const add = (spot: string, chip: number) => act(async () => bets.add([{ spot, units: 1 }], chip))

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  usePet.setState({ pet: testPet({ chips: 100 }) })
  useBets.setState({ roulette: rouletteRound() })
})
afterEach(() => vi.useRealTimers())

/** Each PUT waits until the test answers it. */
function slowTable() {
  const sent: { bets: TableBet[]; settle: (answer: unknown) => void }[] = []
  const asked = answer({
    [PUT]: ({ bets: list }) => new Promise((settle) => sent.push({ bets: list, settle })),
    [READY]: () => round([]),
  })
  const accept = async (at: number) => {
    sent[at].settle({ coins: 90, table: round(sent[at].bets) })
    await pass(0)
  }
  return { asked, sent, accept }
}

test('chips laid while an answer is on its way stay, and go out after it', async () => {
  const { sent, accept } = slowTable()
  await render(<Hands />)
  await add('vermelho', 5)
  await add('vermelho', 5)
  await pass(SEND_MS)
  await add('preto', 2)
  await pass(SEND_MS)
  expect(sent.map((one) => one.bets)).toEqual([vermelho(10)])
  await accept(0)
  expect(bets.draft).toEqual({ vermelho: 10, preto: 2 })
  expect(sent[1].bets).toEqual([...vermelho(10), { spot: 'preto', amount: 2 }])
  await accept(1)
  await show(round(vermelho(1)))
  expect(bets.draft).toEqual({ vermelho: 1 })
})

test.each([
  [
    'the next round',
    () => rouletteRound({ round: 2, serverNow: 9e9 }),
    ['Apostas fechadas. Espere a próxima rodada'],
  ],
  ['a table that was left', () => null, []],
])('chips that waited for a slow answer don’t go to %s', async (_, next, told) => {
  const { sent } = slowTable()
  await render(<Hands />)
  await add('vermelho', 5)
  await pass(SEND_MS)
  await add('preto', 2)
  await pass(SEND_MS)
  await act(async () => {
    useBets.setState({ roulette: next() })
    sent[0].settle({ coins: 95, table: round(vermelho(5)) })
  })
  await pass(0)
  expect(sent).toHaveLength(1)
  expect(toasts()).toEqual(told)
})

test('the countdown starts only with the last chip on the table', async () => {
  const { asked, accept } = slowTable()
  await render(<Hands />)
  await add('vermelho', 5)
  const started = bets.start()
  await pass(0)
  expect(asked).toEqual([PUT])
  await accept(0)
  await started
  expect(asked).toEqual([PUT, READY])
})

test('refused chips go back, and start nothing', async () => {
  const asked = answer({
    [PUT]: () => {
      throw new ApiError(409, 'conflict', 'O cofre não cobre')
    },
  })
  useBets.setState({ roulette: round(vermelho(3)) })
  await render(<Hands />)
  await add('preto', 5)
  const started = bets.start()
  await pass(SEND_MS)
  await started
  expect([bets.draft, toasts()]).toEqual([{ vermelho: 3 }, ['O cofre não cobre']])
  expect(asked).not.toContain(READY)
})

test('a chip whose answer was lost stays when another is laid', async () => {
  let show: (table: RouletteRound) => void = () => {}
  const sent: TableBet[][] = []
  answer({
    [PUT]: ({ bets: list }) => {
      sent.push(list)
      throw networkError()
    },
    'GET /bets/roulette/classica': () => new Promise((resolve) => (show = resolve)),
  })
  await render(<Hands />)
  await add('vermelho', 5)
  await pass(SEND_MS)
  await add('preto', 2)
  await act(async () => show(round(vermelho(5))))
  await pass(SEND_MS)
  expect(sent[1]).toEqual([...vermelho(5), { spot: 'preto', amount: 2 }])
})

test.each([
  ['nada', 1, 'Aposta inválida'],
  ['preto', 51, 'O máximo nessa aposta é 50 nesta mesa'],
  ['preto', 10, undefined],
  ['preto', 10.5, 'Fichas insuficientes'],
])('with 8 chips down and 10 left, %s %d: %s', async (spot, chip, problem) => {
  answer({})
  usePet.setState({ pet: testPet({ chips: 10 }) })
  useBets.setState({ roulette: round(vermelho(8)) })
  await render(<Hands />)
  await add(spot, chip)
  expect(toasts()[0]).toBe(problem)
  expect(bets.total).toBe(problem ? 8 : 18)
})

test('who has no chips hears where to get some', async () => {
  answer({})
  usePet.setState({ pet: testPet({ chips: 0 }) })
  await render(<Hands />)
  await add('preto', 1)
  expect(toasts()).toEqual(['Fichas insuficientes. Pegue fichas no Caixa.'])
})

test('chips can be taken back, doubled, and laid again in the next round', async () => {
  answer({})
  await render(<Hands />)
  await add('vermelho', 5)
  await act(async () => bets.double())
  await act(async () => bets.remove('vermelho', 25))
  expect(bets.draft).toEqual({})
  await act(async () => bets.undo())
  await act(async () => bets.undo())
  expect([bets.draft, bets.canUndo, bets.canRepeat]).toEqual([{ vermelho: 5 }, true, false])

  await show(round(vermelho(10), { phase: 'running' }))
  await add('preto', 1)
  expect(toasts()).toEqual(['Apostas fechadas. Espere a próxima rodada'])
  await show(rouletteRound({ round: 2 }))
  expect([bets.canUndo, bets.canRepeat]).toEqual([false, true])
})

test('after a lost connection the table is fetched at once, and a round that ended is told', async () => {
  const asked = answer({
    'GET /bets/state': () => betsState(),
    'GET /bets/roulette/classica': () => rouletteRound({ round: 2, serverNow: ++clock }),
  })
  useBets.setState({ aviator: flight(), roulette: round(vermelho(5), { phase: 'running' }) })
  await render(<Hands />)
  loseConnection()
  runReadySteps({} as never, { before: ana })
  await pass(0)
  expect(asked).toContain('GET /bets/roulette/classica')
  expect(toasts()).toEqual(['A conexão caiu no meio da rodada. Seu saldo já mostra como ela terminou.'])
})
