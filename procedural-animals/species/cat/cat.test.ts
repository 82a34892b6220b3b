import { testSpecies } from '../../../test/species/index.ts'
import cat from './index.ts'

testSpecies(cat, {
  // It trots at three steps a second and more. In a crowd's coarse frames a foot then lifts up to a frame late, and its
  // leg is straight for that long.
  hockSlack: 0.22,
})
