import { testSpecies } from '../../../test/species/index.ts'
import shark from './index.ts'

testSpecies(shark, {
  // It circles on and only glances.
  glance: 0.02,
})
