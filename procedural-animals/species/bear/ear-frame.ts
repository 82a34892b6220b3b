import type { RigRecord } from '../../core/rig/rig.ts'
import { vDot, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'

export interface EarFrame {
  root: Vec3
  middle: Vec3
  up: Vec3
  /** Where it opens to. */
  facing: Vec3
}

/** The ear on a place's side. */
export function earFinder({ BONE }: RigRecord): (point: Vec3) => EarFrame {
  const [left, right] = ([1, -1] as const).map((side): EarFrame => {
    const { head, tail } = BONE[side > 0 ? 'earL' : 'earR']
    return {
      root: head,
      middle: vLerp(head, tail, 0.4),
      up: vNormalize(vSub(tail, head)),
      facing: vNormalize([0.6 * side, 0.05, 1]),
    }
  })
  return ([x]) => (x > 0 ? left : right)
}

/** From an ear's middle, in its plane. */
export function fromEarMiddle({ middle, facing }: EarFrame, point: Vec3): Vec3 {
  const off = vSub(point, middle)
  return vSub(off, vScale(facing, vDot(off, facing)))
}
