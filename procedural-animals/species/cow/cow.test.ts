/*
 * Runs the shared species tests on the cow's definition.
 */
import { testSpecies } from '../../../test/species/index.ts'
import cow from './index.ts'

testSpecies(cow)
