import type { OverlayPieceId } from './settings.ts'
import type { IconName } from '#core/ui/controls/icon.tsx'

export const OVERLAY_PIECE_INFO: Record<
  OverlayPieceId,
  { name: string; icon: IconName; description: string }
> = {
  voice: {
    name: 'Quem está na call',
    icon: 'users',
    description: 'Nomes, quem está falando, microfone e áudio desligados.',
  },
  cams: {
    name: 'Câmeras',
    icon: 'video',
    description: 'As câmeras ligadas na call, num quadro flutuante.',
  },
  screens: { name: 'Telas', icon: 'screen', description: 'As transmissões que você está assistindo.' },
  reacts: {
    name: 'Reações',
    icon: 'smile',
    description: 'Emojis e mensagens na sua tela enquanto você transmite.',
  },
}
