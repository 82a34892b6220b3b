/*
 * Runs the real synth on a fake audio context and fake timers, so that the tests decide when time
 * passes. They read which steps were scheduled, whether the context is suspended and what levels
 * the buses have.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { FakeAudioContext } from '../../../../test/fake-audio.ts'
import { savePartySettings } from '../core/settings.ts'
import { noteNumber, parseMelody } from './notes.ts'
import * as sequencer from './sequencer.ts'
import { partySynth } from './synth.ts'
import { PARTY_TRACKS } from './tracks.ts'

let context: FakeAudioContext
/** Master, music and effects. */
let gains: { value: number }[]

function node() {
  // Gains jump to their target at once, so levels can be read without waiting.
  const gain = { value: 1, setTargetAtTime: (value: number) => (gain.value = value) }
  return { gain, threshold: {}, ratio: {}, connect: (to: unknown) => to }
}

beforeEach(() => {
  vi.useFakeTimers()
  gains = []
  context = Object.assign(new FakeAudioContext(), { close: async () => {}, createDynamicsCompressor: node })
  Object.assign(context, {
    createGain() {
      const made = node()
      gains.push(made.gain)
      return made
    },
  })
  // An arrow function could not be called with `new`; the object returned here becomes its result.
  vi.stubGlobal('AudioContext', function () {
    return context
  })
  vi.stubGlobal('DynamicsCompressorNode', function () {
    return node()
  })
})
afterEach(() => {
  // The synth lives in its module, so its graph and timers would otherwise reach the next test.
  partySynth.dispose()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('notes are read from their names, and every melody fills its loop', () => {
  // Flats and two-digit octaves are not understood and fall back to middle C, 60.
  expect(['C#4', 'A4', 'C-1', 'Bb4', 'C10'].map(noteNumber)).toEqual([61, 69, 0, 60, 60])
  expect(parseMelody('C5 _ _ - _ E5')).toEqual([{ n: 72, len: 3 }, null, null, null, null, { n: 76, len: 1 }])
  for (const { lead } of Object.values(PARTY_TRACKS)) expect(lead).toHaveLength(sequencer.LOOP_STEPS)
})

test('a track goes on when asked for again, another starts anew, and silence lets the context rest', () => {
  const played = vi.spyOn(sequencer, 'playStep').mockImplementation(() => {})
  function stepsAfter(name: string): number[] {
    played.mockClear()
    partySynth.play(name)
    // The clock moves once and then stands still, so further timer passes add no steps. The 5 s
    // outlast the 4 s before a silent context is suspended.
    context.currentTime += 0.2
    vi.advanceTimersByTime(5000)
    return played.mock.calls.map(([, , step]) => step)
  }
  expect(['corre', 'corre', 'lobby', 'nenhuma'].map(stepsAfter)).toEqual([[0, 1, 2], [3, 4], [0, 1], []])
  expect(context.state).toBe('suspended')
  partySynth.sfx(() => {})
  expect(context.state).toBe('running')
})

test('the buses follow the settings from the first sound on, and a dip passes', () => {
  // The master gain is made first, so music and effects are at 1 and 2.
  const levels = () => gains.slice(1, 3).map(({ value }) => value)
  savePartySettings({ mute: true, mv: 1, sv: 1 })
  partySynth.sfx(() => {})
  expect(levels()).toEqual([0, 0])
  savePartySettings({ mute: false })
  partySynth.dip(500, 0.5)
  // Music is 0.16 × 0.5 during the dip; effects are not lowered.
  expect(levels()).toEqual([0.08, 0.5])
  vi.advanceTimersByTime(500)
  expect(levels()).toEqual([0.16, 0.5])
})
