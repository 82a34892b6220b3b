/*
 * Reduces a bird's resting skin to the few vertices that can touch something: those that lie
 * farthest out in many directions. Vertices are first narrowed to those of certain bones, then
 * `addFarthest` collects the extremes in a set, and `supportPoints` copies their skinning data, or
 * the wings and preening spots take bare positions. Each result is cached by data object and key,
 * so the other arguments matter only in the call that measures, and callers share one result that
 * they must not change. Data without the needed arrays, bones or joints gives null.
 */
import { Euler, Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { recordCache } from '../record-cache.ts'

// What of a bird's skin touches the ground first, whichever way it lies: measured once for a built animal.

type BoneNumbers = Readonly<Record<string, number>>

/** Points of the resting skin, in the form that `SkinTransforms` moves. */
export interface SupportPoints {
  n: number
  /**
   * Three numbers for each point; `skinIndex` and `skinWeight` hold four slots for each, in the
   * same order.
   */
  pos: Float64Array
  skinIndex: Uint16Array
  skinWeight: Float32Array
  /** All bones that move them. */
  bones: readonly number[]
}

export interface BodySupport extends SupportPoints {
  /** Height of the belly at rest. */
  minY: number
}

/** One wing bone's skin, in the bone's own frame at rest. */
export interface WingSupport {
  bone: number
  points: readonly Vector3[]
  centre: Vector3
  /**
   * From `centre` to the farthest point; 0 for a bone without points.
   */
  radius: number
}

export interface HeadSupport extends SupportPoints {
  /** How far head and jaw move each point, 0 to 1. */
  headWeight: Float32Array
  /** Distance of the farthest point from the occiput. */
  radius: number
}

/** Where a preening bill reaches the breast. */
export interface PreenSpot {
  place: Vector3
  normal: Vector3
}

/** Evenly spread over a sphere. */
function sphereDirections(count: number): Vector3[] {
  const goldenAngle = Math.PI * (3 - Math.sqrt(5))
  return Array.from({ length: count }, (_, k) => {
    // Equal steps of height cut a sphere into bands of equal area, and half a step keeps clear of
    // the poles: a count of 4 gives 0.75, 0.25, -0.25 and -0.75.
    const y = 1 - (2 * k + 1) / count
    const r = Math.sqrt(1 - y * y)
    return new Vector3(r * Math.cos(k * goldenAngle), y, r * Math.sin(k * goldenAngle))
  })
}

/**
 * The fourth coat value tells whether a vertex shows; without a coat all do.
 */
const isHidden = ({ coat }: AnimalData, vertex: number) => coat !== undefined && coat[4 * vertex + 3] < 0.5

/** The visible vertices that each of these bones leads, if any with at least that weight. */
function verticesLedBy(data: AnimalData, bones: readonly (number | undefined)[], least = 0): number[][] {
  const groups: number[][] = bones.map(() => [])
  for (let vertex = 0; vertex < data.nV; vertex++) {
    // The bone in a vertex's first slot leads it. A bone missing from the index matches no vertex,
    // but its empty group keeps the order of `bones`.
    const group = groups[bones.indexOf(data.skinIndex[4 * vertex])]
    // Written as a negation so that a vertex without weights passes, since comparing undefined
    // gives false.
    if (group && !isHidden(data, vertex) && !(data.skinWeight?.[4 * vertex] < least)) group.push(vertex)
  }
  return groups
}

/** Adds the vertex that lies farthest in each direction. */
function addFarthest(
  found: Set<number>,
  vertices: readonly number[],
  points: ArrayLike<number>,
  directions: readonly Vector3[],
): void {
  for (const { x, y, z } of directions) {
    let farthest = -1
    let reach = -Infinity
    for (const vertex of vertices) {
      const along = points[3 * vertex] * x + points[3 * vertex + 1] * y + points[3 * vertex + 2] * z
      // On a tie the earlier vertex stays, and an empty list adds nothing.
      if (along <= reach) continue
      reach = along
      farthest = vertex
    }
    if (farthest >= 0) found.add(farthest)
  }
}

function supportPoints(data: AnimalData, vertices: ReadonlySet<number>): SupportPoints {
  // Points keep the order in which the set received them; `headSupport` lines up its weights by
  // the same order.
  const list = [...vertices]
  const gather = (from: ArrayLike<number>, size: number) =>
    list.flatMap((vertex) => Array.from({ length: size }, (_, at) => from[size * vertex + at]))
  const skinIndex = Uint16Array.from(gather(data.skinIndex, 4))
  const skinWeight = Float32Array.from(gather(data.skinWeight, 4))
  return {
    n: list.length,
    pos: Float64Array.from(gather(data.pos, 3)),
    skinIndex,
    skinWeight,
    bones: [...new Set(skinIndex.filter((_, slot) => skinWeight[slot] > 0))],
  }
}

export const bodySupport = (data: AnimalData, index: BoneNumbers): BodySupport | null =>
  recordCache(data, 'bird-body', () => {
    const { pos, skinIndex, skinWeight } = data
    if (!pos || !skinIndex || !skinWeight || !('pelvis' in index && 'chest' in index)) return null
    const groups = verticesLedBy(data, [index.pelvis, index.chest, index.femurL, index.femurR])
    // Leaves out what faces up, but keeps directions a little above level, so that the flanks
    // count when the bird lies on its side.
    const downward = sphereDirections(256).filter(({ y }) => y < 0.4)
    const found = new Set<number>()
    // Searched bone by bone, so that a thigh gives its own points even where the belly reaches
    // farther.
    for (const vertices of groups) addFarthest(found, vertices, pos, downward)
    if (!found.size) return null
    let minY = Infinity
    // Only pelvis and chest make the belly; the thighs don't count.
    for (const vertex of [...groups[0], ...groups[1]]) minY = Math.min(minY, pos[3 * vertex + 1])
    return { ...supportPoints(data, found), minY }
  })

const WING_BONES = ['humerus', 'ulna', 'hand']

export const wingSupport = (data: AnimalData, { index, inverses }: AnimalSkeleton): WingSupport[][] | null =>
  recordCache(data, 'bird-wings', () => {
    const { pos, skinIndex } = data
    // Sets the order of the result: left then right, and in each wing humerus, ulna, hand. One
    // missing bone gives null for both wings.
    const sides = ['L', 'R'].map((side) => WING_BONES.map((bone) => index[bone + side]))
    if (!pos || !skinIndex || sides.flat().includes(undefined!)) return null
    const directions = sphereDirections(40)
    return sides.map((bones) =>
      verticesLedBy(data, bones, 0.5).map((vertices, at) => {
        const found = new Set<number>()
        addFarthest(found, vertices, pos, directions)
        return wingSupportOf(
          bones[at],
          [...found].map((vertex) => vertexAt(pos, vertex)),
          inverses[bones[at]],
        )
      }),
    )
  })

function wingSupportOf(bone: number, points: Vector3[], inverse: Matrix4): WingSupport {
  const low = new Vector3(Infinity, Infinity, Infinity)
  const high = new Vector3(-Infinity, -Infinity, -Infinity)
  for (const point of points) {
    // Changes the points in place, which is fine only because the caller has made them for this
    // call.
    point.applyMatrix4(inverse)
    low.min(point)
    high.max(point)
  }
  // The middle of the bounding box, not the mean, so crowded vertices don't pull it. `low` itself
  // becomes the centre.
  const centre = points.length ? low.lerp(high, 0.5) : new Vector3()
  return { bone, points, centre, radius: Math.max(0, ...points.map((point) => point.distanceTo(centre))) }
}

const vertexAt = (points: ArrayLike<number>, vertex: number) =>
  new Vector3(points[3 * vertex], points[3 * vertex + 1], points[3 * vertex + 2])

/** Ways to hold the head, as pitch, yaw and roll: each turns another side of it downward. */
const HEAD_POSES = [
  [0, 0, 0],
  [0.7, 0, 0],
  [1.4, 0, 0],
  [-0.7, 0, 0],
  [0.7, 0, 0.9],
  [0.7, 0, -0.9],
  [0.5, 0.9, 0],
  [0.5, -0.9, 0],
]

export const headSupport = (data: AnimalData, index: BoneNumbers): HeadSupport | null =>
  recordCache(data, 'bird-head', () => {
    const { pos, skinIndex, skinWeight, joints } = data
    if (!pos || !skinIndex || !skinWeight || !('head' in index) || !joints.occiput) return null
    const occiput = new Vector3(...joints.occiput)
    const weights = new Map<number, number>()
    for (let vertex = 0; vertex < data.nV; vertex++) {
      if (isHidden(data, vertex)) continue
      let weight = 0
      for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
        if (skinIndex[slot] === index.head || skinIndex[slot] === index.jaw) weight += skinWeight[slot]
      }
      // Takes in the upper neck too, where the head has a share of at least 0.3 in the skin.
      if (weight >= 0.3) weights.set(vertex, weight)
    }
    const found = new Set<number>()
    const candidates = [...weights.keys()]
    const directions = sphereDirections(64)
    // Indexed like `pos` and overwritten for each pose; vertices that are no candidates stay 0 and
    // are never read.
    const moved = new Float64Array(3 * data.nV)
    const turn = new Quaternion()
    const still = new Quaternion()
    const point = new Vector3()
    for (const [pitch, yaw, roll] of HEAD_POSES) {
      turn.setFromEuler(new Euler(pitch, yaw, roll, 'YXZ'))
      // Each vertex turns by its share of the pose, blended from no turn at all: a pitch of 1.4
      // moves a vertex of weight 0.5 by 0.7 radians. The blend has to be normalized before it is a
      // rotation again.
      for (const [vertex, weight] of weights) {
        // A blend of two turns about the occiput is one too.
        const part = still.set(
          turn.x * weight,
          turn.y * weight,
          turn.z * weight,
          turn.w * weight + 1 - weight,
        )
        point.copy(vertexAt(pos, vertex)).sub(occiput).applyQuaternion(part.normalize()).add(occiput)
        point.toArray(moved, 3 * vertex)
      }
      addFarthest(found, candidates, moved, directions)
    }
    if (!found.size) return null
    // The poses only choose the vertices; what is stored are their places at rest.
    const points = supportPoints(data, found)
    // Head and jaw are listed even if no chosen point has weight on them.
    const own = [index.head, index.jaw].filter((bone) => bone !== undefined)
    return {
      ...points,
      bones: [...new Set([...points.bones, ...own])],
      headWeight: Float32Array.from([...found].map((vertex) => weights.get(vertex)!)),
      radius: Math.max(...[...found].map((vertex) => vertexAt(pos, vertex).distanceTo(occiput))),
    }
  })

/** On the left and on the right, within `reach` of the neck's base. */
export const preenSpots = (data: AnimalData, index: BoneNumbers, reach: number): PreenSpot[] | null =>
  recordCache(data, 'bird-preen', () => {
    const { pos, nrm, skinIndex, joints } = data
    if (!pos || !nrm || !skinIndex || !('chest' in index) || !joints.neckBase || !joints.synsacrum)
      return null
    const neckBase = new Vector3(...joints.neckBase)
    // Measured in a straight line from the neck's base, over skin that the chest leads with at
    // least half the weight.
    const inReach = verticesLedBy(data, [index.chest], 0.5)[0].filter(
      (vertex) => vertexAt(pos, vertex).distanceTo(neckBase) <= reach,
    )
    if (!inReach.length) return null
    return [1, -1].map((side) => {
      const found = new Set<number>()
      // Outward and forward, slightly down: the farthest vertex that way is the spot for this
      // side.
      addFarthest(found, inReach, pos, [new Vector3(0.8 * side, -0.15, 0.58)])
      // The set holds exactly one vertex here, as there was one direction and `inReach` isn't
      // empty.
      const [vertex] = found
      return { place: vertexAt(pos, vertex), normal: vertexAt(nrm, vertex) }
    })
  })
