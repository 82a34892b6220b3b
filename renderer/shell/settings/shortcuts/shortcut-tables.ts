import type { ShortcutAction } from '#shared/host/bridge.ts'

/** What a shortcut of the user's own can do, as the menu lists it. */
export const SHORTCUT_ACTIONS: readonly { action: ShortcutAction; label: string; description: string }[] = [
  {
    action: 'toggleMute',
    label: 'Ativar/desativar microfone',
    description: 'Ativa ou desativa a transmissão do seu microfone.',
  },
  {
    action: 'toggleDeafen',
    label: 'Ativar/desativar áudio',
    description:
      'Ativa ou desativa a reprodução do áudio. Também desativa o microfone enquanto não houver som.',
  },
  {
    action: 'ptt',
    label: 'Aperte para falar',
    description: 'Transmite o microfone enquanto a tecla ou botão do mouse estiver pressionado.',
  },
  {
    action: 'toggleOverlay',
    label: 'Troca rápida de canais',
    description: 'Abre a busca rápida para pular para outro canal ou conversa.',
  },
  {
    action: 'overlayEdit',
    label: 'Editar a sobreposição do jogo',
    description: 'Abre o editor da sobreposição em cima do jogo: o que aparece, onde e de que tamanho.',
  },
  {
    action: 'clip',
    label: 'Clipe instantâneo',
    description: 'Cria um clipe do último minuto do Bramblo, mesmo com o app em segundo plano.',
  },
]

/** The fixed shortcuts inside the window. */
export const DEFAULT_SHORTCUTS: readonly (readonly [keys: string, description: string])[] = [
  ['Ctrl + K', 'Alternar entre conversas e canais'],
  ['Ctrl + F', 'Buscar mensagens'],
  ['Ctrl + ,', 'Abrir configurações'],
  ['Ctrl + Shift + M', 'Silenciar/ativar microfone'],
  ['Ctrl + Shift + D', 'Desativar/ativar áudio'],
  ['Alt + ↑ / ↓', 'Canal anterior / próximo'],
  ['Esc', 'Fechar janela ou cancelar resposta/edição'],
  ['↑ (composição vazia)', 'Editar sua última mensagem'],
  ['Enter / Shift + Enter', 'Enviar / nova linha'],
]
