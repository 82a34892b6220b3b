/**
 * The call's engine as everybody else knows it. The engine and the call's library load with the first call; before
 * that, and outside of calls, these do nothing or answer for an empty call.
 */
import { useCall } from '#core/call/store.ts'
import { showToast } from '#core/ui/store.ts'
import { setBackground } from './background.ts'
import { listCameras } from './cameras.ts'
import { clipBufferedSeconds, loadClips } from './clips-door.ts'
import type { JoinOptions } from './engine/connection.ts'
import * as preferences from './preferences.ts'
import { flipDeafen, flipMute } from './self-audio.ts'
import type { ScreenQuality } from './screen/presets.ts'

type Engine = typeof import('./engine/index.ts')

let engine: Engine | null = null
let loading: Promise<Engine | null> | null = null

const load = (): Promise<Engine | null> =>
  (loading ??= import('./engine/index.ts').then(
    (loaded) => (engine = loaded),
    (error: unknown) => {
      console.error('O motor das chamadas não carregou:', error)
      showToast('Não foi possível abrir as chamadas. Tente de novo.', 'error')
      return (loading = null)
    },
  ))

/** None when there never was a call. All wait for this very promise, or a join would overtake the leave before it. */
const loaded = (): Promise<Engine | null> | null => loading

export const callEngine = {
  /** The connected room of the media server, a new one after each reconnection. */
  get room() {
    return engine?.getLive()?.room ?? null
  },

  join: async (channelId: string, serverId?: string | null, options?: JoinOptions) => {
    const { set } = useCall.getState()
    // The first call waits for the engine, and its click must show before that.
    if (!engine) set({ channelId, serverId: serverId ?? null, status: 'connecting', error: null })
    const ready = await load()
    if (ready) return ready.join(channelId, serverId, options)
    set({ channelId: null, serverId: null, status: 'idle', outgoingCall: null })
  },
  leave: async (options?: { silent?: boolean; keepServerState?: boolean }) =>
    (await loaded())?.leave(options),

  toggleMute: async () => ((await loaded()) ?? { toggleMute: flipMute }).toggleMute(),
  toggleDeafen: async () => ((await loaded()) ?? { toggleDeafen: flipDeafen }).toggleDeafen(),
  /** The hear-yourself test; tells whether it runs. */
  hearFx: async (on: boolean): Promise<boolean> => (await loaded())?.hearFx(on) ?? false,
  /** The server has muted the user, or lets them speak again. */
  serverMuted: async (muted: boolean) => (await loaded())?.serverMuted(muted),
  /** Tells the server once more how the user is. */
  tellStateAgain: async () => (await loaded())?.tellStateAgain(),
  applyAudioSettings: async () => (await loaded())?.applyAudioSettings(),
  micPipeline: () => engine?.micPipeline() ?? null,
  switchDevice: async (kind: MediaDeviceKind, deviceId: string) =>
    (await loaded())?.switchDevice(kind, deviceId),

  setCamera: async (on: boolean, deviceId?: string) => (await loaded())?.setCamera(on, deviceId),
  selectCamera: async (deviceId: string) => (await loaded())?.selectCamera(deviceId),
  listCameras,

  /** Shares a screen or window, or changes how. In a browser the source is the empty text. */
  startScreenShare: async (sourceId: string, withAudio: boolean, quality?: ScreenQuality, basic?: boolean) =>
    (await loaded())?.startScreenShare(sourceId, withAudio, quality, basic),
  stopScreenShare: async () => (await loaded())?.stopScreenShare(),

  isWatching: (userId: string): boolean => engine?.watched.has(userId) ?? false,
  watchScreen: async (userId: string, on: boolean) => (await loaded())?.watchScreen(userId, on),
  wake: (reason: string): void => (engine ? engine.wake(reason) : setBackground(false)),
  setOverlayVideo: (widths: Map<string, number>): void => engine?.setOverlayVideo(widths),
  videoTrack: (identity: string, kind: string) => engine?.videoTrack(identity, kind) ?? null,
  screenPublication: (userId: string) => engine?.screenPublication(userId),

  applyUserVolume: (userId: string): void => engine?.applyUserVolume(userId),
  applyAllVolumes: (): void => engine?.applyAllVolumes(),
  isUserMuted: preferences.isUserMuted,
  setUserMuted(userId: string, on: boolean, screen?: boolean): void {
    preferences.saveUserMuted(userId, on, screen)
    engine?.applyUserVolume(userId)
  },
  screenVolume: preferences.screenVolume,
  setScreenVolume(userId: string, volume: number): void {
    preferences.saveScreenVolume(userId, volume)
    engine?.applyUserVolume(userId)
  },
  isVideoHidden: preferences.isVideoHidden,
  setVideoHidden(userId: string, on: boolean): void {
    preferences.saveVideoHidden(userId, on)
    engine?.syncSubscriptions()
    engine?.refreshTiles()
  },

  startClips: async () => (await loadClips()).startClips(),
  setClipsEnabled: async (on: boolean) => (await loadClips()).setClipsEnabled(on),
  clipBufferedSeconds,
  /** The last minute; fails with a text for the user. */
  makeClip: async () => (await loadClips()).makeClip(),
  shareClip: async (blob: Blob, name: string, seconds: number) =>
    (await loadClips()).shareClip(blob, name, seconds),
  mixIntoClip: async (track: MediaStreamTrack) => (await loadClips()).mixIntoClip(track),

  mediaStats: async () => (await loaded())?.mediaStats() ?? null,
  connectionReport: async () => (await loaded())?.connectionReport() ?? null,
  debugInfo: () => engine?.debugInfo() ?? null,
}
