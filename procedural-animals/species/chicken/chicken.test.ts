import { testSpecies } from '../../../test/species/index.ts'
import chicken from './index.ts'

testSpecies(chicken)
