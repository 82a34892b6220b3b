// The server's own songs, in the forms in which karaoke gives songs out.
import type {
  KaraokeHit,
  KaraokeSong,
  KaraokeVideo,
  KaraokeVideos,
  SongVersion,
} from '#shared/call-games/karaoke-view.ts'
import type { App } from '../../core/app.ts'
import { found } from '../../core/failure.ts'
import { coverUrl } from '../../songs/covers.ts'
import { recordingOf, type Song } from '../../songs/songs.ts'

export function hitOf({ videos, title, artist, duration, synced }: Song): KaraokeHit {
  return { ref: videos.original, title, artist, duration, synced }
}

export const songOfRef = (ref: string): Song => found(recordingOf(ref), 'Não achei essa música').song

export function videosOf(app: App, song: Song): KaraokeVideos {
  function candidates(version: SongVersion, title: string): KaraokeVideo[] {
    const id = song.videos[version]
    return id
      ? [{ id, title, thumb: coverUrl(app, song), duration: song.duration, channel: song.artist }]
      : []
  }
  return {
    karaoke: candidates('karaoke', `${song.title} (karaokê)`),
    original: candidates('original', song.title),
  }
}

export function entryOf(app: App, song: Song, id: string, by: string): KaraokeSong {
  const { title, artist, synced, lines, videos } = song
  const { karaoke, original } = videosOf(app, song)
  const info = { karaoke: karaoke[0], original: original[0] }
  return { id, by, title, artist, synced, lines, videos, info, thumb: coverUrl(app, song) }
}
