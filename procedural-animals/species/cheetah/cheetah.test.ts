import { testSpecies } from '../../../test/species/index.ts'
import cheetah from './index.ts'

testSpecies(cheetah)
