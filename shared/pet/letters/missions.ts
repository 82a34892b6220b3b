import { type LetterTemplate, makeLetter } from './letter.ts'
import { LETTER_SENDERS } from './senders.ts'

const { bambu, brava, coruja, rafaela, barao, ipe, quindim, ze, lino, amora } = LETTER_SENDERS

/** One for each goal. `{n}` may be 1, so no plural follows it, minutes aside. */
export const MISSION_TEMPLATES = {
  'missao-duelo-alvo': {
    type: 'mission',
    weight: 6,
    art: ['luvas', 'bilhete'],
    variants: [
      makeLetter(
        bambu,
        'Um duelo marcado',
        [
          'Uma folha caiu no meu chá esta manhã, e nela li com clareza o nome de {alvo}. Era o papelzinho da minha lista de alunos, mas o destino usa o que tem à mão.',
          'Leve {nome} a um duelo contra essa pessoa dentro de {horas} horas, e fique até o fim. Não peço a vitória. Quem vence ganha um dia bom; quem perde ganha assunto para o ano inteiro.',
        ],
        'Sereno, mas com lugar na primeira fila,',
      ),
      makeLetter(
        brava,
        'Desafio de vizinhança',
        [
          'O bairro não fala de outra coisa: quem leva a melhor, {nome} ou o mascote de {alvo}? Já deu briga na padaria. Fui eu que comecei, mas não vem ao caso.',
          'Vocês têm {horas} horas para resolver isso num duelo, do começo ao fim. Ganhar ou perder, tanto faz; o que eu não admito é gente saindo no meio. E depois apertem as patas, que aqui é rivalidade de família.',
        ],
        'De apito na boca,',
      ),
    ],
  },
  'missao-duelos': {
    type: 'mission',
    weight: 5,
    art: ['luvas'],
    variants: [
      makeLetter(
        brava,
        'Classificatória do torneio',
        [
          'ATENÇÃO! Está aberta a classificatória, e eu já escrevi o nome de {nome} na tabela. De caneta. Não me faça passar a vergonha de usar corretivo.',
          'O regulamento é curto porque ninguém lê. Vitórias em duelo: {n}. Prazo: {horas} horas. Não vale morder o juiz, que sou eu, e eu mordo de volta. Vá lá e arrase, que eu torço escondido.',
        ],
        'Sem choro e sem atraso,',
      ),
      makeLetter(
        bambu,
        'Teste de fogo',
        [
          'Na minha juventude, o teste de fogo era andar sobre brasas. O corpo de bombeiros pediu que eu modernizasse o método. Hoje bastam duelos, e chegou a vez de {nome}.',
          'Conte as vitórias até chegar a {n}, antes que se passem {horas} horas. Lembre-se: o maior adversário está dentro de nós. Mas esse não vale para a contagem, então comece pelos de fora.',
        ],
        'Com a calma de quem só vai assistir,',
      ),
    ],
  },
  'missao-cassino': {
    type: 'mission',
    weight: 6,
    art: ['ficha', 'lupa'],
    variants: [
      makeLetter(
        coruja,
        'Investigação confidencial',
        [
          'Escrevo-lhe em absoluto sigilo. O cassino afirma que {jogo} é um jogo em que se pode, perfeitamente, ganhar. Eu próprio investiguei a alegação por várias noites, com afinco e verba pública, e não encontrei o menor indício.',
          'Preciso de um agente de fora. Sente-se com naturalidade e vença rodadas até somar {n}, em no máximo {horas} horas. Se alguém perguntar, você não conhece nenhuma coruja, muito menos uma que deve ao crupiê.',
        ],
        'Um amigo que prefere não se identificar,',
        'P.S.: Favor ignorar o meu nome no papel timbrado.',
      ),
      makeLetter(
        { sender: 'Lulu Sortuda', role: 'Jogadora aposentada' },
        'Ainda tenho sorte?',
        [
          'No meu tempo, benzinho, os dados me davam boa-noite. Parei no auge, comprei um sítio e hoje só aposto em qual galinha bota primeiro. Mas ontem perdi no par ou ímpar para o meu neto, e isso me abalou.',
          'Soprei esta ficha para ver se a minha sorte ainda pega nos outros. Jogue {jogo} por mim e me traga vitórias: {n} já me basta, dentro de {horas} horas. E levante da mesa enquanto estiver sorrindo, que o meu segredo sempre foi só esse.',
        ],
        'Com um beijo de batom e um trevo,',
      ),
    ],
  },
  'missao-leilao': {
    type: 'mission',
    weight: 4,
    art: ['martelo'],
    variants: [
      makeLetter(
        rafaela,
        'Movimente a casa',
        [
          'O salão anda tão parado que ontem eu espirrei e arrematei a minha própria cadeira. Usei o martelo para quebrar nozes. Uma leiloeira do meu gabarito, quebrando nozes!',
          'Anuncie uma peça e consiga vendê-la em até {horas} horas, que eu recompenso por fora. Serve aquela que você guarda dizendo "um dia eu uso". Não usa. Eu só quero gritar "vendido" mais uma vez.',
        ],
        'Com a garganta aquecida,',
      ),
      makeLetter(
        barao,
        'Teste de negociante',
        [
          'Comprar, qualquer um compra; eu mesmo o faço dormindo, para desespero do meu tesoureiro. O verdadeiro talento está em convencer outra criatura de que ela precisa daquilo que nos sobra.',
          'Venda uma peça no leilão no prazo de {horas} horas. Se conseguir, além da recompensa, passarei a cumprimentar você na rua com uma inclinação de cabeça. Leve, naturalmente. Não nos empolguemos.',
        ],
        'Observando do camarote,',
      ),
    ],
  },
  'missao-selvagem': {
    type: 'mission',
    weight: 5,
    art: ['pegada'],
    variants: [
      makeLetter(
        ipe,
        'Pegadas na trilha',
        [
          'Boletim da manhã: pegadas frescas na trilha, indo do mato até a minha marmita e voltando mais fundas. São mascotes selvagens, e estão ficando folgados. Um deles deixou o jiló.',
          'Solicito o reforço de {nome} para lhes ensinar bons modos em batalha. Vitórias necessárias: {n}, em {horas} horas. Eles não guardam mágoa: perdem, tiram um cochilo e acordam mais educados.',
        ],
        'Câmbio, e de barriga vazia,',
      ),
      makeLetter(
        ipe,
        'Ronda na floresta',
        [
          'Um casal de sabiás fez ninho no meu chapéu e, pelo código florestal, não posso me mexer até os filhotes voarem. Escrevo bem devagar. Enquanto isso, os mascotes selvagens tomaram conta da mata.',
          'Passo a ronda a {nome} pelas próximas {horas} horas. Dos valentões que aparecerem, é preciso vencer {n}. Não pise nas mudas, leve o seu lixo de volta e, se passar por mim, coce o meu nariz.',
        ],
        'Firme no posto, sem alternativa,',
      ),
    ],
  },
  'missao-minijogos': {
    type: 'mission',
    weight: 5,
    art: ['controle'],
    variants: [
      makeLetter(
        quindim,
        'Lição de casa',
        [
          'Bom dia, turma! Corrigindo os cadernos, notei que {nome} anda brincando pouco. Assim não dá, meu doce: nesta escola, quem fica só estudando vai para a recuperação.',
          'A lição é vencer partidas de minijogo: {n}, para entregar em {horas} horas. Capriche, que tem estrelinha. E não me venha dizer que o mascote comeu o tabuleiro, porque dessa vez eu vou acreditar e ligar para o veterinário.',
        ],
        'Com açúcar, afeto e caneta vermelha,',
      ),
      makeLetter(
        quindim,
        'Olimpíada de tabuleiro',
        [
          'Estão abertos os Jogos Olímpicos de Tabuleiro, o único esporte em que se pode competir comendo bolo! A tocha foi uma vela de aniversário, e a delegação da sua casa é formada por {nome}, que também leva a bandeira.',
          'O índice para o pódio, em minijogos vencidos, é {n}, e as provas duram {horas} horas. O importante é competir, eu sempre digo às crianças. Mas, cá entre nós, apostei um pudim em vocês.',
        ],
        'Da arquibancada, de pompom na mão,',
      ),
    ],
  },
  'missao-call': {
    type: 'mission',
    weight: 4,
    art: ['radio'],
    variants: [
      makeLetter(
        ze,
        'Audiência da madrugada',
        [
          'Alô, alô, ouvinte da Vizinhança AM! Saiu a pesquisa de audiência da madrugada, e deu um vigia e um grilo. O grilo, fui saber, é da concorrência. Dizem que o povo agora fica é de conversa numa tal de call.',
          'Pois se não posso vencê-los, patrocino! Passe {n} minutos em call nas próximas {horas} horas, de dia ou de noite, e o prêmio é seu. Voz de gente querida é a melhor programação que existe, e olha que eu tenho todos os discos de bolero.',
        ],
        'No ar, enquanto a pilha durar,',
      ),
      makeLetter(
        ze,
        'Participe do programa',
        [
          'Muito bem, muito bem, muito beeem! Você foi a carta sorteada do quadro "Chiado Premiado"! É verdade que só havia uma carta na urna, e que fui eu que escrevi, mas o auditor aprovou.',
          'A prova é moleza: somar {n} minutos em call dentro de {horas} horas. Vale contar causo, cantar desafinado e dizer "tá me ouvindo?", que é como eu ganho a vida há quarenta anos. Mande um alô meu para a turma!',
        ],
        'Num oferecimento de Picolés Gélido,',
      ),
    ],
  },
  'missao-visita': {
    type: 'mission',
    weight: 4,
    art: ['bilhete', 'flor'],
    variants: [
      makeLetter(
        lino,
        'Um recado para {alvo}',
        [
          'Tenho um recado para entregar a {alvo}, mas é daqueles que não cabem em envelope. O recado é: "lembrei de você". Já tentei passar por baixo da porta e perde toda a graça.',
          'Será que {nome} faz essa entrega por mim? É só visitar o cômodo nas próximas {horas} horas. Nem precisa falar nada: aparecer já é o recado inteiro. Limpe os pés, que é a primeira coisa que se aprende nos Correios.',
        ],
        'Do seu colega de profissão, por hoje,',
      ),
      makeLetter(
        amora,
        'Leve uma flor',
        [
          'Abriu hoje aqui na loja uma flor que é a cara de {alvo}. Não sei explicar, meu bem, é o jeitinho de pender para o lado. E amizade é igual a samambaia: parece que vive sozinha, mas experimente esquecer de regar.',
          'Peça a {nome} que faça uma visita àquele cômodo em até {horas} horas, enquanto as pétalas estão viçosas. Se a flor for comida no caminho, não tem importância. O que enfeita a casa é a visita.',
        ],
        'Com pólen até nos óculos,',
      ),
    ],
  },
} satisfies Record<string, LetterTemplate>
