import { testSpecies } from '../../../test/species/index.ts'
import cheetah from './index.ts'

testSpecies(cheetah, {
  // Where a cub sleeps curled up uphill, the shoulder on which it lies presses into the ground.
  sinks: 0.025,
})
