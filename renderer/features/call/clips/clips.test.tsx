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
    private capture: Capture | null = null
    get hasCapture() {
      return this.capture !== null
    }
    start = async () => {
      await opening()
      running.add(this)
    }
    setCapture(capture: Capture | null) {
      this.capture?.stop()
      this.capture = capture
    }
    stop = () => {
      running.delete(this)
      this.setCapture(null)
    }
    setRoom() {}
    setUnseen = (unseen: boolean) => unseen && this.setCapture(null)
    makeClip = async () => 'clip'
  },
}))

const device = (shortcut: boolean) =>
  ({ shortcuts: { customList: [{ action: 'clip', enabled: shortcut, vk: 67 }] } }) as never

/** The module as a new page loads it, in the program or in a browser. */
async function open(window: boolean, shortcut = window) {
  vi.resetModules()
  const captures: Capture[] = []
  const host = { clips: { sourceId: async () => (window ? 'window:1:0' : null) } }
  let tellHidden = (_hidden: boolean) => {}
  let tellIdle = tellHidden
  const onBackground = (listener: typeof tellHidden) => void (tellHidden = listener)
  const onIdle = (listener: typeof tellHidden) => void (tellIdle = listener)
  for (const name of ['VideoEncoder', 'AudioEncoder', 'MediaStreamTrackProcessor']) vi.stubGlobal(name, {})
  vi.stubGlobal('talvio', { ...host, onBackground, onIdle })
  const getUserMedia = async () => {
    captures.push(new Capture())
    return { getVideoTracks: () => captures.slice(-1) }
  }
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const { useSession } = await import('#core/session/store.ts')
  useSession.setState({
    user: { id: '1' } as never,
    device: device(shortcut),
    appInfo: { platform: window ? 'win32' : 'web' } as never,
  })
  const { useCall } = await import('#core/call/store.ts')
  const clips = await import('./index.ts')
  return {
    clips,
    captures: () => captures.map(({ readyState }) => readyState),
    endCapture: () => captures.at(-1)!.dispatchEvent(new Event('ended')),
    join: () => {
      useCall.setState({ channelId: '7' })
      clips.setClipRoom(room)
    },
    leave: () => {
      clips.setClipRoom(null)
      useCall.setState({ channelId: null })
    },
    setShortcut: (on: boolean) => useSession.setState({ device: device(on) }),
    signOut: () => useSession.setState({ user: null }),
    tellHidden: (hidden: boolean) => tellHidden(hidden),
    tellIdle: (idle: boolean) => tellIdle(idle),
  }
}
const room = { registerByteStreamHandler() {} } as never

beforeEach(() => {
  running.clear()
  localStorage.clear()
  opening = async () => {}
})

test('the window is recorded in and out of calls, once, until the user signs out', async () => {
  const { clips, captures, join, leave, signOut } = await open(true)
  await Promise.all([clips.startClips(), clips.startClips()])
  expect(running.size).toBe(1)
  join()
  await clips.startClips()
  leave()
  expect(running.size).toBe(1)
  signOut()
  expect([running.size, ...captures()]).toEqual([0, 'ended'])
  await clips.startClips()
  expect(running.size).toBe(0)
})

test('outside of a call the window is recorded only for somebody who can ask for a clip there', async () => {
  const { clips, captures, join, leave, setShortcut } = await open(true, false)
  await clips.startClips()
  expect(captures()).toEqual([])
  join()
  await clips.startClips()
  expect(captures()).toEqual(['live'])
  // The connection comes back, and what was recorded before is still there.
  clips.setClipRoom(null)
  await clips.startClips()
  expect([running.size, ...captures()]).toEqual([1, 'live'])
  leave()
  await expect.poll(captures).toEqual(['ended'])
  expect(running.size).toBe(0)
  setShortcut(true)
  await expect.poll(captures).toEqual(['ended', 'live'])
  setShortcut(false)
  await expect.poll(captures).toEqual(['ended', 'ended'])
})

test('a browser records only calls', async () => {
  const { clips, join, leave } = await open(false)
  await clips.startClips()
  await expect(clips.makeClip()).rejects.toThrow(
    'Na versão web os clipes gravam só a call: entre numa call primeiro.',
  )
  join()
  await clips.startClips()
  await expect(clips.makeClip()).resolves.toBe('clip')
  leave()
  expect(running.size).toBe(0)
})

test('switching clips off while the recorder opens leaves nothing running', async () => {
  const { clips, captures } = await open(true)
  // The user is quicker than the recorder.
  opening = async () => clips.setClipsEnabled(false)
  await clips.startClips()
  expect([running.size, ...captures(), clips.recording()]).toEqual([0, 'ended', false])
  await expect(clips.makeClip()).rejects.toThrow('Os clipes estão desligados em Configurações › Voz e vídeo.')
  opening = async () => {}
  clips.setClipsEnabled(true)
  await expect.poll(() => clips.recording()).toBe(true)
})

test('the window is captured only while somebody may look at it', async () => {
  const { clips, captures, tellHidden, tellIdle } = await open(true)
  tellHidden(true)
  await clips.startClips()
  expect([running.size, ...captures()]).toEqual([0])
  tellHidden(false)
  await clips.startClips()
  for (const tell of [tellHidden, tellIdle]) {
    // At once: the screen stays lit until then.
    tell(true)
    expect(captures().at(-1)).toBe('ended')
    tell(false)
    await clips.startClips()
    expect([running.size, captures().at(-1)]).toEqual([1, 'live'])
  }
  expect(captures()).toEqual(['ended', 'ended', 'live'])
})

test('without the window a running call is recorded instead, until the window shows anew', async () => {
  const { clips, captures, join, leave, endCapture, tellHidden } = await open(true)
  join()
  await clips.startClips()
  endCapture()
  await clips.startClips()
  expect([running.size, captures().length]).toEqual([1, 1])
  leave()
  expect(running.size).toBe(0)
  tellHidden(true)
  tellHidden(false)
  await clips.startClips()
  expect([running.size, captures().length]).toEqual([1, 2])
})
