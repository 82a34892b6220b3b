import { createServer, type Server } from 'node:http'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiClient } from './api.ts'
import {
  type ApiError,
  errorText,
  isCancelled,
  NETWORK_TEXT,
  networkError,
  NOT_LOADED_TEXT,
  UNANSWERED_TEXT,
} from './errors.ts'

let server: Server
let answer: { status: number; body: string; hold?: boolean; cut?: boolean }
const seen: { url?: string; method?: string; headers: Record<string, unknown>; body: string }[] = []
const api = new ApiClient()

beforeEach(async () => {
  seen.length = 0
  server = createServer(async (request, response) => {
    let body = ''
    for await (const piece of request) body += String(piece)
    seen.push({ url: request.url, method: request.method, headers: request.headers, body })
    if (answer.hold) return
    if (answer.cut) response.writeHead(answer.status).write(answer.body, () => response.destroy())
    else response.writeHead(answer.status).end(answer.body)
  })
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  const address = server.address()
  api.setBaseUrl(`http://127.0.0.1:${typeof address === 'object' ? address!.port : 0}//`)
  api.token = 'um-token'
  api.onUnauthorized = () => {}
})
afterEach(() => {
  server.closeAllConnections()
  server.close()
})

test('a request carries the credential and always a body', async () => {
  answer = { status: 200, body: '{"a":1}' }
  expect(await api.post('/auth/logout')).toEqual({ a: 1 })
  await api.delete('/users/@me/avatar')
  await api.request('POST', '/z', {}, { auth: false })
  expect(seen[0]).toMatchObject({
    url: '/api/v1/auth/logout',
    body: '{}',
    headers: { authorization: 'Bearer um-token' },
  })
  expect(seen[1]!.headers['content-type']).toBeUndefined()
  expect(seen[2]!.headers.authorization).toBeUndefined()
  expect(api.gatewayUrl()).toMatch(/^ws:\/\/127\.0\.0\.1:\d+\/gateway$/)
})

test.each([
  [
    404,
    '{"error":{"code":"NOT_FOUND","message":"Não existe"}}',
    { status: 404, code: 'NOT_FOUND', message: 'Não existe' },
  ],
  [500, '<html>', { status: 500, code: 'HTTP_ERROR', message: 'Erro 500' }],
  [200, '<html>Entre no Wi-Fi</html>', { status: 200, code: 'HTTP_ERROR', message: NETWORK_TEXT }],
  [200, '{"cut', { code: 'HTTP_ERROR', message: NETWORK_TEXT }],
])('an answer %i with %s fails with a text for people', async (status, body, error) => {
  answer = { status, body }
  await expect(api.get('/meta')).rejects.toMatchObject(error)
})

test('a server may just say that it is done', async () => {
  answer = { status: 200, body: 'OK' }
  expect(await api.post('/auth/logout')).toBeNull()
})

test('an unreachable server is a network error', async () => {
  api.setBaseUrl('http://127.0.0.1:1')
  await expect(api.get('/meta')).rejects.toMatchObject({ status: 0, code: 'NETWORK', message: NETWORK_TEXT })
})

test.each([
  ['get', NETWORK_TEXT],
  ['blob', NETWORK_TEXT],
  ['getBlob', NETWORK_TEXT],
  // It may have been carried out.
  ['post', UNANSWERED_TEXT],
] as const)('%s: a line that breaks in the middle is one, too', async (ask, message) => {
  answer = { status: 200, body: '{"a"', cut: true }
  await expect((api[ask] as (path: string) => Promise<unknown>)('/x')).rejects.toMatchObject({
    code: 'NETWORK',
    message,
  })
})

test('a long wait raises doubts in the line, what comes of a download dispels them', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  api.onSilence = vi.fn()
  api.onSign = vi.fn()
  answer = { status: 200, body: 'foto' }
  await api.blob('/x')
  expect(api.onSign).toHaveBeenCalledTimes(2)
  answer.hold = true
  const waiting = api.get('/meta').catch(() => {})
  vi.advanceTimersByTime(5_000)
  expect(api.onSilence).toHaveBeenCalledTimes(1)
  api.token = null
  await waiting
})

test('a download that stands still ends', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  answer = { status: 200, body: 'foto', hold: true }
  const failed = expect(api.blob('/x')).rejects.toMatchObject({ code: 'NETWORK' })
  await expect.poll(() => seen.length).toBe(1)
  vi.advanceTimersByTime(30_000)
  await failed
})

test('an upload gets the time that its size needs, but not for ever', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((ms) => {
    const limit = new AbortController()
    setTimeout(() => limit.abort(new DOMException('Late', 'TimeoutError')), ms)
    return limit.signal
  })
  answer = { status: 200, body: '{}', hold: true }
  const ended = vi.fn()
  const upload = api.uploadBlob('/stickers', new Blob(['x'.repeat(100_000)]), 'a.png').catch(ended)
  vi.advanceTimersByTime(39_000)
  await expect.poll(() => seen.length).toBe(1)
  expect(ended).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  await upload
  expect(ended).toHaveBeenCalledWith(expect.objectContaining({ code: 'NETWORK' }))
})

test('field errors keep the first message of each field', async () => {
  const details = [
    { path: 'username', message: 'um' },
    { path: 'username', message: 'dois' },
    { message: 'três' },
  ]
  answer = {
    status: 400,
    body: JSON.stringify({ error: { code: 'VALIDATION', message: 'Inválido', details } }),
  }
  const error = await api.post('/auth/logout').catch((reason: unknown) => reason)
  expect((error as ApiError).fieldErrors()).toEqual({ username: 'um' })
})

test('a request of an ended session neither answers nor ends the next one', async () => {
  let signedOut = 0
  api.onUnauthorized = () => {
    signedOut++
  }
  answer = { status: 200, body: '{}', hold: true }
  const late = api.get('/meta').catch((error) => error)
  await expect.poll(() => seen.length).toBe(1)
  api.token = 'outro-token'
  expect(isCancelled(await late)).toBe(true)

  answer = { status: 401, body: '<h1>Proxy</h1>' }
  await api.get('/meta').catch(() => {})
  answer = { status: 401, body: '{}' }
  await api.request('POST', '/auth/logout', {}, { token: 'um-token' }).catch(() => {})
  await api.request('POST', '/auth/login', {}, { auth: false }).catch(() => {})
  expect(signedOut).toBe(0)
  await api.get('/meta').catch(() => {})
  expect(signedOut).toBe(1)

  api.token = null
  seen.length = 0
  expect(isCancelled(await api.get('/meta').catch((error) => error))).toBe(true)
  expect(seen).toEqual([])
})

test.each([
  [new TypeError("Cannot read properties of undefined (reading 'id')"), 'Algo deu errado'],
  [new TypeError('Failed to fetch dynamically imported module: http://x/y.js'), NOT_LOADED_TEXT],
  [networkError(), NETWORK_TEXT],
])('%s is told as "%s"', (error, text) => {
  vi.spyOn(console, 'error').mockReturnValue()
  expect(errorText(error)).toBe(text)
})
