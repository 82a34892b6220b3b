import type { SlotArt } from '../drawer.ts'
import {
  PapelBolinhasArt,
  PapelFloralArt,
  PapelListradoArt,
  PapelRasgadoArt,
  ParedeGalaxiaArt,
  ParedeMadeiraArt,
  ParedeOuroArt,
  ParedeTijoloArt,
} from './basic.tsx'
import { ParedePalacioArt } from './luxury.tsx'

export const WALLPAPER_ART: SlotArt<'papel'> = {
  'papel-listrado': PapelListradoArt,
  'papel-bolinhas': PapelBolinhasArt,
  'parede-tijolo': ParedeTijoloArt,
  'parede-madeira': ParedeMadeiraArt,
  'papel-floral': PapelFloralArt,
  'parede-galaxia': ParedeGalaxiaArt,
  'parede-ouro': ParedeOuroArt,
  'papel-rasgado': PapelRasgadoArt,
  'parede-palacio': ParedePalacioArt,
}
