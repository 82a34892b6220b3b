import type { AnimalId } from '#shared/world/farm/goods/animals.ts'
import type { createAnimal } from '../../../../../../../procedural-animals/index.ts'

type Build = NonNullable<Parameters<typeof createAnimal>[1]>
interface Breed {
  variant?: Build['variant']
  overrides: Build['overrides']
}

/** Life-sized, they would be specks behind their fence. */
const SMALL = 2.8

/** What makes an animal of the barn differ from others with its body. */
export const BREEDS: Partial<Record<AnimalId, Breed>> = {
  galinha: { overrides: { size: SMALL } },
  coelho: { overrides: { size: SMALL } },
  pato: {
    variant: 'leghorn',
    overrides: {
      size: SMALL,
      form: { plainHead: true, fluff: 1.08, headK: 1.15, legK: 0.9, billK: 1.7, recK: 0.5 },
      warps: [
        { type: 'legs', k: 0.55, top: 0.11 },
        { type: 'length', k: 1.25, z0: -0.12, z1: 0.08 },
      ],
    },
  },
  alpaca: {
    variant: 'whiteface',
    overrides: {
      size: 1.15,
      tailLen: 0.08,
      topknot: 1,
      warps: [
        { type: 'legs', k: 1.35, top: 0.36 },
        { type: 'length', k: 0.82, z0: -0.4, z1: 0.3 },
        { type: 'shift', a: [0, 0.7, 0.32], b: [0, 1, 0.46], d: [0, 0.42, -0.06] },
      ],
    },
  },
  avestruz: {
    variant: 'australorp',
    overrides: {
      size: 3,
      form: { plainHead: true, fluff: 0.85, headK: 0.9, neckK: 1.6, billK: 1.2, recK: 0.6 },
      warps: [
        { type: 'legs', k: 2.4, top: 0.16 },
        { type: 'shift', a: [0, 0.52, 0.08], b: [0, 0.57, 0.1], d: [0, 0.2, 0.02] },
      ],
    },
  },
}
