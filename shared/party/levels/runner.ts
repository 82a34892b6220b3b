import { clamp, lerp, round2 } from '#shared/numbers.ts'
import { weightedPick } from '#shared/random.ts'
import { RUNNER_RULES, type RunnerPower } from '../runner-rules.ts'
import { runnerRandom, scatter, type Random } from './random.ts'

// Server and clients build the same track from the same seed: every draw and operation keeps its place.

/** Positions in metres: x along the track, y up from the ground. */
export type RunnerObstacle =
  /** A crate to jump or land on; `x` is its left edge, the sizes count boxes. */
  | { k: 'box'; x: number; w: number; h: number }
  /** A hole in the ground; `p` marks the pit under platforms. */
  | { k: 'gap'; x: number; w: number; p?: true }
  /** A saw around its centre. A moving one has amplitude, period in ms and phase. */
  | { k: 'saw'; x: number; y: number; r: number; a?: number; p?: number; ph?: number }
  /** A hanging pane that only a rolling robot passes. */
  | { k: 'glass'; x: number }
  /** A floating block to land on or run under; `y` is its underside. */
  | { k: 'plat'; x: number; y: number; w: number; h: number }
  /** A wall with an opening that begins at `y` and is `h` high. */
  | { k: 'hole'; x: number; y: number; w: number; h: number }

export interface RunnerPowerSpot {
  i: number
  x: number
  y: number
  k: RunnerPower
}

export interface RunnerChunk {
  readonly obs: readonly Readonly<RunnerObstacle>[]
  readonly pw: readonly Readonly<RunnerPowerSpot>[]
}

/** What one choice puts on the track. */
export interface RunnerPiece {
  list: RunnerObstacle[]
  /** Width along the track. */
  fw: number
  /** A hard place for a power. */
  spot: { x: number; y: number } | null
}

const { CHUNK, FREE } = RUNNER_RULES

/** 0 at the start to 1 from 934 m on. */
export function runnerDifficulty(x: number): number {
  const bonus = x > 300 ? Math.min(0.1, (x - 300) / 1500) : 0
  return Math.min(1, Math.max(0, (x - FREE) / 1000) + bonus)
}

export function pickRunnerObstacle(random: Random, x: number, d: number): RunnerPiece {
  switch (weightedPick(random, [3, 2.6, d > 0.02 ? 2.4 : 0.6, d > 0.04 ? 1.8 : 0.4])) {
    case 1:
      return gap(random, x, d)
    case 2:
      return saw(random, x, d)
    case 3:
      return { list: [{ k: 'glass', x: round2(x + 0.1) }], fw: 0.2, spot: { x: x + 1.4, y: 0.35 } }
    default:
      return crates(random, x, d)
  }
}

function crates(random: Random, x: number, d: number): RunnerPiece {
  let h = 1
  if (random() < lerp(0.15, 0.6, d)) h++
  if (d > 0.15 && random() < lerp(0, 0.4, d)) h++
  const w = random() < lerp(0.15, 0.45, d) ? 2 : 1
  const y = h + (random() < 0.5 ? 0.9 : 2.4)
  return { list: [{ k: 'box', x: round2(x), w, h }], fw: w, spot: { x: x + w / 2, y } }
}

function gap(random: Random, x: number, d: number): RunnerPiece {
  const w = round2(lerp(2.4, 5.2, d) * (0.8 + random() * 0.35))
  return { list: [{ k: 'gap', x: round2(x), w }], fw: w, spot: { x: x + w / 2, y: 2.3 + random() * 0.8 } }
}

function saw(random: Random, x: number, d: number): RunnerPiece {
  const high = d > 0.1 && random() < 0.38
  const r = round2(high ? 0.62 : 0.72 + random() * 0.18)
  const center = round2(x + r)
  const moves = d > 0.25 && random() < lerp(0, 0.6, d)
  const obstacle: RunnerObstacle = moves
    ? {
        k: 'saw',
        x: center,
        y: high ? 2.4 : 0.5,
        r,
        a: 0.9,
        p: Math.round(lerp(1900, 1100, d)),
        ph: round2(random() * Math.PI * 2),
      }
    : { k: 'saw', x: center, y: high ? 2.55 : 0.12, r }
  return { list: [obstacle], fw: 2 * r, spot: high ? { x: x + r + 1.5, y: 2.6 } : { x: x + r, y: 2 } }
}

const crate = (x: number, w: number, h: number): RunnerObstacle => ({ k: 'box', x: round2(x), w, h })

/** Several obstacles that belong together; `min` is the difficulty from which they come, `w` how often. */
export const RUNNER_PATTERNS: readonly {
  min: number
  w: number
  make: (random: Random, x: number, d: number) => RunnerPiece
}[] = [
  {
    min: 0.04,
    w: 2,
    make(random, x, d) {
      const count = random() < d ? 3 : 2
      const space = round2(lerp(3.6, 2.6, d))
      const list = Array.from({ length: count }, (_, m) => crate(x + m * (1 + space), 1, 1))
      return { list, fw: count + (count - 1) * space, spot: null }
    },
  },
  {
    // Stairs.
    min: 0.06,
    w: 2.2,
    make(random, x) {
      const list = [crate(x, 1, 1), crate(x + 1, 1, 2), crate(x + 2, random() < 0.5 ? 2 : 1, 3)]
      return { list, fw: 4, spot: { x: x + 2.5, y: 5.2 } }
    },
  },
  {
    // A low block to roll under.
    min: 0.1,
    w: 2.2,
    make(random, x, d) {
      const w = round2(lerp(2.5, 6, d) * (0.8 + random() * 0.3))
      return {
        list: [{ k: 'plat', x: round2(x), w, y: 0.9, h: 2.2 }],
        fw: w,
        spot: { x: x + w / 2, y: 0.35 },
      }
    },
  },
  {
    // A crate that helps onto a tower.
    min: 0.14,
    w: 2,
    make(random, x, d) {
      const space = round2(lerp(2.8, 1.8, d))
      const tower = random() < 0.5 ? 3 : 2
      return {
        list: [crate(x, 1, 1), crate(x + 1 + space, tower, 3)],
        fw: 1 + space + tower,
        spot: { x: x + 1 + space + tower / 2, y: 5.4 },
      }
    },
  },
  {
    // Platforms over a pit.
    min: 0.18,
    w: 2.4,
    make(random, x, d) {
      const count = 2 + Math.floor(random() * (1 + 2 * d))
      const step = lerp(4.2, 5.2, d)
      const w = round2(lerp(2.4, 1.6, d))
      let y = 0.9 + random() * 0.5
      const platforms = Array.from({ length: count }, (_, m) => {
        const platform = { k: 'plat' as const, x: round2(x + 2.4 + m * step), w, y: round2(y), h: 0.4 }
        y = clamp(y + (random() - 0.45) * 1.1, 0.8, 2.4)
        return platform
      })
      const total = round2(2.4 + (count - 1) * step + w + 2.6)
      const middle = platforms[Math.floor(count / 2)]!
      return {
        list: [{ k: 'gap', x: round2(x), w: total, p: true }, ...platforms],
        fw: total,
        spot: { x: middle.x + middle.w / 2, y: middle.y + 0.4 + 2.6 },
      }
    },
  },
  {
    min: 0.22,
    w: 1.7,
    make(random, x) {
      const y = round2(2.3 + random() * 0.25)
      return { list: [{ k: 'hole', x: round2(x), w: 0.7, y, h: 1.35 }], fw: 0.7, spot: null }
    },
  },
  {
    min: 0.22,
    w: 1.8,
    make(_random, x, d) {
      const space = round2(lerp(4.4, 3, d))
      return {
        list: [
          { k: 'glass', x: round2(x + 0.1) },
          { k: 'saw', x: round2(x + 0.2 + space), y: 0.12, r: 0.72 },
        ],
        fw: 0.2 + space + 0.8,
        spot: null,
      }
    },
  },
  {
    // Crates with a saw on top.
    min: 0.28,
    w: 1.6,
    make(random, x) {
      const w = random() < 0.5 ? 4 : 3
      return {
        list: [crate(x, w, 1), { k: 'saw', x: round2(x + w / 2), y: 1.12, r: 0.7 }],
        fw: w,
        spot: { x: x + w / 2, y: 3.4 },
      }
    },
  },
  {
    // A low saw, then a high one.
    min: 0.32,
    w: 1.6,
    make(_random, x, d) {
      const space = round2(lerp(7, 5.6, d))
      return {
        list: [
          { k: 'saw', x: round2(x + 0.75), y: 0.12, r: 0.75 },
          { k: 'saw', x: round2(x + 1.5 + space), y: 2.45, r: 0.65 },
        ],
        fw: 1.5 + space + 0.7,
        spot: null,
      }
    },
  },
]

const POWERS = ['boost', 'inv', 'wave'] as const

export function buildRunnerChunk(seed: number, index: number): RunnerChunk {
  const obs: RunnerObstacle[] = []
  const pw: RunnerPowerSpot[] = []
  if (index < 0) return { obs, pw }
  const random = runnerRandom(seed ^ scatter(index + 1))
  const start = index * CHUNK
  const end = start + CHUNK - 2.5
  let x = Math.max(start + 1.5 + random() * 3, FREE)
  for (let count = 0; count < 14 && x <= end; count++) {
    const d = runnerDifficulty(x)
    const { list, fw, spot } = pickPiece(random, x, d)
    if (x + fw > end) break
    obs.push(...list)
    if (index > 1 && pw.length === 0 && spot && random() < 0.07) {
      pw.push({
        i: index * 8 + pw.length,
        x: round2(spot.x),
        y: round2(spot.y),
        k: POWERS[Math.floor(random() * 3)]!,
      })
    }
    x += fw + lerp(11, 6, d) + random() * lerp(8, 3.5, d)
  }
  return { obs, pw }
}

function pickPiece(random: Random, x: number, d: number): RunnerPiece {
  const patterns = RUNNER_PATTERNS.filter(({ min }) => min <= d)
  if (patterns.length === 0 || random() >= lerp(0.15, 0.7, d)) return pickRunnerObstacle(random, x, d)
  const picked = weightedPick(
    random,
    patterns.map(({ w }) => w),
  )
  return patterns[Math.max(0, picked)]!.make(random, x, d)
}

const chunks = new Map<string, RunnerChunk>()

/** A stretch of the track, cheap to ask for on every frame; nobody may change it. */
export function runnerChunk(seed: number, index: number): RunnerChunk {
  const key = `${seed}:${index}`
  const known = chunks.get(key)
  if (known) return known
  const chunk = buildRunnerChunk(seed, index)
  if (chunks.size > 400) chunks.clear()
  chunks.set(key, chunk)
  return chunk
}

/** The height of a saw's centre this long after the start. */
export function runnerObstacleY(obstacle: Extract<RunnerObstacle, { y: number }>, ms: number): number {
  if (obstacle.k !== 'saw' || !obstacle.a || !obstacle.p) return obstacle.y
  return obstacle.y + Math.sin((ms / obstacle.p) * Math.PI * 2 + (obstacle.ph ?? 0)) * obstacle.a
}
