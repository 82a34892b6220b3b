import { stateOf } from '../../kit/behaviour.ts'
import { sideWhiskers, type SideWhiskers } from '../../kit/whisker-sweep.ts'
import { headGrid } from './head.ts'
import { WHISKER_BONE } from './skeleton.ts'
import { headWidth, type LionParams } from './variation.ts'
import { whiskerCurve, whiskersOf } from './whiskers.ts'

/** What a lion keeps from frame to frame. Seconds. */
interface LionState {
  /** For which it has stood idle, and after which it lies down. */
  idle: number
  restAfter: number
  /** To the next roar or yawn out of boredom. */
  nextAct: number
  /** A posture that it took by itself, how long it has held it, and when it moves on. */
  rest: 'lie' | 'sleep' | null
  rested: number
  restFor: number
  /** Flicks that the tail has left, and to the next one or the next burst. */
  flicks: number
  nextFlick: number
  /** A landed attack holds its speed. */
  brakes: boolean
  whiskers: readonly SideWhiskers[]
}

export const lionOf = stateOf((engine): LionState => {
  const { rand } = engine
  const params = engine.params as LionParams
  const { point } = headGrid(headWidth(params))
  const curves = whiskersOf(params.coatSeed, 1).flatMap((whisker) =>
    // The muzzle's skin lies between these depths.
    [0.9, 1.1].map((depth) => whiskerCurve(whisker, point(whisker.outward, whisker.up, depth))),
  )
  const form = {
    base: point(...WHISKER_BONE.base),
    tip: point(...WHISKER_BONE.tip),
    curves,
    shares: [0.15, 0.35, 0.6, 1],
  }
  return {
    idle: 0,
    restAfter: 12 + 15 * rand(),
    nextAct: 9 + 8 * rand(),
    rest: null,
    rested: 0,
    restFor: 30,
    flicks: 0,
    nextFlick: 0,
    brakes: false,
    whiskers: ([1, -1] as const).map((side) => sideWhiskers(engine, side, form)),
  }
})
