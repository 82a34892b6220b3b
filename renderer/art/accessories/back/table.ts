/*
 * Maps the item ids of the 'costas' drawer to the components that draw them, so an item can be
 * picked by lookup instead of by branching.
 */
import type { DrawerTable } from '../geometry.ts'
import { AngelWings } from './asas-anjo.tsx'
import { ButterflyWings } from './asas-borboleta.tsx'
import { DemonWings } from './asas-demonio.tsx'
import { DragonWings } from './asas-dragao.tsx'
import { PhoenixWings } from './asas-fenix.tsx'
import { TiedBalloons } from './baloes-costas.tsx'
import { HeroCape, RoyalMantle, VampireCape } from './capes.tsx'
import { FairyWings } from './fada.tsx'
import { HarvestBasket, WheatWings } from './farm.tsx'
import { Jetpack } from './jetpack.tsx'
import { Backpack } from './mochila.tsx'
import { Parrot } from './papagaio.tsx'

/**
 * The key is what a lookup matches, and it need not resemble the component's name: 'mochila' draws
 * Backpack. A component can be renamed along with its import, but a changed key is a different
 * item.
 */
export const BACK_ITEMS: DrawerTable<'costas'> = {
  'cesto-colheita': HarvestBasket,
  'asas-trigo': WheatWings,
  papagaio: Parrot,
  fada: FairyWings,
  mochila: Backpack,
  jetpack: Jetpack,
  'baloes-costas': TiedBalloons,
  capa: HeroCape,
  'capa-vampiro': VampireCape,
  'manto-real': RoyalMantle,
  'asas-borboleta': ButterflyWings,
  'asas-anjo': AngelWings,
  'asas-demonio': DemonWings,
  'asas-dragao': DragonWings,
  'asas-fenix': PhoenixWings,
}
