import { afterAll, expect, test } from 'vitest'
import { channelNamed, openDemo, type TestClient } from '../test-client.ts'

const { server, ana, bruno, caio, close } = await openDemo()
afterAll(close)
/** The channel "jogos", which all three see. */
const jogos = `/channels/${channelNamed(server, 'jogos').id}`

const send = async (client: TestClient, body: object) =>
  (await client.call('POST', `${jogos}/messages`, body)).body

test('a message reaches everybody, once even if it is sent again', async () => {
  const body = { content: `oi <@${bruno.id}>`, nonce: 'n1' }
  const message = await send(ana, body)
  expect((await send(ana, body)).id).toBe(message.id)
  expect(await bruno.next('MESSAGE_CREATE')).toMatchObject({ id: message.id, mentions: [bruno.id] })
  expect(await bruno.next('NOTIFICATION_CREATE')).toMatchObject({
    type: 'mention',
    data: { authorId: ana.id },
  })
  expect((await ana.next('MESSAGE_CREATE')).nonce).toBe('n1')
  expect(await ana.next('READ_STATE_UPDATE')).toMatchObject({ lastReadMessageId: message.id })
  expect((await send(ana, { content: '  ' })).error.details[0].path).toBe('content')
})

test('pages run newest first, before and around a message', async () => {
  const geral = channelNamed(server, 'geral')
  const ids = geral.messages.map(({ id }) => id)
  const page = async (query: string) => {
    const { body } = await ana.call('GET', `/channels/${geral.id}/messages?${query}`)
    return body.map(({ id }: { id: string }) => id)
  }
  expect(await page('limit=3')).toEqual(ids.slice(-3).toReversed())
  expect(await page(`limit=2&before=${ids[5]}`)).toEqual([ids[4], ids[3]])
  expect(await page(`limit=50&around=${ids[60]}`)).toContain(ids[60])
  expect((await ana.call('GET', `/channels/${geral.id}/messages?limit=101`)).status).toBe(400)
})

test('a reaction is told only when something changes', async () => {
  const { id } = await send(ana, { content: 'reajam' })
  const path = `${jogos}/messages/${id}/reactions/${encodeURIComponent('🎉')}`
  for (const method of ['PUT', 'PUT', 'DELETE', 'DELETE'])
    expect((await caio.call(method, path)).status).toBe(204)
  await bruno.catchUp()
  const told = bruno.events.filter(({ name }) => name.startsWith('REACTION')).map(({ name }) => name)
  expect(told).toEqual(['REACTION_ADD', 'REACTION_REMOVE'])
  expect((await caio.call('PUT', `${jogos}/messages/${id}/reactions/abc`)).status).toBe(400)
})

test('only the author edits, and moderators delete what others wrote', async () => {
  const { id } = await send(caio, { content: 'errado' })
  const path = `${jogos}/messages/${id}`
  expect((await bruno.call('PATCH', path, { content: 'certo' })).status).toBe(403)
  expect((await caio.call('PATCH', path, { content: 'certo' })).body.editedAt).toBeTruthy()
  const reply = await send(ana, { content: 'resposta', replyToId: id })
  expect((await bruno.call('DELETE', path)).status).toBe(204)
  const [newest] = (await ana.call('GET', `${jogos}/messages?limit=1`)).body
  expect(newest).toMatchObject({ id: reply.id, replyTo: { deleted: true, content: null, author: null } })
  expect((await send(ana, { content: 'tarde demais', replyToId: id })).replyTo.deleted).toBe(true)
  expect((await caio.call('DELETE', `${jogos}/messages/${reply.id}`)).status).toBe(403)
})

test('the list of mentions follows what becomes of their messages', async () => {
  const { id } = await send(ana, { content: `segredo, <@${bruno.id}>` })
  const told = async () => (await bruno.call('GET', '/notifications?limit=1')).body[0].data.preview
  const path = `${jogos}/messages/${id}`
  await ana.call('PATCH', path, { content: `nada, <@${bruno.id}>` })
  expect(await told()).toBe(`nada, <@${bruno.id}>`)
  await ana.call('DELETE', path)
  expect(await told()).toBe('(mensagem excluída)')
})

test('a mention that is deleted or edited away is counted no more, also by a page that never saw it', async () => {
  const sent = [
    await send(ana, { content: `<@${bruno.id}>` }),
    await send(ana, { content: `<@${bruno.id}>` }),
    await send(ana, { content: `<@${bruno.id}>` }),
  ]
  await bruno.forget()
  for (const { id } of sent.slice(1)) await ana.call('DELETE', `${jogos}/messages/${id}`)
  await ana.call('PATCH', `${jogos}/messages/${sent[0].id}`, { content: 'Oi' })
  const { mentionCount } = await bruno.next('READ_STATE_UPDATE')
  for (const fewer of [1, 2])
    expect(await bruno.next('READ_STATE_UPDATE')).toMatchObject({ mentionCount: mentionCount - fewer })
})

test('votes count once for each person, and everybody has their own', async () => {
  const body = { question: 'Pizza?', options: ['Sim', 'Claro', 'Óbvio'], multiple: false }
  const { id } = (await ana.call('POST', `${jogos}/polls`, body)).body
  const vote = (client: TestClient, ...optionIds: number[]) =>
    client.call('PUT', `${jogos}/messages/${id}/poll`, { optionIds })
  expect((await vote(bruno, 0, 1)).status).toBe(400)
  expect((await vote(bruno, 7)).status).toBe(400)
  await vote(bruno, 0)
  await vote(bruno, 1)
  await vote(caio, 1)
  const [message] = (await bruno.call('GET', `${jogos}/messages?limit=1`)).body
  expect(message.poll).toMatchObject({ voters: 2, myVotes: [1] })
  expect(message.poll.options.map(({ votes }: { votes: number }) => votes)).toEqual([0, 2, 0])
})

test.each([
  [{ k: 'dado', sides: 20 }, 1, 20],
  [{ k: 'numero', min: -5, max: 5 }, -5, 5],
  [{ k: 'moeda' }, 'coroa', 'cara'],
])('%j draws from the first to the last', async (request, first, last) => {
  const draws = []
  for (const chance of [0, 0.999]) {
    server.app.random = () => chance
    draws.push((await ana.call('POST', `${jogos}/roll`, request)).body.roll.v)
  }
  expect(draws).toEqual([first, last])
})

test('picks stay secret until two people have played', async () => {
  const { id } = (await ana.call('POST', `${jogos}/roll`, { k: 'jokenpo' })).body
  const pick = (client: TestClient, choice: number) =>
    client.call('POST', `${jogos}/messages/${id}/jokenpo`, { pick: choice })
  await caio.forget()
  await pick(ana, 0)
  expect((await caio.next('MESSAGE_UPDATE')).roll.players).toEqual([{ id: ana.id }])
  expect((await pick(ana, 1)).status).toBe(409)
  await pick(bruno, 1)
  expect(await caio.next('MESSAGE_UPDATE')).toMatchObject({
    roll: { done: true, players: [{ pick: 0 }, { pick: 1 }] },
    content: expect.stringContaining('**Bruno** venceu'),
  })
  expect((await pick(caio, 2)).status).toBe(409)
})

async function upload(client: TestClient, query: string, name: string, bytes: Uint8Array<ArrayBuffer>) {
  const form = new FormData()
  form.append('file', new File([bytes], name))
  return (await client.call('POST', `/attachments${query}`, form)).body
}

test('a view-once picture opens once for each person, and goes when all have seen it', async () => {
  const dm = (await ana.call('POST', '/dms', { userId: bruno.id })).body
  const picture = new Uint8Array(server.data.pictures.get('gato')!.bytes)
  const [file] = await upload(ana, '?viewOnce=1', 'pasta\\foto\u202Egnp.png', picture)
  expect(file).toMatchObject({
    filename: 'fotognp.png',
    isImage: true,
    width: 128,
    viewOnce: { opened: false },
  })
  const open = (client: TestClient) => client.call('POST', `/attachments/${file.id}/view-once`)
  expect((await open(bruno)).status).toBe(404)

  await ana.call('POST', `/channels/${dm.id}/messages`, { attachmentIds: [file.id] })
  expect((await bruno.call('GET', `/attachments/${file.id}/download`)).status).toBe(403)
  expect((await open(ana)).status).toBe(403)
  expect((await open(caio)).status).toBe(404)
  expect((await open(bruno)).status).toBe(200)
  expect(await ana.next('ATTACHMENT_VIEWED')).toMatchObject({ userId: bruno.id, views: 1, expired: true })
  expect(await open(bruno)).toMatchObject({ status: 410, body: { error: { code: 'VIEW_ONCE_EXPIRED' } } })
})

test('a file belongs to whoever sent it, and to one message', async () => {
  const [file] = await upload(ana, '', 'nota.txt', new Uint8Array(0))
  expect((await send(bruno, { attachmentIds: [file.id] })).error.code).toBe('VALIDATION')
  await send(ana, { attachmentIds: [file.id] })
  expect((await send(ana, { attachmentIds: [file.id] })).error.code).toBe('VALIDATION')
  const answer = await fetch(`${server.url}/api/v1/attachments/${file.id}/download`, {
    headers: { Authorization: `Bearer ${bruno.token}` },
  })
  expect(answer.headers.get('content-disposition')).toContain('nota.txt')
})

test.each([
  '49492a0008000000' + '0100' + '120103000100000006000000',
  '4d4d002a00000008' + '0001' + '011200030000000100060000',
])('a photo taken upright has the size at which it is shown (%s)', async (exif) => {
  const photo = Buffer.from(`ffd8ffe10022457869660000${exif}00000000ffc00011080bd00fc003`, 'hex')
  const [file] = await upload(ana, '', 'foto.jpg', new Uint8Array(photo))
  expect(file).toMatchObject({ width: 3024, height: 4032 })
})

test('a closed conversation comes back with the next message', async () => {
  const dm = (await ana.call('POST', '/dms', { userId: caio.id })).body
  await caio.call('DELETE', `/dms/${dm.id}`)
  expect(await caio.next('CHANNEL_DELETE')).toEqual({ id: dm.id })
  await caio.forget()
  await ana.call('POST', `/channels/${dm.id}/messages`, { content: 'voltou' })
  await caio.next('MESSAGE_CREATE')
  expect(caio.events[0]).toMatchObject({ name: 'DM_CREATE', payload: { recipients: [{ id: ana.id }] } })
})

test('searching finds the starts of words without accents, in readable channels alone', async () => {
  const find = async (client: TestClient, q: string) =>
    (await client.call('GET', `/search/messages?q=${encodeURIComponent(q)}`)).body
  expect((await find(ana, 'feijao')).total).toBe(0)
  await send(ana, { content: 'Tem FEIJÃO tropeiro' })
  expect((await find(ana, 'tropei feijao')).messages[0].content).toBe('Tem FEIJÃO tropeiro')
  expect((await find(ana, 'canal secreto')).total).toBe(1)
  expect((await find(caio, 'canal secreto')).total).toBe(0)
})

test('@todos calls everybody once in five minutes, and only from those who may', async () => {
  expect((await send(caio, { content: '@todos' })).mentionEveryone).toBe(false)
  expect((await send(bruno, { content: 'ei @todos!' })).mentionEveryone).toBe(true)
  expect((await send(bruno, { content: '@todos' })).mentionEveryone).toBe(false)
})

test('link previews follow the message, and its author refuses or removes them', async () => {
  const refused = await send(caio, { content: 'sem https://example.com/', noEmbeds: true })
  await caio.call('PATCH', `${jogos}/messages/${refused.id}`, { content: 'Sem https://example.com/' })
  const { id } = await send(caio, { content: 'vejam https://example.com/' })
  let update = await ana.next('MESSAGE_UPDATE')
  while (update.id !== id) update = await ana.next('MESSAGE_UPDATE')
  expect(update.embeds[0]).toMatchObject({ url: 'https://example.com/', site: 'Example' })
  expect((await ana.call('DELETE', `${jogos}/messages/${id}/embeds`)).status).toBe(403)
  await caio.call('DELETE', `${jogos}/messages/${id}/embeds`)
  const newest = (await ana.call('GET', `${jogos}/messages?limit=2`)).body
  expect(newest.map(({ embeds }: { embeds?: unknown }) => embeds)).toEqual([undefined, undefined])
})
