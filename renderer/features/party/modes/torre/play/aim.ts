/** Whom and where the user aims at. The server has the last word. */
import { MathUtils, Vector3 } from 'three'
import { clamp } from '#shared/numbers.ts'
import { TOWER_RULES } from '#shared/party/tower-rules.ts'
import { above, type Arena, DOWN, facing, flatDistance } from './arena.ts'
import type { Robots } from './robots.ts'

const { PUNCH_RANGE, SMOKE_THROW, SMOKE_MIN } = TOWER_RULES
const TOWER_PLACE_REACH = 3.6
const TOWER_PLACE_CLEAR = 0.74
/** A robot can be aimed at between these heights, from its feet. */
const BODY = { low: 0.3, high: 1.5 }
/** A surface whose normal points further up than this carries things. */
const LEVEL = 0.5

const cosOf = (degrees: number) => Math.cos(degrees * MathUtils.DEG2RAD)

export class Aim {
  private readonly arena: Arena
  private readonly robots: Robots

  constructor(arena: Arena, robots: Robots) {
    this.arena = arena
    this.robots = robots
  }

  /** Where the camera looks, along the ground. */
  flatDirection(): Vector3 {
    const direction = this.gaze().setY(0)
    return direction.length() > 0.05 ? direction.normalize() : facing(this.arena.walker.yaw)
  }

  punchTarget(): string | undefined {
    const { feet, yaw } = this.arena.walker
    return this.mostCentred(cosOf(40), (theirs) => {
      const way = theirs.clone().sub(feet)
      if (way.length() > PUNCH_RANGE || Math.abs(way.y) > 1.4) return -1
      return way.setY(0).length() < 0.6 ? 1 : way.normalize().dot(facing(yaw))
    })
  }

  aimTarget(coneDegrees: number, range: number): string | undefined {
    const { camera, solids } = this.arena
    const gaze = this.gaze()
    const climb = gaze.y / Math.max(0.01, Math.hypot(gaze.x, gaze.z))
    return this.mostCentred(cosOf(coneDegrees), (theirs) => {
      // Up close, a shot at the face is far from one at the chest, and must hit as well.
      const height = camera.position.y + climb * flatDistance(theirs, camera.position) - theirs.y
      const way = above(theirs, clamp(height, BODY.low, BODY.high)).sub(camera.position)
      const distance = way.length()
      if (distance < 0.3 || distance > range) return -1
      return solids.hit(camera.position, way.normalize(), distance - 0.5) ? -1 : way.dot(gaze)
    })
  }

  /** For a peel or a trampoline. Null: there is no ground within reach. Not `ok`: something is in the way. */
  placeSpot(): { p: Vector3; ok: boolean } | null {
    const { camera, solids, walker } = this.arena
    const { feet, onFloor, yaw } = walker
    const isInReach = (point: Vector3) => point.distanceTo(feet) <= TOWER_PLACE_REACH
    const seen = solids.hit(camera.position, this.gaze(), 10)
    const overhead = above(feet, 0.8).addScaledVector(facing(yaw), onFloor ? 1.5 : 0)
    const ground =
      seen && seen.normal.y > LEVEL && isInReach(seen.point)
        ? seen
        : solids.hit(overhead, DOWN, onFloor ? 2.5 : 6)
    return ground && isInReach(ground.point) ? { p: ground.point, ok: !this.isTaken(ground.point) } : null
  }

  /** Where a smoke bomb would land. */
  throwSpot(): Vector3 {
    const { camera, solids, walker } = this.arena
    const { feet } = walker
    const flat = this.flatDirection()
    const dropped = (point: Vector3) => solids.hit(above(point, 0.5), DOWN, 30)?.point ?? point
    const ahead = (distance: number) => dropped(above(feet, 1).addScaledVector(flat, distance))
    const seen = solids.hit(camera.position, this.gaze(), 2 * SMOKE_THROW)
    let spot = ahead(SMOKE_THROW)
    if (seen && seen.point.distanceTo(feet) <= SMOKE_THROW)
      spot = seen.normal.y < LEVEL ? dropped(seen.point.addScaledVector(flat, -0.4)) : seen.point
    if (flatDistance(spot, feet) < SMOKE_MIN) spot = ahead(SMOKE_MIN + 0.3)
    return spot
      .sub(feet)
      .clampLength(0, SMOKE_THROW + 1.5)
      .add(feet)
  }

  private gaze(): Vector3 {
    return this.arena.camera.getWorldDirection(new Vector3())
  }

  private mostCentred(least: number, alignmentOf: (feet: Vector3) => number): string | undefined {
    let best: string | undefined
    for (const { id, bot } of this.robots.others()) {
      const alignment = alignmentOf(bot.root.position)
      if (alignment >= least) [best, least] = [id, alignment]
    }
    return best
  }

  private isTaken(spot: Vector3): boolean {
    const { walker, tower } = this.arena
    const standing = this.robots.others().map(({ bot }) => bot.root.position)
    if (walker.onFloor) standing.push(walker.feet)
    return (
      standing.some(
        (feet) =>
          flatDistance(spot, feet) < TOWER_PLACE_CLEAR && spot.y > feet.y - 0.6 && spot.y < feet.y + 1.8,
      ) ||
      tower()!.marks.some(
        (mark) => mark.k !== 'fumaca' && flatDistance(spot, mark) < 0.9 && Math.abs(spot.y - mark.y) < 1,
      )
    )
  }
}
