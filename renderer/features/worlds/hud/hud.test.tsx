import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { frameTime } from '#core/graphics/frames.ts'
import { useBattle } from '#features/pet/index.ts'
import { buttons, click, press, render, settle, toasts, type } from '../../../../test/dom.tsx'
import { testProfile } from '../../../../test/battle-profile.ts'
import { testFarm } from '../../../../test/farm.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import * as farm from '../stores/farm-actions.ts'
import { useFarm } from '../stores/farm.ts'
import { formatRemaining } from './remaining.ts'
import { FarmStatsCard } from './stats-card.tsx'
import { FarmTestMenu } from './test-menu.tsx'
import { FarmToolbar } from './tool-bar.tsx'
import { FarmWallet } from './wallet.tsx'

beforeEach(() => {
  enter()
  useFarm.setState({ vis: null, ui: null, sel: 0 })
  farm.put(testFarm())
})

test.each([
  [7200, '2 h'],
  [7170, '1 h'],
  [3599, '60 min'],
  [59, '1 min'],
  [11_600, '3 h 14 min'],
])('%i seconds are %s', (seconds, text) => {
  expect(formatRemaining(seconds)).toBe(text)
})

test('the tool bar takes a tool in hand and puts it away again', async () => {
  await render(<FarmToolbar />)
  const hoe = 'Enxada de madeira: Ara a terra do campo'
  const inHand = () => buttons('.item-slot[aria-pressed=true]')
  expect(inHand()).toEqual([hoe])
  await click(hoe)
  expect([inHand(), localStorage['kiv.fm.s']]).toEqual([[], '-1'])
  await click(hoe)
  expect(inHand()).toEqual([hoe])
})

test('a guest sees neither the Espigas of the host nor their own', async () => {
  const wallet = await render(<FarmWallet />)
  expect(wallet.textContent).toBe('200')
  await act(async () => useFarm.setState({ vis: '2' }))
  expect(wallet.textContent).toBe('0')
})

test('C eats, but not behind a panel', async () => {
  const eat = vi.fn(() => testFarm())
  answer({ 'POST /farm/@me/eat': eat })
  farm.put(testFarm({ energy: 10, bag: [{ id: 'p_salada', n: 2 }] }))
  const card = await render(<FarmStatsCard />)
  expect(card.querySelector('.farm-snack')?.textContent).toBe('2')
  act(() => farm.open('bag'))
  await press('c', { code: 'KeyC' })
  expect(eat).not.toHaveBeenCalled()
  act(() => farm.open(null))
  await press('c', { code: 'KeyC' })
  await settle()
  expect([eat.mock.calls.length, card.querySelector('.farm-snack')]).toEqual([1, null])
})

test('the pet shows the last of its life, and a stroke of work asks for it no more than now and then', async () => {
  useBattle.setState({ profile: testProfile({ hpPct: 0.4, maxHp: 120 }) })
  const now = frameTime()
  vi.useFakeTimers({ toFake: ['performance'] })
  vi.advanceTimersByTime(now + 60_000)
  const asked = answer({
    'GET /battle/@me': () => {
      throw new Error('Sem conexão')
    },
  })
  const card = await render(<FarmStatsCard />)
  expect(card.querySelector('.need-value')?.textContent).toBe('1/120')
  for (let xp = 1; xp < 5; xp++) await act(async () => farm.put(testFarm({ xp })))
  expect([asked, toasts()]).toEqual([['GET /battle/@me'], []])
  vi.advanceTimersByTime(60_000)
  await act(async () => farm.put(testFarm({ xp: 9 })))
  expect(asked).toHaveLength(2)
})

test('the test menu sets a level that exists, and tells only what was done', async () => {
  const wish = vi.fn((_body: unknown): unknown => testFarm())
  answer({ 'POST /dev/farm': wish })
  await render(<FarmTestMenu />)
  await click('Teste')
  const level = document.querySelector('.farm-test input')!
  for (const text of ['', '0', '99', '2.6']) {
    await type(level, text)
    await click('Pôr')
    await settle()
  }
  const done = ['Nível 1 de fazendeiro', 'Nível 35 de fazendeiro', 'Nível 3 de fazendeiro']
  expect(toasts()).toEqual(done)
  wish.mockReturnValue({ err: 'Aqui não' })
  await click('Passar um dia')
  await settle()
  expect([wish.mock.lastCall?.[0], toasts().at(-1)]).toEqual([{ day: true }, 'Aqui não'])
})
