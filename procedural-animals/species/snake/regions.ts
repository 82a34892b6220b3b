/*
 * Splits a snake into boxes for meshing, each with its own cell size, and sets where the body's
 * mesh hands over to the head's. Sizes come from the body plan and places from the rig's joints,
 * so the boxes follow the shapes sculpted there. Body and rattle form one job; head, jaw, tongue,
 * fork and fang form the other. The two jobs overlap around a seam behind the head, where the fade
 * chooses between them.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { seamFade } from '../../kit/seam.ts'
import { snakePlan } from './body-plan.ts'
import { SEGMENTS } from './skeleton.ts'
import type { SnakeParams } from './variation.ts'

export function regions({ J }: RigRecord, params: SnakeParams, { res }: Quality): RegionPlan {
  const { head, headScale, halfWidth, rattle, girth } = snakePlan(params)
  const { length, width, height } = head
  const widest = Math.max(...Array.from({ length: 41 }, (_, at) => halfWidth(at / 40)))
  const bodyCell = 0.078 * widest * res
  // Head cells are at most half as large as the body's, and smaller still on a short head.
  const headCell = Math.min(0.5 * bodyCell, 0.012 * length * res)
  // The head's base is at z = 0 and the body runs toward −z, so this lies in the neck.
  const seam = -0.35 * length
  const band = Math.max(0.0025, 1.5 * bodyCell)
  const margin = 3 * bodyCell
  const [, neckHeight] = J.v0
  const [, tailHeight, tailEnd] = J[`v${SEGMENTS}`]

  const body: MeshRegion[] = [
    {
      name: 'body',
      bmin: [-widest - margin, -margin, tailEnd - margin - 0.01],
      bmax: [widest + margin, 2.2 * widest + margin, seam + band + margin],
      h: bodyCell,
      F: 4,
      // Body and head both cover the stretch from `seam - band` to `seam + band`, at least three
      // body cells long. The box goes on for a margin, so that this cut ends the mesh and not the
      // box's wall.
      clip: (_x, _y, z) => z < seam + band,
    },
  ]
  if (rattle) {
    // The widest ring has 1.35 times the half-width at the tail's end, so twice that leaves room
    // on each side.
    const around = 2 * halfWidth(1)
    body.push({
      name: 'rattle',
      part: 'rattle',
      bmin: [-around, tailHeight - around, tailEnd - 1.3 * rattle.length * girth - 0.01],
      bmax: [around, tailHeight + around, tailEnd + 0.01],
      h: Math.min(0.5 * bodyCell, 0.00035 * res),
      F: 4,
      rigidBone: `spine${SEGMENTS - 1}`,
    })
  }
  const front: MeshRegion[] = [
    {
      name: 'head',
      bmin: [-0.7 * width, -margin, seam - band - 0.004],
      bmax: [0.7 * width, neckHeight + 1.2 * height, 1.12 * length],
      h: headCell,
      F: 5,
      clip: (_x, _y, z) => z > seam - band,
    },
    {
      name: 'jaw',
      part: 'jaw',
      bmin: [-0.6 * width, -0.003, -0.1 * length],
      bmax: [0.6 * width, neckHeight + 0.2 * height, 1.05 * length],
      h: headCell,
      F: 5,
      rigidBone: 'jaw',
    },
  ]
  // Coarser meshes have no room for a tongue and fangs.
  if (res < 2.5) {
    // Thin parts need finer cells than the head, but never get coarser ones.
    const cell = Math.min(0.00022 * headScale * res, headCell)
    front.push(...tongueRegions(J, length, 0.0012 * headScale, cell))
    if (rattle) front.push(fangRegion(J, width, cell))
  }
  return {
    jobs: [body, front],
    fade: seamFade({ distance: (_x, _y, z) => z - seam, band }),
  }
}

/**
 * The tongue's box ends three margins beyond the fork and the fork's box starts two margins before
 * it, so the meshes overlap at the joint.
 */
function tongueRegions(J: RigRecord['J'], headLength: number, margin: number, h: number): MeshRegion[] {
  const [, baseY, baseZ] = J.tongueBase
  const [, forkY, forkZ] = J.tongueFork
  const [, tipY, tipZ] = J.tongueTip
  return [
    {
      name: 'tongue',
      part: 'tongue',
      bmin: [-2 * margin, baseY - 2 * margin, baseZ - 2 * margin],
      bmax: [2 * margin, baseY + 2 * margin, forkZ + 3 * margin],
      h,
      F: 4,
      rigidBone: 'tongue',
    },
    {
      name: 'fork',
      part: 'fork',
      bmin: [-0.3 * headLength, forkY - 2 * margin, forkZ - 2 * margin],
      bmax: [0.3 * headLength, tipY + 2 * margin, tipZ + 2 * margin],
      h,
      F: 4,
      rigidBone: 'tongueTip',
    },
  ]
}

/**
 * One box holds both fangs. They lean backward from base to tip, so the tip gives the lower corner
 * and the base the upper one.
 */
function fangRegion(J: RigRecord['J'], headWidth: number, h: number): MeshRegion {
  const [, baseY, baseZ] = J.fangBase
  const [, tipY, tipZ] = J.fangTip
  return {
    name: 'fang',
    part: 'fang',
    bmin: [-0.4 * headWidth, tipY - 0.004, tipZ - 0.004],
    bmax: [0.4 * headWidth, baseY + 0.003, baseZ + 0.003],
    h,
    F: 4,
    rigidBone: 'fang',
  }
}
