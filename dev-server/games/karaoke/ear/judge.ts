// The local server has no model of speech. Its ear hears voice and pitch: a word is said when there is a voice at
// its time, and sung when that voice has its note. This file runs in the ear's page as it is, so it imports only types.
import type { EarCommand, EarEvent } from '#shared/call-games/karaoke-ear.ts'
import type { Note } from '../../../songs/songs.ts'

interface Word {
  text: string
  from: number
  to: number
  notes: Note[]
}

/** A song is known by its vocabulary. */
export interface EarSong {
  vocab: string[]
  words: Word[]
}

interface Frame {
  /** Of its middle. */
  time: number
  /** A MIDI number, with its fraction. */
  pitch: number
}

const FRAME_SECONDS = 0.064
const QUIETEST_VOICE = 0.01
const [LOWEST_HZ, HIGHEST_HZ] = [73, 1000]
/** The least likeness of a voice to itself, one period later. */
const PERIODIC = 0.7
/** Multiples of the period are as good as the period itself: the first peak this near to the best one counts. */
const NEARLY_BEST = 0.9
const VOICED_SHARE = 0.3
/** Seconds by which singers follow the music: as a rule, and at most. */
const [USUAL_DELAY, LONGEST_DELAY] = [0.1, 0.25]
/** A word stays among those in progress this long, or nobody could read it. */
const SHOWN_SECONDS = 1
const VOICE_PER_TEST_WORD = 0.15

/** Null where there is no voice. */
function pitchOf(samples: Float32Array, rate: number): number | null {
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length
  if (Math.sqrt(power) < QUIETEST_VOICE) return null
  const shortest = Math.floor(rate / HIGHEST_HZ) - 1
  const likeness = Array.from({ length: Math.ceil(rate / LOWEST_HZ) + 2 - shortest }, (_, step) => {
    let [product, energy] = [0, 0]
    for (let early = 0, late = shortest + step; late < samples.length; early++, late++) {
      product += samples[early] * samples[late]
      energy += samples[early] * samples[early] + samples[late] * samples[late]
    }
    return energy && (2 * product) / energy
  })
  const peaks = [...likeness.keys()].filter(
    (step) => likeness[step] > likeness[step - 1] && likeness[step] >= likeness[step + 1],
  )
  const best = Math.max(...peaks.map((step) => likeness[step]))
  if (best < PERIODIC) return null
  const period = shortest + peaks.find((step) => likeness[step] >= NEARLY_BEST * best)!
  return 69 + 12 * Math.log2(rate / period / 440)
}

/** Within a semitone, in any octave. */
function isInTune({ time, pitch }: Frame, note: Note): boolean {
  const apart = Math.abs(pitch - note.pitch) % 12
  return time >= note.from && time <= note.to + LONGEST_DELAY && Math.min(apart, 12 - apart) <= 1
}

/** The frames of a word that was said; none for one that wasn't. */
function voiceOf({ from, to }: Word, voice: Frame[]): Frame[] {
  const frames = voice.filter(({ time }) => time >= from + USUAL_DELAY && time < to + USUAL_DELAY)
  return frames.length * FRAME_SECONDS >= VOICED_SHARE * (to - from) ? frames : []
}

interface Listening {
  rate: number
  vocab: string[]
  /** None in a test of the microphone. */
  song?: EarSong
  /** Only the frames with a voice. */
  voice: Frame[]
  /** Samples that don't fill a frame yet. */
  rest: Float32Array
  /** How many words have been decided. */
  done: number
}

/** Gives the function that takes the commands. */
export function createEar(songs: EarSong[], tell: (event: EarEvent) => void): (command: EarCommand) => void {
  let listening: Listening | null = null
  let now = 0

  function record(ear: Listening, pcm: Float32Array, at: number): void {
    const samples = new Float32Array(ear.rest.length + pcm.length)
    samples.set(ear.rest)
    samples.set(pcm, ear.rest.length)
    const size = Math.round(FRAME_SECONDS * ear.rate)
    let start = 0
    for (; start + size <= samples.length; start += size) {
      const pitch = pitchOf(samples.subarray(start, start + size), ear.rate)
      if (pitch !== null)
        ear.voice.push({ time: at + (start + size / 2 - ear.rest.length) / ear.rate, pitch })
    }
    ear.rest = samples.slice(start)
    now = at + pcm.length / ear.rate
  }

  /** The words that were said since the last call. */
  function takeSaid(ear: Listening, isFlush: boolean): Word[] {
    const { song, voice, done } = ear
    if (!song) {
      ear.done = Math.floor((voice.length * FRAME_SECONDS) / VOICE_PER_TEST_WORD)
      return ear.vocab.slice(done, ear.done).map((text) => ({ text, from: now, to: now, notes: [] }))
    }
    const isOver = (word?: Word) => word && (isFlush ? word.from : word.to + USUAL_DELAY) < now
    while (isOver(song.words[ear.done])) ear.done++
    return song.words.slice(done, ear.done).filter((word) => voiceOf(word, voice).length)
  }

  function report(ear: Listening, isFlush: boolean): void {
    const said = takeSaid(ear, isFlush)
    const text = said.map((word) => word.text).join(' ')
    const ws = said.map((word) => ({ w: word.text, t: word.from }))
    // The page waits for the answer to a flush, even an empty one.
    if (text || isFlush) tell({ type: 'words', text, ws, from: said[0]?.from ?? 0, to: said.at(-1)?.to ?? 0 })
    const lastVoice = ear.voice.at(-1)?.time ?? -Infinity
    const sounding = ear.song?.words.filter(({ from, to }) => from <= lastVoice && to > now - SHOWN_SECONDS)
    const partial = sounding?.filter((word) => voiceOf(word, ear.voice).length).map((word) => word.text)
    if (!isFlush) tell({ type: 'partial', text: partial?.join(' ') ?? ear.vocab[ear.done - 1] })
  }

  function recheck({ song, voice, vocab, done }: Listening, from: number, to: number) {
    if (!song) return vocab.slice(0, done).map((w) => ({ w, c: 1 }))
    return song.words.flatMap((word) => {
      const frames = word.from >= from && word.from < to ? voiceOf(word, voice) : []
      const inTune = frames.filter((frame) => word.notes.some((note) => isInTune(frame, note)))
      return frames.length ? { w: word.text, c: inTune.length / frames.length } : []
    })
  }

  return (command) => {
    switch (command.cmd) {
      case 'load':
        return tell({ type: 'ready' })
      case 'start': {
        const vocab = command.vocab.filter((word) => word !== '[unk]')
        const song = songs.find((one) => one.vocab.join() === vocab.join())
        listening = { rate: command.sr, vocab, song, voice: [], rest: new Float32Array(), done: 0 }
        now = 0
        return tell({ type: 'started' })
      }
      case 'audio':
        if (!listening) return
        record(listening, command.pcm, command.at)
        return report(listening, false)
      case 'flush':
        return listening ? report(listening, true) : tell({ type: 'words' })
      case 'check': {
        const words = listening ? recheck(listening, command.from, command.to) : []
        return tell({
          type: 'checked',
          id: command.id,
          words: words.filter(({ w }) => command.vocab.includes(w)),
        })
      }
      case 'stop':
        listening = null
    }
  }
}
