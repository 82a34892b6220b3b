import { BUILDINGS } from '#shared/world/farm/land/buildings.ts'

// What Sr. Coruja says, page by page. `pet` is the pet's name.

export const owlFirstVisitPages = (pet: string): string[] => [
  `Uhu! Então é você quem cuida de ${pet}? Prazer, Coruja, o carteiro da Vila. Trouxe uma carta… e uma fazenda!`,
  `Ela era de um velho fazendeiro que se aposentou e foi morar na praia. Deixou tudo para ${pet}: a casa, o moinho e o campo inteiro.`,
  'O mato tomou conta, eu sei. Mas a terra é boa! Comece pela horta: a primeira é presente meu.',
  'Escolha o lugar dela no mapa. O chão tem que estar limpo: foice no mato, machado nos galhos, picareta nas pedras. Fechou o mapa? É só falar comigo de novo.',
]

export const owlAfterGardenPages = (pet: string): string[] => [
  `Que horta bonita! Agora a fazenda é de ${pet} de verdade, e eu tenho uma pilha de cartas atrasadas.`,
  'Guarde a ordem: enxada, regador e semente. Na Vila, o Seu Zeca dá sementes de rabanete todo dia, de graça.',
  'Até logo! Quando precisar de mim, olhe a caixa de correio. Uhu!',
]

export const owlCaveWarningPages = (pet: string): string[] => [
  'Psiu! Chegue aqui, rapidinho. Hoje não é carta: é assunto sério.',
  'Essa caverna desce até o andar 40. E lá no fundo mora um bicho enorme.',
  `Se ${pet} for até lá, leve muita poção de vida e tudo o que proteger. Ele bate forte, também se cura, e ninguém consegue fugir.`,
  'Quem desmaia acorda em casa, e o carrinho leva de volta ao andar 39.',
  'Pronto, avisei! Ei… você ouviu esse barulho lá dentro? Fui!',
]

export const owlGardenWaitingPages = (): string[] => [
  `A horta ainda espera um lugar! Limpe um pedaço de ${BUILDINGS.horta.w} por ${BUILDINGS.horta.d} quadrados e escolha no mapa.`,
]
