import { clamp } from '../../core/scalar.ts'
import { vDot, vSub } from '../../core/vec.ts'
import { distanceToPlane } from '../../kit/seam.ts'
import { HEAD } from './head.ts'
import { EAR_TYPES, earLine } from './skeleton.ts'

/** No wool grows so near an ear, in metres. */
const EAR_REACH = 0.038

const aheadOfPoll = distanceToPlane(HEAD.point(0, 0, -0.078), HEAD.forward)
const aheadOfThroat = distanceToPlane([0, 0.76, 0.5], [0, 0.45, 1])

/** Every ear that a sheep can have: so all sheep share one seam. */
const EARS = EAR_TYPES.flatMap((ear) =>
  [0, 0.5, 1].flatMap((earLift) =>
    [false, true].map((horned) => {
      const [root, tip] = earLine({ ear, earLift }, horned).map((point) => HEAD.point(...point))
      const along = vSub(tip, root)
      return { root, along, length2: vDot(along, along) }
    }),
  ),
)

function distanceToEars(x: number, y: number, z: number): number {
  let nearest2 = Infinity
  for (const { root, along, length2 } of EARS) {
    const offX = x - root[0]
    const offY = y - root[1]
    const offZ = z - root[2]
    const t = clamp((offX * along[0] + offY * along[1] + offZ * along[2]) / length2, 0, 1)
    const distance2 = (offX - t * along[0]) ** 2 + (offY - t * along[1]) ** 2 + (offZ - t * along[2]) ** 2
    if (distance2 < nearest2) nearest2 = distance2
  }
  return Math.sqrt(nearest2)
}

/** Metres from the wool's edge into the bare face or an ear; negative on the woolled body. */
export function faceZone(x: number, y: number, z: number): number {
  const ahead = Math.min(aheadOfPoll(x, y, z), aheadOfThroat(x, y, z))
  return ahead > EAR_REACH ? ahead : Math.max(ahead, EAR_REACH - distanceToEars(Math.abs(x), y, z))
}
