import { MathUtils, Ray, Vector3, type Vector3Like } from 'three'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { ROBOT_CROUCH_DROP } from '../../robot/motion.ts'
import type { PlayroomMap } from './playroom/playroom.ts'

const POT_AIM_COS = Math.cos(MathUtils.degToRad(11))
const NEAREST_TARGET = 0.3

/** Somebody's feet, and how far they crouch. */
export interface Stance {
  feet: Vector3Like
  crouch: number
}

const ray = new Ray()
const point = new Vector3()
const scratch = new Vector3()

/** Turns `ray` to a `point` above the feet, and gives the distance. */
function lookAt(eye: Vector3Like, feet: Vector3Like, height: number): number {
  point.copy(feet).y += height
  ray.origin.copy(eye)
  ray.lookAt(point)
  return point.distanceTo(eye)
}

function sees({ solids, cover }: PlayroomMap, eye: Vector3, feet: Vector3Like, height: number): boolean {
  const distance = lookAt(eye, feet, height)
  if (distance < 0.01) return true
  if (solids.clip(eye, ray.direction, distance) < distance - 0.25) return false
  return !cover.some((bush) => {
    // Who sits in a bush looks out of it.
    if (bush.containsPoint(eye)) return false
    const along = scratch.subVectors(bush.center, eye).dot(ray.direction)
    return bush.containsPoint(point) || (along > 0 && along < distance && ray.intersectsSphere(bush))
  })
}

/** Whether head or chest can be seen. */
export const inSight = (map: PlayroomMap, eye: Vector3, { feet, crouch }: Stance): boolean =>
  sees(map, eye, feet, 1.38 - 0.35 * crouch) || sees(map, eye, feet, 0.85 - ROBOT_CROUCH_DROP * crouch)

/** The one nearest to the middle of the view, of those in range and behind no wall. */
export function findTarget<T extends Stance>(
  { solids }: PlayroomMap,
  { origin, direction }: Ray,
  others: Iterable<T>,
): T | null {
  let best: T | null = null
  let bestCos = POT_AIM_COS
  for (const other of others) {
    const distance = lookAt(origin, other.feet, 1 - ROBOT_CROUCH_DROP * other.crouch)
    const cos = direction.dot(ray.direction)
    if (distance > PARTY_RULES.POT_RANGE || distance < NEAREST_TARGET || cos < bestCos) continue
    if (solids.clip(origin, ray.direction, distance) < distance - 0.6) continue
    best = other
    bestCos = cos
  }
  return best
}
