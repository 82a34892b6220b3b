import { expect, test, vi } from 'vitest'
import { act } from 'react'
import { render } from '../../../../test/dom.tsx'
import { Growing, LongList } from './long-list.tsx'

test('a long list begins with its first rows and is whole as soon as there is time', async () => {
  let whenIdle = () => {}
  vi.stubGlobal('requestIdleCallback', (work: () => void) => void (whenIdle = work))
  const names = Array.from({ length: 1000 }, (_, at) => `${at}`)
  const page = await render(
    <LongList items={names} rowHeight={10}>
      {(name) => <p key={name}>{name}</p>}
    </LongList>,
  )
  const shown = () => [...page.querySelectorAll('p')].map(({ textContent }) => textContent)
  expect(shown()).toEqual(names.slice(0, shown().length))
  expect(shown().length).toBeLessThan(100)
  await act(async () => whenIdle())
  expect(shown()).toEqual(names)
})

test('a growing list takes one block more whenever there is time, and draws what is there no second time', async () => {
  let whenIdle = () => {}
  vi.stubGlobal('requestIdleCallback', (work: () => void) => void (whenIdle = work))
  const items = Array.from({ length: 100 }, (_, at) => at)
  const draw = vi.fn((at: number) => <li key={at}>{at}</li>)
  const page = await render(<Growing items={items}>{draw}</Growing>)
  const counts = [page.childElementCount]
  for (let times = 0; times < 3; times++) {
    await act(async () => whenIdle())
    counts.push(page.childElementCount)
  }
  expect([counts, draw.mock.calls.length]).toEqual([[40, 80, 100, 100], 100])
})
