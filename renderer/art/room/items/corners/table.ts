import type { SlotArt } from '../../drawer.ts'
import {
  CactoArt,
  CerejeiraArt,
  FliperamaArt,
  LuminariaChaoArt,
  PlantaMurchaArt,
  VasoPlantaArt,
} from './basic.tsx'

export const CORNER_ART: SlotArt<'canto'> = {
  'vaso-planta': VasoPlantaArt,
  cacto: CactoArt,
  'luminaria-chao': LuminariaChaoArt,
  'planta-murcha': PlantaMurchaArt,
  cerejeira: CerejeiraArt,
  fliperama: FliperamaArt,
}
