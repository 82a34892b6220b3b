import { beforeEach, expect, test, vi } from 'vitest'
import type { User } from '#shared/protocol/records.ts'
import { api } from '../net/api.ts'
import '../register.ts'
import { showToast, useUi } from '../ui/store.ts'
import { boot, gateway, signIn, signOut } from './actions.ts'
import { onSignOut } from './steps.ts'
import { useSession } from './store.ts'

const ana = { id: '1', username: 'ana' } as User
const bruno = { id: '2', username: 'bruno' } as User
const host = {
  token: 'guardado' as string | null,
  config: { get: async () => ({ apiUrl: 'http://servidor.test' }) },
  info: async () => ({ platform: 'linux' }),
  auth: {
    getToken: async () => host.token,
    setToken: vi.fn(async (token: string | null) => void (host.token = token)),
  },
}
type Answer = { status: number; body?: unknown } | 'never' | 'unreachable'
let answers: Record<string, Answer>
const asked: string[] = []

beforeEach(() => {
  host.token = 'guardado'
  api.token = null
  asked.length = 0
  answers = { '/meta': { status: 200, body: { version: '1' } } }
  vi.stubGlobal('talvio', host)
  vi.stubGlobal('fetch', (url: string, { headers, signal }: RequestInit) => {
    const path = url.replace(/^.*\/api\/v1/, '')
    asked.push(`${path} ${new Headers(headers).get('Authorization') ?? '-'}`)
    const answer = answers[path] ?? 'unreachable'
    return new Promise((resolve, reject) => {
      if (signal?.aborted) reject(signal.reason)
      signal?.addEventListener('abort', () => reject(signal.reason))
      if (answer === 'unreachable') reject(new TypeError('Failed to fetch'))
      else if (answer !== 'never')
        resolve(new Response(JSON.stringify(answer.body ?? {}), { status: answer.status }))
    })
  })
  vi.spyOn(gateway, 'start').mockImplementation(() => {})
  useSession.setState({ phase: 'booting', user: null })
  useUi.setState({ toasts: [] })
})

test.each<[string, string | null, Answer, string, string | null]>([
  ['no token', null, 'unreachable', 'signedOut', null],
  ['a good token', 'guardado', { status: 200, body: ana }, 'loading', 'guardado'],
  ['a refused token', 'guardado', { status: 401 }, 'signedOut', null],
  ['a server error', 'guardado', { status: 500 }, 'loading', 'guardado'],
  ['no connection', 'guardado', 'unreachable', 'loading', 'guardado'],
])('starting with %s', async (_, stored, me, phase, left) => {
  host.token = stored
  answers['/users/@me'] = me
  await boot()
  expect(useSession.getState()).toMatchObject({ phase, meta: { version: '1' } })
  expect([host.token, api.token]).toEqual([left, left])
  expect(useUi.getState().toasts).toEqual([])
})

test('the start asks who this is and opens the gateway at once; whichever answers first counts', async () => {
  answers['/users/@me'] = { status: 200, body: ana }
  vi.spyOn(gateway, 'start').mockImplementation(() => useSession.setState({ phase: 'ready', user: bruno }))
  await boot()
  expect(useSession.getState()).toMatchObject({ phase: 'ready', user: bruno })
})

test('who started without a line is asked again for their status once one opens', async () => {
  const start = vi.spyOn(gateway, 'start')
  await boot()
  answers['/users/@me'] = { status: 200, body: { ...ana, status: 'invisible' } }
  const [askStatus] = start.mock.lastCall!
  expect(await askStatus!()).toBe('invisible')
})

test('signing out ends even when the server is silent and the host refuses', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => {
    const timer = new AbortController()
    setTimeout(() => timer.abort(new DOMException('', 'TimeoutError')), 20)
    return timer.signal
  })
  const left = vi.fn()
  onSignOut(({ token }) => {
    left(token)
    return left.mock.calls.length === 1 ? new Promise(() => {}) : undefined
  })
  answers['/auth/logout'] = 'never'
  await signIn('novo', ana)
  host.auth.setToken.mockRejectedValueOnce(new Error('arquivo em uso'))
  await Promise.all([signOut(), signOut()])
  expect(left.mock.calls).toEqual([['novo']])
  expect(asked).toContain('/auth/logout Bearer novo')
  expect(useSession.getState()).toMatchObject({ phase: 'signedOut', user: null })
  expect(api.token).toBeNull()
})

test('a token that can’t be stored is no failed sign-in', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  host.auth.setToken.mockRejectedValueOnce(new Error('disco cheio'))
  await signIn('novo', ana)
  expect(useSession.getState()).toMatchObject({ phase: 'loading', user: ana })
})

test('an answer 401 ends the session with a word to the user; earlier ones aren’t for the next account', async () => {
  await signIn('novo', ana)
  showToast('Chegou carta nos Correios: Saudades (Vó)')
  answers['/stickers'] = { status: 401 }
  await api.get('/stickers').catch(() => {})
  await expect.poll(() => useSession.getState().phase).toBe('signedOut')
  expect(useUi.getState().toasts).toMatchObject([{ text: 'Sua sessão foi encerrada. Entre novamente.' }])
  expect(asked).not.toContainEqual(expect.stringContaining('/auth/logout'))
})
