/*
 * Maps the id of each ceiling item to the component that draws it, gathering them from the basic,
 * farm, kits, premium and luxury modules. It holds references only, so nothing is drawn until a
 * caller picks an entry and renders it.
 */
import type { SlotArt } from '../../drawer.ts'
import { LampadaPeladaArt, LustreArt, LuzinhasArt, PendenteArt } from './basic.tsx'
import { LuaColheitaArt } from './farm/lua-colheita.tsx'
import { RestiaMilhoArt } from './farm/restia-milho.tsx'
import { CestoSuspensoArt } from './kits/cesto-suspenso.tsx'
import { BandeirinhasArt, PinataArt } from './kits/festa.tsx'
import { GuirlandaSinosArt } from './kits/guirlanda-sinos.tsx'
import { LampiaoArt } from './kits/lampiao.tsx'
import { LustreVelasArt } from './kits/lustre-velas.tsx'
import { MobilePlanetasArt } from './kits/mobile-planetas.tsx'
import { PendenteIndustrialArt } from './kits/pendente-industrial.tsx'
import { TeiasMorcegosArt } from './kits/teias-morcegos.tsx'
import { LustreImperialArt } from './luxury.tsx'
import { FadasLuzArt } from './premium/fadas-luz.tsx'
import { LanternaPapelArt } from './premium/lanterna-papel.tsx'
import { LuaPenduradaArt } from './premium/lua-pendurada.tsx'
import { NuvemChuvaArt } from './premium/nuvem-chuva.tsx'
import { SolMiniaturaArt } from './premium/sol-miniatura.tsx'
import { VentiladorArt } from './premium/ventilador.tsx'

/**
 * The keys are plain strings, independent of the component names: renaming a component leaves
 * lookups alone, while renaming a key breaks them for whoever still uses the old id. A new item
 * needs both its import and its entry here. The `SlotArt<'teto'>` annotation has the compiler
 * check the table against that slot's type.
 */
export const CEILING_ART: SlotArt<'teto'> = {
  pendente: PendenteArt,
  luzinhas: LuzinhasArt,
  lustre: LustreArt,
  'lampada-pelada': LampadaPeladaArt,
  'lanterna-papel': LanternaPapelArt,
  ventilador: VentiladorArt,
  'lua-pendurada': LuaPenduradaArt,
  'fadas-luz': FadasLuzArt,
  'nuvem-chuva': NuvemChuvaArt,
  'sol-miniatura': SolMiniaturaArt,
  bandeirinhas: BandeirinhasArt,
  pinata: PinataArt,
  'pendente-industrial': PendenteIndustrialArt,
  'teias-morcegos': TeiasMorcegosArt,
  'mobile-planetas': MobilePlanetasArt,
  'guirlanda-sinos': GuirlandaSinosArt,
  lampiao: LampiaoArt,
  'cesto-suspenso': CestoSuspensoArt,
  'lustre-velas': LustreVelasArt,
  'restia-milho': RestiaMilhoArt,
  'lua-colheita': LuaColheitaArt,
  'lustre-imperial': LustreImperialArt,
}
