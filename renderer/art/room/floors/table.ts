import type { SlotArt } from '../drawer.ts'
import {
  CarpeteArt,
  PisoGramaArt,
  PisoMadeiraArt,
  PisoMarmoreArt,
  PisoNuvemArt,
  PisoQuebradoArt,
  PisoXadrezArt,
} from './basic.tsx'

export const FLOOR_ART: SlotArt<'piso'> = {
  'piso-madeira': PisoMadeiraArt,
  'piso-xadrez': PisoXadrezArt,
  carpete: CarpeteArt,
  'piso-grama': PisoGramaArt,
  'piso-marmore': PisoMarmoreArt,
  'piso-nuvem': PisoNuvemArt,
  'piso-quebrado': PisoQuebradoArt,
}
