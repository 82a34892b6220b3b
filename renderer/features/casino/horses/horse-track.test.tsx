import { act, Profiler } from 'react'
import { expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { HORSES } from '#shared/casino/horses.ts'
import type { HorsesRound } from '#shared/casino/records.ts'
import { rouletteRound } from '../../../../test/casino.ts'
import { render } from '../../../../test/dom.tsx'
import { drawBlind } from '../../../../test/graphics/blind.ts'
import { ana } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { useBets } from '../store.ts'
import { HorseLobby } from './horse-lobby.tsx'
import { HorseRaceTable } from './horse-race-table.tsx'
import { HorseTrack } from './horse-track.tsx'

const runners = [3, 1, 4, 0, 5, 9].map((horse, lane) => ({
  lane,
  horse,
  win: 0.1,
  odds: { vencedor: 9.2, place: 4 },
}))
const race = (more: Partial<HorsesRound>): HorsesRound => {
  const { history: _, ...common } = rouletteRound()
  return {
    ...common,
    id: 'vale',
    game: 'horses',
    info: { runners, exata: [] },
    result: null,
    ...more,
  } as HorsesRound
}

test('the race redraws the page only when a horse overtakes another, and ends as it is paid', async () => {
  const hands = drawBlind()
  useBets.setState({ offset: 0 })
  const order = [4, 2, 0, 1, 5, 3]
  const table = race({
    phase: 'running',
    runStartedAt: wallTime(),
    result: { seed: 77, order },
  })
  let redraws = 0
  const page = await render(
    <Profiler id="race" onRender={() => redraws++}>
      <HorseTrack table={table} />
    </Profiler>,
  )
  const places = () => [...page.querySelectorAll('.race-standings .cut')].map((name) => name.textContent)
  await act(() => hands.play(500))
  redraws = 0
  let changes = 0
  let before = places().join()
  for (let ms = 0; ms < 19_000; ms += 100) {
    await act(() => hands.play(100))
    if (places().join() !== before) changes++
    before = places().join()
  }
  // One more: they stop galloping behind the line.
  expect(redraws).toBe(changes + 1)
  expect(places()).toEqual(order.map((lane) => HORSES[runners[lane].horse].name))
  await act(() => hands.play(10_000))
  expect(hands.open().loops).toBe(0)
})

test('a race still open from the last visit has the odds of now', async () => {
  enter()
  const odds = { vencedor: 3.5, place: 2 }
  const info = { runners: runners.map((runner) => ({ ...runner, odds })), exata: [] }
  answer({ 'GET /bets/horses/vale': () => race({ round: 2, info, serverNow: 2000 }) })
  useBets.setState({ horses: race({}) })
  const page = await render(<HorseLobby />)
  expect(page.textContent).toContain('3,50x')
  expect(page.textContent).not.toContain('9,20x')
})

test('tapping Enter after the start takes no chip back', async () => {
  vi.useFakeTimers()
  enter()
  const bets = [{ spot: 'vencedor:0', amount: 5 }]
  const mine = { userId: ana.id, name: 'Ana', color: 0, bets, total: 5, payout: null, ready: false }
  useBets.setState({ horses: race({ phase: 'betting', players: [mine] }) })
  let begin = () => {}
  answer({
    'POST /bets/horses/vale/ready': () =>
      new Promise(
        (done) => (begin = () => done(race({ players: [{ ...mine, ready: true }], serverNow: 2000 }))),
      ),
  })
  const Table = () => <HorseRaceTable table={useBets(({ horses }) => horses!)} />
  const page = await render(<Table />)
  const start = page.querySelector<HTMLElement>('.play-go')!
  start.focus()
  await act(async () => start.click())
  // Browsers take the focus from what is disabled. Here only an enabled button loses it.
  start.removeAttribute('disabled')
  start.blur()
  start.setAttribute('disabled', '')
  await act(async () => begin())
  await act(() => vi.advanceTimersByTimeAsync(100))
  expect(document.activeElement!.closest('button')).toBeNull()
})
