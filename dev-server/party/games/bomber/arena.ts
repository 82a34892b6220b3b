import { BOMBER_POWERUPS, BOMBER_RULES, type BomberPowerup } from '#shared/party/bomber-rules.ts'
import {
  BOMBER_CELL,
  type BomberBomb,
  type BomberPlayer,
  type BomberView,
  isPillar,
} from '#shared/party/views/bomber.ts'
import { shuffled } from '#shared/random.ts'
import { byPlayer, type Match } from '../rules.ts'

const { READY_MS, SUDDEN_AT_MS, SOFT_RATE, BOMBS0, FIRE0 } = BOMBER_RULES
const CROWD = 5
const CLEAR_STEPS = 2

export interface Bomb extends BomberBomb {
  owner: string
  reach: number
  goesOffAt: number
}

export interface Blast {
  id: string
  c: number[]
  at: number
  by: string
  /** Where it took a brick. */
  rubble: number[]
}

export interface Arena extends Pick<
  BomberView,
  'phase' | 'w' | 'h' | 'spawns' | 'players' | 'winner' | 'sdAt' | 'pts'
> {
  grid: string[]
  /** By cell. Those under a brick are hidden. */
  items: Map<number, BomberPowerup>
  bombs: Bomb[]
  blasts: Blast[]
  /** By player: their cell, when they were blown up, and when their curse lays its next bomb. */
  cells: Record<string, number>
  outAt: Record<string, number>
  autoAt: Record<string, number>
  /** Of bombs, through the whole game: a screen shows each id's blast only once. */
  serial: number
}

export const DIRECTIONS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const

export const cellOf = ({ w }: Arena, { x, y }: { x: number; y: number }): number => y * w + x
export const placeOf = ({ w }: Arena, cell: number) => ({ x: cell % w, y: Math.floor(cell / w) })

/** -1 beyond the edge. */
export function beside(arena: Arena, cell: number, dx: number, dy: number): number {
  const { x, y } = placeOf(arena, cell)
  return x + dx >= 0 && x + dx < arena.w && y + dy >= 0 && y + dy < arena.h ? cell + dy * arena.w + dx : -1
}

export const bombOn = (arena: Arena, cell: number) => arena.bombs.find((bomb) => cellOf(arena, bomb) === cell)

export const isFree = (arena: Arena, cell: number): boolean =>
  arena.grid[cell] === BOMBER_CELL.floor && !bombOn(arena, cell)

export const living = ({ players }: Arena): string[] => Object.keys(players).filter((id) => players[id].alive)

const newPlayer = (): BomberPlayer => ({
  alive: true,
  b: BOMBS0,
  f: FIRE0,
  sp: 0,
  heart: 0,
  kick: false,
  glove: false,
  remote: false,
  bpass: false,
  wpass: false,
  wu: 0,
  curse: null,
  cu: 0,
  inv: 0,
})

export function buildArena(match: Match, before: Arena | undefined): Arena {
  const [w, h] = match.players.length < CROWD ? [13, 11] : [15, 13]
  const [right, bottom] = [w - 1, h - 1]
  const starts = [
    [0, 0],
    [right, bottom],
    [right, 0],
    [0, bottom],
    [right / 2, 0],
    [right / 2, bottom],
  ].slice(0, match.players.length)
  const spawns = byPlayer(match.players, (_, at) => starts[at][1] * w + starts[at][0])

  const grid = Array.from({ length: w * h }, (_, cell) => {
    const [x, y] = [cell % w, Math.floor(cell / w)]
    if (isPillar(x, y)) return BOMBER_CELL.pillar
    const isClear = starts.some((start) => Math.abs(start[0] - x) + Math.abs(start[1] - y) <= CLEAR_STEPS)
    return !isClear && match.random() < SOFT_RATE ? BOMBER_CELL.brick : BOMBER_CELL.floor
  })
  const bricks = [...grid.keys()].filter((cell) => grid[cell] === BOMBER_CELL.brick)
  const powers = Object.entries(BOMBER_POWERUPS).flatMap(([key, { n }]) =>
    Array<BomberPowerup>(n).fill(key as never),
  )
  const hidingPlaces = shuffled(match.random, bricks).slice(0, powers.length)

  return {
    phase: 'ready',
    w,
    h,
    spawns,
    players: byPlayer(match.players, newPlayer),
    winner: null,
    sdAt: match.now + READY_MS + SUDDEN_AT_MS,
    pts: before?.pts ?? byPlayer(match.players, () => 0),
    grid,
    items: new Map(hidingPlaces.map((cell, at) => [cell, powers[at]])),
    bombs: [],
    blasts: [],
    cells: { ...spawns },
    outAt: {},
    autoAt: {},
    serial: before?.serial ?? 0,
  }
}
