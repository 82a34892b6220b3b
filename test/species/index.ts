import { describe } from 'vitest'
import type { AnimalSpecies, BodyPlan } from '../../procedural-animals/core/species.ts'
import { testEightLegs } from './eight-legs.ts'
import { testFourLegs } from './four-legs.ts'
import { testMovement } from './movement.ts'
import { testShape } from './shape.ts'
import { testSwimming } from './swimming.ts'
import { testTwoLegs } from './two-legs.ts'

/** Where a species breaks a bound on purpose. Its test says why. */
export interface Quirks {
  /** Of a species whose record lists none. */
  variants?: readonly string[]
  /** Vertices that may end openly in a region. */
  mayTouch?: number
  /** The region that grows differently on each side. */
  lopsided?: string
  /** Share of each foot's length at which its own skin is surely the nearest; 1. */
  foot?: number
  /** How far hocks may bend the wrong way: the sine of the angle. */
  hockSlack?: number
  /** How far a bird's ankles are drawn beside the plane in which its legs bend, in leg lengths. */
  bowed?: number
  /** Metres per second at size 1 from which it leans into turns, where none of its gears is so fast. */
  leansAt?: number
  /** How far a standing foot may move, in leg lengths. */
  slip?: number
  /** How far its head turns in a second toward what lies half to a side: the sine of that angle. */
  glance?: number
  /** The action in which it takes food from the ground, and the radians by which its mouth opens then. */
  feeding?: string
  gape?: number
  /** Seconds for which it surely keeps its head down there. */
  feeds?: number
  /** How high its mouth may be meanwhile, as a share of its height in a standing animal. */
  eatsAt?: number
  /** Body lengths by which limbs press into the ground in its postures. */
  sinks?: number
  /** How far its trunk stays above the ground as it lies, in leg lengths. */
  propped?: number
  /** Radians by which it is behind a leader who turns by a quarter of one in each second. */
  headingLag?: number
}

const OF_PLAN: Partial<Record<BodyPlan, typeof testFourLegs>> = {
  quadruped: testFourLegs,
  bird: testTwoLegs,
  spider: testEightLegs,
  swimmer: testSwimming,
}

/** All that holds for every animal, and for those of its build. */
export function testSpecies(animal: AnimalSpecies, quirks: Quirks = {}): void {
  const variants = (quirks.variants ?? animal.variants ?? []).map((variant) =>
    typeof variant === 'string' ? variant : variant.id,
  )
  describe(`a ${animal.id}`, () => {
    for (const request of [{ seed: 1 }, { seed: 2, age: 'juvenile' }]) {
      testShape(animal, request, quirks)
      OF_PLAN[animal.plan]?.(animal, request, quirks)
    }
    for (const variant of variants) testShape(animal, { seed: 3, variant }, quirks)
    testMovement(animal, quirks)
  })
}
