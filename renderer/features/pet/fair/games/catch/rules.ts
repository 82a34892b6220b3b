/*
 * Holds the rules of the catch game without any drawing. `step` changes the round in place: it
 * drops items, moves the basket, lets items fall and be taken, and finishes on time or goal. Input
 * sets just the aim or the held sides, which take effect in the next step.
 */
import { clamp } from '#shared/numbers.ts'
import { stallDifficulty } from '#shared/pet/stalls.ts'
import { pickOne } from '#shared/random.ts'
import type { Point } from '#shared/world/geometry.ts'
import {
  blankRound,
  type Chance,
  FIELD_H,
  FIELD_W,
  finish,
  type GameRules,
  type Round,
  say,
  shareScore,
} from '../round.ts'

export const BASKET_Y = 440
export const CATCH_MS = 260
/**
 * Items are caught within these 66 units of height. At 470 units a second that takes 140 ms to
 * cross, so a step of one frame cannot jump it.
 */
const CATCH_BAND = { from: 404, to: 470 }
const RIM = 6
/** Units a second. */
const SPEED = { keys: 780, basket: 1100 }
const END_MS = 400

type ItemKind = 'good' | 'gold' | 'junk'
const POINTS: Record<ItemKind, number> = { good: 1, gold: 3, junk: -2 }

interface Falling extends Point {
  id: number
  vy: number
  kind: ItemKind
  /** Which of the stall's four products, or which piece of junk. */
  icon: number
  turn: number
  spin: number
}

export interface CatchRound extends Round {
  items: Falling[]
  nextId: number
  /**
   * Milliseconds until the next drop.
   */
  dropIn: number
  x: number
  /**
   * Where the basket is heading; `x` is where it is.
   */
  targetX: number
  points: number
  caught: number
  /** `at` is by the round's clock. */
  last: { kind: ItemKind; at: number } | null
  left: boolean
  right: boolean
}

/**
 * Difficulty 0 asks for 24 points with a half basket of 66; difficulty 1 asks for 32 with 54. A
 * smaller `sway` makes the wagon quicker.
 */
export function catchSettings(level: number) {
  const d = stallDifficulty(level)
  return {
    duration: 26_000,
    goal: Math.round(24 + 8 * d),
    junk: 0.23 + 0.15 * d,
    gold: 0.07,
    fall: 1 + 0.35 * d,
    spawn: 1 - 0.25 * d,
    sway: 1900 * (1 - 0.3 * d),
    basketHalf: Math.round(66 - 12 * d),
  }
}

export const wagonX = (t: number, sway: number): number => 400 + 285 * Math.sin(t / sway)

function dropOne(round: CatchRound, random: Chance): void {
  const { gold, junk, fall, sway, spawn } = catchSettings(round.level)
  // One draw decides the kind. At difficulty 0, below 0.07 is gold, below 0.30 junk, and the rest
  // good.
  const luck = random()
  const kind = luck < gold ? 'gold' : luck < gold + junk ? 'junk' : 'good'
  round.items.push({
    id: round.nextId++,
    kind,
    icon: pickOne(random, kind === 'junk' ? [0, 1, 2] : [0, 1, 2, 3]),
    x: clamp(wagonX(round.t, sway) + (random() - 0.5) * 90, 50, 750),
    y: 140,
    vy: (70 + 60 * random()) * fall,
    turn: 0,
    spin: (random() - 0.5) * 220,
  })
  // The pause shrinks from 760 ms to 330, reached after 16.34 seconds, plus up to 180 by chance.
  round.dropIn = (Math.max(330, 760 - round.t / 38) + 180 * random()) * spawn
}

/** The basket follows. */
export function aimAt(round: CatchRound, x: number): void {
  const { basketHalf } = catchSettings(round.level)
  round.targetX = clamp(x, basketHalf, FIELD_W - basketHalf)
}

/** Keys that are held down. */
export function hold(round: CatchRound, held: Partial<Pick<CatchRound, 'left' | 'right'>>): void {
  Object.assign(round, held)
}

function moveBasket(round: CatchRound, dt: number): void {
  // Both keys together give 0, and the aim stays put.
  const way = Number(round.right) - Number(round.left)
  if (way) aimAt(round, round.targetX + (way * SPEED.keys * dt) / 1000)
  const step = (SPEED.basket * dt) / 1000
  round.x += clamp(round.targetX - round.x, -step, step)
}

function take(round: CatchRound, { kind, x }: Falling): void {
  const points = POINTS[kind]
  round.last = { kind, at: round.clock }
  // Junk taken at 1 point leaves 0, not -1, though the floater still says -2.
  round.points = Math.max(0, round.points + points)
  if (points > 0) round.caught++
  say(round, { x, y: 390 }, kind === 'junk' ? 'bad' : kind, points > 0 ? `+${points}` : `${points}`)
}

export const catchRules: GameRules<CatchRound> = {
  newRound: (level) => ({
    ...blankRound(level),
    ...{ items: [], nextId: 1, dropIn: 600, x: 400, targetX: 400 },
    ...{ points: 0, caught: 0, last: null, left: false, right: false },
  }),
  step(round, dt, random) {
    const { duration, goal, fall, basketHalf } = catchSettings(round.level)
    const seconds = dt / 1000
    round.t += dt
    round.dropIn -= dt
    if (round.dropIn <= 0) dropOne(round, random)
    // Moved before the items are tested, so a catch counts against the basket's new place.
    moveBasket(round, dt)
    // The filter also moves and takes items. One that falls past the field just disappears, at no
    // cost.
    round.items = round.items.filter((item) => {
      item.vy = Math.min(470 * fall, item.vy + 330 * fall * seconds)
      item.y += item.vy * seconds
      item.turn += item.spin * seconds
      const isCaught =
        item.y >= CATCH_BAND.from && item.y <= CATCH_BAND.to && Math.abs(item.x - round.x) <= basketHalf - RIM
      if (isCaught) take(round, item)
      return !isCaught && item.y <= FIELD_H
    })
    if (round.t >= duration || round.points >= goal) finish(round, END_MS)
  },
  score: ({ points, level }) => shareScore(points, catchSettings(level).goal),
}
