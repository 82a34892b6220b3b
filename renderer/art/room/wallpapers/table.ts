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
import { ParedeCeleiroArt, ParedeTabuaRocaArt } from './farm/boards.tsx'
import { ParedeCampoDouradoArt } from './farm/parede-campo-dourado.tsx'
import { ParedeQuatroEstacoesArt } from './farm/parede-quatro-estacoes.tsx'
import { ParedeAssombradaArt, ParedeHalloweenArt } from './kits/haunted.tsx'
import { ParedeJardimArt, ParedePraiaArt } from './kits/outdoors.tsx'
import {
  ParedeConcretoArt,
  ParedeEstacaoArt,
  ParedeInvernoArt,
  ParedeNavioArt,
  ParedeNogueiraArt,
  ParedeShojiArt,
} from './kits/panels.tsx'
import { ParedeFestaArt } from './kits/parede-festa.tsx'
import { ParedePalacioArt } from './luxury.tsx'
import {
  AzulejoPortuguesArt,
  PapelCoracoesArt,
  PapelDamascoArt,
  PapelOndasArt,
  PapelTerrazzoArt,
} from './patterns.tsx'
import { BibliotecaArt } from './premium/biblioteca.tsx'
import { PapelEstreladoArt } from './premium/papel-estrelado.tsx'
import { PapelGeometricoArt } from './premium/papel-geometrico.tsx'
import { ParedeAuroraArt } from './premium/parede-aurora.tsx'
import { ParedeCyberpunkArt } from './premium/parede-cyberpunk.tsx'
import { ParedeFlorestaArt } from './premium/parede-floresta.tsx'
import { ParedeFogoGeloArt } from './premium/parede-fogo-gelo.tsx'
import { ParedeOceanoArt } from './premium/parede-oceano.tsx'
import { ParedeReinoNuvensArt } from './premium/parede-reino-nuvens.tsx'
import { ParedeSakuraArt } from './premium/parede-sakura.tsx'

export const WALLPAPER_ART: SlotArt<'papel'> = {
  'papel-listrado': PapelListradoArt,
  'papel-bolinhas': PapelBolinhasArt,
  'parede-tijolo': ParedeTijoloArt,
  'parede-madeira': ParedeMadeiraArt,
  'papel-floral': PapelFloralArt,
  'parede-galaxia': ParedeGalaxiaArt,
  'parede-ouro': ParedeOuroArt,
  'papel-rasgado': PapelRasgadoArt,
  'papel-geometrico': PapelGeometricoArt,
  'papel-estrelado': PapelEstreladoArt,
  biblioteca: BibliotecaArt,
  'parede-oceano': ParedeOceanoArt,
  'parede-sakura': ParedeSakuraArt,
  'parede-aurora': ParedeAuroraArt,
  'parede-cyberpunk': ParedeCyberpunkArt,
  'parede-floresta': ParedeFlorestaArt,
  'parede-reino-nuvens': ParedeReinoNuvensArt,
  'parede-fogo-gelo': ParedeFogoGeloArt,
  'parede-festa': ParedeFestaArt,
  'parede-nogueira': ParedeNogueiraArt,
  'parede-concreto': ParedeConcretoArt,
  'parede-assombrada': ParedeAssombradaArt,
  'parede-praia': ParedePraiaArt,
  'parede-estacao': ParedeEstacaoArt,
  'parede-inverno': ParedeInvernoArt,
  'parede-navio': ParedeNavioArt,
  'parede-shoji': ParedeShojiArt,
  'parede-jardim': ParedeJardimArt,
  'parede-halloween': ParedeHalloweenArt,
  'parede-tabua-roca': ParedeTabuaRocaArt,
  'parede-celeiro': ParedeCeleiroArt,
  'parede-campo-dourado': ParedeCampoDouradoArt,
  'parede-quatro-estacoes': ParedeQuatroEstacoesArt,
  'parede-palacio': ParedePalacioArt,
  'papel-damasco': PapelDamascoArt,
  'azulejo-portugues': AzulejoPortuguesArt,
  'papel-terrazzo': PapelTerrazzoArt,
  'papel-ondas': PapelOndasArt,
  'papel-coracoes': PapelCoracoesArt,
}
