/*
 * Links the id of each seat to the component that draws it. Nothing is drawn here: the table holds
 * references to the components, so a lookup by id yields something the caller can render with its
 * own colours and uid. A new seat needs both an import and an entry.
 */
import type { SlotArt } from '../../drawer.ts'
import { CamaNuvemArt, PoltronaRasgadaArt, PufeArt, SofaArt, SofaChesterArt, TronoArt } from './basic.tsx'
import { CarrinhoAboborasArt } from './farm/carrinho-aboboras.tsx'
import { RedTractorArt } from './farm/trator-vermelho.tsx'
import { HarvestThroneArt } from './farm/trono-colheita.tsx'
import { AlmofadasZenArt } from './kits/almofadas-zen.tsx'
import { BancoJardimArt } from './kits/banco-jardim.tsx'
import { CapsulaSonoArt } from './kits/capsula-sono.tsx'
import { EspreguicadeiraArt } from './kits/espreguicadeira.tsx'
import { PoltronaCondeArt } from './kits/poltrona-conde.tsx'
import { PoltronaNogueiraArt } from './kits/poltrona-nogueira.tsx'
import { PoltronaTricoArt } from './kits/poltrona-trico.tsx'
import { SofaModularArt } from './kits/sofa-modular.tsx'
import { LareiraCristalArt } from './luxury/lareira-cristal.tsx'
import { TronoLuxoArt } from './luxury/trono-luxo.tsx'
import { CadeiraBalancoArt } from './premium/cadeira-balanco.tsx'
import { PoltronaFlutuanteArt } from './premium/poltrona-flutuante.tsx'
import { PoltronaGamerArt } from './premium/poltrona-gamer.tsx'
import { RedeArt } from './premium/rede.tsx'
import { SofaVeludoArt } from './premium/sofa-veludo.tsx'
import { TronoCristalArt } from './premium/trono-cristal.tsx'
import { TronoDragaoArt } from './premium/trono-dragao.tsx'

/**
 * Keys are the Portuguese item ids, and those with a hyphen need quotes. Component names don't
 * always follow them: trator-vermelho leads to RedTractorArt and trono-colheita to
 * HarvestThroneArt, so search by id rather than by name. The entry for trono-luxo covers the
 * throne without its armrests, which LuxuryThroneFront draws separately for the layer over the
 * pet.
 */
export const SEAT_ART: SlotArt<'assento'> = {
  sofa: SofaArt,
  pufe: PufeArt,
  'poltrona-rasgada': PoltronaRasgadaArt,
  'sofa-chester': SofaChesterArt,
  'cama-nuvem': CamaNuvemArt,
  trono: TronoArt,
  'cadeira-balanco': CadeiraBalancoArt,
  'poltrona-gamer': PoltronaGamerArt,
  rede: RedeArt,
  'sofa-veludo': SofaVeludoArt,
  'trono-cristal': TronoCristalArt,
  'poltrona-flutuante': PoltronaFlutuanteArt,
  'trono-dragao': TronoDragaoArt,
  'poltrona-nogueira': PoltronaNogueiraArt,
  'sofa-modular': SofaModularArt,
  'poltrona-conde': PoltronaCondeArt,
  espreguicadeira: EspreguicadeiraArt,
  'capsula-sono': CapsulaSonoArt,
  'poltrona-trico': PoltronaTricoArt,
  'almofadas-zen': AlmofadasZenArt,
  'banco-jardim': BancoJardimArt,
  'carrinho-aboboras': CarrinhoAboborasArt,
  'trator-vermelho': RedTractorArt,
  'trono-colheita': HarvestThroneArt,
  'trono-luxo': TronoLuxoArt,
  'lareira-cristal': LareiraCristalArt,
}
