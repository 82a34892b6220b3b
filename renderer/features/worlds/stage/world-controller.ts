import type { Scene, Vector3Like } from 'three'
import type { Point } from '#shared/world/geometry.ts'

/** How far the building of a world has come. */
export interface LoadStep {
  /** From 1 to `n`. */
  i: number
  n: number
  /** Of this step, from 0 to 1. */
  part: number
  label: string
}

/** In the canvas's CSS pixels. */
export interface ScreenPoint {
  x: number
  y: number
  /** Beyond -1 to 1 the point is out of sight. */
  z: number
  /** Pixels for each world unit of height there. */
  scale: number
}

/** What a screen does with the 3-D world that it shows. None of it depends on how it is called. */
export interface WorldController {
  /** In CSS pixels; the canvas's style stays the screen's business. */
  resize: (width: number, height: number) => void
  /** The camera glides there. */
  follow: (point: Point, zoom: number) => void
  /** Ignored in a room. */
  turn: (radians: number) => void
  /** Shows a room in place of the world, or the world again. */
  setRoom: (room: Scene | null) => void
  /** The camera is there at once. */
  jump: (point: Point) => void
  /** Where the camera is turning to. */
  yaw: () => number
  /** From 0, day, to 1. */
  setNight: (amount: number) => void
  /** The camera flies in. */
  intro: (ms: number) => void
  /** It flies up, and stays there until the next `intro`. */
  outro: (ms: number) => void
  /** The world point on the ground, or so far above it. */
  ground: (point: Point, lift?: number) => { x: number; y: number; z: number }
  project: (point: Vector3Like) => ScreenPoint
  /** The map point below it. */
  camera: () => Point
  /** The ground under a point of the window. */
  pick: (clientX: number, clientY: number) => Point | null
  /** Turns the camera at once, so that it looks from behind the target to the point. */
  face: (point: Point) => void
  fps: () => number
  start: () => void
  stop: () => void
  /** Final: nothing of the world may be used afterwards. */
  dispose: () => void
}
