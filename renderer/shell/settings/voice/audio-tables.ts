import type { AudioConfig } from '#shared/host/device-config.ts'

export const INPUT_PROFILES = [
  {
    value: 'isolation',
    label: 'Isolamento de voz',
    description: 'Só a sua voz: a IA remove o ruído de fundo e a sensibilidade se ajusta sozinha.',
  },
  {
    value: 'studio',
    label: 'Estúdio',
    description:
      'Áudio puro: microfone aberto e sem processamento (para microfones bons e ambientes silenciosos).',
  },
  {
    value: 'custom',
    label: 'Personalizado',
    description: 'Modo avançado: todos os botões e medidores para ajustar do seu jeito.',
  },
] as const

export type NoiseMode = AudioConfig['noiseSuppressionMode']

export const NOISE_MODES: readonly { id: NoiseMode; title: string; description: string }[] = [
  {
    id: 'ai',
    title: 'Avançada (IA)',
    description:
      'Remove ruídos difíceis (teclado, ventilador, cachorro, trânsito) com IA rodando no seu computador. Nenhum áudio sai daqui para ser processado.',
  },
  {
    id: 'standard',
    title: 'Padrão',
    description: 'Supressão leve do navegador, boa para ruído constante e baixo.',
  },
  { id: 'off', title: 'Nenhuma', description: 'Sem supressão de ruído.' },
]
