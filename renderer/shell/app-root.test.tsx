import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { showToast } from '#core/ui/store.ts'
import { click, render, settle } from '../../test/dom.tsx'
import { AppRoot } from './app-root.tsx'

const listen = () => () => {}
const silent = () => new Promise<never>(() => {})

test('a start that gets stuck says what is wrong and offers ways out', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('talvio', {
    config: { get: silent },
    info: silent,
    takeDeepLink: async () => null,
    onDeepLink: listen,
    onDownload: listen,
    onIdle: listen,
    onResume: listen,
    onNotificationClick: listen,
  })
  const page = await render(<AppRoot />)
  const status = () => page.querySelector('[role=status]')!.textContent
  expect(status()).toBe('Iniciando…')
  // The ten seconds count from the start, not from the end of the first requests.
  await act(async () => vi.advanceTimersByTime(9900))
  await act(async () => {
    useSession.setState({ phase: 'loading', metaError: 'Sem resposta.' })
  })
  expect(status()).toBe('Conectando ao servidor…')
  await act(async () => vi.advanceTimersByTime(100))
  expect(page.textContent).toContain('Sem resposta.')
  const buttons = [...page.querySelectorAll('button')].map(({ textContent }) => textContent)
  expect(buttons).toEqual(['Tentar novamente', 'Alterar servidor', 'Sair'])
  api.token = 'sessão'
  await click('Alterar servidor')
  await settle()
  await click('Cancelar')
  expect(status()).toBe('Conectando ao servidor…')
  expect(api.token, 'a look at the address signs nobody out').toBe('sessão')
  // The frame draws no toasts: what is said at its end must outlive it.
  await act(async () => showToast('Sua sessão foi encerrada.'))
  expect(document.querySelector('.toast-stack')!.textContent).toContain('encerrada')
})
