/*
 * Sets up horse racing on the shared round engine: it draws a card with chances and odds, says
 * what each bet is worth for an order of arrival, and draws that order. The odds and the draw must
 * rest on the same chances, or the returned share would drift from HORSE_RETURNS.
 */
import {
  HORSE_TRACKS,
  horseOdds,
  HORSES,
  horseSpotLimit,
  parseHorseSpot,
  type RaceCard,
  RUNNERS,
} from '#shared/casino/horses.ts'
import { pickOne, shuffled, weightedPick } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { HORSE_CHANCES, HORSE_RETURNS, ROUNDS } from './numbers.ts'
import { addRounds, drawSeed } from './rounds.ts'

const LANES = Array.from({ length: RUNNERS }, (_, lane) => lane)
/**
 * Ordered pairs, since first and second are not interchangeable: six runners make 6 × 5 = 30.
 */
const PAIRS = LANES.flatMap((first) =>
  LANES.filter((lane) => lane !== first).map((second) => [first, second]),
)

/** Cut down to cents. */
const oddsFor = (chance: number): number => Math.floor((HORSE_RETURNS / chance) * 100 + 1e-6) / 100

/** Six horses with their chances, and odds that return the same share whatever one bets on. */
export function drawCard(random: () => number): RaceCard {
  // Chances and horses are shuffled apart, so neither lane nor horse gives away the favourite.
  const chances = shuffled(random, HORSE_CHANCES)
  const horses = shuffled(random, [...HORSES.keys()])
  /** Of coming in as first and second. */
  const both = (first: number, second: number) =>
    first === second ? 0 : (chances[first] * chances[second]) / (1 - chances[first])
  const runners = LANES.map((lane) => {
    const win = chances[lane]
    // Place means first or second: the lane's own chance to win, plus coming second behind each
    // other lane. With chances of 0.5 and 0.25, the second follows the first with 0.5 × 0.25 / 0.5
    // = 0.25.
    const place = LANES.reduce((sum, first) => sum + both(first, lane), win)
    return { lane, horse: horses[lane], win, odds: { vencedor: oddsFor(win), place: oddsFor(place) } }
  })
  const exata = LANES.map((first) =>
    LANES.map((second) => (first === second ? 0 : oddsFor(both(first, second)))),
  )
  return { runners, exata }
}

/** Place by place, each by its chance among those still running. */
export function drawOrder(random: () => number, { runners }: RaceCard): number[] {
  const left = [...runners]
  return runners.map(() => {
    const at = weightedPick(
      random,
      left.map(({ win }) => win),
    )
    // Taking the winner out leaves the rest to share the next place by their weights, just as the
    // division by 1 - chance assumes in drawCard.
    return left.splice(at, 1)[0].lane
  })
}

export default function horses(app: App): void {
  addRounds(app, {
    game: 'horses',
    event: 'BET_HORSES',
    tables: HORSE_TRACKS,
    runMs: ROUNDS.raceMs,
    openCard: drawCard,
    limitOf(id, limits) {
      const spot = parseHorseSpot(id)
      return spot && horseSpotLimit(spot, limits)
    },
    outcomes: PAIRS.map((order) => ({ order })),
    worth(id, { order: [first, second] }, card) {
      const spot = parseHorseSpot(id)!
      // If 3 comes in before 1, a place bet on 1 wins and a vencedor on 1 loses. A spot naming two
      // horses needs both in order.
      const wins =
        spot.first === first
          ? spot.second === null || spot.second === second
          : spot.kind === 'place' && spot.first === second
      return wins ? horseOdds(card, spot) : 0
    },
    draw: (random, card) => ({ order: drawOrder(random, card), seed: drawSeed(random) }),
    view: (info) => ({ info }),
    fancy: (random) => `${pickOne(random, ['vencedor', 'place'])}:${pickOne(random, LANES)}`,
  })
}
