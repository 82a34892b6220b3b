import { testSpecies } from '../../../test/species/index.ts'
import spider from './index.ts'

testSpecies(spider, {
  // Where a tarantula's front legs touch its palps, the body's mesh ends inside them.
  mayTouch: 2,
})
