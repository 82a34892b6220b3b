import type { SlotArt } from '../../drawer.ts'
import { LampadaPeladaArt, LustreArt, LuzinhasArt, PendenteArt } from './basic.tsx'
import { LuaColheitaArt } from './farm/lua-colheita.tsx'
import { RestiaMilhoArt } from './farm/restia-milho.tsx'
import { BandeirinhasArt, PinataArt } from './kits/festa.tsx'
import { TeiasMorcegosArt } from './kits/teias-morcegos.tsx'
import { LustreImperialArt } from './luxury.tsx'

export const CEILING_ART: SlotArt<'teto'> = {
  pendente: PendenteArt,
  luzinhas: LuzinhasArt,
  lustre: LustreArt,
  'lampada-pelada': LampadaPeladaArt,
  bandeirinhas: BandeirinhasArt,
  pinata: PinataArt,
  'teias-morcegos': TeiasMorcegosArt,
  'restia-milho': RestiaMilhoArt,
  'lua-colheita': LuaColheitaArt,
  'lustre-imperial': LustreImperialArt,
}
