/*
 * Collects the artwork of the window slot in one lookup table, from item key to drawing component.
 * It stores references without calling them, so drawing happens only when a component is rendered,
 * though the imported modules do build their constants on load.
 */
import type { SlotArt } from '../../drawer.ts'
import { AquarioArt, JanelaArt, JanelaCortinaArt, JanelaQuebradaArt, PrateleiraArt } from './basic.tsx'
import { JanelaMoinhoArt } from './farm/janela-moinho.tsx'
import { BandeiraPirataArt } from './kits/bandeira-pirata.tsx'
import { EscotilhaArt } from './kits/escotilha.tsx'
import { EstanteNogueiraArt } from './kits/estante-nogueira.tsx'
import { JanelaLoftArt } from './kits/janela-loft.tsx'
import { JanelaLuaZenArt } from './kits/janela-lua-zen.tsx'
import { JanelaLuaArt } from './kits/janela-lua.tsx'
import { JanelaNevandoArt } from './kits/janela-nevando.tsx'
import { JanelaCoberturaArt } from './luxury.tsx'
import { JanelaEspacoArt } from './premium/janela-espaco.tsx'
import { JanelaRedondaArt } from './premium/janela-redonda.tsx'
import { LareiraArt } from './premium/lareira.tsx'
import { PortalArt } from './premium/portal.tsx'
import { TerrarioArt } from './premium/terrario.tsx'
import { VitralArt } from './premium/vitral.tsx'

/**
 * The slot takes more than windows: shelves, an aquarium, a fireplace and a portal use the same
 * keys and props. A new item needs its import and an entry here. The type annotation lets the
 * compiler check the entries against the slot's contract, so keep it when editing.
 */
export const WINDOW_ART: SlotArt<'janela'> = {
  janela: JanelaArt,
  'janela-cortina': JanelaCortinaArt,
  prateleira: PrateleiraArt,
  aquario: AquarioArt,
  'janela-quebrada': JanelaQuebradaArt,
  'janela-redonda': JanelaRedondaArt,
  terrario: TerrarioArt,
  lareira: LareiraArt,
  vitral: VitralArt,
  portal: PortalArt,
  'janela-espaco': JanelaEspacoArt,
  'estante-nogueira': EstanteNogueiraArt,
  'janela-loft': JanelaLoftArt,
  'janela-lua': JanelaLuaArt,
  escotilha: EscotilhaArt,
  'janela-nevando': JanelaNevandoArt,
  'bandeira-pirata': BandeiraPirataArt,
  'janela-lua-zen': JanelaLuaZenArt,
  'janela-moinho': JanelaMoinhoArt,
  'janela-cobertura': JanelaCoberturaArt,
}
