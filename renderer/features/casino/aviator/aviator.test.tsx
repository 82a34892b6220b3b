import { act, Profiler } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { usePet } from '#features/pet/index.ts'
import type { AviatorRound } from '#shared/casino/records.ts'
import { flight } from '../../../../test/casino.ts'
import { render, settle, toasts } from '../../../../test/dom.tsx'
import { drawBlind } from '../../../../test/graphics/blind.ts'
import { testPet } from '../../../../test/pets.ts'
import { ana } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { useBets } from '../store.ts'
import { AviatorScreen } from './aviator-screen.tsx'
import { flightAt, planeAt } from './flight.ts'

const mine = { userId: ana.id, name: 'Ana', bet: 10, cashout: null, payout: null }
const live = (name: string) => document.querySelector(`[data-live=${name}]`)

beforeEach(() => {
  enter()
  usePet.setState({ pet: testPet({ chips: 100 }) })
})

test.each([
  ['a round to come', null, 1, 0],
  ['time for bets', flight({ bettingEndsAt: 5000 }), 1, 3000],
  ['closed bets', flight({ bettingEndsAt: 1000 }), 1, 0],
  ['a flight', flight({ phase: 'flying', startAt: -8000 }), 2.01, 0],
  ['a clock ahead of the server’s', flight({ phase: 'flying', startAt: 2500 }), 1, 0],
  ['a crash', flight({ phase: 'crashed', crash: 3.5 }), 3.5, 0],
] as const)('shows %s', (_, round, mult, left) => {
  expect(flightAt(round as AviatorRound | null, 2000)).toEqual({ mult, left })
})

test.each([
  [1, 20, 150],
  [1.001, 20, 144],
  [10, 270, 29],
  [80, 270, 29],
])('at %dx the plane is at %d, %d', (mult, x, y) => {
  const at = planeAt(mult)
  expect([Math.round(at.x), Math.round(at.y)]).toEqual([x, y])
})

test('ten seconds in the air move plane and texts, and redraw nothing', async () => {
  const hands = drawBlind()
  useBets.setState({
    offset: 0,
    aviator: flight({ phase: 'flying', startAt: wallTime(), players: [mine] }),
  })
  let redraws = 0
  await render(
    <Profiler id="flight" onRender={() => redraws++}>
      <AviatorScreen />
    </Profiler>,
  )
  redraws = 0
  await act(() => hands.play(10_000))
  expect([live('mult')?.textContent, live('gain')?.textContent, redraws]).toEqual(['2.01x', '10,10', 0])

  await act(async () =>
    useBets.setState({ aviator: flight({ phase: 'crashed', crash: 2.05, players: [mine] }) }),
  )
  expect([live('mult')?.textContent, hands.open().loops]).toEqual(['2.05x', 0])
})

test('a double click cashes out once; when the answer is lost, the server is asked how it ended', async () => {
  const paid = { ...mine, cashout: 1.5, payout: 15 }
  const asked = answer({
    'POST /bets/aviator/cashout': () => {
      throw new Error('Sem resposta do servidor')
    },
    'GET /bets/state': () => ({
      coins: 105,
      feed: [],
      tables: [],
      aviator: flight({ phase: 'flying', players: [paid], serverNow: 2000 }),
    }),
  })
  useBets.setState({ aviator: flight({ phase: 'flying', startAt: wallTime(), players: [mine] }) })
  const page = await render(<AviatorScreen />)
  const out = page.querySelector<HTMLElement>('.aviator-out')!
  await act(async () => {
    out.click()
    out.click()
  })
  await settle()
  expect(asked).toEqual(['POST /bets/aviator/cashout', 'GET /bets/state'])
  expect(toasts()).toEqual(['Sem resposta do servidor'])
  expect(page.textContent).toContain('Você sacou em 1.50x · +5')
  expect(usePet.getState().pet?.chips).toBe(105)
})

test('tapping Enter after a bet doesn’t leave the game, chips and all', async () => {
  vi.useFakeTimers()
  answer({
    'POST /bets/aviator': () => ({ coins: 90, state: flight({ players: [mine], serverNow: 2000 }) }),
  })
  useBets.setState({ aviator: flight() })
  const page = await render(
    <>
      <button type="button">Voltar</button>
      <AviatorScreen />
    </>,
  )
  const bet = page.querySelector<HTMLElement>('.play-go')!
  bet.focus()
  await act(async () => {
    bet.click()
    // Browsers let nothing that is disabled have the focus.
    bet.blur()
    bet.focus = () => {}
  })
  // The button is free again, and then it has no use for the focus.
  await act(() => vi.advanceTimersByTimeAsync(400))
  await act(() => vi.advanceTimersByTimeAsync(100))
  expect(document.activeElement!.closest('button')).toBeNull()
})
