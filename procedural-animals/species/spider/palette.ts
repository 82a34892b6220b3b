/*
 * Turns tables of hex colours into the linear palette that the coat is painted with, and gives the
 * fur's rendering settings. A wolf spider's colours respond to warmth, lightness and greyness; a
 * tarantula's are the red-kneed table overlaid with its morph's, and respond to lightness alone.
 */
import { mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { SpiderParams, TarantulaMorph } from './variation.ts'

const WOLF = {
  carapace: 0x3a2b1f,
  stripe: 0xa08a6a,
  margin: 0x8c7657,
  abdomen: 0x4e3b2a,
  heart: 0x261b13,
  chevron: 0x8e7a5c,
  abdSide: 0x5d4935,
  leg: 0x5f4a35,
  legBand: 0x9a8465,
  /** The underside of the legs. */
  legDark: 0x33261b,
  chel: 0x1f1812,
  chelHair: 0x6a4a2c,
  venter: 0x1a1512,
  /** Around the eyes. */
  ocular: 0x0d0b09,
  fang: 0x160f0b,
  palp: 0x5a4633,
  spinneret: 0x6e5a44,
}
/**
 * The wolf table defines the names, so a colour added there must also be given to REDKNEE before
 * the types agree.
 */
type ColourName = keyof typeof WOLF

const REDKNEE: Readonly<Record<ColourName | 'legRing', number>> = {
  carapace: 0x17120f,
  stripe: 0x17120f,
  margin: 0xc3884b,
  abdomen: 0x1a1411,
  heart: 0x120d0b,
  chevron: 0x6b3a22,
  abdSide: 0x1c1512,
  leg: 0x15110e,
  legBand: 0xd9651e,
  legRing: 0xe0a068,
  legDark: 0x0f0c0a,
  chel: 0x120e0c,
  chelHair: 0x2a1d16,
  venter: 0x0e0b09,
  ocular: 0x0a0908,
  fang: 0x0e0a08,
  palp: 0x16120f,
  spinneret: 0x201813,
}

/** How the other tarantulas differ from the red-kneed. */
const MORPHS: Readonly<Record<TarantulaMorph, Partial<Record<keyof typeof REDKNEE | 'tarsusTip', number>>>> =
  {
    redknee: {},
    rosy: {
      carapace: 0x6e4c40,
      margin: 0x9a7462,
      abdomen: 0x5e4036,
      chevron: 0x8a5a4a,
      abdSide: 0x5a3e34,
      leg: 0x4a3530,
      legBand: 0x86645a,
      legRing: 0x9a7a6c,
      legDark: 0x35261f,
      chelHair: 0x6a4a3e,
      palp: 0x4a3530,
    },
    pinktoe: {
      carapace: 0x1b191d,
      margin: 0x2a2630,
      abdomen: 0x1c1a1e,
      chevron: 0x3a3036,
      abdSide: 0x1c1a1e,
      leg: 0x1a181c,
      legBand: 0x2c2830,
      legRing: 0x2c2830,
      legDark: 0x121014,
      palp: 0x1a181c,
      tarsusTip: 0xe07a7a,
    },
  }

/** Linear RGB. Rings are a tarantula's, coloured toes a pinktoe's. */
export type SpiderPalette = Readonly<Record<ColourName, Rgb>> & { legRing?: Rgb; tarsusTip?: Rgb }

/** Colours that are the same on all wolf spiders. */
const FIXED: readonly string[] = ['chel', 'venter', 'ocular', 'fang']
/**
 * Red up and blue down by the same amount; shade receives it along with how much to apply.
 */
const WARMTH: Rgb = [0.12, 0.03, -0.12]

export function spiderPalette({
  variant,
  morph = 'redknee',
  coatWarmth,
  coatLightness,
  coatGrey,
}: SpiderParams): SpiderPalette {
  // Object.entries loses the names' types, hence the cast. That each name is present rests on the
  // WOLF and REDKNEE tables.
  const painted = (colours: object, paint: (colour: number, name: string) => Rgb) =>
    Object.fromEntries(
      Object.entries(colours).map(([name, colour]) => [name, paint(colour as number, name)]),
    ) as SpiderPalette
  if (variant === 'tarantula') {
    // Later entries win: a rosy tarantula replaces legBand but keeps the red-kneed fang.
    return painted({ ...REDKNEE, ...MORPHS[morph] }, (colour) => shade(colour, 0, coatLightness, WARMTH))
  }
  return painted(WOLF, (colour, name) => {
    if (FIXED.includes(name)) return shade(colour, 0, 0, WARMTH)
    const warm = shade(colour, coatWarmth, coatLightness, WARMTH)
    // The weights add up to 1, so greying keeps the brightness: [0.2, 0.1, 0.04] gives 0.06 +
    // 0.055 + 0.006 = 0.121. The factor 1.04 leaves the grey slightly blue.
    const luma = 0.3 * warm[0] + 0.55 * warm[1] + 0.15 * warm[2]
    return mixColor(warm, [luma, luma, 1.04 * luma], coatGrey)
  })
}

export const render = (params?: SpiderParams): RenderParameters => {
  // Without params the wolf spider's settings apply.
  const tarantula = params?.variant === 'tarantula'
  return {
    markColor: [0.012, 0.009, 0.007],
    strandDensity: tarantula ? 3000 : 5000,
    clumpDensity: tarantula ? 3 : 5,
    shellScale: 1,
    finWidth: tarantula ? 0.6 : 0.45,
  }
}
