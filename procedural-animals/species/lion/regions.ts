/*
 * Splits the lion into meshes and says where body and head meet. One signed distance, positive
 * toward the head, decides where the two are cut and how they fade; the coat reuses it for seam
 * weights and spots, so a change moves them together. Without a mane the seam is a plane near the
 * back of the skull. With one, the head keeps just face, skull and ears in front of that plane.
 * Cells grow with res, so a higher number means a coarser mesh.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import { clamp } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { mirrorX, vAdd, vDot, vLength, vLerp, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade, type Distance } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, headGrid, USUAL_WIDTH } from './head.ts'
import { JOINTS } from './skeleton.ts'
import type { LionParams } from './variation.ts'

const beforeNeck = distanceToPlane(
  vLerp(JOINTS.neckMid, JOINTS.occiput, 0.95),
  vSub(JOINTS.occiput, JOINTS.neckMid),
)

const BALL_CENTRE = vAdd(HEAD_ORIGIN, [0, 0.01, 0.03])
const BALL_RADIUS = 0.29

/** Metres inside an egg around face and skull, narrower at the sides, below and behind. */
function insideBall(x: number, y: number, z: number): number {
  const off = vSub([x, y, z], BALL_CENTRE)
  // Stretching an offset before measuring it makes the egg narrower in that direction.
  const squeezed = ([dx, dy, dz]: Vec3): Vec3 => [
    1.5 * dx,
    off[1] < 0 ? 1.45 * dy : dy,
    off[2] < 0 ? 1.3 * dz : dz,
  ]
  const away = squeezed(off)
  const distance = vLength(away)
  // Dividing by the gradient's length turns the stretched measure back into metres. At 0.1 beside
  // the centre: (0.29 − 0.15) × 0.15 / 0.225 = 0.093, the way left to the edge at 0.193. The 1e-9
  // avoids 0 / 0 at the centre.
  return ((BALL_RADIUS - distance) * distance) / (vLength(squeezed(away)) || 1e-9)
}

const EAR_REACH = 0.05
const LEFT_EAR = vSub(JOINTS.earTipL, JOINTS.earBaseL)
const EARS = [
  { base: JOINTS.earBaseL, way: LEFT_EAR },
  { base: mirrorX(JOINTS.earBaseL), way: mirrorX(LEFT_EAR) },
]

/** Metres inside the nearer ear's surroundings. */
function insideEar(x: number, y: number, z: number): number {
  const away = EARS.map(({ base, way }) => {
    const off = vSub([x, y, z], base)
    // Measures from a segment that starts 0.3 of the way up the ear and ends 0.15 of its length
    // beyond the tip.
    const along = clamp(vDot(off, way) / vDot(way, way), 0.3, 1.15)
    return vLength(vSub(off, vScale(way, along)))
  })
  return EAR_REACH - Math.min(...away)
}

/** Metres from the seam toward the head. A mane around the face belongs to the body. */
export const towardHead = ({ mane }: LionParams): Distance =>
  mane > 0
    ? (x, y, z) => Math.min(beforeNeck(x, y, z), Math.max(insideBall(x, y, z), insideEar(x, y, z)))
    : beforeNeck

/** Half the width over which body and head fade into each other. */
export const seamBand = ({ mane }: LionParams, { res }: Quality): number =>
  Math.max(0.018, 1.2 * bodyCellOf(mane, res))

/**
 * At mane 1, res 1 gives 0.0085, too little to lift the seam's band above its floor of 0.018; res
 * 2 gives 0.0179 and a band of 0.0214.
 */
const bodyCellOf = (mane: number, res: number) => 0.0081 * res * (res === 2 ? 1.05 : 1) * (1 + 0.05 * mane)

export function regions({ J }: RigRecord, params: LionParams, quality: Quality): RegionPlan {
  const { res, shells } = quality
  const distance = towardHead(params)
  const bodyCell = bodyCellOf(params.mane, res)
  const headCell = 0.0042 * res
  const band = seamBand(params, quality)
  const shift = shells > 0 ? 0 : 0.00456 * res
  const front = J.nose[2] + 0.04
  // Coarser meshes do without the finer patches and the canines.
  const fine = res <= 2.01
  const nose = headGrid(USUAL_WIDTH).point(0, -0.98, 1.03)
  const patches = fine
    ? [
        ...eyePatches(EYE, HEAD_ORIGIN, { R: 0.039, B: 0.006, h: 0.0015 * Math.max(1, res) }),
        { c: nose, R: 0.072, B: 0.008, h: 0.0022 * Math.max(1, res) },
      ]
    : []
  // Both meshes end a cell beyond where they have faded.
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.36, -0.03, -1.5],
    bmax: [0.36, 1.3, 0.95],
    h: bodyCell,
    F: 4,
    // The body runs past the seam by this margin, and the head runs past it the other way by its
    // own, so the two overlap where they fade.
    clip: (x, y, z) => distance(x, y, z) < band + shift + bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.3, 0.6, 0.45],
    bmax: [0.3, 1.27, front],
    h: headCell,
    F: 6,
    clip: (x, y, z) => distance(x, y, z) > -(band + shift + headCell),
    patches,
  }
  // In fine meshes the jaw's cells stop growing at res 1.5, with 0.006; the coarse formula carries
  // on from about that size.
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.12, 0.77, 0.69],
    bmax: [0.12, 0.94, front],
    h: fine ? 0.004 * Math.min(res, 1.5) : 0.003 * res,
    F: 6,
    rigidBone: 'jaw',
  }
  const canine: MeshRegion = {
    name: 'canine',
    part: 'canine',
    bmin: [-0.07, 0.785, 0.9],
    bmax: [0.07, 0.875, 0.98],
    h: 0.0019 * res ** 0.8,
    F: 6,
    rigidBone: 'head',
  }
  return {
    jobs: [[body], [head, jaw, ...(fine ? [canine] : [])]],
    fade: seamFade({ distance, band, shift, patches }),
  }
}
