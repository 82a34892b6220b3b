import { clamp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import { smoothstep } from '#shared/world/noise.ts'

// Maps count in map units with y growing southwards, scenes in world units with y up and z southwards.

/** World units for each map unit. */
export const STAGE_SCALE = 0.1

/** Far from it coordinates would lose their last digits. */
const ORIGIN: Point = { x: 800, y: 600 }

export const stageWorldX = (x: number): number => (x - ORIGIN.x) * STAGE_SCALE
export const stageWorldZ = (y: number): number => (y - ORIGIN.y) * STAGE_SCALE
export const stageMapX = (x: number): number => x / STAGE_SCALE + ORIGIN.x
export const stageMapY = (z: number): number => z / STAGE_SCALE + ORIGIN.y

/** Goes from 0 at `from` to 1 at `to`, which may be the smaller one. */
export const stageSmoothstep = (from: number, to: number, value: number): number =>
  smoothstep(clamp((value - from) / (to - from), 0, 1))
