import { TOWER_ISLAND, type TowerCourse } from '#shared/party/levels/tower-island.ts'
import type {
  AnvilDrop,
  TowerBox,
  TowerHeld,
  TowerMark,
  TowerPoint,
  TowerView,
} from '#shared/party/views/tower.ts'

export interface Box extends TowerBox {
  item: TowerHeld
  /** When it shows. */
  from: number
  /** Who dropped it, and can't take it back at once. */
  by?: string
}

export interface Round extends Omit<TowerView, 'round' | 'rounds' | 'boxes' | 'seed'> {
  course: TowerCourse
  boxes: Box[]
  marks: (TowerMark & { bounces?: number })[]
  /** Each player's last report; the spawn before the first. */
  seen: Record<string, TowerPoint & { at: number }>
  /** When each last punched or fired. */
  struck: Record<string, number>
  /** Ids never repeat in a game. */
  lastId: number
  /** For the guests, who have no screen to tell them: the anvils to come, and the way each was just knocked. */
  anvils: AnvilDrop[]
  knocked: Record<string, { dx: number; dz: number } | undefined>
}

export const distance = (a: TowerPoint, b: TowerPoint): number => Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z)

/** The point of the course that lies under one in the air. */
export function groundUnder({ blocks }: TowerCourse, { x, y, z }: TowerPoint): TowerPoint {
  const { PILLAR_R, TOP_Y, TUNNEL_Y } = TOWER_ISLAND
  const tops = blocks
    .filter((block) => {
      const [dx, dz, cos, sin] = [x - block.x, z - block.z, Math.cos(block.rot), Math.sin(block.rot)]
      if (block.kind === 'cyl') return Math.hypot(dx, dz) <= block.r
      return Math.abs(dx * cos - dz * sin) <= block.w / 2 && Math.abs(dx * sin + dz * cos) <= block.d / 2
    })
    .map((block) => block.y + block.h / 2)
  if (Math.hypot(x, z) <= PILLAR_R) tops.push(TOP_Y, TUNNEL_Y)
  return { x, y: Math.max(0, ...tops.filter((top) => top <= y + 0.3)), z }
}
