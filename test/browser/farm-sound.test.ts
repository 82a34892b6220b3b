import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Sounds from '#features/worlds/sounds/farm-sounds.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

test('every sound of the farm is heard and ends', async () => {
  const heard = await modules.run(
    ['features/worlds/sounds/farm-sounds.ts'],
    async ({ createFarmSounds }: typeof Sounds) => {
      const RATE = 22_050
      const heard = []
      for (const name of Object.keys(createFarmSounds(() => null)) as (keyof Sounds.FarmSounds)[])
        for (const kind of ['pedraP', 'tronco', 'mato']) {
          const context = new OfflineAudioContext(1, 1.2 * RATE, RATE)
          createFarmSounds(() => context)[name](kind)
          const samples = (await context.startRendering()).getChannelData(0)
          const peak = (from: number) =>
            samples.subarray(from).reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
          heard.push({ name, kind, peak: peak(0), end: peak(-RATE / 10) })
        }
      return heard
    },
  )
  expect(heard).toHaveLength(27)
  expect(heard.filter(({ peak, end }) => !(peak > 0.005 && peak < 1 && end < 0.0001))).toEqual([])
})
