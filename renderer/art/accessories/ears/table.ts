/*
 * Maps the item ids of the 'ouvidos' drawer to the components that draw them, so items are found
 * by id.
 */
import type { DrawerTable } from '../geometry.ts'
import { CatHeadphones, Headphones, NeonHeadphones } from './headphones.tsx'
import { GamerHeadset } from './headset.tsx'
import { EarMuffs, HoopEarrings } from './ornaments.tsx'

export const EAR_ITEMS: DrawerTable<'ouvidos'> = {
  fone: Headphones,
  'fones-gato': CatHeadphones,
  'fone-neon': NeonHeadphones,
  brincos: HoopEarrings,
  'protetor-orelha': EarMuffs,
  headset: GamerHeadset,
}
