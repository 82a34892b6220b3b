import type { App } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { NO_SUCH_SONG, searchSongs, type Found } from '../../songs/songs.ts'

/** What a link or a name puts into the queue. */
export function songsFor(input: string): Found {
  const found = searchSongs(input)
  if (!found.songs.length) throw new Failure(404, NO_SUCH_SONG)
  return found.playlist ? found : { ...found, songs: found.songs.slice(0, 1) }
}

/** The card that tells of an addition in the music channel. */
export const additionCard = (app: App, callId: string, found: Found, count: number, via?: string) => ({
  k: found.playlist ? 'playlist' : 'song',
  via,
  source: found.source,
  title: found.songs[0].title,
  count,
  call: app.data.channels.get(callId)?.name,
})
