/*
 * Tests SpeakingMonitor and EchoProbe on fake timers and stubbed Web Audio classes. A stubbed
 * analyser fills its samples with the value that `levels` holds for its id, which comes from
 * `voice` or from the track connected to it, so a test sets loudness by changing one object.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { EchoProbe } from './echo-probe.ts'
import { SpeakingMonitor } from './speaking-monitor.ts'

/** The level of each track, by its id. */
let levels: Record<string, number>
const track = (id: string) => ({ id, readyState: 'live' }) as MediaStreamTrack
const voice = (id: string) => Object.assign(new AnalyserNode({} as AudioContext), { id })

beforeEach(() => {
  vi.useFakeTimers()
  levels = {}
  vi.stubGlobal(
    'MediaStream',
    class {
      tracks: MediaStreamTrack[]
      constructor(tracks: MediaStreamTrack[]) {
        this.tracks = tracks
      }
    },
  )
  vi.stubGlobal(
    'AudioContext',
    class {
      close = async () => {}
      createMediaStreamSource = ({ tracks }: { tracks: MediaStreamTrack[] }) => ({
        connect: (analyser: { id: string }) => void (analyser.id = tracks[0].id),
        disconnect() {},
      })
    },
  )
  vi.stubGlobal(
    'AnalyserNode',
    class {
      id = ''
      getFloatTimeDomainData = (samples: Float32Array) => samples.fill(levels[this.id] ?? 0)
    },
  )
})

test('somebody speaks until 280 ms of silence, or until they go', () => {
  const heard: string[] = []
  const monitor = new SpeakingMonitor((identity, speaking) => heard.push(`${identity} ${speaking}`))
  monitor.add('ana', voice('a'))
  monitor.add('bia', voice('b'))
  // A constant 0.1 is −20 dBFS; 0.002 is about −54 and stays under the limit of −52.
  levels = { a: 0.1, b: 0.002 }
  vi.advanceTimersByTime(50)
  expect(heard).toEqual(['ana true'])
  levels.a = 0
  // The last tick in this span comes 250 ms after the loud one, within the hold; the next comes at
  // 300 ms and ends it.
  vi.advanceTimersByTime(250)
  expect(heard).toHaveLength(1)
  vi.advanceTimersByTime(50)
  expect(heard.splice(0)).toEqual(['ana true', 'ana false'])
  levels.b = 0.1
  vi.advanceTimersByTime(50)
  // Ana is already silent, so her removal reports nothing.
  monitor.remove('ana')
  monitor.close()
  expect(heard).toEqual(['bia true', 'bia false'])
  expect(vi.getTimerCount()).toBe(0)
})

test('a voice that comes back through a watched screen is found after five seconds', () => {
  const probe = new EchoProbe()
  const tracks = new Map([
    ['voz:1', track('mine')],
    ['tela:2', track('screen')],
  ])
  probe.sync(tracks)
  const past: number[] = []
  for (let tick = 0; tick < 100; tick++) {
    expect(probe.check('1')).toEqual([])
    past.push(Math.abs(Math.sin(tick * tick * 0.7)) * 0.2)
    // The screen repeats the voice at half volume four ticks later, and 4 × 50 ms is the expected
    // lag of 200.
    levels = { mine: past[tick], screen: (past[tick - 4] ?? 0) / 2 }
    vi.advanceTimersByTime(50)
  }
  expect(probe.check('1')).toEqual([{ via: 'tela', from: '2', voice: '1', corr: 1, lagMs: 200 }])
  tracks.delete('tela:2')
  probe.sync(tracks)
  expect(vi.getTimerCount()).toBe(0)
})
