import { testSpecies } from '../../../test/species/index.ts'
import deer from './index.ts'

testSpecies(deer, {
  lopsided: 'antler',
  // Then it looks up for danger.
  feeds: 1.5,
  // A fawn's long legs don't fit under it: where it lies uphill, its elbows press into the ground.
  sinks: 0.04,
})
