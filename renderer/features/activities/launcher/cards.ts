import type { IconName } from '#core/ui/controls/icon.tsx'
import type { RoomKind } from '#shared/call-games/activities.ts'

export type ActivityKind = RoomKind | 'phone' | 'music' | 'vortil' | 'pool'

export interface ActivityCard {
  name: string
  icon: IconName
  /** The background of its icon. */
  tone: string
  description: string
}

const diagonal = (...colors: string[]) => `linear-gradient(135deg, ${colors.join(', ')})`

/** In the order in which the launcher shows them. */
export const ACTIVITY_CARDS: Record<ActivityKind, ActivityCard> = {
  party: {
    name: 'Bramblo Party',
    icon: 'gamepad',
    tone: diagonal('#ff4fa3', '#6d28d9'),
    description:
      'Festa de minijogos 3D: Mira Cega, Bagunça na Estante, Batata Quente, Topo da Torre, Cena do Crime, Piso Pegadinha e Bomba Relógio. Até 8 jogadores.',
  },
  karaoke: {
    name: 'Bramblo Karaoke',
    icon: 'mic',
    tone: diagonal('#f43f5e', '#7c3aed 55%', '#06b6d4'),
    description:
      'Todo mundo canta e o microfone confere a letra frase por frase. Juntos, revezando, com coro ou de cor.',
  },
  art: {
    name: 'Bramblo Art',
    icon: 'palette',
    tone: diagonal('#fb923c', '#e11d48'),
    description: 'Um desenha, a turma adivinha. Clássico, Relâmpago e Sem dica.',
  },
  phone: {
    name: 'Bramblo Art Fone',
    icon: 'phone',
    tone: diagonal('#db2777', '#6d28d9'),
    description: 'Telefone sem fio desenhado: escreve, desenha, descreve e todo mundo ri no fim.',
  },
  city: {
    name: 'Cidade Dorme',
    icon: 'moon',
    tone: diagonal('#1e2a5e', '#050816'),
    description: 'Papéis secretos: assassino, médico, detetive e cidadãos. À noite, todo mundo mudo.',
  },
  word: {
    name: 'Bramblo Letras',
    icon: 'type',
    tone: diagonal('#0f766e', '#1e1b4b'),
    description: 'Um escolhe a palavra secreta, a turma tenta adivinhar em 6 linhas.',
  },
  board: {
    name: 'Quadro',
    icon: 'pencil',
    tone: diagonal('#2f5a45', '#163326'),
    description: 'Um quadro negro com giz colorido para todo mundo rabiscar junto.',
  },
  music: {
    name: 'Bramblo Music',
    icon: 'music',
    tone: diagonal('#7c3aed', '#0f766e'),
    description: 'Fila de músicas para todo mundo ouvir junto. YouTube e Spotify.',
  },
  vortil: {
    name: 'Vortil',
    icon: 'bolt',
    tone: '#0b1026',
    description: 'Minijogos de reflexo, digitação, memória e ritmo.',
  },
  pool: {
    name: 'Aposta da call',
    icon: 'coin',
    tone: diagonal('#f59e0b', '#7c2d12'),
    description: 'Uma enquete valendo moeda. Quem acertar a resposta divide o pote.',
  },
}
