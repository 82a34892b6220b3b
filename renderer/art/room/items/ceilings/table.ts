import type { SlotArt } from '../../drawer.ts'
import { LampadaPeladaArt, LustreArt, LuzinhasArt, PendenteArt } from './basic.tsx'

export const CEILING_ART: SlotArt<'teto'> = {
  pendente: PendenteArt,
  luzinhas: LuzinhasArt,
  lustre: LustreArt,
  'lampada-pelada': LampadaPeladaArt,
}
