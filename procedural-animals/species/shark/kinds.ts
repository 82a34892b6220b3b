import type { FinPoint } from '../../core/rig/ray-fin.ts'
import type { Station } from '../../kit/swimmer-body.ts'

export type SharkVariant = 'white' | 'blacktip'

/** A fin's outline from its front, in shares of the shark: backward, and away from the body. */
export interface FinShape {
  /** Where its front begins. */
  u: number
  /** At its root. */
  thickness: number
  outline: readonly FinPoint[]
}

/**
 * A kind of shark. Lengths are shares of its whole length, angles degrees; `u` runs from the snout (0) to the tip of
 * the tail (1). Heights run from the belly (-1) over the middle to the back (1), where they don't say otherwise.
 */
export interface SharkKind {
  /** Whole length in metres. */
  TL: number
  /** Coarseness of the mesh. */
  cellK: number
  /** Where the trunk ends and the tail fin begins. */
  tailBase: number
  spineSegs: number
  caudalSegs: number
  profile: readonly Station[]
  head: {
    occiput: number
    /** Above the middle, as a length. */
    snoutY: number
    eye: { u: number; height: number; radius: number }
    /** `smile`: how far the lips sag between front and corner. */
    mouth: { front: number; corner: number; cornerHeight: number; jawDepth: number; smile: number }
    /** `lean`: how far a slit's upper end lies ahead, for each unit of height. */
    gills: { from: number; to: number; count: number; low: number; high: number; lean: number }
    nostril: { u: number; height: number }
  }
  fins: {
    dorsal1: FinShape
    dorsal2: FinShape
    anal: FinShape
    /** `fork`: how far behind the trunk its lobes part; `keel`: ridges at the tail's root. */
    caudal: {
      up: number
      upAngle: number
      low: number
      lowAngle: number
      fork: number
      notch: number
      keel: number
      thickness: number
    }
    /** Outlines run along the fin in shares of its length, and across it. */
    pectoral: FinShape & { height: number; length: number; abduct: number; droop: number }
    pelvic: FinShape & { length: number; abduct: number }
    clasper: number
  }
  /** In each row of each side; `cell` is that of their mesh, the widths are shares of their height. */
  teeth: { count: number; height: number; cell: number; upper: number; lower: number }
  /** 0xRRGGBB. */
  eye: {
    iris: { inner: number; mid: number; hi: number; outer: number }
    sclera: number
    pupil: readonly [number, number]
    lids: 'none' | 'bird'
  }
  colours: Record<SharkColour, number>
  /** Pale below the first dorsal fin's tip, dark along the flank. */
  bands?: { dorsal: number; flank: number }
  /** Colours of the back, and how often each is seen. */
  tones: readonly (readonly [colour: number, weight: number])[]
  /** `denticle`: size of its scales in metres. */
  skin: { gloss: number; denticle: number }
  /** Radius of the pores on its snout. */
  pore: number
  /** Half the width of a painted gill slit, and the least in cells of the mesh. */
  gillLine: { thickness: number; cells: number }
  /** Where the white of the belly ends, from the snout backward; and how ragged its edge is. */
  shading: { edge: readonly (readonly [u: number, height: number])[]; ragged: number }
}

export type SharkColour =
  | 'back'
  | 'flank'
  | 'belly'
  | 'boundary'
  | 'finUnder'
  | 'mouth'
  | 'tooth'
  | 'scar'
  | 'freckle'

export const SHARK_VARIANTS: Readonly<Record<SharkVariant, SharkKind>> = {
  white: {
    TL: 4.5,
    cellK: 1,
    tailBase: 0.8,
    spineSegs: 12,
    caudalSegs: 3,
    profile: [
      [0.004, 0.004, 0.003, 0.005],
      [0.02, 0.019, 0.013, 0.02],
      [0.045, 0.034, 0.028, 0.04],
      [0.08, 0.048, 0.043, 0.059],
      [0.13, 0.062, 0.057, 0.074],
      [0.19, 0.075, 0.07, 0.081],
      [0.26, 0.085, 0.08, 0.084],
      [0.33, 0.091, 0.083, 0.085],
      [0.4, 0.09, 0.08, 0.082],
      [0.47, 0.083, 0.071, 0.074],
      [0.55, 0.07, 0.057, 0.062],
      [0.63, 0.053, 0.042, 0.047],
      [0.7, 0.039, 0.031, 0.036],
      [0.75, 0.029, 0.023, 0.03],
      [0.8, 0.022, 0.019, 0.027],
    ],
    head: {
      occiput: 0.21,
      snoutY: 0.004,
      eye: { u: 0.066, height: 0.3, radius: 0.0058 },
      mouth: { front: 0.047, corner: 0.1, cornerHeight: -0.42, jawDepth: 0.03, smile: 0.35 },
      gills: { from: 0.185, to: 0.258, count: 5, low: -0.62, high: 0.5, lean: 0.012 },
      nostril: { u: 0.028, height: -0.62 },
    },
    fins: {
      dorsal1: {
        u: 0.365,
        thickness: 0.014,
        outline: [
          [0, -0.02],
          [0, 0],
          [0.018, 0.04],
          [0.035, 0.078],
          [0.049, 0.103],
          [0.058, 0.108],
          [0.063, 0.1],
          [0.064, 0.072],
          [0.072, 0.04],
          [0.088, 0.016],
          [0.108, 0.004],
          [0.1, -0.02],
        ],
      },
      dorsal2: {
        u: 0.71,
        thickness: 0.006,
        outline: [
          [0, -0.01],
          [0, 0],
          [0.006, 0.012],
          [0.012, 0.016],
          [0.016, 0.01],
          [0.026, 0.002],
          [0.024, -0.01],
        ],
      },
      anal: {
        u: 0.725,
        thickness: 0.006,
        outline: [
          [0, 0.01],
          [0, 0],
          [0.006, -0.012],
          [0.012, -0.016],
          [0.016, -0.01],
          [0.026, -0.002],
          [0.024, 0.01],
        ],
      },
      caudal: {
        up: 0.245,
        upAngle: 40,
        low: 0.185,
        lowAngle: -46,
        fork: 0.085,
        notch: 0,
        keel: 0.012,
        thickness: 0.0105,
      },
      pectoral: {
        u: 0.262,
        height: -0.55,
        length: 0.19,
        abduct: 50,
        droop: 26,
        thickness: 0.0095,
        outline: [
          [-0.02, 0.05],
          [0.25, 0.042],
          [0.55, 0.026],
          [0.8, 0.004],
          [0.93, -0.014],
          [1, -0.03],
          [0.985, -0.034],
          [0.9, -0.033],
          [0.8, -0.031],
          [0.55, -0.034],
          [0.3, -0.042],
          [0.12, -0.05],
          [0.02, -0.058],
          [-0.02, -0.05],
        ],
      },
      pelvic: {
        u: 0.6,
        length: 0.07,
        abduct: 26,
        thickness: 0.008,
        outline: [
          [-0.05, 0.035],
          [0.4, 0.028],
          [0.8, 0.01],
          [1, -0.006],
          [0.9, -0.018],
          [0.4, -0.02],
          [-0.05, -0.024],
        ],
      },
      clasper: 0.075,
    },
    teeth: { count: 12, height: 0.0105, cell: 0.0011, upper: 0.85, lower: 0.6 },
    eye: {
      iris: { inner: 0x07080a, mid: 0x101820, hi: 0x1a2430, outer: 0x040506 },
      sclera: 0xd6d6d0,
      pupil: [0.72, 0.82],
      lids: 'none',
    },
    colours: {
      back: 0x757b7f,
      flank: 0x8e9497,
      belly: 0xf0efea,
      boundary: 0xa9aeb0,
      finUnder: 0xdedcd6,
      mouth: 0x4a3436,
      tooth: 0xf1ece0,
      scar: 0xb8bcbc,
      freckle: 0x3c4248,
    },
    tones: [
      [0x757b7f, 0.45],
      [0x7e7a70, 0.35],
      [0x676e74, 0.2],
    ],
    skin: { gloss: 0.26, denticle: 0.0012 },
    pore: 0.0011,
    gillLine: { thickness: 0.0013, cells: 0.45 },
    shading: {
      edge: [
        [0, -0.9],
        [0.03, -0.55],
        [0.06, -0.32],
        [0.12, -0.3],
        [0.2, -0.26],
        [0.28, -0.3],
        [0.36, -0.14],
        [0.46, -0.08],
        [0.56, 0],
        [0.66, 0.02],
        [0.74, 0.1],
        [0.8, 0.14],
      ],
      ragged: 0.12,
    },
  },
  blacktip: {
    TL: 1.3,
    cellK: 1.15,
    tailBase: 0.785,
    spineSegs: 12,
    caudalSegs: 3,
    profile: [
      [0.004, 0.004, 0.003, 0.009],
      [0.02, 0.014, 0.011, 0.025],
      [0.045, 0.024, 0.021, 0.036],
      [0.08, 0.034, 0.031, 0.045],
      [0.13, 0.045, 0.042, 0.053],
      [0.19, 0.056, 0.052, 0.058],
      [0.26, 0.068, 0.064, 0.062],
      [0.33, 0.077, 0.07, 0.065],
      [0.4, 0.078, 0.069, 0.064],
      [0.47, 0.073, 0.062, 0.059],
      [0.55, 0.058, 0.048, 0.048],
      [0.63, 0.046, 0.037, 0.038],
      [0.7, 0.034, 0.027, 0.027],
      [0.75, 0.025, 0.02, 0.02],
      [0.78, 0.021, 0.018, 0.017],
    ],
    head: {
      occiput: 0.2,
      snoutY: 0.002,
      eye: { u: 0.07, height: 0.28, radius: 0.0078 },
      mouth: { front: 0.052, corner: 0.098, cornerHeight: -0.55, jawDepth: 0.026, smile: 0.15 },
      gills: { from: 0.2, to: 0.25, count: 5, low: -0.45, high: 0.25, lean: 0.006 },
      nostril: { u: 0.03, height: -0.6 },
    },
    fins: {
      dorsal1: {
        u: 0.39,
        thickness: 0.011,
        outline: [
          [0, -0.02],
          [0, 0],
          [0.024, 0.042],
          [0.046, 0.08],
          [0.064, 0.11],
          [0.074, 0.118],
          [0.08, 0.11],
          [0.08, 0.078],
          [0.086, 0.044],
          [0.1, 0.02],
          [0.122, 0.006],
          [0.112, -0.02],
        ],
      },
      dorsal2: {
        u: 0.72,
        thickness: 0.006,
        outline: [
          [0, -0.01],
          [0, 0],
          [0.01, 0.024],
          [0.017, 0.034],
          [0.023, 0.03],
          [0.026, 0.012],
          [0.04, 0.004],
          [0.036, -0.01],
        ],
      },
      anal: {
        u: 0.735,
        thickness: 0.006,
        outline: [
          [0, 0.01],
          [0, 0],
          [0.01, -0.024],
          [0.017, -0.032],
          [0.023, -0.028],
          [0.026, -0.012],
          [0.04, -0.004],
          [0.036, 0.01],
        ],
      },
      caudal: {
        up: 0.265,
        upAngle: 29,
        low: 0.145,
        lowAngle: -52,
        fork: 0.07,
        notch: 0.035,
        keel: 0,
        thickness: 0.0075,
      },
      pectoral: {
        u: 0.28,
        height: -0.62,
        length: 0.175,
        abduct: 52,
        droop: 30,
        thickness: 0.0085,
        outline: [
          [-0.02, 0.045],
          [0.25, 0.04],
          [0.55, 0.027],
          [0.8, 0.007],
          [0.93, -0.01],
          [1, -0.026],
          [0.985, -0.031],
          [0.9, -0.03],
          [0.8, -0.029],
          [0.55, -0.03],
          [0.3, -0.036],
          [0.12, -0.042],
          [0.02, -0.05],
          [-0.02, -0.044],
        ],
      },
      pelvic: {
        u: 0.6,
        length: 0.075,
        abduct: 28,
        thickness: 0.0065,
        outline: [
          [-0.05, 0.035],
          [0.4, 0.028],
          [0.8, 0.01],
          [1, -0.008],
          [0.9, -0.02],
          [0.4, -0.022],
          [-0.05, -0.026],
        ],
      },
      clasper: 0.085,
    },
    teeth: { count: 13, height: 0.0075, cell: 0.0009, upper: 0.55, lower: 0.45 },
    eye: {
      iris: { inner: 0x1c1f18, mid: 0x6f7564, hi: 0x8f9480, outer: 0x2a2d24 },
      sclera: 0x9a9a92,
      pupil: [0.35, 0.7],
      lids: 'bird',
    },
    colours: {
      back: 0x817e77,
      flank: 0x9d9b95,
      belly: 0xf1f0ec,
      boundary: 0xc6c5c0,
      finUnder: 0xe4e3de,
      mouth: 0x4a3434,
      tooth: 0xf1ece0,
      scar: 0xb4b3ae,
      freckle: 0x6a6964,
    },
    bands: { dorsal: 0xd2d0ca, flank: 0x6e6d68 },
    tones: [
      [0x817e77, 0.5],
      [0x857f75, 0.3],
      [0x7b7c7a, 0.2],
    ],
    skin: { gloss: 0.28, denticle: 0.0006 },
    pore: 0.0012,
    gillLine: { thickness: 0.0009, cells: 0.35 },
    shading: {
      edge: [
        [0, -0.5],
        [0.08, -0.42],
        [0.18, -0.4],
        [0.3, -0.42],
        [0.45, -0.38],
        [0.6, -0.3],
        [0.72, -0.2],
        [0.8, -0.1],
      ],
      ragged: 0.03,
    },
  },
}
