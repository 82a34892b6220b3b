/*
 * Sets the two boxes in which the fish is meshed, one for the body with its fins and one for the
 * lower jaw, with the cell edge for both. The sizes come from the frame and, for the paired fins,
 * from joints of the finished rig, so the rig has to exist first. The finest cell is also the
 * measure for fin thickness elsewhere.
 */
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { fishFrame, type FishForm, type FishFrame } from './frame.ts'

/** Edge of a mesh cell at the finest quality. */
export const finestCell = ({ kind, SL }: FishFrame): number => (SL / 300) * kind.cellK

export function regions({ J }: RigRecord, form: FishForm, { res }: Quality): RegionPlan {
  const frame = fishFrame(form)
  const { kind, SL, profile, axisY, snoutZ, mouthY, tailLength, z } = frame
  const { dorsal, anal } = kind.fins
  const { largest } = profile
  const cell = finestCell(frame) * res
  const reach = Math.max(largest.halfWidth * SL, Math.abs(J.pecTipL[0]), Math.abs(J.pelTipL[0])) + 0.03 * SL
  // An upper bound: the longest dorsal ray is taken to stand upright on the highest part of the
  // back, wherever it really grows.
  const tallest = Math.max(...dorsal.flatMap(({ lengths }) => lengths))
  const top = axisY + (largest.top + tallest) * SL + 0.03 * SL
  const deepest = axisY - (largest.bottom + 0.9 * Math.max(...anal.lengths)) * SL
  const bottom = Math.min(deepest, J.pelTipL[1], J.pecTipL[1]) - 0.03 * SL
  return {
    jobs: [
      [
        {
          name: 'body',
          part: 'body',
          bmin: [-reach, bottom, z(1 + tailLength * 1.08 + 0.03)],
          bmax: [reach, top, snoutZ + 0.03 * SL],
          h: cell,
          F: 6,
        },
      ],
      [
        {
          name: 'jaw',
          part: 'jaw',
          bmin: [-0.2 * SL, -0.02 * SL, z(kind.head.mouth.corner + 0.14)],
          bmax: [0.2 * SL, mouthY + 0.03 * SL, snoutZ + 0.04 * SL],
          h: cell * 0.8,
          F: 4,
          rigidBone: 'jaw',
        },
      ],
    ],
  }
}
