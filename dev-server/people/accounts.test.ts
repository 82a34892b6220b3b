import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { startDevServer, type DevServer } from '../index.ts'
import { testClient, type TestClient } from '../test-client.ts'

let server: DevServer
let ana: TestClient
beforeAll(async () => {
  server = await startDevServer({ port: 0 })
  ana = await testClient(server, 'ana')
})
afterAll(async () => {
  ana.close()
  await server.close()
})

const post = async (path: string, body: object) => {
  const answer = await fetch(`${server.url}/api/v1${path}`, { method: 'POST', body: JSON.stringify(body) })
  return { status: answer.status, body: await answer.json() }
}

/** A new account that is signed in. */
async function newcomer(username: string) {
  const { body } = await post('/auth/register', { username, password: 'segredo' })
  return testClient(server, username, body.token)
}

test('the page may ask from another origin', async () => {
  const { status, headers } = await fetch(`${server.url}/api/v1/users/@me`, { method: 'OPTIONS' })
  expect(status).toBe(204)
  expect(headers.get('access-control-allow-headers')).toContain('Authorization')
  expect(headers.get('access-control-allow-methods')).toContain('PATCH')
})

test('registering: names are taken once, and errors name their field', async () => {
  expect(
    (await post('/auth/register', { username: 'Nova.Pessoa', password: 'segredo' })).body.user,
  ).toMatchObject({
    username: 'nova.pessoa',
    status: 'online',
  })
  const again = await post('/auth/register', { username: 'nova.pessoa', password: 'segredo' })
  expect(again.body.error.details).toEqual([{ path: 'username', message: expect.any(String) }])
  expect((await post('/auth/login', { login: 'nova.pessoa', password: 'errada' })).status).toBe(401)
})

test('from a request to friendship, and to a block', async () => {
  const lia = await newcomer('lia')
  await lia.call('POST', '/relationships/requests', { target: 'ANA' })
  expect(await ana.next('RELATIONSHIP_ADD')).toMatchObject({ id: lia.id, type: 'incoming' })
  expect(await ana.next('NOTIFICATION_CREATE')).toMatchObject({
    type: 'friend_request',
    data: { userId: lia.id },
  })
  // Asking somebody who has asked already says yes.
  expect((await ana.call('POST', '/relationships/requests', { target: lia.id })).body).toEqual({
    status: 'accepted',
  })
  expect(await lia.next('RELATIONSHIP_REMOVE')).toEqual({ id: ana.id, type: 'outgoing' })
  expect(await lia.next('NOTIFICATION_CREATE')).toMatchObject({ type: 'friend_accept' })

  const dm = (await lia.call('POST', '/dms', { userId: ana.id })).body
  const write = async (by = lia) =>
    (await by.call('POST', `/channels/${dm.id}/messages`, { content: 'oi' })).status
  const { settings } = ana.ready
  const onlyFriends = { ...settings, privacy: { ...settings.privacy, allowDmsFrom: 'friends' } }
  await ana.call('PUT', '/users/@me/settings', onlyFriends)
  expect([await write(ana), await write()]).toEqual([200, 200])
  await ana.call('DELETE', `/relationships/friends/${lia.id}`)
  expect(await write()).toBe(403)
  // Who is written to may answer, in more than one message.
  expect([await write(ana), await write(), await write()]).toEqual([200, 200, 200])
  await ana.call('PUT', `/relationships/blocks/${lia.id}`)
  expect(await lia.next('RELATIONSHIP_REMOVE')).toEqual({ id: ana.id, type: 'friend' })
  expect(await write()).toBe(403)
  expect((await lia.call('POST', '/relationships/requests', { target: 'ana' })).status).toBe(403)
  lia.close()
})

test('settings go to the other sessions; ending those closes them', async () => {
  const here = await newcomer('duas.telas')
  const login = await post('/auth/login', { login: 'duas.telas', password: 'segredo', deviceName: 'Sofá' })
  const there = await testClient(server, 'duas.telas', login.body.token)
  const settings = { ...here.ready.settings, theme: 'light' }
  await here.call('PUT', '/users/@me/settings', settings)
  expect((await there.next('USER_SETTINGS_UPDATE')).theme).toBe('light')
  await here.catchUp()
  expect(here.events.some(({ name }) => name === 'USER_SETTINGS_UPDATE')).toBe(false)

  const list = (await here.call('GET', '/auth/sessions')).body
  expect(list.filter(({ current }: { current: boolean }) => current)).toHaveLength(1)
  expect((await here.call('POST', '/auth/sessions/revoke-others', {})).body).toEqual({ revoked: 1 })
  expect(await there.closed).toBe(4010)
  expect((await there.call('GET', '/users/@me')).status).toBe(401)

  // Signing out leaves the socket to the client.
  await here.call('POST', '/auth/logout', {})
  here.say('ping', { t: 1 })
  expect(await here.next('pong')).toEqual({ t: 1 })
  here.close()
})

test('a deleted account leaves its messages without its name', async () => {
  const gone = await newcomer('de.saida')
  const owned = (await gone.call('POST', '/servers', { name: 'Meu' })).body
  const { code } = (await gone.call('POST', `/servers/${owned.id}/invites`, {})).body
  await ana.call('POST', `/invites/${code}/accept`, {})
  const close = () => gone.call('DELETE', '/users/@me', { password: 'segredo', confirm: 'EXCLUIR' })
  expect((await close()).body.error.details).toEqual({ servers: [{ name: 'Meu' }] })
  const password = process.env.DEV_PASSWORD || 'bramblo'
  await gone.call('POST', `/servers/${owned.id}/transfer`, { userId: ana.id, password: 'segredo' })
  expect((await close()).status).toBe(204)
  expect(await ana.next('PUBLIC_USER_UPDATE')).toMatchObject({
    displayName: 'Usuário excluído',
    deleted: true,
  })
  expect((await post('/auth/login', { login: 'de.saida', password: 'segredo' })).status).toBe(401)
  await ana.call('DELETE', `/servers/${owned.id}`, { password })
  gone.close()
})

test('the administration is closed to others, and disables accounts, but not its own', async () => {
  const zeca = await newcomer('zeca')
  expect((await zeca.call('GET', '/admin/stats')).status).toBe(403)
  expect((await ana.call('GET', '/admin/stats')).body.messages).toBeGreaterThan(130)
  await ana.call('POST', `/admin/users/${zeca.id}/disable`, {})
  expect(await zeca.closed).toBe(4010)
  expect((await post('/auth/login', { login: 'zeca', password: 'segredo' })).status).toBe(403)
  expect((await ana.call('GET', '/admin/users?q=zeca')).body).toMatchObject([{ disabled: true }])

  const admin = await newcomer('sindica')
  server.data.accounts.get(admin.id)!.isPlatformAdmin = true
  const disable = async ({ id }: TestClient) =>
    (await ana.call('POST', `/admin/users/${id}/disable`, {})).status
  expect((await ana.call('DELETE', `/admin/users/${admin.id}`)).status).toBe(403)
  expect([await disable(ana), await disable(admin)]).toEqual([403, 204])
})

test('the recap has every group, for somebody without a year too', async () => {
  // In January the demo's last weeks lie in the year before.
  vi.setSystemTime('2026-07-02T15:00Z')
  const july = await startDevServer({ port: 0 })
  const ana = await testClient(july, 'ana')
  onTestFinished(() => {
    ana.close()
    return july.close()
  })
  const recap = (await ana.call('GET', '/me/recap?year=2026')).body
  expect(recap.messages.total).toBeGreaterThan(10)
  expect(recap.calls.buddies[0].minutes).toBeGreaterThan(0)
  expect(recap.fun).toMatchObject({ fish: 23, bestFish: { kg: 6.4 }, casinoNet: 148.5, casinoRounds: 61 })
  const memories = async () => (await ana.call('GET', '/me/memories')).body
  const { today, periods } = await memories()
  expect(today).toMatch(/^\d{4}-\d\d-\d\d$/)
  expect(periods[0]).toMatchObject({ label: 'Há 1 semana', call: { minutes: 132 } })

  // June has no 31st.
  vi.setSystemTime('2026-07-31T15:00Z')
  expect((await memories()).periods).toMatchObject([{ label: 'Há 1 mês', date: '2026-06-30' }])

  vi.setSystemTime('2027-01-01T15:00Z')
  const empty = (await ana.call('GET', '/me/recap?year=2027')).body
  expect(empty).toMatchObject({
    messages: { total: 0, topChannel: null },
    calls: { minutes: 0 },
    reactions: {},
    fun: { fish: 0, casinoNet: 0, casinoRounds: 0 },
  })
})

test('a portrait that would freeze every window is refused', async () => {
  const portrait = async (side: number, frames: string) => {
    const head = Buffer.from(`\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR${'\0'.repeat(17)}\0\0\0\x08${frames}`, 'latin1')
    head.writeUInt32BE(side, 16)
    head.writeUInt32BE(side, 20)
    const form = new FormData()
    form.append('file', new Blob([head]), 'eu.png')
    return (await ana.call('PUT', '/users/@me/avatar', form)).status
  }
  expect(await Promise.all([portrait(3000, 'IDAT'), portrait(3000, 'acTL'), portrait(8000, 'IDAT')])).toEqual(
    [200, 400, 400],
  )
})
