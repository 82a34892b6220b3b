import { act, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { usePet } from '#features/pet/index.ts'
import { clamp } from '#shared/numbers.ts'
import { feedEntry } from '../../../../test/casino.ts'
import { buttons, click, render, type } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana } from '../../../../test/records.ts'
import { enter } from '../../../../test/signed-in.ts'
import { useBets } from '../store.ts'
import { AmountField } from './amount-field.tsx'
import { BetAmountInput } from './bet-amount-input.tsx'
import { BetFeed } from './bet-feed.tsx'
import { formatChartDay, formatMoveTime, formatOdds, signedAmount } from './formats.ts'

const field = () => document.querySelector('input')!
/** What the game last heard. */
const heard = vi.fn()
const amount = () => heard.mock.lastCall?.[0] ?? 0
beforeEach(() => heard.mockClear())

function Stake({ first }: { first: number }) {
  const [value, setValue] = useState(first)
  const change = (next: number) => {
    setValue(next)
    heard(next)
  }
  return <BetAmountInput value={value} onChange={change} disabled={false} />
}

test.each([
  [500, '12,345', '', 0, ''],
  [500, '1.5', '1.5', 1.5, ''],
  [500, '05', '05', 5, ''],
  [500, '1e9', '19', 19, ''],
  [500, '-5', '5', 5, ''],
  [500, '0', '0', 0, 'Aposte pelo menos 0,10'],
  [500, '0,05', '0,05', 0.05, 'Aposte pelo menos 0,10'],
  [500, '250', '250', 250, 'O máximo por aposta é 200'],
  [120, '150', '150', 150, 'Você só tem 120 fichas'],
  [0, '5', '5', 5, 'Você só tem 0 fichas'],
  [500, '', '', 0, ''],
])('with %d chips, typing "%s" leaves "%s"', async (chips, typed, text, value, error) => {
  usePet.setState({ pet: testPet({ chips }) })
  await render(<Stake first={0} />)
  await type(field(), typed)
  expect([field().value, amount(), document.querySelector('[role=alert]')?.textContent ?? '']).toEqual([
    text,
    value,
    error,
  ])
})

test.each([
  [500, 0, '½', 0.1],
  [500, 0.15, '½', 0.1],
  [500, 150, '2×', 200],
  [4.5, 3, '2×', 4.5],
  [0, 3, '2×', 0.1],
])('with %d chips, a stake of %d and "%s" gives %d', async (chips, first, button, value) => {
  usePet.setState({ pet: testPet({ chips }) })
  await render(<Stake first={first} />)
  await click(button)
  expect(amount()).toBe(value)
})

test('a limited value waits until the typing is done', async () => {
  function CashOut() {
    const [value, setValue] = useState(2)
    const change = (next: number) => {
      setValue(next)
      heard(next)
    }
    return <AmountField label="Sacar" value={value} onChange={change} read={(at) => clamp(at, 1.01, 50)} />
  }
  await render(<CashOut />)
  for (const text of ['1', '10']) await type(field(), text)
  expect([field().value, amount()]).toEqual(['10', 10])
  await type(field(), '')
  expect([field().value, amount()]).toEqual(['', 1.01])
  await act(async () => {
    field().focus()
    field().blur()
  })
  expect(field().value).toBe('1,01')
})

test('the feed shows how the bets of its game ended', async () => {
  enter()
  const entries = [
    feedEntry({ id: '1', status: 'won', payout: 11.75, multiplier: 2.35, userId: ana.id }),
    feedEntry({ id: '2', status: 'push', payout: 5 }),
    feedEntry({ id: '3', status: 'playing', payout: null }),
    feedEntry({ id: '4' }),
    feedEntry({ id: '5', game: 'horses' }),
  ]
  useBets.setState({ feed: entries })
  const page = await render(<BetFeed game="mines" />)
  expect([...page.querySelectorAll('li')].map((row) => row.textContent)).toEqual([
    'Você+6,75 2.35x',
    'Brunoempate',
    'Brunoapostou 5',
    'Bruno−5',
  ])
  expect(buttons()).toEqual([])
})

test('amounts and days are written as people here do', () => {
  expect([signedAmount(12.5), signedAmount(-3), signedAmount(0.001), formatOdds(3.4)]).toEqual([
    '+12,50',
    '−3',
    '0',
    '3,40x',
  ])
  expect(formatChartDay('2026-03-09')).toBe('09 de mar')
  expect(formatMoveTime(Date.UTC(2026, 2, 10, 0, 40))).toBe('09/03, 21:40')
})
