import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Sound from '#features/pet/battles/awakening/sound.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

test('every cue of the awakening is heard and ends, and the sound comes back after a stop', async () => {
  const { cues, stopped, restarted, meadow } = await modules.run(
    ['features/pet/battles/awakening/sound.ts'],
    async ({ createAwakeningSound }: typeof Sound) => {
      const RATE = 22_050
      async function peaks(
        seconds: number,
        play: (sound: Sound.AwakeningSound, context: OfflineAudioContext) => void,
      ) {
        const context = new OfflineAudioContext(1, seconds * RATE, RATE)
        play(
          createAwakeningSound(() => context),
          context,
        )
        const samples = (await context.startRendering()).getChannelData(0)
        const peak = (from: number, to: number) =>
          samples.subarray(from, to).reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
        return { peak: peak(0, samples.length), end: peak(-RATE / 10, samples.length) }
      }
      const cues = []
      for (const name of Object.keys(createAwakeningSound(() => null)) as (keyof Sound.AwakeningSound)[]) {
        if (name === 'start' || name === 'hush' || name === 'stop') continue
        // The first number is a length, or the form that is lost.
        cues.push({ name, ...(await peaks(10, (sound) => sound[name](1))) })
      }
      const stopped = await peaks(2, (sound) => (sound.rumble(2), sound.stop()))
      const restarted = await peaks(2, (sound) => (sound.rumble(4), sound.stop(), sound.start()))
      // A bird, after an egg was pointed at while the meadow was still rising.
      const meadow = await peaks(4, (sound, context) => {
        sound.meadow()
        void context.suspend(0.5).then(() => (sound.hover(), context.resume()))
      })
      return { cues, stopped, restarted, meadow }
    },
  )
  expect(cues).toHaveLength(12)
  expect(cues.filter(({ peak, end }) => !(peak > 0.01 && peak < 2 && end < 0.001))).toEqual([])
  expect(stopped.end).toBe(0)
  expect(restarted.end).toBeGreaterThan(0.05)
  expect(meadow.end).toBeGreaterThan(0.02)
})
