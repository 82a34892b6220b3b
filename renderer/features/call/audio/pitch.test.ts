/*
 * Sends a 440 Hz sine through PitchShifter in blocks of 128; −40 is held to an octave down, and
 * 'x' counts as no shift.
 */
import { expect, test } from 'vitest'
import { PitchShifter } from './pitch.ts'

test.each([
  [12, 880],
  [7, 659],
  [0, 440],
  [-12, 220],
  [-40, 220],
  ['x', 440],
])('%s semitones turn a tone of 440 Hz into %i Hz', (semitones, frequency) => {
  const shifter = new PitchShifter()
  shifter.setSemitones(semitones)
  const output = new Float32Array(96_000)
  for (let frame = 0; frame < output.length; frame += 128) {
    const input = Float32Array.from({ length: 128 }, (_, at) =>
      Math.sin(((frame + at) / 48_000) * 2 * Math.PI * 440),
    )
    shifter.process(input, output.subarray(frame, frame + 128))
  }
  const second = output.subarray(48_000)
  // Upward zero crossings within one second equal the frequency in Hz.
  const rises = second.filter((sample, at) => sample >= 0 && second[at - 1] < 0).length
  expect(Math.abs(rises / frequency - 1)).toBeLessThan(0.03)
  expect(Math.max(...second)).toBeLessThanOrEqual(1)
})
