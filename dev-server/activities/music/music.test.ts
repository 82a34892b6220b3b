import { afterEach, expect, test } from 'vitest'
import { MUSIC_LIMITS, type MusicState } from '#shared/music.ts'
import { endCall } from '../../calls/voice-states.ts'
import { SONGS } from '../../songs/songs.ts'
import { channelNamed } from '../../test-client.ts'
import { openCall } from '../test-call.ts'

const PLAYLIST = 'https://www.youtube.com/playlist?list=PL0123456789'
const TITLES = SONGS.map(({ title }) => title)
let close: () => Promise<void>
afterEach(() => close())

async function openMusic(...inputs: string[]) {
  const call = await openCall('Sala', 'ana', 'bruno')
  const { ana, app, channelId } = call
  close = call.close
  const ask = (path: string, body?: object, who = ana) =>
    who.call('POST', `/music/${channelId}/${path}`, body)
  const state = async (): Promise<MusicState> => (await ana.call('GET', `/music/${channelId}`)).body
  const control = async (action: string, more?: object): Promise<MusicState> =>
    (await ask('control', { action, ...more })).body
  await ask('start')
  for (const input of inputs) await ask('queue', { input })
  app.clock.advance(400)
  return { ...call, ask, state, control }
}

test('a track plays once it is ready, and the clock ends it, not an early or a repeated report', async () => {
  const { app, ask, state, control, bruno } = await openMusic()
  await ask('queue', { input: PLAYLIST })
  app.clock.advance(399)
  const loading = await state()
  expect([loading.queue[0].status, loading.position]).toEqual(['loading', 0])
  app.clock.advance(10_001)
  const ended = { trackId: loading.queue[0].id, kind: 'ended' }
  expect((await ask('report', ended)).body).toMatchObject({ index: 0, position: 10 })
  await control('seek', { position: SONGS[0].duration - 1 })
  await ask('report', ended)
  expect((await ask('report', ended, bruno)).body).toMatchObject({ index: 1, position: 0 })
  await control('pause')
  app.clock.advance(100_000)
  await control('play')
  app.clock.advance(SONGS[1].duration * 1000 + 2000)
  expect(await state()).toMatchObject({ index: 2, position: 2, playing: true })
})

test('the queue steps over what can not be played, goes back, and loses its current track', async () => {
  const { ask, state, control, ana } = await openMusic('varanda', 'maré', 'café')
  await control('next')
  await ask('report', { trackId: (await state()).queue[1].id, kind: 'unplayable' })
  expect(await state()).toMatchObject({ index: 2, queue: [{}, { status: 'error' }, {}] })
  expect((await ask('control', { action: 'jump', index: 1 })).status).toBe(409)
  expect(await control('prev')).toMatchObject({ index: 0, queue: [{ backBy: ana.id }, {}, {}] })
  await control('repeat', { on: true })
  expect(await control('remove', { index: 0 })).toMatchObject({ index: 1, playing: true })
  expect(await control('remove', { index: 1 })).toMatchObject({ index: 1, playing: false, queue: [{}] })
})

test('what two people ask of one song happens once', async () => {
  const { control, state } = await openMusic(PLAYLIST)
  const [first, second, third] = (await state()).queue.map(({ id }) => id)
  for (let people = 0; people < 2; people++)
    expect(await control('next', { trackId: first })).toMatchObject({ index: 1 })
  for (let people = 0; people < 2; people++) await control('remove', { trackId: third, index: 2 })
  expect((await state()).queue).toHaveLength(SONGS.length - 1)
  expect(await control('prev', { trackId: second })).toMatchObject({ index: 0 })
})

test('shuffle plays every track once, and with repeat goes round again', async () => {
  const { app, control } = await openMusic(PLAYLIST)
  app.random = () => 0.5
  const order = [(await control('shuffle', { on: true })).index]
  for (const _ of SONGS) order.push((await control('next')).index)
  expect(order).toEqual([0, 3, 4, 2, 5, 1, 6])
  await control('repeat', { on: true })
  await control('jump', { index: 1 })
  expect(await control('next')).toMatchObject({ index: 3, playing: true })
})

test('a full queue tells what it left out, and favourites outlive the music', async () => {
  const { ask, state } = await openMusic('maré', ...Array(49).fill(PLAYLIST))
  expect((await ask('queue', { input: PLAYLIST })).body).toEqual({ added: 5, skipped: 1 })
  const { queue } = await state()
  expect(queue).toHaveLength(MUSIC_LIMITS.QUEUE_MAX)
  await ask('fav', { trackId: queue[0].id, on: true })
  await ask('stop')
  await ask('start')
  await ask('favs/play')
  expect((await state()).queue).toMatchObject([{ title: 'Maré Boa', fav: true }])
})

test('only the call steers its music, which goes away in silence and ends with the last person', async () => {
  const { app, ask, state, ana, bruno, caio } = await openMusic()
  expect((await ask('stop', {}, caio)).status).toBe(409)
  await ask('leave', {}, bruno)
  const listeners = (await caio.call('GET', '/call-acts')).body.flatMap(({ music = [] }) => music)
  expect(listeners).toEqual([ana.id])
  expect((await ask('restart', { keep: true })).body).toMatchObject({ gen: 1, out: [] })
  app.clock.advance(5 * 60_000)
  expect((await caio.call('GET', '/music/active')).body.rooms).toMatchObject([{ away: true }])
  app.clock.advance(10 * 60_000)
  expect((await state()).active).toBe(false)
  await ask('start')
  endCall(app, ana.id)
  expect((await state()).active).toBe(true)
  endCall(app, bruno.id)
  expect((await state()).active).toBe(false)
})

test('the commands of the music channel work on the same queue, and each leaves its card', async () => {
  const { server, app, ana, state } = await openMusic()
  const path = `/baladinha/${channelNamed(server, 'baladinha').id}/cmd`
  app.random = () => 0
  const steps: [string, object | number][] = [
    ['surpresa', 409],
    ['next', 409],
    ['play nenhuma dessas', 404],
    [`play ${PLAYLIST}`, { k: 'playlist', source: 'youtube', count: 6, call: 'Sala' }],
    ['furar café', { k: 'song', via: 'furar', source: 'busca', title: TITLES[4] }],
    ['next', { title: TITLES[0], to: TITLES[4] }],
    ['voltar', { title: TITLES[0] }],
    ['pause', { title: TITLES[0] }],
    ['continuar', { title: TITLES[0] }],
    ['denovo', { title: TITLES[0] }],
    ['tirar 0', 404],
    ['tirar 2', { title: TITLES[1] }],
    ['fila', { n: 5, items: [4, 2, 3, 4, 5].map((at) => ({ t: TITLES[at], by: ana.id })) }],
    ['embaralhar', { n: 0 }],
    ['esvaziar', { n: 5 }],
    ['tocando', { title: TITLES[0], by: ana.id }],
    ['surpresa', { via: 'surpresa', title: TITLES[0] }],
  ]
  for (const [typed, expected] of steps) {
    const [cmd, ...words] = typed.split(' ')
    const { status, body } = await ana.call('POST', path, { cmd, arg: words.join(' ') })
    if (typeof expected === 'number') expect(status, typed).toBe(expected)
    else expect(body.message.music, typed).toMatchObject(expected)
    app.clock.advance(400)
  }
  expect(await state()).toMatchObject({ playing: true, index: 0, queue: [{}, {}] })
})
