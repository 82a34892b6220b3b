import { clamp, round2 } from '#shared/numbers.ts'
import { weightedPick } from '#shared/random.ts'
import { bridgeRandom } from './random.ts'

// Server and clients build the same bridge from the same seed: every draw and operation keeps its place.

/** Lengths in metres, times in milliseconds. */
export const BRIDGE_RULES = {
  /** The bridge is planned on a grid that lies across the chasm, row 0 at the start. */
  COLS: 7,
  ROWS: 13,
  CELL: 2.4,
  WIDTH: 1.6,
  /** One still stands this far beyond the deck's edge. */
  FOOT: 0.32,
  /** Least clearance between two stretches that are far apart along the bridge. */
  GAP_MIN: 1.4,
  JITTER: 0.4,
  START_D: 6,
  END_D: 7,
  /** Bounds of the number of cells that the bridge passes through. */
  PATH_MIN: 24,
  PATH_MAX: 40,
  TORCH_EVERY: 5,
  /** The bridge shows within this distance of a lit torch. */
  TORCH_R: 3.1,
  SHOW_IN_MS: 380,
  SHOW_MS: 2_000,
  SHOW_OUT_MS: 380,
  HIDE_MS: 8_000,
  READY_MS: 4_000,
  ROUND_MS: 100_000,
  /** Time that the others have left once the first has arrived. */
  AFTER_FIRST_MS: 25_000,
  OVER_MS: 5_000,
  FALL_BACK_MS: 1_300,
  MAX_SPEED: 8.4,
} as const

const { COLS, ROWS, CELL, WIDTH, FOOT, GAP_MIN, JITTER, START_D, END_D, PATH_MIN, PATH_MAX } = BRIDGE_RULES
const { SHOW_IN_MS, SHOW_MS, SHOW_OUT_MS, HIDE_MS, TORCH_EVERY } = BRIDGE_RULES

/** The grid reaches this far to both sides of x = 0, and from z = 0 to `BRIDGE_LEN`. */
export const BRIDGE_HALF_W = (COLS * CELL) / 2
export const BRIDGE_LEN = ROWS * CELL
export const BRIDGE_FINISH_Z = BRIDGE_LEN + 1.8
export const BRIDGE_FOOT_REACH = WIDTH / 2 + FOOT
export const TORCH_CYCLE_MS = SHOW_IN_MS + SHOW_MS + SHOW_OUT_MS + HIDE_MS

interface Spot {
  readonly x: number
  readonly z: number
}

export interface BridgePoint extends Spot {
  /** Length of the way from the first point to here. */
  readonly s: number
}

export interface BridgeLayout {
  readonly cells: readonly number[]
  /** The middle of the deck. */
  readonly pts: readonly BridgePoint[]
  readonly len: number
  /** Where the torches stand, as lengths along `pts`. */
  readonly torches: readonly number[]
}

export const bridgeCellIndex = (column: number, row: number): number => row * COLS + column

export function bridgeCellCenter(index: number): Spot {
  return {
    x: -BRIDGE_HALF_W + ((index % COLS) + 0.5) * CELL,
    z: (Math.floor(index / COLS) + 0.5) * CELL,
  }
}

/** Forward, to both sides, back. */
const MOVES = [
  { column: 0, row: 1, weight: 2.2 },
  { column: 1, row: 0, weight: 3 },
  { column: -1, row: 0, weight: 3 },
  { column: 0, row: -1, weight: 1.6 },
]

/** The cells from the first to the last row; the way never touches itself. */
export function bridgeCellPath(seed: number): number[] {
  const random = bridgeRandom(seed)
  for (let attempt = 0; attempt < 400; attempt++) {
    const start = 1 + Math.floor(random() * (COLS - 2))
    const path = [start]
    /** Each cell's place in the path, or -1. */
    const places = Array.from({ length: COLS * ROWS }, () => -1)
    places[start] = 0
    let budget = 6000

    const isFree = (column: number, row: number) => {
      if (row === 0 || places[bridgeCellIndex(column, row)] !== -1) return false
      // Only the last two cells of the path may touch a new one.
      for (let r = Math.max(0, row - 1); r <= Math.min(ROWS - 1, row + 1); r++) {
        for (let c = Math.max(0, column - 1); c <= Math.min(COLS - 1, column + 1); c++) {
          const place = places[bridgeCellIndex(c, r)]!
          if (place !== -1 && place < path.length - 2) return false
        }
      }
      return true
    }

    const extend = (): boolean => {
      if (--budget <= 0) return false
      const last = path.at(-1)!
      const lastRow = Math.floor(last / COLS)
      if (lastRow === ROWS - 1) return path.length >= PATH_MIN
      if (path.length >= PATH_MAX) return false
      const next = MOVES.map((move) => ({
        column: (last % COLS) + move.column,
        row: lastRow + move.row,
        weight: move.weight,
      })).filter(
        ({ column, row }) =>
          column >= 0 &&
          column < COLS &&
          row >= 0 &&
          row < ROWS &&
          isFree(column, row) &&
          !(row === ROWS - 1 && path.length + 1 < PATH_MIN),
      )
      while (next.length > 0) {
        const picked = weightedPick(
          random,
          next.map(({ weight }) => weight),
        )
        const [{ column, row }] = next.splice(picked, 1) as [(typeof next)[number]]
        const cell = bridgeCellIndex(column, row)
        places[cell] = path.length
        path.push(cell)
        if (extend()) return true
        path.pop()
        places[cell] = -1
        if (budget <= 0) return false
      }
      return false
    }

    if (extend()) return path
  }
  return Array.from({ length: ROWS }, (_, row) => bridgeCellIndex(row % 4 < 2 ? 1 : 5, row))
}

/** One attempt; null when the bridge comes back too near itself, unless that is allowed. */
export function buildBridge(seed: number, lenient: boolean): BridgeLayout | null {
  const cells = bridgeCellPath(seed)
  const random = bridgeRandom((seed >>> 0) ^ 0x5bd1e995)
  const controls = cells.map((cell, i): Spot => {
    const center = bridgeCellCenter(cell)
    const part = i === 0 || i === cells.length - 1 ? 0.3 : 1
    const x = center.x + (random() - 0.5) * 2 * JITTER * part
    const z = center.z + (random() - 0.5) * 2 * JITTER * part
    return { x, z }
  })
  // The ends lie on the pads.
  controls.unshift({ x: controls[0]!.x, z: -1.6 })
  controls.push({ x: controls.at(-1)!.x, z: BRIDGE_LEN + 1.6 })

  const pts = measure(smooth(controls))
  if (!lenient && comesTooNear(pts)) return null
  const len = pts.at(-1)!.s
  const stretches = Math.max(2, Math.round(len / TORCH_EVERY))
  const torches = Array.from({ length: stretches + 1 }, (_, m) => round2((len * m) / stretches))
  return { cells, pts, len, torches }
}

/** A Catmull-Rom spline through the points, ten samples for each stretch. */
function smooth(controls: Spot[]): Spot[] {
  const samples: Spot[] = []
  for (let k = 0; k < controls.length - 1; k++) {
    const p0 = controls[Math.max(0, k - 1)]!
    const p1 = controls[k]!
    const p2 = controls[k + 1]!
    const p3 = controls[Math.min(controls.length - 1, k + 2)]!
    for (let m = 0; m < 10; m++) {
      const t = m / 10
      samples.push({ x: catmullRom(p0.x, p1.x, p2.x, p3.x, t), z: catmullRom(p0.z, p1.z, p2.z, p3.z, t) })
    }
  }
  samples.push(controls.at(-1)!)
  return samples
}

function catmullRom(p0: number, p1: number, p2: number, p3: number, t: number): number {
  const t2 = t * t
  const t3 = t2 * t
  return (
    0.5 * (2 * p1 + (-p0 + p2) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t2 + (-p0 + 3 * p1 - 3 * p2 + p3) * t3)
  )
}

function measure(samples: Spot[]): BridgePoint[] {
  let s = 0
  return samples.map(({ x, z }, i) => {
    const before = samples[i - 1]
    if (before) s += Math.hypot(x - before.x, z - before.z)
    return { x, z, s }
  })
}

function comesTooNear(pts: BridgePoint[]): boolean {
  const clearance = WIDTH + GAP_MIN
  for (let i = 0; i < pts.length; i += 2) {
    const a = pts[i]!
    for (let j = i + 2; j < pts.length; j += 2) {
      const b = pts[j]!
      if (b.s - a.s >= 2.4 * clearance && Math.hypot(b.x - a.x, b.z - a.z) < clearance) return true
    }
  }
  return false
}

const bridges = new Map<number, BridgeLayout>()

/** The bridge of a seed; nobody may change it. */
export function bridgePath(seed: number): BridgeLayout {
  let bridge = bridges.get(seed) ?? null
  if (bridge) return bridge
  for (let attempt = 0; !bridge; attempt++) bridge = buildBridge(seed + 7919 * attempt, attempt === 11)
  if (bridges.size > 30) bridges.clear()
  bridges.set(seed, bridge)
  return bridge
}

/** Distance to the middle of the deck, and the length along the bridge where it is nearest. */
export function nearestOnBridge(x: number, z: number, { pts }: BridgeLayout): { d: number; s: number } {
  const nearest = { d: Infinity, s: 0 }
  for (let i = 0; i < pts.length - 1; i++) {
    const a = pts[i]!
    const b = pts[i + 1]!
    const dx = b.x - a.x
    const dz = b.z - a.z
    const u = clamp(((x - a.x) * dx + (z - a.z) * dz) / (dx * dx + dz * dz || 1e-9), 0, 1)
    const d = Math.hypot(x - (a.x + dx * u), z - (a.z + dz * u))
    if (d < nearest.d) {
      nearest.d = d
      nearest.s = a.s + (b.s - a.s) * u
    }
  }
  return nearest
}

/** Whether someone here stands on a pad or on the bridge. */
export function onBridgeGround(x: number, z: number, bridge: BridgeLayout): boolean {
  if (Math.abs(x) <= BRIDGE_HALF_W) {
    if (z >= -START_D && z < 0) return true
    if (z > BRIDGE_LEN && z <= BRIDGE_LEN + END_D) return true
  }
  return nearestOnBridge(x, z, bridge).d <= BRIDGE_FOOT_REACH
}

/** Players start in two staggered lines across the pad. */
export function bridgeStartSpot(index: number, players: number): { x: number; z: number } {
  const span = 2 * BRIDGE_HALF_W - 2.4
  const x = players <= 1 ? 0 : round2(-span / 2 + (span * index) / (players - 1))
  return { x, z: index % 2 ? -3.6 : -2.2 }
}

export interface TorchPhase {
  stage: 'in' | 'on' | 'out' | 'off'
  /** How far the torches are lit, 0 to 1. */
  k: number
  cycle: number
  /** Time until the next cycle. */
  next: number
}

/** Where the torches are in their cycle this long after the round has started. */
export function torchPhase(ms: number): TorchPhase {
  const time = Math.max(0, ms)
  const cycle = Math.floor(time / TORCH_CYCLE_MS)
  const o = time - cycle * TORCH_CYCLE_MS
  const next = TORCH_CYCLE_MS - o
  if (o < SHOW_IN_MS) return { stage: 'in', k: o / SHOW_IN_MS, cycle, next }
  if (o < SHOW_IN_MS + SHOW_MS) return { stage: 'on', k: 1, cycle, next }
  if (o < SHOW_IN_MS + SHOW_MS + SHOW_OUT_MS) {
    return { stage: 'out', k: 1 - (o - SHOW_IN_MS - SHOW_MS) / SHOW_OUT_MS, cycle, next }
  }
  return { stage: 'off', k: 0, cycle, next }
}

/** Each torch's light, 0 to 1. One cycle lights every second torch, the next one the others. */
export function torchLights({ torches }: BridgeLayout, seed: number, ms: number, all = false): number[] {
  const { stage, k, cycle } = torchPhase(ms)
  return torches.map((_, n) => {
    if (all) return 1
    if ((n + cycle + seed) % 2 !== 0) return 0
    const along = torches.length === 1 ? 0 : n / (torches.length - 1)
    if (stage === 'in') return clamp((k - along) * 5 + 1, 0, 1)
    if (stage === 'out') return clamp((k - (1 - along)) * 5 + 1, 0, 1)
    return stage === 'on' ? 1 : 0
  })
}
