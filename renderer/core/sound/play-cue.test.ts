/*
 * Checks the cues and mail sounds from settings to started source, with a fake audio context and a
 * stubbed renderer. The module under test keeps its context and player in module variables, so
 * modules are reset before each test and `open` imports them anew. Playing returns nothing to wait
 * for, so the tests poll the list of started sources instead.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { FakeAudioContext } from '../../../test/fake-audio.ts'

vi.mock('./render-apart.ts', () => ({
  renderApart: async () => ({ left: new Float32Array(1), right: new Float32Array(1) }),
}))

let context: FakeAudioContext
/**
 * It writes `sinkId` through `this`, as a device change that succeeds would; a test replaces
 * single calls to make them fail or hang.
 */
const setSinkId = vi.fn(async function (this: { sinkId: string }, id: string) {
  this.sinkId = id
})

/**
 * The store is imported after the reset too, so that the settings written here are those the fresh
 * cue module reads.
 */
async function open(sounds = true) {
  const { useSession, DEFAULT_SETTINGS } = await import('#core/session/store.ts')
  const notifications = { ...DEFAULT_SETTINGS.notifications, sounds }
  useSession.setState({ settings: { ...DEFAULT_SETTINGS, notifications } })
  const chooseOutput = (outputDeviceId: string) =>
    useSession.setState({ device: { audio: { outputDeviceId } } as never })
  return { ...(await import('./play-cue.ts')), chooseOutput }
}
const heard = (count: number) => expect.poll(() => context.started).toHaveLength(count)

beforeEach(() => {
  vi.resetModules()
  context = new FakeAudioContext()
  setSinkId.mockClear()
  // Without `mediaDevices` the listing of devices before the first context is skipped.
  vi.stubGlobal('navigator', {})
  // A plain function, because an arrow function can't be called with `new`; the object it returns
  // takes the place of the new instance.
  vi.stubGlobal('AudioContext', function () {
    return Object.assign(context, { sinkId: '', setSinkId })
  })
})

test('with sounds off only forced cues are heard', async () => {
  const { playCue, cueAudioContext } = await open(false)
  playCue('message')
  playCue('mention', 0.18, true)
  await heard(1)
  // 0.18 * 1.4 = 0.252.
  expect(context.started[0]!.volume).toBeCloseTo(0.252)
  expect(cueAudioContext()).toBeNull()
})

test('quick cues overlap, at 1.4 times the volume asked for and never above 1', async () => {
  const { playCue } = await open()
  playCue('ring')
  await heard(1)
  playCue('ring', 0.8)
  playCue('no such event' as 'ring')
  await heard(2)
  // The default 0.15 * 1.4 gives 0.21; 0.8 * 1.4 would be 1.12 and is capped at 1.
  expect(context.started.map(({ volume }) => volume)).toEqual([expect.closeTo(0.21), 1])
})

test('a new output is chosen before the next cue, tried again after a failure, and again when it was pulled out', async () => {
  const { playCue, chooseOutput } = await open()
  playCue('tap')
  await heard(1)
  chooseOutput('headphones')
  setSinkId.mockRejectedValueOnce(new Error('unplugged'))
  for (const count of [2, 3, 4]) {
    playCue('tap')
    await heard(count)
  }
  // `splice(0)` also empties the list, so the next check starts from no calls.
  expect(setSinkId.mock.calls.splice(0)).toEqual([['headphones'], [''], ['headphones']])
  context.state = 'suspended'
  context.onerror()
  await expect.poll(() => context.state).toBe('running')
  context.onerror()
  playCue('tap')
  await heard(5)
  // An empty id means the system's default output, and type `none` runs the context without a
  // device.
  expect(setSinkId.mock.calls).toEqual([[''], [{ type: 'none' }], ['headphones']])
  // They were the only device.
  setSinkId.mockRejectedValueOnce(new Error('none left'))
  context.state = 'suspended'
  context.onerror()
  await expect.poll(() => context.state).toBe('running')
})

test('a device that never finishes the change delays a cue, and does not take it away', async () => {
  const { playCue, chooseOutput } = await open()
  playCue('tap')
  await heard(1)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  chooseOutput('headphones')
  setSinkId.mockReturnValueOnce(new Promise(() => {}))
  playCue('tap')
  await vi.advanceTimersByTimeAsync(1500)
  await heard(2)
})

test('letters have a switch and a volume of their own; a test is always heard', async () => {
  const { playMailSound } = await open()
  const { useSession } = await import('#core/session/store.ts')
  playMailSound()
  await heard(1)
  useSession.setState(({ settings }) => ({
    settings: { ...settings, notifications: { ...settings.notifications, mailSound: false } },
  }))
  playMailSound()
  playMailSound(0.4, true)
  await heard(2)
  // Mail volumes are passed on without the factor of 1.4.
  expect(context.started.map(({ volume }) => volume)).toEqual([0.05, 0.4])
})

test('the sound device is left alone some time after the last cue', async () => {
  const { playCue } = await open()
  playCue('tap')
  await heard(1)
  // Faked before the second cue, so that its 30-second rest timer runs on the fake clock.
  vi.useFakeTimers()
  playCue('tap')
  await vi.advanceTimersByTimeAsync(29_000)
  expect(context.state).toBe('running')
  await vi.advanceTimersByTimeAsync(1_000)
  expect(context.state).toBe('suspended')
  playCue('tap')
  await vi.advanceTimersByTimeAsync(0)
  expect(context.state).toBe('running')
})
