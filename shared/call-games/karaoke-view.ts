import type { ActivityView } from './activities.ts'
import type { KaraokeMode, LyricLine } from './karaoke.ts'

/** In `score` the singers' last words still arrive. */
export type KaraokePhase = 'lobby' | 'count' | 'sing' | 'score' | 'end'

/** Without the singer, and with. */
export type SongVersion = 'karaoke' | 'original'

export interface KaraokeConfig {
  mode: KaraokeMode
  version: SongVersion
}

/** A song whose words the search has found. Durations are seconds, 0 when unknown. */
export interface KaraokeHit {
  ref: string
  title: string
  artist: string
  duration: number
  synced?: boolean
  video?: string
}

export interface KaraokeVideo {
  id: string
  title: string
  thumb?: string
  duration: number
  channel?: string
}

export type KaraokeVideos = Record<SongVersion, KaraokeVideo[]>

export interface KaraokeSong {
  id: string
  title: string
  artist: string
  thumb?: string
  /** Who suggested it. */
  by: string
  /** Its lines have times. */
  synced: boolean
  lines: LyricLine[]
  videos: Partial<Record<SongVersion, string | null>>
  info?: Partial<Record<SongVersion, KaraokeVideo | null>>
}

/** Somebody of the crew, with the totals of the night. */
export interface KaraokePerson {
  id: string
  pts: number
  wins: number
  songs: number
  mic: boolean
}

export interface LiveScore {
  /** 0 to 100. */
  s: number
  /** Words hit; a word that was half heard counts half. */
  h: number
  /** Words to sing. */
  n: number
  /** For each line: 0 nothing, 1 a part, 2 all of it. */
  p: number[]
  /** A digit from 0 to 2 for each word of the song: how well it was heard. */
  m: string
}

export interface KaraokeResult {
  id: string
  score: number
  /** What the night's total gains. */
  pts: number
  hit: number
  words: number
  streak: number
  /** Lines sung whole, of `lines`. */
  full: number
  lines: number
}

export interface KaraokeView extends ActivityView {
  phase: KaraokePhase
  hostId: string
  people: KaraokePerson[]
  queue: KaraokeSong[]
  pick?: string | null
  config: KaraokeConfig
  /** Of the running round, or of the last. */
  song?: KaraokeSong | null
  /** The song's time 0 on the server's clock. */
  startAt?: number | null
  video?: string | null
  /** Seconds; absent or 0 while unknown. */
  videoDuration?: number | null
  singers: string[]
  /** For each line its singer, null for everybody. Absent when there are no turns. */
  assign?: (string | null)[] | null
  /** The best first. */
  results?: KaraokeResult[] | null
  live: Record<string, LiveScore>
}

export interface KaraokeLiveEvent {
  t: 'live'
  live: KaraokeView['live']
}

export const isSongOn = (phase: KaraokePhase | undefined): boolean =>
  phase === 'count' || phase === 'sing' || phase === 'score'

/** What the player found out about the song's video. */
export interface KaraokeReport {
  k: 'duration' | 'ended'
  video: string
  /** Its seconds. */
  d?: number
}
