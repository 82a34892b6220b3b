import type { EyeLook } from '../species.ts'

export const PUPIL_TYPES = { round: 0, slit: 1, bar: 2 } as const
export const LID_TYPES = { mammal: 0, bird: 1, none: 2, simple: 3 } as const
/** The smallest and the largest, in radii of the iris. */
export const PUPIL_SIZES = { round: [0.3, 0.5], slit: [0.07, 0.7], bar: [0.07, 0.42] } as const

const IRIS = {
  inner: [0.2, 0.06, 0.007],
  mid: [0.54, 0.2, 0.022],
  hi: [0.78, 0.38, 0.055],
  outer: [0.26, 0.075, 0.009],
} as const

const DEFAULTS = {
  blink: true,
  lidColor: [0.5, 0.31, 0.15],
  limbus: 0.2,
  lidSpec: 1,
  lidFur: 0,
  glaze: 1,
  ambient: 0,
  lidHair: 0,
  irisLight: 0,
  fill: 0,
  lidFlat: 0,
  lidSeam: 0,
  lidClump: 0,
  irisTexture: 1,
  lidFill: 0,
  lidArc: false,
  lidMeet: 0.7,
  cornea: 1,
  envSpecular: 1,
} satisfies EyeLook

/** A look in which nothing is absent. */
export type FullEyeLook = { [Key in keyof EyeLook]-?: Required<NonNullable<EyeLook[Key]>> }

/** Fills in what a species leaves out; kinds that don't exist become the usual ones. */
export function resolveEyeLook(look: EyeLook = {}): FullEyeLook {
  const pupil = Object.hasOwn(PUPIL_TYPES, look.pupil ?? '') ? look.pupil! : 'round'
  const lids = Object.hasOwn(LID_TYPES, look.lids ?? '') ? look.lids! : 'mammal'
  return {
    ...DEFAULTS,
    pupilSize: PUPIL_SIZES[pupil],
    ...look,
    pupil,
    lids,
    iris: { ...IRIS, ...look.iris },
    sclera: { color: [0.2, 0.15, 0.11], visible: false, ...look.sclera },
    shade: { rim: 1, lid: 1, ...look.shade },
  }
}
