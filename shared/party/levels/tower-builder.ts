import { clamp, round2 } from '#shared/numbers.ts'
import { towerRandom, type Random } from './random.ts'
import {
  TOWER_COURSE_R,
  TOWER_HEAD_ROOM,
  TOWER_ISLAND,
  TOWER_PHYSICS,
  type CourseBlock,
} from './tower-island.ts'

// Server and clients build the same course from the same seed. Every draw and every operation keeps its place:
// a comparison that turns changes the whole course. Engines may differ in the last bit of Math.sin, Math.cos and
// Math.atan2; that moves platforms by less than 1e-13 and changed none of 4,000 courses.

/** The room that a platform takes, or that is kept free. */
export interface CourseNode {
  b?: CourseBlock
  x: number
  z: number
  /** The height one stands on. */
  top: number
  bot: number
  /** The space up to here is kept free. */
  head: number
  /** Radius one can stand within. */
  rin: number
  /** Radius of the footprint. */
  rout: number
  /** A ledge on the pillar's wall. */
  wall?: true
  /** The pillar's top. */
  summit?: true
  /** A start on the island's ground. */
  ground?: true
  /** Kept free, not solid. */
  air?: true
}

const { PILLAR_R, TOP_Y } = TOWER_ISLAND
const { GRAV, JUMP, RUN } = TOWER_PHYSICS

/** Time in the air of a jump that lands `rise` higher than it started. */
function jumpAirTime(rise: number): number {
  const q = JUMP * JUMP - 2 * GRAV * rise
  return q < 0 ? 0 : (JUMP + Math.sqrt(q)) / GRAV
}

export function maxJumpGap(rise: number, wide: boolean): number {
  return rise > 1.2 ? 0 : RUN * (wide ? 0.7 : 0.56) * jumpAirTime(rise)
}

/** A wide platform leaves room for a run-up. */
export const isWide = (node: CourseNode) => node.rin * 2 >= 1.9

const spansOverlap = (a0: number, a1: number, b0: number, b1: number) => a0 < b1 && b0 < a1

/**
 * Whether Math.hypot(dx, dz) is below the limit. That function is slow and its last bit counts, so it is only
 * asked where the squares cannot tell.
 */
function isNearer(dx: number, dz: number, limit: number): boolean {
  const squares = dx * dx + dz * dz
  const border = limit * limit
  if (squares > border * 1.000001) return false
  return squares < border * 0.999999 || Math.hypot(dx, dz) < limit
}

function nodesClash(v: CourseNode, n: CourseNode): boolean {
  const overlap = n.air
    ? spansOverlap(v.bot, v.top, n.bot, n.top)
    : spansOverlap(v.bot, v.top, n.bot, n.head) || spansOverlap(v.top, v.head, n.bot, n.top)
  return overlap && isNearer(v.x - n.x, v.z - n.z, v.rout + n.rout + 0.25)
}

/** The least distance between the pillar's axis and the way from a to b. */
function axisDistance(a: CourseNode, b: CourseNode): number {
  const dx = b.x - a.x
  const dz = b.z - a.z
  const s = clamp(-(a.x * dx + a.z * dz) / (dx * dx + dz * dz || 1), 0, 1)
  return Math.hypot(a.x + dx * s, a.z + dz * s)
}

export class TowerCourseBuilder {
  readonly rnd: Random
  readonly nodes: CourseNode[] = []
  readonly blocks: CourseBlock[] = []
  readonly spots: { x: number; y: number; z: number }[] = []

  constructor(seed: number) {
    this.rnd = towerRandom(seed)
  }

  range(a: number, b: number): number {
    return a + this.rnd() * (b - a)
  }

  /** Whether a new node leaves the pillar, the others and their headroom free. */
  fits(v: CourseNode, ignored?: CourseNode, limit: number = TOWER_COURSE_R): boolean {
    const fromAxis = Math.hypot(v.x, v.z)
    if (fromAxis + v.rout > limit) return false
    if (!v.wall && fromAxis - v.rout < PILLAR_R + 0.45) return false
    return !this.nodes.some((n) => n !== ignored && nodesClash(v, n))
  }

  /** Whether nothing stands in the way of the jump from a to b. */
  corridor(a: CourseNode, b: CourseNode): boolean {
    if (a.ground) return true
    const low = Math.min(a.top, b.top) + 0.15
    const high = Math.max(a.top, b.top) + 2
    for (const n of this.nodes) {
      if (n === a || n === b || n.air || !spansOverlap(n.bot, n.top, low, high)) continue
      for (const part of [0.3, 0.5, 0.7]) {
        const x = a.x + (b.x - a.x) * part
        const z = a.z + (b.z - a.z) * part
        if (isNearer(x - n.x, z - n.z, 0.45 + n.rout)) return false
      }
    }
    return !!(a.wall || b.wall || b.summit) || axisDistance(a, b) >= PILLAR_R + 0.3
  }

  /** Whether a player can jump from a to b, and back down without harm. */
  reach(a: CourseNode, b: CourseNode): boolean {
    const rise = b.top - a.top
    if (rise > 1.2 || rise < -2.2) return false
    if (a.ground) return true
    const gap = this.gap(a, b)
    return gap >= (b.summit ? -1 : 0.3) && gap <= maxJumpGap(rise, isWide(a))
  }

  gap(a: CourseNode, b: CourseNode): number {
    if (b.summit) return Math.hypot(a.x, a.z) - PILLAR_R - a.rin
    return Math.hypot(a.x - b.x, a.z - b.z) - a.rin - b.rin
  }

  add(v: CourseNode): void {
    this.nodes.push(v)
    if (v.b) this.blocks.push(v.b)
  }

  rollback(nodes: number, blocks: number): void {
    this.nodes.length = nodes
    this.blocks.length = blocks
  }

  /** A platform of random form to stand on at `top`; higher ones are smaller. */
  shape(top: number, x: number, z: number): CourseNode {
    // Thousands of these are tried for one course, and spreading objects here would make it ten times slower.
    const size = (2.5 - 1.3 * clamp(top / TOP_Y, 0, 1)) * this.range(0.85, 1.15)
    const kind = this.rnd()
    const rot = this.range(0, Math.PI)
    const head = top + TOWER_HEAD_ROOM
    if (kind < 0.3) {
      const r = size / 2
      const deco = top <= 6 && this.rnd() < 0.4 ? 'column' : undefined
      const h = deco ? top : 0.7
      const b: CourseBlock = { kind: 'cyl', x, y: top - h / 2, z, w: 0, h, d: 0, r, rot, mat: 'stone', deco }
      return { b, x, z, top, bot: top - h, head, rin: r, rout: r }
    }
    if (kind < 0.55 || top <= 4) {
      const w = size * this.range(1, 1.35)
      const d = size * this.range(0.8, 1.05)
      const b: CourseBlock = { kind: 'box', x, y: top - 0.225, z, w, h: 0.45, d, r: 0, rot, mat: 'moss' }
      return { b, x, z, top, bot: top - 0.45, head, rin: Math.min(w, d) / 2, rout: Math.hypot(w, d) / 2 }
    }
    if (kind < 0.78) {
      const r = size / 2 + 0.12
      const y = top - 0.35
      const b: CourseBlock = { kind: 'cyl', x, y, z, w: 0, h: 0.7, d: 0, r, rot, mat: 'grass', deco: 'islet' }
      return { b, x, z, top, bot: top - 0.7 - 1.1, head, rin: r, rout: r }
    }
    const d = Math.max(2.2, size * 1.7)
    const b: CourseBlock = { kind: 'box', x, y: top - 0.2, z, w: 0.8, h: 0.4, d, r: 0, rot, mat: 'wood' }
    return { b, x, z, top, bot: top - 0.4, head, rin: 0.4, rout: Math.hypot(0.8, d) / 2 }
  }

  wallLedge(angle: number, top: number, size: number): CourseNode {
    const w = clamp(size * 1.2, 1.2, 2.4)
    const d = 1.3
    const fromAxis = PILLAR_R + d / 2 - 0.15
    const x = Math.cos(angle) * fromAxis
    const z = Math.sin(angle) * fromAxis
    const y = top - 0.2
    const rot = Math.PI / 2 - angle
    const mat = top > TOP_Y / 2 ? 'wood' : 'stone'
    return {
      b: { kind: 'box', x, y, z, w, h: 0.4, d, r: 0, rot, mat, deco: 'wall' },
      x,
      z,
      top,
      bot: top - 0.4 - 0.5,
      head: top + TOWER_HEAD_ROOM,
      rin: Math.min(w, d) / 2,
      rout: Math.hypot(w, d) / 2,
      wall: true,
    }
  }

  jump(toSummit: boolean): 'hop' | 'mid' | 'long' | 'drop' {
    const [hop, mid, long] = toSummit ? [0.3, 0.35, 0.25] : [0.35, 0.35, 0.2]
    const draw = this.rnd()
    if (draw < hop!) return 'hop'
    if (draw < hop! + mid!) return 'mid'
    return draw < hop! + mid! + long! ? 'long' : 'drop'
  }

  /** The next platform after a on the way to b, winding round the pillar to one side (1 or -1). */
  step(a: CourseNode, b: CourseNode, side: number, maxTop: number): CourseNode | null {
    const left = b.top - a.top
    const near = left <= 3.6
    for (let candidate = 0; candidate < 60; candidate++) {
      const kind = this.jump(!!b.summit)
      let rise = this.rise(kind)
      if (near && left <= 1.5) rise = left - this.range(-0.4, 0.9)
      const top = round2(a.top + rise)
      if (top < 0.7 || top > maxTop) continue
      rise = top - a.top
      if (a.ground && rise > 1.2) continue

      let jump = this.jumpLength(kind)
      const limit = maxJumpGap(rise, isWide(a))
      if (jump > limit) jump = limit * this.range(0.82, 0.98)

      const direction = this.direction(a, b, side, near)
      const v = a.ground ? this.firstPlatform(a, top) : this.nextPlatform(a, top, jump, direction)
      if (this.reach(a, v) && this.fits(v) && this.corridor(a, v)) return v
    }
    return null
  }

  private rise(kind: ReturnType<TowerCourseBuilder['jump']>): number {
    if (kind === 'hop') return this.range(0.6, 1.2)
    if (kind === 'mid') return this.range(0.25, 0.95)
    return kind === 'long' ? this.range(-0.5, 0.3) : this.range(-1.4, -0.6)
  }

  private jumpLength(kind: ReturnType<TowerCourseBuilder['jump']>): number {
    if (kind === 'hop') return this.range(0.6, 1.5)
    if (kind === 'mid') return this.range(1.6, 2.7)
    return kind === 'long' ? this.range(2.9, 4.4) : this.range(1.4, 3)
  }

  private direction(a: CourseNode, b: CourseNode, side: number, near: boolean): { x: number; z: number } {
    const angle = Math.atan2(a.z, a.x)
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    let x: number
    let z: number
    if (near && !b.summit) {
      const turn = Math.atan2(b.z, b.x) - angle
      const delta = Math.atan2(Math.sin(turn), Math.cos(turn))
      if (Math.abs(delta) > 0.9) {
        const sign = Math.sign(delta)
        const tilt = this.range(-0.5, 0.5)
        x = sign * -sin * Math.cos(tilt) + cos * Math.sin(tilt)
        z = sign * cos * Math.cos(tilt) + sin * Math.sin(tilt)
      } else {
        const straight = Math.atan2(b.z - a.z, b.x - a.x) + this.range(-0.6, 0.6)
        x = Math.cos(straight)
        z = Math.sin(straight)
      }
    } else {
      const fromAxis = Math.hypot(a.x, a.z)
      const back = !a.ground && this.rnd() < 0.13
      const tilt = this.range(-1.15, 1.15) * (back ? 0.5 : 1)
      const way = back ? -side : side
      x = way * -sin * Math.cos(tilt) + cos * Math.sin(tilt)
      z = way * cos * Math.cos(tilt) + sin * Math.sin(tilt)
      if (near) {
        x -= cos * 0.6
        z -= sin * 0.6
      } else if (fromAxis > 10.5) {
        x -= cos * 0.7
        z -= sin * 0.7
      } else if (fromAxis < PILLAR_R + 2.6) {
        x += cos * 0.5
        z += sin * 0.5
      }
    }
    const length = Math.hypot(x, z) || 1
    return { x: x / length, z: z / length }
  }

  private firstPlatform(start: CourseNode, top: number): CourseNode {
    const angle = Math.atan2(start.z, start.x) + this.range(-0.4, 0.4)
    const fromAxis = this.range(7, 11)
    return this.shape(top, Math.cos(angle) * fromAxis, Math.sin(angle) * fromAxis)
  }

  private nextPlatform(a: CourseNode, top: number, jump: number, way: { x: number; z: number }): CourseNode {
    const v = this.shape(top, 0, 0)
    const distance = a.rin + jump + v.rin
    v.x = a.x + way.x * distance
    v.z = a.z + way.z * distance
    v.b!.x = v.x
    v.b!.z = v.z
    const atWall = Math.hypot(v.x, v.z) - v.rout < PILLAR_R + 0.45 && top > 2 && this.rnd() < 0.6
    if (!atWall) return v
    return this.wallLedge(Math.atan2(v.z, v.x), top, (2.5 - (1.3 * top) / TOP_Y) * this.range(0.85, 1.15))
  }

  /** The platforms from start to target, placed; null leaves nothing behind. */
  route(
    start: CourseNode,
    target: CourseNode,
    side: number,
    minSteps: number,
    maxTop: number,
  ): CourseNode[] | null {
    const nodes = this.nodes.length
    const blocks = this.blocks.length
    for (let attempt = 0; attempt < 30; attempt++) {
      const steps: CourseNode[] = []
      let last = start
      for (let round = 0; round < 40; round++) {
        if (steps.length >= minSteps && this.reach(last, target) && this.corridor(last, target)) return steps
        const next = this.step(last, target, side, maxTop)
        if (!next) break
        this.add(next)
        steps.push(next)
        last = next
      }
      this.rollback(nodes, blocks)
    }
    return null
  }
}
