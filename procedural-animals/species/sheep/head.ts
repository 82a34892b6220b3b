import { DEG } from '../../core/scalar.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'

const PITCH = 33 * DEG

/** Where the skull sits on the neck; shapes and eyes are measured from a little farther ahead. */
const PIVOT: Vec3 = [0, 0.895, 0.54]
const { forward } = headFrame({ origin: PIVOT, pitch: PITCH })

export const HEAD = headFrame({ origin: vAdd(PIVOT, vScale(forward, 0.07)), pitch: PITCH })
