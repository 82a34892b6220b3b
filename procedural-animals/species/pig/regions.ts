import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import { smoothMin, smoothstep } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { mirrorX } from '../../core/vec.ts'
import { boundsOf, distanceToPlane, eyePatches, seamFade, type Distance } from '../../kit/seam.ts'
import { EAR_CELL, earSurface } from './ear-sheet.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import { tuskSegments } from './tusks.ts'
import { hasTusks, type PigParams } from './variation.ts'

const behindEars = distanceToPlane(HEAD.point(0, 0, -0.035), [0, 0.4, 1])
const aheadOfNape = distanceToPlane(HEAD.point(0, 0, -0.05), HEAD.forward)
/** Metres from the neck's seam toward the head. It bends around the nape. */
export const towardHead: Distance = (x, y, z) => smoothMin(aheadOfNape(x, y, z), behindEars(x, y, z), 0.02)

/** Hooves get a finer mesh of their own, up to this height. */
const FOOT_TOP = 0.105

const EYE_PATCH = { R: 0.023, B: 0.003, h: 0.0009 }

/** Edges of mesh cells at full quality, in metres. */
const CELLS = { body: 0.0078, head: 0.0041, feet: 0.0035, jaw: 0.003, tail: 0.002 }

/** The same by a region's name; the body's for what has no cells of its own. */
export const cellOf = (region: string): number =>
  Object.hasOwn(CELLS, region) ? CELLS[region as keyof typeof CELLS] : CELLS.body

export function regions({ J }: RigRecord, params: PigParams, { res, eyePatches: fine }: Quality): RegionPlan {
  const bodyCell = CELLS.body * res
  const headCell = CELLS.head * res * (1 + 0.05 * (res - 1))
  const footCell = CELLS.feet * (res >= 4 ? 4.2 : Math.min(res, 2.4))
  const blockOf = (cell: number) => Math.max(3, Math.round((4 * bodyCell) / cell))
  const margin = Math.min(3.5 * bodyCell, 0.04)
  const neckBand = 0.012 * (0.6 + 0.4 * res)
  const footBand = 0.007 * (0.3 + 0.7 * res)
  const bodyFloor = FOOT_TOP - footBand - margin
  const footEnd = FOOT_TOP + footBand + margin
  const patches =
    fine || res <= 2
      ? eyePatches(EYE, HEAD_ORIGIN, {
          R: EYE_PATCH.R,
          B: EYE_PATCH.B * Math.max(1, res),
          h: res > 1.5 ? 0.0021 : EYE_PATCH.h * Math.max(1, res),
        })
      : []

  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.3, Math.max(-0.01, bodyFloor - bodyCell), -0.72],
    bmax: [0.3, 0.84, 0.8],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < neckBand + margin && y > bodyFloor,
  }
  const aroundThroat = [0.12, -0.12].map((aside) => HEAD.point(aside, -0.15, -0.05))
  const head: MeshRegion = {
    name: 'head',
    ...boundsOf([J.nose, J.jawHinge, J.jawTip, HEAD.point(0, 0.1, -0.05), ...aroundThroat], 0.06),
    h: headCell,
    F: blockOf(headCell),
    clip: (x, y, z) => towardHead(x, y, z) > -neckBand - margin,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.1, 0.3, 0.5],
    bmax: [0.1, 0.62, 0.84],
    h: CELLS.jaw * res * (res > 2 ? 0.8 : 1),
    F: 6,
    rigidBone: 'jaw',
  }
  const feet: MeshRegion = {
    name: 'feet',
    bmin: [-0.16, -0.01, -0.45],
    bmax: [0.16, footEnd + footCell, 0.45],
    h: footCell,
    F: blockOf(footCell),
    clip: (_x, y) => y < footEnd,
  }
  const joints = range(TAIL_SEGMENTS + 1).map((at) => J[`tail${at}`])
  const tail: MeshRegion = {
    name: 'tail',
    part: 'tail',
    ...boundsOf(joints, 0.025),
    h: CELLS.tail * Math.min(res, 3.6),
    F: 3,
  }

  const neckFade = seamFade({
    distance: towardHead,
    band: neckBand,
    patches: patches.length ? eyePatches(EYE, HEAD_ORIGIN, EYE_PATCH) : [],
  })
  return {
    jobs: [[body], [head, jaw, ...earRegions(J, params, res), ...tuskRegions(params, res)], [feet, tail]],
    fade(x, y, z, region, inPatch) {
      const aboveFeet = smoothstep(FOOT_TOP - footBand, FOOT_TOP + footBand, y)
      if (region === 'feet') return 1 - aboveFeet
      const shown = neckFade(x, y, z, region, inPatch)
      return region === 'body' ? shown * aboveFeet : shown
    },
  }
}

const range = (count: number) => Array.from({ length: count }, (_, at) => at)

function earRegions({ earBaseL, earBaseR }: RigRecord['J'], params: PigParams, res: number): MeshRegion[] {
  const region = (name: string, base: typeof earBaseL, side: Side): MeshRegion => {
    const surface = earSurface(base, side, params)
    const points = range(9).flatMap((row) => range(5).map((at) => surface(row / 8, at / 2 - 1).point))
    return {
      name,
      part: name,
      ...boundsOf([base, ...points], 0.05),
      h: EAR_CELL * res,
      F: 3,
      rigidBone: name,
    }
  }
  return [region('earL', earBaseL, 1), region('earR', earBaseR, -1)]
}

function tuskRegions(params: PigParams, res: number): MeshRegion[] {
  if (!hasTusks(params)) return []
  const left = tuskSegments(params.tusks).flatMap(({ from, to }) => [from, to])
  const region = (name: string, points: typeof left): MeshRegion => ({
    name,
    part: 'tusk',
    ...boundsOf(points, 0.012),
    h: 0.0012 * res,
    F: 3,
    rigidBone: 'jaw',
  })
  return [region('tuskL', left), region('tuskR', left.map(mirrorX))]
}
