// The local server has no video site to ask. These songs stand in for it, for the music queue and for karaoke.
import { accentFold } from '#shared/accents.ts'
import type { LyricLine } from '#shared/call-games/karaoke.ts'
import { parseUrl } from '#shared/links.ts'
import { fnv1a } from '#shared/random.ts'
import { GROOVES } from './grooves.ts'
import { pitchOf, strokesOf } from './notation.ts'
import { SCORES, type Score } from './scores.ts'

/** Times are seconds from the song's start; `pitch` is a MIDI number. */
export interface Note {
  pitch: number
  from: number
  to: number
}

export interface SungWord {
  /** As it stands in its line, with its punctuation. */
  text: string
  /** Its place in `lines`. */
  line: number
  /** In parentheses: it need not be sung. */
  aside: boolean
  notes: Note[]
}

export type Version = 'original' | 'karaoke'

export interface Song {
  title: string
  artist: string
  /** Seconds. */
  duration: number
  /** The video id of each recording: with the melody, and without. */
  videos: { original: string; karaoke?: string }
  synced: boolean
  /** As they are given out: without times unless `synced`, else with an empty line where the singing pauses. */
  lines: LyricLine[]
  words: SungWord[]
  score: Score
}

/** Seconds for which the last chord rings. */
export const ENDING = 2.5

export const eighthOf = ({ bpm }: Score): number => 30 / bpm
export const barOf = (score: Score): number => GROOVES[score.groove].bass.length * eighthOf(score)

const toMs = (seconds: number) => Math.round(seconds * 1000) / 1000

function songOf(score: Score): Song {
  const { key, title, phrases, unsynced, originalOnly } = score
  const lines: LyricLine[] = []
  const words: SungWord[] = []
  phrases.forEach(([, text, tune], place) => {
    const timeAt = (eighths: number) => toMs(place * 2 * barOf(score) + eighths * eighthOf(score))
    if (!text || !tune) {
      if (!unsynced && lines.at(-1)?.x) lines.push({ t: timeAt(0), x: '' })
      return
    }
    const notes = strokesOf(tune.split(' ')).map(({ sign, at, length }) => ({
      pitch: pitchOf(sign),
      from: timeAt(at),
      to: timeAt(at + length),
    }))
    const line = lines.push({ t: unsynced ? null : notes[0].from, x: text.replaceAll('-', '') }) - 1
    let aside = false
    for (const syllables of text.split(' ').map((word) => word.split('-'))) {
      const word = syllables.join('')
      aside ||= word.startsWith('(')
      words.push({ text: word, line, aside, notes: notes.splice(0, syllables.length) })
      if (word.endsWith(')')) aside = false
    }
  })
  return {
    title,
    artist: 'Bramblo',
    duration: Math.round(phrases.length * 2 * barOf(score) + ENDING),
    videos: { original: `${key}-or`, ...(!originalOnly && { karaoke: `${key}-ka` }) },
    synced: !unsynced,
    lines,
    words,
    score,
  }
}

export const SONGS: Song[] = SCORES.map(songOf)

export function recordingOf(videoId: string): { song: Song; version: Version } | undefined {
  const song = SONGS.find(({ videos }) => Object.values(videos).includes(videoId))
  return song && { song, version: song.videos.original === videoId ? 'original' : 'karaoke' }
}

export interface Found {
  /** The best match first. */
  songs: Song[]
  playlist: boolean
  source: 'youtube' | 'spotify' | 'busca'
}

const plainWords = (text: string) =>
  accentFold(text)
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

/** A text is looked for in titles, then in the words. Any link gives a song, always the same; that of a playlist all. */
export function searchSongs(input: string): Found {
  const link = parseUrl(input)
  if (link && /^https?:$/.test(link.protocol)) {
    const playlist = /\/(playlist|album)\b/.test(link.pathname)
    const songs = playlist ? SONGS : [SONGS[fnv1a(input) % SONGS.length]]
    return { songs, playlist, source: link.hostname.includes('spotify') ? 'spotify' : 'youtube' }
  }
  const wanted = plainWords(input)
  const holding = (textOf: (song: Song) => string) =>
    wanted ? SONGS.filter((song) => plainWords(textOf(song)).includes(wanted)) : []
  const byTitle = holding(({ title, artist }) => `${title} ${artist} ${title}`)
  const byWords = holding(({ lines }) => lines.map(({ x }) => x).join(' '))
  return { songs: [...new Set([...byTitle, ...byWords])], playlist: false, source: 'busca' }
}

export const NO_SUCH_SONG = `Não achei essa. Este servidor só tem estas músicas: ${SONGS.map(({ title }) => `“${title}”`).join(', ')}.`
