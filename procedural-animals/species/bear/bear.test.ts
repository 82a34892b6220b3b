import { testSpecies } from '../../../test/species/index.ts'
import bear from './index.ts'

testSpecies(bear, {
  // Its hind heels touch down first, and its toes come down after them.
  slip: 0.045,
  // It lies propped on its forearms. Fur as long as a hand hides the gap.
  propped: 0.07,
})
