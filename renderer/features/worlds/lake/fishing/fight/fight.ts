import { clamp } from '#shared/numbers.ts'
import { CATCH_BAR_MAX_FRACTION, CATCH_TRACK_LENGTH } from '#shared/world/lake/casting.ts'
import type { FishBehavior } from '#shared/world/lake/fish-kinds.ts'

export const STEP_MS = 1000 / 60
/** A fight that isn't won by then is lost. */
const LONGEST_STEPS = 120 * 60

const FISH_LENGTH = 36
const DEEPEST_FISH = CATCH_TRACK_LENGTH - FISH_LENGTH
const DEEPEST_TARGET = 548
const NO_TARGET = -1
/** The bar's ends don't hold a fish. */
const BAR_EDGE = 6

/** Places are those of upper edges in the column of water, whose lower end is `CATCH_TRACK_LENGTH`. Speeds are per step. */
export interface Fight {
  behavior: FishBehavior
  /** How restless the fish is: 8 to 118. */
  aggression: number
  fish: number
  /** Where it swims to. */
  target: number
  speed: number
  /** What jumping and diving fish gain for good. */
  drift: number
  barHeight: number
  bar: number
  barSpeed: number
  isInside: boolean
  /** 1 lands the fish, 0 loses it. */
  progress: number
  steps: number
  stepsInside: number
  /** In one go. */
  stepsOutside: number
  /** The reel's turn, in degrees. */
  reel: number
}

export interface FightOutcome {
  result: 'caught' | 'escaped'
  /** The share of the fight with the fish inside the bar. */
  quality: number
}

export function startFight(difficulty: number, behavior: FishBehavior, barSize: number): Fight {
  const aggression = 8 + 110 * difficulty
  const barHeight = Math.min(Math.floor(CATCH_TRACK_LENGTH * CATCH_BAR_MAX_FRACTION), barSize)
  return {
    behavior,
    aggression,
    fish: 508,
    target: ((100 - aggression) / 100) * DEEPEST_TARGET,
    speed: 0,
    drift: 0,
    barHeight,
    bar: CATCH_TRACK_LENGTH - barHeight,
    barSpeed: 0,
    isInside: true,
    progress: 0.3,
    steps: 0,
    stepsInside: 0,
    stepsOutside: 0,
    reel: 0,
  }
}

/** A sixtieth of a second. `held` lifts the bar. */
export function stepFight(state: Fight, held: boolean, random: () => number): Fight {
  const fish = swim(state, random)
  const isInside =
    fish.fish + FISH_LENGTH / 2 >= state.bar + BAR_EDGE &&
    fish.fish + FISH_LENGTH / 2 <= state.bar + state.barHeight - BAR_EDGE
  const bar = moveBar(state, held, isInside)
  const stepsOutside = isInside ? 0 : state.stepsOutside + 1
  const gain = isInside ? 0.002 : -0.0012 - 0.003 * Math.min(1, stepsOutside / 80)
  return {
    ...state,
    ...fish,
    ...bar,
    isInside,
    progress: clamp(state.progress + gain, 0, 1),
    steps: state.steps + 1,
    stepsInside: state.stepsInside + (isInside ? 1 : 0),
    stepsOutside,
    reel: state.reel + (held ? 14 : 2 * bar.barSpeed),
  }
}

function swim({ behavior, aggression, fish, target, speed, drift }: Fight, random: () => number) {
  const whole = (from: number, to: number) => Math.floor(from + random() * (to - from))
  /** Up or down. */
  const dash = (reach: number) => fish + (random() < 0.5 ? whole(-100 - reach, -51) : whole(50, 101 + reach))
  const isGentle = behavior === 'suave'

  const restless = (aggression * (isGentle ? 20 : 1)) / 3300
  if ((!isGentle || target === NO_TARGET) && random() < restless) {
    const share = Math.min(99, aggression + whole(10, 45)) / 100
    target = fish + whole(-fish, DEEPEST_TARGET - fish) * share
  }
  if (behavior === 'saltitante') drift = Math.max(drift - 0.01, -1.5)
  if (behavior === 'mergulhador') drift = Math.min(drift + 0.01, 1.5)

  if (target !== NO_TARGET && Math.abs(target - fish) > 3) {
    const pull = (target - fish) / (whole(8, 26) + 92 - Math.min(92, aggression))
    speed += (pull - speed) / 5
  } else target = !isGentle && random() < aggression / 1600 ? dash(0) : NO_TARGET
  if (behavior === 'erratico' && random() < aggression / 1000) target = dash(2 * aggression)

  return {
    fish: clamp(fish + speed + drift, 0, DEEPEST_FISH),
    target: clamp(target, NO_TARGET, DEEPEST_TARGET),
    speed,
    drift,
  }
}

function moveBar({ bar, barSpeed, barHeight }: Fight, held: boolean, isInside: boolean) {
  const force = (held ? -0.25 : 0.25) * (isInside ? 0.6 : 1)
  const speed = (held && bar <= 0 ? 0 : barSpeed) + force
  const lowest = CATCH_TRACK_LENGTH - barHeight
  const to = bar + speed
  // It bounces off both ends.
  return { bar: clamp(to, 0, lowest), barSpeed: to < 0 || to > lowest ? (-2 / 3) * speed : speed }
}

/** Undefined while it goes on. */
export function fightOutcome({ progress, steps, stepsInside }: Fight): FightOutcome | undefined {
  if (progress < 1 && progress > 0 && steps <= LONGEST_STEPS) return
  return { result: progress >= 1 ? 'caught' : 'escaped', quality: steps ? stepsInside / steps : 0 }
}
