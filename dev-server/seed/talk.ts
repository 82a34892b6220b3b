/*
 * Holds the invented conversations of the seed data: one list of scenes per channel, and direct
 * messages grouped by pairs of people. A scene gives its start as days ago and a time of day, so
 * the talk keeps its age relative to the day it is used; its lines carry no times of their own and
 * rely on their order. People appear as plain strings that must match usernames in people.ts,
 * which the compiler does not check. Pictures and stickers are named by typed keys from
 * pictures.ts. Apart from one link preview made on loading, everything here is literal data.
 */
import type { RollResult } from '#shared/rolls.ts'
import { previewOf } from '../chat/embeds.ts'
import type { StoredMessage } from '../chat/records.ts'
import type { Portrait, Sketch } from './pictures.ts'

/** One message: who, what, and what belongs to it. `@{bruno}` in the text mentions somebody. */
export type Line = [who: string, text: string, extra?: Extra]

/**
 * Everything here is optional and may be combined, as with a picture that also has reactions. A
 * line whose whole content is a voice note, poll, picture or sticker has an empty string as its
 * text, because the text's place in the tuple must be filled. The flags have the type true, so a
 * flag is either set or left out, and false is rejected.
 */
export interface Extra {
  /** A name by which later lines answer this one. */
  as?: string
  /**
   * Must repeat the `as` of an earlier line. Both are plain strings, so a typing mistake passes
   * the type check. In the data each name is given once and answered within the same scene:
   * 'filme' marks the reminder about film night, and the line that announces the winner answers it
   * several messages later.
   */
  to?: string
  /** Who reacted, by emoji. */
  react?: Record<string, string>
  /**
   * Only a mark. The line holds the final wording, and no earlier wording is kept beside it.
   */
  edited?: true
  /**
   * A pinned line stays in its normal place in the scene. GERAL, JOGOS and RECEITAS have one each,
   * holding house rules, a ranking and a recipe.
   */
  pinned?: true
  everyone?: true
  /**
   * The sketch picks the drawing and the name is only the file's name, so one drawing can serve
   * twice: praia is sent as fim-de-tarde.png and as mar.png. The names end in .png because the
   * painter produces that type.
   */
  picture?: { name: string; sketch: Sketch; spoiler?: true }
  /**
   * The text is the file's whole content, written inline. In the one CSV, commas part the cells
   * and \n ends each row, so a cell with a comma of its own would need quotes.
   */
  file?: { name: string; text: string }
  /** A whistled tune, as notes. */
  voice?: string
  /**
   * Each option maps to the usernames that chose it, parted by spaces. In the film poll that makes
   * 3, 2, 1 and 2 votes, so the comedy wins, as a later line says; changing votes can make that
   * line untrue. Options keep the order in which they are written unless one is a bare whole
   * number such as '10', which JavaScript moves to the front of an object's keys.
   */
  poll?: { question: string; options: Record<string, string>; multiple?: true }
  /**
   * Changes how the text is meant: it then holds the name of an event, such as member_join,
   * instead of words, and `who` is the person it concerns. Reactions work as on other lines.
   */
  system?: true
  /**
   * The result is stored as data while the text tells it in words. Both say 17 on a die of 20
   * sides, and nothing keeps them in step, so edit them together.
   */
  roll?: RollResult
  /**
   * The type admits every portrait, although STICKERS names only gato, cacto and sol. Pick from
   * that list, as the one line with a sticker does.
   */
  sticker?: Portrait
  /**
   * The type is borrowed from StoredMessage, so a change to stored embeds shows up here in the
   * type check. The one use calls previewOf while the module loads, with the same address that
   * stands in the text. The ! there only quiets the compiler and checks nothing at run time, so a
   * new address must be one for which previewOf gives a preview.
   */
  embeds?: StoredMessage['embeds']
}

/** A stretch of conversation: how many days ago, from when on. */
export type Scene = [daysAgo: number, from: string, lines: Line[]]

/**
 * Scenes run from the oldest to the newest, from 365 days ago to 1, and two on the same day are
 * ordered by time, as with 07:50 and 22:18 on day 6. Many lines lean on that spacing: the meat is
 * bought on day 12, the barbecue is on day 11, and the dishes washed "ontem" are praised on day
 * 10. Moving one scene alone can break such a thread. Marks such as ** and || are part of the text
 * itself.
 */
export const GERAL: Scene[] = [
  [
    365,
    '20:15',
    [
      ['ana', 'Pronto, criei um canto só nosso. Chega de perder mensagem em grupo de família 😂'],
      ['bruno', 'Primeiro!! Bonita a casa', { react: { '🏆': 'ana duda' } }],
      ['duda', 'Segunda. Trouxe brigadeiro'],
      ['ana', 'Então já pode ficar'],
    ],
  ],
  [
    30,
    '19:40',
    [
      ['marina.s', 'Gente, quem pegou minha forma redonda na última janta?'],
      ['caio', 'Não fui eu'],
      ['caio', 'Tá, fui eu', { react: { '😂': 'ana bruno marina.s duda rafa_r' } }],
      ['marina.s', 'Eu SABIA', { as: 'forma' }],
      ['caio', 'Devolvo cheia de pudim, prometo', { to: 'forma', react: { '🍮': 'marina.s ana' } }],
    ],
  ],
  [
    24,
    '21:05',
    [
      ['bianog', 'Terminei o livro do clube. Preciso falar com alguém URGENTE'],
      ['ana', 'Tô no capítulo 12, não ouse'],
      ['bianog', 'Só digo uma coisa: ||a carta era da irmã o tempo todo||'],
      ['teodoro', 'Eu cliquei. Por que eu cliquei', { react: { '🙈': 'bianog ana' } }],
      ['ana', 'Téo, você nem lê o livro'],
      ['teodoro', 'Agora é que eu não leio mesmo'],
    ],
  ],
  [
    18,
    '18:20',
    [
      ['seulucio', 'member_join', { system: true, react: { '👋': 'ana bruno' } }],
      [
        'seulucio',
        'Boa noite jovens. O Bruno me ensinou a entrar aqui.',
        { react: { '❤️': 'ana bruno duda marina.s bianog' } },
      ],
      ['bruno', 'Vô! Bem-vindo 🥹'],
      ['duda', 'Seu Lúcio no Bramblo, agora o grupo ficou sério'],
      ['seulucio', 'Como faço para mandar áudio'],
      ['bruno', 'É o microfone do lado da caixinha de escrever'],
      [
        'seulucio',
        '',
        {
          voice: 'G4 E4 G4 C5 A4 G4 E4 D4 E4 G4 C4',
          react: { '🎶': 'ana bruno duda caio', '👏': 'marina.s rafa_r' },
        },
      ],
      ['caio', 'ELE ASSOBIOU', { react: { '😂': 'bruno duda' } }],
      ['seulucio', 'Era um teste. Funcionou?'],
      ['ana', 'Funcionou perfeitamente, Seu Lúcio'],
    ],
  ],
  [
    14,
    '12:32',
    [
      [
        'ana',
        'Combinado de sempre, pra quem chegou agora:\n- louça é de quem não cozinhou\n- spoiler só entre barras\n- quem chega por último traz o gelo',
        { pinned: true, react: { '📌': 'bruno', '🫡': 'caio teodoro rafa_r' } },
      ],
      ['rafa_r', 'Terceira regra feita sob medida pra mim né'],
      ['ana', 'Imagina'],
      [
        'joaopedro',
        'Oi povo! Semana que vem tô na cidade',
        { as: 'jp', react: { '🎉': 'ana bruno caio duda bianog marina.s' } },
      ],
      ['marina.s', 'ATÉ QUE ENFIM', { to: 'jp' }],
      ['bruno', 'Churrasco de boas-vindas então. Sábado?'],
      ['joaopedro', 'Sábado é perfeito, chego na sexta à noite'],
      ['teodoro', 'Abri a planilha'],
      ['caio', 'Ninguém pediu a planilha'],
      [
        'teodoro',
        'A planilha não precisa ser pedida',
        { react: { '📊': 'ana bianog', '😂': 'caio bruno duda' } },
      ],
      [
        'teodoro',
        'Segue a divisão, sem discussão',
        {
          file: {
            name: 'churrasco-divisao.csv',
            text: 'item,quem,valor\ncarne,Bruno,180\ncarvão,Caio,35\nbebidas,Rafa,90\nsalada,Marina,40\nsobremesa,Duda,50\ngelo,quem chegar por último,20\n',
          },
        },
      ],
      ['duda', 'Sobremesa é comigo, deixa que eu resolvo 🍰'],
    ],
  ],
  [
    12,
    '15:10',
    [
      ['bruno', 'Carne comprada. O açougueiro já me chama pelo nome'],
      ['caio', 'E pelo CPF'],
      ['marina.s', 'Não esqueçam que eu não como carne, hein'],
      [
        'bruno',
        'Tem queijo coalho, pão de alho, abacaxi e uma grelha só sua, @{marina.s}',
        { react: { '🥰': 'marina.s ana' } },
      ],
      ['marina.s', 'Por isso que você é meu favorito'],
      ['rafa_r', 'Eu levo caixa de som. Playlist aberta, podem jogar música'],
      ['bianog', 'Última vez tocou a mesma música 11 vezes, Rafa'],
      ['rafa_r', 'E foi bom nas 11'],
    ],
  ],
  [
    11,
    '17:48',
    [
      [
        'duda',
        'Olha esse fim de tarde aqui do churrasco',
        {
          picture: { name: 'fim-de-tarde.png', sketch: 'praia' },
          react: { '😍': 'ana bruno bianog marina.s', '🌅': 'joaopedro' },
        },
      ],
      ['joaopedro', 'Que saudade que eu tava disso'],
      ['ana', 'Fica mais uma semana então'],
      ['joaopedro', 'Se o Bruno fizer mais pão de alho eu penso'],
      ['bruno', 'Já tô cortando o pão'],
      ['caio', 'Quem chegou por último trouxe o gelo?'],
      ['rafa_r', 'Trouxe duas sacas e nenhum arrependimento 🧊', { react: { '🧊': 'ana caio teodoro' } }],
    ],
  ],
  [
    10,
    '11:15',
    [
      ['ana', 'Bom dia pra quem lavou a louça ontem'],
      ['teodoro', 'De nada'],
      [
        'ana',
        'Para os outros, bom dia também, mas com menos carinho',
        { react: { '😂': 'bruno caio duda rafa_r teodoro' } },
      ],
      ['marina.s', 'Esqueceram um tênis aqui. Tamanho 42, verde, cheiro de vitória'],
      ['rafa_r', 'MEU TÊNIS'],
      ['marina.s', 'Tá de castigo na varanda'],
    ],
  ],
  [
    8,
    '20:31',
    [
      ['caio', 'Alguém pra uma partida rapidinha?'],
      ['rafa_r', 'Rapidinha tipo ontem, que acabou às 3 da manhã?'],
      ['caio', 'Exatamente essa'],
      ['bruno', 'Entro em 10, tô terminando de jantar'],
      ['ana', 'Vou só assistir e dar palpite'],
      ['caio', 'Sua especialidade', { react: { '💅': 'ana' } }],
      ['caio', 'd20 pra decidir quem começa'],
      ['caio', 'd20 tirou **17**', { roll: { k: 'dado', sides: 20, v: 17 }, react: { '🍀': 'bruno' } }],
      ['rafa_r', 'Roubado'],
      ['caio', 'Sorte é treino'],
    ],
  ],
  [
    7,
    '09:02',
    [
      ['bianog', 'Lembrete: hoje tem noite de filme. Votem, que ano passado deu briga', { as: 'filme' }],
      [
        'bianog',
        '',
        {
          poll: {
            question: 'O que a gente vê hoje?',
            options: {
              'Uma comédia antiga': 'ana duda marina.s',
              'Qualquer um de terror': 'caio rafa_r',
              'Documentário de polvo': 'teodoro',
              'O que a Bia escolher': 'bruno seulucio',
            },
          },
        },
      ],
      ['teodoro', 'O polvo merece'],
      ['caio', 'Terror, gente. TERROR'],
      ['marina.s', 'Da última vez você dormiu de luz acesa, Caio'],
      ['caio', 'Economia de energia nunca foi meu forte', { react: { '💡': 'marina.s ana bruno' } }],
      [
        'bianog',
        'Comédia venceu. Às 21h na Sala, pontualmente',
        { to: 'filme', edited: true, react: { '🍿': 'ana duda marina.s bruno' } },
      ],
      ['bruno', 'Pontualmente no horário de quem?'],
      ['bianog', 'No meu, que é o certo'],
    ],
  ],
  [
    6,
    '07:50',
    [
      [
        'duda',
        'Fui ver o sol nascer e valeu cada minuto de sono perdido',
        {
          picture: { name: 'serra.png', sketch: 'serra' },
          react: { '😍': 'ana marina.s joaopedro', '⛰️': 'bruno' },
        },
      ],
      ['ana', 'Me chama na próxima!'],
      ['duda', 'Te chamei. Você respondeu "zzz"'],
      ['ana', 'Eu estava em reunião', { react: { '😴': 'duda bruno caio' } }],
      ['marina.s', 'Que lugar é esse?'],
      ['duda', 'Aquela trilha atrás da represa, uns 40 min de subida leve'],
      ['joaopedro', 'Leve pra quem, Duda'],
    ],
  ],
  [
    6,
    '22:18',
    [
      ['ana', 'Alguém acordado pra me dizer se esse sofá fica melhor na parede ou de costas pra janela?'],
      ['bruno', 'Parede'],
      ['bianog', 'Janela'],
      ['caio', 'Na minha casa'],
      ['ana', 'Ajudou muito, obrigada', { react: { '🛋️': 'caio', '😂': 'bruno bianog duda' } }],
      ['teodoro', 'Mede antes. Sempre mede antes'],
      ['ana', 'Medi. Não passa na porta'],
    ],
  ],
  [
    5,
    '13:22',
    [
      ['teodoro', 'Pessoal, a conta do mês passado fechou em R$ 12,40 pra cada um'],
      ['rafa_r', 'Doze reais?? Eu achei que ia vender o tênis'],
      ['teodoro', 'Ninguém compraria o tênis'],
      [
        'marina.s',
        'Eu pagaria pra não ter que cheirar de novo',
        { react: { '💀': 'rafa_r bruno caio ana' } },
      ],
      ['bruno', 'Paguei!'],
      ['ana', 'Pago também'],
      ['caio', 'Pago assim que o Téo parar de me olhar desse jeito'],
      ['teodoro', 'Eu não estou olhando. A planilha está'],
    ],
  ],
  [
    4,
    '19:05',
    [
      [
        'seulucio',
        'Colhi manga no quintal. Quem quer',
        {
          picture: { name: 'mangas.png', sketch: 'mangas' },
          react: { '🥭': 'ana bruno caio duda marina.s bianog', '😋': 'joaopedro teodoro' },
        },
      ],
      ['marina.s', 'EU QUERO'],
      ['ana', 'Seu Lúcio, o senhor é o melhor de todos nós'],
      ['caio', 'Passo aí amanhã, levo café'],
      ['seulucio', 'Traz pão também'],
      ['bruno', 'Ele nunca me ofereceu manga'],
      [
        'seulucio',
        'Você nunca lavou a louça',
        { react: { '🔥': 'ana caio duda bianog rafa_r teodoro marina.s' } },
      ],
      ['duda', 'SEU LÚCIO 😭😭'],
      ['bianog', 'Print salvo para a eternidade'],
    ],
  ],
  [
    3,
    '21:40',
    [
      ['rafa_r', 'Passei de fase no jogo da torre!! Quem duvidou pode pedir desculpas'],
      ['caio', 'Eu duvidei e continuo duvidando'],
      ['rafa_r', 'Tenho o clipe'],
      ['ana', 'Todo mundo já viu o clipe, Rafa. Você mandou em quatro canais'],
      ['rafa_r', 'E vou mandar no quinto'],
      ['bruno', 'Alguém lembra o site daquela receita de pão de queijo?'],
      [
        'marina.s',
        'Era esse aqui: https://example.com/pao-de-queijo',
        { embeds: [previewOf('https://example.com/pao-de-queijo')!] },
      ],
      ['marina.s', 'Mas troca o queijo pela metade de meia cura. Confia'],
      ['bruno', 'Confio de olhos fechados'],
    ],
  ],
  [
    2,
    '18:12',
    [
      [
        'joaopedro',
        'Cheguei em casa. Obrigado por tudo, de verdade ❤️',
        { as: 'volta', react: { '❤️': 'ana bruno caio duda bianog marina.s rafa_r teodoro seulucio' } },
      ],
      ['ana', 'Já tá fazendo falta', { to: 'volta' }],
      ['bianog', '', { sticker: 'cacto' }],
      ['bruno', 'Sobrou pão de alho, vou mandar pelo correio'],
      ['joaopedro', 'Eu aceito mesmo assim'],
      ['duda', 'Próximo encontro é aqui na praia, podem anotar'],
      ['teodoro', 'Anotado (na planilha)', { react: { '📊': 'duda ana' } }],
      ['bianog', 'Alguém topa clube do livro na rede, de frente pro mar?'],
      ['ana', 'Eu topo até sem livro'],
    ],
  ],
  [
    1,
    '19:42',
    [
      ['caio', 'Cheguei em casa agora. Quem mais tá vivo?', { as: 'vivo' }],
      [
        'caio',
        'Trouxe o bolo de fubá da minha mãe, então ninguém reclama do meu atraso 😌',
        { react: { '🌽': 'ana duda marina.s' } },
      ],
      ['bianog', 'Eu! Guarda um pedaço', { to: 'vivo' }],
      ['marina.s', 'Vocês não vão acreditar no que nasceu no meu vaso'],
      [
        'marina.s',
        '',
        {
          picture: { name: 'surpresa-no-vaso.png', sketch: 'vaso', spoiler: true },
          react: { '🌱': 'ana duda bianog' },
        },
      ],
      ['ana', 'A décima planta viva!! Parabéns'],
      ['marina.s', 'Ainda não conta, é um tomate que caiu da salada'],
      [
        'teodoro',
        'Conta sim. Atualizei aqui: 10 vivas, 4 guerreiras',
        { react: { '🍅': 'marina.s caio rafa_r' } },
      ],
      ['rafa_r', 'Tô abrindo a Varanda, vou transmitir a revanche'],
      ['teodoro', '@{ana} @{bruno} venham, que o Rafa tá transmitindo!', { react: { '👀': 'caio' } }],
      ['duda', 'Levei pipoca. Virtual, mas com carinho 🍿'],
      ['caio', 'Cinco minutos e eu entro, tô cortando o bolo'],
      [
        'duda',
        'Amanhã alguém anima um mergulho cedo? A água vai estar uma piscina',
        { react: { '🌊': 'marina.s bianog' } },
      ],
      ['marina.s', 'Cedo tipo 9h ou cedo tipo Duda?'],
      ['duda', 'Cedo tipo 6h ✨'],
      ['marina.s', 'Boa sorte, amiga. Te amo daqui da cama'],
    ],
  ],
]

/**
 * The last scene fits the general channel on the same day: here, at 18:30, caio promises to come
 * with cake, and at 19:42 in GERAL he has brought it. Keep this scene the earlier of the two when
 * changing times.
 */
export const JOGOS: Scene[] = [
  [
    9,
    '20:00',
    [
      ['rafa_r', 'Canal aberto pra marcar partida, xingar o lag e comemorar'],
      ['caio', 'Nessa ordem'],
      [
        'bruno',
        'Ranking da semana: Rafa 12, Caio 11, eu prefiro não comentar',
        { pinned: true, react: { '🏅': 'rafa_r' } },
      ],
      ['caio', 'Faltou UMA. Uma!'],
    ],
  ],
  [
    1,
    '18:30',
    [
      ['rafa_r', 'Hoje às 21h: corrida, tabuleiro e o que mais der'],
      ['bruno', 'Dentro'],
      ['caio', 'Dentro, mas chego com bolo'],
      ['rafa_r', 'Melhor reforço que esse time já teve', { react: { '🍰': 'caio bruno' } }],
    ],
  ],
]

/**
 * The recipe is one message whose steps are parted by \n, not several lines. The second scene has
 * a single message and still needs its own list around it, because a scene's third part is a list
 * of lines.
 */
export const RECEITAS: Scene[] = [
  [
    5,
    '16:45',
    [
      [
        'marina.s',
        '**Pudim que não racha**\n1. 1 lata de leite condensado\n2. 2 latas de leite\n3. 3 ovos, peneirados\n4. banho-maria baixo, 1h20, sem espiar',
        { pinned: true, react: { '🍮': 'caio ana duda' } },
      ],
      ['caio', 'Espiei'],
      ['marina.s', 'Eu sei. Rachou'],
    ],
  ],
  [2, '20:10', [['duda', 'Mousse de maracujá saindo. Nota mental: o dobro, sempre o dobro']]],
]

/**
 * Plans a surprise for bianog, so she neither writes nor reacts here; adding her to a line or a
 * reaction would spoil the story. The talk about her present goes on two days later between ana
 * and bruno in PRIVATE.
 */
export const FESTA: Scene[] = [
  [
    3,
    '10:05',
    [
      ['ana', 'Canal secreto da festa surpresa da Bia. Ninguém abre a boca 🤫'],
      ['bruno', 'Mas eu sou péssimo em segredo'],
      ['ana', 'Por isso você só sabe a metade', { react: { '😂': 'bruno' } }],
    ],
  ],
]

/**
 * A single early scene, at 06:20 on the day before. It comes hours ahead of the evening talk in
 * GERAL where duda asks who will join a swim the next morning, so the two channels do not
 * contradict each other.
 */
export const PRAIA: Scene[] = [
  [
    1,
    '06:20',
    [
      [
        'duda',
        'Mar liso, 22 graus, zero vento. Quem perdeu, perdeu',
        { picture: { name: 'mar.png', sketch: 'praia' } },
      ],
      ['bianog', 'Eu perdi dormindo e não me arrependo'],
      [
        'duda',
        'Sábado tem mutirão de limpeza às 8h. @todos tragam luvas',
        { everyone: true, react: { '🧤': 'bianog marina.s' } },
      ],
    ],
  ],
]

/**
 * Falls on day 4 like a scene in GERAL, but starts later, at 21:00 against 19:05. Scenes are put
 * in order only within their own list, so channels may overlap freely.
 */
export const LIVROS: Scene[] = [
  [
    4,
    '21:00',
    [
      ['bianog', 'Livro de janeiro escolhido! Contos, pra ninguém ter desculpa'],
      ['ana', 'Obrigada por acreditar em nós'],
      ['teodoro', 'Tem em áudio?'],
      ['bianog', 'Téo, são doze páginas'],
      ['teodoro', 'Tem em áudio mais rápido?', { react: { '😂': 'ana bianog' } }],
    ],
  ],
]

/** Direct messages, by the two who write. */
export const PRIVATE: [string, string, Scene[]][] = [
  [
    'ana',
    'bruno',
    [
      [
        3,
        '12:00',
        [
          ['bruno', 'Ana, a chave do salão ficou com você?'],
          ['ana', 'Ficou! Deixo na portaria às 18h'],
          ['bruno', 'Salvou minha noite 🙏'],
        ],
      ],
      [
        1,
        '21:15',
        [
          ['bruno', 'Amanhã você me ajuda a escolher o presente da Bia?'],
          ['ana', 'Claro. Alguma ideia?'],
          ['bruno', 'Um cacto. Ela já tem cara de cacto no avatar'],
          ['ana', 'Genial, na verdade'],
        ],
      ],
    ],
  ],
  [
    'ana',
    'duda',
    [
      [
        1,
        '20:40',
        [
          ['ana', 'Me acorda às 5h30 então. É sério dessa vez'],
          ['duda', 'Printei isso'],
          ['duda', 'Levo café na garrafa térmica ☕🌊'],
        ],
      ],
    ],
  ],
  [
    'ana',
    'caio',
    [
      [
        6,
        '17:30',
        [
          ['caio', 'Te devo 12,40 ou 14,20?'],
          ['ana', '12,40, mas aceito 14,20 em bolo'],
        ],
      ],
    ],
  ],
  [
    'bruno',
    'caio',
    [
      [
        2,
        '19:20',
        [
          ['caio', 'Revanche quinta?'],
          ['bruno', 'Pode preparar a desculpa'],
        ],
      ],
    ],
  ],
  [
    'bruno',
    'seulucio',
    [
      [
        4,
        '08:10',
        [
          ['seulucio', 'Bruno a luz da varanda queimou'],
          ['bruno', 'Passo aí no almoço, vô'],
        ],
      ],
    ],
  ],
]
