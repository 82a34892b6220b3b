import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { createRegistry } from '../registry.ts'

/** The music of a call, as the server keeps it for everybody there. */
export interface MusicState {
  channelId: string
  active: boolean
  playing: boolean
  queue: { status: 'pending' | 'loading' | 'ready' | 'error' }[]
  /** The current track; past the end after the last one. */
  index: number
  /** Who left the music for themselves. */
  out?: string[]
}

/** `p`: it plays. `a`: it has played nothing for a while. */
interface MusicMark {
  p: boolean
  a: boolean
}

export interface MusicPresence {
  channelId: string
  active: boolean
  playing: boolean
  away?: boolean
}

interface Music {
  /** That of the user's call. */
  state: MusicState | null
  /** The user left the music while the call keeps it. */
  optedOut: boolean
  /** Where there is music, by channel. */
  channels: Record<string, MusicMark>
}

const SILENCE = { state: null, optedOut: false }
export const useMusic = createStore<Music>(() => ({ ...SILENCE, channels: {} }))

const registry = createRegistry<MusicMark>({
  get: () => useMusic.getState().channels,
  put: (channels) => useMusic.setState({ channels }),
})
const markOf = ({ playing, away = false }: MusicPresence): MusicMark => ({ p: playing, a: away })

export const loadActiveMusic = () =>
  registry.load(async () =>
    (await api.get<{ rooms: MusicPresence[] }>('/music/active')).rooms.map((room) => [
      room.channelId,
      markOf(room),
    ]),
  )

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

export function applyMusicState(state: MusicState, quiet = false): void {
  const { channelId, active, out } = state
  const { channels, optedOut } = useMusic.getState()
  if (active !== Boolean(channels[channelId])) setMusicPresence(state, quiet)
  if (channelId !== useCall.getState().channelId) return
  useMusic.setState({
    state: active ? state : null,
    optedOut: out ? out.includes(myId() ?? '') : optedOut,
  })
}

export async function loadMusic(channelId: string): Promise<void> {
  const before = useMusic.getState().state
  const state = await api.get<MusicState>(`/music/${channelId}`).catch(() => null)
  // What was pushed meanwhile is newer than the answer.
  if (state && useMusic.getState().state === before) applyMusicState(state, true)
}

/** The music belongs to one call. */
export function forgetMusic(): void {
  useMusic.setState(SILENCE)
}

/** True while it can be heard there. */
export const useMusicPlaying = (channelId: string): boolean =>
  useMusic(({ state, optedOut, channels }) =>
    state?.channelId === channelId
      ? state.playing && !optedOut && state.queue[state.index]?.status === 'ready'
      : Boolean(channels[channelId]?.p),
  )

/** Brings the music of the user's call into view; starts it where there is none, or where the user had left it. */
export async function openMusic(): Promise<void> {
  const { channelId, set } = useCall.getState()
  if (!channelId) return
  const { channels, optedOut } = useMusic.getState()
  try {
    if (!channels[channelId] || optedOut)
      applyMusicState(await api.post<MusicState>(`/music/${channelId}/start`))
    set({ pipHidden: false })
  } catch (error) {
    reportError(error)
  }
}
