import { clamp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'

// The bank's hall is a scene of 480 by 270, y downwards.

/** The band on which pets walk, its edges included. */
export const BANK_FLOOR = { x0: 28, x1: 452, y0: 196, y1: 262 } as const

export const BANKER_POS = { x: 240, y: 196 } as const
export const AUCTIONEER_POS = { x: 410, y: 206 } as const
export const LUXURY_NPC_POS = { x: 70, y: 206 } as const

/** From further away the auctioneer can't be spoken to. */
export const AUCTIONEER_REACH = 95

export function isBankFloor({ x, y }: Point): boolean {
  const { x0, x1, y0, y1 } = BANK_FLOOR
  return x >= x0 && x <= x1 && y >= y0 && y <= y1
}

export function clampToBank(x: number, y: number): Point {
  const { x0, x1, y0, y1 } = BANK_FLOOR
  return { x: Math.round(clamp(x, x0, x1)), y: Math.round(clamp(y, y0, y1)) }
}

/** The answer to entering and walking in the hall, and the event `BANK_ROOM`. */
export interface BankRoom {
  /** The reader's pet is among them. */
  walkers: Walker[]
  /** The server's clock. */
  now: number
  /** Prices and fees are higher then. */
  crisis?: boolean
  /** How full the vault is, from 0 to 5. */
  vault?: number
}
