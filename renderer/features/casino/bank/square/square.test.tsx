import { act, Profiler } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { usePet } from '#features/pet/index.ts'
import type { BankRoom } from '#shared/casino/bank.ts'
import { click, press, render } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testWalker } from '../../../../../test/world.ts'
import { useBank } from '../store.ts'
import { BankSquare } from './bank-square.tsx'

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(500)
  enter()
  usePet.setState({ pet: testPet() })
})

async function openSquare(mine = {}, more: Partial<BankRoom> = {}) {
  let walker = testWalker({ y: 250, ty: 250, ...mine })
  const room = () => structuredClone({ walkers: [walker], now: wallTime() + AHEAD_MS, ...more })
  const asked = answer({
    'POST /bank/enter': room,
    'POST /bank/move': ({ x, y, from }) => {
      walker = testWalker({ ...from, tx: x, ty: y, since: wallTime() + AHEAD_MS })
      return room()
    },
    'GET /bank/auction': () => ({ listings: [] }),
  })
  const commits = vi.fn()
  const host = await render(
    <Profiler id="square" onRender={commits}>
      <BankSquare onLeave={() => {}} />
    </Profiler>,
  )
  await pass(100)
  return { asked, commits, host }
}

test('a pet that walks straight is moved without React', async () => {
  const { asked, commits, host } = await openSquare({ x: 40, tx: 40 })
  const placeOf = () => host.querySelector<HTMLElement>('.bank-walker')!.style.translate
  await press('d', { code: 'KeyD' })
  await pass(500)
  const start = placeOf()
  commits.mockClear()
  await pass(4000)
  expect(placeOf()).not.toBe(start)
  expect(commits).not.toHaveBeenCalled()
  expect(asked.filter((what) => what === 'POST /bank/move')).toHaveLength(1)
  act(() => void dispatchEvent(new Event('blur')))
  await pass(100)
})

test.each([
  [315, 206, true],
  [314.9, 206, false],
])('the auctioneer hears who stands at (%d, %d): %s', async (x, y, isHeard) => {
  const { host } = await openSquare({ x, tx: x, y, ty: y })
  await click('Falar com a leiloeira')
  await pass(100)
  expect(useBank.getState().auctionOpen).toBe(isHeard)
  expect(host.textContent!.includes('Muito longe')).toBe(!isHeard)
})

test('a crisis shows on the wall, in the head and on the banker', async () => {
  const { host } = await openSquare({}, { crisis: true, vault: 0 })
  for (const text of ['CRISE: PREÇOS +20%', 'ESTAMOS FALINDO!', 'FECHADO'])
    expect(host.textContent).toContain(text)
  vi.spyOn(Math, 'random').mockReturnValue(0)
  await click('Falar com o dono do banco')
  expect(host.textContent).toContain('SOCORRO!')
  await pass(4300)
  expect(host.textContent).not.toContain('SOCORRO!')
})
