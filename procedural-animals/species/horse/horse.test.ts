import { testSpecies } from '../../../test/species/index.ts'
import horse from './index.ts'
import { COATS } from './palette.ts'

testSpecies(horse, {
  variants: Object.keys(COATS),
  // A foal's long legs don't fit under it: where it lies uphill, its elbows press into the ground.
  sinks: 0.05,
})
