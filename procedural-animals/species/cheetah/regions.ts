import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { RegionPlan, SpeciesParams } from '../../core/species.ts'
import { vDot, vLength, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { boundsOf, distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { JOINTS } from './skeleton.ts'

const BODY_CELL = 0.0054
const HEAD_CELL = 0.0025
const TAIL_CELL = 0.0098

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(
  vLerp(JOINTS.neckMid, JOINTS.occiput, 0.55),
  vSub(JOINTS.occiput, JOINTS.neckMid),
)

const TAIL = Array.from({ length: 11 }, (_, i) => JOINTS[`tail${i}`])
/** How far along the tail each joint lies. */
const TAIL_LENGTHS = TAIL.reduce<number[]>(
  (lengths, joint, i) => [...lengths, i ? lengths[i - 1] + vLength(vSub(joint, TAIL[i - 1])) : 0],
  [],
)
/** Without fur the tail shows its edges: from here on it gets a finer mesh of its own. */
const TAIL_SPLIT = TAIL_LENGTHS[3]
/** What lies farther from its joints isn't the tail. */
const TAIL_REACH = 0.05

/** How far a point lies beyond the tail's split; −Infinity off the tail. */
function beyondTailSplit(x: number, y: number, z: number): number {
  let nearest = Infinity
  let along = 0
  for (let i = 0; i < TAIL.length - 1; i++) {
    const segment = vSub(TAIL[i + 1], TAIL[i])
    const from: Vec3 = vSub([x, y, z], TAIL[i])
    const t = clamp(vDot(from, segment) / vDot(segment, segment), 0, 1)
    const distance = vLength(vSub(from, [segment[0] * t, segment[1] * t, segment[2] * t]))
    if (distance >= nearest) continue
    nearest = distance
    along = TAIL_LENGTHS[i] + t * (TAIL_LENGTHS[i + 1] - TAIL_LENGTHS[i])
  }
  return nearest < TAIL_REACH ? along - TAIL_SPLIT : -Infinity
}

export function regions(
  _rig: RigRecord,
  _params: SpeciesParams,
  { res, shells, eyePatches: fine }: Quality,
): RegionPlan {
  const bodyCell = BODY_CELL * res
  const headCell = HEAD_CELL * res
  const band = Math.max(0.012, 1.1 * bodyCell)
  const bare = shells <= 0
  const shift = bare ? 0.6 * bodyCell : 0
  const overlap = shift + 0.61 * band
  const tailBand = 1.1 * bodyCell
  const onTail = (margin: number) => (x: number, y: number, z: number) => beyondTailSplit(x, y, z) > margin
  const tailOfBody = onTail(0.61 * tailBand + 1.5 * bodyCell)
  const patches = fine
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.021, B: 0.004, h: 0.001 * Math.max(1, res) })
    : []

  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.2, -0.03, -1.2],
    bmax: [0.2, 0.93, 0.62],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < overlap + 1.5 * bodyCell && !(bare && tailOfBody(x, y, z)),
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.1, 0.64, 0.42],
    bmax: [0.1, 0.91, 0.73],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -(overlap + 1.5 * headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.07, 0.69, 0.55],
    bmax: [0.07, 0.8, 0.72],
    h: headCell,
    rigidBone: 'jaw',
  }
  const tail: MeshRegion = {
    name: 'tail',
    ...boundsOf(TAIL.slice(2), TAIL_REACH),
    h: TAIL_CELL,
    F: 4,
    clip: onTail(-(0.61 * tailBand + 1.5 * TAIL_CELL)),
  }

  const neckFade = seamFade({ distance: towardHead, band, shift, patches })
  return {
    jobs: [[body], [head, jaw], ...(bare ? [[tail]] : [])],
    fade(x, y, z, region, inPatch) {
      const shown = neckFade(x, y, z, region, inPatch)
      if (!bare || (region !== 'body' && region !== 'tail')) return shown
      const tailShown = smoothstep(-tailBand, tailBand, beyondTailSplit(x, y, z))
      return region === 'tail' ? tailShown : shown * (1 - tailShown)
    },
  }
}
