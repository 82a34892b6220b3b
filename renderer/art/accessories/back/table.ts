import type { DrawerTable } from '../geometry.ts'
import { HarvestBasket, WheatWings } from './farm.tsx'
import { Parrot } from './papagaio.tsx'

export const BACK_ITEMS: DrawerTable<'costas'> = {
  'cesto-colheita': HarvestBasket,
  'asas-trigo': WheatWings,
  papagaio: Parrot,
}
