import { expect, onTestFinished, test } from 'vitest'
import { press, render, settle } from '../../../../test/dom.tsx'
import { Stage } from '../play/stage.tsx'
import { focusBack } from './lost-focus.ts'

test.each([
  ['a row', '#second', 'third'],
  ['the last row', '#third', 'second'],
  ['a button', '#second button', 'second'],
])('when %s goes, the keyboard stays there, on nothing that Enter presses', async (_, gone, next) => {
  const list = document.body.appendChild(document.createElement('ul'))
  onTestFinished(() => list.remove())
  for (const id of ['first', 'second', 'third'])
    list.innerHTML += `<li id=${id} tabindex=-1><button>Vender</button></li>`
  const element = list.querySelector<HTMLElement>(gone)!
  element.focus()
  // As a browser does it when the element goes.
  element.blur()
  element.remove()
  await settle()
  expect(document.activeElement?.id).toBe(next)
})

test('after a dialog the keyboard is back at what opened it, however many stops the dialog had', () => {
  const page = document.body.appendChild(document.createElement('main'))
  onTestFinished(() => page.remove())
  page.innerHTML = `<button>Loja</button><div role=dialog>${'<button></button>'.repeat(200)}</div>`
  for (const stop of page.querySelectorAll('button')) stop.focus()
  const last = document.activeElement as HTMLElement
  last.blur()
  last.parentElement!.remove()
  focusBack()
  expect(document.activeElement?.textContent).toBe('Loja')
})

test('whoever presses a button while writing goes on writing, and on in what that opens', async () => {
  const page = await render(
    <>
      <textarea />
      <button>Emoji</button>
    </>,
  )
  const [text, button] = page.querySelectorAll<HTMLElement>('textarea, button')
  text!.focus()
  const send = (name: string) => button!.dispatchEvent(new MouseEvent(name, { bubbles: true }))
  // As a browser does it.
  send('mousedown')
  button!.focus()
  expect(document.activeElement).toBe(text)
  send('mouseup')
  button!.focus()
  expect(document.activeElement).toBe(button)
})

test.each([
  ['a', 'p', {}, true],
  ['Dead', 'p', {}, true],
  [' ', 'p', {}, true],
  ['Backspace', 'p', {}, true],
  ['@', 'p', { ctrlKey: true, altKey: true, modifierAltGraph: true }, true],
  ['v', 'p', { ctrlKey: true }, true],
  ['c', 'p', { ctrlKey: true }, false],
  ['ArrowUp', 'p', {}, false],
  ['a', 'button', {}, true],
  [' ', 'button', {}, false],
  ['a', 'canvas', {}, false],
  ['a', 'select', {}, false],
])('after a click elsewhere, %j on a %s with %j goes to the text: %s', async (key, name, keys, isMeant) => {
  const page = await render(
    <>
      <textarea />
      <input readOnly />
      <p tabIndex={-1} />
      <button />
      <canvas tabIndex={-1} />
      <select />
    </>,
  )
  for (const place of ['textarea', 'input', name]) page.querySelector<HTMLElement>(place)!.focus()
  await press(key, keys)
  expect(document.activeElement?.localName).toBe(isMeant ? 'textarea' : name)
})

test('while a game runs, what one writes goes to its own text or nowhere', async () => {
  const page = await render(
    <>
      <Stage>
        <input />
      </Stage>
      <textarea />
    </>,
  )
  const [guess, chat] = page.querySelectorAll<HTMLElement>('input, textarea')
  chat!.focus()
  chat!.blur()
  await press('a')
  expect(document.activeElement).toBe(document.body)
  guess!.focus()
  chat!.focus()
  chat!.blur()
  await press('a')
  expect(document.activeElement).toBe(guess)
})
