import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import type { EarCommand, EarEvent } from '#shared/call-games/karaoke-ear.ts'
import type { KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { SINGING, SONG } from '../../../../../test/karaoke-view.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { applyKaraokeView, setKaraokeMic } from '../client.ts'
import { useKaraoke } from '../store.ts'
import { startMicTest } from './index.ts'
import { checkWindow, lagEstimate } from './stretches.ts'

vi.mock('#core/sound/play-cue.ts')
vi.mock('#features/activities/music/player.ts')

let commands: EarCommand[]
let batches: unknown[]
/** Each microphone that was asked for; it opens when the test says so. */
let devices: { open: () => void; refuse: (error: Error) => void; pullOut: () => void; isOpen: boolean }[]
let processor: { onaudioprocess?: (event: object) => void }

const earWindow = {
  postMessage(command: EarCommand) {
    commands.push(command)
    if (command.cmd === 'load') say({ type: 'ready' })
    if (command.cmd === 'start') say({ type: 'started' })
    if (command.cmd === 'flush') say({ type: 'words' })
  },
}
function say(event: EarEvent, source: object = earWindow): void {
  dispatchEvent(Object.assign(new Event('message'), { source, data: { source: 'kiv-ear', ...event } }))
}

const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms)
async function show(more: Partial<KaraokeView> = {}): Promise<void> {
  applyKaraokeView({ ...SINGING, serverTime: wallTime(), ...more })
  await pass()
}
async function open(device: number): Promise<void> {
  devices[device].open()
  await pass()
}
const sent = () => commands.map(({ cmd }) => cmd).filter((cmd) => cmd !== 'load')
const checks = () => commands.filter((command) => command.cmd === 'check')

beforeEach(() => {
  vi.useFakeTimers({ now: 1000 })
  ;[commands, batches, devices] = [[], [], []]
  enter()
  answer({ 'POST /karaoke/5/heard': (batch) => batches.push(batch) })
  useCall.setState({ channelId: '5' })
  useKaraoke.setState({ mic: true })
  vi.spyOn(document.body, 'append').mockImplementation((frame) => {
    Object.defineProperties(frame, { contentWindow: { value: earWindow }, isConnected: { value: true } })
    say({ type: 'loaded' })
  })
  const getUserMedia = () =>
    new Promise((resolve, refuse) => {
      const track = Object.assign(new EventTarget(), { stop: () => (device.isOpen = false) })
      const tracks = () => [track]
      const device = {
        isOpen: true,
        refuse,
        open: () => resolve({ getTracks: tracks, getAudioTracks: tracks }),
        pullOut: () => track.dispatchEvent(new Event('ended')),
      }
      devices.push(device)
    })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const node = () => ({ connect: (next: object) => next, disconnect() {}, gain: {} })
  vi.stubGlobal(
    'AudioContext',
    class {
      sampleRate = 16_000
      createMediaStreamSource = node
      createGain = node
      createScriptProcessor = () => (processor = { ...node(), onaudioprocess: undefined })
      resume = async () => {}
      close = async () => {}
    },
  )
})
afterEach(() => {
  useCall.setState({ channelId: null })
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('a window follows the nudge until the lag is measured, and is never longer than 25 s', () => {
  expect(lagEstimate([9, 9, 9, 9, 9], 0.5)).toBe(0.5)
  expect(lagEstimate([9, 1, 2, 3, -4, 7], 0.5)).toBe(3)
  expect(checkWindow(SONG.lines, 0, 1)).toEqual({ from: 8.5, to: 16.5 })
  expect(checkWindow(SONG.lines, 1, 0)).toEqual({ from: 13.5, to: 38.5 })
})

test('words go out in batches, the checked ones in the order of their lines', async () => {
  await show()
  await open(0)
  say({ type: 'words', text: 'intruso', to: 1 }, {})
  say({ type: 'words', text: 'meu [unk] amor', to: 1 })
  await pass(40_000)
  const [first, second] = checks()
  say({ type: 'checked', id: second.id, words: [{ w: 'vem', c: 1 }] })
  await pass(1500)
  const words = [0.4, 0.39].map((c) => ({ w: `meu${c}`, c }))
  say({ type: 'checked', id: first.id, words })
  await pass(1500)
  expect(batches).toEqual([
    { f: ['meu', 'amor'], w: [], wl: [] },
    { f: [], w: ['meu0.4', 'vem'], wl: [0, 1] },
  ])
})

test('a song that is stopped has its begun lines checked up to there', async () => {
  await show()
  await open(0)
  await pass(13_000)
  await show({ phase: 'score' })
  expect(checks()).toMatchObject([{ from: 9.5, to: 13 }])
})

test('a song without times is checked in groups of what was heard', async () => {
  await show({ song: { ...SONG, synced: false, lines: SONG.lines.map(({ x }) => ({ x, t: null })) } })
  await open(0)
  for (const to of [4, 8, 9]) say({ type: 'words', text: 'vem', from: to - 2, to })
  expect(checks()).toMatchObject([{ from: 1.8, to: 8, vocab: expect.arrayContaining(['amanhã', '[unk]']) }])
})

test('with the microphone off no samples leave', async () => {
  await show()
  await open(0)
  const block = { inputBuffer: { getChannelData: () => new Float32Array(8).fill(0.2) } }
  processor.onaudioprocess!(block)
  setKaraokeMic(false)
  processor.onaudioprocess!(block)
  expect(sent()).toEqual(['start', 'audio'])
  expect(useKaraoke.getState().lvl).toBe(0)
})

test.each([
  ['a test of the microphone', () => void startMicTest()],
  ['the same song', () => show({ phase: 'count' })],
])('%s that is given up while it opens neither ends the song’s capture nor stays open', async (_, begin) => {
  await begin()
  await show({ phase: 'lobby', song: null })
  await show({ phase: 'count' })
  await open(1)
  await open(0)
  expect(sent()).toEqual(['start'])
  expect(devices.map(({ isOpen }) => isOpen)).toEqual([false, true])
  expect(useKaraoke.getState()).toMatchObject({ ear: 'on', mt: null })
})

test('another microphone takes over from one that is pulled out; without any, the singer is told', async () => {
  await show()
  await open(0)
  devices[0].pullOut()
  await open(1)
  expect([useKaraoke.getState().ear, sent()]).toEqual(['on', ['start']])
  devices[1].pullOut()
  devices[2].refuse(new DOMException('', 'NotFoundError'))
  await pass()
  expect(useKaraoke.getState().ear).toBe('error')
})

test('a refused microphone is said so', async () => {
  await show()
  devices[0].refuse(new DOMException('', 'NotAllowedError'))
  await pass()
  expect(useKaraoke.getState()).toMatchObject({
    ear: 'error',
    earErr: 'O app não tem permissão para o microfone',
  })
})

test.each(['lobby', 'count', 'sing', 'score'] as const)(
  'leaving in %s leaves no timer and no microphone',
  async (phase) => {
    await show({ phase: phase === 'score' ? 'sing' : phase })
    if (phase === 'lobby') void startMicTest()
    await pass()
    await open(0)
    await pass(phase === 'lobby' ? 1000 : 20_000)
    await show({ phase })
    applyKaraokeView(null)
    await pass()
    expect(vi.getTimerCount()).toBe(0)
    expect(devices[0].isOpen).toBe(false)
    expect(sent().at(-1)).toBe('stop')
  },
)
