import { vAdd, vNormalize, type Vec3 } from '../core/vec.ts'
import type { HeadFrame } from './head-frame.ts'

/** In the head's own numbers. */
interface FaceHair {
  /** Above and behind the face: from there hair grows toward nose and cheeks. */
  whorl: readonly [up: number, ahead: number]
  /** Where it turns down the neck. */
  nape: number
}

/** Where hair lies at a place on a long face, before it is laid onto the skin. */
export function faceHair(head: HeadFrame, [x, up, ahead]: Vec3, { whorl, nape }: FaceHair): Vec3 {
  const outward = vNormalize(head.direction(x, 0.4 * (up - whorl[0]), ahead - whorl[1]))
  return ahead < nape ? vNormalize(vAdd(outward, [0, -0.6, -0.8])) : outward
}
