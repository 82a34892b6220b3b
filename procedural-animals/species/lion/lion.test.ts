import { testSpecies } from '../../../test/species/index.ts'
import lion from './index.ts'

testSpecies(lion, {
  // It eats lying down, from what it holds between its paws.
  eatsAt: 0.4,
  // Uphill its long strides stretch a leg to its limit, which draws the toe up by a centimetre just before it lifts.
  slip: 0.015,
})
