import { between, distance, type Point } from '#shared/world/geometry.ts'
import { createOwlModel } from '../shapes/owl.ts'
import type { StageKit } from '../stage-kit.ts'

const SIZE = 1.35

export interface OwlWay {
  /** He waits at its first point, and is gone after its last. */
  path: readonly Point[]
  /** Where he looks while he waits. */
  turn: number
  /** In map units for each second. */
  speed: number
  gait: {
    /** Radians for each second. */
    pace: number
    hop: number
    roll: number
  }
  /** So long he grows smaller at the end of his way; else all along its last leg. */
  shrinksInS?: number
}

export interface Owl {
  setOwl: (show: boolean) => void
  /** He goes his way. */
  owlLeave: () => void
}

/** A point so far along a line, and the direction there. */
function alongPath(path: readonly Point[], gone: number): { at: Point; yaw: number } {
  let [from, to] = path
  for (let next = 2; next < path.length && gone > distance(from, to); next++) {
    gone -= distance(from, to)
    from = to
    to = path[next]
  }
  return {
    at: between(from, to, Math.min(1, gone / distance(from, to))),
    yaw: Math.atan2(to.x - from.x, to.y - from.y),
  }
}

/** Sr. Coruja waits in a world until he has told his story. */
export function addOwl({ place, propMat, at3, onFrame }: StageKit, way: OwlWay): Owl {
  const { path, turn, speed, gait, shrinksInS } = way
  const owl = place(createOwlModel(), path[0].x, path[0].y, turn, propMat)
  const home = owl.position.clone()
  owl.rotation.order = 'YXZ'
  owl.visible = false

  const legs = path.slice(1).map((to, at) => distance(path[at], to))
  const length = legs.reduce((sum, leg) => sum + leg, 0)
  const shrinks = shrinksInS
    ? { from: length, over: shrinksInS * speed }
    : { from: length - legs.at(-1)!, over: legs.at(-1)! }
  /** How far he has come; null while he waits. */
  let gone: number | null = null

  onFrame(({ t, dt }) => {
    if (gone === null) {
      if (!owl.visible) return
      owl.position.y = home.y + 0.04 * Math.abs(Math.sin(1.6 * t))
      owl.rotation.y = turn + 0.18 * Math.sin(0.5 * t)
      return
    }
    gone += speed * dt
    const { at, yaw } = alongPath(path, gone)
    const step = Math.sin(gait.pace * t)
    owl.position.copy(at3(at.x, at.y, gait.hop * Math.abs(step)))
    owl.rotation.set(0, yaw, gait.roll * step)
    const shrunk = Math.max(0, (gone - shrinks.from) / shrinks.over)
    owl.scale.setScalar(SIZE * Math.max(0, 1 - shrunk))
    if (shrunk < 1) return
    owl.visible = false
    gone = null
  })
  return {
    setOwl(show) {
      // Nobody calls him back from his way out.
      if (gone !== null) return
      owl.visible = show
      owl.position.copy(home)
      owl.rotation.set(0, turn, 0)
      owl.scale.setScalar(SIZE)
    },
    owlLeave() {
      if (owl.visible) gone ??= 0
    },
  }
}
