/*
 * Runs the shared species tests on the crow's definition.
 */
import { testSpecies } from '../../../test/species/index.ts'
import crow from './index.ts'

testSpecies(crow)
