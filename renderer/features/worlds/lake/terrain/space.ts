import { LAKE_H, LAKE_W } from '#shared/world/lake/map.ts'

/** World units for each map unit. The middle of the map is the scene's origin. */
export const LAKE_SCALE = 0.1

export const toWorldX = (x: number): number => (x - LAKE_W / 2) * LAKE_SCALE
export const toWorldZ = (y: number): number => (y - LAKE_H / 2) * LAKE_SCALE
export const fromWorldX = (x: number): number => x / LAKE_SCALE + LAKE_W / 2
export const fromWorldZ = (z: number): number => z / LAKE_SCALE + LAKE_H / 2
