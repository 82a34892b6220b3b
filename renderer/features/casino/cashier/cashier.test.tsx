import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { usePet } from '#features/pet/index.ts'
import type { CashierState } from '#shared/casino/records.ts'
import { click, render } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { useBets } from '../store.ts'
import { CashierModal } from './cashier-modal.tsx'
import { discsFor } from './exchange-stack.tsx'

const state = (pending: CashierState['pending'] = []): CashierState => ({ chips: 40, coins: 37.5, pending })
const bought = { id: '1', kind: 'buy', amount: 12.5 } as const
const sold = { id: '2', kind: 'sell', amount: 3 } as const
const pass = (ms: number) => act(async () => vi.advanceTimersByTimeAsync(ms))
const field = () => document.querySelector<HTMLInputElement>('.cx-amount input')!
const tray = () => [...document.querySelectorAll('.cx-tray > button')].map((button) => button.textContent)
const said = () => document.querySelector('.cx-line')!.textContent
const send = () =>
  act(async () => void field().dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true })))

async function type(text: string): Promise<void> {
  await act(async () => {
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field(), text)
    field().dispatchEvent(new Event('input', { bubbles: true }))
  })
}

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  useBets.setState({ cashier: null })
  usePet.setState({ pet: testPet({ chips: 40, coins: 37.5 }) })
})

test('an exchange is asked for once, and lies on the tray when it is counted', async () => {
  const asked = answer({
    'GET /bets/cashier': () => state(),
    'POST /bets/cashier': () => state([bought]),
  })
  await render(<CashierModal onClose={() => {}} />)
  await send()
  expect(said()).toBe('Coloca um valor, vai!')
  await type('37,51')
  expect(field().parentElement!.className).toContain('bad')
  await send()
  expect(asked).toEqual(['GET /bets/cashier'])
  await type('1.500')
  expect(field().value).toBe('1500')
  await type('12,5')
  await send()
  await send()
  await pass(740)
  expect(tray()).toEqual([])
  await pass(20)
  expect(tray()).toEqual(['12,50'])
  expect(field().value).toBe('')
  expect(asked.filter((path) => path.startsWith('POST'))).toHaveLength(1)
})

test('what was fetched while the coins were counted doesn’t come back', async () => {
  answer({
    'GET /bets/cashier': () => state([sold]),
    'POST /bets/cashier': () => state([sold, bought]),
    'POST /bets/cashier/2/claim': () => state([bought]),
  })
  await render(<CashierModal onClose={() => {}} />)
  await type('12,5')
  await send()
  await act(async () => document.querySelector<HTMLElement>('.cx-tray > button')!.click())
  await pass(430)
  expect(tray()).toEqual(['12,50'])
  await pass(800)
  expect(tray()).toEqual(['12,50'])
})

test('a tray that was asked for before an exchange was fetched doesn’t bring it back', async () => {
  const waiting: ((tray: CashierState) => void)[] = []
  answer({
    'GET /bets/cashier': () => new Promise((resolve) => waiting.push(resolve)),
    'POST /bets/cashier/2/claim': () => ({ ...state(), coins: 40.5 }),
  })
  // Known from the last time.
  useBets.setState({ cashier: state([sold]) })
  await render(<CashierModal onClose={() => {}} />)
  await act(async () => document.querySelector<HTMLElement>('.cx-tray > button')!.click())
  await pass(430)
  await act(async () => waiting[0]!(state([sold])))
  expect([tray(), usePet.getState().pet?.coins]).toEqual([[], 40.5])
  await act(async () => waiting[1]!({ ...state([bought]), coins: 28 }))
  expect([tray(), usePet.getState().pet?.coins]).toEqual([['12,50'], 28])
})

test.each([
  ['at once', 0],
  ['when the connection is back', 1],
])('an exchange whose answer was lost is found on the tray %s', async (_, lost) => {
  const trays = [state(), ...Array<null>(lost).fill(null), state([bought])]
  const fail = () => {
    throw networkError()
  }
  answer({
    'GET /bets/cashier': () => trays.shift() ?? fail(),
    'POST /bets/cashier': fail,
  })
  await render(<CashierModal onClose={() => {}} />)
  await type('12,5')
  await click('Trocar por fichas')
  await pass(760)
  if (lost) await act(async () => runReadySteps({} as never, { before: ana }))
  expect([tray(), field().value]).toEqual([['12,50'], lost ? '12,5' : ''])
})

test.each([
  [0.5, 1],
  [10, 3],
  [100, 5],
  [5000, 8],
])('%d coins are a stack of %i', (amount, discs) => expect(discsFor(amount)).toBe(discs))

test('a tray that could not be read isn’t called empty, and is read again', async () => {
  const answers = [() => Promise.reject(networkError()), () => state([sold])]
  answer({ 'GET /bets/cashier': () => answers.shift()!() })
  await render(<CashierModal onClose={() => {}} />)
  await pass(0)
  expect(document.body.textContent).not.toContain('Bandeja vazia')
  await pass(5000)
  expect(tray()).toEqual(['3'])
})
