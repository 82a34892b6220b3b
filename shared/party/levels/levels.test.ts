import { describe, expect, test } from 'vitest'
import { RUNNER_RULES } from '../runner-rules.ts'
import {
  BRIDGE_LEN,
  BRIDGE_RULES,
  bridgePath,
  bridgeStartSpot,
  buildBridge,
  nearestOnBridge,
  onBridgeGround,
  torchLights,
  torchPhase,
} from './bridge.ts'
import { buildRunnerChunk, runnerDifficulty, runnerObstacleY } from './runner.ts'
import { TOWER_COURSE_R, TOWER_ISLAND, TOWER_PHYSICS, type CourseBlock } from './tower-island.ts'
import { towerCourse } from './tower.ts'

const SEEDS = [1, 2, 77, 123_456_789, 4_000_000_000, 4_294_967_295]

// Worked out by a second program: the server and clients of other versions build exactly these levels.
test.each([
  [1, { x: -9.42, z: 1.51 }, 78.442901, 824.77],
  [123_456_789, { x: 4.77, z: -5.19 }, 62.348451, 835.17],
  [4_000_000_000, { x: -2.18, z: -7.85 }, 81.239525, 833.66],
])('seed %i means the same levels everywhere', (seed, lastPad, bridgeLength, lastObstacle) => {
  expect(towerCourse(seed).pads.at(-1)).toEqual(lastPad)
  expect(bridgePath(seed).len).toBeCloseTo(bridgeLength, 5)
  expect(buildRunnerChunk(seed, 20).obs.at(-1)!.x).toBe(lastObstacle)
})

describe('tower', () => {
  const { PILLAR_R, TOP_Y, TUNNEL_Y, SPAWN_R } = TOWER_ISLAND
  const topOf = (block: CourseBlock) => block.y + block.h / 2
  const footing = ({ r, w, d }: CourseBlock) => r || Math.min(w, d) / 2

  /** The farthest a running player gets while landing `rise` higher. */
  function reach(rise: number): number {
    const { JUMP, GRAV, RUN } = TOWER_PHYSICS
    return (RUN * (JUMP + Math.sqrt(JUMP ** 2 - 2 * GRAV * rise))) / GRAV
  }

  test.each(SEEDS)('seed %i can be climbed from the ground to the top', (seed) => {
    const { blocks, routes } = towerCourse(seed)
    const [east, west] = blocks.filter((block) => block.deco === 'balcony')
    const ways = routes.map((route) => route.map((index) => blocks[index]!))
    expect(ways.map((way, i) => way.length >= [6, 6, 8, 8][i]!)).toEqual([true, true, true, true])
    for (const way of ways.slice(0, 2)) {
      expect(topOf(way[0]!)).toBeGreaterThanOrEqual(0.7 - 1e-9)
      expect(topOf(way[0]!)).toBeLessThanOrEqual(1.2 + 1e-9)
    }
    const jumps = [
      [...ways[0]!, east!],
      [...ways[1]!, west!],
      [west!, ...ways[2]!],
      [east!, ...ways[3]!],
    ]
    for (const way of jumps) {
      for (const [i, to] of way.slice(1).entries()) {
        const from = way[i]!
        const rise = topOf(to) - topOf(from)
        expect(rise).toBeGreaterThan(-2.2 - 1e-9)
        expect(rise).toBeLessThan(1.2 + 1e-9)
        const gap = Math.hypot(to.x - from.x, to.z - from.z) - footing(from) - footing(to)
        expect(gap).toBeLessThan(reach(rise))
      }
    }
    for (const way of ways.slice(2)) {
      const last = way.at(-1)!
      expect(TOP_Y - topOf(last)).toBeLessThan(1.2 + 1e-9)
      expect(Math.hypot(last.x, last.z) - PILLAR_R - footing(last)).toBeLessThan(reach(TOP_Y - topOf(last)))
    }
  })

  test.each(SEEDS)('seed %i leaves the pillar free and gives everyone a place', (seed) => {
    const { blocks, routes, spawns, pads, itemSpots } = towerCourse(seed)
    for (const index of routes.flat()) {
      const { x, z, deco, r, w, d } = blocks[index]!
      const [fromAxis, size] = [Math.hypot(x, z), r || Math.hypot(w, d) / 2]
      expect(fromAxis + size).toBeLessThanOrEqual(TOWER_COURSE_R)
      if (deco !== 'wall') expect(fromAxis - size).toBeGreaterThanOrEqual(PILLAR_R + 0.45)
    }
    expect(spawns).toHaveLength(8)
    for (const { x, z, yaw } of spawns) {
      expect(x + Math.sin(yaw) * SPAWN_R).toBeCloseTo(0)
      expect(z + Math.cos(yaw) * SPAWN_R).toBeCloseTo(0)
    }
    expect(pads.length).toBeLessThanOrEqual(4)
    expect(itemSpots[0]).toEqual({ x: 0, y: TUNNEL_Y, z: 0 })
  })

  test('a course comes again from its seed after eight others have pushed it out', () => {
    const first = towerCourse(500)
    for (let seed = 501; seed < 508; seed++) towerCourse(seed)
    expect(towerCourse(500)).toBe(first)
    towerCourse(508)
    const again = towerCourse(500)
    expect(again).not.toBe(first)
    expect(again).toEqual(first)
  })

  test('only the low 32 bits of the seed count', () => {
    expect(towerCourse(2 ** 32 + 9).blocks).toEqual(towerCourse(9).blocks)
  })
})

describe('bridge', () => {
  const { COLS, ROWS, PATH_MIN, PATH_MAX, WIDTH, GAP_MIN } = BRIDGE_RULES

  test.each(SEEDS)('seed %i leads across in one piece that never meets itself', (seed) => {
    const bridge = bridgePath(seed)
    const { cells, pts, len, torches } = bridge
    expect(cells.length).toBeGreaterThanOrEqual(PATH_MIN)
    expect(cells.length).toBeLessThanOrEqual(PATH_MAX)
    expect(new Set(cells).size).toBe(cells.length)
    expect(cells[0]).toBeLessThan(COLS)
    expect(Math.floor(cells.at(-1)! / COLS)).toBe(ROWS - 1)

    expect(pts[0]!.z).toBeLessThan(0)
    expect(pts.at(-1)!.z).toBeGreaterThan(BRIDGE_LEN)
    for (const { x, z } of pts) expect(onBridgeGround(x, z, bridge)).toBe(true)
    const sampled = pts.filter((_, i) => i % 2 === 0)
    for (const a of sampled) {
      for (const b of sampled) {
        if (b.s - a.s > 7.2) expect(Math.hypot(b.x - a.x, b.z - a.z)).toBeGreaterThanOrEqual(WIDTH + GAP_MIN)
      }
    }
    expect(torches[0]).toBe(0)
    expect(torches.at(-1)).toBeCloseTo(len, 1)
  })

  test('the same seed builds the same bridge', () => {
    expect(buildBridge(5, true)).toEqual(buildBridge(5, true))
    expect(buildBridge(5, true)).not.toEqual(buildBridge(6, true))
  })

  test('where one stands and where one falls', () => {
    const bridge = bridgePath(1)
    expect(onBridgeGround(0, -6, bridge)).toBe(true)
    expect(onBridgeGround(0, -6.01, bridge)).toBe(false)
    expect(onBridgeGround(8.5, -1, bridge)).toBe(false)
    const middle = bridge.pts[100]!
    expect(nearestOnBridge(middle.x, middle.z, bridge).s).toBeCloseTo(middle.s)
    expect(bridgeStartSpot(0, 1)).toEqual({ x: 0, z: -2.2 })
    expect([0, 7].map((i) => bridgeStartSpot(i, 8))).toEqual([
      { x: -7.2, z: -2.2 },
      { x: 7.2, z: -3.6 },
    ])
  })

  test.each([
    [-500, { stage: 'in', k: 0, cycle: 0, next: 10_760 }],
    [380, { stage: 'on', k: 1, cycle: 0, next: 10_380 }],
    [2380, { stage: 'out', k: 1, cycle: 0, next: 8380 }],
    [2760, { stage: 'off', k: 0, cycle: 0, next: 8000 }],
    [10_760, { stage: 'in', k: 0, cycle: 1, next: 10_760 }],
  ])('the torches at %i ms', (ms, phase) => expect(torchPhase(ms)).toEqual(phase))

  test('each cycle lights the torches that the last one left dark', () => {
    const bridge = bridgePath(1)
    const [first, second] = [1000, 11_760].map((ms) => torchLights(bridge, 7, ms))
    expect(first!.map((light, i) => light + second![i]!)).toEqual(bridge.torches.map(() => 1))
    expect(torchLights(bridge, 7, 5000).every((light) => light === 0)).toBe(true)
    expect(torchLights(bridge, 7, 5000, true).every((light) => light === 1)).toBe(true)
  })
})

describe('runner', () => {
  const { CHUNK, FREE, V0, ACC, JUMP, JUMP2, GRAV } = RUNNER_RULES
  const chunks = (seed: number) => Array.from({ length: 60 }, (_, i) => buildRunnerChunk(seed, i))

  test.each(SEEDS)('seed %i can be run', (seed) => {
    for (const [index, { obs }] of chunks(seed).entries()) {
      for (const o of obs) {
        const left = o.k === 'saw' ? o.x - o.r : o.x
        expect(left).toBeGreaterThanOrEqual(Math.max(FREE, index * CHUNK + 1.5) - 0.01)
        expect('w' in o ? left + o.w : left).toBeLessThanOrEqual(index * CHUNK + 37.51)
        // A crate is reached with a double jump, a hole is crossed with a single one at the track's own speed.
        if (o.k === 'box') expect(o.h).toBeLessThan((JUMP ** 2 + JUMP2 ** 2) / (2 * GRAV))
        if (o.k === 'gap' && !o.p) {
          const speed = Math.sqrt(V0 ** 2 + 2 * ACC * o.x)
          expect(o.w).toBeLessThan((speed * 2 * JUMP) / GRAV)
        }
      }
    }
  })

  test('powers come from the third chunk on, at most one each', () => {
    const all = SEEDS.flatMap(chunks)
    const found = all.flatMap(({ pw }, i) => pw.map(({ i: id }) => [id, (i % 60) * 8]))
    expect(found.length).toBeGreaterThan(0)
    for (const [id, expected] of found) expect(id).toBe(expected)
    expect(all.filter((_, i) => i % 60 < 2).flatMap(({ pw }) => pw)).toEqual([])
    expect(all.every(({ pw }) => pw.length <= 1)).toBe(true)
  })

  test('a chunk depends on the seed and its number alone', () => {
    expect(buildRunnerChunk(3, 20)).toEqual(chunks(3)[20])
    expect(buildRunnerChunk(3, -1)).toEqual({ obs: [], pw: [] })
  })

  test.each([
    [34, 0],
    [300, 0.266],
    [934, 1],
  ])('the difficulty at %i m is %f', (x, d) => expect(runnerDifficulty(x)).toBeCloseTo(d))

  test('a moving saw swings round its height', () => {
    const saw = { k: 'saw', x: 0, y: 2, r: 0.7 } as const
    expect(runnerObstacleY(saw, 400)).toBe(2)
    const moving = { ...saw, a: 0.9, p: 1000, ph: 0 }
    expect([0, 250, 750].map((ms) => runnerObstacleY(moving, ms))).toEqual([2, 2.9, 1.1])
  })
})
