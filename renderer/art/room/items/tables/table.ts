/*
 * Builds one lookup table from item id to the component that draws it, for the items of the 'mesa'
 * slot. The components come from a shared basic module and from the farm, halloween, kits and
 * premium folders, and the table flattens that grouping, so ids from different folders share one
 * namespace. Nothing is rendered here: the values are component references, and whoever reads the
 * table supplies the props.
 */
import type { SlotArt } from '../../drawer.ts'
import { CaixoteArt, MesaBanqueteArt, MesaRedondaArt, MesinhaArt } from './basic.tsx'
import { CaixoteRabaneteArt } from './farm/caixote-rabanete.tsx'
import { DiarioDouradoArt } from './farm/diario-dourado.tsx'
import { RegadorMargaridasArt } from './farm/regador-margaridas.tsx'
import { BolaCristalArt } from './halloween/bola-cristal.tsx'
import { CaldeiraoDescontroladoArt } from './halloween/caldeirao-descontrolado.tsx'
import { BoloAniversarioArt } from './kits/bolo-aniversario.tsx'
import { CaldeiraoArt } from './kits/caldeirao.tsx'
import { CasteloAreiaArt } from './kits/castelo-areia.tsx'
import { ChocolateQuenteArt } from './kits/chocolate-quente.tsx'
import { MesaChaArt } from './kits/mesa-cha.tsx'
import { MesaJardimArt } from './kits/mesa-jardim.tsx'
import { MesaMapaArt } from './kits/mesa-mapa.tsx'
import { MesaNogueiraArt } from './kits/mesa-nogueira.tsx'
import { MesaVidroArt } from './kits/mesa-vidro.tsx'
import { PainelControleArt } from './kits/painel-controle.tsx'
import { BauTesouroArt } from './premium/bau-tesouro.tsx'
import { EscrivaninhaArt } from './premium/escrivaninha.tsx'
import { MesaCosmosArt } from './premium/mesa-cosmos.tsx'
import { MesaHologramaArt } from './premium/mesa-holograma.tsx'
import { MesaSinucaArt } from './premium/mesa-sinuca.tsx'
import { MesaXadrezArt } from './premium/mesa-xadrez.tsx'

/**
 * The SlotArt<'mesa'> annotation makes the compiler check these entries against that slot's type.
 * Keys are matched as exact strings, so near twins stay separate: caldeirao and
 * 'caldeirao-descontrolado' lead to different components, as do caixote and 'caixote-rabanete'.
 * Renaming a key breaks lookups by the old id.
 */
export const TABLE_ART: SlotArt<'mesa'> = {
  mesinha: MesinhaArt,
  'mesa-redonda': MesaRedondaArt,
  'mesa-banquete': MesaBanqueteArt,
  caixote: CaixoteArt,
  escrivaninha: EscrivaninhaArt,
  'bau-tesouro': BauTesouroArt,
  'mesa-sinuca': MesaSinucaArt,
  'mesa-xadrez': MesaXadrezArt,
  'mesa-holograma': MesaHologramaArt,
  'mesa-cosmos': MesaCosmosArt,
  'bolo-aniversario': BoloAniversarioArt,
  'mesa-nogueira': MesaNogueiraArt,
  'mesa-vidro': MesaVidroArt,
  caldeirao: CaldeiraoArt,
  'castelo-areia': CasteloAreiaArt,
  'painel-controle': PainelControleArt,
  'chocolate-quente': ChocolateQuenteArt,
  'mesa-mapa': MesaMapaArt,
  'mesa-cha': MesaChaArt,
  'mesa-jardim': MesaJardimArt,
  'caldeirao-descontrolado': CaldeiraoDescontroladoArt,
  'bola-cristal': BolaCristalArt,
  'caixote-rabanete': CaixoteRabaneteArt,
  'regador-margaridas': RegadorMargaridasArt,
  'diario-dourado': DiarioDouradoArt,
}
