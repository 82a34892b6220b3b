import type { Primitive, SdfModel } from '../../core/rig/sdf.ts'
import type { Vec3 } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.238, 0.184]

/** The head in millimetres. */
export const HEAD = headFrame({ origin: HEAD_ORIGIN, scale: 0.001 })

/** The shapes under the skin of its face. */
export const skullOf = (model: SdfModel): Primitive[] =>
  model.forPart('body').filter(({ bone, carve, tag }) => bone === 'head' && !carve && tag !== 'nictitans')
