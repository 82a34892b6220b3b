import { Matrix4, Vector3 } from 'three'
import type { AnimalData } from '../animal-data.ts'
import { clamp } from '../scalar.ts'
import { angleDelta } from './easing.ts'
import type { AnimalSkeleton } from '../render/skeleton.ts'
import type { AttachmentPoint, Emit, HeightAt, MotionInput, MotionState, WaterAt } from './engine.ts'

type Point = { readonly x: number; readonly y: number; readonly z: number }

export const forward = (heading: number, out: Vector3): Vector3 =>
  out.set(Math.sin(heading), 0, Math.cos(heading))

export const left = (heading: number, out: Vector3): Vector3 =>
  out.set(Math.cos(heading), 0, -Math.sin(heading))

/** The point `x` to the left of `origin`, `y` above and `z` ahead of it. */
export function bodyToWorld(
  x: number,
  y: number,
  z: number,
  heading: number,
  origin: Point,
  out: Vector3,
): Vector3 {
  const sin = Math.sin(heading)
  const cos = Math.cos(heading)
  return out.set(origin.x + x * cos + z * sin, origin.y + y, origin.z - x * sin + z * cos)
}

/** How far a point lies to the left and ahead of `origin`. Its height stays that in the world. */
export function worldToBody(point: Point, heading: number, origin: Point, out: Vector3): Vector3 {
  const sin = Math.sin(heading)
  const cos = Math.cos(heading)
  const dx = point.x - origin.x
  const dz = point.z - origin.z
  return out.set(dx * cos - dz * sin, point.y, dx * sin + dz * cos)
}

/** The host's ground, at 0 where the host gives no sound height. */
export function soundGround(ground: HeightAt | null | undefined): HeightAt {
  if (!ground) return () => 0
  return (x, z) => {
    const height = ground(x, z)
    return Number.isFinite(height) ? height : 0
  }
}

/** The host's water: null where there is none. */
export function soundWater(water: WaterAt | null | undefined): (x: number, z: number) => number | null {
  if (typeof water !== 'function') return () => null
  return (x, z) => {
    const height = water(x, z)
    return Number.isFinite(height) ? height! : null
  }
}

/** The ground's normal, from its heights `step` metres apart. */
export function groundNormal(height: HeightAt, x: number, z: number, step: number, out: Vector3): Vector3 {
  const here = height(x, z)
  return out.set(here - height(x + step, z), step, here - height(x, z + step)).normalize()
}

/** A frame that stalled or never was moves the animal a little, never far. */
export const soundStep = (dt: number): number =>
  Number.isFinite(dt) && dt > 1e-4 ? Math.min(dt, 1 / 20) : 1e-4

export const lodLevel = (level: number): number => clamp(Math.trunc(level) || 0, 0, 2)

export const newInput = (heading: number, targetSpeed: number): MotionInput => ({
  speed: 0,
  heading,
  climb: 0,
  look: null,
  follow: null,
  target: null,
  targetSpeed,
  crouch: 0,
  gait: null,
})

/** Of an animal that stands. Both vectors are the engine's own. */
export const newState = (position: Vector3, velocity: Vector3, heading: number): MotionState => ({
  position,
  velocity,
  heading,
  speed: 0,
  gait: 'stand',
  grounded: true,
  action: null,
  posture: 'stand',
  dead: false,
  eyelid: 0,
  lookTarget: null,
  stats: { gait: 'stand', freq: 0, duty: 1 },
  legs: [],
})

interface Steering {
  readonly input: MotionInput
  readonly heading: number
  wantSpeed: number
  wantHeading: number
}

/** The speed and heading that the caller asks for, where they are numbers. */
export function readWishes(engine: Steering, maxSpeed: number): void {
  const { input, heading } = engine
  engine.wantSpeed = clamp(input.speed || 0, 0, maxSpeed)
  engine.wantHeading = Number.isFinite(input.heading) ? input.heading : heading
}

const way = { distance: 0, aside: 0 }

/**
 * Heads for the input's target, and tells how far off it is and how far to the side. Null once it is nearer than
 * `near`: there the way ends.
 */
export function seekTarget(
  engine: Steering & { readonly pos: Point; readonly emit: Emit },
  near: number,
): Readonly<typeof way> | null {
  const { input, pos, heading } = engine
  const dx = input.target!.x - pos.x
  const dz = input.target!.z - pos.z
  way.distance = Math.hypot(dx, dz)
  if (way.distance < near) {
    engine.wantSpeed = 0
    arrive(engine)
    return null
  }
  engine.wantHeading = input.heading = Math.atan2(dx, dz)
  way.aside = Math.abs(angleDelta(heading, input.heading))
  return way
}

/** Ends the way to the input's target. */
export function arrive({ input, emit }: { input: MotionInput; emit: Emit }): void {
  input.target = null
  input.speed = 0
  emit('arrive', {})
}

/**
 * The speed up to which an animal that turns by `turnRate` per second still reaches a point `distance` away and
 * `angle` off its heading. Any faster, and it circles the point for ever.
 */
export const speedToReach = (distance: number, angle: number, turnRate: number): number =>
  (0.55 * turnRate * distance) / (2 * Math.sin(clamp(Math.abs(angle), 1e-3, Math.PI / 2)))

/** A point of the resting body, carried by a bone; null when the animal lacks the bone. */
function attachmentPoint(
  { index, inverses }: AnimalSkeleton,
  bone: string,
  point: Point,
): AttachmentPoint | null {
  const inverse = inverses[index[bone]]
  if (!inverse) return null
  const local = new Matrix4().makeTranslation(point.x, point.y, point.z).premultiply(inverse)
  return { bone, local }
}

/** The same for several, without those whose bone the animal lacks. */
export function attachmentPoints(
  skeleton: AnimalSkeleton,
  places: readonly (readonly [name: string, bone: string, point: Point])[],
): Record<string, AttachmentPoint> {
  const points: Record<string, AttachmentPoint> = {}
  for (const [name, bone, place] of places) {
    const point = attachmentPoint(skeleton, bone, place)
    if (point) points[name] = point
  }
  return points
}

/** The middle of an animal's eyes, or another place when it has none. */
export function betweenEyes(eyes: AnimalData['eyes'], otherwise: Vector3): Vector3 {
  if (!eyes.length) return otherwise
  const middle = new Vector3()
  for (const { c } of eyes) middle.add(new Vector3(...c).divideScalar(eyes.length))
  return middle
}

/** What turning toward something needs of an engine. */
interface Turning {
  readonly pos: Point
  readonly heading: number
  readonly input: MotionInput
  wantHeading: number
  /** The bearing toward which the body turns. */
  turnTo: number | null
}

/**
 * A standing animal turns its body once what it looks at is more than `reach` aside, out of its head's reach,
 * and is done within `enough`.
 */
export function turnToLook(engine: Turning, reach: number, enough: number): void {
  const { input, pos, heading } = engine
  if (!input.look) {
    engine.turnTo = null
    return
  }
  const bearing = Math.atan2(input.look.x - pos.x, input.look.z - pos.z)
  const aside = Math.abs(angleDelta(heading, bearing))
  if (aside > reach) engine.turnTo = bearing
  else if (aside < enough) engine.turnTo = null
  if (engine.turnTo !== null) engine.wantHeading = input.heading = engine.turnTo
}
