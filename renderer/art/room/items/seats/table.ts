import type { SlotArt } from '../../drawer.ts'
import { CamaNuvemArt, PoltronaRasgadaArt, PufeArt, SofaArt, SofaChesterArt, TronoArt } from './basic.tsx'
import { CarrinhoAboborasArt } from './farm/carrinho-aboboras.tsx'
import { RedTractorArt } from './farm/trator-vermelho.tsx'
import { HarvestThroneArt } from './farm/trono-colheita.tsx'
import { LareiraCristalArt } from './luxury/lareira-cristal.tsx'
import { TronoLuxoArt } from './luxury/trono-luxo.tsx'

export const SEAT_ART: SlotArt<'assento'> = {
  sofa: SofaArt,
  pufe: PufeArt,
  'poltrona-rasgada': PoltronaRasgadaArt,
  'sofa-chester': SofaChesterArt,
  'cama-nuvem': CamaNuvemArt,
  trono: TronoArt,
  'carrinho-aboboras': CarrinhoAboborasArt,
  'trator-vermelho': RedTractorArt,
  'trono-colheita': HarvestThroneArt,
  'trono-luxo': TronoLuxoArt,
  'lareira-cristal': LareiraCristalArt,
}
