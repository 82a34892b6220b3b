import type { Point } from '#shared/world/geometry.ts'
import { joystickTarget, type WalkerState } from '#shared/world/walking.ts'

/** To the right and down, each -1, 0 or 1. */
export type Direction = readonly [dx: number, dy: number]

export interface MoveOptions {
  /** The camera's yaw in radians: up is away from it. */
  turn?: () => number
  /** The user's walker now. */
  me: () => WalkerState | undefined
  isFloor: (point: Point) => boolean
  move: (target: Point, run: boolean) => void
  stop: () => void
  canRun?: () => boolean
}

/** By where they lie on the keyboard, whatever is printed on them. */
export const MOVE_KEYS: Partial<Record<string, Direction>> = {
  KeyW: [0, -1],
  ArrowUp: [0, -1],
  KeyS: [0, 1],
  ArrowDown: [0, 1],
  KeyA: [-1, 0],
  ArrowLeft: [-1, 0],
  KeyD: [1, 0],
  ArrowRight: [1, 0],
}

const STILL: Direction = [0, 0]
/** Turning the camera by less doesn't change the way. */
const TURNS_PER_RADIAN = 12
const SAME_TARGET = 3

const onMap = ([dx, dy]: Direction, yaw: number): Direction =>
  Math.abs(yaw) < 0.001
    ? [dx, dy]
    : [dx * Math.cos(yaw) + dy * Math.sin(yaw), dy * Math.cos(yaw) - dx * Math.sin(yaw)]

/** What is held down, and the walk that was asked for because of it. */
export function createSteering() {
  let options: MoveOptions | undefined
  const held = new Set<string>()
  let shift = false
  let stick: Direction | null = null
  let last: { way: string; target: Point | null } | null = null

  function direction(): Direction {
    if (stick) return stick
    const ways = [...held].map((code) => MOVE_KEYS[code] ?? STILL)
    const sum = (axis: 0 | 1) => Math.sign(ways.reduce((total, way) => total + way[axis], 0))
    return [sum(0), sum(1)]
  }

  /** With `again`, for a walker that has come to a stand although the key is still down. */
  function update(again = false): void {
    if (!options) return
    const { turn, me, isFloor, move, stop, canRun } = options
    const way = direction()
    if (!way[0] && !way[1]) {
      const wasWalking = last?.target
      last = null
      if (wasWalking) stop()
      return
    }
    const run = shift && (canRun?.() ?? false)
    const yaw = turn?.() ?? 0
    const key = [...way, Math.round(yaw * TURNS_PER_RADIAN), Number(run)].join()
    if (!again && key === last?.way) return
    const at = me()
    if (!at) return
    const [dx, dy] = onMap(way, yaw)
    const target = joystickTarget(isFloor, at, dx, dy)
    const before = last?.target
    const isSame = before && target && Math.hypot(target.x - before.x, target.y - before.y) <= SAME_TARGET
    if (again && (!target || isSame)) return
    last = { way: key, target }
    if (target) move(target, run)
    else if (before) stop()
  }

  return {
    /** Takes the newest options. */
    follow: (newest: MoveOptions): void => {
      options = newest
    },
    press: (code: string): void => {
      held.add(code)
      update()
    },
    release: (code: string): void => {
      held.delete(code)
      update()
    },
    setShift: (down: boolean): void => {
      if (down === shift) return
      shift = down
      update()
    },
    /** Gives whether that is new; `update` must follow. */
    setStick: (way: Direction | null): boolean => {
      if (way === stick || (way && stick && way[0] === stick[0] && way[1] === stick[1])) return false
      stick = way
      return true
    },
    letGo: (): void => {
      held.clear()
      shift = false
      stick = null
      update()
    },
    refresh: (): void => {
      if (held.size || stick) update(options?.me()?.moving === false)
    },
    update: () => update(),
  }
}
