import { testSpecies } from '../../../test/species/index.ts'
import dog from './index.ts'

testSpecies(dog, {
  // Puppies trot at more than three steps a second. In a crowd's coarse frames a foot then lifts up to a frame late, and
  // its leg is straight for that long.
  hockSlack: 0.08,
})
