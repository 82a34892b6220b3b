import type { Joints } from '../../core/rig/rig.ts'
import { vCross, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'

/** The left ear's own axes. */
export interface EarFrame {
  base: Vec3
  up: Vec3
  /** Where it opens. */
  front: Vec3
  /** Away from the head's middle. */
  outward: Vec3
  /** Metres. */
  height: number
}

export function leftEarFrame({ earBaseL: base, earTipL: tip }: Joints): EarFrame {
  const up = vNormalize(vSub(tip, base))
  const ahead = vNormalize([0.42, 0.05, 1])
  const front = vNormalize(vSub(ahead, vScale(up, vDot(ahead, up))))
  return { base, up, front, outward: vCross(up, front), height: vLength(vSub(tip, base)) }
}
