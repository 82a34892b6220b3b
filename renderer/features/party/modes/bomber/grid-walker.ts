/*
 * Moves the user's robot over the grid, as a square body around `pos`, measured in cells. `walk`
 * cuts the distance into short steps, and `step` asks `blocked` about the cells that the body's
 * front edge is about to enter. The robot then goes on, stops at the edge or slips sideways
 * towards a free lane. `meet` exempts a bomb from blocking until `walk` finds that the robot has
 * left it.
 */
import { spiralOrder, suddenClosedCount } from '#shared/party/bomber-rules.ts'
import {
  BOMBER_CELL,
  type BomberBomb,
  type BomberPlayer,
  type BomberView,
} from '#shared/party/views/bomber.ts'

export type Direction = readonly [dx: number, dy: number]

const UP = [0, -1] as const
const DOWN = [0, 1] as const
const LEFT = [-1, 0] as const
const RIGHT = [1, 0] as const

export const BOMBER_KEY_DIRS: Record<string, Direction> = {
  KeyW: UP,
  ArrowUp: UP,
  KeyS: DOWN,
  ArrowDown: DOWN,
  KeyA: LEFT,
  ArrowLeft: LEFT,
  KeyD: RIGHT,
  ArrowRight: RIGHT,
}

const BOMBER_BODY_R = 0.4
const BOMBER_GRID_EPS = 0.02
const HALF = BOMBER_BODY_R - BOMBER_GRID_EPS
/**
 * Half a cell and half the body, 0.88: with its centre nearer than that on both axes, the robot
 * touches the cell.
 */
const COVERS = 0.5 + HALF
/** No step may cross more than one cell. */
const LONGEST_STEP = 0.2
/** A free lane as near as this draws the robot round the corner. */
const SLIP_REACH = 0.62

/** How many cells have had their turn to close. */
export const suddenCells = ({ w, h, sdAt }: BomberView, now: number): number =>
  Math.min(w * h, suddenClosedCount(now - sdAt))

interface Ground {
  v: BomberView
  me: BomberPlayer
  now: number
}

/** The user's robot on the grid, in cells. It is made anew for each round. */
export class GridWalker {
  readonly pos: { x: number; y: number }
  face: Direction = DOWN
  /** Bombs that appeared under the robot: they let it walk off. */
  private readonly standOn = new Set<string>()
  private readonly spiral: number[]

  constructor({ w, h }: BomberView, spawn: number) {
    this.pos = { x: spawn % w, y: Math.floor(spawn / w) }
    this.spiral = spiralOrder(w, h)
  }

  get cell(): { x: number; y: number } {
    return { x: Math.round(this.pos.x), y: Math.round(this.pos.y) }
  }

  overlaps(x: number, y: number): boolean {
    return Math.abs(this.pos.x - x) < COVERS && Math.abs(this.pos.y - y) < COVERS
  }

  /** For a bomb that is new, or still flying. */
  meet({ id, x, y }: BomberBomb): void {
    if (this.overlaps(x, y)) this.standOn.add(id)
  }

  /** Gives the bomb that it walked squarely into, if any. */
  walk(ground: Ground, direction: Direction, distance: number): BomberBomb | undefined {
    this.face = direction
    let met: BomberBomb | undefined
    // A distance of 0.5 is walked as 0.2, 0.2 and 0.1. A later step that meets nothing keeps the
    // bomb found before.
    for (let left = distance; left > 0; left -= LONGEST_STEP)
      met = this.step(ground, direction, Math.min(LONGEST_STEP, left)) ?? met
    for (const id of this.standOn) {
      const bomb = ground.v.bombs.find((lying) => lying.id === id)
      if (!bomb || !this.overlaps(bomb.x, bomb.y)) this.standOn.delete(id)
    }
    return met
  }

  /**
   * Gives the bomb in the way, `true` for anything else solid and `false` for a free cell. `step`
   * tells the three apart, so a free cell must give exactly `false`.
   */
  private blocked({ v, me, now }: Ground, x: number, y: number): BomberBomb | boolean {
    if (x < 0 || y < 0 || x >= v.w || y >= v.h) return true
    const cell = y * v.w + x
    const kind = v.grid[cell]
    if (kind === BOMBER_CELL.pillar || kind === BOMBER_CELL.wall) return true
    // A robot still inside a brick when its pass runs out may walk out of it.
    if (kind === BOMBER_CELL.brick && !(me.wpass && me.wu > now) && !this.overlaps(x, y)) return true
    // Cells close in spiral order: with 3 closed, the spiral's entries 0, 1 and 2 block.
    if (this.spiral.indexOf(cell) < suddenCells(v, now)) return true
    if (me.bpass) return false
    return (
      v.bombs.find((bomb) => bomb.x === x && bomb.y === y && !bomb.fly && !this.standOn.has(bomb.id)) ?? false
    )
  }

  private step(ground: Ground, [dx, dy]: Direction, length: number): BomberBomb | undefined {
    const { pos } = this
    const [along, across] = dx ? (['x', 'y'] as const) : (['y', 'x'] as const)
    const sign = dx || dy
    const leadingCell = (centre: number) => Math.round(centre + sign * (HALF - 0.0001))
    const target = pos[along] + sign * length
    const entered = leadingCell(target)
    // The rows or columns that the body covers: centred on 2 it is only lane 2, at 2.3 it is lanes
    // 2 and 3.
    const lanes = [...new Set([Math.round(pos[across] - HALF), Math.round(pos[across] + HALF)])]
    const blocks =
      entered === leadingCell(pos[along])
        ? []
        : lanes.map((lane) =>
            dx ? this.blocked(ground, entered, lane) : this.blocked(ground, lane, entered),
          )
    if (!blocks.some(Boolean)) {
      pos[along] = target
      return undefined
    }

    // Rests a hair clear of the cell: stopped on its way right into cell 4, the centre is at
    // 3.119.
    pos[along] = entered - sign * (COVERS + 0.001)
    if (blocks.includes(false)) {
      // At 2.3 with lane 2 free, the robot is drawn back by 0.3 at most, and never by more than
      // the step's length. If only lane 3 were free, 0.7 away, it would stay put.
      const aside = lanes[blocks.indexOf(false)] - pos[across]
      if (Math.abs(aside) < SLIP_REACH) pos[across] += Math.sign(aside) * Math.min(length, Math.abs(aside))
    }
    return lanes.length === 1 && typeof blocks[0] === 'object' ? blocks[0] : undefined
  }
}
