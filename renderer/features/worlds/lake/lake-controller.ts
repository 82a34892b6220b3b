import type { Vector3Like } from 'three'
import type { Point } from '#shared/world/geometry.ts'
import type { BiomeId } from '#shared/world/lake/biomes.ts'
import type { ScreenPoint } from '../stage/world-controller.ts'

type WorldPoint = Vector3Like

/** A rod in a walker's hand. */
export interface LakeRod {
  /** The walker. */
  id: string
  at: Point
  rod: string
  /** Where it points, of any length. */
  dir: Point
}

/** A walker's line in the water. */
export interface LakeLine {
  /** The walker. */
  id: string
  /** Where the line leaves the rod, as `rodTip` gives it. */
  tip: WorldPoint
  /** The bobber. */
  to: Point
  biting: boolean
  fighting?: boolean
}

export interface LakePick {
  p: Point
  /** Water that one can fish in: not under a pier. */
  water: boolean
}

/** What the lake's screen does with its picture, be it drawn in 3-D or flat. None of it depends on how it is called. */
export interface LakeController {
  kind: '3d' | '2d'
  /** In CSS pixels; the canvas's style stays the screen's business. */
  resize: (width: number, height: number) => void
  /** The camera glides there; `lift` tilts it further down. */
  follow: (point: Point, zoom: number, lift?: number) => void
  turn: (radians: number) => void
  /** Where the camera is turning to. */
  yaw: () => number
  /** From 0, day, to 1. */
  setNight: (amount: number) => void
  /** From 0, dry, to 1. */
  setRain: (amount: number) => void
  /** All rods there are. */
  setRods: (rods: readonly LakeRod[]) => void
  /** All lines there are: a new one flies out from its rod. */
  setLines: (lines: readonly LakeLine[]) => void
  splash: (point: Point, big?: boolean) => void
  /** A cast that falls on dry ground. */
  dry: (tip: WorldPoint, point: Point) => void
  rodTip: (at: Point, dir: Point) => WorldPoint
  /** The map point below it. */
  camera: () => Point
  /** Where the stall keeper stands. */
  farmer: () => WorldPoint
  /** Where one stands there, piers included, or so far above. */
  ground: (point: Point, lift?: number) => WorldPoint
  project: (point: WorldPoint) => ScreenPoint
  /** The ground or water under a point of the canvas, in CSS pixels from its corner. */
  pick: (x: number, y: number) => LakePick | null
  /** Around what the camera follows. */
  biome: () => BiomeId
  fps: () => number
  start: () => void
  stop: () => void
  /** Final: nothing of the picture may be used afterwards. */
  dispose: () => void
}
