import { RUNNER_RULES } from '../runner-rules.ts'
import { runnerChunk, type RunnerObstacle } from './runner.ts'

const { CHUNK, BOX, GLASS_W } = RUNNER_RULES
/** A spot's id is this times its chunk, plus its place there. */
const SPOTS_PER_CHUNK = 8

export const chunkAt = (x: number): number => Math.floor(x / CHUNK)

/** Unique within a seed. No obstacle reaches beyond its chunk. */
export const obstacleKey = ({ k, x }: RunnerObstacle): string => `${chunkAt(x)}:${k}:${x}`

/** Where it begins and ends along the track. */
export function spanOf(obstacle: RunnerObstacle): [left: number, right: number] {
  const { x } = obstacle
  if (obstacle.k === 'saw') return [x - obstacle.r, x + obstacle.r]
  if (obstacle.k === 'glass') return [x - GLASS_W / 2, x + GLASS_W / 2]
  return [x, x + obstacle.w * (obstacle.k === 'box' ? BOX : 1)]
}

/** A block that is rolled under, not stood on. */
export const isDuct = (obstacle: RunnerObstacle): boolean => obstacle.k === 'plat' && obstacle.h >= 1

/** Those of the chunk at x, the one before it, and so many after it. */
export function* obstaclesNear(seed: number, x: number, chunksAhead = 0): Generator<RunnerObstacle> {
  for (let index = Math.max(0, chunkAt(x) - 1); index <= chunkAt(x) + chunksAhead; index++)
    yield* runnerChunk(seed, index).obs
}

export function runnerGapAt(seed: number, x: number): Extract<RunnerObstacle, { k: 'gap' }> | undefined {
  for (const obstacle of obstaclesNear(seed, x))
    if (obstacle.k === 'gap' && obstacle.x < x && x < obstacle.x + obstacle.w) return obstacle
  return undefined
}

export const powerSpot = (seed: number, id: number) =>
  runnerChunk(seed, Math.floor(id / SPOTS_PER_CHUNK)).pw.find(({ i }) => i === id)
