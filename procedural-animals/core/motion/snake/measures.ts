/*
 * Turns the resting, skinned mesh and its named joints into the lengths, widths and head points
 * that motion code works with. `measureSnake` walks the spine for distances along the body, then
 * passes it to `measureSupport`, which scans the vertices once and fills a flat table with one row
 * for each joint and one column for each roll angle. `supportDepth` reads that table, so both must
 * count columns from −π. Points of the head come from named joints, apart from the jaw's corner,
 * which is searched for among the vertices.
 */
import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { lerp, TAU } from '../../scalar.ts'
import type { SnakeMotion } from './table.ts'

/** Angles at which the body's cross-sections are measured. */
const ANGLES = 48

/**
 * The resting body, whose joints and segments are counted from the head: segment i lies between joints i and i + 1.
 * Metres.
 */
export interface SnakeBody {
  size: number
  /** √size, by which speeds grow. */
  pace: number
  /** From the head's base to the tail's tip. */
  length: number
  headLength: number
  totalLength: number
  joints: {
    /** From the head's base. */
    along: number
    rideHeight: number
    halfWidth: number
  }[]
  /**
   * The greatest half width, not the full one.
   */
  widest: number
  /** For each joint, how deep the body reaches below its middle line when it is rolled: from −π, left side up. */
  support: Float32Array
  head: HeadPoints
}

/** Places of the resting head. */
interface HeadPoints {
  neck: Vector3
  nose: Vector3
  chin: Vector3
  hinge: Vector3
  jawCorner: Vector3
  jawMiddle: Vector3
  tongueBase: Vector3
  tongueFork: Vector3
  tongueDirection: Vector3
  fangBase: Vector3
  /** Of the tongue's tip. */
  tipLength: number
}

export function measureSnake(data: AnimalData, { flat }: Pick<SnakeMotion, 'flat'>): SnakeBody {
  const { joints: J, params } = data
  // A size of zero counts as 1, like a missing one.
  const size = params.size || 1
  const flatness = flat ?? (params.variant === 'rattlesnake' ? 0.64 : 0.74)
  const spine: Vector3[] = []
  // The numbering must run on from `v0` without a gap: the first missing name ends the spine.
  while (J[`v${spine.length}`]) spine.push(new Vector3(...J[`v${spine.length}`]))
  let along = 0
  const joints = spine.map((joint, at) => {
    if (at) along += joint.distanceTo(spine[at - 1])
    // The joint's height at rest is taken as half the body's height: at a flatness of 0.74, a
    // joint 0.037 m up gets a half width of 0.05 m.
    return { along, rideHeight: joint.y, halfWidth: joint.y / flatness }
  })
  const headLength = spine[0].distanceTo(new Vector3(...J.nose))
  return {
    size,
    pace: Math.sqrt(size),
    length: along,
    headLength,
    totalLength: along + headLength,
    joints,
    widest: Math.max(...joints.map(({ halfWidth }) => halfWidth)),
    support: measureSupport(data, spine),
    head: measureHead(data, size),
  }
}

function measureSupport({ bones, nV, pos, skinIndex, skinWeight }: AnimalData, spine: Vector3[]) {
  const last = spine.length - 1
  const support = new Float32Array(spine.length * ANGLES)
  // Bones with other names get −1, by which their vertices are left out below.
  const segmentOf = bones.map(({ name }) => Number(/^spine(\d+)$/.exec(name)?.[1] ?? -1))
  for (let vertex = 0; vertex < nV; vertex++) {
    const segment = segmentOf[skinIndex[4 * vertex]]
    if (segment < 0 || skinWeight[4 * vertex] < 0.4) continue
    const [front, back] = [spine[segment], spine[segment + 1]]
    // Vertices up to 0.3 of a segment's length beyond its ends still count. The test needs a
    // resting body whose head points toward positive z.
    const margin = 0.3 * front.distanceTo(back)
    const z = pos[3 * vertex + 2]
    if (z < back.z - margin || z > front.z + margin) continue
    const x = pos[3 * vertex]
    const y = pos[3 * vertex + 1] - front.y
    for (let angle = 0; angle < ANGLES; angle++) {
      const roll = (TAU * angle) / ANGLES - Math.PI
      const at = segment * ANGLES + angle
      // The depth of the vertex after the roll: at roll 0, one that lies 0.02 m below the joint
      // gives 0.02. The deepest wins, and none falls below the initial 0.
      support[at] = Math.max(support[at], -(x * Math.sin(roll) + y * Math.cos(roll)))
    }
  }
  // The last joint starts no segment, so it takes over the row before it.
  support.copyWithin(last * ANGLES, (last - 1) * ANGLES, last * ANGLES)
  for (let joint = 0; joint <= last; joint++) {
    const row = joint * ANGLES
    // Column 24 of 48 is roll 0. A joint without depth there found no usable vertices, and falls
    // back to its resting height at every roll.
    if (support[row + ANGLES / 2] <= 0) support.fill(spine[joint].y, row, row + ANGLES)
  }
  return support
}

/** How deep the body reaches below its middle line at a joint. */
export function supportDepth({ support }: SnakeBody, joint: number, roll: number): number {
  const turn = ((roll + Math.PI) / TAU) * ANGLES
  // Wraps whole turns away: a roll of 1.5π gives 60, which becomes 12, the column of −π/2.
  const angle = turn - ANGLES * Math.floor(turn / ANGLES)
  // Rounding can make `angle` exactly 48, which the remainder brings back to column 0.
  const below = Math.floor(angle) % ANGLES
  const row = joint * ANGLES
  return lerp(support[row + below], support[row + ((below + 1) % ANGLES)], angle - Math.floor(angle))
}

function measureHead(data: AnimalData, size: number): HeadPoints {
  const joint = (name: string) => new Vector3(...data.joints[name])
  const [hinge, chin, tongueBase, tongueFork] = ['jawHinge', 'jawTip', 'tongueBase', 'tongueFork'].map(joint)
  const underside = 0.0005 * size
  chin.y = underside
  const jawCorner = widestOfJaw(data, hinge.z).setY(underside)
  return {
    neck: joint('v0'),
    nose: joint('nose'),
    chin,
    hinge,
    jawCorner,
    jawMiddle: new Vector3(jawCorner.x / 2, underside, lerp(hinge.z, chin.z, 0.55)),
    tongueBase,
    tongueFork,
    tongueDirection: tongueFork.clone().sub(tongueBase).normalize(),
    fangBase: joint('fangBase'),
    tipLength: tongueFork.distanceTo(joint('tongueTip')),
  }
}

function widestOfJaw({ bones, nV, pos, skinIndex, skinWeight }: AnimalData, hingeZ: number): Vector3 {
  const jaw = bones.findIndex(({ name }) => name === 'jaw')
  const corner = new Vector3(0, 0, hingeZ)
  for (let vertex = 0; vertex < nV; vertex++) {
    if (skinIndex[4 * vertex] !== jaw || skinWeight[4 * vertex] <= 0.5) continue
    const x = Math.abs(pos[3 * vertex])
    // Both sides are folded onto positive x. If no vertex qualifies, the corner stays in the
    // middle, at the hinge.
    if (x > corner.x) corner.set(x, 0, pos[3 * vertex + 2])
  }
  return corner
}
