import { createStore } from '../state/store.ts'
import { readStoredRecord, writeStored } from '../state/stored.ts'
import type { User } from '#shared/protocol/records.ts'

type CallStatus = 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'failed'
export type CallQuality = 'excellent' | 'good' | 'poor' | 'lost' | 'unknown'

/** A video in the call view. */
export interface CallTile {
  /** `<user id>:camera` or `<user id>:screen`. */
  key: string
  /** The user's id, also where the screen comes from that user's second connection. */
  identity: string
  source: 'camera' | 'screen'
  local: boolean
  /** The user watches this screen; always true for cameras. */
  watching: boolean
}

/** A direct call that rings, as the gateway delivers it. */
export interface CallRing {
  channelId: string
  caller: User
  video: boolean
}

export interface CallState {
  /** The voice channel or conversation of the call that the user is in or joining. */
  channelId: string | null
  /** Null in a direct call. */
  serverId: string | null
  /** Where the user has asked to go; their call lasts until the server lets them in there. */
  entering: string | null
  status: CallStatus
  error: string | null
  muted: boolean
  /** Implies `muted`. */
  deafened: boolean
  /** The push-to-talk key is held. */
  pttActive: boolean
  cameraOn: boolean
  screenOn: boolean
  /** Who speaks now, by user id, the user included. */
  speaking: Record<string, boolean>
  /** By participant identity: no microphone, or a muted one. */
  micMuted: Record<string, boolean>
  quality: CallQuality
  tiles: CallTile[]
  /** Grows with each rebuild of `tiles` and `micMuted`, even when they hold the same. */
  revision: number
  /** The sources that the server lets the user publish in this call. */
  canPublish: string[]
  incomingCall: CallRing | null
  /** The conversation that the user is calling and that has not answered. */
  outgoingCall: string | null
  peerQuality: Record<string, CallQuality>
  /** What is shown large: a tile's key, or the name of an activity such as `board` or `karaoke`. */
  focusKey: string | null
  /** The focused item fills the whole call area. */
  focusWide: boolean
  /** The user closed the picture-in-picture window. */
  pipHidden: boolean
  /** The conversation above whose messages the user has made the call small. */
  smallCall: string | null
  clipsActive: boolean
  /** The games-site game that is open in this call. */
  activity: { game: string; url: string } | null
  /** The drawing game runs in this call. */
  artOn: boolean
  /** Why a game forbids the user to speak at the moment. */
  gag: string | null
  /** The user is in a game that takes voices away. */
  mayGag: boolean
  set: (partial: Partial<CallState>) => void
}

const SELF_AUDIO_KEY = 'kiv.voice.selfAudio'

type SelfAudio = Pick<CallState, 'muted' | 'deafened'>

function storedSelfAudio(): SelfAudio {
  const stored = readStoredRecord(SELF_AUDIO_KEY)
  const deafened = stored.deafened === true
  return { muted: deafened || stored.muted === true, deafened }
}

let chosen = storedSelfAudio()

/** What the user pressed last. A moderator, a game, a test or a lost device mutes them for this call alone. */
export const chosenSelfAudio = (): SelfAudio => chosen

export function rememberSelfAudio(next: SelfAudio): void {
  chosen = next
  writeStored(SELF_AUDIO_KEY, next)
}

export const useCall = createStore<CallState>((set) => ({
  channelId: null,
  serverId: null,
  entering: null,
  status: 'idle',
  error: null,
  ...chosen,
  pttActive: false,
  cameraOn: false,
  screenOn: false,
  speaking: {},
  micMuted: {},
  quality: 'unknown',
  tiles: [],
  revision: 0,
  canPublish: [],
  incomingCall: null,
  outgoingCall: null,
  peerQuality: {},
  focusKey: null,
  focusWide: false,
  pipHidden: false,
  smallCall: null,
  clipsActive: false,
  activity: null,
  artOn: false,
  gag: null,
  mayGag: false,
  set,
}))
