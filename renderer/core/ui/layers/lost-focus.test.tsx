import { expect, onTestFinished, test } from 'vitest'
import { clickOn, press, render, settle } from '../../../../test/dom.tsx'

test.each([
  ['input', 'm', 'BODY'],
  ['input', 'Enter', 'BUTTON'],
  ['canvas', 'ArrowLeft', 'BODY'],
  ['div data-takes-keys', 'KeyW', 'BODY'],
])('when its %s goes after %s, the keyboard is left to %s', async (name, key, next) => {
  const form = document.body.appendChild(document.createElement('form'))
  onTestFinished(() => form.remove())
  form.innerHTML = `<${name} tabindex="-1"></${name}><button type="button">Sair</button>`
  const field = form.firstElementChild as HTMLElement
  field.focus()
  await press(key)
  // As a browser does it when the element goes.
  field.checkVisibility = () => false
  field.blur()
  field.remove()
  await settle()
  expect(document.activeElement?.tagName).toBe(next)
})

test.each([false, true])(
  'a click beside a text leaves the keyboard there; on what can be dragged: %s',
  async (draggable) => {
    const page = await render(
      <div data-beside-text="">
        <textarea />
        <button draggable={draggable}>Ana</button>
      </div>,
    )
    const [text, button] = page.querySelectorAll<HTMLElement>('textarea, button')
    text!.focus()
    const press = (name: string) =>
      button!.dispatchEvent(new MouseEvent(name, { bubbles: true, cancelable: true }))
    press('pointerdown')
    const mayDrag = press('mousedown')
    expect(mayDrag).toBe(draggable)
    // As a browser does it.
    if (mayDrag) button!.focus()
    await clickOn(button!, 1)
    expect(document.activeElement).toBe(text)
    // Where the click led there is no text.
    text!.checkVisibility = () => false
    text!.blur()
    text!.remove()
    await settle()
    expect(document.activeElement).toBe(document.body)
  },
)
