/*
 * Holds the measurements and colours of the four kinds of fish as plain data, with the types that
 * describe them. Sizes are shares of `SL`, so a kind is scaled by changing that one number;
 * `fishFrame` looks a kind up by its variant and multiplies the shares into metres. Colours stay
 * as hex numbers until `paletteOf` makes them linear. The coat also reads the optional fields,
 * where absence has a meaning: no ear flap, no fade, or a default edge.
 */
import type { Station } from '../../kit/swimmer-body.ts'

/** A fin on the back or the belly. */
export interface RayFinShape {
  /** Where its first and last ray begin. */
  from: number
  /**
   * Larger than `from`. The trout's dorsal runs from 0.42 to 0.565, a base of 0.145 × 0.26 m, or
   * about 38 mm.
   */
  to: number
  rays: number
  /** Degrees of these rays: 90 stands up, 180 points backward, 270 down. */
  angles: readonly [first: number, last: number]
  /**
   * Shares of `SL`, like the other lengths: the trout's dorsal falls from 0.135 to 0.05, which is
   * 35 mm down to 13 mm.
   */
  lengths: readonly [first: number, last: number]
  /** How far the skin between two rays falls back, 0 to 1. */
  notch?: number
  /** Soft when absent. */
  form?: 'spiny' | 'round'
}

/**
 * A kind of fish. Lengths are shares of `SL`, angles degrees; `u` runs from the snout (0) to the end of the body (1),
 * without the tail fin. Heights are measured from the body's axis.
 */
export interface FishKind {
  name: string
  latin: string
  /** From the snout to the end of the body, in metres. */
  SL: number
  /** Coarseness of the mesh. */
  cellK: number
  spineSegs: number
  caudalSegs: number
  /**
   * Outline of the body, ordered from snout to tail: the first number of a station rises from
   * 0.012 to 1 in each kind. The frame reads top, bottom and half width from it, and its largest
   * bottom sets the height of the axis, so a deeper belly lifts the whole fish.
   */
  profile: readonly Station[]
  /**
   * The values of `u` here share the body's scale, and a negative height lies below the axis.
   * Moving `gillCover` also moves the coat's border between head and body, the gill seam and the
   * dark skin around the ear.
   */
  head: {
    /** Where the gill cover ends and the spine begins. */
    gillCover: number
    /**
     * Ahead of `gillCover` in all four kinds.
     */
    occiput: number
    /**
     * The height must stay within the body's outline at this `u`. Beyond it the flank's width is
     * 0, and both eyes would land at the middle of the head.
     */
    eye: { u: number; height: number; radius: number }
    /** `upturn`: how far its slit rises to the front, 0 to 1. */
    mouth: { height: number; corner: number; jawDepth: number; upturn: number }
    /** Size of the gill cover's flap. */
    earFlap?: number
  }
  /**
   * Fins add to the body's length without counting in `SL`. A trout with `tailK` 1 measures 0.26 ×
   * (1 + 0.95 × 0.23) = 0.317 m with its tail. `fork` may be negative: the clownfish's -0.08 makes
   * the middle rays longer than the outer ones.
   */
  fins: {
    /**
     * One fin, or two in order from the front. On the clownfish and the bluegill a spiny fin comes
     * first, and the soft one begins exactly where it ends.
     */
    dorsal: readonly RayFinShape[]
    /**
     * Only the trout has one. It has no rays, so the coat paints it as skin with tiny scales and
     * not as a fin.
     */
    adipose?: { from: number; to: number; height: number }
    /**
     * Its angles lie between 180 and 270, so the rays point down and backward; the first ray is
     * the steeper one.
     */
    anal: RayFinShape
    /** `fork`: by how much its middle rays are shorter; `spread`: half of its fan. */
    caudal: { length: number; fork: number; spread: number; rays: number; lobe: 'pointed' | 'rounded' }
    /**
     * Paired. In all four kinds it starts a little behind `gillCover` and below the axis.
     */
    pectoral: {
      u: number
      height: number
      length: number
      rays: number
      /**
       * Degrees, and it may be negative, as on the bluegill.
       */
      droop: number
      abduct: number
      shape: 'pointed' | 'rounded' | 'sickle'
    }
    /**
     * Has no height of its own, unlike the pectoral. It sits near mid-body on trout and goldfish,
     * and further forward, close behind the pectorals, on the other two.
     */
    pelvic: { u: number; length: number; rays: number; sweep: number; abduct: number }
  }
  /** `fade`: how far behind the gill covers they have no gleam. */
  scales: { size: number; gloss: number; iridescence: number; edge?: number; fade?: number }
  /** 0xRRGGBB. */
  colours: FishColours
  /**
   * Also 0xRRGGBB, but handed to the eye kit as it is and not part of the palette.
   */
  iris: { inner: number; mid: number; hi: number; outer: number }
}

/**
 * Optional colours become black in the palette, so a kind must give those that its painter reads:
 * band, head and cheek for the trout; cheek and breast for the bluegill, with `ear` because it has
 * an ear flap. A new key also needs a line in `paletteOf`, or its return type no longer fits.
 */
export interface FishColours {
  /**
   * The first four colours form the shading from top to bottom. Upper and lower blend along the
   * flank; back and belly cover them where the skin faces up or down.
   */
  back: number
  upper: number
  lower: number
  belly: number
  /** Of the pattern: spots, patches, bands or bars. */
  spot: number
  fin: number
  /**
   * On trout it colours the front edge of the pelvic and anal fins, on goldfish the outer part of
   * each fin. The clownfish's black fin edge comes from `mark` instead.
   */
  finEdge: number
  band?: number
  head?: number
  cheek?: number
  ear?: number
  /**
   * Shown on males only; other bluegills get the belly colour there.
   */
  breast?: number
}

/**
 * A new name here must also get an entry in `FISH_VARIANTS`, `PAINTERS` and `MEMBRANE`; their
 * `Record` types fail to compile until it has one.
 */
export type FishVariant = 'trout' | 'goldfish' | 'clownfish' | 'bluegill'

/**
 * The order of the keys is the order in which the species lists its variants. `fishFrame` throws
 * for a name that isn't a key of this object itself, so inherited names such as `toString` are
 * refused too.
 */
export const FISH_VARIANTS: Readonly<Record<FishVariant, FishKind>> = {
  trout: {
    name: 'Rainbow trout',
    latin: 'Oncorhynchus mykiss',
    SL: 0.26,
    cellK: 1,
    spineSegs: 12,
    caudalSegs: 3,
    profile: [
      [0.012, 0.016, 0.012, 0.012],
      [0.03, 0.028, 0.022, 0.022],
      [0.06, 0.0497, 0.0432, 0.034],
      [0.1, 0.0691, 0.0648, 0.045],
      [0.16, 0.0886, 0.0842, 0.055],
      [0.23, 0.1048, 0.1004, 0.062],
      [0.32, 0.1188, 0.1145, 0.066],
      [0.42, 0.1264, 0.1188, 0.066],
      [0.52, 0.121, 0.1112, 0.061],
      [0.62, 0.1058, 0.095, 0.053],
      [0.72, 0.0864, 0.0756, 0.042],
      [0.82, 0.068, 0.0594, 0.031],
      [0.9, 0.0572, 0.0508, 0.023],
      [0.96, 0.054, 0.0497, 0.018],
      [1, 0.0562, 0.054, 0.015],
    ],
    head: {
      gillCover: 0.235,
      occiput: 0.19,
      eye: { u: 0.072, height: 0.03, radius: 0.022 },
      mouth: { height: -0.012, corner: 0.105, jawDepth: 0.03, upturn: 0 },
    },
    fins: {
      dorsal: [{ from: 0.42, to: 0.565, rays: 12, angles: [118, 150], lengths: [0.135, 0.05] }],
      adipose: { from: 0.79, to: 0.845, height: 0.03 },
      anal: { from: 0.675, to: 0.79, rays: 10, angles: [238, 208], lengths: [0.11, 0.045] },
      caudal: { length: 0.23, fork: 0.18, spread: 37, rays: 19, lobe: 'pointed' },
      pectoral: { u: 0.245, height: -0.07, length: 0.13, rays: 12, droop: 22, abduct: 28, shape: 'pointed' },
      pelvic: { u: 0.5, length: 0.105, rays: 9, sweep: 22, abduct: 25 },
    },
    scales: { size: 0.004, gloss: 0.8, iridescence: 0.45 },
    colours: {
      back: 0x56604a,
      upper: 0x80846a,
      lower: 0xc2c6be,
      belly: 0xe9e9e2,
      spot: 0x1d1d19,
      fin: 0x5e5c42,
      finEdge: 0xe8e6dc,
      band: 0xb66f78,
      head: 0x6f7456,
      cheek: 0xc97884,
    },
    iris: { inner: 0x3a3522, mid: 0xb7a76e, hi: 0xd8cc98, outer: 0x2a2618 },
  },
  goldfish: {
    name: 'Goldfish',
    latin: 'Carassius auratus',
    SL: 0.125,
    cellK: 1.33,
    spineSegs: 12,
    caudalSegs: 3,
    profile: [
      [0.012, 0.024, 0.016, 0.016],
      [0.035, 0.05, 0.036, 0.034],
      [0.07, 0.084, 0.064, 0.056],
      [0.11, 0.113, 0.093, 0.074],
      [0.17, 0.145, 0.123, 0.088],
      [0.24, 0.172, 0.15, 0.097],
      [0.33, 0.194, 0.172, 0.101],
      [0.43, 0.2, 0.176, 0.097],
      [0.53, 0.19, 0.162, 0.09],
      [0.63, 0.166, 0.138, 0.078],
      [0.73, 0.133, 0.109, 0.062],
      [0.82, 0.102, 0.086, 0.046],
      [0.9, 0.08, 0.071, 0.034],
      [0.96, 0.071, 0.066, 0.028],
      [1, 0.073, 0.069, 0.024],
    ],
    head: {
      gillCover: 0.275,
      occiput: 0.22,
      eye: { u: 0.105, height: 0.046, radius: 0.036 },
      mouth: { height: -0.008, corner: 0.036, jawDepth: 0.026, upturn: 0.3 },
    },
    fins: {
      dorsal: [{ from: 0.42, to: 0.77, rays: 16, angles: [108, 150], lengths: [0.22, 0.075] }],
      anal: { from: 0.72, to: 0.815, rays: 7, angles: [238, 214], lengths: [0.22, 0.12] },
      caudal: { length: 0.36, fork: 0.45, spread: 38, rays: 19, lobe: 'rounded' },
      pectoral: { u: 0.29, height: -0.13, length: 0.23, rays: 14, droop: 26, abduct: 32, shape: 'rounded' },
      pelvic: { u: 0.48, length: 0.23, rays: 9, sweep: 26, abduct: 28 },
    },
    scales: { size: 0.052, gloss: 0.6, iridescence: 0.3, edge: 0.075, fade: 0.03 },
    colours: {
      back: 0xe0691a,
      upper: 0xee8a1e,
      lower: 0xf29a30,
      belly: 0xf6b25a,
      spot: 0xf4f1ea,
      fin: 0xf5a04a,
      finEdge: 0xf6b872,
    },
    iris: { inner: 0x3b2a0c, mid: 0xa8781f, hi: 0xd8ae52, outer: 0x2c1e08 },
  },
  clownfish: {
    name: 'Clownfish',
    latin: 'Amphiprion ocellaris',
    SL: 0.068,
    cellK: 1.45,
    spineSegs: 12,
    caudalSegs: 2,
    profile: [
      [0.012, 0.03, 0.022, 0.018],
      [0.035, 0.066, 0.05, 0.04],
      [0.07, 0.106, 0.084, 0.06],
      [0.12, 0.145, 0.12, 0.08],
      [0.2, 0.183, 0.16, 0.097],
      [0.3, 0.206, 0.188, 0.103],
      [0.4, 0.21, 0.198, 0.1],
      [0.5, 0.2, 0.19, 0.094],
      [0.6, 0.18, 0.17, 0.084],
      [0.7, 0.152, 0.142, 0.07],
      [0.8, 0.118, 0.112, 0.055],
      [0.9, 0.092, 0.087, 0.04],
      [0.96, 0.083, 0.08, 0.033],
      [1, 0.085, 0.082, 0.029],
    ],
    head: {
      gillCover: 0.315,
      occiput: 0.26,
      eye: { u: 0.12, height: 0.055, radius: 0.046 },
      mouth: { height: -0.02, corner: 0.055, jawDepth: 0.04, upturn: 0.2 },
    },
    fins: {
      dorsal: [
        {
          from: 0.3,
          to: 0.55,
          rays: 10,
          angles: [100, 128],
          lengths: [0.1, 0.085],
          notch: 0.15,
          form: 'spiny',
        },
        { from: 0.55, to: 0.88, rays: 15, angles: [112, 158], lengths: [0.16, 0.1], form: 'round' },
      ],
      anal: { from: 0.62, to: 0.85, rays: 12, angles: [250, 205], lengths: [0.15, 0.1], form: 'round' },
      caudal: { length: 0.24, fork: -0.08, spread: 36, rays: 17, lobe: 'rounded' },
      pectoral: { u: 0.33, height: -0.035, length: 0.21, rays: 14, droop: 10, abduct: 35, shape: 'rounded' },
      pelvic: { u: 0.38, length: 0.17, rays: 6, sweep: 30, abduct: 30 },
    },
    scales: { size: 0.004, gloss: 0.65, iridescence: 0.02 },
    colours: {
      back: 0xe85a14,
      upper: 0xf26b1d,
      lower: 0xf47a28,
      belly: 0xf58a38,
      spot: 0xf7f7f2,
      fin: 0xf07a25,
      finEdge: 0x111111,
    },
    iris: { inner: 0x2a1004, mid: 0xc2561a, hi: 0xea8a3c, outer: 0x0c0604 },
  },
  bluegill: {
    name: 'Bluegill',
    latin: 'Lepomis macrochirus',
    SL: 0.155,
    cellK: 1.38,
    spineSegs: 12,
    caudalSegs: 3,
    profile: [
      [0.012, 0.03, 0.022, 0.014],
      [0.035, 0.072, 0.052, 0.028],
      [0.07, 0.12, 0.09, 0.043],
      [0.12, 0.168, 0.138, 0.06],
      [0.2, 0.218, 0.196, 0.075],
      [0.3, 0.254, 0.228, 0.083],
      [0.4, 0.262, 0.238, 0.083],
      [0.5, 0.25, 0.224, 0.078],
      [0.6, 0.222, 0.196, 0.07],
      [0.7, 0.178, 0.156, 0.058],
      [0.8, 0.124, 0.11, 0.044],
      [0.88, 0.087, 0.078, 0.033],
      [0.95, 0.07, 0.065, 0.026],
      [1, 0.07, 0.067, 0.022],
    ],
    head: {
      gillCover: 0.315,
      occiput: 0.25,
      eye: { u: 0.118, height: 0.065, radius: 0.042 },
      mouth: { height: -0.01, corner: 0.05, jawDepth: 0.035, upturn: 0.25 },
      earFlap: 0.055,
    },
    fins: {
      dorsal: [
        {
          from: 0.36,
          to: 0.6,
          rays: 10,
          angles: [104, 125],
          lengths: [0.13, 0.12],
          notch: 0.25,
          form: 'spiny',
        },
        { from: 0.6, to: 0.88, rays: 12, angles: [112, 160], lengths: [0.18, 0.1], form: 'round' },
      ],
      anal: { from: 0.6, to: 0.87, rays: 13, angles: [252, 205], lengths: [0.15, 0.1], form: 'round' },
      caudal: { length: 0.23, fork: 0.1, spread: 36, rays: 17, lobe: 'rounded' },
      pectoral: { u: 0.33, height: -0.03, length: 0.28, rays: 13, droop: -12, abduct: 30, shape: 'sickle' },
      pelvic: { u: 0.36, length: 0.15, rays: 6, sweep: 30, abduct: 30 },
    },
    scales: { size: 0.007, gloss: 0.55, iridescence: 0.1 },
    colours: {
      back: 0x4a5236,
      upper: 0x6e7250,
      lower: 0x9a8a50,
      belly: 0xd8b050,
      spot: 0x33362a,
      fin: 0x55543c,
      finEdge: 0x4c4a36,
      cheek: 0x4a5aa0,
      ear: 0x0f0f12,
      breast: 0xd9722a,
    },
    iris: { inner: 0x1c0a06, mid: 0x5e2418, hi: 0x8a3c26, outer: 0x120604 },
  },
}
