import { testSpecies } from '../../../test/species/index.ts'
import pig from './index.ts'

testSpecies(pig, {
  // It roots in the soil with its mouth almost closed.
  gape: 0.05,
})
