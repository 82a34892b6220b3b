/*
 * Maps the id of a floor item to the component that draws it. RoomItemArt reaches this table
 * through the 'piso' slot, looks the item up and renders the result with three colours, a uid and
 * the variant, inside a BandClip. That clip lets a floor overshoot its band, as PisoParquetArt
 * does with planks laid out from x = -70 to 326.
 */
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
import { PisoFenoArt, PisoHortaArt, PisoOuroVivoArt, PisoTerraBatidaArt } from './farm.tsx'
import { PisoAssombradoArt, PisoConvesArt, PisoNogueiraArt, PisoPinhoArt } from './kits/boards.tsx'
import { PisoAreiaArt, PisoJardimArt } from './kits/outdoors.tsx'
import {
  PisoCimentoArt,
  PisoEstacaoArt,
  PisoFestaArt,
  PisoHalloweenArt,
  PisoTatameArt,
} from './kits/tiles.tsx'
import { PisoImperialArt } from './luxury.tsx'
import { LadrilhoHidraulicoArt, PisoHexagonalArt, PisoPedraArt, PisoTerrazzoArt } from './patterns.tsx'
import { PisoAquarioArt } from './premium/piso-aquario.tsx'
import { PisoArcoirisArt } from './premium/piso-arcoiris.tsx'
import { PisoEstreladoArt } from './premium/piso-estrelado.tsx'
import { PisoGalaxiaArt } from './premium/piso-galaxia.tsx'
import { PisoLavaArt } from './premium/piso-lava.tsx'
import { PisoLunarArt } from './premium/piso-lunar.tsx'
import { PisoNeonArt } from './premium/piso-neon.tsx'
import { PisoParquetArt } from './premium/piso-parquet.tsx'

/**
 * An id with no entry is drawn as 'piso-madeira', the slot's plain item, so that entry has to
 * stay: without it the fallback is undefined too and RoomItemArt renders nothing. Keys must equal
 * the item ids exactly, and not all of them begin with "piso-". An entry alone doesn't make a
 * floor appear, since findFurnitureVariant must also find colours for the item and variant.
 */
export const FLOOR_ART: SlotArt<'piso'> = {
  'piso-madeira': PisoMadeiraArt,
  'piso-xadrez': PisoXadrezArt,
  carpete: CarpeteArt,
  'piso-grama': PisoGramaArt,
  'piso-marmore': PisoMarmoreArt,
  'piso-nuvem': PisoNuvemArt,
  'piso-quebrado': PisoQuebradoArt,
  'piso-parquet': PisoParquetArt,
  'piso-neon': PisoNeonArt,
  'piso-estrelado': PisoEstreladoArt,
  'piso-lava': PisoLavaArt,
  'piso-arcoiris': PisoArcoirisArt,
  'piso-lunar': PisoLunarArt,
  'piso-aquario': PisoAquarioArt,
  'piso-galaxia': PisoGalaxiaArt,
  'piso-festa': PisoFestaArt,
  'piso-nogueira': PisoNogueiraArt,
  'piso-cimento': PisoCimentoArt,
  'piso-assombrado': PisoAssombradoArt,
  'piso-areia': PisoAreiaArt,
  'piso-estacao': PisoEstacaoArt,
  'piso-pinho': PisoPinhoArt,
  'piso-conves': PisoConvesArt,
  'piso-tatame': PisoTatameArt,
  'piso-jardim': PisoJardimArt,
  'piso-halloween': PisoHalloweenArt,
  'piso-terra-batida': PisoTerraBatidaArt,
  'piso-feno': PisoFenoArt,
  'piso-horta': PisoHortaArt,
  'piso-ouro-vivo': PisoOuroVivoArt,
  'piso-imperial': PisoImperialArt,
  'piso-terrazzo': PisoTerrazzoArt,
  'ladrilho-hidraulico': LadrilhoHidraulicoArt,
  'piso-hexagonal': PisoHexagonalArt,
  'piso-pedra': PisoPedraArt,
}
