import { expect, test } from 'vitest'
import { isForField } from './typing.ts'

// Whoever has moved a slider or set a tick goes on talking, playing and walking. A call that rings over a game can be
// answered.
test.each([
  ['<textarea>', 'KeyW', true],
  ['<input>', 'ArrowLeft', true],
  ['<input type="range">', 'ArrowLeft', true],
  ['<input type="range">', 'KeyW', false],
  ['<input type="checkbox">', 'KeyW', false],
  ['<input type="color">', 'KeyW', false],
  ['<button>', 'Enter', false],
  ['<div class="layer-root"><button>', 'Enter', true],
  ['<div class="layer-root"><button>', 'KeyW', false],
])('whether %s takes %s: %s', (html, code, isTaken) => {
  const page = document.createElement('div')
  page.innerHTML = html
  let heard: boolean | undefined
  page.addEventListener('keydown', (event) => (heard = isForField(event)))
  page.querySelector(':not(div)')!.dispatchEvent(new KeyboardEvent('keydown', { code, bubbles: true }))
  expect(heard).toBe(isTaken)
})

test('Enter presses a button beside a game that one went to with Tab, until it is clicked', () => {
  const button = document.body.appendChild(document.createElement('button'))
  const key = (code: string) => {
    const event = new KeyboardEvent('keydown', { code, key: code, bubbles: true })
    button.dispatchEvent(event)
    return isForField(event)
  }
  key('Tab')
  button.focus()
  expect([key('Enter'), key('KeyW'), key('Space')]).toEqual([true, false, true])
  button.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  expect(key('Enter')).toBe(false)
  button.remove()
})
