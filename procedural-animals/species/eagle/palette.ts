import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette } from '../../kit/paint.ts'
import type { EagleParams } from './variation.ts'

/** A golden eagle changes little with age. */
export type EaglePlumage = 'golden' | 'whiteHeaded' | 'youngBald'

const COLOURS = {
  golden: {
    head: 0x33251b,
    throat: 0x33251b,
    tail: 0x4a3e34,
    bill: 0x4c5258,
    billTip: 0x141416,
    cere: 0xe8c040,
    gape: 0xd8b040,
    leg: 0xe8c040,
    eyeRing: 0x4a3a2a,
  },
  whiteHeaded: {
    head: 0xf2f0ea,
    throat: 0xf2f0ea,
    tail: 0xf4f2ec,
    bill: 0xecc46f,
    billTip: 0xecc46f,
    cere: 0xedc45a,
    gape: 0xe8c060,
    leg: 0xf0b830,
    eyeRing: 0xd8c078,
  },
  youngBald: {
    head: 0x2e2218,
    throat: 0x3a2c20,
    tail: 0x4a3a2c,
    bill: 0x2e2a28,
    billTip: 0x2e2a28,
    cere: 0x7a6a50,
    gape: 0x8a7a60,
    leg: 0xe8b840,
    eyeRing: 0x5a4a38,
  },
}

/** Before wear. */
const BODY = {
  golden: { body: 0x3a2a1e, under: 0x34261b, boot: 0x6a4a30 },
  youngGolden: { body: 0x33251b, under: 0x2e2118, boot: 0x6a4a30 },
  whiteHeaded: { body: 0x2b1e16, under: 0x2a1d15, boot: 0x2a1d15 },
  youngBald: { body: 0x3a2a1e, under: 0x3a2b20, boot: 0x3a2b20 },
}
const WORN = hexToLinear(0x5a4430)

/** The yellow that a young bald eagle's bill takes on with the years. */
const RIPE = linearPalette({ bill: 0xb89a58, cere: 0xd8b450 }, hexToLinear)

/** On a golden eagle's wings and tail. */
export const GOLDEN_FEATHERS = linearPalette(
  { covertEdge: 0x8a6a48, tailBar: 0x6e665c, tailBase: 0xedeae2, tailBand: 0x1e1a18 },
  hexToLinear,
)
/** The blotches of a young bald eagle. */
export const BLOTCH = hexToLinear(0xe0d8c8)

type Place = keyof (typeof COLOURS)['golden'] | keyof (typeof BODY)['golden']
export interface Palette extends Record<Place, Rgb> {
  plumage: EaglePlumage
  young: boolean
}

export function palette({ variant, age, wear, warm, billAge }: EagleParams): Palette {
  const young = age === 'juvenile'
  const plumage = variant === 'golden' ? 'golden' : young ? 'youngBald' : 'whiteHeaded'
  const colours = linearPalette(COLOURS[plumage], hexToLinear)
  if (plumage === 'youngBald') {
    colours.bill = colours.billTip = mixColor(colours.bill, RIPE.bill, billAge)
    colours.cere = mixColor(colours.cere, RIPE.cere, billAge)
  }
  const body = linearPalette(BODY[plumage === 'golden' && young ? 'youngGolden' : plumage], (rgb) =>
    mixColor(hexToLinear(rgb), WORN, 0.25 * wear + 0.1 * warm),
  )
  return { ...colours, ...body, plumage, young }
}
