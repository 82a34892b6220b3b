import { pickOne } from '#shared/random.ts'

export const MERCHANT_GREETINGS = [
  'Compre o que precisa e saia.',
  'Olhe rápido. Não gosto de curiosos.',
  'Mercadoria rara… sem perguntas.',
  'Trouxe moedas ou veio só bisbilhotar?',
]

export const MERCHANT_CRISIS_LINES = [
  'O Banco tá quase quebrando... tive que subir 20% em tudo.',
  'Crise braba lá fora. Até no mercado clandestino o preço subiu.',
  'Pague os 20% a mais ou fique sem. O custo das rotas disparou.',
  'O banqueiro tá desesperado e as taxas subiram pra todo mundo.',
]

export const MERCHANT_THANKS = [
  'Bom negócio. Guarde isso e não diga de onde veio.',
  'Moedas no bolso, bico calado. Obrigado.',
  'Feito. Agora suma antes que alguém veja.',
  'Sábia escolha. O banco agradece… e eu também.',
]

export const MERCHANT_DISMISSALS = [
  'Não me faça perder meu tempo.',
  'Veio só olhar? Desapareça.',
  'Sem moedas, sem conversa. Circulando.',
  'Curioso demais pro meu gosto. Vá embora.',
]

export function pickMerchantLine(lines: string[], current?: string): string {
  return (
    pickOne(
      Math.random,
      lines.filter((line) => line !== current),
    ) ?? lines[0]
  )
}
