import { expect, test, vi } from 'vitest'
import { act } from 'react'
import { render } from '../../../../test/dom.tsx'
import { LongList } from './long-list.tsx'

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
