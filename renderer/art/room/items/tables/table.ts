import type { SlotArt } from '../../drawer.ts'
import { CaixoteArt, MesaBanqueteArt, MesaRedondaArt, MesinhaArt } from './basic.tsx'
import { CaixoteRabaneteArt } from './farm/caixote-rabanete.tsx'
import { DiarioDouradoArt } from './farm/diario-dourado.tsx'
import { RegadorMargaridasArt } from './farm/regador-margaridas.tsx'
import { BoloAniversarioArt } from './kits/bolo-aniversario.tsx'

export const TABLE_ART: SlotArt<'mesa'> = {
  mesinha: MesinhaArt,
  'mesa-redonda': MesaRedondaArt,
  'mesa-banquete': MesaBanqueteArt,
  caixote: CaixoteArt,
  'bolo-aniversario': BoloAniversarioArt,
  'caixote-rabanete': CaixoteRabaneteArt,
  'regador-margaridas': RegadorMargaridasArt,
  'diario-dourado': DiarioDouradoArt,
}
