/*
 * Gathers the wall drawings from their separate modules into one lookup table, from item id to
 * drawing component. The table holds the component functions themselves, so building it draws
 * nothing; a caller picks an entry and renders it with the art props. The clock, neon sign and map
 * pictures all meet here, whatever folder they come from.
 */
import type { SlotArt } from '../../drawer.ts'
import { PosterGamerArt, QuadroPaisagemArt, QuadroTortoArt, RelogioArt, RetratoDouradoArt } from './basic.tsx'
import { PlacaGalinhaBravaArt } from './farm/placa-galinha-brava.tsx'
import { QuadroRebanhoArt } from './farm/quadro-rebanho.tsx'
import { FerramentasIridioArt, PicaretaPenduradaArt } from './farm/tool-boards.tsx'
import { BuracoNegroArt } from './kits/buraco-negro.tsx'
import { CasinhaPassaroArt } from './kits/casinha-passaro.tsx'
import { EsqueletoPeixeMadeiraArt } from './kits/esqueleto-peixe-madeira.tsx'
import { FaixaParabensArt } from './kits/faixa-parabens.tsx'
import { LemeArt } from './kits/leme.tsx'
import { MeiasPenduradasArt } from './kits/meias-penduradas.tsx'
import { PergaminhoZenArt } from './kits/pergaminho-zen.tsx'
import { PranchaSurfeArt } from './kits/prancha-surfe.tsx'
import { QuadroAbstratoArt } from './kits/quadro-abstrato.tsx'
import { RelogioNogueiraArt } from './kits/relogio-nogueira.tsx'
import { RetratoAssombradoArt } from './kits/retrato-assombrado.tsx'
import { RetratoRealArt } from './luxury.tsx'
import { PolaroidArt } from './polaroid.tsx'
import { CabecaAlceArt } from './premium/cabeca-alce.tsx'
import { ConstelacaoArt } from './premium/constelacao.tsx'
import { DragaoSedaArt } from './premium/dragao-seda.tsx'
import { EspadasArt } from './premium/espadas.tsx'
import { EspelhoBarrocoArt } from './premium/espelho-barroco.tsx'
import { EspelhoMagicoArt } from './premium/espelho-magico.tsx'
import { LetreiroNeonArt } from './premium/letreiro-neon.tsx'
import { MapaMundiArt } from './premium/mapa-mundi.tsx'
import { QuadroGatoArt } from './premium/quadro-gato.tsx'
import { QuadroVivoArt } from './premium/quadro-vivo.tsx'
import { RelogioCucoArt } from './premium/relogio-cuco.tsx'

/**
 * The keys are the item ids and have to match what callers look up, letter for letter, whereas a
 * component can be renamed freely along with its import. Id and component name do not always
 * correspond: 'polaroide-bramblo' leads to PolaroidArt. Similar ids are separate entries, so
 * 'relogio', 'relogio-cuco' and 'relogio-nogueira' give three different clocks. Adding a drawing
 * takes both an import and an entry, and the order of entries has no effect on a lookup by id.
 */
export const WALL_ART: SlotArt<'parede'> = {
  'quadro-paisagem': QuadroPaisagemArt,
  relogio: RelogioArt,
  'poster-gamer': PosterGamerArt,
  'quadro-torto': QuadroTortoArt,
  'retrato-dourado': RetratoDouradoArt,
  'quadro-gato': QuadroGatoArt,
  'mapa-mundi': MapaMundiArt,
  'letreiro-neon': LetreiroNeonArt,
  'relogio-cuco': RelogioCucoArt,
  'cabeca-alce': CabecaAlceArt,
  'espelho-barroco': EspelhoBarrocoArt,
  espadas: EspadasArt,
  constelacao: ConstelacaoArt,
  'quadro-vivo': QuadroVivoArt,
  'espelho-magico': EspelhoMagicoArt,
  'dragao-seda': DragaoSedaArt,
  'faixa-parabens': FaixaParabensArt,
  'relogio-nogueira': RelogioNogueiraArt,
  'quadro-abstrato': QuadroAbstratoArt,
  'retrato-assombrado': RetratoAssombradoArt,
  'prancha-surfe': PranchaSurfeArt,
  'buraco-negro': BuracoNegroArt,
  'meias-penduradas': MeiasPenduradasArt,
  leme: LemeArt,
  'pergaminho-zen': PergaminhoZenArt,
  'casinha-passaro': CasinhaPassaroArt,
  'esqueleto-peixe-madeira': EsqueletoPeixeMadeiraArt,
  'polaroide-bramblo': PolaroidArt,
  'picareta-pendurada': PicaretaPenduradaArt,
  'placa-galinha-brava': PlacaGalinhaBravaArt,
  'quadro-rebanho': QuadroRebanhoArt,
  'ferramentas-iridio': FerramentasIridioArt,
  'retrato-real': RetratoRealArt,
}
