/*
 * Plans how the sculpted boar is cut into meshes and how fine each one is. The body and the head
 * are separate regions that overlap at a slanted plane through the neck, and a fade over the same
 * plane joins them. The jaw and the tusks get boxes of their own, each bound to a single bone. A
 * larger res means larger cells, so limits here guard the details that coarse cells would lose.
 * The part names must match those used when sculpting.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { mirrorX, type Vec3 } from '../../core/vec.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { boundsOf, distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { withFinerTail } from '../../kit/tail-region.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import { tuskLine, type TuskLine } from './tusks.ts'
import type { BoarParams } from './variation.ts'

/** Metres from the neck's seam toward the head. It runs just behind the ears. */
export const towardHead = distanceToPlane([0, 0.62, 0.4], [0, 0.45, 1])

/** Coarser cells lose the end of the tail … */
const TAIL_CELL = 0.009
/** … and blur a piglet's stripes. */
const STRIPED_CELL = 0.016

export function regions(
  { J }: RigRecord,
  params: BoarParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  // At res 1 the cell is 0.0067 for any coat. The piglet's limit takes over at a res of about 2.4,
  // and Infinity leaves the other coats without one.
  const bodyCell = Math.min(0.0067 * res, params.coat === 'piglet' ? STRIPED_CELL : Infinity)
  const headCell = 0.0033 * res
  // At res 1 this is 0.014, as 1.2 × 0.0067 is less. At res 3 a grown boar's cell is 0.0201 and
  // the band grows to 0.0241, so it stays wider than a cell.
  const band = Math.max(0.014, 1.2 * bodyCell)
  const overlap = Math.min(3 * bodyCell, 0.04)
  const patches = fine
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.02, B: 0.004, h: 0.0009 * Math.max(1, res) })
    : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.28, -0.03, -0.68],
    bmax: [0.28, 0.82, 0.62],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < band + overlap,
  }
  const head: MeshRegion = {
    name: 'head',
    ...onHead([-0.16, -0.22, -0.3], [0.16, 0.26, 0.36], 0.02),
    h: headCell,
    F: 6,
    // The counterpart of the body's clip. At res 1 both regions hold the places from −0.0341 to
    // 0.0341, which covers the band on either side of the seam.
    clip: (x, y, z) => towardHead(x, y, z) > -band - overlap,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    ...onHead([-0.06, -0.14, -0.12], [0.06, -0.03, 0.32], 0.01),
    h: headCell,
    F: 6,
    rigidBone: 'jaw',
  }
  const tusks = [
    ...tuskRegion('tusk', 'jaw', tuskLine(params, 'lower'), res),
    ...tuskRegion('tuskup', 'head', tuskLine(params, 'upper'), res),
  ]
  const plan = {
    jobs: [[body], [head, jaw, ...tusks]],
    fade: seamFade({ distance: towardHead, band, patches }),
  }
  // Six segments have seven joints, tail0 to tail6.
  const tail = Array.from({ length: TAIL_SEGMENTS + 1 }, (_, i) => J[`tail${i}`])
  const tailed =
    bodyCell > TAIL_CELL ? withFinerTail(plan, { joints: tail, from: 3, reach: 0.03, cell: TAIL_CELL }) : plan
  return withFinerLegs(tailed, { top: 0.22, cell: 0.011 })
}

/** The box around a box that is told in the head's own numbers. */
function onHead(low: Vec3, high: Vec3, margin: number) {
  // The head is pitched, so all eight corners have to be turned before they are bounded; two
  // opposite ones would give too small a box.
  const corners = [low[0], high[0]].flatMap((x) =>
    [low[1], high[1]].flatMap((y) => [low[2], high[2]].map((z) => HEAD.point(x, y, z))),
  )
  return boundsOf(corners, margin)
}

/**
 * Gives a list so that a missing tusk adds nothing when spread. The line is the left tusk's, and
 * its mirrored points widen the box to hold both.
 */
function tuskRegion(name: string, bone: string, line: TuskLine | null, res: number): MeshRegion[] {
  if (!line) return []
  const { points, radii } = line
  return [
    {
      name,
      part: name,
      ...boundsOf([...points, ...points.map(mirrorX)], Math.max(...radii) + 0.012),
      // Coarser cells break its tip into crumbs.
      h: 0.0015 * Math.min(res, 2),
      F: 6,
      rigidBone: bone,
    },
  ]
}
