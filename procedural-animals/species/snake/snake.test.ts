import { testSpecies } from '../../../test/species/index.ts'
import snake from './index.ts'

testSpecies(snake, {
  // It draws its curve with its whole body.
  headingLag: 0.15,
})
