import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import type { PageConfig } from '#shared/host/bridge.ts'
import { deviceConfigSchema } from '#shared/host/device-config.ts'
import { encodeWav } from '#shared/wav.ts'
import { callEngine } from '#features/call/index.ts'
import { buttons, click, clickOn, render, settle } from '../../../../test/dom.tsx'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { CUT_DRAGS } from './cutting.ts'
import { onSoundPlay } from './playback.ts'
import './register.ts'
import { SoundboardPanel } from './soundboard-panel.tsx'
import { setSoundVolume, useSoundBursts } from './store.ts'

/** What was started, with its gain into each place. */
let started: { gains: Record<string, number>; isStopped: boolean; samples: number }[]

const RATE = 1000
let seconds = 1
const sound = (length: number) => ({
  numberOfChannels: 1,
  sampleRate: RATE,
  length: length * RATE,
  getChannelData: () => new Float32Array(length * RATE),
  copyToChannel() {},
})

const setSinkId = vi.fn(async function (this: FakeContext, id: string) {
  this.sinkId = id
})

class FakeContext {
  sinkId = ''
  setSinkId = setSinkId
  suspend = async () => {}
  decodeAudioData = async () => sound(seconds)
  createBuffer = (_channels: number, length: number) => sound(length / RATE)
  createMediaStreamDestination = () => ({ name: 'clip', stream: { getAudioTracks: () => ['track'] } })
  createGain = () => ({ gain: { value: 1 } })
  createBufferSource() {
    const sound = { gains: {} as Record<string, number>, isStopped: false, samples: 0 }
    return {
      set buffer({ length }: AudioBuffer) {
        sound.samples = length
      },
      connect: ({ gain }: GainNode) => ({ connect: ({ name = '' }) => (sound.gains[name] = gain.value) }),
      start: () => started.push(sound),
      stop: () => (sound.isStopped = true),
      addEventListener() {},
    }
  }
}

const drop = (soundId: string, emoji = '🎺') =>
  onSoundPlay({ channelId: '5', serverId: '9', soundId, userId: bruno.id, emoji, volume: 50 }, () => {})

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('AudioContext', FakeContext)
  vi.stubGlobal('DynamicsCompressorNode', function () {
    return { name: 'speakers', connect() {} }
  })
  enter()
  useCall.setState({ channelId: null })
  useCall.setState({ channelId: '5', serverId: '9', status: 'connected', deafened: false })
  started = []
})
afterEach(() => void vi.useRealTimers())

const serveFiles = () => vi.spyOn(api, 'blob').mockResolvedValue(new Blob())

test("the user's volumes stay out of the clip, and a seventh sound stops the oldest", async () => {
  const download = serveFiles()
  setSoundVolume('1', 0.5)
  await Promise.all(Array.from({ length: 7 }, () => drop('1')))
  expect(download).toHaveBeenCalledOnce()
  expect(started[0].gains).toEqual({ speakers: 0.175, clip: 0.5 })
  expect(started.map(({ isStopped }) => isStopped)).toEqual([true, ...Array(6).fill(false)])
  useCall.setState({ deafened: true })
  expect(started.every(({ isStopped }) => isStopped)).toBe(true)
})

test('a file of minutes that was taken for a short sound is heard and kept only as long as one', async () => {
  serveFiles()
  seconds = 349
  await drop('long')
  seconds = 1
  await drop('short')
  expect(started.map(({ samples }) => samples)).toEqual([5060, 1000])
})

test('headphones that are off at first are asked for again by the next sound, and then no more', async () => {
  serveFiles()
  const { audio } = deviceConfigSchema.parse({})
  useSession.setState({ device: { audio: { ...audio, outputDeviceId: 'fone' } } as PageConfig })
  setSinkId.mockRejectedValueOnce(new Error())
  for (const sound of ['1', '1', '1']) await drop(sound)
  expect(setSinkId.mock.calls).toEqual([['fone'], [''], ['fone']])
})

test('a failed download is tried again, and who leaves while it runs hears nothing', async () => {
  serveFiles().mockRejectedValueOnce(new Error())
  await drop('2')
  await drop('2')
  const late = drop('3')
  useCall.setState({ channelId: '6' })
  await late
  expect(started).toHaveLength(1)
})

test.each([
  ['is deafened', () => useCall.setState({ deafened: true })],
  ['has silenced who drops it', () => callEngine.setUserMuted(bruno.id, true)],
])('who %s still sees each emoji for its full time', async (_, silence) => {
  silence()
  const shownAfter = (ms: number) => (vi.advanceTimersByTime(ms), useSoundBursts.getState().fx[bruno.id]?.e)
  await drop('1')
  expect(shownAfter(1000)).toBe('🎺')
  await drop('1', '🥁')
  expect([shownAfter(2599), shownAfter(1), started]).toEqual(['🥁', undefined, []])
})

test.each([
  ['start', [8, 13], -1, 30, [7, 12]],
  ['start', [0, 2.3], 9, 30, [2, 2.3]],
  ['end', [8, 13], 99, 30, [25, 30]],
  ['whole', [8, 10], 99, 30, [28, 30]],
  ['start', [0, 0.2], 1, 0.2, [0, 0.2]],
  ['end', [0, 0.2], -1, 0.2, [0, 0.2]],
] as const)('dragging the %s of %j by %d s', (part, [start, end], by, duration, expected) => {
  const cut = CUT_DRAGS[part]({ start, end }, by, duration)
  expect([cut.start, cut.end]).toEqual(expected.map((seconds) => expect.closeTo(seconds)))
})

test('samples beyond the range are clamped, not wrapped', () => {
  const { buffer } = encodeWav(Float32Array.of(2, -2, 0.5, -0.5), 32_000)
  expect([...new Int16Array(buffer, 44)]).toEqual([32_767, -32_768, 16_383, -16_384])
})

test("a list that failed can be asked for again, only one's own sounds can be deleted, and each press on a pad counts", async () => {
  answer({ 'GET /servers/9/sounds': () => Promise.reject(new Error('Fora do ar')) })
  await render(<SoundboardPanel serverId="9" />)
  const sound = ({ id, username }: typeof ana) => ({
    id,
    serverId: '9',
    name: username,
    emoji: '🎺',
    volume: 50,
    createdBy: id,
  })
  answer({ 'GET /servers/9/sounds': () => [sound(ana), sound(bruno)] })
  await click('Tentar de novo')
  expect([buttons('.sound-pad').length, buttons('.sound-tools button')]).toEqual([2, ['Apagar ana']])

  const pad = document.querySelector('.sound-pad')!
  const arrive: (() => void)[] = []
  const play = () => new Promise<void>((done) => arrive.push(done))
  answer({ [`POST /servers/9/sounds/${ana.id}/play`]: play })
  act(() => useCall.setState({ serverId: '9', status: 'connected' }))
  for (const detail of [1, 2]) await clickOn(pad, detail)
  expect([arrive.length, pad.getAttribute('aria-busy')]).toEqual([2, 'true'])
  for (const done of arrive) done()
  await settle()
  expect(pad.getAttribute('aria-busy')).toBeNull()
  act(() => useEntities.getState().setVoiceState({ userId: ana.id, serverMute: true } as never))
  expect(pad).toHaveProperty('disabled', true)
})
