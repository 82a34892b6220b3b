import { birdBones, birdLimbs, layNeckJoints, type TOE_NUMBERS } from '../core/rig/bird-rig.ts'
import { layoutFeathers, type FeatherForm } from '../core/rig/feathers.ts'
import { buildRig, type AxialBlend, type LimbField, type RigRecord } from '../core/rig/rig.ts'
import { bindWingJoints, type WingForm } from '../core/rig/wing.ts'
import { DEG } from '../core/scalar.ts'
import { vNormalize, type Vec3 } from '../core/vec.ts'

/** Degrees outward from straight ahead, or behind for the first toe; its two parts in metres. */
export interface Toe {
  toe: (typeof TOE_NUMBERS)[number]
  angle: number
  first: number
  second: number
}

/** The joints of the left foot's toes; `heights` are those of their middle and their tip. */
export function toeJoints(
  [x, , z]: Vec3,
  toes: readonly Toe[],
  heights: { middle: number; tip: number },
  scale = 1,
): Record<string, Vec3> {
  const joints: Record<string, Vec3> = {}
  for (const { toe, angle, first, second } of toes) {
    const ahead = toe === 1 ? -1 : 1
    const at = (y: number, length: number): Vec3 => [
      x + Math.sin(angle * DEG) * length * scale,
      y,
      z + ahead * Math.cos(angle * DEG) * length * scale,
    ]
    joints[`t${toe}mL`] = at(heights.middle, first)
    joints[`t${toe}tL`] = at(heights.tip, first + second)
  }
  return joints
}

interface NeckAndWings {
  /** Where the neck heads as it leaves the trunk and as it reaches the head, and how far it keeps to that. */
  neck: { leaving: Vec3; arriving: Vec3; handle: number }
  wing: WingForm
  feathers: FeatherForm
}

/** Adds the joints of neck, wings and feathers, which follow from the others. */
export function layNeckAndWings(
  joints: Record<string, Vec3> & Record<'neckBase' | 'occiput', Vec3>,
  { neck: { leaving, arriving, handle }, wing, feathers }: NeckAndWings,
): void {
  layNeckJoints(joints, 4, vNormalize(leaving), vNormalize(arriving), handle)
  bindWingJoints(joints, wing)
  layoutFeathers(joints, wing, feathers)
}

interface BirdSkeleton {
  joints: Record<string, Vec3>
  headOrigin: Vec3
  unit: number
  feathers: FeatherForm
  /** Where two bones of the chain share the skin: 1 at the occiput, 2 to 4 along the neck, 5 at its base. */
  blend: Readonly<Record<number, AxialBlend>>
  leg: Partial<LimbField>
  wing: Partial<LimbField>
}

export const birdRig = ({
  feathers: { primaries, secondaries, rectrices },
  blend,
  leg,
  wing,
  ...skeleton
}: BirdSkeleton): RigRecord =>
  buildRig({
    ...skeleton,
    bones: birdBones({
      primaries: primaries?.length,
      secondaries: secondaries?.length,
      rectrices: rectrices?.length,
    }),
    axial: {
      points: ['bill', 'occiput', 'neck3', 'neck2', 'neck1', 'neckBase', 'synsacrum', 'tailBase', 'tailTip'],
      bones: ['head', 'neck3', 'neck2', 'neck1', 'neck0', 'chest', 'pelvis', 'tail'],
      blend,
    },
    limbs: birdLimbs({ leg, wing }),
    webTags: ['flankfold', 'scapular'],
  })
