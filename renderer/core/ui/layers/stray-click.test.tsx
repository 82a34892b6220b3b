import { expect, onTestFinished, test, vi } from 'vitest'
import { clickOn, render } from '../../../../test/dom.tsx'
import { layerRoot } from './layer-root.ts'

test.each([
  ['button', true],
  ['p', false],
])('half of a double click on a %s that ends elsewhere leaves the focus: %s', async (name, leaves) => {
  const clicked = document.body.appendChild(document.createElement(name))
  onTestFinished(() => clicked.remove())
  await clickOn(clicked, 1)
  const press = new MouseEvent('mousedown', { bubbles: true, cancelable: true, detail: 2 })
  Object.defineProperty(press, 'timeStamp', { value: 0 })
  layerRoot().dispatchEvent(press)
  expect(press.defaultPrevented).toBe(leaves)
})

test.each([
  ['<button aria-pressed="false"></button>', 0, [1]],
  ['<button aria-pressed="false" data-quick></button>', 0, [1, 2, 3]],
  ['<label><input type="checkbox"></label>', 0, [1]],
  ['<button>Comprar</button>', 400, [1, 1, 1]],
  ['<button data-asks>Soltar</button>', 400, [1, 2, 3]],
])('three clicks on %s, %i ms apart, are told as %j', async (html, apart, told) => {
  const host = await render(null)
  host.innerHTML = html
  const heard: number[] = []
  host.addEventListener('click', ({ detail }) => heard.push(detail))
  const pressed = host.querySelector('button, input')!
  for (const nth of [0, 1, 2]) {
    await clickOn(pressed, nth + 1, nth * apart)
    if (pressed.matches('[data-asks]')) pressed.textContent = 'Soltar mesmo?'
  }
  expect(heard).toEqual(told)
})

test('a finger presses what it went down on, not what has come up under it', async () => {
  const host = await render(null)
  host.innerHTML = '<button>Bruno</button><button>Fechar conversa</button><p>Menu</p><p>Mensagem</p>'
  const heard: unknown[] = []
  host.addEventListener('click', ({ target }) => heard.push((target as Element).textContent))
  const send = (type: string, at: number) =>
    host.children[at]!.dispatchEvent(new PointerEvent(type, { pointerType: 'touch', bubbles: true }))
  // The last two: a touch that closes a menu over a button, and a long press on a button that opens one.
  for (const [down, click] of [
    [0, 1],
    [1, 1],
    [2, 1],
    [0, 2],
  ] as const) {
    send('pointerdown', down)
    send('click', click)
  }
  // One that closes with the touch.
  send('pointerdown', 2)
  host.children[2]!.remove()
  send('click', 2)
  expect(heard).toEqual(['Bruno', 'Fechar conversa', 'Menu', 'Menu'])
})

test.each([
  ['<button>Ligar</button><button>Ligar</button>', 100, 0],
  ['<button>Ligar</button><button>Ligar</button>', 400, 1],
  ['<button data-row>Sala</button><button data-row>Varanda</button>', 100, 0],
  ['<button>Ligar</button><button>Fechar</button>', 100, 1],
])(
  'of %s the second, come under the mouse %i ms before a press, counts it as %i',
  async (html, wait, times) => {
    const host = await render(null)
    host.innerHTML = html
    const [first, next] = host.querySelectorAll('button')
    const heard = vi.fn()
    next!.addEventListener('click', heard)
    const send = (type: string, target: Element, timeStamp: number) => {
      const event = new PointerEvent(type, { bubbles: true, pointerType: 'mouse', detail: 1 })
      Object.defineProperty(event, 'timeStamp', { value: timeStamp })
      target.dispatchEvent(event)
    }
    // The mouse comes from elsewhere.
    document.body.dispatchEvent(new PointerEvent('pointerover', { clientX: 99, bubbles: true }))
    send('pointerover', first!, 1000)
    first!.getBoundingClientRect = () => new DOMRect(0, 40, 30, 30)
    send('pointerover', next!, 2000)
    send('pointerdown', next!, 2000 + wait)
    send('click', next!, 2000 + wait)
    expect(heard).toHaveBeenCalledTimes(times)
  },
)
