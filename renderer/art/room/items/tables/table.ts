import type { SlotArt } from '../../drawer.ts'
import { CaixoteArt, MesaBanqueteArt, MesaRedondaArt, MesinhaArt } from './basic.tsx'

export const TABLE_ART: SlotArt<'mesa'> = {
  mesinha: MesinhaArt,
  'mesa-redonda': MesaRedondaArt,
  'mesa-banquete': MesaBanqueteArt,
  caixote: CaixoteArt,
}
