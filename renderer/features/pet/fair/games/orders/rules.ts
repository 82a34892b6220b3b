/*
 * Holds the rules of the order desk, free of any drawing. Each step moves the time on, may let a
 * customer in, ages those present and drops those who have left. A customer goes from in to wait,
 * then to happy or angry, then out, and since marks when the current state began. The player acts
 * between steps through putInBag, which serves a matching customer at once, and takeFromBag. The
 * round ends when the goal is reached or the time is up.
 */
import { stallDifficulty } from '#shared/pet/stalls.ts'
import { pickOne } from '#shared/random.ts'
import { blankRound, type Chance, finish, type GameRules, type Round, say, shareScore } from '../round.ts'

/**
 * One more than the largest order, so a full bag can't match any and something has to come out
 * first.
 */
export const BAG_CAPACITY = 4
/** The three places at the counter. */
export const CUSTOMER_X = [165, 400, 635]
const PRODUCTS = [0, 1, 2, 3]
const LOOKS = 8
const MOST_OF_ONE = 2
const SPEECH_Y = 130

const STATE_MS = { arriving: 450, leaving: 500, answer: 900 }
const END_MS = { timeUp: 250, allServed: 1100 }

interface Customer {
  id: number
  slot: number
  look: number
  order: number[]
  patienceMax: number
  patience: number
  state: 'in' | 'wait' | 'happy' | 'angry' | 'out'
  since: number
}

export interface OrdersRound extends Round {
  customers: Customer[]
  /** In the order in which they were put in. */
  bag: number[]
  served: number
  nextId: number
  nextSpawn: number
  lastLook: number | null
}

/**
 * With d at 0.5 the goal is 10, patience is scaled by 0.825, customers come at least 1040 ms
 * apart, a third is let in from 6000 ms, and big orders begin.
 */
export function ordersSettings(level: number) {
  const d = stallDifficulty(level)
  return {
    duration: 38_000,
    goal: Math.round(8 + 4 * d),
    patience: 1 - 0.35 * d,
    spawnGap: 1300 * (1 - 0.4 * d),
    /** From when three may wait. */
    threeAt: 12_000 * (1 - d),
    bigOrders: d >= 0.5,
  }
}

/**
 * Grows with the number served, not with time. Without big orders the first two serves bring 1 or
 * 2 products, the next three exactly 2, and after that 2 or 3.
 */
function orderSize(served: number, bigOrders: boolean, random: Chance): number {
  const [small, middling] = bigOrders ? [1, 3] : [2, 5]
  if (served < small) return pickOne(random, [1, 2])
  return served < middling ? 2 : pickOne(random, [2, 3])
}

function newOrder(size: number, random: Chance): number[] {
  const order: number[] = []
  while (order.length < size) {
    const product = pickOne(random, PRODUCTS)
    // A third of the same product is thrown away and drawn again. Four products, twice each, allow
    // 8, so the loop can finish for the sizes used here.
    if (order.filter((one) => one === product).length < MOST_OF_ONE) order.push(product)
  }
  return order
}

function welcome(round: OrdersRound, random: Chance): void {
  const { patience, spawnGap, threeAt, bigOrders } = ordersSettings(round.level)
  const present = round.customers.filter(({ state }) => state !== 'out').length
  if (round.t < round.nextSpawn || present >= (round.t < threeAt ? 2 : 3)) return
  // Someone on the way out no longer counts as present but still holds the slot until removed.
  // With two waiting and one leaving there may thus be no free place; nextSpawn stays as it was,
  // and the next step tries again.
  const free = [0, 1, 2].filter((slot) => round.customers.every((other) => other.slot !== slot))
  if (!free.length) return
  const slot = pickOne(random, free)
  let look = Math.floor(random() * LOOKS)
  // Avoids the same look twice running; the remainder turns 7 into 0.
  if (look === round.lastLook) look = (look + 1) % LOOKS
  const order = newOrder(orderSize(round.served, bigOrders, random), random)
  const patienceMax = (11_000 + 3500 * order.length) * patience
  const since = round.t
  round.customers.push({
    ...{ id: round.nextId++, slot, look, order, patienceMax, patience: patienceMax },
    state: 'in',
    since,
  })
  round.lastLook = look
  round.nextSpawn = round.t + spawnGap
}

function turn(customer: Customer, state: Customer['state'], round: Round): void {
  customer.state = state
  customer.since = round.t
}

function wait(round: OrdersRound, customer: Customer, dt: number): void {
  const passed = round.t - customer.since
  // At most one change of state per step, and patience runs down only while waiting, so arriving
  // costs none.
  if (customer.state === 'in' && passed > STATE_MS.arriving) turn(customer, 'wait', round)
  else if (customer.state === 'wait') {
    customer.patience -= dt
    if (customer.patience > 0) return
    turn(customer, 'angry', round)
    say(round, { x: CUSTOMER_X[customer.slot], y: SPEECH_Y }, 'bad', 'Que demora!')
  } else if ((customer.state === 'happy' || customer.state === 'angry') && passed > STATE_MS.answer)
    turn(customer, 'out', round)
}

/** Which of the order's products lie in the bag. */
export function gotOf(order: readonly number[], bag: readonly number[]): boolean[] {
  // A copy, because each match is taken out of it. That keeps one 2 in the bag from covering two
  // in the order, and leaves the round's bag intact.
  const left = [...bag]
  return order.map((product) => {
    const at = left.indexOf(product)
    if (at >= 0) left.splice(at, 1)
    return at >= 0
  })
}

const isExactly = (order: readonly number[], bag: readonly number[]) =>
  order.length === bag.length && gotOf(order, bag).every(Boolean)

function serve(round: OrdersRound): void {
  const [customer] = round.customers
    .filter(({ state, order }) => state === 'wait' && isExactly(order, round.bag))
    .toSorted((a, b) => a.patience - b.patience)
  if (!customer) return
  turn(customer, 'happy', round)
  round.bag = []
  round.served++
  say(round, { x: CUSTOMER_X[customer.slot], y: SPEECH_Y }, 'gold', '+1 pedido')
  if (round.served >= ordersSettings(round.level).goal) finish(round, END_MS.allServed)
}

/** What matches a waiting order goes over the counter at once. */
export function putInBag(round: OrdersRound, product: number): void {
  if (round.bag.length >= BAG_CAPACITY) return
  round.bag.push(product)
  serve(round)
}

export function takeFromBag(round: OrdersRound, at: number): void {
  // Goes by position, not by product: taking 0 from [2, 0, 2] leaves [0, 2]. A position outside
  // the bag removes nothing.
  round.bag = round.bag.filter((_, other) => other !== at)
}

export const ordersRules: GameRules<OrdersRound> = {
  newRound: (level) => ({
    ...blankRound(level),
    customers: [],
    bag: [],
    served: 0,
    nextId: 1,
    nextSpawn: 500,
    lastLook: null,
  }),
  step(round, dt, random) {
    round.t += dt
    welcome(round, random)
    for (const customer of round.customers) wait(round, customer, dt)
    // Those who are out stay another 500 ms, so that their leaving can be shown.
    round.customers = round.customers.filter(
      ({ state, since }) => state !== 'out' || round.t - since <= STATE_MS.leaving,
    )
    if (round.t >= ordersSettings(round.level).duration) finish(round, END_MS.timeUp)
  },
  score: ({ served, level }) => shareScore(served, ordersSettings(level).goal),
}
