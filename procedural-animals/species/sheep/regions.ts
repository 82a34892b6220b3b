/*
 * Plans the meshes a sheep is built from: a coarse woolly body, a finer head, a jaw and, if they
 * have turns, horns. Body and head overlap around the zero line of faceZone, and the fade between
 * them uses the same distance and band as their clips, so these must change together.
 */
import type { MeshPatch, MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { eyePatches, seamFade } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { faceZone } from './face-zone.ts'
import { HEAD } from './head.ts'
import type { SheepParams } from './variation.ts'

/** Balls of finer mesh around the eyes and the nose. */
function facePatches(coarse: number): MeshPatch[] {
  const ball = { R: 0.024, B: 0.004 }
  return [
    ...eyePatches(EYE, HEAD.origin, { ...ball, h: 0.0011 * coarse }),
    { c: HEAD.point(0, -0.022, 0.195), ...ball, h: 0.0012 * coarse },
  ]
}

export function regions(
  _rig: RigRecord,
  { wool, horns }: SheepParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  const halfWidth = 0.2 + 1.3 * wool
  // Deeper wool allows coarser cells: with 0.05 of wool and res 1 the cell is 0.00702 and the band
  // keeps its minimum of 0.012.
  const bodyCell = 0.0065 * (1 + 1.6 * wool) * res
  const band = Math.max(0.012, 1.2 * bodyCell)
  // Eye and nose patches never get finer than at res 1.
  const patches = fine || res <= 2 ? facePatches(Math.max(1, res)) : []
  const headRes = res * (res === 2 ? 0.78 : 1)
  const headCell = 0.0031 * headRes

  const body: MeshRegion = {
    name: 'body',
    bmin: [-halfWidth - 0.02, -0.01, -0.62 - halfWidth],
    bmax: [halfWidth + 0.02, 1.02, 0.72],
    h: bodyCell,
    F: 4,
    // A cell beyond its fade: where a mesh ends, nothing of it may show.
    clip: (x, y, z) => faceZone(x, y, z) < band + bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.3, 0.5, 0.3],
    bmax: [0.3, 1.05, 0.8],
    h: headCell,
    F: 6,
    // Mirrors the body's clip: the head reaches back into the wool by the band and one of its own
    // cells.
    clip: (x, y, z) => faceZone(x, y, z) > -(band + headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.05, 0.5, 0.45],
    bmax: [0.05, 0.8, 0.8],
    h: 0.0027 * headRes,
    F: 6,
    rigidBone: 'jaw',
  }
  const horn: MeshRegion = {
    name: 'horn',
    part: 'horn',
    bmin: [-0.36, 0.5, 0.2],
    bmax: [0.36, 1.12, 0.8],
    // Coarser cells would lose the tips.
    h: Math.min(0.013, (horns && horns.base > 0.025 ? 0.0042 : 0.003) * res),
    F: 6,
    rigidBone: 'head',
  }
  // The horn test matches hornPath, which yields no points without turns.
  const plan = {
    jobs: [[body], [head, jaw, ...(horns && horns.turns > 0 ? [horn] : [])]],
    fade: seamFade({ distance: faceZone, band, patches }),
  }
  return withFinerLegs(plan, { top: 0.3, cell: 0.014 })
}
