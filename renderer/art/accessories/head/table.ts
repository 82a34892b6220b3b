/*
 * Gathers the head drawings into one table, so that code holding an item's key can find its
 * component without importing each module. The table is the link between the two naming schemes:
 * keys on the left, component names on the right. A new head piece needs an import and an entry
 * here.
 */
import type { DrawerTable } from '../geometry.ts'
import { BunnyEars, CatEars } from './animal-ears.tsx'
import { Bow, Cap, Crown, Flower, Halo, PartyHat } from './basic.tsx'
import { CowboyHat, PirateHat, TopHat } from './brimmed.tsx'
import { NinjaHeadband } from './capuz-ninja.tsx'
import { EternalFlame } from './chama.tsx'
import { IceCrown } from './coroa-gelo.tsx'
import { ImperialCrown } from './coroa-imperial.tsx'
import { CosmicDiadem } from './diadema.tsx'
import { HoledStrawHat, MinerHelmet, SettlerCrown, WheatCrown } from './farm.tsx'
import { FlowerCrown, Sunflower } from './flowers.tsx'
import { SpaceHelmet, VikingHelmet } from './helmets.tsx'
import { DevilHorns, DragonHorns } from './horns.tsx'
import { WizardHat } from './mago.tsx'
import {
  AlienAntennae,
  BirthdayCrown,
  Kanzashi,
  LittleHorns,
  PumpkinHat,
  ReindeerAntlers,
  StrawHat,
  WitchHat,
} from './seasonal.tsx'
import { Bandana, Beanie, ChefHat } from './soft.tsx'

/**
 * The values are the component functions themselves, not rendered output. Some keys are easy to
 * mix up: tiara gives FlowerCrown and diadema gives CosmicDiadem, while chifrinhos gives
 * LittleHorns and diabinho gives DevilHorns. Keys with a hyphen must stay quoted.
 */
export const HEAD_ITEMS: DrawerTable<'cabeca'> = {
  laco: Bow,
  flor: Flower,
  bone: Cap,
  chapeu: PartyHat,
  coroa: Crown,
  aureola: Halo,
  'coroa-imperial': ImperialCrown,
  'chapeu-furado': HoledStrawHat,
  'capacete-mineiro': MinerHelmet,
  'coroa-espigas': WheatCrown,
  'coroa-colono': SettlerCrown,
  'coroa-aniversario': BirthdayCrown,
  'chapeu-palha': StrawHat,
  kanzashi: Kanzashi,
  'antenas-alien': AlienAntennae,
  'chapeu-bruxa': WitchHat,
  'chapeu-abobora': PumpkinHat,
  chifrinhos: LittleHorns,
  'chifres-rena': ReindeerAntlers,
  bandana: Bandana,
  gorro: Beanie,
  chef: ChefHat,
  tiara: FlowerCrown,
  girassol: Sunflower,
  pirata: PirateHat,
  cartola: TopHat,
  cowboy: CowboyHat,
  astronauta: SpaceHelmet,
  viking: VikingHelmet,
  'orelhas-gato': CatEars,
  'orelhas-coelho': BunnyEars,
  diabinho: DevilHorns,
  'chifres-dragao': DragonHorns,
  'capuz-ninja': NinjaHeadband,
  mago: WizardHat,
  'coroa-gelo': IceCrown,
  diadema: CosmicDiadem,
  chama: EternalFlame,
}
