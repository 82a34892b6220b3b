import { frameTime } from '#core/graphics/frames.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredWord } from '#core/state/stored.ts'
import type { KaraokeHit, KaraokeVideos, KaraokeView } from '#shared/call-games/karaoke-view.ts'

export const VOLUME_KEY = 'kiv.ka.vol'
const USUAL_VOLUME = 0.8
export const EAR_FAILED = 'Não consegui ligar o reconhecimento de voz'

export interface SongPreview {
  hit: KaraokeHit
  /** Null while they load. */
  vids: KaraokeVideos | null
  /** The ids of the chosen karaoke video and original. */
  k?: string
  o?: string
}

export interface MicTest {
  st: 'off' | 'loading' | 'rec' | 'checking' | 'done' | 'error'
  phrase: string
  /** For each word of the phrase, whether it was heard. */
  got: boolean[]
  /** When the recording began. */
  at: number
  err?: string
}

interface KaraokeState {
  /** The server's view. */
  v: KaraokeView | null
  /** The server's clock minus this computer's. */
  off: number
  live: KaraokeView['live']
  /** The recognition of the user's singing. */
  ear: 'off' | 'loading' | 'on' | 'error'
  earErr: string | null
  /** The user's microphone counts; this has nothing to do with being muted in the call. */
  mic: boolean
  /** The microphone's level, 0 to 1. */
  lvl: number
  /** The words being recognised right now. */
  part: string
  /** The player's seconds in the song. */
  pt: number
  vol: number
  /** What is written in the search. A song takes the field away, and brings it back. */
  sought: string
  hits: KaraokeHit[] | null
  searching: boolean
  /** The `ref` of the hit being suggested. */
  adding: string | null
  /** The lyrics scroll by themselves. */
  auto: boolean
  /** Seconds by which the user has moved the lyrics ahead. */
  nudge: number
  pv: SongPreview | null
  /** The video that plays as a preview, and its seconds. */
  pvPlay: string | null
  pvT: number
  mt: MicTest | null
}

function storedVolume(): number {
  const volume = Number(readStoredWord(VOLUME_KEY))
  return Number.isFinite(volume) && volume > 0 ? Math.min(1, volume) : USUAL_VOLUME
}

export const useKaraoke = createStore<KaraokeState>(() => ({
  v: null,
  off: 0,
  live: {},
  ear: 'off',
  earErr: null,
  mic: true,
  lvl: 0,
  part: '',
  pt: 0,
  vol: storedVolume(),
  sought: '',
  hits: null,
  searching: false,
  adding: null,
  auto: true,
  nudge: 0,
  pv: null,
  pvPlay: null,
  pvT: 0,
  mt: null,
}))

export const karaokeNow = (): number => frameTime() + useKaraoke.getState().off

/** Below 0 during the count. */
export const secondsSince = (startAt: number): number => (karaokeNow() - startAt) / 1000
