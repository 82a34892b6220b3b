/*
 * Mirrors the farm's store into the engine, once at the start and then at each change, passing on
 * only what differs from the last picture.
 */
import { useFarm } from '../../stores/farm.ts'
import type { CaveController } from '../engine/cave-controller.ts'

/** Keeps the picture like the user's cave until the signal. */
export function showCave(world: CaveController, signal: AbortSignal): void {
  // Matches no real floor, so the first known one is drawn in full.
  let shown = { floor: 0, day: '', broken: new Set() as ReadonlySet<number>, ladder: -1 }
  function show(): void {
    const { s, cv } = useFarm.getState()
    if (cv.floor < 1) return
    const now = { ...cv, ladder: s?.cave.ladder ?? -1 }
    const isNew = now.floor !== shown.floor || now.day !== shown.day
    if (isNew) world.setFloor(now.floor, now.day)
    // Compared by identity, so a changed set must be a new object. A new floor gets its broken
    // rocks and ladder again after setFloor.
    if (isNew || now.broken !== shown.broken) world.setBroken(now.broken)
    if (isNew || now.ladder !== shown.ladder) world.setLadder(now.ladder)
    shown = now
  }
  show()
  // subscribe returns its own undo, which becomes the abort listener.
  signal.addEventListener('abort', useFarm.subscribe(show))
}
