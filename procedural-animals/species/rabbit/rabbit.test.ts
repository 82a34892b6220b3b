import { testSpecies } from '../../../test/species/index.ts'
import rabbit from './index.ts'

testSpecies(rabbit, {
  variants: ['domestic', 'agouti-domestic', 'fawn', 'black', 'white', 'dutch', 'lop'],
})
