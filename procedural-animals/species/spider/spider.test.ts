import { testEightLegs } from '../../../test/species/eight-legs.ts'
import { testSpecies } from '../../../test/species/index.ts'
import spider from './index.ts'

testSpecies(spider, {
  // Where a tarantula's front legs touch its palps, the body's mesh ends inside them.
  mayTouch: 2,
})
// Its build is the furthest from a wolf spider's, which the others have.
testEightLegs(spider, { seed: 3, variant: 'tarantula' })
