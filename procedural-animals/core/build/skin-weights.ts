import { smoothVertexValues } from '../coat-kit.ts'
import type { RigRecord } from '../rig/rig.ts'
import { smoothstep } from '../scalar.ts'
import { axialArcLengths, axialProjector, axialWeights } from './axial.ts'
import { limbMembership } from './limb-skin.ts'
import { measureShapes, type NearShapes, type SkinnedMesh } from './near-shapes.ts'

/** Which bones move each vertex, and how they were found. */
export interface SkinWeights {
  /** Four bones for each vertex, the strongest first. */
  skinIndex: Uint16Array
  /** Their shares, summing to 1; an unused slot holds bone 0 with 0. */
  skinWeight: Float32Array
  /** The strongest bone of each vertex. */
  dominant: Uint16Array
  /** How far along the axial chain each vertex lies, in metres from its head end. */
  axialS: Float32Array
  /** For each vertex the nearest segment of that chain, and the place on it from 0 to 1. */
  segT: Float32Array
  /** The vertices that share a triangle with each vertex. */
  neighbors: number[][]
  /** How fully each vertex belongs to a limb, from 0 to 1 … */
  limbMember: Float32Array
  /** … and the limb's number, −1 for none. */
  limbWhich: Int8Array
  /** How far along the chain each of its joints lies. */
  axialLengths: number[]
}

export function computeSkinWeights(mesh: SkinnedMesh, rig: RigRecord): SkinWeights {
  const neighbors = vertexNeighbors(mesh.index, mesh.nV)
  const near = measureShapes(mesh, rig)
  const axis = measureAxis(mesh, rig, neighbors, near)
  const members = Object.values(rig.LIMBS).map((limb) => limbMembership(mesh, rig, neighbors, near, limb))
  let bound = bindVertices(mesh, rig, near, axis, members)
  const keepsOwn = keepers(mesh, rig, neighbors)
  for (let pass = 0; pass < 3; pass++) bound = smoothBindings(bound, neighbors, keepsOwn, rig.BONES.length)
  const { axialS, segT, axialLengths } = axis
  return {
    ...strongestFour(bound),
    axialS,
    segT,
    axialLengths,
    ...largestMember(members, mesh.nV),
    neighbors,
  }
}

export function vertexNeighbors(index: ArrayLike<number>, nV: number): number[][] {
  const neighbors = Array.from({ length: nV }, (): number[] => [])
  for (let at = 0; at < index.length; at++) {
    const around = neighbors[index[at]]
    const first = at - (at % 3)
    for (let corner = first; corner < first + 3; corner++) {
      if (corner !== at && !around.includes(index[corner])) around.push(index[corner])
    }
  }
  return neighbors
}

/** Where each vertex lies along the chain from head to tail. */
interface Axis extends Pick<SkinWeights, 'axialS' | 'segT' | 'axialLengths'> {
  /** Metres below the chain. */
  below: Float32Array
}

function measureAxis(
  { pos, nV, rigidBone, fade }: SkinnedMesh,
  rig: RigRecord,
  neighbors: number[][],
  near: NearShapes,
): Axis {
  const axialS = new Float32Array(nV)
  const segT = new Float32Array(2 * nV)
  const below = new Float32Array(nV)
  const project = axialProjector(rig)
  for (let vertex = 0; vertex < nV; vertex++) {
    const place = project(pos[3 * vertex], pos[3 * vertex + 1], pos[3 * vertex + 2])
    axialS[vertex] = place.s
    segT[2 * vertex] = place.segment
    segT[2 * vertex + 1] = place.t
    below[vertex] = place.below
  }
  // Where two meshes overlap they must move alike, however coarse each of them is.
  smoothVertexValues(axialS, neighbors, 24, (vertex) => rigidBone[vertex] >= 0 || fade[vertex] < 1)

  const { bones, bodyTail = 1 } = rig.AXIAL!
  const axialLengths = axialArcLengths(rig.AXIAL!)
  const tail = bones.indexOf('tail0')
  if (tail >= 0) {
    // Otherwise a swinging tail would pull the hindquarters along.
    const bodyEnd = axialLengths[tail + bodyTail]
    for (let vertex = 0; vertex < nV; vertex++) {
      if (!near.onTail(vertex)) axialS[vertex] = Math.min(axialS[vertex], bodyEnd)
    }
  }
  return { axialS, segT, below, axialLengths }
}

/** Bones that a vertex may be bound to while its weights are worked out. */
const SLOTS = 8

interface Bindings {
  /** How many slots of each vertex are in use. */
  counts: Uint8Array
  bones: Uint16Array
  shares: Float32Array
}

const emptyBindings = (nV: number): Bindings => ({
  counts: new Uint8Array(nV),
  bones: new Uint16Array(SLOTS * nV),
  shares: new Float32Array(SLOTS * nV),
})

/** Shares each vertex among rigid region, limbs, appendages and axis, in this order. */
function bindVertices(
  { nV, rigidBone }: SkinnedMesh,
  rig: RigRecord,
  near: NearShapes,
  { axialS, below }: Axis,
  members: readonly Float32Array[],
): Bindings {
  const bound = emptyBindings(nV)
  const row = new Float64Array(rig.BONES.length)
  const onAxis = axialWeights(rig)
  const limbs = Object.values(rig.LIMBS).map(({ field, proximal }) => ({
    top: rig.BONE[field.top].index,
    proximal: proximal.map((name) => rig.BONE[name].index),
  }))
  const appendages = rig.appendages.map(({ bone, blend: [from, to] = [-0.003, 0.005] }, number) => ({
    bone: rig.BONE[bone].index,
    group: 1 + limbs.length + number,
    from: from * rig.unit,
    to: to * rig.unit,
  }))

  /** Deep in a limb the nearest bones rule; toward the body the skin slides onto the bones next to it. */
  function shareLimb(limb: number, vertex: number, share: number, depth: number): void {
    const { top, proximal } = limbs[limb]
    const place = near.limbs[limb][vertex]
    if (!place) {
      row[top] += share
      return
    }
    let nextToBody = 0
    place.bones.forEach((bone, at) => {
      if (proximal.includes(bone)) nextToBody += place.shares[at]
    })
    const slides = nextToBody > 1e-6
    place.bones.forEach((bone, at) => {
      row[bone] += share * depth * place.shares[at]
      if (slides && proximal.includes(bone))
        row[bone] += (share * (1 - depth) * place.shares[at]) / nextToBody
    })
    if (!slides) row[top] += share * (1 - depth)
  }

  for (let vertex = 0; vertex < nV; vertex++) {
    row.fill(0)
    let left = 1
    if (rigidBone[vertex] >= 0) {
      row[rigidBone[vertex]] = 1
      left = 0
    }
    members.forEach((member, limb) => {
      const share = member[vertex] * left
      if (share <= 1e-4) return
      shareLimb(limb, vertex, share, member[vertex] ** 4)
      left -= share
    })
    for (const { bone, group, from, to } of appendages) {
      const distance = near.toGroup(vertex, group)
      if (distance === Infinity) continue
      let toOthers = near.toGroup(vertex, 0)
      for (const other of appendages) {
        if (other.group !== group) toOthers = Math.min(toOthers, near.toGroup(vertex, other.group))
      }
      const share = smoothstep(from, to, toOthers - distance) * left
      if (share <= 1e-4) continue
      row[bone] += share
      left -= share
    }
    if (left > 1e-5) onAxis(axialS[vertex], below[vertex], left, row)
    for (let bone = 0; bone < row.length && bound.counts[vertex] < SLOTS; bone++) {
      if (row[bone] > 1e-4) bind(bound, vertex, bone, row[bone])
    }
  }
  return bound
}

function bind({ counts, bones, shares }: Bindings, vertex: number, bone: number, share: number): void {
  const slot = SLOTS * vertex + counts[vertex]++
  bones[slot] = bone
  shares[slot] = share
}

/** Whose bindings smoothing leaves alone: a foot's would blur its toes, and overlapping meshes would part. */
function keepers(
  { rigidBone, fade }: SkinnedMesh,
  { BONES, LIMBS }: RigRecord,
  neighbors: readonly number[][],
) {
  const limbs = Object.values(LIMBS)
  const ofFoot = BONES.map(({ name }) => limbs.some(({ distal }) => distal.includes(name)))
  const ofLimb = BONES.map(({ name }) => limbs.some(({ bones }) => bones.includes(name)))
  return ({ bones, counts }: Bindings, vertex: number) => {
    const first = bones[SLOTS * vertex]
    return (
      !neighbors[vertex].length ||
      rigidBone[vertex] >= 0 ||
      (counts[vertex] > 0 && (ofFoot[first] || (fade[vertex] < 1 && !ofLimb[first])))
    )
  }
}

/** Takes half of each vertex' bindings from its neighbours, and sorts them by strength. */
function smoothBindings(
  before: Bindings,
  neighbors: readonly number[][],
  keepsOwn: (bound: Bindings, vertex: number) => boolean,
  boneCount: number,
): Bindings {
  const after = emptyBindings(neighbors.length)
  const row = new Float64Array(boneCount)
  const met: number[] = []
  const add = (from: number, factor: number) => {
    for (let slot = SLOTS * from; slot < SLOTS * from + before.counts[from]; slot++) {
      const bone = before.bones[slot]
      if (!row[bone]) met.push(bone)
      row[bone] += factor * before.shares[slot]
    }
  }
  for (let vertex = 0; vertex < neighbors.length; vertex++) {
    const around = neighbors[vertex]
    if (keepsOwn(before, vertex)) {
      add(vertex, 1)
    } else {
      add(vertex, 0.5)
      for (const other of around) add(other, 0.5 / around.length)
    }
    met.sort((a, b) => row[b] - row[a])
    for (let at = 0; at < Math.min(met.length, SLOTS); at++) bind(after, vertex, met[at], row[met[at]])
    for (const bone of met) row[bone] = 0
    met.length = 0
  }
  return after
}

function strongestFour({ counts, bones, shares }: Bindings) {
  const nV = counts.length
  const skinIndex = new Uint16Array(4 * nV)
  const skinWeight = new Float32Array(4 * nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const used = Math.min(4, counts[vertex])
    let sum = 0
    for (let slot = 0; slot < used; slot++) sum += shares[SLOTS * vertex + slot]
    for (let slot = 0; slot < used; slot++) {
      skinIndex[4 * vertex + slot] = bones[SLOTS * vertex + slot]
      skinWeight[4 * vertex + slot] = shares[SLOTS * vertex + slot] / (sum || 1)
    }
  }
  return { skinIndex, skinWeight, dominant: Uint16Array.from(counts, (_, vertex) => bones[SLOTS * vertex]) }
}

function largestMember(members: readonly Float32Array[], nV: number) {
  const limbMember = new Float32Array(nV)
  const limbWhich = new Int8Array(nV).fill(-1)
  members.forEach((member, limb) =>
    member.forEach((share, vertex) => {
      if (share <= limbMember[vertex]) return
      limbMember[vertex] = share
      limbWhich[vertex] = limb
    }),
  )
  return { limbMember, limbWhich }
}
