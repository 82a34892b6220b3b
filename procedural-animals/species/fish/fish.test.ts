/*
 * Runs the shared species tests on the fish definition.
 */
import { testSpecies } from '../../../test/species/index.ts'
import fish from './index.ts'

testSpecies(fish)
