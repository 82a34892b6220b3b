export const MUSIC_LIMITS = {
  /** Tracks in a call's queue. */
  QUEUE_MAX: 300,
  /** Tracks taken from one playlist. */
  PLAYLIST_MAX: 100,
  TRACK_MAX_SECONDS: 6 * 60 * 60,
  /** Longest link or search text. */
  INPUT_MAX: 300,
} as const

export interface MusicTrack {
  id: string
  /** Absent until the video is found. */
  videoId?: string
  /** Only a `ready` one plays. */
  status: 'pending' | 'loading' | 'ready' | 'error'
  error?: string
  title: string
  artist?: string
  /** Seconds; absent until known. */
  duration?: number
  thumb?: string
  /** A favourite of the channel. */
  fav?: boolean
  addedBy: string
  /** Who went back to it. */
  backBy?: string
}

/** The music of a call, as the server keeps it for everybody there. */
export interface MusicState {
  channelId: string
  active: boolean
  playing: boolean
  /** Changes at every start of a track, also of the same one. */
  play: number | string
  /** Changes at a restart, for which every client makes its player anew. */
  gen: number
  /** Who left the music for themselves. */
  out?: string[]
  serverTime: number
  /** Seconds into the current track at `serverTime`. */
  position: number
  queue: MusicTrack[]
  /** The current track; past the end after the last one. */
  index: number
  shuffle: boolean
  repeat: boolean
  /** How many favourites the channel has. */
  favs?: number
}

/** What those who only see a channel know of its music. */
export interface MusicPresence {
  channelId: string
  serverId?: string | null
  active: boolean
  playing: boolean
  /** It has played nothing for a while. */
  away?: boolean
}

/** The answer to an addition; `skipped` found no room in the queue. */
export interface MusicAdded {
  added: number
  skipped: number
}

/** What people type in a text channel to steer the call's music. */
export const MUSIC_COMMANDS = [
  'play',
  'pause',
  'continuar',
  'next',
  'voltar',
  'denovo',
  'furar',
  'surpresa',
  'fila',
  'tocando',
  'tirar',
  'embaralhar',
  'esvaziar',
] as const
export type MusicCommand = (typeof MUSIC_COMMANDS)[number]

/** A command that was carried out, as its message keeps it. */
export interface MusicCommandRecord {
  /** The command. */
  c: string
  /** The track concerned. */
  title?: string | null
  /** The track that plays after a skip. */
  to?: string | null
  /** How many tracks. */
  n?: number | null
}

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

/** What a message tells of a call's music. */
export type MessageMusic = QueuedMusic | MusicCommandMessage

export const isCommand = (music: MessageMusic): music is MusicCommandMessage => music.k === 'cmd'

/** Tells in Markdown what the command did, as the rest of a sentence that begins with a name. */
export function describeMusicCommand({ c, title, to, n }: MusicCommandRecord): string | undefined {
  const track = title ? `**${title}**` : 'a música'
  const count = n ?? 0
  switch (c) {
    case 'pause':
      return `pausou ${track}`
    case 'continuar':
    case 'play':
      return `deu play em ${track}`
    case 'next':
      return to ? `pulou ${track} e agora toca **${to}**` : `pulou ${track} e a fila acabou`
    case 'voltar':
      return `voltou para ${track}`
    case 'denovo':
      return `mandou ${track} tocar de novo do começo`
    case 'embaralhar':
      return `embaralhou a fila (${count} músicas trocaram de lugar)`
    case 'esvaziar':
      return `esvaziou a fila (${count === 1 ? 'saiu 1 música' : `saíram ${count} músicas`})`
    case 'tirar':
      return `tirou ${track} da fila`
    case 'fila':
      if (count === 0) return 'mostrou a fila: depois desta, não tem mais nada'
      return `mostrou a fila: ${count === 1 ? '1 música' : `${count} músicas`} esperando`
    case 'tocando':
      return `perguntou o que está tocando: ${title ? track : 'nada no momento'}`
    case 'furar':
      return `furou a fila com ${track}`
    case 'surpresa':
      return `tirou da cartola ${track}`
  }
}
