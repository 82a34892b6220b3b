import { expect, test } from 'vitest'
import { lyricLineWords } from '#shared/call-games/karaoke.ts'
import { GROOVES } from './grooves.ts'
import { SAMPLE_RATE } from './instruments.ts'
import { hertzOf } from './notation.ts'
import { renderSong } from './render.ts'
import { searchSongs, SONGS, type Version } from './songs.ts'

test.each(SONGS)(
  '$title has a note for every syllable, and a sung word for every one that counts',
  (song) => {
    for (const [, words, tune] of song.score.phrases) {
      if (!words || !tune) continue
      expect(tune.split(' '), words).toHaveLength(2 * GROOVES[song.score.groove].bass.length)
      expect(tune.match(/[A-G]/g), words).toHaveLength(words.split(/[ -]/).length)
    }
    song.lines.forEach(({ x }, line) => {
      const sung = song.words.filter((word) => word.line === line && !word.aside)
      expect(sung.flatMap(({ text }) => lyricLineWords(text))).toEqual(lyricLineWords(x))
    })
    for (const id of Object.values(song.videos)) expect(id).toMatch(/^[\w-]{11}$/)
  },
)

test('only the original has the melody, at the time of its words, and nothing is too loud', () => {
  const [song] = SONGS
  const { pitch, from, to } = song.words.at(-1)!.notes[0]
  function strengthOfNote(version: Version): number {
    const samples = new Int16Array(renderSong(song, version).buffer, 44)
    expect(samples.length / SAMPLE_RATE).toBe(song.duration)
    expect(samples.some((sample) => Math.abs(sample) > 32_000)).toBe(false)
    const turn = (2 * Math.PI * hertzOf(pitch)) / SAMPLE_RATE
    const part = [...samples.subarray(from * SAMPLE_RATE, to * SAMPLE_RATE)]
    const along = (wave: typeof Math.sin) =>
      part.reduce((sum, sample, at) => sum + sample * wave(at * turn), 0)
    return Math.hypot(along(Math.sin), along(Math.cos))
  }
  expect(strengthOfNote('original')).toBeGreaterThan(2 * strengthOfNote('karaoke'))
})

test.each([
  ['ACAI', ['Açaí com Granola']],
  ['bramblo maré boa', ['Maré Boa']],
  ['pão de queijo', ['Café na Janela']],
  ['noite', ['Boa Noite, Turma', 'Varanda Acesa']],
  ['???', []],
  ['https://', []],
  ['https://www.youtube.com/playlist?list=PL0123456789', SONGS.map(({ title }) => title)],
])('a search for %s', (input, titles) => {
  expect(searchSongs(input).songs.map(({ title }) => title)).toEqual(titles)
})
