import { act } from 'react'
import { expect, test } from 'vitest'
import type { BetMove, BetsSummary } from '#shared/casino/records.ts'
import { click, render } from '../../../../test/dom.tsx'
import { answer, enter } from '../../../../test/signed-in.ts'
import { BetsHistoryScreen } from './bets-history-screen.tsx'
import { balanceChart, niceTicks } from './chart.ts'

const days = (...nets: number[]) => nets.map((net, at) => ({ d: `2026-03-${10 + at}`, net }))

test('a single day runs from zero at the left to its end', () => {
  const {
    days: [day],
    zero,
    ticks,
  } = balanceChart(days(-3))
  expect([day.x, day.sum]).toEqual([708, -3])
  expect(day.y).toBeGreaterThan(zero)
  expect(ticks.map(({ value }) => value)).toContain(0)
})

test.each([
  [-1.2, 1.2, [-1, 0, 1]],
  [-60, 160, [0, 100]],
  [0, 0.11, [0, 0.05, 0.1]],
])('between %d and %d the grid has %j', (low, high, ticks) => expect(niceTicks(low, high)).toEqual(ticks))

test('labels never run into the last one', () => {
  const labels = (count: number) =>
    balanceChart(days(...Array(count).fill(1))).days.flatMap(({ hasLabel }, at) => (hasLabel ? [at + 1] : []))
  expect(labels(13)).toEqual([1, 4, 7, 10, 13])
  expect(labels(14)).toEqual([1, 4, 7, 10, 14])
})

const summary: BetsSummary = {
  net: 0,
  rounds: 3,
  won: 1,
  staked: 30,
  returned: 30,
  best: 5,
  worst: -5,
  open: 0,
  bought: 0,
  sold: 0,
  byGame: [],
  daily: [],
}
const move = (id: number): BetMove => ({ id: `${id}`, kind: 'in', game: 'mines', at: id, amount: -5 })
const rows = (page: HTMLElement) => page.querySelectorAll('.score-row').length

test('a movement and a game of a newer version are listed by the names they have', async () => {
  enter()
  const news = { ...move(1), kind: 'bonus', game: 'dominó' }
  const byGame = [{ game: 'dominó', rounds: 1, won: 0, staked: 5, net: -5 }]
  answer({
    'GET /bets/history?days=30': () => ({ ...summary, byGame }),
    'GET /bets/history/moves?days=30': () => ({ moves: [news, move(2)], more: false }),
  })
  const page = await render(<BetsHistoryScreen onBack={() => {}} />)
  expect(rows(page)).toBe(2)
  expect(page.querySelector('.score-row')!.textContent).toContain('Movimentaçãodominó')
})

test('figures that can’t be had are not those of another period', async () => {
  enter()
  let isDown = false
  const give =
    <T,>(value: T) =>
    () => {
      if (isDown) throw new Error('Sem conexão')
      return value
    }
  answer({
    'GET /bets/history?days=30': give(summary),
    'GET /bets/history/moves?days=30': give({ moves: [move(3), move(2)], more: true }),
    // A new one has come in meanwhile.
    'GET /bets/history/moves?days=30&offset=2': give({ moves: [move(2), move(1)], more: false }),
    'GET /bets/history?days=7': give({ ...summary, net: -2 }),
    'GET /bets/history/moves?days=7': give({ moves: [], more: false }),
  })
  const page = await render(<BetsHistoryScreen onBack={() => {}} />)
  expect(page.textContent).toContain('3 rodadas · 33% de acerto')
  expect(page.textContent).toContain('Nada para desenhar neste período.')
  isDown = true
  await click('Ver mais')
  expect([rows(page), page.querySelector('[role=alert]')!.textContent]).toEqual([2, 'Sem conexão'])
  isDown = false
  await click('Ver mais')
  expect(rows(page)).toBe(3)

  isDown = true
  await click('7 dias')
  expect(page.textContent).not.toContain('rodadas')
  expect(page.textContent).not.toContain('Nada por aqui')
  isDown = false
  for (const retry of page.querySelectorAll<HTMLElement>('.empty button'))
    await act(async () => retry.click())
  expect(page.textContent).toContain('Você está no prejuízo')
  expect(page.textContent).toContain('Nada por aqui neste período.')
})
