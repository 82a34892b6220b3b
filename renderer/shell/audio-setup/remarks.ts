import type { MascotMood } from '#core/ui/look/mascot.tsx'

interface Remark {
  mood: MascotMood
  text: string
}

export function remarkOnDevices(denied: boolean, chosen: boolean): Remark {
  if (denied) {
    return {
      mood: 'triste',
      text: 'Não consegui enxergar seus dispositivos. Libere o microfone nas configurações de privacidade do Windows.',
    }
  }
  return {
    mood: chosen ? 'feliz' : 'acenando',
    text: 'Vamos deixar sua voz no ponto! Escolha o microfone e o fone que você usa de verdade.',
  }
}

interface Heard {
  /** The user hears their own microphone. */
  listening: boolean
  /** The microphone can't be opened. */
  failed: boolean
  /** The gate lets the voice through. */
  open: boolean
  keyboard: boolean
  silent: boolean
}

export function remarkOnVoice({ listening, failed, open, keyboard, silent }: Heard): Remark {
  if (!listening) {
    return {
      mood: 'acenando',
      text: 'Aperte em “Me ouvir” e fale alguma coisa. Use fones, senão vai dar eco!',
    }
  }
  if (failed)
    return { mood: 'triste', text: 'Não consegui abrir o microfone. Volta e escolhe outro dispositivo.' }
  if (keyboard) {
    return {
      mood: 'surpreso',
      text: 'Opa, ouvi o teclado! Aumente a sensibilidade ou use a supressão de ruído para ele ficar de fora.',
    }
  }
  if (open) {
    return {
      mood: 'falando',
      text: 'Ouvi você! Está do jeito que você quer? Se não, mexa nos ajustes aqui embaixo.',
    }
  }
  if (silent) {
    return {
      mood: 'triste',
      text: 'Não estou ouvindo nada... Fale mais perto, confira o microfone ou baixe a sensibilidade.',
    }
  }
  return { mood: 'feliz', text: 'Estou ouvindo... fale alguma coisa!' }
}
