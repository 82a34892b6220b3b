import { between, distance, roundPoint, type Point } from './geometry.ts'

// The bank square and the pet's home walk too, so this file must import no map.

/** In map units a second. */
export const WALK_SPEED = 80

/** The `run` of a walker that runs in its boots. */
export const RUN_FACTOR = 1.6

/** The distance between the points at which a line is tested for floor. */
export const FLOOR_STEP = 2

/** Anything shorter is no movement. */
const SHORTEST_LEG = 0.5

export interface Facing {
  left: boolean
  /** Away from the viewer. */
  up: boolean
}

/** The part of a walker that says where it is: it left (x, y) at `since`, and goes through `via` to (tx, ty). */
export interface Walk extends Point {
  tx: number
  ty: number
  via?: readonly Point[]
  /** On the server's clock. */
  since: number
  /** A factor on the speed. */
  run?: number
  /** How it faced before this walk. */
  face?: Facing
  /** So far from this way it was seen when the page heard of it, at `at`: it glides onto it. Only on pages. */
  slip?: Point & { at: number }
}

const SLIP_MS = 300

export interface WalkerState extends Point, Facing {
  moving: boolean
}

const FACING_FRONT: Facing = { left: false, up: false }

export function walkFacing(from: Point, to: Point, previous: Facing = FACING_FRONT): Facing {
  if (distance(from, to) < SHORTEST_LEG) return previous
  const dx = to.x - from.x
  return { left: Math.abs(dx) < SHORTEST_LEG ? previous.left : dx < 0, up: from.y - to.y > Math.abs(dx) / 2 }
}

/** Every screen works this out from the server's time, so no positions need to be streamed. */
export function walkerPosition(walk: Walk, time: number): WalkerState {
  const state = placeOnWay(walk, time)
  const { slip } = walk
  const left = slip ? 1 - (time - slip.at) / SLIP_MS : 0
  if (!slip || left <= 0) return state
  const share = Math.min(1, left) ** 2
  return { ...state, x: state.x + slip.x * share, y: state.y + slip.y * share }
}

function placeOnWay(walk: Walk, time: number): WalkerState {
  const target = { x: walk.tx, y: walk.ty }
  let walked = (Math.max(0, time - walk.since) / 1000) * WALK_SPEED * (walk.run || 1)
  let facing = walk.face ?? FACING_FRONT
  let from: Point = walk
  for (const to of [...(walk.via ?? []), target]) {
    const length = distance(from, to)
    if (length >= SHORTEST_LEG) {
      facing = walkFacing(from, to, facing)
      if (walked < length) return { ...between(from, to, walked / length), moving: true, ...facing }
      walked -= length
    }
    from = to
  }
  return { ...target, moving: false, ...facing }
}

/** How far the floor goes in a direction; nothing where there is no room for a step. */
export function joystickTarget(
  onFloor: (point: Point) => boolean,
  from: Point,
  dx: number,
  dy: number,
  maxDistance = 600,
): Point | null {
  function march(x: number, y: number) {
    const length = Math.hypot(x, y)
    let reached = { at: from, walked: 0 }
    for (let walked = FLOOR_STEP; length && walked <= maxDistance; walked += FLOOR_STEP) {
      const at = { x: from.x + (x / length) * walked, y: from.y + (y / length) * walked }
      if (!onFloor(at)) break
      reached = { at, walked }
    }
    return reached
  }

  let best = march(dx, dy)
  if (best.walked < 2 * FLOOR_STEP && dx && dy) {
    // Pushing diagonally against a wall slides along it.
    const sideways = march(dx, 0)
    const upOrDown = march(0, dy)
    best = sideways.walked >= upOrDown.walked ? sideways : upOrDown
  }
  return best.walked >= FLOOR_STEP ? roundPoint(best.at) : null
}
