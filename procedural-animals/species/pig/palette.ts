/*
 * Works out a pig's skin colours. The breed picks one of three base sets, and the pig's own shade
 * and lightness then vary each colour of that set through `shade`, with the same gains, so the
 * parts of one animal shift together.
 */
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { Breed } from './breeds.ts'
import type { PigParams } from './variation.ts'

interface SkinColours {
  body: number
  dorsal: number
  belly: number
  /** Where blood shows. */
  flush: number
  ear: number
  /** The end of the snout. */
  disc: number
  hoof: number
  bristle: number
}

/**
 * `satisfies` checks that each set is complete yet keeps the literal keys, from which `Skin` is
 * derived.
 */
const SKINS = {
  pink: {
    body: 0xf2d6ce,
    dorsal: 0xf4ddd6,
    belly: 0xf0cdc5,
    flush: 0xeab2aa,
    ear: 0xeec2ba,
    disc: 0xe4aca6,
    hoof: 0xc8ab98,
    bristle: 0xf2ece2,
  },
  red: {
    body: 0x9e6a58,
    dorsal: 0x94604f,
    belly: 0xa87462,
    flush: 0x9e6250,
    ear: 0x98604f,
    disc: 0xa87a6a,
    hoof: 0x4a3a32,
    bristle: 0xb87a48,
  },
  black: {
    body: 0x504847,
    dorsal: 0x413a3a,
    belly: 0x524948,
    flush: 0x524544,
    ear: 0x4a3f3f,
    disc: 0x5a4e4e,
    hoof: 0x3a3330,
    bristle: 0x2c2727,
  },
} as const satisfies Record<string, SkinColours>

export type Skin = keyof typeof SKINS

/**
 * Keyed by `Breed`, so a new breed won't compile until it has a skin here.
 */
const SKIN_OF: Readonly<Record<Breed, Skin>> = {
  largewhite: 'pink',
  landrace: 'pink',
  spotted: 'pink',
  duroc: 'red',
  hampshire: 'black',
  berkshire: 'black',
}

const WARMTH_GAINS: Rgb = [0.06, 0, -0.05]

export type Palette = ReturnType<typeof palette>

export function palette({ variant, coatShade, coatLightness }: PigParams) {
  const skin = SKIN_OF[variant]
  const colour = (key: keyof SkinColours) => shade(SKINS[skin][key], coatShade, coatLightness, WARMTH_GAINS)
  // The skin's name goes along with the colours, so that callers can tell the sets apart without
  // the breed.
  return {
    skin,
    body: colour('body'),
    dorsal: colour('dorsal'),
    belly: colour('belly'),
    flush: colour('flush'),
    ear: colour('ear'),
    disc: colour('disc'),
    hoof: colour('hoof'),
    bristle: colour('bristle'),
  }
}
