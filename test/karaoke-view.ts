// Ana and Bruno sing a song of three lines, whose time 0 is the server's 1,000 ms.
import type { KaraokeSong, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { ana, bruno } from './records.ts'

export const SONG: KaraokeSong = {
  id: '1',
  title: 'Varanda',
  artist: 'Bramblo',
  by: bruno.id,
  synced: true,
  lines: [
    { t: 12, x: 'Meu amor(oh) de guarda-chuva (ô ô)' },
    { t: 16, x: 'vem cantar' },
    { t: 46, x: 'até amanhã' },
  ],
  videos: { original: 'varandaA-or' },
}

export const SINGING: KaraokeView = {
  channelId: '5',
  serverTime: 1000,
  phase: 'sing',
  hostId: ana.id,
  people: [ana, bruno].map(({ id }) => ({ id, pts: 0, wins: 0, songs: 0, mic: true })),
  queue: [],
  config: { mode: 'juntos', version: 'karaoke' },
  song: SONG,
  startAt: 1000,
  video: 'varandaA-or',
  videoDuration: 60,
  singers: [ana.id, bruno.id],
  live: {},
}
