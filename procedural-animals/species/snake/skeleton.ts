/*
 * Turns a snake's plan into its rig at rest: a straight body on the ground, running from the
 * head's base at z = 0 toward −z. Segment lengths give the spine's joints `v0` to `v50`, and bone
 * `spine0` joins the first two, and so on. The head's joints are set as shares of its size. Bones
 * find their joints by name, and the sculpting and mesh regions use the same names, so a renamed
 * joint has to change in all of them.
 */
import { buildRig, type BoneRow, type RigRecord } from '../../core/rig/rig.ts'
import type { Vec3 } from '../../core/vec.ts'
import { snakePlan, type SnakePlan } from './body-plan.ts'
import type { SnakeParams } from './variation.ts'

/** Segments from the head's base to the tail's tip. The motion engine finds them by their names. */
export const SEGMENTS = 50
const NECK = 4

const count = (length: number) => Array.from({ length }, (_, at) => at)

/** Shorter behind the head and toward the tail's tip. */
function segmentLengths({ bodyLength, rattle }: SnakePlan): number[] {
  const tipShare = rattle ? 0.8 : 0.5
  const weights = count(SEGMENTS).map((at) => {
    // Falls evenly over the last ten segments: with a tip share of 0.5, segment 40 weighs 0.95 and
    // segment 49 weighs 0.5.
    if (at >= SEGMENTS - 10) return 1 - ((1 - tipShare) * (at - (SEGMENTS - 11))) / 10
    return at < 3 ? 0.85 + 0.05 * at : 1
  })
  // Only the ratios of the weights matter; the lengths add up to `bodyLength`.
  const sum = weights.reduce((total, weight) => total + weight, 0)
  return weights.map((weight) => (weight / sum) * bodyLength)
}

/** On the ground, each in the middle of the flattened body. */
function spineJoints(plan: SnakePlan): Vec3[] {
  const { halfWidth, flat, bodyLength } = plan
  const joints: Vec3[] = [[0, halfWidth(0) * flat, 0]]
  let along = 0
  for (const length of segmentLengths(plan)) {
    const [, y, z] = joints.at(-1)!
    along += length
    const height = halfWidth(along / bodyLength) * flat
    // The step along z is what remains of the segment's length after its rise or fall, so joints
    // stay a full segment apart. If the height changed by more than that length, the minimum gives
    // a tiny step instead of NaN.
    joints.push([0, height, z - Math.sqrt(Math.max(1e-10, length ** 2 - (height - y) ** 2))])
  }
  return joints
}

/**
 * Heights count from the ground, as in the head's sculpting. All joints lie in the middle; fangs
 * and prongs are moved aside when they are shaped.
 */
function headJoints({ length, height }: SnakePlan['head']): Record<string, Vec3> {
  const at = (y: number, z: number): Vec3 => [0, y * height, z * length]
  return {
    nose: at(0.56, 1),
    jawHinge: at(0.34, 0.06),
    jawTip: at(0.16, 0.9),
    tongueBase: at(0.2, 0.18),
    tongueFork: at(0.2, 0.62),
    tongueTip: at(0.2, 0.84),
    fangBase: at(0.38, 0.72),
    fangTip: at(0.32, 0.55),
  }
}

function bones(tailShare: number): BoneRow[] {
  // A share of 0.2 gives ten tail bones, 40 to 49.
  const tail = Math.round(tailShare * SEGMENTS)
  const region = (at: number) => (at < NECK ? 'neck' : at >= SEGMENTS - tail ? 'tail' : 'torso')
  return [
    ...count(SEGMENTS).map((at): BoneRow => {
      // `spine0` is the root. The chain runs from there to the tail, and the head hangs on the
      // same bone.
      const parent = at ? `spine${at - 1}` : null
      return [`spine${at}`, `v${at}`, `v${at + 1}`, parent, { region: region(at) }]
    }),
    ['head', 'v0', 'nose', 'spine0', { region: 'head' }],
    ['jaw', 'jawHinge', 'jawTip', 'head', { region: 'jaw', group: 'jaw' }],
    ['tongue', 'tongueBase', 'tongueFork', 'jaw', { region: 'tongue', group: 'tongue' }],
    ['tongueTip', 'tongueFork', 'tongueTip', 'tongue', { region: 'tongue', group: 'tongue' }],
    ['fang', 'fangBase', 'fangTip', 'head', { region: 'fang', group: 'fang' }],
  ]
}

export function snakeRig(params: SnakeParams): RigRecord {
  const plan = snakePlan(params)
  const { head, bodyLength, headScale, tail } = plan
  const spine = spineJoints(plan)
  const names = spine.map((_, at) => `v${at}`)
  // In `axial`, 51 bones join 52 points: the head from nose to `v0`, then one bone for each
  // segment.
  return buildRig({
    joints: { ...Object.fromEntries(spine.map((joint, at) => [names[at], joint])), ...headJoints(head) },
    unit: (head.length + bodyLength) / 1.3,
    headOrigin: spine[0],
    bones: bones(tail),
    axial: {
      points: ['nose', ...names],
      bones: ['head', ...count(SEGMENTS).map((at) => `spine${at}`)],
      blend: { 1: [-0.004 * headScale, 0.006 * headScale] },
    },
  })
}
