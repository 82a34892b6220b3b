/*
 * Renders real compiled cues and checks loudness, length, repeatability, echo and the limit on
 * amplification, straight on the sample arrays. Low sample rates serve where pitch detail doesn't
 * matter.
 */
import { expect, test } from 'vitest'
import { compileCue } from './compile.ts'
import { SOUND_CUES } from './cues.ts'
import { SOUND_PACKS } from './packs.ts'
import { renderCue } from './render.ts'

test.each(SOUND_PACKS.map((pack) => pack.name))(
  'every cue sounds in %s, neither too long nor too loud',
  (pack) => {
    for (const { name, loop, duration } of SOUND_CUES) {
      const rendered = renderCue(compileCue(pack, name), 4000)
      expect(rendered.peak, name).toBeGreaterThan(0.1)
      expect(rendered.peak, name).toBeLessThan(0.4201)
      if (loop) expect(rendered.duration, name).toBeCloseTo(duration, 3)
      else expect(rendered.duration, name).toBeLessThan(1.5003)
    }
  },
)

test('a cue is the same each time, ends in silence and fills both sides', () => {
  const compiled = compileCue('cinematic', 'level-up')
  const { left, right, peak } = renderCue(compiled, 8000)
  expect(renderCue(compiled, 8000).left).toEqual(left)
  // The fade multiplies the last sample by zero.
  expect(left.at(-1)).toBeCloseTo(0, 10)
  expect(left[1000]).toBeCloseTo(right[1000]!, 6)
  expect(peak).toBeCloseTo(0.42, 5)
})

test('the echo returns 77 ms after the sound, at 18 % of it', () => {
  const dry = compileCue('cinematic', 'typing')
  // Notes of 20 ms are over before the echo comes, so the two don't mix.
  const click = { ...dry, cue: 'press' as const, notes: dry.notes.map((note) => ({ ...note, length: 0.02 })) }
  const { left } = renderCue({ ...click, echo: 0.11 }, 48_000)
  const loudest = left.reduce((best, value, i) => (Math.abs(value) > Math.abs(left[best]!) ? i : best), 0)
  // The delay is 0.035 + 0.38 * 0.11 = 0.0768 s, which is 3686 whole samples at 48,000 a second;
  // the strength is 1.65 * 0.11 = 0.1815.
  expect(left[loudest + 3686]! / left[loudest]!).toBeCloseTo(0.1815, 3)
})

// Amplification stops at 2.2 times, and complete silence is left as it is.
test.each([
  ['no notes', (notes: { gain: number }[]) => notes.slice(0, 0), 0],
  ['faint notes', (notes: { gain: number }[]) => notes.map((note) => ({ ...note, gain: 0.01 })), 0.02],
])('%s are not blown up to full loudness', (_what, change, most) => {
  const cue = compileCue('minimal', 'info')
  expect(renderCue({ ...cue, notes: change(cue.notes) as typeof cue.notes }, 8000).peak).toBeLessThanOrEqual(
    most,
  )
})
