import { testSpecies } from '../../../test/species/index.ts'
import sheep from './index.ts'

testSpecies(sheep, {
  // Lambs trot at almost four steps a second. In a crowd's coarse frames a foot then lifts up to a frame late, and its leg
  // is straight for that long.
  hockSlack: 0.1,
})
