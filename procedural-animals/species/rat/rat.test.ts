import { testSpecies } from '../../../test/species/index.ts'
import rat from './index.ts'

testSpecies(rat, {
  // It eats sitting up, out of its paws.
  feeding: 'drink',
})
