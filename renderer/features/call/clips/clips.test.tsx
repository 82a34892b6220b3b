import { beforeEach, expect, test, vi } from 'vitest'

/** The page's capture of its own window. */
class Capture extends EventTarget {
  readyState = 'live'
  stop = () => void (this.readyState = 'ended')
}
const running = new Set<object>()
let opening: () => Promise<void>

vi.mock('./recorder.ts', () => ({
  ClipRecorder: class {
    recordsApp: boolean
    private readonly capture: Capture | null
    constructor(_room: unknown, capture: Capture | null) {
      this.capture = capture
      this.recordsApp = capture !== null
    }
    start = async () => {
      await opening()
      running.add(this)
    }
    stop = () => {
      running.delete(this)
      this.capture?.stop()
    }
    setRoom() {}
    setHidden() {}
    makeClip = async () => 'clip'
  },
}))

/** The module as a new page loads it, in the program or in a browser. */
async function open(window: boolean) {
  vi.resetModules()
  const capture = new Capture()
  for (const name of ['VideoEncoder', 'AudioEncoder', 'MediaStreamTrackProcessor']) vi.stubGlobal(name, {})
  vi.stubGlobal('talvio', { clips: { sourceId: async () => (window ? 'window:1:0' : null) } })
  const getUserMedia = async () => ({ getVideoTracks: () => [capture] })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const { useSession } = await import('#core/session/store.ts')
  useSession.setState({
    user: { id: '1' } as never,
    appInfo: { platform: window ? 'win32' : 'web' } as never,
  })
  const clips = await import('./index.ts')
  return { clips, capture, signOut: () => useSession.setState({ user: null }) }
}
const room = { registerByteStreamHandler() {} } as never

beforeEach(() => {
  running.clear()
  localStorage.clear()
  opening = async () => {}
})

test('the window is recorded in and out of calls, once, until the user signs out', async () => {
  const { clips, capture, signOut } = await open(true)
  await Promise.all([clips.startClips(), clips.startClips()])
  expect(running.size).toBe(1)
  clips.setClipRoom(room)
  await clips.startClips()
  clips.setClipRoom(null)
  expect(running.size).toBe(1)
  signOut()
  expect([running.size, capture.readyState]).toEqual([0, 'ended'])
  await clips.startClips()
  expect(running.size).toBe(0)
})

test('a browser records only calls', async () => {
  const { clips } = await open(false)
  await clips.startClips()
  await expect(clips.makeClip()).rejects.toThrow(
    'Na versão web os clipes gravam só a call: entre numa call primeiro.',
  )
  clips.setClipRoom(room)
  await clips.startClips()
  await expect(clips.makeClip()).resolves.toBe('clip')
  clips.setClipRoom(null)
  expect(running.size).toBe(0)
})

test('switching clips off while the recorder opens leaves nothing running', async () => {
  const { clips, capture } = await open(true)
  // The user is quicker than the recorder.
  opening = async () => clips.setClipsEnabled(false)
  await clips.startClips()
  expect([running.size, capture.readyState, clips.recording()]).toEqual([0, 'ended', false])
  await expect(clips.makeClip()).rejects.toThrow('Os clipes estão desligados em Configurações › Voz e vídeo.')
  opening = async () => {}
  clips.setClipsEnabled(true)
  await expect.poll(() => clips.recording()).toBe(true)
})

test('without the window a running call is recorded instead', async () => {
  const { clips, capture } = await open(true)
  clips.setClipRoom(room)
  await clips.startClips()
  capture.dispatchEvent(new Event('ended'))
  await expect.poll(() => running.size).toBe(1)
  clips.setClipRoom(null)
  expect(running.size).toBe(0)
})
