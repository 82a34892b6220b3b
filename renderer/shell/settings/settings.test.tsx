import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { DEFAULT_SETTINGS, useSession } from '#core/session/store.ts'
import { deviceRecord, settingsRecord } from '#core/session/settings.ts'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { openModal, useUi } from '#core/ui/store.ts'
import { deviceConfigSchema } from '#shared/host/device-config.ts'
import type { User } from '#shared/protocol/records.ts'
import { press, render, settle, toasts, type } from '../../../test/dom.tsx'
import { ana } from '../../../test/records.ts'
import './register.ts'

const me = { ...ana, displayName: 'Ana', bio: 'Oi', customStatus: { text: 'de bobeira', emoji: null } }
const setPaused = vi.fn(async () => {})
const setConfig = vi.fn(async (patch: object) => ({ ...useSession.getState().device!, ...patch }))

beforeEach(() => {
  const config = deviceConfigSchema.parse({})
  vi.stubGlobal('talvio', {
    shortcuts: { setPaused },
    config: { set: setConfig, get: async () => config },
    updates: { status: async () => ({ state: 'idle' }), onStatus: () => () => {} },
  })
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  useUi.setState({ modals: [], toasts: [] })
  deviceRecord.reset(config)
  settingsRecord.reset(DEFAULT_SETTINGS)
  useSession.setState({ user: me })
})

const open = async (tab: string) => {
  await render(<ModalHost />)
  await act(async () => openModal({ kind: 'settings', tab }))
  // The dialog, then its page.
  await settle()
  await settle()
}
const button = (text: string) =>
  [...document.querySelectorAll<HTMLButtonElement>('.side-tabs-page button')].find(
    (one) => one.textContent === text,
  )!
const field = (label: string, inside: ParentNode = document) => {
  const found = [...inside.querySelectorAll('label')].find((one) => one.textContent.includes(label))!
  return (found.control ?? document.getElementById(found.htmlFor)) as HTMLInputElement
}

test('of two switches only the refused one goes back, and the user hears why', async () => {
  const answers: { ok: () => void; fail: (error: Error) => void }[] = []
  vi.spyOn(api, 'put').mockImplementation(
    () => new Promise((ok, fail) => answers.push({ ok: () => ok(undefined as never), fail })),
  )
  await open('notifications')
  await act(async () => field('Sons').click())
  await act(async () => field('Pedidos de amizade').click())
  await act(async () => answers[0]!.fail(new Error('Servidor cheio')))
  await act(async () => answers[1]!.ok())
  expect([field('Sons').checked, field('Pedidos de amizade').checked]).toEqual([true, false])
  expect(toasts()).toEqual(['Não foi possível salvar: Servidor cheio'])
})

test('the profile keeps what somebody else changed and sends empty texts as none', async () => {
  const patch = vi.spyOn(api, 'patch').mockImplementation(async (_, body) => ({ ...me, ...(body as object) }))
  await open('profile')
  await type(field('Status personalizado'), '  ')
  await act(async () => useSession.setState({ user: { ...me, bio: 'Mudei no celular' } }))
  await act(async () => button('Salvar perfil').click())
  expect(patch).toHaveBeenCalledExactlyOnceWith('/users/@me', {
    displayName: 'Ana',
    bio: 'Mudei no celular',
    customStatus: null,
  })
})

test('what is written while the profile is being saved stays', async () => {
  let arrive = (_saved: User) => {}
  vi.spyOn(api, 'patch').mockReturnValue(new Promise((done) => (arrive = done as typeof arrive)))
  await open('profile')
  await type(field('Sobre mim'), 'Oi! ')
  await act(async () => button('Salvar perfil').click())
  await type(field('Sobre mim'), 'Oi! Tudo')
  await act(async () => arrive({ ...me, bio: 'Oi!' }))
  expect(field('Sobre mim').value).toBe('Oi! Tudo')
})

test('the account is only deleted with the exact word, and the servers in the way are named', async () => {
  const { ApiError } = await import('#core/net/errors.ts')
  const refusal = new ApiError(409, 'OWNER', 'Transfira seus servidores', { servers: [{ name: 'Turma' }] })
  vi.spyOn(api, 'delete').mockRejectedValue(refusal)
  await open('account')
  const remove = button('Excluir conta permanentemente')
  const form = remove.closest('form')!
  await type(field('Senha', form), 'segredo')
  await type(field('EXCLUIR', form), 'excluir')
  expect(remove.disabled).toBe(true)
  await type(field('EXCLUIR', form), 'EXCLUIR')
  await act(async () => remove.click())
  expect(toasts()).toEqual(['Transfira seus servidores: Turma'])
})

test('a new shortcut records at once, also past the choice of its action; Escape ends that and not the dialog', async () => {
  await open('shortcuts')
  expect(setPaused).toHaveBeenLastCalledWith(true)
  await act(async () => button('Adicionar atalho').click())
  const box = document.activeElement as HTMLInputElement
  expect(box.value).toBe('Pressione tecla ou botão lateral...')
  const action = box.closest('.shortcut-card')!.querySelector('select')!
  await act(async () => {
    action.focus()
    action.value = 'ptt'
    action.dispatchEvent(new Event('change', { bubbles: true }))
  })
  await press('Control', { code: 'ControlLeft', ctrlKey: true })
  await press('m', { code: 'KeyM', ctrlKey: true })
  expect(box.value).toBe('CTRL + M')
  const stored = useSession.getState().device!.shortcuts.customList.at(-1)
  expect(stored).toMatchObject({ action: 'ptt', vk: 77, modifiers: { ctrl: true } })

  await act(async () => box.parentElement!.querySelector('button')!.click())
  await press('Escape', { code: 'Escape' })
  expect(box.value).toBe('CTRL + M')
  await press('Escape', { code: 'Escape' })
  expect(useUi.getState().modals).toEqual([])
  expect(setPaused).toHaveBeenLastCalledWith(false)
})
