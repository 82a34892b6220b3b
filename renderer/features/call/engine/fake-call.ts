/** Everything around the engine that a test has no use for, and what it looks at. */
import { vi } from 'vitest'
import { deviceConfigSchema } from '#shared/host/device-config.ts'

class FakeContext {
  currentTime = 0
  close = async () => {}
  suspend = async () => {}
}
class FakeGain {
  context: unknown
  gain: { value: number; setTargetAtTime: (value: number) => void }
  constructor(context: unknown, { gain }: { gain: number }) {
    this.context = context
    const param = { value: gain, setTargetAtTime: (value: number) => void (param.value = value) }
    this.gain = param
  }
  disconnect(): void {}
}

const ADMISSION = {
  token: 'token',
  iceServers: [],
  canPublishSources: ['microphone', 'camera', 'screen_share'],
}

/** A program that is signed in as "1" and has not been in a call yet. The clock is the test's. */
export async function openProgram() {
  vi.resetModules()
  vi.useFakeTimers()
  localStorage.clear()
  const nothing = async () => {}
  const host = {
    setInCall: vi.fn(nothing),
    setSharing: vi.fn(nothing),
    ptt: { setActive: vi.fn(nothing), onChange: vi.fn() },
    screen: { select: vi.fn(nothing), thumbnail: vi.fn(async () => null) },
    nativeStream: { start: vi.fn(nothing), stop: vi.fn(nothing), onEvent: vi.fn() },
    diag: { log: vi.fn(nothing) },
    notify: vi.fn(async () => true),
    onBackground: vi.fn(),
    onIdle: vi.fn(),
    onResume: vi.fn(),
  }
  vi.stubGlobal('talvio', host)
  // What goes wrong here is meant to.
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {})
  vi.stubGlobal('AudioContext', FakeContext)
  vi.stubGlobal('GainNode', FakeGain)
  vi.stubGlobal('AnalyserNode', class {})

  const { api } = await import('#core/net/api.ts')
  const { useSession } = await import('#core/session/store.ts')
  const { useCall } = await import('#core/call/store.ts')
  const { useUi } = await import('#core/ui/store.ts')
  const { FakeMedia, Room } =
    (await import('livekit-client')) as unknown as typeof import('./fake-livekit.ts')
  const { MicPipeline } =
    (await import('../audio/mic-pipeline.ts')) as unknown as typeof import('./fake-pipeline.ts')
  // Mocked modules outlive a reset of the others.
  Object.assign(Room, { all: [], connecting: async () => {}, device: async () => {} })
  Object.assign(MicPipeline, { all: [], broken: false, aiUnavailable: false })
  FakeMedia.all = []
  const getMedia = vi.fn(async ({ video }: MediaStreamConstraints) =>
    streamOf(new FakeMedia(video ? 'video' : 'audio')),
  )
  const streamOf = (media: InstanceType<typeof FakeMedia>) => ({
    getTracks: () => [media],
    getVideoTracks: () => [media],
    getAudioTracks: () => [],
  })
  vi.stubGlobal('navigator', {
    mediaDevices: {
      getUserMedia: getMedia,
      getDisplayMedia: getMedia,
      enumerateDevices: async () => [{ kind: 'videoinput', deviceId: 'first', label: 'A' }],
    },
  })
  useSession.setState({
    user: { id: '1', username: 'ana' } as never,
    gateway: 'connected',
    device: deviceConfigSchema.parse({}),
    appInfo: { version: '1', platform: 'win32', globalPushToTalk: true, nativeStream: false } as never,
  })

  /** What the server was told, in order. */
  const told: string[] = []
  /** Its answers; by default everything works, and the address names the channel. */
  const server = {
    async answer(path: string, body: Record<string, unknown>): Promise<unknown> {
      return path === '/voice/join'
        ? { ...ADMISSION, url: body.channelId }
        : { url: 'u', token: 't', iceServers: [] }
    },
  }
  const request = (method: string) => async (path: string, body: unknown) => {
    told.push(`${method} ${path} ${JSON.stringify(body)}`)
    return server.answer(path, body as Record<string, unknown>)
  }
  for (const method of ['post', 'patch', 'put'] as const)
    vi.spyOn(api, method).mockImplementation(request(method) as never)

  const engine = await import('./index.ts')
  return {
    engine,
    host,
    server,
    told,
    Room,
    FakeMedia,
    MicPipeline,
    getMedia,
    useSession,
    call: useCall.getState,
    toasts: () => useUi.getState().toasts.map(({ text }) => text),
    /** Lets everything happen that needs no more than this time. */
    pass: (ms = 500) => vi.advanceTimersByTimeAsync(ms),
    /** Whether the others in a room could hear the user. */
    heard(room = Room.connected[0]): boolean {
      const voices = [...(room?.localParticipant.audioTrackPublications.values() ?? [])]
      return voices.some(
        ({ track }) =>
          !track.isMuted &&
          track.media.readyState === 'live' &&
          (track.media.kind === 'effect' || track.getProcessor() ? MicPipeline.all.at(-1)!.sending : true),
      )
    },
  }
}

/** A promise that the test settles. */
export function held<T = void>() {
  let release!: (value: T) => void
  let fail!: (error: Error) => void
  const promise = new Promise<T>((resolve, reject) => {
    release = resolve
    fail = reject
  })
  return { promise, release, fail }
}
