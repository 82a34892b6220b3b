import { afterAll, beforeAll, expect, test } from 'vitest'
import { startDevServer, type DevServer } from '../index.ts'
import { channelNamed, testClient } from '../test-client.ts'

let server: DevServer
beforeAll(async () => {
  server = await startDevServer({ port: 0 })
})
afterAll(() => server.close())

test('the state that a person gets shows the demo, without what they may not see', async () => {
  const [ana, caio] = [await testClient(server, 'ana'), await testClient(server, 'caio')]
  const turma = (client: typeof ana) =>
    client.ready.servers.find(({ name }: { name: string }) => name === 'Turma')
  const names = (client: typeof ana) => turma(client).channels.map(({ name }: { name: string }) => name)

  expect(turma(ana).ownerId).toBe(ana.id)
  expect(names(ana)).toEqual(expect.arrayContaining(['geral', 'jogos', 'Sala', 'festa-surpresa']))
  expect(names(caio)).not.toContain('festa-surpresa')
  expect(ana.ready.dms[0].recipients).toHaveLength(1)
  expect(ana.ready.relationships).toContainEqual(expect.objectContaining({ type: 'friend' }))
  expect(channelNamed(server, 'geral').messages.length).toBeGreaterThanOrEqual(130)
  for (const client of [ana, caio]) client.close()
})

test('presence: online, idle on all connections, invisible, gone', async () => {
  const ana = await testClient(server, 'ana')
  const bruno = await testClient(server, 'bruno')
  const statusOfBruno = async () => {
    for (;;) {
      const { userId, status } = await ana.next('PRESENCE_UPDATE')
      if (userId === bruno.id) return status
    }
  }
  expect(await statusOfBruno()).toBe('online')
  bruno.say('presence', { idle: true })
  expect(await statusOfBruno()).toBe('idle')
  await bruno.call('PATCH', '/users/@me', { status: 'invisible' })
  expect(await statusOfBruno()).toBe('offline')
  await bruno.call('PATCH', '/users/@me', { status: 'online' })
  expect(await statusOfBruno()).toBe('idle')
  bruno.close()
  expect(await statusOfBruno()).toBe('offline')
  ana.close()
})

test.each([
  ['an unknown token', 'x'.repeat(30), 4004],
  ['a token of an account that is gone', `s999_${'a'.repeat(32)}`, 4004],
])('%s closes the connection', async (_, token, code) => {
  const { ready } = await testClient(server, 'ana', token)
  expect(ready).toEqual({ code })
})

test('a restart keeps the sessions and what was written', async () => {
  const login = await fetch(`${server.url}/api/v1/auth/login`, {
    method: 'POST',
    body: JSON.stringify({ login: ' Ana ', password: process.env.DEV_PASSWORD || 'bramblo' }),
  })
  const { token } = (await login.json()) as { token: string }
  expect(token).toMatch(/^[\w-]{20,200}$/)
  const ana = await testClient(server, 'ana', token)
  const path = `/channels/${channelNamed(server, 'geral').id}/messages`
  await ana.call('POST', path, { content: 'fica' })

  await server.restart()
  expect(await ana.closed).toBe(4012)
  const again = await testClient(server, 'ana', token)
  expect((await again.call('GET', `${path}?limit=1`)).body[0].content).toBe('fica')
  again.close()
})

test('tests can delay, fail, hold and cut the next call, and silence a socket', async () => {
  const ana = await testClient(server, 'ana')
  server.next('GET', '/users/:user', { fail: 503, message: 'Volto já' })
  expect(await ana.call('GET', '/users/@me')).toMatchObject({
    status: 503,
    body: { error: { code: 'UNAVAILABLE', message: 'Volto já' } },
  })
  expect((await ana.call('GET', '/users/@me')).status).toBe(200)

  const path = `/channels/${channelNamed(server, 'jogos').id}/messages`
  const held = server.hold('GET', path, 'answer')
  const late = ana.call('GET', path)
  await held.arrived
  await ana.call('POST', path, { content: 'enquanto isso' })
  held.release()
  expect((await late).body[0].content).not.toBe('enquanto isso')

  server.next('POST', path, { cut: 'answer' })
  await expect(ana.call('POST', path, { content: 'sem resposta' })).rejects.toThrow()
  expect((await ana.call('GET', path)).body[0].content).toBe('sem resposta')

  ana.say('ping', { t: 1 })
  expect(await ana.next('pong')).toEqual({ t: 1 })
  server.silence('ana')
  ana.events.length = 0
  ana.say('ping', { t: 2 })
  await ana.call('POST', path, { content: 'ninguém ouve' })
  expect(ana.events).toEqual([])
  ana.close()
})
