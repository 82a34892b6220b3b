import { readFileSync } from 'node:fs'
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { found } from '../core/failure.ts'
import { Download } from '../core/routes.ts'
import { renderSong } from './render.ts'
import { recordingOf } from './songs.ts'

/** By video id. The same for every server of this process. */
const rendered = new Map<string, Uint8Array>()

/** The page that clients play videos in, and the recordings that it plays in their place. It has no token. */
export default function songs({ routes }: App): void {
  routes.open('GET', '/music/player', () => {
    const bytes = readFileSync(new URL('player.html', import.meta.url))
    return new Download({ type: 'text/html; charset=utf-8', bytes })
  })

  routes.open('GET', '/music/songs/:video', ({ params }) => {
    const { song, version } = found(recordingOf(params.video), 'Música não encontrada')
    const bytes = entry(rendered, params.video, () => renderSong(song, version))
    return new Download({ type: 'audio/wav', bytes })
  })
}
