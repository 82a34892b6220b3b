import { act, type ReactNode, useEffect, useState } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { click, clickOn, press, render, settle } from '../../../../test/dom.tsx'
import { createStore } from '../../state/store.ts'
import { ContextMenu } from '../layers/context-menu.tsx'
import { layerRoot } from '../layers/layer-root.ts'
import { registerDialog, registerLazyDialog } from './dialogs.ts'
import { FailsAlone } from './fails-alone.tsx'
import { ModalHost } from './modal-host.tsx'
import { Modal } from './modal.tsx'
import { Popover } from '../layers/popover.tsx'
import { openModal, useUi } from '../store.ts'
import { ToastStack } from '../layers/toast-stack.tsx'

const ui = () => useUi.getState()
const pointer = (target: Element, detail = 1) =>
  act(async () => void target.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, detail })))
const headings = () => [...document.querySelectorAll('.modal h2')].map((heading) => heading.textContent)
const ask = (title: string, onConfirm = async () => {}) =>
  openModal({ kind: 'confirm', title, body: 'Certeza?', confirmLabel: 'Sim', onConfirm })

registerDialog('profile', ({ userId }) => {
  const [first] = useState(userId)
  return (
    <Modal title={`Perfil ${first}`}>
      <input />
    </Modal>
  )
})

beforeEach(async () => {
  ui().closeAllModals()
  ui().hideContextMenu()
  for (const { id } of ui().toasts) ui().dismissToast(id)
  await render(
    <>
      <button id="opener" type="button">
        Abrir
      </button>
      <ModalHost />
      <ContextMenu />
      <ToastStack />
    </>,
  )
  document.getElementById('opener')!.focus()
})

test('Escape closes the top dialog only, and the focus goes back step by step', async () => {
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  const field = document.activeElement
  expect(field?.tagName).toBe('INPUT')
  await act(async () => ask('Bloquear'))
  expect(document.activeElement?.textContent).toBe('Cancelar')
  await press('Escape')
  await press('Escape', { repeat: true })
  expect(headings()).toEqual(['Perfil 1'])
  expect(document.activeElement).toBe(field)
  await press('Escape')
  expect(headings()).toEqual([])
  expect(document.activeElement?.id).toBe('opener')
})

test('a dialog that opens together with the one around it lies over it, and closes first', async () => {
  function Around({ title, children }: { title: string; children?: ReactNode }) {
    const [isOpen, setOpen] = useState(true)
    return (
      isOpen && (
        <Modal title={title} onClose={() => setOpen(false)}>
          {children}
        </Modal>
      )
    )
  }
  await render(
    <Around title="Mascote">
      <Around title="Mercado">
        <Around title="Oferta" />
      </Around>
    </Around>,
  )
  expect(headings()).toEqual(['Mascote', 'Mercado', 'Oferta'])
  await press('Escape')
  expect(headings()).toEqual(['Mascote', 'Mercado'])
})

test('a held Enter presses a button once, and nothing behind the dialog that it has closed', async () => {
  await act(async () => ask('Bloquear'))
  const isTaken = async (repeat: boolean) => (await press('Enter', { repeat })).defaultPrevented
  expect([await isTaken(false), await isTaken(true)]).toEqual([false, true])
  await act(async () => ui().closeAllModals())
  const opener = document.activeElement!
  expect(opener.id).toBe('opener')
  // What is no real button looks at the keys itself.
  const pressed = vi.fn()
  opener.addEventListener('keydown', pressed)
  expect([await isTaken(true), await isTaken(false)]).toEqual([true, false])
  expect(pressed).toHaveBeenCalledOnce()
})

test('clicks that go on where a dialog has opened press nothing in it, whatever stands there; later ones do', async () => {
  await clickOn(document.getElementById('opener')!, 1)
  const play = vi.fn()
  await render(
    <Modal title="Tiro ao alvo">
      <button onClick={play}>Abrir</button>
    </Modal>,
  )
  const shoot = document.querySelector('.modal-body button')!
  for (const [detail, at] of [
    [2, 400],
    [3, 800],
    [1, 900],
    [2, 900],
  ] as const)
    await clickOn(shoot, detail, at)
  expect(play).toHaveBeenCalledTimes(2)
})

test('Tab stays in a dialog, also from a text that took the focus', async () => {
  await render(
    <Modal title="Regras">
      <input />
      <h3 tabIndex={-1}>Fim</h3>
    </Modal>,
  )
  const [closing, field, end] = document.querySelectorAll<HTMLElement>('.modal :is(button, input, h3)')
  /** Where Tab leads; null where the browser finds the way by itself. */
  const tab = async (from: Element | undefined, shiftKey = false) => {
    ;(from as HTMLElement).focus()
    return (await press('Tab', { shiftKey })).defaultPrevented ? document.activeElement : null
  }
  expect(await tab(end)).toBe(closing)
  expect(await tab(end, true)).toBeNull()
  expect(await tab(closing)).toBeNull()
  expect(await tab(closing, true)).toBe(field)
  expect(await tab(document.querySelector('.modal')!, true)).toBe(field)
})

test('closed all at once, the focus still goes back to where the first was opened', async () => {
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  await act(async () => ask('Bloquear'))
  await act(async () => ui().closeAllModals())
  expect(document.activeElement?.id).toBe('opener')
})

test('a dialog that was opened from a question that is gone hands the keyboard to no button of the page', async () => {
  const question = layerRoot().appendChild(document.createElement('button'))
  question.focus()
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  question.remove()
  await press('Escape')
  expect(document.activeElement).toBe(document.body)
})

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

test('what comes by itself takes no half-written sentence, but what the user opens takes the keyboard', async () => {
  const field = (await render(<input />)).querySelector('input')!
  field.focus()
  for (const [key, taken] of [
    ['a', false],
    ['Enter', true],
  ] as const) {
    await press(key)
    await render(<Modal mood="pet" label="Achado" />)
    expect([key, document.activeElement !== field]).toEqual([key, taken])
  }
})

test('a press on the backdrop closes, one inside or on a toast does not', async () => {
  await act(async () => {
    ask('Sair')
    ui().toast('Salvo')
  })
  await pointer(document.querySelector('.modal p')!)
  await pointer(document.querySelector('.toast')!)
  // Half of the double click that opened it.
  await pointer(document.querySelector('.backdrop')!, 2)
  expect(headings()).toEqual(['Sair'])
  await pointer(document.querySelector('.backdrop')!)
  expect(headings()).toEqual([])
})

test('a double click beside a dialog does not press below it what had opened it', async () => {
  const opener = document.getElementById('opener')!
  const open = vi.fn(() => ask('Sair'))
  opener.addEventListener('click', open)
  await clickOn(opener, 1)
  // This half has no click: what was pressed is gone.
  await pointer(document.querySelector('.backdrop')!)
  await clickOn(opener, 2, 400)
  expect(open).toHaveBeenCalledOnce()
})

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
  const host = document.getElementById('opener')!.parentElement!.appendChild(document.createElement('div'))
  onTestFinished(() => host.remove())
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

test('a finger presses what it went down on, not what has come up under it', () => {
  const host = document.getElementById('opener')!.parentElement!.appendChild(document.createElement('div'))
  onTestFinished(() => host.remove())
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
])('of %s the second, come under the mouse %i ms before a press, counts it as %i', (html, wait, times) => {
  const host = document.getElementById('opener')!.parentElement!.appendChild(document.createElement('div'))
  onTestFinished(() => host.remove())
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
})

test('the double click that opens a menu leaves it open, one beside it presses nothing below', async () => {
  const opener = document.getElementById('opener')!
  opener.addEventListener('click', () => ui().showContextMenu(5, 5, [], true))
  await clickOn(opener, 1)
  for (const [at, isOpen] of [
    [200, true],
    [900, false],
  ] as const) {
    const press = new PointerEvent('pointerdown', { bubbles: true })
    Object.defineProperty(press, 'timeStamp', { value: at })
    await act(async () => void document.querySelector('.context-menu-cover')!.dispatchEvent(press))
    expect(ui().contextMenu !== null).toBe(isOpen)
  }
  await clickOn(opener, 2, 1000)
  expect(ui().contextMenu).toBeNull()
})

test('the long press that opens a menu leaves it open', async () => {
  await act(async () => ui().showContextMenu(5, 5, []))
  const end = new PointerEvent('contextmenu', { bubbles: true, pointerType: 'touch' })
  await act(async () => void document.querySelector('.context-menu-cover')!.dispatchEvent(end))
  expect(ui().contextMenu).not.toBeNull()
})

test('a toast that comes over a pressed button lets presses through until the mouse moves', async () => {
  const mouse = (type: string, clientX: number, target: EventTarget = document.getElementById('opener')!) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'mouse', clientX }))
  const passes = () => document.querySelector('.toast-stack')!.hasAttribute('data-passes')
  await act(async () => ui().toast('Comprado'))
  mouse('pointerdown', 100)
  mouse('pointermove', 102)
  expect(passes()).toBe(true)
  mouse('pointermove', 140)
  expect(passes()).toBe(false)
  mouse('pointerdown', 140, document.querySelector('.toast')!)
  expect(passes()).toBe(false)
  // The press has opened a frame, which the mouse moves in.
  mouse('pointerdown', 140)
  dispatchEvent(new Event('blur'))
  expect(passes()).toBe(false)
})

test('a picker over a dialog closes first', async () => {
  const close = vi.fn()
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  const anchor = document.activeElement!
  await render(
    <Popover anchor={anchor} onClose={close}>
      <input />
    </Popover>,
  )
  await pointer(anchor)
  expect(close).not.toHaveBeenCalled()
  await pointer(document.querySelector('.backdrop')!)
  await press('Escape')
  expect(close).toHaveBeenCalledTimes(2)
  expect(headings()).toEqual(['Perfil 1'])
})

test('a press that closes a picker takes the keyboard from no half-written text, unless it lands in another field', async () => {
  const page = await render(
    <>
      <textarea />
      <p>Conversa</p>
      <input />
    </>,
  )
  page.querySelector('textarea')!.focus()
  await render(
    <Popover anchor={document.getElementById('opener')!} onClose={vi.fn()}>
      <button>Emoji</button>
    </Popover>,
  )
  const keepsFocus = (name: string) =>
    !page.querySelector(name)!.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }))
  expect(['p', 'input'].map(keepsFocus)).toEqual([true, false])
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

test('another dialog of the same kind in the same step starts afresh', async () => {
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  await act(async () => {
    ui().closeModal()
    openModal({ kind: 'profile', userId: '2' })
  })
  expect(headings()).toEqual(['Perfil 2'])
})

test('a failed confirmation stays with the reason; a success closes itself and nothing else', async () => {
  let fails = true
  const remove = vi.fn(async () => {
    if (fails) throw new Error('Sem permissão')
    openModal({ kind: 'profile', userId: '3' })
  })
  await act(async () => ask('Excluir', remove))
  await click('Sim')
  expect(document.querySelector('.modal .error')?.textContent).toBe('Sem permissão')
  fails = false
  await click('Sim')
  expect(headings()).toEqual(['Perfil 3'])
})

test('who left a running confirmation hears of its failure', async () => {
  let fail = (_error: Error) => {}
  await act(async () => ask('Excluir', () => new Promise((_, reject) => (fail = reject))))
  await click('Sim')
  await press('Escape')
  await act(async () => fail(new Error('Sem permissão')))
  expect(ui().toasts).toMatchObject([{ kind: 'error', text: 'Sem permissão' }])
})

test('a dialog that fails or is not there yet can be closed', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  registerDialog('welcome', () => {
    throw new Error('sem nome')
  })
  registerLazyDialog('clip', () => new Promise(() => {}))
  await act(async () => {
    openModal({ kind: 'welcome' })
    openModal({ kind: 'clip' })
  })
  expect(document.querySelectorAll('.modal')).toHaveLength(2)
  await press('Escape')
  expect(document.querySelector('.modal')?.textContent).toContain('Algo deu errado em janela')
  await press('Escape')
  expect(ui().modals).toEqual([])
})

test('what failed alone and was put away comes back by itself, and says when it fails anew', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.useFakeTimers()
  const state = createStore(() => ({ isBroken: true }))
  function Battle() {
    const isBroken = state((held) => held.isBroken)
    useEffect(() => {
      if (isBroken) throw new Error('quebrado')
    }, [isBroken])
    return 'batalha'
  }
  const wait = () => act(async () => void vi.advanceTimersByTime(60_000))
  const dialog = () => document.querySelector('.modal')?.textContent
  const page = await render(
    <FailsAlone label="batalha">
      <Battle />
    </FailsAlone>,
  )
  expect(dialog()).toContain('Algo deu errado em batalha')
  await press('Escape')
  await wait()
  expect([dialog(), page.textContent]).toEqual([undefined, ''])
  state.setState({ isBroken: false })
  await wait()
  await wait()
  expect(page.textContent).toBe('batalha')
  await act(async () => state.setState({ isBroken: true }))
  expect(dialog()).toContain('Algo deu errado em batalha')
})

test('a menu runs its command after closing and tells of its failure, and runs none when disabled or dismissed', async () => {
  const run = vi.fn(() => expect(ui().contextMenu).toBeNull())
  const slide = vi.fn()
  const open = () =>
    act(async () =>
      ui().showContextMenu(5, 5, [
        { label: 'Perfil', onClick: run },
        { label: 'Expulsar', onClick: run, disabled: true },
        { label: 'Volume', slider: { value: 3, min: 0, max: 9, step: 1, onChange: slide } },
      ]),
    )
  document.body.dispatchEvent(new Event('pointerdown'))
  await open()
  expect(document.activeElement?.className).toBe('context-menu')
  await click('Expulsar')
  expect(ui().contextMenu).not.toBeNull()
  await press('Escape')
  await open()
  await act(async () => window.dispatchEvent(new Event('blur')))
  expect(ui().contextMenu).toBeNull()
  expect(run).not.toHaveBeenCalled()
  await open()
  expect(document.activeElement?.textContent).toBe('Perfil')
  await click('Perfil')
  expect(run).toHaveBeenCalledTimes(1)
  expect(document.activeElement?.id).toBe('opener')

  vi.spyOn(console, 'error').mockImplementation(() => {})
  const failures = [
    new TypeError('Failed to fetch dynamically imported module: app://x'),
    new Error('Unable to preload CSS for ./x.css'),
  ]
  for (const failure of failures) {
    useUi.setState({ toasts: [] })
    const onClick = () => Promise.reject(failure)
    await act(async () => ui().showContextMenu(5, 5, [{ label: 'Batalhar', onClick }]))
    await click('Batalhar')
    expect(ui().toasts).toMatchObject([{ text: 'Esta parte do programa não pôde ser carregada.' }])
  }
})

test('a link names its host and opens outside', async () => {
  const openExternal = vi.fn(async () => {})
  vi.stubGlobal('talvio', { openExternal })
  for (const [url, host] of [
    ['https://exemplo.com:8080/a?b', 'exemplo.com:8080'],
    ['isto não é endereço', 'isto não é endereço'],
  ] as const) {
    await act(async () => openModal({ kind: 'linkWarning', url }))
    expect(document.querySelector('.modal b')?.textContent).toBe(host)
    await click('Abrir no navegador')
    expect(openExternal).toHaveBeenLastCalledWith(url)
  }
  expect(ui().modals).toEqual([])
})
