import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { click, render } from '../../../test/dom.tsx'
import { ToolSwing } from './tool-icon.tsx'

test('a swing keeps its side when the pet turns, and reports its end', async () => {
  const onEnd = vi.fn<() => void>()
  function Farmer() {
    const [left, setLeft] = useState(true)
    return (
      <button onClick={() => setLeft(false)}>
        Virar
        <ToolSwing tool="machado" left={left} onEnd={onEnd} />
      </button>
    )
  }
  const swing = (await render(<Farmer />)).querySelector('.fm-swing')!
  await click('Virar')
  expect(swing.className).toBe('fm-swing is-left')

  swing.dispatchEvent(new Event('animationend', { bubbles: true }))
  expect(onEnd).toHaveBeenCalledOnce()
})
