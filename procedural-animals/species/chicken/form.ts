import type { Vec3 } from '../../core/vec.ts'

/**
 * What makes one chicken's shape differ from another's. Numbers are factors on a hen's measures, 1 when absent,
 * unless told otherwise.
 */
export interface ChickenForm {
  /** A chick: a ball of down on short legs. */
  chick?: boolean
  /** Feathers up to the bill: no comb, wattles or red skin, as on other birds. */
  plainHead?: boolean
  /** Girth of the plumage. */
  fluff?: number
  headK?: number
  /** Leg bones; femur and tarsus may differ. */
  legK?: number
  femurK?: number
  tarK?: number
  /** Height of the hips. */
  hipK?: number
  neckK?: number
  billK?: number
  eyeK?: number
  /** Toes: length and thickness. */
  toeK?: number
  toeR?: number
  wingK?: number
  /** Flight feathers of the wing, of the tail, and their width. */
  priK?: number
  recK?: number
  fwK?: number
  /** Where an adult's head is placed. */
  headO?: Vec3
  /** Degrees by which the body's front and the tail are raised; 0 when absent. */
  up?: number
  tailUp?: number
  /** 0 when absent. */
  spur?: number
  /** A cock's two long tail feathers; none when absent. */
  sickles?: number
  comb?: number
  combH?: number
  /** 0 when absent. */
  combFlop?: number
  wattle?: number
  earlobe?: number
}
