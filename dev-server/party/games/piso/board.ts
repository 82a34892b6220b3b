import { advanceSequence, FLOOR_COLORS } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { type FloorWord, UNLIT } from '#shared/party/views/floor.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import { upTo } from '../room-props.ts'

const { PISO_N, PISO_SAFE, PISO_INK, PISO_SEQ_MIN, PISO_SEQ_TILES, PISO_SEQ_DECOYS } = PARTY_RULES
export const TILES = upTo(PISO_N * PISO_N)
const COLORS = upTo(FLOOR_COLORS.length)
/** Draws without any decoy before one is taken as it is: a test's chance may be a constant. */
const LAST_TRIES = 20

type Random = () => number

export interface Board {
  tiles: number[]
  word: number
  ink: number
  seq?: FloorWord[]
}

/** The first, the second and every later turn. */
const stepOf = (turn: number) => Math.min(turn, 3) - 1
const copies = (color: number, count: number) => Array<number>(count).fill(color)
const colorsBut = (...taken: number[]) => COLORS.filter((color) => !taken.includes(color))

function scatter(random: Random, free: number[], colors: number[]): number[] {
  const places = shuffled(random, free)
  return TILES.map((tile) => colors[places.indexOf(tile)] ?? UNLIT)
}

export function colorBoard(random: Random, turn: number, holes: number[]): Board {
  const [word, ink, ...others] = shuffled(random, COLORS)
  const free = TILES.filter((tile) => !holes.includes(tile))
  const rest = free.map(() => pickOne(random, others))
  const colors = [...copies(word, PISO_SAFE[stepOf(turn)]), ...copies(ink, PISO_INK), ...rest]
  return { word, ink, tiles: scatter(random, free, colors) }
}

/** Everybody can finish it from the tile they stand on, which stays dark. */
export function sequenceBoard(random: Random, turn: number, standOn: number[]): Board {
  const words = shuffled(random, COLORS).slice(0, PISO_SEQ_MIN + stepOf(turn))
  const seq = words.map((w) => ({ w, i: pickOne(random, colorsBut(w)) }))
  const free = TILES.filter((tile) => !standOn.includes(tile))
  const wanted = words.flatMap((word) => copies(word, PISO_SEQ_TILES[stepOf(turn)]))
  for (let count: number = PISO_SEQ_DECOYS; ; count--) {
    const decoys = upTo(count).map(() => pickOne(random, colorsBut(...words)))
    const tiles = scatter(random, free, [...wanted, ...decoys])
    if (count === -LAST_TRIES || standOn.every((tile) => wayThrough(tiles, words, tile)))
      return { word: seq[0].w, ink: seq[0].i, seq, tiles }
  }
}

const neighbours = (tile: number) =>
  [tile - PISO_N, tile + PISO_N, tile % PISO_N ? tile - 1 : -1, (tile + 1) % PISO_N ? tile + 1 : -1].filter(
    (next) => next in TILES,
  )

/** The shortest walk from tile to tile that steps on the colours in their order; it begins with `from`. */
export function wayThrough(tiles: number[], words: number[], from: number): number[] | null {
  const queue = [{ way: [from], done: 0 }]
  const seen = new Set<string>()
  for (const { way, done: before } of queue) {
    const tile = way.at(-1)!
    const done = advanceSequence(words, before, tiles[tile])
    if (done === words.length) return way
    if (seen.has(`${tile}:${done}`)) continue
    seen.add(`${tile}:${done}`)
    for (const next of neighbours(tile)) queue.push({ way: [...way, next], done })
  }
  return null
}
