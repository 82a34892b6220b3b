import type { SlotArt } from '../../drawer.ts'
import { AquarioArt, JanelaArt, JanelaCortinaArt, JanelaQuebradaArt, PrateleiraArt } from './basic.tsx'

export const WINDOW_ART: SlotArt<'janela'> = {
  janela: JanelaArt,
  'janela-cortina': JanelaCortinaArt,
  prateleira: PrateleiraArt,
  aquario: AquarioArt,
  'janela-quebrada': JanelaQuebradaArt,
}
