/*
 * Turns breed, sex, age and tone into linear colours and feather marks. The tables hold hex
 * numbers for adult looks and chick down; palette picks from them, converts, applies the
 * individual's tone and then adds the skin colours. Callers use markOn to find the mark for an
 * area and markCode to pack it into one number. Nothing is cached: a call builds a fresh object,
 * so it is best made once per animal and not per feather.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { clamp } from '../../core/scalar.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import type { ChickenBreed, ChickenParams } from './variation.ts'

/** The parts of the plumage whose feathers a breed may mark. */
export type CoatArea =
  | 'body'
  | 'head'
  | 'bare'
  | 'leg'
  | 'fluff'
  | 'wing'
  | 'hackle'
  | 'breast'
  | 'back'
  | 'saddle'
  | 'tail'

/** What marks every single feather, by the number that the coat's shader reads. */
const MARKS = { lace: 0, bar: 1, shaft: 2, spangle: 3 }

/** A feather's mark in one number: its kind, and how strong it is. */
export const markCode = (kind: keyof typeof MARKS, strength: number): number =>
  -(MARKS[kind] + clamp(strength, 0, 0.98))

/**
 * Order in a breed's list counts, because markOn takes the first mark that fits an area. Strength
 * is cut to 0.98 when coded, so that it cannot spill into the next kind's whole number: a spangle
 * of 0.8 becomes -3.8 and a bar of 0.92 becomes -1.92.
 */
interface FeatherMark {
  kind: keyof typeof MARKS
  strength: number
  colour: number
  /** Everywhere when absent. */
  areas?: readonly CoatArea[]
}

/** Colours as 0xRRGGBB. */
interface Plumage {
  body: number
  back: number
  hackle: number
  hackleTip: number
  saddle: number
  /** The upper wing. */
  bow: number
  breast: number
  /** The down below. */
  fluff: number
  tail: number
  flight: number
  flightEdge: number
  leg: number
  bill: number
}

interface BreedLook {
  plumage: Plumage
  /** How much the tail and the body shimmer. */
  tailShimmer?: number
  /**
   * Handed on as undefined when absent, unlike tailShimmer, which palette turns into 0. Readers
   * need their own default, as covertPlumage has.
   */
  shimmer?: number
  whiteLobes?: boolean
  marks?: readonly FeatherMark[]
  /**
   * Replaces the marks list with a single bar mark, and makes vaneColour use the light ground.
   */
  barred?: boolean
  /**
   * Makes vaneColour tint the feather tips with the first mark's colour, and draw the flight edge
   * mostly in the body colour.
   */
  spangled?: boolean
}

const RED_COCK: BreedLook = {
  plumage: {
    body: 0x7a2c12,
    back: 0x9c3f16,
    hackle: 0xc8741e,
    hackleTip: 0xe0a040,
    saddle: 0xc05a18,
    bow: 0x6e2410,
    breast: 0x1a1410,
    fluff: 0x2a2420,
    tail: 0x10171a,
    flight: 0x2a2018,
    flightEdge: 0x8a4a22,
    leg: 0xd8b04a,
    bill: 0xcfae6a,
  },
  tailShimmer: 0.7,
}

/**
 * The two marks cover separate areas, so their order makes no difference here. Breast, saddle and
 * tail carry none.
 */
const RED_HEN: BreedLook = {
  plumage: {
    body: 0x9c5a2c,
    back: 0x98562a,
    hackle: 0xb67434,
    hackleTip: 0xc4843e,
    saddle: 0x9c5a2c,
    bow: 0x8a4a24,
    breast: 0xa4602e,
    fluff: 0xd6bf98,
    tail: 0x4a2a16,
    flight: 0x5e3820,
    flightEdge: 0xa06c3e,
    leg: 0xdcb44a,
    bill: 0xd8b876,
  },
  tailShimmer: 0.1,
  marks: [
    { kind: 'shaft', strength: 0.6, colour: 0x4e2612, areas: ['hackle', 'head'] },
    { kind: 'lace', strength: 0.4, colour: 0xc89458, areas: ['back', 'wing', 'body'] },
  ],
}

/**
 * Red is left out because it has a look for each sex. The type makes the compiler ask for an entry
 * for each of the other breeds, and cock and hen share that entry.
 */
const LOOKS: Readonly<Record<Exclude<ChickenBreed, 'red'>, BreedLook>> = {
  leghorn: {
    plumage: {
      body: 0xefede6,
      back: 0xefede6,
      hackle: 0xf2f0ea,
      hackleTip: 0xf4f2ec,
      saddle: 0xf1efe8,
      bow: 0xece9e1,
      breast: 0xf0eee7,
      fluff: 0xf3f2ee,
      tail: 0xeeece5,
      flight: 0xebe8df,
      flightEdge: 0xf1efe8,
      leg: 0xe6c34a,
      bill: 0xe6c86a,
    },
    whiteLobes: true,
  },
  australorp: {
    plumage: {
      body: 0x141619,
      back: 0x131518,
      hackle: 0x15171a,
      hackleTip: 0x17191c,
      saddle: 0x141619,
      bow: 0x131518,
      breast: 0x16181b,
      fluff: 0x34363a,
      tail: 0x101214,
      flight: 0x111214,
      flightEdge: 0x161719,
      leg: 0x2c2e32,
      bill: 0x2e2e30,
    },
    tailShimmer: 0.8,
    shimmer: 0.75,
  },
  barred: {
    plumage: {
      body: 0xdcdcd4,
      back: 0xd8d8d0,
      hackle: 0xdedfd8,
      hackleTip: 0xe2e2dc,
      saddle: 0xdcdcd4,
      bow: 0xd8d8d0,
      breast: 0xdcdcd4,
      fluff: 0xcacac2,
      tail: 0xcfcfc8,
      flight: 0xb8b8b0,
      flightEdge: 0xd0d0c8,
      leg: 0xe2bf4c,
      bill: 0xe0c262,
    },
    barred: true,
  },
  buff: {
    plumage: {
      body: 0xcf9a52,
      back: 0xcb944c,
      hackle: 0xd6a45c,
      hackleTip: 0xdcae66,
      saddle: 0xd0984e,
      bow: 0xc68e48,
      breast: 0xd09a54,
      fluff: 0xe0c08a,
      tail: 0xb67e3c,
      flight: 0xbd8743,
      flightEdge: 0xd2a05a,
      leg: 0xe6cfbe,
      bill: 0xe0c8a2,
    },
  },
  speckled: {
    plumage: {
      body: 0x6a2c16,
      back: 0x6a2c16,
      hackle: 0x7a3518,
      hackleTip: 0x8a4020,
      saddle: 0x6e2e16,
      bow: 0x622814,
      breast: 0x6e2e16,
      fluff: 0xb8a088,
      tail: 0x1c1614,
      flight: 0x3c2014,
      flightEdge: 0xe8e2d6,
      leg: 0xe3cbbd,
      bill: 0xd8c6a0,
    },
    tailShimmer: 0.4,
    marks: [{ kind: 'spangle', strength: 0.8, colour: 0xf2eee6 }],
    spangled: true,
  },
}

/** Chicks are down of few colours; some have stripes along the back. */
const CHICKS: Readonly<Record<ChickenBreed, { body: number; back: number; fluff: number; stripe?: number }>> =
  {
    red: { body: 0xd7b77a, back: 0x8a6238, fluff: 0xeedca2, stripe: 0x6b4726 },
    leghorn: { body: 0xf2e08a, back: 0xf0dc84, fluff: 0xf6ea9e },
    buff: { body: 0xf0d488, back: 0xecce80, fluff: 0xf6e4a2 },
    australorp: { body: 0x1a1a1c, back: 0x161618, fluff: 0xd8d0b0 },
    barred: { body: 0x1c1c1e, back: 0x18181a, fluff: 0x5a5a58 },
    speckled: { body: 0x7a5836, back: 0x5e3f24, fluff: 0xdcc49a, stripe: 0x4a2e1a },
  }

/**
 * Follows the return type, so a field added to palette appears here by itself.
 */
export type Palette = ReturnType<typeof palette>

/** Colours in linear RGB. */
export function palette({ breed, sex, age, tone }: ChickenParams) {
  const male = sex === 'male'
  const isChick = age === 'juvenile'
  // Testing for red first narrows breed to the keys that LOOKS has. The adult look is fetched for
  // chicks as well, since earlobe, shimmer, barred and spangled are read from it at both ages.
  const look: BreedLook = breed === 'red' ? (male ? RED_COCK : RED_HEN) : LOOKS[breed]
  // The stripe is split off because it is no part of the plumage. It is converted on its own
  // below, and is null for adults and for breeds without one.
  const { stripe, ...down } = CHICKS[breed]
  // Both branches give linear RGB. The tone must come after this step, as a packed hex number
  // cannot be scaled channel by channel.
  const plumage = isChick ? chickPlumage(down) : mapColours(look.plumage, hexToLinear)
  // A tone of 0 or none counts as 1. With 1.1 the body brightens by a tenth, while fluff,
  // flightEdge, leg and bill stay as they are. Comb, wattle, face and earlobe are added outside
  // the mapping, so tone does not reach them.
  return {
    ...mapColours(plumage, (colour, part) => (TONELESS.includes(part) ? colour : vScale(colour, tone || 1))),
    stripe: isChick && stripe ? hexToLinear(stripe) : null,
    comb: hexToLinear(0xc41f2a),
    wattle: hexToLinear(0xb81d24),
    face: hexToLinear(0xcc3a42),
    earlobe: hexToLinear(look.whiteLobes ? 0xece6da : 0xbd2e38),
    tailShimmer: isChick ? 0 : (look.tailShimmer ?? 0),
    shimmer: look.shimmer,
    marks: isChick ? [] : marksOf(look, male),
    barred: look.barred,
    spangled: look.spangled,
    male,
  }
}

/** What is as bright on each individual. */
const TONELESS: readonly string[] = ['fluff', 'flightEdge', 'leg', 'bill'] satisfies (keyof Plumage)[]

/**
 * Used twice: on hex numbers for the conversion, then on linear RGB for the tone. The cast
 * restores the part names, which Object.fromEntries loses from the type.
 */
const mapColours = <Colour>(
  plumage: Record<keyof Plumage, Colour>,
  change: (colour: Colour, part: string) => Rgb,
) =>
  Object.fromEntries(Object.entries(plumage).map(([part, colour]) => [part, change(colour, part)])) as Record<
    keyof Plumage,
    Rgb
  >

/**
 * The marks are copied before their colour is converted, so the shared tables keep their hex
 * numbers.
 */
function marksOf({ barred, marks = [] }: BreedLook, male: boolean) {
  // Has no areas, so it fits wherever markOn looks. Cocks code to -1.78 and hens to -1.92.
  const bars: FeatherMark = { kind: 'bar', strength: male ? 0.78 : 0.92, colour: 0x1c1c1e }
  return (barred ? [bars] : marks).map((mark) => ({ ...mark, colour: hexToLinear(mark.colour) }))
}

/**
 * Stretches three down colours over all the parts an adult has, so that later code needs no
 * special case for chicks. Leg and bill are the same for all breeds. Several parts point at one
 * array, so replace a colour instead of changing it in place.
 */
function chickPlumage(down: Pick<Plumage, 'body' | 'back' | 'fluff'>): Record<keyof Plumage, Rgb> {
  const [body, back, fluff] = [down.body, down.back, down.fluff].map(hexToLinear)
  return {
    body,
    back,
    fluff,
    hackle: body,
    hackleTip: body,
    saddle: back,
    bow: back,
    tail: back,
    breast: fluff,
    flight: mixColor(back, body, 0.3),
    flightEdge: body,
    leg: hexToLinear(0xe9c98a),
    bill: hexToLinear(0xd9bc8c),
  }
}

/** The first of some marks on an area. */
export const markOn = (marks: Palette['marks'], area: CoatArea) =>
  marks.find(({ areas }) => !areas || areas.includes(area))
