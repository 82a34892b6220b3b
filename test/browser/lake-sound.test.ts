import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Ambience from '#features/worlds/sounds/lake-ambience.ts'
import type * as Calls from '#features/worlds/sounds/lake-calls.ts'
import type * as Sounds from '#features/worlds/sounds/fishing-sounds.ts'
import { openModules } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

test('every sound of fishing and of the lake is heard and ends', async () => {
  const heard = await modules.run(
    [
      'features/worlds/sounds/fishing-sounds.ts',
      'features/worlds/sounds/lake-calls.ts',
      'features/worlds/sounds/lake-ambience.ts',
    ],
    async (
      { FISHING_SOUNDS, fishingSound }: typeof Sounds,
      { LAKE_CALLS, playCall }: typeof Calls,
      { playBed }: typeof Ambience,
    ) => {
      const RATE = 22_050
      async function hear(name: string, play: (context: OfflineAudioContext) => void) {
        const context = new OfflineAudioContext(1, 3.2 * RATE, RATE)
        play(context)
        const samples = (await context.startRendering()).getChannelData(0)
        const peak = (from: number) =>
          samples.subarray(from).reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
        return { name, peak: peak(0), end: peak(-RATE / 10) }
      }
      const calls = Object.keys(LAKE_CALLS) as Calls.LakeCall[]
      return Promise.all([
        ...FISHING_SOUNDS.map((name) =>
          hear(name, (context) => fishingSound(name, () => context as unknown as AudioContext)),
        ),
        ...calls.map((call) => hear(call, (context) => playCall(call, context, context.destination))),
        hear('bed', (context) => playBed(context, context.destination)(2.5)),
      ])
    },
  )
  expect(heard).toHaveLength(14)
  expect(heard.filter(({ peak, end }) => !(peak > 0.002 && peak < 1 && end < 0.0001))).toEqual([])
})
