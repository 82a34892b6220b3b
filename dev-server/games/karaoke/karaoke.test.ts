import { afterEach, expect, test } from 'vitest'
import type { KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { type KaraokeMode, lyricLineWords } from '#shared/call-games/karaoke.ts'
import { mulberry32 } from '#shared/random.ts'
import { openCall } from '../../activities/test-call.ts'
import { SONGS } from '../../songs/songs.ts'
import type { TestClient } from '../../test-client.ts'
import { dealLines, emptySheet, liveOf, markHeard } from './marks.ts'

const [VARANDA] = SONGS

let close: (() => Promise<unknown>) | undefined
afterEach(async () => {
  await close?.()
  close = undefined
})

async function night(channel: 'Sala' | 'Varanda', ...names: ('ana' | 'bruno' | 'caio')[]) {
  const call = await openCall(channel, ...names)
  close = call.close
  call.app.random = mulberry32(7)
  const ask = (who: TestClient, path: string, body?: object, method = 'POST') =>
    who.call(method, `/karaoke/${call.channelId}${path}`, body)
  const view = async (): Promise<KaraokeView> => (await ask(call.ana, '', undefined, 'GET')).body.view
  async function suggest(who: TestClient, q: string) {
    const [hit] = (await ask(who, '/search', { q })).body.hits
    return ask(who, '/suggest', { ...hit, title: 'Outro nome' })
  }
  for (const name of names) await ask(call[name], '/open')
  return { ...call, ask, view, suggest }
}

test.each<[KaraokeMode, string | undefined]>([
  ['juntos', undefined],
  ['revezamento', 'aa-bbaa'],
  ['coro', 'a--ab-b'],
])('%s deals the lines as %s', (mode, dealt) => {
  const lines = ['um', 'refrão', '', 'dois', 'três', 'Refrão!', 'quatro'].map((x) => ({ x, t: null }))
  const owners = dealLines(lines, ['a', 'b'], mode)
  expect(owners?.map((owner) => owner ?? '-').join('')).toBe(dealt)
})

test.each([
  ['a word in time', { f: ['noite'] }, 9, '01000'],
  ['one long gone', { f: ['noite'] }, 30, '00000'],
  ['one not yet sung', { f: ['devagar'], w: ['devagar'], wl: [0] }, 5, '00000'],
  ['a checked word', { f: ['caiu'], w: ['caiu'], wl: [0] }, 9, '00200'],
  ['one of another line', { w: ['caiu'], wl: [1] }, 30, '00000'],
  ['one without a line', { w: ['caiu'], wl: [-1] }, 30, '00200'],
  ['a word of somebody else', { f: ['luz'], w: ['luz'], wl: [1] }, 14, '00000'],
])('marks: %s', (_, heard, seconds, marks) => {
  const sheet = emptySheet(
    VARANDA,
    VARANDA.lines.map((_, line) => line === 0),
  )
  markHeard(sheet, heard, seconds)
  expect(liveOf(sheet, VARANDA.lines).m).toMatch(new RegExp(`^${marks}0+$`))
})

test('a song by heart: the last words count, a microphone that is off does not', async () => {
  const { ana, bruno, app, ask, view, suggest } = await night('Sala', 'ana', 'bruno')
  await suggest(bruno, VARANDA.title)
  await ask(ana, '/config', { mode: 'memoria', version: 'karaoke' }, 'PUT')
  expect((await ask(bruno, '/start')).status).toBe(403)
  await ask(ana, '/start')
  await ask(bruno, '/mic', { on: false }, 'PUT')
  app.clock.advance(5000)
  expect(await view()).toMatchObject({ phase: 'sing', queue: [], song: { title: VARANDA.title } })

  app.clock.advance(VARANDA.duration * 1000 + 6000)
  const words = VARANDA.lines.map(({ x }) => lyricLineWords(x))
  const heard = { w: words.flat(), wl: words.flatMap((ofLine, line) => ofLine.map(() => line)) }
  for (const singer of [ana, bruno]) await ask(singer, '/heard', heard)
  app.clock.advance(2000)
  const { results, people } = await view()
  expect(results).toMatchObject([
    { score: 100, pts: 120, streak: heard.w.length, full: 12, lines: 12 },
    { score: 0, pts: 0, streak: 0 },
  ])
  expect(people).toMatchObject([
    { pts: 120, wins: 1, songs: 1 },
    { pts: 0, wins: 0, songs: 1 },
  ])
  expect((await ask(bruno, '/again')).body.view.phase).toBe('lobby')
})

test('a song stopped in its count goes back; when the host leaves, the next one commands', async () => {
  const { ana, bruno, app, ask, view, suggest } = await night('Sala', 'ana', 'bruno')
  await suggest(ana, 'Boa Noite, Turma')
  const [song] = (await view()).queue
  expect((await ask(bruno, `/queue/${song.id}`, undefined, 'DELETE')).status).toBe(403)
  expect((await ask(ana, '/start')).body.view.video).toBe(song.videos.original)
  await ask(ana, '/stop')
  app.clock.advance(60_000)
  expect(await view()).toMatchObject({ phase: 'lobby', pick: song.id })

  await ask(ana, '/start')
  app.clock.advance(6000)
  await ask(ana, '', undefined, 'DELETE')
  expect((await ask(bruno, '/stop')).body.view.phase).toBe('score')
})

test('alone in "Varanda" there are songs to start, and the house sings most of their words', async () => {
  const { ana, app, ask, view } = await night('Varanda', 'ana')
  app.clock.advance(2000)
  expect((await view()).queue).toHaveLength(2)
  await ask(ana, '/start')
  app.clock.advance(120_000)
  const scores = (await view()).results!.map(({ score }) => score)
  expect(scores.pop()).toBe(0)
  expect(Math.min(...scores)).toBeGreaterThanOrEqual(49)
  expect(Math.max(...scores)).toBeLessThanOrEqual(91)
})
