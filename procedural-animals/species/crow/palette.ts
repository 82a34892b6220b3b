import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { linearPalette } from '../../kit/paint.ts'
import type { CrowParams } from './variation.ts'

/** Its black fades to brown as the feathers wear. */
const BLACKS = { body: 0x131316, under: 0x19191d, head: 0x151518 }
const FADED = hexToLinear(0x2a2420)

/** The rest, and a hooded crow's grey. */
const OTHERS = linearPalette(
  {
    grey: 0x8c8c8a,
    greyUnder: 0x9a9a98,
    bill: 0x141414,
    leg: 0x17171a,
    claw: 0x0e0e10,
    ring: 0x1c1b1d,
  },
  hexToLinear,
)

export const palette = ({ morph, wear, gloss, age }: CrowParams) => ({
  ...linearPalette(BLACKS, (rgb) => mixColor(hexToLinear(rgb), FADED, 0.35 * wear)),
  ...OTHERS,
  /** The corners of the mouth. */
  gape: hexToLinear(age === 'juvenile' ? 0xb87c78 : 0x2a2a2e),
  hasSoftGape: age === 'juvenile',
  isHooded: morph === 'hooded',
  shimmer: (morph === 'carrion' ? 0.45 : 0.55) * gloss * (1 - 0.5 * wear),
})
export type Palette = ReturnType<typeof palette>
