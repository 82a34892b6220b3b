/*
 * Works out the boxes in which the shark is meshed and how fine the cells are in each. Body, jaw
 * and teeth are separate jobs, with limits in metres taken from the frame and from the rig's
 * joints plus margins in shares of `TL`. A larger `res` means larger cells.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { finestCell, sharkFrame, type SharkForm, type SharkFrame } from './frame.ts'

export function regions({ J }: RigRecord, form: SharkForm, { res }: Quality): RegionPlan {
  const frame = sharkFrame(form)
  const { kind, TL, profile, axisY, snoutZ, girthK, dorsalK, caudal, z, bottom, lipCorner } = frame
  const { largest } = profile
  const { corner } = kind.head.mouth
  const cell = finestCell(frame) * res
  const reach =
    Math.max(largest.halfWidth * TL * girthK * 1.1, Math.abs(J.pecTipL[0]) + 0.03 * TL) + 0.02 * TL
  // The tail may stand higher than the first dorsal fin, so `height` takes the greater. The
  // tallest dorsal outline is 0.118 (blacktip), which 0.13 covers before both are scaled by
  // `dorsalK`.
  const tailTip = J[`caudal${kind.caudalSegs}`][1] + 0.05 * TL
  const height = Math.max(axisY + (largest.top + 0.13 * dorsalK) * TL, tailTip) + 0.02 * TL
  const body: MeshRegion = {
    name: 'body',
    part: 'body',
    bmin: [-reach, -0.03 * TL, z(kind.tailBase) - Math.max(caudal.up, caudal.low) * TL - 0.06 * TL],
    bmax: [reach, height, snoutZ + 0.02 * TL],
    h: cell,
    F: 6,
  }
  // The cut that frees the jaw meets the throat at `corner + 0.06`, so a box back to `corner +
  // 0.09` holds all that is left.
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.12 * TL, bottom(corner) - 0.03 * TL, z(corner + 0.09)],
    bmax: [0.12 * TL, lipCorner + 0.02 * TL, z(0) + 0.01 * TL],
    h: 0.75 * cell,
    F: 4,
    rigidBone: 'jaw',
  }
  // Coarse cells would lose the teeth.
  return { jobs: [[body], [jaw], ...(res < 1.9 ? [teeth(frame, res)] : [])] }
}

/**
 * Both rows share one box and differ in part and bone, so the lower one follows the jaw. The cap
 * on `res` keeps cells small: at 1.8 they grow only 1.6 times.
 */
function teeth({ kind, TL, lipFront, lipCorner, z }: SharkFrame, res: number): MeshRegion[] {
  const { front, corner } = kind.head.mouth
  const bmin: Vec3 = [-0.11 * TL, Math.min(lipCorner, lipFront) - 0.025 * TL, z(corner + 0.015)]
  const bmax: Vec3 = [0.11 * TL, Math.max(lipCorner, lipFront) + 0.025 * TL, z(front) + 0.01 * TL]
  const h = TL * kind.teeth.cell * Math.min(res, 1.6)
  return [
    { name: 'uteeth', part: 'uteeth', bmin, bmax, h, F: 4, rigidBone: 'upperJaw' },
    { name: 'lteeth', part: 'lteeth', bmin, bmax, h, F: 4, rigidBone: 'jaw' },
  ]
}
