import type { SlotArt } from '../../drawer.ts'
import { CamaNuvemArt, PoltronaRasgadaArt, PufeArt, SofaArt, SofaChesterArt, TronoArt } from './basic.tsx'

export const SEAT_ART: SlotArt<'assento'> = {
  sofa: SofaArt,
  pufe: PufeArt,
  'poltrona-rasgada': PoltronaRasgadaArt,
  'sofa-chester': SofaChesterArt,
  'cama-nuvem': CamaNuvemArt,
  trono: TronoArt,
}
