import { testSpecies } from '../../../test/species/index.ts'
import fox from './index.ts'

testSpecies(fox)
