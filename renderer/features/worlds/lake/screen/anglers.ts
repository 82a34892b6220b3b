import type { Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { type WalkerState, walkerPosition } from '#shared/world/walking.ts'
import { seenFacing } from '../../screen/view/facing.ts'
import { canFishHere, type FishingPhase } from '../fishing/index.ts'
import type { LakeController, LakeLine, LakeRod } from '../lake-controller.ts'

const watersides = new WeakMap<Walker, boolean>()

/** Whether a walker has come to a stand where one can fish. Looked up once for each stop. */
export function standsAtWater(walker: Walker, { moving }: WalkerState): boolean {
  if (moving) return false
  // Where it is drawn may still be on its way there.
  const known = watersides.get(walker) ?? canFishHere({ x: walker.tx, y: walker.ty })
  watersides.set(walker, known)
  return known
}

const facings = new WeakMap<Walker, boolean>()

/** To the picture's right, on the map: for a pet that faces left, the other way. */
export function besidePet(walker: Walker, state: WalkerState, yaw: number): Point {
  const { left } = seenFacing(walker, state, yaw, facings.get(walker) ?? state.left)
  facings.set(walker, left)
  const side = left ? -1 : 1
  return { x: side * Math.cos(yaw), y: -side * Math.sin(yaw) }
}

/** Where a rod points that has no line out: to where the pet looks, and a little away from the camera. */
function restingRod(walker: Walker, state: WalkerState, yaw: number): Point {
  const { x, y } = besidePet(walker, state, yaw)
  return { x: x - 0.6 * Math.sin(yaw), y: y - 0.6 * Math.cos(yaw) }
}

type Tackle = Pick<LakeLine, 'to' | 'biting' | 'fighting'>

/** The user's own line, which the server hears of only later. */
export function myLine(phase: FishingPhase): Tackle | undefined {
  if (phase.kind === 'idle' || phase.kind === 'charging') return
  return { to: phase.cast.at, biting: phase.kind === 'bite', fighting: phase.kind === 'game' }
}

/** Puts into the picture what everybody fishes with. */
export function showTackle(
  lake: Pick<LakeController, 'yaw' | 'rodTip' | 'setRods' | 'setLines'>,
  walkers: readonly Walker[],
  time: number,
  mine: { userId: string; line: Tackle | undefined },
): void {
  const rods: LakeRod[] = []
  const lines: LakeLine[] = []
  for (const walker of walkers) {
    const { userId: id, rod } = walker
    if (!rod) continue
    const state = walkerPosition(walker, time)
    const line =
      id === mine.userId
        ? mine.line
        : walker.line && { to: walker.line, biting: false, fighting: walker.fighting }
    if (!line && !standsAtWater(walker, state)) continue
    const at = { x: state.x, y: state.y }
    const dir = line ? { x: line.to.x - at.x, y: line.to.y - at.y } : restingRod(walker, state, lake.yaw())
    rods.push({ id, at, rod, dir })
    if (line) lines.push({ id, tip: lake.rodTip(at, dir), ...line })
  }
  lake.setRods(rods)
  lake.setLines(lines)
}
