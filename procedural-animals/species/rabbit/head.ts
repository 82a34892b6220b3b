import { vAdd, type Vec3 } from '../../core/vec.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.219, 0.15]

export const onHead = (x: number, y: number, z: number): Vec3 => vAdd(HEAD_ORIGIN, [x, y, z])
