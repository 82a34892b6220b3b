import { act } from 'react'
import { expect, test } from 'vitest'
import { click, render } from '../../../../test/dom.tsx'
import { useRules } from './use-rules.ts'

test('a chosen rule shows at once, and goes back when the server refuses it', async () => {
  let answer = () => {}
  function Lobby() {
    const [{ rounds, seconds }, change] = useRules(
      { rounds: 1, seconds: 60 },
      () => new Promise<void>((done) => (answer = done)),
    )
    return <button onClick={() => change({ rounds: 3 })}>{`${rounds} × ${seconds} s`}</button>
  }
  const page = await render(<Lobby />)
  await click('1 × 60 s')
  expect(page.textContent).toBe('3 × 60 s')
  await act(async () => answer())
  expect(page.textContent).toBe('1 × 60 s')
})
