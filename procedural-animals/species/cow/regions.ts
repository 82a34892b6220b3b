/*
 * Splits the cow into separately meshed regions, each with a box and a cell size of its own, and
 * weighs them against each other where they overlap. Cell sizes come from `res` and the cow's
 * build, and each cut is then placed a little past its seam so that both neighbours exist there.
 * The returned `fade` hands the surface over inside those overlaps, so cuts and fades have to
 * change together. Jaw, tongue, tags and ring are picked by `part` names that must match the ones
 * used in sculpting.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { Joints, RigRecord } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { mirrorX, vAdd } from '../../core/vec.ts'
import {
  boundsOf,
  distanceAlongTail,
  distanceToPlane,
  eyePatches,
  seamFade,
  tailSeam,
} from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { hornPath } from './horns.ts'
import { JOINTS } from './skeleton.ts'
import type { CowParams } from './variation.ts'

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane([0, 1.35, JOINTS.occiput[2] - 0.05], [0, 0.3, 1])
const NECK_BAND = 0.024

/**
 * Thirteen joints bound twelve segments; the count has to follow the tail lengths in the skeleton.
 */
const TAIL = Array.from({ length: 13 }, (_, i) => JOINTS[`tail${i}`])
/** Wider than the switch. */
const TAIL_REACH = 0.07
const TAIL_CELL = 0.018
/** Where the rump is out of the tail's reach. */
const beyondRump = distanceAlongTail(TAIL, 5, TAIL_REACH)

/** Hooves get a finer mesh of their own, up to this height. */
const FOOT_TOP = 0.115
const FOOT_BAND = 0.012

export function regions({ J }: RigRecord, params: CowParams, { res, eyePatches: fine }: Quality): RegionPlan {
  const { bull, dairy, shaggy } = params
  const coarse = res >= 4
  const bulk = 1 + 0.045 * bull + 0.02 * (1 - dairy)
  const shag = shaggy ? 0.1 : 0
  const bodyCell = 0.0122 * res * bulk
  const headCell = 0.0052 * res * bulk
  const footCell = coarse ? 0.02 : 0.0055 * Math.min(res, 3)
  // How far a mesh runs past the neck's seam: at least the fade band, and more once 1.5 cells plus
  // 0.004 exceeds it. A cell of 0.0122 gives 0.0223, so the band's 0.024 wins; a cell of 0.0244
  // gives 0.0406.
  const pastBand = (cell: number) => Math.max(NECK_BAND, 1.5 * cell + 0.004)
  const bodyEnd = pastBand(bodyCell)
  const headEnd = -pastBand(headCell)
  // The body reaches below the foot band and the feet reach above it, so both meshes exist
  // wherever the two are mixed. With a cell of 0.0122 the floor is 0.0927, under the band's lower
  // edge at 0.103.
  const bodyFloor = Math.min(FOOT_TOP - FOOT_BAND, 0.111 - 1.5 * bodyCell)
  const footEnd = Math.max(FOOT_TOP + FOOT_BAND, 0.119 + 1.5 * footCell)
  // The tail is thinner than a coarse body's cells.
  const thinTail = res > 2
  const tailMesh = tailSeam(beyondRump, bodyCell, TAIL_CELL)
  const patches =
    fine || res <= 2 ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.033, B: 0.006, h: 0.0015 * Math.max(1, res) }) : []

  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.5 - shag, bodyFloor - 2 * bodyCell, -1.14],
    bmax: [0.5 + shag, 1.72, 1.4],
    h: bodyCell,
    F: 4,
    // The body gives up the tail on the same `thinTail` test that adds the tail's own mesh to the
    // jobs. If the two disagreed, the tail would be missing or doubled.
    clip: (x, y, z) =>
      towardHead(x, y, z) < bodyEnd && y > bodyFloor && !(thinTail && tailMesh.leftOut(x, y, z)),
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.36 - shag, 0.84, 0.86],
    bmax: [0.36 + shag, 1.66, 1.62],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > headEnd,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.1, 0.84, 1.1],
    bmax: [0.1, 1.36, 1.62],
    h: 0.0046 * res,
    rigidBone: 'jaw',
  }
  const tongue: MeshRegion = {
    name: 'tongue',
    part: 'tongue',
    bmin: [-0.06, 0.84, 1.1],
    bmax: [0.06, 1.36, 1.62],
    h: 0.0055 * Math.min(res, 2),
    rigidBone: 'tongue',
  }
  const tail: MeshRegion = {
    name: 'tail',
    ...boundsOf(TAIL.slice(3), TAIL_REACH),
    h: TAIL_CELL,
    clip: tailMesh.clip,
  }
  const feet: MeshRegion = {
    name: 'feet',
    bmin: [-0.3, -0.01, -0.75],
    bmax: [0.3, footEnd + 2 * footCell, 0.86],
    h: footCell,
    clip: (_x, y) => y < footEnd,
  }

  const neckFade = seamFade({ distance: towardHead, band: NECK_BAND, patches })
  return {
    jobs: [
      [body],
      coarse ? [head, jaw] : [head, jaw, tongue],
      [feet, ...(thinTail ? [tail] : []), ...fittings(J, params, res)],
    ],
    fade(x, y, z, region, inPatch) {
      // Goes from 0 at a height of 0.103 to 1 at 0.127. The feet take the remainder, so at 0.109
      // the body weighs about 0.16 and the feet 0.84.
      const aboveFeet = smoothstep(FOOT_TOP - FOOT_BAND, FOOT_TOP + FOOT_BAND, y)
      if (region === 'feet') return 1 - aboveFeet
      if (region === 'tail') return tailMesh.share(x, y, z)
      const shown = neckFade(x, y, z, region, inPatch)
      if (region !== 'body') return shown
      return shown * aboveFeet * (thinTail ? 1 - tailMesh.share(x, y, z) : 1)
    },
  }
}

/** Horns, ear tags and nose ring. From a distance, only the horns show. */
function fittings(J: Joints, { horns, earTags, noseRing }: CowParams, res: number): MeshRegion[] {
  const parts: MeshRegion[] = []
  if (horns) {
    // Both horns share one mesh, hence the mirrored points in its box. Cells follow the horn's
    // radius: 0.04 gives 0.006 at `res` 1 and 0.0132 at 3.
    const { points } = hornPath(horns)
    parts.push({
      name: 'horn',
      part: 'horn',
      ...boundsOf([...points, ...points.map(mirrorX)], 1.3 * horns.r + 0.01),
      h: Math.max(0.0035, 0.15 * horns.r) * (res >= 4 ? 2.6 : Math.min(res, 2.2)),
      rigidBone: 'head',
    })
  }
  if (earTags && res < 2.5) {
    for (const side of ['L', 'R']) {
      parts.push({
        name: `tag${side}`,
        part: `tag${side}`,
        ...boundsOf([J[`earBase${side}`], J[`earTip${side}`]], 0.08),
        // Coarser cells fray the thin plate's rim.
        h: 0.002,
        rigidBone: `ear${side}`,
      })
    }
  }
  if (noseRing && res < 2.5) {
    parts.push({
      name: 'ring',
      part: 'ring',
      bmin: vAdd(J.nose, [-0.05, -0.12, -0.08]),
      bmax: vAdd(J.nose, [0.05, 0.03, 0.08]),
      h: 0.002 * Math.min(res, 1.6),
      rigidBone: 'head',
    })
  }
  return parts
}
