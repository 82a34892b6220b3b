import type { LuxuryTrail } from '#shared/pet/luxury.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { walkerPosition } from '#shared/world/walking.ts'

export const TRAIL_LIFETIME: Record<LuxuryTrail, number> = {
  lava: 3600,
  gelo: 4200,
  brilho: 2400,
  ouro: 5000,
}

const MAX_TRAIL_PRINTS = 260
/** Who gets so many steps further at once didn't walk there. */
const TELEPORT_STEPS = 12

type Side = 1 | -1

export interface TrailPrint extends Point {
  /** On this computer's clock. */
  at: number
  kind: LuxuryTrail
  /** Which foot. */
  side: Side
  /** From 0 to 1, for what varies from print to print. */
  seed: number
}

/** The footprints in one view. `step` is the distance between two, in map units. */
export function createPrints(random: () => number) {
  /** Each walker's last print, by user id. */
  const anchors = new Map<string, Point & { side: Side }>()
  let prints: TrailPrint[] = []

  /** Gives the prints of this moment, oldest first, and whether anybody is still laying some. */
  return (walkers: readonly Walker[], now: number, offset: number, step: number) => {
    let isWalking = false
    for (const walker of walkers) {
      if (!walker.trail) continue
      const { x, y, moving } = walkerPosition(walker, now + offset)
      isWalking ||= moving
      const anchor = anchors.get(walker.userId)
      if (!anchor) {
        anchors.set(walker.userId, { x, y, side: 1 })
        continue
      }
      const far = distance(anchor, { x, y })
      if (far < step) continue
      const { side } = anchor
      if (far < TELEPORT_STEPS * step)
        prints.push({ x, y, at: now, kind: walker.trail, side, seed: random() })
      anchors.set(walker.userId, { x, y, side: side === 1 ? -1 : 1 })
    }
    prints = prints.filter(({ at, kind }) => now - at <= TRAIL_LIFETIME[kind]).slice(-MAX_TRAIL_PRINTS)
    return { prints, isWalking }
  }
}
