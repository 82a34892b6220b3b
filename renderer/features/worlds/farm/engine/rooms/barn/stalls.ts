import { BARN_ROOM, BARN_STALLS, type BarnStall } from '#shared/world/farm/land/interiors.ts'
import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'
import { inRoom } from '../room.ts'

type Spot = readonly [x: number, z: number]

/** What a gate leaves open, as shares of the fence. */
const GATE = [0.38, 0.62] as const

function fence(pen: ShapeBuilder, [x0, z0]: Spot, [x1, z1]: Spot, hasGate = false): void {
  const length = Math.hypot(x1 - x0, z1 - z0)
  const ry = -Math.atan2(z1 - z0, x1 - x0)
  const at = (share: number) => [x0 + (x1 - x0) * share, z0 + (z1 - z0) * share] as const
  const gaps = Math.max(2, Math.round(length / 1.25))
  for (let post = 0; post <= gaps; post++) {
    const share = post / gaps
    if (hasGate && share > GATE[0] && share < GATE[1]) continue
    const [x, z] = at(share)
    pen.box(0.14, 1.05, 0.14, x, 0.52, z, '#9a6a3c')
  }
  const rails = hasGate
    ? [
        [0, GATE[0]],
        [GATE[1], 1],
      ]
    : [[0, 1]]
  for (const [from, to] of rails) {
    const [x, z] = at((from + to) / 2)
    for (const y of [0.42, 0.85])
      pen.box(length * (to - from), 0.09, 0.06, x, y, z, '#b07a46', { ry, dark: 0.05 })
  }
  if (!hasGate) return
  const [x, z] = at(0.5)
  pen.box(0.22 * length, 0.7, 0.06, x, 0.5, z, '#c48d52', { ry, dark: 0.1 })
}

/** A stall's middle and size in the room, and the side of its aisle: 1 to the front. */
export function stallInRoom(stall: BarnStall) {
  const { x, z, w, h } = inRoom(BARN_ROOM, stall)
  return { x, z, w, h, aisle: stall.back ? 1 : -1 }
}

/** All pens with their straw. Neighbours share a fence, and the walls need none. */
export function barnStalls(width: number, r: () => number): ShapeBuilder {
  const pens = new ShapeBuilder()
  const fenced = new Set<string>()
  for (const { x, z, w, h, aisle } of BARN_STALLS.map(stallInRoom)) {
    pens.box(w - 0.2, 0.04, h - 0.2, x, 0.02, z, '#e8c15a', { dark: 0 })
    for (let wisp = 0; wisp < 6; wisp++) {
      const [dx, dz] = [(r() - 0.5) * (w - 1), (r() - 0.5) * (h - 1)]
      pens.box(0.5 + 0.4 * r(), 0.05, 0.12, x + dx, 0.04, z + dz, '#d4a83c', { ry: 3 * r() })
    }
    const [near, far] = [z + (aisle * h) / 2, z - (aisle * h) / 2]
    fence(pens, [x - w / 2, near], [x + w / 2, near], true)
    for (const side of [x - w / 2, x + w / 2]) {
      const key = `${side.toFixed(1)} ${aisle}`
      if (fenced.has(key) || Math.abs(side) > width / 2 - 0.1) continue
      fenced.add(key)
      fence(pens, [side, near], [side, far])
    }
  }
  return pens
}
