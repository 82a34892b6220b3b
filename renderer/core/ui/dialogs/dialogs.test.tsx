import { act, type ReactNode, useEffect, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { click, press, render, type } from '../../../../test/dom.tsx'
import { createStore } from '../../state/store.ts'
import { SideTabs } from '../controls/side-tabs.tsx'
import { useDraft } from '../controls/use-draft.ts'
import { ContextMenu } from '../layers/context-menu.tsx'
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

test('closed all at once, the focus still goes back to where the first was opened', async () => {
  await act(async () => openModal({ kind: 'profile', userId: '1' }))
  await act(async () => ask('Bloquear'))
  await act(async () => ui().closeAllModals())
  expect(document.activeElement?.id).toBe('opener')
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

// The next Space, meant for the world behind, would buy there.
test.each([
  ['pointerdown', 'div'],
  ['Tab', 'button'],
])('a shop opened after %s gives the keyboard to a %s', async (last, focused) => {
  if (last === 'Tab') await press(last)
  else document.body.dispatchEvent(new MouseEvent(last, { bubbles: true }))
  await render(
    <Modal mood="village" label="Caixa">
      <button>Comprar</button>
    </Modal>,
  )
  expect(document.activeElement!.localName).toBe(focused)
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

test('what is half written outlives a press beside its dialog, and goes after a question', async () => {
  const Topic = () => {
    const { draft, edit } = useDraft({ topic: '' })
    return <input value={draft.topic} onChange={(event) => edit({ topic: event.currentTarget.value })} />
  }
  registerDialog('channelSettings', () => {
    const [page, setPage] = useState('Tópico')
    return (
      <Modal title="Canal">
        <SideTabs
          tabs={['Tópico', 'Permissões'].map((label) => ({ id: label, label }))}
          value={page}
          onChange={setPage}
        >
          <Topic />
        </SideTabs>
      </Modal>
    )
  })
  const written = () => document.querySelector<HTMLInputElement>('.modal input')?.value
  await act(async () => openModal({ kind: 'channelSettings', channelId: '1' }))
  await type('.modal input', 'Receitas')
  await pointer(document.querySelector('.backdrop')!)
  expect(written()).toBe('Receitas')
  for (const [leave, left] of [
    [() => click('Permissões'), ''],
    [() => press('Escape'), undefined],
  ] as const) {
    await type('.modal input', 'Receitas')
    await leave()
    await click('Cancelar')
    expect(written()).toBe('Receitas')
    await leave()
    await click('Descartar')
    expect(written()).toBe(left)
  }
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
