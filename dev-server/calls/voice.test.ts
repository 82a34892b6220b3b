/*
 * Drives the call routes through three signed-in clients of one demo server and checks both the
 * answers and the gateway events the others receive. A fake media server stands in for the real
 * one and writes what it is asked to do into a shared list. Server, clients and list live through
 * all the tests but the last, so a test leaves its calls and puts back the settings it changed
 * before the next one starts.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { startDevServer, type Media } from '../index.ts'
import { channelNamed, openDemo, testClient, type TestClient } from '../test-client.ts'

/**
 * Filled by the fake's permit and remove, in the order they are called. Tests read its end with
 * pop or search it, so entries of earlier tests may still be in it.
 */
const done: string[] = []
const media: Media = {
  url: 'ws://127.0.0.1:7880',
  // Readable on purpose of comparison: participant, room and sources joined by spaces, so one
  // string shows who may publish what and where.
  token: (participant, room, sources) => [participant, room, ...sources].join(' '),
  permit: (participant, _, sources) => void done.push(`permit ${participant} ${sources.join(' ')}`),
  remove: (participant) => void done.push(`remove ${participant}`),
  announce: () => {},
  sendAs: () => {},
  onGone: () => {},
  // Nobody is ever connected here, so once a wait for an absent person runs out, the media server
  // counts them as gone.
  room: () => ({ participants: new Map() }),
  close: () => {},
}

const { server, ana, bruno, caio, close } = await openDemo({ media })
afterAll(close)
const clear = () => Promise.all([ana, bruno, caio].map((client) => client.forget()))

const join = (client: TestClient, channelId: string, more = {}) =>
  client.call('POST', '/voice/join', { channelId, ...more })

test('joining, rejoining with the same flags, switching, leaving', async () => {
  const sala = channelNamed(server, 'Sala').id
  const varanda = channelNamed(server, 'Varanda').id
  const { body } = await join(caio, sala, { selfMute: true })
  expect(body).toEqual({
    url: media.url,
    token: `${caio.id} ${sala} microphone camera screen_share`,
    iceServers: [],
    canPublishSources: ['microphone', 'camera', 'screen_share'],
  })
  // A new state is pending until the client's first PATCH, which deletes the field altogether;
  // hence undefined below and not false.
  expect(await ana.next('VOICE_STATE_UPDATE')).toMatchObject({
    channelId: sala,
    selfMute: true,
    pending: true,
  })
  await caio.call('PATCH', '/voice/state', { selfVideo: true })
  expect((await ana.next('VOICE_STATE_UPDATE')).pending).toBeUndefined()

  // No flags are sent this time. In the same channel the old state is copied first, so the mute
  // and the video set before must survive.
  await join(caio, sala)
  expect(await ana.next('VOICE_STATE_UPDATE')).toMatchObject({
    selfMute: true,
    selfVideo: true,
    user: { id: caio.id },
  })
  // Another channel means a new state: the mute is carried over, but video starts switched off.
  await join(caio, varanda)
  expect(await ana.next('VOICE_STATE_UPDATE')).toMatchObject({ channelId: varanda, selfVideo: false })
  // The second round finds no call to end and must still answer 204.
  for (let times = 0; times < 2; times++)
    expect((await caio.call('POST', '/voice/leave', {})).status).toBe(204)
  // Ana can see Varanda, so the switch sent her no removal for Sala. The first one she hears of
  // comes from the leaving.
  expect(await ana.next('VOICE_STATE_REMOVE')).toEqual({ userId: caio.id, channelId: varanda })
})

test('a call that goes on at another computer is left alone by the first one', async () => {
  const { id } = channelNamed(server, 'Sala')
  // Same account, another session: the call routes compare session ids to tell the two computers
  // apart.
  const pc = await testClient(server, 'caio', `s${caio.id}_${'a'.repeat(32)}`)
  const back = { returning: true }
  // Returning is accepted as long as the last join came from this same session.
  expect([(await join(caio, id)).status, (await join(caio, id, back)).status]).toEqual([200, 200])
  await join(pc, id)
  expect((await join(caio, id, back)).status).toBe(409)
  expect((await caio.call('PATCH', '/voice/state', { selfMute: true })).status).toBe(409)
  // Leaving from the computer that lost the call is ignored without an error, so the state must
  // still be there afterwards.
  await caio.call('POST', '/voice/leave', {})
  expect(server.data.voice.get(caio.id)).toMatchObject({ channelId: id, selfMute: false })
  // Whoever sits down at the first one again takes the call back.
  expect((await join(caio, id)).status).toBe(200)
  await caio.call('POST', '/voice/leave', {})
  expect(server.data.voice.has(caio.id)).toBe(false)
  pc.close()
})

test('a moderator silences, moves and disconnects', async () => {
  const sala = channelNamed(server, 'Sala').id
  await join(caio, sala)
  await join(ana, sala)
  const onOwner = (what: string) =>
    bruno.call('POST', `/voice/${sala}/members/${ana.id}/${what}`, { mute: true })
  // Bruno has the rights, as his later calls on Caio show; it is Ana's higher rank that stops him.
  expect([(await onOwner('mute')).status, (await onOwner('disconnect')).status]).toEqual([403, 403])
  await ana.call('POST', '/voice/leave', {})
  await clear()
  const act = (what: string, body = {}, by = bruno) =>
    by.call('POST', `/voice/${sala}/members/${caio.id}/${what}`, body)
  expect((await act('mute', { mute: true }, caio)).status).toBe(403)
  await act('mute', { mute: true })
  expect(await caio.next('VOICE_STATE_UPDATE')).toMatchObject({ serverMute: true })
  // The microphone is missing from the permitted sources, which cuts a muted person off at the
  // media server and not just on the page.
  expect(done.pop()).toBe(`permit ${caio.id} camera screen_share`)
  // Leaving and coming back doesn't end it.
  await caio.call('POST', '/voice/leave', {})
  // The mute is also kept on the server's member record, from which a new state takes it.
  expect((await join(caio, sala)).body.canPublishSources).not.toContain('microphone')
  await act('mute', { mute: false })

  const channelId = channelNamed(server, 'Varanda').id
  // Moving only sends a request to the page. This client doesn't act on it, so Caio's state stays
  // in Sala and the disconnect below still finds him there.
  await act('move', { channelId })
  expect(await caio.next('VOICE_MOVE')).toMatchObject({ fromChannelId: sala, channelId, byUserId: bruno.id })
  await act('disconnect')
  expect(done.pop()).toBe(`remove ${caio.id}`)
  expect((await act('disconnect')).status).toBe(404)
})

test('a right that is taken or given during a call counts at once', async () => {
  const sala = channelNamed(server, 'Sala').id
  await join(caio, sala)
  const path = `/channels/${sala}/overwrites/member/${caio.id}`
  await ana.call('PUT', path, { allow: '0', deny: String(PERMISSIONS.SPEAK | PERMISSIONS.SCREEN_SHARE) })
  // Splice empties the list as it reads it. The full permit expected below may already have been
  // logged by an earlier test, and would otherwise pass for the new one.
  expect(done.splice(0)).toContain(`permit ${caio.id} camera`)
  await ana.call('DELETE', path)
  expect(done).toContain(`permit ${caio.id} microphone camera screen_share`)
  await caio.call('POST', '/voice/leave', {})
})

test('who is put out while their gateway is away hears no more of the call', async () => {
  const { id, serverId } = channelNamed(server, 'Sala')
  const bia = await testClient(server, 'bianog')
  await join(bia, id)
  await ana.forget()
  bia.close()
  // Waits until the server has noticed the closed gateway. Only for somebody offline does ending
  // the call also remove them at the media server.
  await ana.next('PRESENCE_UPDATE')
  await ana.call('DELETE', `/servers/${serverId}/members/${bia.id}`)
  expect(done).toContain(`remove ${bia.id}`)
})

test('who takes messages from friends alone is called by them alone, and may call others', async () => {
  const { id } = (await bruno.call('POST', '/dms', { userId: caio.id })).body
  const { settings } = server.data.accounts.get(bruno.id)!
  settings.privacy.allowDmsFrom = 'friends'
  // Without the friendship, Caio falls under the friends-only setting.
  server.data.relations.get(bruno.id)?.delete(caio.id)
  // The call is still empty, so Caio would be the one calling and is refused. Once Bruno is in it,
  // the same join counts as an answer.
  expect((await join(caio, id)).status).toBe(403)
  expect([(await join(bruno, id)).status, (await join(caio, id)).status]).toEqual([200, 200])
  for (const client of [bruno, caio]) await client.call('POST', '/voice/leave', {})
  settings.privacy.allowDmsFrom = 'everyone'
})

test('a call in a direct message rings until it is answered, refused or given up', async () => {
  const { id } = (await ana.call('POST', '/dms', { userId: bruno.id })).body
  await clear()
  const reason = async (client: TestClient) => (await client.next('CALL_RING_CANCEL')).reason
  await join(ana, id, { video: true })
  const ring = { channelId: id, caller: { id: ana.id }, video: true }
  expect(await bruno.next('CALL_RING')).toMatchObject(ring)
  // A connection opened while the call is already ringing must be told of it too.
  const back = await testClient(server, 'bruno')
  expect(await back.next('CALL_RING')).toMatchObject(ring)
  back.close()
  await join(bruno, id)
  // Both sides hear the reason: the caller stops waiting and the other one's page stops ringing.
  expect([await reason(ana), await reason(bruno)]).toEqual(['answered', 'answered'])
  for (const client of [ana, bruno]) await client.call('POST', '/voice/leave', {})

  await clear()
  await join(ana, id)
  await bruno.call('POST', '/voice/ring/decline', { channelId: id })
  expect(await reason(ana)).toBe('declined')
  expect(await ana.next('MESSAGE_UPDATE')).toMatchObject({ content: 'call_missed' })
  await ana.call('POST', '/voice/leave', {})

  await clear()
  // Nobody answers this time: the caller leaving is what ends the ring.
  await join(ana, id)
  await ana.call('POST', '/voice/leave', {})
  expect(await reason(bruno)).toBe('canceled')
})

test('closing a conversation takes its closer out of its call', async () => {
  const { id } = (await ana.call('POST', '/dms', { userId: bruno.id })).body
  for (const client of [ana, bruno]) await join(client, id)
  await ana.call('DELETE', `/dms/${id}`)
  // Only the one who closed the conversation is taken out; Bruno stays in the call alone.
  expect([ana, bruno].map((client) => server.data.voice.get(client.id)?.channelId)).toEqual([undefined, id])
  await bruno.call('POST', '/voice/leave', {})
})

test('reactions to a shared screen reach the call, five in five seconds', async () => {
  const varanda = channelNamed(server, 'Varanda').id
  await join(ana, varanda)
  const rafa = server.userId('rafa_r')
  // Nobody plays Rafa's client here, so the flag that the reaction route asks for is set straight
  // in the data.
  server.data.voice.get(rafa)!.selfStream = true
  const react = (body: object) => ana.call('POST', `/voice/streams/${rafa}/react`, body)
  // These five seconds don't pass on a slow machine either.
  vi.setSystemTime(Date.now())
  // Emoji and text together are refused before anything is counted, so five more still fit below.
  expect((await react({ emoji: '🎉', text: 'oi' })).status).toBe(400)
  for (let sent = 0; sent < 5; sent++) expect((await react({ emoji: '🎉' })).status).toBe(204)
  // Text and emoji share one count, so the sixth is too many although it is the first text.
  expect((await react({ text: 'boa!' })).status).toBe(429)
  expect(await ana.next('SCREEN_REACT')).toEqual({
    streamerId: rafa,
    userId: ana.id,
    channelId: varanda,
    emoji: '🎉',
  })
})

test('without a media server there are no calls', async () => {
  // Started without media, on port 0, which lets the system pick a free one.
  const silent = await startDevServer({ port: 0 })
  const client = await testClient(silent, 'ana')
  expect((await join(client, channelNamed(silent, 'Sala').id)).status).toBe(503)
  expect((await client.call('GET', '/meta')).body).toMatchObject({ mediaConfigured: false, mediaUrl: null })
  client.close()
  await silent.close()
})
