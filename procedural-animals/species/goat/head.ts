import { DEG } from '../../core/scalar.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { headFrame, type HeadFrame } from '../../kit/head-frame.ts'

const PITCH = 42 * DEG
/** How a kid's muzzle is shorter, from this far ahead in the head. */
export const KID_MUZZLE = { from: 0.02, stretch: 0.78 }

const { forward } = headFrame({ origin: [0, 0, 0], pitch: PITCH })
export const HEAD_ORIGIN = vAdd([0, 0.975, 0.59], vScale(forward, 0.07))

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: PITCH })
const KID_HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: PITCH, muzzle: KID_MUZZLE })

export const headOf = ({ age }: { age: string }): HeadFrame => (age === 'juvenile' ? KID_HEAD : HEAD)

/** The same in every goat. */
export const NECK = {
  base: [0, 0.64, 0.35],
  middle: [0, 0.8, 0.472],
  occiput: HEAD.point(0, -0.045, -0.1),
} as const satisfies Record<string, Vec3>
