import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { ApiError, networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { useUi } from '#core/ui/store.ts'
import { patchPet, usePet } from '#features/pet/index.ts'
import type { MatchSnapshot } from '#shared/casino/sports-records.ts'
import { sportsGame, sportsMarket, sportsTicket } from '../../../../test/casino.ts'
import { click, clickOn, render, settle } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import {
  closeGame,
  loadSports,
  openGame,
  rememberedStake,
  sendCoupon,
  showTab,
  stakeOn,
  togglePick,
} from './actions.ts'
import { dayLabel, formatTimeLeft } from './formats.ts'
import { onBetSport } from './live.ts'
import { initialOf } from './match-view.tsx'
import { SportsScreen } from './sports-screen.tsx'
import { useSportsBets } from './store.ts'

const empty = useSportsBets.getState()
const home = { m: '10', o: 'h', game: 'g1', title: 'Pitanga x Cocada', mk: 'res', ol: 'Pitanga' }
const away = { ...home, o: 'a', ol: 'Cocada' }
const toasts = () => useUi.getState().toasts.map(({ text }) => text)
const chips = () => usePet.getState().pet?.chips

beforeEach(() => {
  localStorage.clear()
  enter()
  useSportsBets.setState(empty)
  usePet.setState({ pet: testPet({ chips: 100 }) })
})

/** Fails as often as told, then takes every coupon. */
function shop(...failures: Error[]) {
  const coupons: { k: string; items: object[] }[] = []
  answer({
    'GET /bets/sports/board': () => ({ games: [], cut: 10, now: 0, synced: 0 }),
    'GET /bets/sports/mine': () => ({ bets: [sportsTicket()] }),
    'GET /pets/@me': () => testPet({ chips: 95 }),
    'POST /bets/sports/bet': (body) => {
      coupons.push(body)
      const failure = failures.shift()
      if (failure) throw failure
      return { coins: 70 }
    },
  })
  return coupons
}

test('a coupon whose answer was lost is sent again under its key, until it changes', async () => {
  const refused = new ApiError(409, 'CONFLICT', 'Fechou')
  const timedOut = new ApiError(504, 'HTTP_ERROR', 'Erro 504')
  const coupons = shop(networkError(), timedOut, refused, networkError(), networkError())
  togglePick(home)
  expect(await sendCoupon()).toBe(false)
  await expect.poll(() => useSportsBets.getState().mine).toHaveLength(1)
  expect(await sendCoupon()).toBe(false)
  stakeOn(home, 30)
  expect(await sendCoupon()).toBe(false)
  // The same bet once more, on purpose.
  togglePick(home)
  togglePick(home)
  stakeOn(home, 30)
  expect(await sendCoupon()).toBe(true)
  const keys = coupons.map(({ k }) => k)
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 0, 3, 3, 5])
  expect([chips(), rememberedStake(), useSportsBets.getState().c]).toEqual([70, 30, []])
})

test('only what was sent leaves the coupon, and it is sent once', async () => {
  const coupons = shop()
  togglePick(home)
  const sending = sendCoupon()
  expect(await sendCoupon()).toBe(false)
  togglePick(away)
  await sending
  expect(coupons).toHaveLength(1)
  expect(useSportsBets.getState().c).toMatchObject([{ o: 'a' }])
})

test('what another bet pays meanwhile stays in the purse', async () => {
  shop()
  togglePick(home)
  const sending = sendCoupon()
  patchPet({ chips: 95 })
  await sending
  await expect.poll(chips).toBe(95)
})

test.each(['0', '-3', '', '{"x":1,"y":2}'])('after "%s" a stake begins at 10', (stored) => {
  localStorage.setItem('kiv.x7', stored)
  expect(rememberedStake()).toBe(10)
})

test('a late answer doesn’t open a game again', async () => {
  answer({ 'GET /bets/sports/game/g1': () => ({ game: sportsGame(), activity: [], cut: 10, now: 0 }) })
  const opening = openGame('g1')
  closeGame()
  await opening
  expect(useSportsBets.getState().d).toBeNull()
})

const news = (more: Partial<MatchSnapshot> = {}): MatchSnapshot => ({
  id: 'g1',
  start: '2026-03-10T20:00:00Z',
  snap: { state: 'live', clock: "12'", score: { h: 0, a: 1 } },
  total: 90,
  players: 4,
  markets: [{ id: '10', status: 'locked', winner: null, pool: { h: 90 } }],
  flash: { t: 'gol', s: 'a', who: 'Tuca' },
  ...more,
})

test('an event isn’t undone by an answer that was asked for before it', async () => {
  const mine = sportsMarket({ mine: { h: 5 } })
  answer({
    'GET /bets/sports/board': () => ({
      games: [sportsGame({ markets: [mine] })],
      cut: 10,
      now: 0,
      synced: 0,
    }),
  })
  useSportsBets.setState({ g: [sportsGame()] })
  const loading = loadSports()
  onBetSport(news())
  await loading
  const [{ snap, markets }] = useSportsBets.getState().g
  expect([snap.state, markets[0].status, markets[0].mine]).toEqual(['live', 'locked', { h: 5 }])
})

test('what was decided while the connection was down is decided on screen', async () => {
  const game = sportsGame({ snap: { state: 'final' } })
  answer({
    'GET /bets/sports/mine': () => ({ bets: [sportsTicket({ s: 'won' })] }),
    'GET /bets/sports/board': () => ({ games: [game], cut: 10, now: 0, synced: 0 }),
    'GET /bets/sports/game/g1': () => ({ game, activity: [], cut: 10, now: 0 }),
  })
  const d = { game: sportsGame(), activity: [], cut: 10, now: 0 }
  useSportsBets.setState({ ok: true, g: [sportsGame()], d, mine: [sportsTicket()] })
  runReadySteps({} as never, { before: null })
  const states = () => {
    const { mine, g, d: open } = useSportsBets.getState()
    return [mine[0].s, g[0].snap.state, open?.game.snap.state]
  }
  await expect.poll(states).toEqual(['won', 'final', 'final'])
})

test('news changes its own game alone, and shouts where the user has a stake', () => {
  const other = sportsGame({ id: 'g2' })
  const mine = [sportsTicket(), sportsTicket({ id: 't2', game: 'g2' })]
  useSportsBets.setState({ g: [sportsGame(), other], mine })
  onBetSport(news())
  const { g, mine: tickets } = useSportsBets.getState()
  expect(g[1]).toBe(other)
  expect(tickets[1]).toBe(mine[1])
  expect(tickets[0]).toMatchObject({ state: 'live', score: { a: 1 } })
  expect(g[0].markets[0]).toMatchObject({ status: 'locked', pool: { h: 90 }, outcomes: { length: 3 } })
  expect(toasts()).toEqual([])
  useSportsBets.setState({ g: [sportsGame({ markets: [sportsMarket({ mine: { h: 5 } })] })] })
  onBetSport(news())
  expect(toasts()).toEqual(['Gol do Cocada! Pitanga 0 x 1 Cocada'])
})

/** The board stays as it is. Requests without any answer would hold up the ones of the next test. */
const OFFLINE = {
  'GET /bets/sports/board': () => Promise.reject(networkError()),
  'GET /bets/sports/mine': () => Promise.reject(networkError()),
}

test('the coupon says what is wrong with it', async () => {
  answer(OFFLINE)
  useSportsBets.setState({ g: [sportsGame()], ok: true })
  const page = await render(<SportsScreen />)
  const picks = [...page.querySelectorAll<HTMLElement>('.match-row .pick')]
  expect(picks.map(({ textContent }) => textContent)).toEqual(['Pitanga1,23x', 'Empate4,60x', 'Cocada2,35x'])
  await clickOn(picks[2], 1)
  const alert = () => page.querySelector('[role=alert]')?.textContent
  const total = () => page.querySelector('.coupon-return b')!.textContent
  expect([alert(), total()]).toEqual([undefined, '2,35x · 23,50'])
  await click('+100')
  expect(alert()).toBe('Você tem 100 fichas')
  await click('Tudo')
  expect(alert()).toBeUndefined()
  await act(async () => stakeOn(away, 0))
  expect(alert()).toBe('Mínimo de 1 ficha por palpite')
  await act(async () => {
    stakeOn(away, 5)
    onBetSport(news())
  })
  expect(alert()).toBe('As apostas em Pitanga x Cocada já fecharam. Tire "Cocada" do cupom')
  expect(page.querySelector<HTMLButtonElement>('.bet-coupon .play-go')!.disabled).toBe(true)
  await act(async () =>
    useSportsBets.setState({ c: Array.from({ length: 14 }, (_, at) => ({ ...home, m: `${at}`, a: 1 })) }),
  )
  expect(alert()).toBe('Cabem 12 palpites por cupom: tire 2 e aposte depois')
})

test('a pick outlives its match on the coupon, and is told', async () => {
  answer(OFFLINE)
  useSportsBets.setState({ g: [sportsGame({ start: '2020-03-10T20:00:00Z' })] })
  togglePick(home)
  useSportsBets.setState({ g: [sportsGame({ id: 'g2', markets: [] })], ok: true })
  const page = await render(<SportsScreen />)
  expect(page.querySelector('[role=alert]')?.textContent).toBe(
    'As apostas em Pitanga x Cocada já fecharam. Tire "Pitanga" do cupom',
  )
})

test('a championship without matches left hides no others', async () => {
  answer(OFFLINE)
  useSportsBets.setState({ g: [sportsGame()], ok: true, lg: 'ucl' })
  const page = await render(<SportsScreen />)
  expect(page.querySelectorAll('.match-row')).toHaveLength(1)
})

test('what could not be read is not told as nothing, and can be asked for again', async () => {
  let answers: Parameters<typeof answer>[0] = OFFLINE
  answer({
    'GET /bets/sports/board': (...asked) => answers['GET /bets/sports/board'](...asked),
    'GET /bets/sports/mine': (...asked) => answers['GET /bets/sports/mine'](...asked),
  })
  const page = await render(<SportsScreen />)
  await settle()
  const seen = () => page.querySelector('.sports-main')!.textContent
  expect(seen()).toContain('Não foi possível conectar')
  await act(async () => showTab('mine'))
  await settle()
  expect(seen()).toContain('Não foi possível conectar')

  answers = {
    'GET /bets/sports/board': () => ({ games: [], cut: 10, now: 0, synced: 0 }),
    'GET /bets/sports/mine': () => ({ bets: [] }),
  }
  await click('Tentar de novo')
  await settle()
  expect(seen()).toContain('Nenhuma aposta esperando resultado.')
  await act(async () => showTab('f1'))
  await click('Tentar de novo')
  await settle()
  expect(seen()).toContain('Sem jogos de Fórmula 1')
})

test('the featured match stays while the user is about to pick in it', async () => {
  vi.useFakeTimers()
  answer(OFFLINE)
  useSportsBets.setState({ g: [sportsGame(), sportsGame({ id: 'g2', title: 'Açaí x Caju' })], ok: true })
  const page = await render(<SportsScreen />)
  const shown = () => page.querySelector('.sports-hero .match-open')!.getAttribute('aria-label')
  const afterAWhile = async () => {
    await act(async () => vi.advanceTimersByTime(7000))
    return shown()
  }
  const pick = page.querySelector<HTMLElement>('.sports-hero .pick')!
  pick.focus()
  // The other one now has the most chips.
  await act(async () => onBetSport(news({ id: 'g2', snap: { state: 'pre' }, total: 900, flash: undefined })))
  expect(shown()).toBe('Abrir Pitanga x Cocada')
  expect(await afterAWhile()).toBe('Abrir Pitanga x Cocada')
  pick.blur()
  expect(await afterAWhile()).toBe('Abrir Açaí x Caju')
})

test.each([
  [97_800_000, '1d 3h'],
  [3_900_000, '1h 5min'],
  [59_999, '59s'],
  [0, 'fechando'],
])('%i ms before the start reads %s', (ms, text) => expect(formatTimeLeft(ms)).toBe(text))

test('days are those of São Paulo', () => {
  const now = Date.parse('2026-03-10T02:00:00Z')
  expect(
    ['2026-03-10T02:59:00Z', '2026-03-10T03:00:00Z', '2026-03-14T20:00:00Z'].map((at) => dayLabel(at, now)),
  ).toEqual(['Hoje', 'Amanhã', 'sáb, 14/03'])
})

test('a title is no initial', () =>
  expect(['Seu Zeca', 'Ana', '🦈 Rafa'].map(initialOf)).toEqual(['Z', 'A', '🦈']))
