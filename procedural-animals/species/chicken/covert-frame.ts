import type { Side } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vCross, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { wingNormal } from '../../kit/bird-sculpt.ts'

/**
 * The plane over the forearm in which its coverts are laid out, in millimetres from the wrist: x toward the elbow,
 * y toward the wing's trailing edge, and the height above it.
 */
export interface CovertPlane {
  at: (x: number, y: number, height: number) => Vec3
  normal: Vec3
}

export function covertPlane(J: Joints, side: Side): CovertPlane {
  const suffix = side > 0 ? 'L' : 'R'
  const wrist = J[`wrist${suffix}`]
  const normal = wingNormal(J, suffix)
  const toElbow = vNormalize(vSub(J[`elbow${suffix}`], wrist))
  const across = vScale(vNormalize(vCross(toElbow, normal)), side)
  return {
    normal,
    at: (x, y, height) =>
      [vScale(toElbow, x / 1000), vScale(across, y / 1000), vScale(normal, height / 1000)].reduce(
        vAdd,
        wrist,
      ),
  }
}
