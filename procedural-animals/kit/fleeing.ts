import type { QuadOneShotDefinition } from '../core/motion/quadruped/hooks.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'
import type { Flight } from './habits.ts'

interface Flees {
  /** Seconds, and those before the first turn. */
  duration: number
  straight: number
  /** Metres per second at size 1, for a species whose gears have no bound. */
  speed: number
}

/** Runs off in zigzags, which the species' behaviour steers: a flight goes on when the action is ended early. */
export const fleeing = (
  stateOf: (engine: QuadrupedEngine) => { flight: Flight | null },
  { duration: usual, straight, speed: fastest }: Flees,
): Pick<QuadOneShotDefinition, 'start' | 'update'> => ({
  start(record, { engine }) {
    const { duration = usual, from, heading, speed } = record.opts
    const { pos, rand, gears, cfg } = engine
    const away = from ? Math.atan2(pos.x - from.x, pos.z - from.z) : engine.heading
    record.dur = duration
    // Here the option means how fast it runs, not the action's pace.
    record.speed = 1
    stateOf(engine).flight = {
      t: 0,
      duration,
      heading: heading ?? away,
      side: rand() < 0.5 ? -1 : 1,
      nextTurn: straight,
      speed: speed ?? (gears.bound ? gears.bound / cfg.sq : fastest),
    }
  },
  update({ t, dur }, _dt, { engine }) {
    if (t < dur) return false
    stateOf(engine).flight = null
    return true
  },
})
