import { testSpecies } from '../../../test/species/index.ts'
import wolf from './index.ts'

testSpecies(wolf, {
  // Pups trot at three steps a second. In a crowd's coarse frames a foot then lifts up to a frame late, and its leg is
  // straight for that long.
  hockSlack: 0.02,
  // Uphill its long strides stretch a leg to its limit, which draws the toe up by a centimetre just before it lifts.
  slip: 0.015,
})
