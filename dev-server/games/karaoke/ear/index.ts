import { readFileSync } from 'node:fs'
import { lyricVocabulary } from '#shared/call-games/karaoke.ts'
import type { App } from '../../../core/app.ts'
import { Download } from '../../../core/routes.ts'
import { type Song, SONGS } from '../../../songs/songs.ts'
import type { EarSong } from './judge.ts'

const read = (name: string) => readFileSync(new URL(name, import.meta.url))

export const earSongOf = ({ lines, words }: Song): EarSong => ({
  vocab: lyricVocabulary(lines),
  words: words
    .filter(({ aside }) => !aside)
    .map(({ text, notes }) => ({
      text: lyricVocabulary([{ x: text }])[0],
      from: notes[0].from,
      to: notes.at(-1)!.to,
      notes,
    })),
})

/** The page that clients stream their microphone to. It has no token. */
export function ear({ routes }: App): void {
  routes.open(
    'GET',
    '/karaoke/ear',
    () => new Download({ type: 'text/html; charset=utf-8', bytes: read('ear.html') }),
  )
  routes.open('GET', '/karaoke/ear/songs', () => SONGS.map(earSongOf))
  routes.open('GET', '/karaoke/ear/judge.js', async () => {
    const { transformWithOxc } = await import('vite')
    const { code } = await transformWithOxc(read('judge.ts').toString(), 'judge.ts', { tsconfig: false })
    return new Download({ type: 'text/javascript; charset=utf-8', bytes: Buffer.from(code) })
  })
}
