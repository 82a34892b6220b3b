/*
 * Ties the ids of the neck slot `pescoco` to the components that draw them, so that worn.tsx can
 * spread this table into its `OVER_FACE` map and find a drawer there by id.
 */
import type { DrawerTable } from '../geometry.ts'
import { CosmicAmulet } from './amuleto-cosmico.tsx'
import { BowTie, DottedKerchief, PlaidScarf, Scarf } from './cloths.tsx'
import { DiamondNecklace } from './colar-diamante.tsx'
import { BellCollar, SpikedCollar } from './collars.tsx'
import { FlowerLei, GoldMedal, PearlNecklace } from './necklaces.tsx'

export const NECK_ITEMS: DrawerTable<'pescoco'> = {
  'amuleto-cosmico': CosmicAmulet,
  cachecol: Scarf,
  gravata: BowTie,
  lenco: DottedKerchief,
  'lenco-xadrez': PlaidScarf,
  'colar-diamante': DiamondNecklace,
  sino: BellCollar,
  'coleira-espinhos': SpikedCollar,
  'colar-perolas': PearlNecklace,
  medalha: GoldMedal,
  'colar-havaiano': FlowerLei,
}
