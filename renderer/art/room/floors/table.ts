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
import { PisoImperialArt } from './luxury.tsx'

export const FLOOR_ART: SlotArt<'piso'> = {
  'piso-madeira': PisoMadeiraArt,
  'piso-xadrez': PisoXadrezArt,
  carpete: CarpeteArt,
  'piso-grama': PisoGramaArt,
  'piso-marmore': PisoMarmoreArt,
  'piso-nuvem': PisoNuvemArt,
  'piso-quebrado': PisoQuebradoArt,
  'piso-imperial': PisoImperialArt,
}
