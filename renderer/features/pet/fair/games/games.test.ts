/*
 * Checks the four restock games by playing their rules directly, with no screen. The first part
 * plays whole rounds through scoreOf at three levels, once with a scripted skilled player and once
 * with an idle one, and compares the scores. The tests after it set up a single round by hand,
 * change its state in place, call the same functions the players use, and read the round back.
 * Since the rules mutate the round they are given, each expectation depends on the calls before it
 * within its test.
 */
import { expect, test } from 'vitest'
import { mulberry32 } from '#shared/random.ts'
import { aimAt, BASKET_Y, catchRules, catchSettings } from './catch/rules.ts'
import { CUSTOMER_X, ordersRules, putInBag } from './orders/rules.ts'
import { pestsRules, PLATE_POINTS, swat } from './pests/rules.ts'
import { advance, type GameRules, type Round } from './round.ts'
import { dragTo, drop, placeIn, pressAt, shelvesRules, timeLeft } from './shelves/rules.ts'

const FRAME_MS = 16

/** Plays to the end, with a move each so many milliseconds. */
function scoreOf<Of extends Round>(
  rules: GameRules<Of>,
  { level, everyMs = 0, move }: { level: number; everyMs?: number; move?: (round: Of) => void },
): number {
  // Seeding by the level makes a run repeat exactly. One generator serves newRound and the later
  // steps, so an extra draw anywhere shifts what follows.
  const random = mulberry32(level)
  const round = rules.newRound(level, random)
  for (let time = 0; time < 60_000; time += FRAME_MS) {
    if (advance(rules, round, FRAME_MS, random)) return rules.score(round)
    // True for one frame in each period even where 16 doesn't divide it: with 450 the frame at 464
    // qualifies (464 % 450 = 14), the one at 480 doesn't. Without a move the default of 0 is never
    // used as a divisor. Moves stop once restMs is set.
    if (move && round.restMs === null && time % everyMs < FRAME_MS) move(round)
  }
  throw new Error('It never ends')
}

const GAMES = {
  orders: (level: number, skilled: boolean) =>
    scoreOf(ordersRules, {
      level,
      everyMs: 400,
      move: skilled
        ? (round) => {
            const customer = round.customers.find(({ state }) => state === 'wait')
            // The bag's length serves as the place in the order: with two products in the bag,
            // order[2] comes next. Serving empties the bag, which starts the count over.
            if (customer) putInBag(round, customer.order[round.bag.length])
          }
        : undefined,
    }),
  pests: (level: number, skilled: boolean) =>
    scoreOf(pestsRules, {
      level,
      everyMs: 450,
      move: skilled ? (round) => round.roaches[0] && swat(round, round.roaches[0]) : undefined,
    }),
  shelves: (level: number, skilled: boolean) =>
    scoreOf(shelvesRules, {
      level,
      everyMs: 1500,
      move: skilled
        ? (round) => {
            // The assertion relies on the round no longer running once everything is placed, since
            // moves are made only while restMs is null.
            const item = round.items.find(({ slot }) => slot === null)!
            placeIn(
              round,
              item.id,
              round.slots.findIndex((slot) => slot.item === null && slot.product === item.product),
            )
          }
        : undefined,
    }),
  catch: (level: number, skilled: boolean) =>
    scoreOf(catchRules, {
      level,
      everyMs: 100,
      move: skilled
        ? (round) => {
            // A larger y is lower down, so this picks the good thing that will reach the basket's
            // height first and passes over those already below it.
            const [next] = round.items
              .filter(({ kind, y }) => kind !== 'junk' && y < BASKET_Y)
              .toSorted((a, b) => b.y - a.y)
            if (next) aimAt(round, next.x)
          }
        : (round) => aimAt(round, 0),
    }),
}

test.each(Object.entries(GAMES))(
  '%s: skill earns a full restock at every level, idling little',
  (_, play) => {
    for (const level of [1, 4, 8]) {
      // The two bounds lie far apart, so a change of balance has to move a score a long way before
      // this fails.
      expect(play(level, true), `level ${level}`).toBeGreaterThanOrEqual(90)
      expect(play(level, false), `level ${level}`).toBeLessThan(40)
    }
  },
)

test('an order is served to whoever waited longest, and only once it is waited for', () => {
  const round = ordersRules.newRound(1, Math.random)
  const customer = (id: number, patience: number, state: 'in' | 'wait') => ({
    ...{ id, patience, state, slot: id, look: 0, order: [2, 0, 2], patienceMax: 20_000, since: 0 },
  })
  round.customers = [customer(0, 1, 'in'), customer(1, 900, 'wait'), customer(2, 500, 'wait')]
  // The fourth product fills the bag and the fifth is dropped. On the way [2, 2, 1] has the right
  // length but the wrong contents, so nobody is served.
  for (const product of [2, 2, 1, 0, 0]) putInBag(round, product)
  expect(round).toMatchObject({ served: 0, bag: [2, 2, 1, 0] })
  round.bag = []
  // The order [2, 0, 2] is met in another sequence. Customer 2 goes first with 500 left against
  // 900; customer 0 has just 1 left but is still arriving and doesn't count.
  for (const product of [0, 2, 2]) putInBag(round, product)
  expect(round).toMatchObject({ served: 1, bag: [], floaters: [{ x: CUSTOMER_X[2], text: '+1 pedido' }] })
  expect(round.customers.map(({ state }) => state)).toEqual(['in', 'wait', 'happy'])
})

test('a tough roach takes two taps, the nearer one is hit, and without food they all go home', () => {
  const random = mulberry32(3)
  const round = pestsRules.newRound(1, random)
  while (round.next < 5) pestsRules.step(round, FRAME_MS, random)
  expect(round.roaches.filter(({ tough }) => tough).map(({ id }) => id)).toEqual([4])
  const tough = round.roaches.at(-1)!
  const other = round.roaches[0]
  Object.assign(tough, { x: 300, y: 300 })
  Object.assign(other, { x: 330, y: 300 })
  // The tap lies 10 from the tough roach and 20 from the other, so the tough one takes it, both
  // times.
  swat(round, { x: 310, y: 300 })
  expect([tough.hp, round.kills]).toEqual([1, 0])
  swat(round, { x: 310, y: 300 })
  expect([round.roaches.includes(tough), round.roaches.includes(other), round.kills]).toEqual([
    false,
    true,
    1,
  ])
  // With nothing left to eat, the rest must leave by themselves; kills and escapes then add up to
  // the 16 of level 1.
  round.bites = PLATE_POINTS.map(() => 0)
  while (round.restMs === null) pestsRules.step(round, FRAME_MS, random)
  expect(round.kills + round.escaped).toBe(16)
})

test('a wrong shelf costs time, a filled one nothing, and a tap chooses', () => {
  const round = shelvesRules.newRound(1, mulberry32(1))
  const { items, slots } = round
  const drag = (item: number, slot: number) => {
    pressAt(round, items[item], item)
    dragTo(round, slots[slot])
    drop(round)
  }
  const fits = slots.findIndex(({ product }) => product === items[0].product)
  const wrong = slots.findIndex(({ product }) => product !== items[0].product)
  drag(0, wrong)
  expect([timeLeft(round), items[0].slot]).toEqual([34_500, null])
  drag(0, fits)
  drag(1, fits)
  // Neither the right drop nor the one on the slot just filled moves the time from 34_500. The
  // second item stays unplaced.
  expect([timeLeft(round), items[0].slot, items[1].slot, round.placed]).toEqual([34_500, fits, null, 1])

  const tap = () => {
    pressAt(round, items[1], 1)
    drop(round)
  }
  tap()
  // Of a double click.
  tap()
  expect(round.selected).toBe(1)
  // Puts enough time between the taps for the next one to count by itself and undo the choice.
  round.clock += 600
  tap()
  expect(round.selected).toBe(null)
  tap()
  pressAt(round, { x: 20, y: 20 }, null)
  expect(round.selected).toBe(null)
})

test('the basket takes what falls within its rim, and junk never leaves a debt', () => {
  const round = catchRules.newRound(1, Math.random)
  const reach = catchSettings(1).basketHalf - 6
  const falling = (id: number, kind: 'good' | 'gold' | 'junk', x: number) => ({
    ...{ id, kind, x, y: 430, vy: 0, icon: 0, turn: 0, spin: 0 },
  })
  // Junk comes first, while the points are still 0. A debt of 2 would leave 1 after the gold's 3,
  // so the 3 expected below shows that it stops at zero. The last thing lies one unit beyond the
  // rim and keeps falling.
  round.items = [falling(1, 'junk', 400), falling(2, 'gold', 400 + reach), falling(3, 'good', 401 + reach)]
  catchRules.step(round, FRAME_MS, () => 0.5)
  expect([round.points, round.items.map(({ id }) => id)]).toEqual([3, [3]])
})
