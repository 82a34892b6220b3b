export const TOWER_ISLAND = {
  ISLAND_R: 24,
  /** The pillar stands around the vertical line through the origin. */
  PILLAR_R: 4,
  TOP_Y: 14,
  SPAWN_R: 21,
  TUNNEL_Y: 6.3,
  TUNNEL_W: 2.8,
  TUNNEL_H: 3.2,
} as const

/** How players move, and so how far apart two platforms may lie. */
export const TOWER_PHYSICS = { GRAV: 28, JUMP: 9.6, WALK: 6.4, RUN: 9 } as const

/** Free height above every platform. */
export const TOWER_HEAD_ROOM = 3.3
/** Height of the free space above a jump pad. */
export const TOWER_PAD_TOP = 5.8
/** Every platform but the nest lies within this distance of the axis. */
export const TOWER_COURSE_R = 13.5

/** One solid of the level, centred at x, y, z. Sizes that its kind lacks are 0. */
export interface CourseBlock {
  readonly kind: 'cyl' | 'box'
  x: number
  readonly y: number
  z: number
  readonly w: number
  readonly h: number
  readonly d: number
  /** A cylinder's radius. */
  readonly r: number
  /** Turn about the vertical axis. */
  readonly rot: number
  readonly mat: 'stone' | 'moss' | 'grass' | 'wood' | 'gold'
  readonly deco?: 'column' | 'islet' | 'wall' | 'balcony' | 'beam' | 'nest'
}

export interface TowerCourse {
  readonly seed: number
  readonly blocks: readonly Readonly<CourseBlock>[]
  readonly pads: readonly { readonly x: number; readonly z: number }[]
  readonly itemSpots: readonly { readonly x: number; readonly y: number; readonly z: number }[]
  readonly spawns: readonly { readonly x: number; readonly z: number; readonly yaw: number }[]
  /** For each way up, its platforms' places in `blocks`, from below. */
  readonly routes: readonly (readonly number[])[]
}
