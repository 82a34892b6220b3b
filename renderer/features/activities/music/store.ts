import { useCall } from '#core/call/store.ts'
import { frameTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { serverOffset } from '#core/net/server-clock.ts'
import { myId, useSession } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredWord } from '#core/state/stored.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { MusicPresence, MusicState, MusicTrack } from '#shared/music.ts'
import type { AddressOf, Below } from '#shared/protocol/requests.ts'
import { createRegistry } from '../registry.ts'

/** `p`: it plays. `a`: it has played nothing for a while. */
interface MusicMark {
  p: boolean
  a: boolean
}

interface Music {
  /** That of the user's call. */
  state: MusicState | null
  /** The server's clock less this computer's. */
  offset: number
  /** For this user alone. */
  volume: number
  buffering: boolean
  /** Typed, but not added yet. */
  typed: string
  /** Where the player last said it was, in seconds. */
  playerTime: number
  /** The user left the music while the call keeps it. */
  optedOut: boolean
  /** Where there is music, by channel. */
  channels: Record<string, MusicMark>
  /** The server is out of reach, so the music holds where it is. */
  lost: boolean
  retrying: boolean
  /** The panel is put away behind its button. */
  mini: boolean
  width: number
  /** Another activity has borrowed the player. */
  ext: boolean
}

export const VOLUME_KEY = 'kiv.music.volume'
const USUAL_VOLUME = 0.6
export const PANEL_WIDTH = { key: 'kiv.music.side', min: 280, usual: 380, max: 760 }

function storedNumber(key: string): number {
  const value = Number(readStoredWord(key))
  return Number.isFinite(value) ? value : 0
}

/** The last one that the user has chosen. Silence counts as none, or they would wonder, days later, why there is no music. */
export function chosenVolume(): number {
  const volume = storedNumber(VOLUME_KEY)
  return volume > 0 ? Math.min(1, volume) : USUAL_VOLUME
}

const SILENCE = { state: null, optedOut: false, buffering: false, typed: '', lost: false, playerTime: 0 }

export const useMusic = createStore<Music>(() => {
  const width = storedNumber(PANEL_WIDTH.key)
  return {
    ...SILENCE,
    offset: 0,
    volume: chosenVolume(),
    width: width >= PANEL_WIDTH.min ? Math.min(PANEL_WIDTH.max, width) : PANEL_WIDTH.usual,
    channels: {},
    retrying: false,
    mini: false,
    ext: false,
  }
})

export const currentTrack = (state: MusicState | null): MusicTrack | undefined => state?.queue[state.index]

const isSounding = (state: MusicState) => state.playing && currentTrack(state)?.status === 'ready'

/** Seconds into the current track, by the server's clock. */
export function musicPosition(state: MusicState | null, offset: number): number {
  if (!state) return 0
  return state.position + (isSounding(state) ? (frameTime() + offset - state.serverTime) / 1000 : 0)
}

/** True while it can be heard there. */
export const useMusicPlaying = (channelId: string): boolean =>
  useMusic(({ state, lost, buffering, optedOut, channels }) =>
    state?.channelId === channelId
      ? isSounding(state) && !lost && !buffering && !optedOut
      : Boolean(channels[channelId]?.p),
  )

/** The call has music, and the user has not left it. */
export const isListening = ({ state, optedOut }: Music): boolean => state !== null && !optedOut

const registry = createRegistry<MusicMark>({
  get: () => useMusic.getState().channels,
  put: (channels) => useMusic.setState({ channels }),
})
const markOf = ({ playing, away }: Partial<MusicPresence>): MusicMark => ({
  p: Boolean(playing),
  a: Boolean(away),
})

export const loadActiveMusic = () =>
  registry.load(async () => {
    const { rooms, channelIds = [] } = await api.get('/music/active')
    return (rooms ?? channelIds.map((channelId) => ({ channelId }))).map((room) => [
      room.channelId,
      markOf(room),
    ])
  })

/** Quietly where the user only learns of what has been there before. */
export function setMusicPresence(presence: MusicPresence, quiet = false): void {
  const { channelId, active } = presence
  const before = useMusic.getState().channels[channelId]
  const mark = active ? markOf(presence) : undefined
  if (before?.p === mark?.p && before?.a === mark?.a) return
  const call = useCall.getState()
  const isHere = call.channelId === channelId && call.status === 'connected'
  if (!quiet && isHere && !before !== !mark) playCue(mark ? 'join' : 'leave')
  registry.change(channelId, mark)
}

/** `newest`: the time of the last state applied in this call, also of one that ended the music. */
let visit = { newest: -Infinity }

export function applyMusicState(state: MusicState, quiet = false): void {
  const { channelId, active, out, serverTime } = state
  const isHere = channelId === useCall.getState().channelId
  // Answers and pushes overtake each other.
  if (isHere && serverTime < visit.newest) return
  const { channels, optedOut, lost, offset, state: held } = useMusic.getState()
  if (active !== Boolean(channels[channelId])) setMusicPresence(state, quiet)
  if (!isHere) return
  visit.newest = serverTime ?? visit.newest
  useMusic.setState({
    state: active ? state : null,
    offset: active ? serverOffset(serverTime, held && !lost ? offset : undefined) : 0,
    optedOut: out ? out.includes(myId() ?? '') : optedOut,
    lost: lost && useSession.getState().gateway !== 'connected',
    ...(held && held.gen !== state.gen && { playerTime: 0, buffering: false }),
    // Its panel would narrow the picture of who plays, and nobody could put it away.
    ...(active && !held && document.pointerLockElement && { mini: true }),
  })
}

/** The music belongs to one call. */
export function forgetMusic(): void {
  visit = { newest: -Infinity }
  useMusic.setState(SILENCE)
}

type MusicPath<Answer> = Below<`/music/${string}`, AddressOf<'POST', Answer>>

/** Null when it fails, which the user is told, and when they have left the call meanwhile. */
export async function postMusic<Answer = MusicState>(
  path: MusicPath<Answer>,
  body?: object,
): Promise<Answer | null> {
  const { channelId } = useCall.getState()
  if (!channelId) return null
  const askedIn = visit
  try {
    const answer = await api.post(`/music/${channelId}/${path}` as AddressOf<'POST', Answer>, body)
    return visit === askedIn ? answer : null
  } catch (error) {
    reportError(error)
    return null
  }
}

/** The same for a request that is answered with the new state; tells whether that came. */
export async function changeMusic(path: MusicPath<MusicState>, body?: object): Promise<boolean> {
  const state = await postMusic(path, body)
  if (state) applyMusicState(state)
  return Boolean(state)
}

export async function loadMusic(channelId: string): Promise<boolean> {
  const askedIn = visit
  const state = await api.get(`/music/${channelId}`).catch(() => null)
  if (state && visit === askedIn) applyMusicState(state, true)
  return Boolean(state)
}

export function showMusicPlayer(): void {
  useMusic.setState({ mini: false })
  useCall.setState({ pipHidden: false, smallCall: null })
}

export async function startMusic(): Promise<boolean> {
  useMusic.setState({ optedOut: false })
  const hasStarted = await changeMusic('start')
  if (hasStarted) showMusicPlayer()
  return hasStarted
}

/** Brings the music of the user's call into view; starts it where there is none, or where the user had left it. */
export async function openMusic(): Promise<void> {
  if (isListening(useMusic.getState())) showMusicPlayer()
  else await startMusic()
}
