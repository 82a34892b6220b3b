import { expect, test, vi } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import './cut-text.ts'

test('a cut text is its own hint while the mouse is on it, unless a hint says it already', async () => {
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(50)
  vi.spyOn(HTMLElement.prototype, 'scrollWidth', 'get').mockImplementation(function (this: HTMLElement) {
    return this.textContent.length * 10
  })
  const cut = { textOverflow: 'ellipsis' }
  const page = await render(
    <>
      <b style={cut}>
        <i>Ana Nascimento</i>
      </b>
      <b style={cut}>Bia</b>
      <p title="Conversar com Caio Ávila">
        <b style={cut}>Caio Ávila</b>
      </p>
      <b>Dora Albuquerque</b>
    </>,
  )
  const titles = [...page.querySelectorAll('b')].map((name) => {
    ;(name.firstElementChild ?? name).dispatchEvent(new Event('pointerover', { bubbles: true }))
    return name.title
  })
  expect(titles).toEqual(['Ana Nascimento', '', '', ''])
  expect(page.querySelectorAll('b[title]')).toHaveLength(0)
})
