import { expect, onTestFinished, test } from 'vitest'
import { layDialog, press, render, settle } from '../../../../test/dom.tsx'
import { Stage } from '../play/stage.tsx'
import { focusBack, isKeyFor, settle as settleIn } from './keyboard.ts'
import { Popover } from './popover.tsx'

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

// A click on nothing there would take the keyboard from a game or a text.
test('what has the keyboard for something gone takes it only that once', async () => {
  const page = document.body.appendChild(document.createElement('main'))
  onTestFinished(() => page.remove())
  page.innerHTML = '<textarea></textarea><button></button>'
  const [text, button] = page.querySelectorAll<HTMLElement>('textarea, button')
  text!.focus()
  text!.blur()
  text!.remove()
  await settle()
  expect(document.activeElement).toBe(page)
  button!.focus()
  expect(page.hasAttribute('tabindex')).toBe(false)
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
      <Stage mood="studio">
        <div role="dialog">
          <button>Voltar ao jogo</button>
        </div>
      </Stage>
    </>,
  )
  const [text, button, inMenu] = page.querySelectorAll<HTMLElement>('textarea, button')
  text!.focus()
  const send = (name: string) => button!.dispatchEvent(new MouseEvent(name, { bubbles: true }))
  // As a browser does it, which begins no drag if the focus goes elsewhere meanwhile.
  send('mousedown')
  button!.focus()
  expect(document.activeElement).toBe(button)
  send('mouseup')
  expect(document.activeElement).toBe(text)
  button!.focus()
  expect(document.activeElement).toBe(button)

  // But a game's menu leads into the game.
  text!.focus()
  send('mousedown')
  inMenu!.focus()
  send('mouseup')
  expect(document.activeElement).toBe(inMenu)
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
  ['a', 'select', {}, false],
])('after a click elsewhere, %j on a %s with %j goes to the text: %s', async (key, name, keys, isMeant) => {
  const page = await render(
    <>
      <textarea />
      <input readOnly />
      <p tabIndex={-1} />
      <button />
      <select />
    </>,
  )
  for (const place of ['textarea', 'input', name]) page.querySelector<HTMLElement>(place)!.focus()
  await press(key, keys)
  expect(document.activeElement?.localName).toBe(isMeant ? 'textarea' : name)
})

test('what one writes goes to the text of the place that has the keyboard, or nowhere', async () => {
  const page = await render(
    <>
      <Stage mood="studio">
        <input />
        <p tabIndex={-1} />
      </Stage>
      <textarea />
      <p tabIndex={-1} />
    </>,
  )
  const [guess, inGame, chat, beside] = page.querySelectorAll<HTMLElement>('input, p, textarea')
  for (const field of [guess, chat]) field!.focus()
  for (const [clicked, text] of [
    [inGame, guess],
    [beside, chat],
  ]) {
    clicked!.focus()
    await press('a')
    expect(document.activeElement).toBe(text)
    // A click on nothing.
    text!.blur()
    await press('a')
    expect(document.activeElement).toBe(text)
  }
  const closeMenu = layDialog(page.querySelector('section')!)
  for (const [clicked, text] of [
    [inGame, inGame],
    [beside, chat],
  ]) {
    clicked!.focus()
    await press('a')
    expect(document.activeElement).toBe(text)
  }
  closeMenu()
})

test("when one's turn in a game disables the field one wrote in, the keyboard stays in the game", async () => {
  const page = await render(
    <>
      <textarea />
      <Stage mood="studio">
        <input />
      </Stage>
    </>,
  )
  const guess = page.querySelector('input')!
  for (const field of [page.querySelector('textarea')!, guess]) field.focus()
  // As a browser does it.
  guess.blur()
  guess.disabled = true
  settleIn(guess)
  focusBack()
  expect(document.activeElement).toBe(guess.parentElement)
})

// Whoever has moved a slider or set a tick goes on playing and walking.
test.each([
  ['textarea', 'KeyW', false],
  ['[type=range]', 'ArrowLeft', false],
  ['[type=range]', 'KeyW', true],
  ['[role=separator]', 'ArrowLeft', false],
  ['[type=checkbox]', 'KeyW', true],
  ['button', 'Enter', false],
  ['button', 'KeyW', true],
  ['[role=dialog]', 'KeyW', false],
  ['main', 'KeyW', false],
  ['section', 'Space', true],
])('with the focus on a %s of a game, %s is a move: %s', async (focused, code, isMove) => {
  const page = await render(
    <>
      <Stage mood="studio">
        <textarea />
        <input type="range" />
        <div role="separator" tabIndex={0} />
        <input type="checkbox" />
        <button />
        <div role="dialog" tabIndex={-1} />
      </Stage>
      <main tabIndex={-1} />
    </>,
  )
  page.querySelector<HTMLElement>(focused)!.focus()
  expect(isKeyFor(page.querySelector('section'), new KeyboardEvent('keydown', { code }))).toBe(isMove)
})

test('what only shows something beside a game leaves it the keys', async () => {
  const page = await render(<Stage mood="studio" />)
  const game = page.querySelector('section')!
  await render(
    <Popover anchor={page} focus={false} onClose={() => {}}>
      32 ms
    </Popover>,
  )
  expect(isKeyFor(game, new KeyboardEvent('keydown', { code: 'KeyW' }))).toBe(true)
})
