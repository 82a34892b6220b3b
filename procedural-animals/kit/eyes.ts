import type { EyeSpec } from '../core/rig/eye-frame.ts'
import type { EyeEntry, EyeLook } from '../core/species.ts'
import type { Vec3 } from '../core/vec.ts'

/** The left and the right eye of a head. */
export const pairOfEyes = (spec: EyeSpec, headOrigin: Vec3, look: EyeLook): EyeEntry[] =>
  ([1, -1] as const).map((side) => ({ side, spec, headOrigin, bone: 'head', look }))
