/*
 * Holds the colours of each coat and fits them to an individual. `palette` looks up the coat,
 * converts its hex colours to linear ones, shades and greys them, and moves them toward a cub's
 * brown by `juv`. Claws are left out of that, and clawColours derives their root and tip directly
 * from the coat.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import { lerp } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shadeColour } from '../../kit/paint.ts'
import type { BearParams } from './variation.ts'
import type { BearCoat } from './variants.ts'

interface CoatColours {
  /** The trunk from top to underside, and the pale tips of its hairs. */
  back: number
  flank: number
  belly: number
  tip: number
  /** From crown to snout. */
  head: number
  face: number
  muzzle: number
  leg: number
  ear: number
  earInner: number
  claw: number
}

/** How far hairs are banded on each part of the body, 0 to 1. */
interface Grizzle {
  back: number
  head: number
  leg: number
}

/**
 * Colours are written as hex numbers and become linear only in `palette` and `clawColours`.
 */
interface Coat {
  colours: CoatColours
  grizzle: Grizzle
  /** How grey the face is, 0 to 1. */
  greyFace: number
  /** How bright its cubs are; 1 is the usual brown. */
  cub: number
}

const COATS: Readonly<Record<BearCoat, Coat>> = {
  dark: {
    colours: {
      back: 0x5c4029,
      flank: 0x4c3422,
      tip: 0x76573a,
      head: 0x634833,
      face: 0x6e5540,
      muzzle: 0x86684c,
      leg: 0x35251a,
      belly: 0x33241a,
      ear: 0x3a291d,
      earInner: 0x2a1e16,
      claw: 0x3a3530,
    },
    grizzle: { back: 0.12, head: 0.08, leg: 0.1 },
    greyFace: 0.55,
    cub: 1,
  },
  red: {
    colours: {
      back: 0x7a4c30,
      flank: 0x5e3924,
      tip: 0x9a6a48,
      head: 0x7a5236,
      face: 0x846044,
      muzzle: 0x9a7658,
      leg: 0x38241a,
      belly: 0x3a2518,
      ear: 0x4a2e1c,
      earInner: 0x2e1f16,
      claw: 0x3c3530,
    },
    grizzle: { back: 0.12, head: 0.06, leg: 0.1 },
    greyFace: 0.55,
    cub: 1,
  },
  medium: {
    colours: {
      back: 0x80593a,
      flank: 0x6e4b30,
      tip: 0xa57b4c,
      head: 0x8a653e,
      face: 0x92704e,
      muzzle: 0x9e7c58,
      leg: 0x45301f,
      belly: 0x352315,
      ear: 0x4e3622,
      earInner: 0x2e2118,
      claw: 0x8e8272,
    },
    grizzle: { back: 0.1, head: 0.06, leg: 0.1 },
    greyFace: 0.55,
    cub: 1,
  },
  blonde: {
    colours: {
      back: 0x96683e,
      flank: 0x74522f,
      tip: 0xc8965c,
      head: 0x7c5a3c,
      face: 0x846240,
      muzzle: 0xc0a486,
      leg: 0x3a2c22,
      belly: 0x3e2e22,
      ear: 0x5e4632,
      earInner: 0x3a2c20,
      claw: 0xb8ab94,
    },
    grizzle: { back: 0.3, head: 0.32, leg: 0.1 },
    greyFace: 0.45,
    cub: 1.5,
  },
  grizzled: {
    colours: {
      back: 0x7c7064,
      flank: 0x5a4e46,
      tip: 0x9e9282,
      head: 0x6e5c4e,
      face: 0x7a6858,
      muzzle: 0x8a7866,
      leg: 0x302826,
      belly: 0x383028,
      ear: 0x4a3e34,
      earInner: 0x2a2420,
      claw: 0xcfc2a8,
    },
    grizzle: { back: 0.6, head: 0.4, leg: 0.12 },
    greyFace: 0.65,
    cub: 1.2,
  },
  black: {
    colours: {
      back: 0x1b1816,
      flank: 0x171412,
      tip: 0x24201d,
      head: 0x1c1917,
      face: 0x2a2420,
      muzzle: 0x8a6a4a,
      leg: 0x121010,
      belly: 0x151311,
      ear: 0x1a1715,
      earInner: 0x1c1816,
      claw: 0x2a2622,
    },
    grizzle: { back: 0, head: 0, leg: 0 },
    greyFace: 0.35,
    cub: 0.2,
  },
}

/** Of a coat that no bear has: an override may ask for one. */
const UNKNOWN: Coat = { ...COATS.dark, greyFace: 0.6 }

/**
 * Object.hasOwn ignores inherited names, so a coat called 'toString' also ends at UNKNOWN.
 */
const coatOf = ({ coat }: Pick<BearParams, 'coat'>): Coat =>
  Object.hasOwn(COATS, coat) ? COATS[coat] : UNKNOWN

export type BearPalette = Record<keyof CoatColours, Rgb> & { grizzle: Grizzle; greyFace: number }

/** Takes away a share of a colour's strength. */
export function greyed([r, g, b]: Rgb, share: number): Rgb {
  // Rec. 709 weights, meant for linear colours. They add up to 1, so a grey stays as it is; pure
  // red at a share of 0.5 becomes about [0.61, 0.11, 0.11].
  const luma = 0.2126 * r + 0.7152 * g + 0.0722 * b
  return [lerp(r, luma, share), lerp(g, luma, share), lerp(b, luma, share)]
}

const CUB_BROWN = hexToLinear(0x6a4c34)
/**
 * Typed as plain strings so that `includes` accepts every place's name.
 */
const FACE: readonly string[] = ['head', 'face', 'muzzle']
const WARMTH: Rgb = [0.1, 0.02, -0.12]

export function palette(params: Pick<BearParams, 'coat' | 'coatWarmth' | 'coatLightness' | 'juv'>) {
  const { coat, coatWarmth, coatLightness, juv } = params
  const { colours, grizzle, greyFace, cub } = coatOf(params)
  const [r, g, b] = CUB_BROWN
  // Scaling the one brown keeps its hue: a black bear's cub gets a fifth of its brightness, a
  // blonde's one and a half times.
  const cubColour: Rgb = [cub * r, cub * g, cub * b]
  const convert = (rgb: number, place: keyof CoatColours): Rgb => {
    const colour = hexToLinear(rgb)
    // Claws leave before shading, greying and the cub's brown.
    if (place === 'claw') return colour
    // A black bear keeps its tan muzzle.
    const grey = FACE.includes(place) && !(coat === 'black' && place === 'muzzle') ? greyFace : 0.22
    // Greying follows shading, so it also mutes the warmth that was added.
    const own = greyed(shadeColour(colour, coatWarmth, coatLightness, WARMTH), grey)
    // Share of its own colour that a full cub keeps. With `juv` at 1 a leg is mixed 45% toward the
    // cub's brown, the muzzle 60% and other parts 85%; at 0 nothing changes.
    const kept = place === 'leg' ? 0.55 : place === 'muzzle' ? 0.4 : 0.15
    return mixColor(own, cubColour, juv * (1 - kept))
  }
  return { ...linearPalette(colours, convert), grizzle, greyFace } satisfies BearPalette
}

/**
 * Mixes the claw's colour 60% toward a dark brown at the root and 70% toward a pale tone at the
 * tip. Warmth, lightness and age play no part.
 */
export function clawColours(params: Pick<BearParams, 'coat'>): { root: Rgb; tip: Rgb } {
  const claw = hexToLinear(coatOf(params).colours.claw)
  return {
    root: mixColor(claw, hexToLinear(0x2a2420), 0.6),
    tip: mixColor(claw, hexToLinear(0xcdbfa6), 0.7),
  }
}

export const render: RenderParameters = {
  markColor: [0.01, 0.008, 0.007],
  strandDensity: 650,
  clumpDensity: 0.75,
  clumpLen: [0.003, 0.022],
  fins: false,
  shellShadowRoot: 1,
}
