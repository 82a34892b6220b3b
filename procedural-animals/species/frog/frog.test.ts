import { testSpecies } from '../../../test/species/index.ts'
import frog from './index.ts'

testSpecies(frog, {
  // Its toes are spread too far for one to lie where the foot's bone ends.
  foot: 0.3,
  leansAt: 1.5,
  // It stays upright and picks up its food with its tongue.
  eatsAt: 1.1,
})
