import { frameTime } from '#core/graphics/frames.ts'
import { clamp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { WorldView } from './world-view.ts'

/** What is worth seeing from some part of the map. */
export interface Outlook {
  /** Of that part: the camera turns once for each. */
  id: string
  /** From the pet, on the map. */
  toward: Point
}

const FULL_TURN = 2 * Math.PI
/** In radians a second, and the share of what is left that it slows down to. */
const SPEED = 1.8
const SLOWS = 3
/** Who walks so nearly into the picture steers by it while it turns. */
const AHEAD = Math.PI / 4
const LONGEST_FRAME_S = 0.05

export const yawToward = ({ x, y }: Point): number => Math.atan2(-x, -y)

/** The shorter way round from one yaw to the other. */
export const turnBetween = (from: number, to: number): number => {
  const turn = (((to - from) % FULL_TURN) + FULL_TURN) % FULL_TURN
  return turn > Math.PI ? turn - FULL_TURN : turn
}

/** Turns the camera softly to where the pet goes. The user's own turning ends that. */
export function createCameraLead(outlook: (view: WorldView) => Outlook | null) {
  let last: string | undefined
  let left = 0
  let expected = 0
  let time = 0
  /** How far it has turned under a key that is held: the pet goes straight on all the same. */
  let unseen = 0
  let isSteeredByView = false

  return {
    /** To be called at each frame. */
    step(view: WorldView): void {
      const { world, me, heading } = view
      if (!world || !me) return
      const now = frameTime()
      const passed = Math.min(LONGEST_FRAME_S, (now - time) / 1000)
      time = now
      const yaw = world.yaw()
      if (Math.abs(yaw - expected) > 1e-6) left = 0
      if (!me.moving) unseen = 0
      const found = outlook(view)
      if (found?.id !== last) {
        last = found?.id
        left = found ? turnBetween(yaw, yawToward(found.toward)) : 0
        isSteeredByView = Math.abs(turnBetween(yaw, yawToward(heading))) < AHEAD
      }
      const turn = clamp(left * Math.min(1, SLOWS * passed), -SPEED * passed, SPEED * passed)
      if (turn) world.turn(turn)
      left -= turn
      expected = yaw + turn
      if (!isSteeredByView && me.moving) unseen += turn
    },
    /** Turns it to a point of the map. */
    look({ world, me }: WorldView, { x, y }: Point): void {
      if (world && me) left = turnBetween(world.yaw(), yawToward({ x: x - me.x, y: y - me.y }))
    },
    /** By which held keys steer. */
    steeringYaw: ({ world }: WorldView): number => (world?.yaw() ?? 0) - unseen,
  }
}
