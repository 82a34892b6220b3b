import { act, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { ApiError } from '#core/net/errors.ts'
import { usePet } from '#features/pet/index.ts'
import { betsState, feedEntry, flight, minesGame, rouletteRound } from '../../../../test/casino.ts'
import { click, clickOn, press, render, settle } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import type { SportsGame } from '#shared/casino/sports-records.ts'
import { useSportsBets } from '../sports/store.ts'
import { useBets } from '../store.ts'
import { AviatorCardArt } from './art/aviator-card.tsx'
import { BetsGameView } from './bets-game-view.tsx'
import { GAME_SCREENS } from './screens.ts'

const BLACKJACK = 'Jogar Blackjack - Derrote o dealer e faça a melhor mão'
const ROULETTE = 'Jogar Roleta - Aposte no número ou na cor e gire a sorte'

const empty = useBets.getState()
const title = () => document.querySelector('h3')?.textContent
let asked: string[]

beforeEach(() => {
  enter()
  useBets.setState(empty)
  usePet.setState({ pet: testPet({ chips: 100 }) })
  GAME_SCREENS.roulette = () => 'Mesas'
  GAME_SCREENS.blackjack = () => 'Mesas'
  asked = answer({
    'GET /bets/state': () => betsState(),
    'POST /bets/roulette/classica/leave': () => ({}),
  })
})

test('the way back leads from a table to its list, then to the lobby', async () => {
  await render(<BetsGameView />)
  await click(ROULETTE)
  await settle()
  await act(async () => useBets.setState({ roulette: rouletteRound() }))
  await click('Voltar ao menu de apostas')
  await settle()
  expect([title(), useBets.getState().roulette]).toEqual(['Roleta', null])
  expect(asked.filter((path) => path.endsWith('/leave'))).toHaveLength(1)
  await click('Voltar ao menu de apostas')
  expect(title()).toBe('Escolha seu modo de jogo')
})

test.each([
  [null, 1],
  [9e12, 0],
])(
  'chips come back when the panel closes, unless their round is about to start (%s)',
  async (deadline, left) => {
    let close = () => {}
    function Panel() {
      const [isOpen, setOpen] = useState(true)
      close = () => setOpen(false)
      return isOpen && <BetsGameView />
    }
    await render(<Panel />)
    await act(async () => useBets.setState({ roulette: rouletteRound({ deadline }) }))
    await act(async () => close())
    expect(asked.filter((path) => path.endsWith('/leave'))).toHaveLength(left)
  },
)

test('a server without a casino offers no games, until it has one', async () => {
  let fail = () => {}
  const late = new Promise<never>((_, reject) => {
    fail = () => reject(new ApiError(404, 'NOT_FOUND', 'Ainda não há cassino'))
  })
  let state = () => late
  answer({ 'GET /bets/state': () => state() })
  await render(<BetsGameView />)
  await click(ROULETTE)
  fail()
  await settle()
  expect(title()).toBe('Roleta')
  await click('Voltar ao menu de apostas')
  expect(title()).toBe('Ainda não há cassino')
  state = async () => betsState() as never
  await click('Tentar de novo')
  await settle()
  expect(title()).toBe('Escolha seu modo de jogo')
})

test('whoever leaves a blackjack table for the lobby keeps their seat', async () => {
  await render(<BetsGameView />)
  document.querySelector<HTMLElement>(`[aria-label="${BLACKJACK}"]`)!.focus()
  await press(' ')
  await settle()
  expect(title()).toBe('Blackjack')
  await click('Voltar ao menu de apostas')
  expect(title()).toBe('Escolha seu modo de jogo')
  expect(asked.filter((path) => path.startsWith('POST'))).toEqual([])
})

test('a held Enter on a card stakes nothing on the table behind it', async () => {
  GAME_SCREENS.roulette = () => <p>Pano</p>
  await render(<BetsGameView />)
  await clickOn(document.querySelector(`[aria-label="${ROULETTE}"]`)!, 1)
  await settle()
  document.querySelector<HTMLElement>('.bets-head button')!.focus()
  expect((await press('Enter', { repeat: true })).defaultPrevented).toBe(true)
})

test('the lobby counts players and tells of the five latest wins', async () => {
  answer({})
  const won = { status: 'won', bet: 0.5, payout: 1 } as const
  useBets.setState({
    aviator: flight({ players: [{ userId: '2', name: 'Bruno', bet: 5, cashout: null, payout: null }] }),
    mines: minesGame({ status: 'lost' }),
    feed: [
      feedEntry(),
      ...Array.from({ length: 6 }, (_, at) => feedEntry({ id: `w${at}`, name: `N${at}`, ...won })),
    ],
  })
  useSportsBets.setState({ g: [3, 2, 3].map((players) => ({ players }) as SportsGame) })
  const page = await render(<BetsGameView />)
  expect(page.querySelector('.sports-card-banner')!.textContent).toContain('3 jogadores')
  expect(page.querySelector('.aviator-card-banner')!.textContent).toContain('1 jogador')
  expect(page.querySelector('.mines-card-banner')!.textContent).toContain('0 jogadores')
  const wins = [...page.querySelectorAll('.casino-prizes .play-chip')].map(({ textContent }) => textContent)
  expect(wins).toEqual([0, 1, 2, 3, 4].map((at) => `💎 N${at} +0,50`))
  await act(async () => useBets.setState({ feed: [feedEntry()] }))
  expect(page.querySelector('.casino-prizes')).toBeNull()
})

test('the demo flight ends at its crash point, flies again, and stands still in calm mode', async () => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const page = await render(<AviatorCardArt isStill={false} />)
  const after = (ms: number) => {
    vi.advanceTimersByTime(ms)
    const { state } = page.querySelector<HTMLElement>('.apx-aviator')!.dataset
    return `${state} ${page.querySelector('b')!.textContent}`
  }
  // It takes off at the first step.
  expect([after(1100), after(400), after(1800), after(500)]).toEqual([
    'fly 1.68x',
    'crash 2.00x',
    'crash 2.00x',
    'fly 1.17x',
  ])
  const still = await render(<AviatorCardArt isStill />)
  vi.advanceTimersByTime(1000)
  expect(still.querySelector('b')!.textContent).toBe('2.34x')
})
