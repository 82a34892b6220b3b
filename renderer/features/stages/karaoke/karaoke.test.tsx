/*
 * Tests the karaoke stage as a user meets it: events go in through `onKaraoke`, the rendered page
 * and the requests come out. A test renders nothing itself, since `beforeEach` has already mounted
 * the stage in channel 5 with fake timers running. The music player and the ear are mocked, so
 * playback is judged by what the karaoke hands to `setExternalPlayer`. The stores outlive a test,
 * so one that changes a setting has to put it back.
 */
import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { setExternalPlayer } from '#features/activities/index.ts'
import type { KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { buttons, click, render, toasts, type } from '../../../../test/dom.tsx'
import { SINGING, SONG } from '../../../../test/karaoke-view.ts'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { onKaraoke } from './client.ts'
import { KaraokeStage } from './karaoke-stage.tsx'
import { playKaraokePreview } from './player.ts'
import { suggestKaraoke } from './search/actions.ts'
import * as pieces from './sing/lyric-pieces.ts'
import { lyricBreak } from './sing/timing.ts'
import { useKaraoke } from './store.ts'

vi.mock('#core/sound/play-cue.ts')
vi.mock('#features/activities/music/player.ts')
// The stage needs just these two from the ear, and the real module would start following the view
// as soon as it loads.
vi.mock('./ear/index.ts', () => ({ loadKaraokeEar: async () => {}, newMicTest() {} }))

const LOBBY = { phase: 'lobby', song: null } as const

/**
 * The channel has to be the one that `beforeEach` puts in the call store.
 */
const hear = (event: { t: string; [more: string]: unknown }) =>
  act(async () => onKaraoke({ channelId: '5', ...event }))
const show = (more: Partial<KaraokeView> = {}) => hear({ t: 'view', view: { ...SINGING, ...more } })
/**
 * `m` holds one digit for each sung word of the song, nine in all, counted through the lines.
 */
const mark = (m: string) => hear({ t: 'live', live: { [ana.id]: { s: 0, h: 0, n: 9, p: [], m } } })
const texts = (selector: string) => [...document.querySelectorAll(selector)].map((one) => one.textContent)
/**
 * The newest registration counts: an object while the karaoke holds the player, null once it is
 * given back.
 */
const player = () => vi.mocked(setExternalPlayer).mock.lastCall![0]!

// The fake timers come before the render, so that timers set by the stage can be advanced and
// counted.
beforeEach(async () => {
  vi.useFakeTimers()
  enter()
  answer({})
  useCall.setState({ channelId: '5' })
  await render(<KaraokeStage />)
})
afterEach(async () => {
  await act(async () => useCall.setState({ channelId: null }))
  vi.useRealTimers()
  vi.restoreAllMocks()
})

// The wanted `at` is in seconds, the server's time in milliseconds: 31 000 has to give 30. The
// last row repeats that moment with a length of 0, which must not be taken for an end already
// reached.
test.each<[string, Partial<KaraokeView>, object]>([
  ['waits in the count', { phase: 'count', serverTime: 0 }, { at: 0, play: false }],
  ['follows the song', { serverTime: 31_000 }, { at: 30, play: true }],
  ['is parked just before the end', { serverTime: 60_700 }, { at: 60, play: false }],
  ['plays a video of unknown length', { serverTime: 31_000, videoDuration: 0 }, { at: 30, play: true }],
])('the player %s, takes no preview, and is given back', async (_, view, wanted) => {
  await show(view)
  // Asked for while the song holds the player, so the id below must still be the song's.
  playKaraokePreview('outro-video')
  expect(player().want()).toMatchObject({ id: SINGING.video, ...wanted })
  await hear({ t: 'view', view: null })
  expect(player()).toBeNull()
  // Closing the view has to take every timer of the stage with it.
  expect(vi.getTimerCount()).toBe(0)
})

test('the end of the video is reported once, a known length never', async () => {
  const asked = answer({})
  await show()
  const event = { source: 'kivcall-music', id: SINGING.video! } as const
  player().onEvent({ ...event, type: 'duration', duration: 60 })
  player().onEvent({ ...event, type: 'ended' })
  player().onEvent({ ...event, type: 'ended' })
  // One count covers both claims, as a request for the length or for the second `ended` would make
  // it more than one.
  expect(asked.filter((request) => request.endsWith('/player'))).toHaveLength(1)
})

test('a microphone that was left off is told to the next room', async () => {
  const told: unknown[] = []
  answer({ 'PUT /karaoke/5/mic': (body) => told.push(body) })
  useKaraoke.setState({ mic: false })
  await show(LOBBY)
  expect(told).toEqual([{ on: false }])
  // Back to the value the other tests expect, because nothing resets the store between them.
  useKaraoke.setState({ mic: true })
})

test('a song is searched, previewed and suggested, also without a karaoke video', async () => {
  const hit = { ref: 'abc', title: 'Varanda', artist: 'Bramblo', duration: 0 }
  const suggested: unknown[] = []
  answer({
    'POST /karaoke/5/search': () => ({ hits: [hit] }),
    'POST /karaoke/5/videos': () => ({ videos: { karaoke: [], original: [{ id: 'o', title: 'Ao vivo' }] } }),
    'POST /karaoke/5/suggest': (body) => {
      suggested.push(body)
      return { view: { ...SINGING, ...LOBBY, queue: [SONG], pick: SONG.id } }
    },
  })
  await show(LOBBY)
  await type('input', ' va ')
  await click('Buscar')
  await act(async () => document.querySelector<HTMLElement>('.song-search .song-row button')!.click())
  await click('Ouvir Ao vivo')
  expect(player().want()).toMatchObject({ id: 'o', play: true })
  await click('Sugerir esta')
  // The version that was previewed, `o`, travels with the suggestion.
  expect(suggested).toEqual([{ ...hit, original: 'o' }])
  expect(toasts()).toEqual(['Varanda entrou nas sugestões'])
  expect(document.querySelector('input')!.value).toBe('')
  // Suggesting also ends the preview and gives the player back.
  expect(player()).toBeNull()
  expect(texts('[aria-label=Versão] :disabled')).toEqual(['Karaokênão achei'])
  expect(texts('[aria-label=Versão] [aria-checked=true]')).toEqual(['Originalcom o cantor'])
})

test('what is sought and found while the last song is being suggested outlives that and a song', async () => {
  const hits = ['Varanda', 'Quintal'].map((title) => ({ ref: title, title, artist: 'Bramblo', duration: 0 }))
  // Holds the suggestion's answer open, so that the second search is over before it comes.
  let arrive: (answer: object) => void = () => {}
  answer({
    'POST /karaoke/5/search': ({ q }) => ({ hits: hits.filter(({ title }) => title === q) }),
    'POST /karaoke/5/suggest': () => new Promise((resolve) => (arrive = resolve)),
  })
  await show(LOBBY)
  const search = async (text: string) => {
    await type('input', text)
    await click('Buscar')
  }
  await search('Varanda')
  // Not awaited: it cannot settle until `arrive` is called below.
  void suggestKaraoke(hits[0])
  await search('Quintal')
  // The late answer belongs to Varanda and must not clear the newer search for Quintal.
  await act(async () => arrive({ view: { ...SINGING, ...LOBBY } }))
  await show()
  await show(LOBBY)
  expect(texts('.song-search .song-name b')).toEqual(['Quintal'])
  expect(document.querySelector('input')!.value).toBe('Quintal')
})

test('a guest steers nothing, and removes only their own suggestions', async () => {
  const queue = [SONG, { ...SONG, id: '2', title: 'Minha', by: ana.id }]
  await show({ ...LOBBY, hostId: bruno.id, queue, pick: SONG.id })
  // With bruno as host, the one button left enabled is the removal of the suggestion made by ana.
  expect(buttons('.play-body button:not(:disabled)')).toEqual(['Tirar Minha das sugestões'])
})

test('marks land on their words around asides and hyphens; by heart, the rest stays hidden', async () => {
  await show({ config: { mode: 'memoria', version: 'karaoke' }, assign: [ana.id, null, bruno.id] })
  // Digits 0 to 4 fall on the first line, where the hyphenated word takes two, 0 and 2, and shows
  // the 2. Asides take none. Digit 5 is the 1 that uncovers `vem`, while `cantar` keeps its 0 and
  // stays hidden. The last line is bruno's, so it is readable without marks.
  await mark('020021000')
  expect(texts('[data-mark="2"]')).toEqual(['amor(oh)', 'guarda-chuva'])
  expect(texts('.lyric-line')).toEqual(['M·· amor(oh) d· guarda-chuva (ô ô)', 'vem c·····', 'até amanhã'])
  expect(texts('.karaoke-lyrics .play-tag').join()).toMatch(/Sua vez,Todo mundo,.*bruno/)
})

test('new scores, levels, time and a view of the same song redraw only the line whose marks changed', async () => {
  await show()
  // Called for each piece that is drawn, so its calls tell which lines were drawn again.
  const drawn = vi.spyOn(pieces, 'markOf')
  await mark('000000000')
  // Forgets the first drawing; from here on only redraws count.
  drawn.mockClear()
  // Only digit 5 differs from before, which is `vem`, so its line is drawn again with both its
  // pieces.
  await mark('000001000')
  await act(async () => useKaraoke.setState({ lvl: 0.5, part: 'vem', pt: 3 }))
  await act(() => vi.advanceTimersByTimeAsync(2000))
  // The clone is equal but not identical, so a comparison of the song by reference would redraw
  // every line.
  await show({ song: structuredClone(SONG), live: useKaraoke.getState().live })
  expect(drawn.mock.calls.map(([piece]) => piece.text)).toEqual(['vem', 'cantar'])
})

// 20.9 and 21 pin the moment at which the pause begins; at 59, after the pause, there is no
// further break.
test.each([
  [5, { kind: 'intro', from: 0, to: 12 }],
  [15, null],
  [20.9, null],
  [21, { kind: 'pause', from: 21, to: 46 }],
  [59, null],
])('the break at %d s is %o', (time, rest) => expect(lyricBreak(SONG, time)).toEqual(rest))

test('who only watched sees the winner; with an empty queue the way on is the lobby', async () => {
  // With no words at all the share of the lyrics must still read 0%, not the result of dividing by
  // zero.
  const result = { id: bruno.id, score: 89, pts: 89, hit: 0, words: 0, streak: 0, full: 0, lines: 0 }
  await show({ phase: 'end', results: [result] })
  expect(texts('.result-summary p')).toEqual(['brunolevou com 89 pontosMandou muito'])
  // The single result stands in the middle, with a vacant place on either side.
  expect(texts('.podium .play-name')).toEqual(['vaga', 'bruno', 'vaga'])
  expect(texts('.podium-cup small')).toEqual(['0% da letra'])
  expect(texts('.play-go')).toEqual(['Voltar para o lobby'])
})
