import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { DEG } from '../../scalar.ts'
import { AXIS_X, AXIS_Z } from '../scratch.ts'
import { eachSkinVertex, FarthestPoints } from '../skin-extent.ts'

// How far the skin reaches beyond the skeleton at rest, in metres. A bare skeleton gives null or 0.

const TRUNK = ['pelvis', 'spine1', 'spine2', 'spine3', 'chest']
/** Directions below each section of the trunk, 15° apart, from the animal's right through straight down to its left. */
export const TRUNK_DIRECTIONS = 13

/** For each section its extent in those directions from its middle; −infinity where it has no skin. */
export function torsoSectionProfile(
  data: AnimalData,
  places: readonly number[],
  sections: readonly { y: number }[],
): number[][] | null {
  if (!data.pos || !data.skinIndex || !data.skinWeight) return null
  const angles = Array.from({ length: TRUNK_DIRECTIONS }, (_, at) => (at / 12 - 0.5) * Math.PI)
  const sines = angles.map(Math.sin)
  const cosines = angles.map(Math.cos)
  const profile = sections.map(() => angles.map(() => -Infinity))
  eachSkinVertex(data, TRUNK, 0.5, (x, y, z) => {
    let section = 0
    for (let other = 1; other < places.length; other++) {
      if (Math.abs(z - places[other]) < Math.abs(z - places[section])) section = other
    }
    const extent = profile[section]
    const above = y - sections[section].y
    for (let at = 0; at < TRUNK_DIRECTIONS; at++) {
      extent[at] = Math.max(extent[at], x * sines[at] - above * cosines[at])
    }
  })
  return profile
}

/** The points that bound an ear's upper part, from its base. */
export function earHullPoints(
  data: AnimalData,
  bone: string,
  base: Vector3,
  tip: Vector3,
): { pts: Vector3[] | null; reach: number } {
  const axis = tip.clone().sub(base)
  const length = axis.length()
  if (length < 1e-9) return { pts: null, reach: 0 }
  axis.divideScalar(length)
  const across = AXIS_X.clone().projectOnPlane(axis)
  if (across.lengthSq() < 1e-6) across.copy(AXIS_Z).projectOnPlane(axis)
  across.normalize()
  const third = axis.clone().cross(across)
  const around = (angle: number) =>
    across.clone().multiplyScalar(Math.cos(angle)).addScaledVector(third, Math.sin(angle))
  const hull = new FarthestPoints([
    axis,
    ...Array.from({ length: 8 }, (_, at) => around((at * Math.PI) / 4)),
    ...Array.from({ length: 4 }, (_, at) =>
      around((at * Math.PI) / 2)
        .add(axis)
        .normalize(),
    ),
  ])
  eachSkinVertex(data, [bone], 0.5, (px, py, pz) => {
    const x = px - base.x
    const y = py - base.y
    const z = pz - base.z
    if (x * axis.x + y * axis.y + z * axis.z >= 0.3 * length) hull.add(x, y, z)
  })
  const pts = hull.all()
  return { pts, reach: farthest(pts) }
}

/** How thick a limb is around its bone, between two shares of the way from joint `a` to joint `b`. */
export function boneRadius(
  data: AnimalData,
  bone: string,
  a: Vector3 | undefined,
  b: Vector3 | undefined,
  from: number,
  to: number,
): number {
  if (!a || !b) return 0
  const along = b.clone().sub(a)
  const lengthSq = along.lengthSq()
  if (lengthSq < 1e-12) return 0
  let radiusSq = 0
  eachSkinVertex(data, [bone], 0.5, (px, py, pz) => {
    const x = px - a.x
    const y = py - a.y
    const z = pz - a.z
    const t = (x * along.x + y * along.y + z * along.z) / lengthSq
    if (t < from || t > to) return
    const aside = (x - t * along.x) ** 2 + (y - t * along.y) ** 2 + (z - t * along.z) ** 2
    radiusSq = Math.max(radiusSq, aside)
  })
  return Math.sqrt(radiusSq)
}

/** A bone's lowest skin, from `origin`. */
export function lowestBonePoint(data: AnimalData, bone: string, origin: Vector3): Vector3 | null {
  const lowest = new FarthestPoints([new Vector3(0, -1, 0)])
  eachSkinVertex(data, [bone], 0.9, (x, y, z) => lowest.add(x, y, z), true)
  return lowest.points[0]?.sub(origin) ?? null
}

/** The head's skin 60° and 90° from straight down, on the left and on the right, from `origin`. */
export function headSideProfile(data: AnimalData, origin: Vector3): Vector3[][] | null {
  const directions = [1, -1].flatMap((side) =>
    [60, 90].map((angle) => new Vector3(side * Math.sin(angle * DEG), -Math.cos(angle * DEG), 0)),
  )
  const sides = new FarthestPoints(directions)
  eachSkinVertex(data, ['head', 'jaw'], 0.5, (x, y, z) => sides.add(x - origin.x, y - origin.y, z - origin.z))
  const points = sides.all()
  return points && [points.slice(0, 2), points.slice(2)]
}

export const farthest = (points: readonly Vector3[] | null): number =>
  (points ?? []).reduce((most, point) => Math.max(most, point.length()), 0)
