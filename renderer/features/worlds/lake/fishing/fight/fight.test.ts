/*
 * Plays whole fights with simulated hands and fixed or seeded chance, so that each run ends alike.
 * Before each step a hand sees the fight and says whether to lift the bar, until there is an
 * outcome. The fight's own step limit keeps that loop from running forever.
 */
import { expect, test } from 'vitest'
import { mulberry32 } from '#shared/random.ts'
import { FISH } from '#shared/world/fish.ts'
import { catchBarSize } from '#shared/world/lake/casting.ts'
import type { FishRarity } from '#shared/world/lake/fish-kinds.ts'
import { type Fight, fightOutcome, startFight, stepFight } from './fight.ts'

type Hand = (fight: Fight) => boolean

/** Lifts the bar while the fish is above where its middle will be. */
const follow: Hand = ({ fish, bar, barSpeed, barHeight }) => fish + 18 < bar + 10 * barSpeed + barHeight / 2
const rest: Hand = () => false

function fightOut(fight: Fight, hand: Hand, random: () => number) {
  let outcome
  while (!outcome) {
    fight = stepFight(fight, hand(fight), random)
    outcome = fightOutcome(fight)
  }
  return { ...outcome, steps: fight.steps }
}

test('a fish that stays in the bar is landed after 350 steps', () => {
  const still = startFight(0, 'suave', 72)
  // Progress goes from 0.3 to 1 at 0.002 a step: 0.7 / 0.002 = 350.
  expect(fightOut(still, rest, () => 0.999)).toEqual({ result: 'caught', quality: 1, steps: 350 })
  expect(startFight(0, 'suave', 500).barHeight).toBe(238)
})

test.each<[rarity: FishRarity, hand: Hand, result: string]>([
  ['comum', follow, 'caught'],
  ['lendario', follow, 'escaped'],
  ['epico', rest, 'escaped'],
])('with the first rod, %s', (rarity, hand, result) => {
  const fish = FISH.filter((one) => one.rarity === rarity)
  // The seed is the fish's index within its rarity, so reordering the fish changes their fights.
  const ends = fish.map(({ id, agility, behavior }, seed) => {
    const fight = startFight(0.8 * agility, behavior, catchBarSize(1, 'iniciante'))
    return [id, fightOut(fight, hand, mulberry32(seed)).result]
  })
  expect(ends).toEqual(fish.map(({ id }) => [id, result]))
})

test('a fight without an end is lost after two minutes', () => {
  // Step 7200 is the last that may go on, so one more ends it.
  const endless = { ...startFight(0, 'suave', 72), steps: 7200 }
  expect(fightOutcome(endless)).toBeUndefined()
  expect(fightOut(endless, rest, () => 0.999)).toMatchObject({ result: 'escaped', steps: 7201 })
})
