import type { SlotArt } from '../../drawer.ts'
import { PosterGamerArt, QuadroPaisagemArt, QuadroTortoArt, RelogioArt, RetratoDouradoArt } from './basic.tsx'
import { PolaroidArt } from './polaroid.tsx'

export const WALL_ART: SlotArt<'parede'> = {
  'quadro-paisagem': QuadroPaisagemArt,
  relogio: RelogioArt,
  'poster-gamer': PosterGamerArt,
  'quadro-torto': QuadroTortoArt,
  'retrato-dourado': RetratoDouradoArt,
  'polaroide-bramblo': PolaroidArt,
}
