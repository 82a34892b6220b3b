/*
 * Maps a body plan to the function that builds its motion engine, and calls that function with the
 * caller's options. The table may lack a plan, in which case creation throws instead of returning
 * nothing.
 */
import type { BodyPlan } from '../species.ts'
import { createBird } from './bird/engine.ts'
import type { MotionEngine, MotionOptions } from './engine.ts'
import { createQuadruped } from './quadruped/engine.ts'
import { createSnake } from './snake/engine.ts'
import { createSpider } from './spider/engine.ts'
import { createSwimmer } from './swimmer/engine.ts'

/** The engine of each body plan. */
export const MOTION_ENGINES: Readonly<Partial<Record<BodyPlan, (options: MotionOptions) => MotionEngine>>> = {
  quadruped: createQuadruped,
  bird: createBird,
  swimmer: createSwimmer,
  snake: createSnake,
  spider: createSpider,
}

export function createMotionEngine(plan: BodyPlan, options: MotionOptions): MotionEngine {
  // The own-property check keeps a plan such as "toString" from finding a function inherited from
  // `Object.prototype`.
  const create = Object.hasOwn(MOTION_ENGINES, plan) && MOTION_ENGINES[plan]
  if (!create) throw new Error(`procedural-animals: no motion engine for body plan "${plan}"`)
  return create(options)
}
