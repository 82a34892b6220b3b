import type { DrawerTable } from '../geometry.ts'
import { Bow, Cap, Crown, Flower, Halo, PartyHat } from './basic.tsx'
import { ImperialCrown } from './coroa-imperial.tsx'
import { HoledStrawHat, MinerHelmet, SettlerCrown, WheatCrown } from './farm.tsx'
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
}
