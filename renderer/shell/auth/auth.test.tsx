import { act } from 'react'
import { beforeEach, expect, type MockInstance, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { render, type } from '../../../test/dom.tsx'
import { AuthScreen, type AuthMode } from './auth-screen.tsx'

let request: MockInstance<typeof api.request>
beforeEach(() => {
  request = vi.spyOn(api, 'request')
  request.mockRejectedValue(new ApiError(400, 'VALIDATION', 'Dados inválidos'))
  useSession.setState({ device: { apiUrl: 'http://a.test' } as never, metaError: null })
})

async function open(mode: AuthMode, values: Record<string, string>) {
  const screen = await render(<AuthScreen startWith={mode} />)
  for (const [label, value] of Object.entries(values)) {
    const labels = [...screen.querySelectorAll('label')]
    const id = labels.find(({ textContent }) => textContent.startsWith(label))!.htmlFor
    await type(screen.querySelector(`[id="${id}"]`)!, value)
  }
  await act(async () => screen.querySelector<HTMLButtonElement>('[type=submit]')!.click())
  return {
    screen,
    errors: [...screen.querySelectorAll('.error')].map(({ textContent }) => textContent),
  }
}

const account = { 'Nome de usuário': 'ana', Senha: 'segredo', 'Confirmar senha': 'segredo' }

test('nothing is sent while fields are missing or the passwords differ', async () => {
  expect((await open('login', {})).errors).toEqual(['Informe o usuário', 'Informe a senha'])
  const { errors } = await open('register', { ...account, 'Confirmar senha': 'segredos' })
  expect(errors).toEqual(['As senhas não coincidem'])
  expect(request).not.toHaveBeenCalled()
})

test('what the server refuses stands under its field', async () => {
  const details = [{ path: 'username', message: 'Esse nome já tem dono' }]
  request.mockRejectedValue(new ApiError(409, 'CONFLICT', 'Não deu', details))
  const { screen } = await open('register', account)
  const field = screen.querySelector('.invalid')!.closest('.field')!
  expect(field.querySelector('.error')!.textContent).toBe('Esse nome já tem dono')
  expect(screen.textContent).not.toContain('Não deu')
})

test('an address without a scheme is refused before anything is saved; another server loads the page anew', async () => {
  const setToken = vi.fn(async () => {})
  const config = { set: vi.fn(async () => ({})), refreshMedia: vi.fn(async () => ({ changed: false })) }
  vi.stubGlobal('talvio', { config, auth: { setToken } })
  api.token = 'sessão'
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  expect((await open('server', { 'URL da API': 'b.test' })).errors[0]).toContain('Informe uma URL válida')
  expect(config.set).not.toHaveBeenCalled()
  expect(setToken).not.toHaveBeenCalled()
  await open('server', { 'URL da API': 'https://b.test/api' })
  expect(config.set).toHaveBeenCalledWith({ apiUrl: 'https://b.test' })
  expect(setToken, 'the next server gets no token of this one').toHaveBeenCalledBefore(config.set)
  expect(reload).toHaveBeenCalledOnce()

  request.mockResolvedValue({})
  const { screen } = await open('server', { 'URL da API': 'http://a.test/' })
  expect(reload).toHaveBeenCalledOnce()
  expect(screen.textContent).toContain('Bem-vindo(a) de volta!')
})
