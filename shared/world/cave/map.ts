import type { CornerRect, Disc, Point } from '../geometry.ts'

export const CAVE_MAP_W = 400
export const CAVE_MAP_H = 300

/** The floor of every level's room. */
export const CAVE_BOUNDS: CornerRect = { x0: 28, y0: 26, x1: 372, y1: 282 }
export const CAVE_EXIT: Point = { x: 200, y: 270 }
export const CAVE_CART: Disc = { x: 262, y: 252, r: 14 }
export const BOSS_SPOT: Point = { x: 200, y: 118 }

/** The farmer level at which the cave's gate opens. */
export const CAVE_MIN_LEVEL = 4

/** The boss waits on the last one. */
export const CAVE_FLOORS = 40

const CAVE_DARK_FLOOR = 35

/** Dark unless a torch burns, and full of creatures. The boss's floor has a light of its own. */
export const isDarkFloor = (floor: number): boolean => floor >= CAVE_DARK_FLOOR && floor < CAVE_FLOORS

/** From fainting in the cave to waking on the farm. */
export const CAVE_FAINT_MS = 3200

const CART_STOPS = [1, 5, 10, 15, 20, 25, 30, 35, 39, CAVE_FLOORS]

/** Where the cart takes somebody who has been down to floor `deep`. */
export const cartFloors = (deep: number): number[] => CART_STOPS.filter((floor) => floor <= Math.max(1, deep))
