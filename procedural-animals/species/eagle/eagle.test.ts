import { testSpecies } from '../../../test/species/index.ts'
import eagle from './index.ts'

// Its ankles are drawn wider apart than hips and feet.
testSpecies(eagle, { bowed: 0.015 })
