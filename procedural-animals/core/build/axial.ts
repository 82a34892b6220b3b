import type { AxialChain, RigRecord } from '../rig/rig.ts'
import { clamp, lerp, smoothstep } from '../scalar.ts'
import { vLength, vSub } from '../vec.ts'

/** Where a point lies along the chain from head to tail. */
export interface AxialPlace {
  /** The nearest segment, and the place on it from 0 to 1. */
  segment: number
  t: number
  /** Metres from the chain's head end. Near a bend it glides between the segments. */
  s: number
  /** Metres below the chain. */
  below: number
}

/** How far along the chain each of its joints lies. */
export function axialArcLengths({ points }: AxialChain): number[] {
  const lengths = [0]
  for (let i = 1; i < points.length; i++) {
    lengths.push(lengths[i - 1] + vLength(vSub(points[i], points[i - 1])))
  }
  return lengths
}

/** The result is written anew at each call. */
export function axialProjector({ AXIAL, unit }: RigRecord): (x: number, y: number, z: number) => AxialPlace {
  const { points } = AXIAL!
  const lengths = axialArcLengths(AXIAL!)
  const softness = 0.018 * unit
  const segments = points.slice(1).map((to, i) => {
    const [ex, ey, ez] = vSub(to, points[i])
    const [x, y, z] = points[i]
    return { x, y, z, ex, ey, ez, length2: ex * ex + ey * ey + ez * ez }
  })
  const distances = new Float64Array(segments.length)
  const places = new Float64Array(segments.length)
  const found: AxialPlace = { segment: 0, t: 0, s: 0, below: 0 }

  return (x, y, z) => {
    let nearest = 0
    for (let i = 0; i < segments.length; i++) {
      const { ex, ey, ez, length2 } = segments[i]
      const dx = x - segments[i].x
      const dy = y - segments[i].y
      const dz = z - segments[i].z
      const t = clamp((dx * ex + dy * ey + dz * ez) / length2, 0, 1)
      places[i] = t
      distances[i] = Math.sqrt((dx - ex * t) ** 2 + (dy - ey * t) ** 2 + (dz - ez * t) ** 2)
      if (distances[i] < distances[nearest]) nearest = i
    }
    let sum = 0
    let weights = 0
    for (let i = 0; i < segments.length; i++) {
      const weight = Math.exp((distances[nearest] - distances[i]) / softness)
      if (weight < 1e-4) continue
      sum += weight * lerp(lengths[i], lengths[i + 1], places[i])
      weights += weight
    }
    const { y: fromY, z: fromZ, ey, ez } = segments[nearest]
    const t = places[nearest]
    const offY = y - fromY - ey * t
    const offZ = z - fromZ - ez * t
    found.segment = nearest
    found.t = t
    found.s = sum / weights
    found.below = Math.max(0, (offY * ez - offZ * ey) / (Math.sqrt(ey * ey + ez * ez) || 1))
    return found
  }
}

/** Adds `share` to the bones that move the skin at a place along the chain. */
export type AxialWeights = (s: number, below: number, share: number, row: Float64Array) => void

/** The row has a number for each bone of the rig. */
export function axialWeights({ AXIAL, BONE, unit }: RigRecord): AxialWeights {
  const { bones, blend, cascade } = AXIAL!
  const lengths = axialArcLengths(AXIAL!)
  const count = bones.length
  const numbers = bones.map((name) => BONE[name].index)
  const reach = cascadeReach(cascade, count, unit)
  const handovers = lengths.map((at, joint) => {
    if (blend[joint]) {
      const [from, to, widen = 0] = blend[joint]
      return { from: at + from * unit, to: at + to * unit, widen }
    }
    const half = Math.min(0.4 * (at - lengths[joint - 1]), 0.4 * (lengths[joint + 1] - at), 0.07 * unit)
    return { from: at - half, to: at + half, widen: 0 }
  })

  /** How far the bone before a joint has handed over to the one behind it. */
  const handover = (joint: number, s: number, below: number) => {
    const { from, to, widen } = handovers[joint]
    return smoothstep(from - widen * below, to + widen * below, s)
  }

  /** The share that passes a joint, seen from a place on the segment `on`. */
  function passing(joint: number, on: number, s: number, below: number): number {
    if (joint === on || joint === on + 1) return handover(joint, s, below)
    const far = reach[joint]
    if (joint < on) {
      if (joint < on - 1 || !far) return 1
      const fading = 1 - smoothstep(lengths[on], Math.min(lengths[on + 1], lengths[on] + far), s)
      return 1 - (1 - handover(joint, s, below)) * fading
    }
    if (joint > on + 2 || !far) return 0
    const begins = Math.max(lengths[on], lengths[on + 1] - far)
    return handover(joint, s, below) * smoothstep(begins, lengths[on + 1], s)
  }

  return (s, below, share, row) => {
    let on = 0
    while (on < count - 1 && s > lengths[on + 1]) on++
    let left = share
    for (let bone = Math.max(0, on - 2); bone < count && left > 1e-6 * share; bone++) {
      const passed = bone < count - 1 ? left * passing(bone + 1, on, s, below) : 0
      row[numbers[bone]] += left - passed
      left = passed
    }
  }
}

/** How far in metres each joint's handover reaches into the bones beyond its neighbours. */
function cascadeReach(cascade: AxialChain['cascade'], count: number, unit: number): number[] {
  const joints = Array.from({ length: count + 1 }, (_, joint) => joint)
  if (typeof cascade === 'boolean') return joints.map(() => (cascade ? Infinity : 0))
  if (isList(cascade)) return joints.map((joint) => (cascade.includes(joint) ? Infinity : 0))
  return joints.map((joint) => (cascade[joint] ?? 0) * unit)
}

const isList = (cascade: object): cascade is readonly number[] => Array.isArray(cascade)
