import type { MusicCommandRecord } from '#shared/music.ts'

/** A song or playlist that somebody queued from the chat. */
export interface QueuedMusic {
  /** `playlist`, or anything else for a song. */
  k: string
  via?: string
  source: string
  title?: string | null
  /** Songs of a playlist. */
  count?: number
  /** The call it plays in. */
  call?: string | null
}

/** A command to the queue, as it was carried out. */
export interface MusicCommandMessage extends MusicCommandRecord {
  k: 'cmd'
  call?: string | null
  /** Who queued the song that plays. */
  by?: string | null
  /** The songs that wait, as far as they are listed. */
  items?: { t: string; by?: string | null }[]
}

export const isCommand = (music: QueuedMusic | MusicCommandMessage): music is MusicCommandMessage =>
  music.k === 'cmd'
