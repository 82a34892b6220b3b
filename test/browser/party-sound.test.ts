import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Limiter from '#core/sound/limiter.ts'
import type * as Effects from '#features/party/sound/effects.ts'
import type * as Sequencer from '#features/party/sound/sequencer.ts'
import type * as Tracks from '#features/party/sound/tracks.ts'
import type { Cue } from '#features/party/sound/voices.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

test('every effect and track of the party is audible, finite, and ends', async () => {
  const sounds = await modules.run(
    [
      'features/party/sound/effects.ts',
      'features/party/sound/tracks.ts',
      'features/party/sound/sequencer.ts',
    ],
    async (
      { EFFECTS }: typeof Effects,
      { PARTY_TRACKS }: typeof Tracks,
      { playStep, stepLength }: typeof Sequencer,
    ) => {
      const RATE = 22_050
      const peak = (samples: Float32Array) =>
        samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
      async function measure(name: string, seconds: number, play: (cue: Cue) => void) {
        const ctx = new OfflineAudioContext(1, Math.ceil(seconds * RATE), RATE)
        play({ ctx, bus: ctx.destination, time: 0.01 })
        const samples = (await ctx.startRendering()).getChannelData(0)
        return { name, peak: peak(samples), end: peak(samples.subarray(-RATE / 10)) }
      }
      const measured = []
      for (const [name, effect] of Object.entries(EFFECTS)) measured.push(await measure(name, 2.2, effect))
      for (const [name, track] of Object.entries(PARTY_TRACKS)) {
        const length = stepLength(track)
        const loop = (cue: Cue) =>
          track.lead.forEach((_, step) => playStep({ ...cue, time: step * length }, track, step))
        measured.push(await measure(name, track.lead.length * length + 1, loop))
      }
      return measured
    },
  )
  expect(sounds).not.toEqual([])
  expect(sounds.filter(({ peak, end }) => !(peak > 0.002 && peak < 5 && end < 0.0001))).toEqual([])
})

test('many sounds at once stay within full scale, and one alone stays as it is', async () => {
  const peaks = await modules.run(['core/sound/limiter.ts'], ({ limitedOutput }: typeof Limiter) =>
    Promise.all(
      [0.5, 3].map(async (loudness) => {
        const RATE = 22_050
        const context = new OfflineAudioContext(1, RATE, RATE)
        const level = new GainNode(context, { gain: loudness })
        level.connect(limitedOutput(context))
        const tone = new OscillatorNode(context, { frequency: 110 })
        tone.connect(level)
        tone.start(0.3)
        const samples = (await context.startRendering()).getChannelData(0)
        return samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
      }),
    ),
  )
  expect(peaks[0]).toBeGreaterThan(0.49)
  expect(peaks[0]).toBeLessThan(0.6)
  expect(peaks[1]).toBeLessThan(1.1)
})
