import { stallDifficulty } from '#shared/pet/stalls.ts'
import { shuffled } from '#shared/random.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { blankRound, finish, type GameRules, type Round, say, shareScore } from '../round.ts'

export const SHELF_ROWS_Y = [128, 220, 312]
export const SHELF_COLS_X = [175, 325, 475, 625]
const SNAP_RADIUS = 62
const TAP_UNITS = 8
const HASTY_MS = 500
export const SHAKE_MS = 400
const END_MS = { timeUp: 250, allPlaced: 900 }

interface Slot extends Point {
  product: number
  item: number | null
}

interface Item extends Point {
  id: number
  product: number
  slot: number | null
}

export interface ShelvesRound extends Round {
  slots: Slot[]
  items: Item[]
  /** Milliseconds lost by wrong places. */
  penalty: number
  drag: { item: number; at: Point; from: Point; moved: boolean } | null
  selected: number | null
  /** By the round's clock. */
  tappedAt: number
  /** `at` is by the round's clock. */
  shaking: { slot: number; at: number } | null
  placed: number
}

export function shelvesSettings(level: number) {
  const d = stallDifficulty(level)
  return { duration: Math.round(36_000 - 12_000 * d), penalty: Math.round(1500 + 1000 * d) }
}

const seconds = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 3 })

/** "1,5" */
export const penaltySeconds = (level: number): string => seconds.format(shelvesSettings(level).penalty / 1000)

export const timeLeft = ({ level, t, penalty }: ShelvesRound): number =>
  shelvesSettings(level).duration - t - penalty

export function placeIn(round: ShelvesRound, item: number, slot: number): void {
  const [held, place] = [round.items[item], round.slots[slot]]
  if (held.slot !== null || place.item !== null) return
  round.selected = null
  const above = { x: place.x, y: place.y - 40 }
  if (held.product !== place.product) {
    round.penalty += shelvesSettings(round.level).penalty
    round.shaking = { slot, at: round.clock }
    return say(round, above, 'bad', `-${penaltySeconds(round.level)}s`)
  }
  held.slot = slot
  place.item = item
  round.placed++
  say(round, above, 'good', '+1')
  if (round.placed === round.slots.length) finish(round, END_MS.allPlaced)
}

/** The nearest in reach, whether it is free or not. */
function slotAt({ slots }: ShelvesRound, point: Point): number | null {
  const distances = slots.map((slot) => distance(slot, point))
  const nearest = Math.min(...distances)
  return nearest < SNAP_RADIUS ? distances.indexOf(nearest) : null
}

export const toggle = (round: ShelvesRound, item: number): void => {
  round.selected = round.selected === item ? null : item
}

/** `item` is the one under the pointer. */
export function pressAt(round: ShelvesRound, point: Point, item: number | null): void {
  if (item !== null) {
    round.drag = { item, at: point, from: point, moved: false }
  } else if (round.selected !== null) {
    const slot = slotAt(round, point)
    if (slot === null) round.selected = null
    else placeIn(round, round.selected, slot)
  }
}

export function dragTo({ drag }: ShelvesRound, point: Point): void {
  if (!drag) return
  drag.at = point
  drag.moved ||= distance(point, drag.from) > TAP_UNITS
}

export function drop(round: ShelvesRound): void {
  const { drag } = round
  if (!drag) return
  round.drag = null
  if (!drag.moved) {
    // The second half of a double click leaves chosen what the first has chosen.
    const isHasty = round.selected === drag.item && round.clock - round.tappedAt < HASTY_MS
    round.tappedAt = round.clock
    if (!isHasty) toggle(round, drag.item)
    return
  }
  const slot = slotAt(round, drag.at)
  if (slot !== null) placeIn(round, drag.item, slot)
}

export const shelvesRules: GameRules<ShelvesRound> = {
  newRound(level, random) {
    const slots = SHELF_ROWS_Y.flatMap((y) =>
      shuffled(random, [0, 1, 2, 3]).map((product, column) => ({
        ...{ x: SHELF_COLS_X[column], y, product },
        item: null,
      })),
    )
    const items = shuffled(
      random,
      slots.map(({ product }) => product),
    ).map((product, id) => ({
      ...{ id, product, slot: null },
      x: 400 + ((id % 6) - 2.5) * 70,
      y: 418 + 50 * Math.floor(id / 6),
    }))
    return {
      ...blankRound(level),
      ...{ slots, items, penalty: 0, drag: null, selected: null, tappedAt: 0, shaking: null, placed: 0 },
    }
  },
  step(round, dt) {
    round.t += dt
    if (timeLeft(round) > 0) return
    round.drag = null
    finish(round, END_MS.timeUp)
  },
  score: ({ placed, slots }) => shareScore(placed, slots.length),
}
