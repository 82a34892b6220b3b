import { expect, test } from 'vitest'
import type { EarEvent } from '#shared/call-games/karaoke-ear.ts'
import { mulberry32 } from '#shared/random.ts'
import { hertzOf } from '../../../songs/notation.ts'
import { SONGS } from '../../../songs/songs.ts'
import { earSongOf } from './index.ts'
import { createEar } from './judge.ts'

const [RATE, BLOCK] = [16_000, 4096]
const SONG = earSongOf(SONGS[0])
const WORDS = SONG.words.slice(0, 10)
const NOTES = WORDS.flatMap(({ notes }) => notes)

type Voice = (seconds: number) => number

function singer(semitones: number, delay = 0): Voice {
  let phase = 0
  return (seconds) => {
    const note = NOTES.find(({ from, to }) => seconds - delay >= from && seconds - delay < to)
    if (!note) return 0
    phase += (2 * Math.PI * hertzOf(note.pitch + semitones)) / RATE
    return 0.2 * Math.sin(phase) + 0.1 * Math.sin(2 * phase)
  }
}

/** The words that the ear took as said, and as sung. */
function listen(voice: Voice, vocab = SONG.vocab, until = WORDS.at(-1)!.to + 0.3) {
  const events: EarEvent[] = []
  const obey = createEar([SONG], (event) => events.push(event))
  obey({ cmd: 'start', sr: RATE, vocab: [...vocab, '[unk]'] })
  for (let at = 0; at < until; at += BLOCK / RATE)
    obey({
      cmd: 'audio',
      at,
      pcm: Float32Array.from({ length: BLOCK }, (_, step) => voice(at + step / RATE)),
    })
  obey({ cmd: 'flush' })
  expect(events.at(-1)?.type).toBe('words')
  obey({ cmd: 'check', id: 1, from: 0, to: until, vocab })
  const said = events.flatMap((event) => (event.type === 'words' ? event.ws! : []))
  const sung = events.flatMap((event) => (event.type === 'checked' ? event.words! : []))
  return [said.length, sung.filter(({ c }) => c >= 0.4).length]
}

const noise = mulberry32(1)

test.each<[string, Voice, number[]]>([
  ['silence', () => 0, [0, 0]],
  ['loud noise', () => noise() - 0.5, [0, 0]],
  ['the tune', singer(0), [10, 10]],
  ['the tune an octave lower and late', singer(-12, 0.15), [10, 10]],
  ['the rhythm, a tritone off', singer(6), [10, 0]],
])('%s', (_, voice, words) => expect(listen(voice)).toEqual(words))

test('a phrase that is no song gets a word for each bit of voice', () => {
  const hum: Voice = (seconds) => (seconds < 0.5 ? 0.2 * Math.sin(2 * Math.PI * 200 * seconds) : 0)
  expect(listen(hum, ['um', 'dois', 'três', 'quatro', 'cinco'], 2)).toEqual([3, 3])
})
