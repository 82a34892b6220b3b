/*
 * Builds the catalogue of letter templates about offers and gifts, plus the letters that follow
 * some of them. Each key holds a type, a weight, one list of art and one or more variants, and
 * makeLetter turns a sender, a title, an array of paragraphs, a closing line and sometimes a
 * postscript into a variant while the module loads. The variants of a template share its art list,
 * so wording about a photo or a flower relies on the matching art entry. Texts keep {nome} as a
 * literal marker, since nothing here replaces it.
 */
import { type LetterTemplate, makeLetter } from './letter.ts'
import { LETTER_SENDERS } from './senders.ts'

/**
 * The calls below run as the object literal is evaluated, so these constants must be bound first.
 * Taking them from one table keeps a sender's name and role identical wherever they write: lino
 * signs both 'lino-encomenda' and 'lino-atraso'. 'bau-explorador' passes its own sender objects
 * instead, because the role changes with the variant. The two 'chain' entries have weight 0 while
 * the offers range from 4 to 10, and their texts lean on an earlier letter: 'coruja-engano'
 * recalls the coins of 'coruja-cortesia', and 'bartolomeu-procura' the present of
 * 'amora-presente'. Edit such pairs together.
 */
const {
  nilo,
  tobias,
  coruja,
  amora,
  bartolomeu,
  grifo,
  celeste,
  lino,
  gelido,
  bento,
  rafaela,
  barao,
  zeca,
  bambu,
  lumi,
} = LETTER_SENDERS

/** Offers, gifts and what follows them. No text names a sum: the deal beside it does. */
export const OFFER_TEMPLATES = {
  'nilo-pedra': {
    type: 'offer',
    weight: 10,
    art: [],
    variants: [
      makeLetter(
        nilo,
        'A pedra que não combina',
        [
          'Tenho 412 pedras, arrumadas por cor, tamanho e temperamento. Esta aqui não se dá com nenhuma. Já tentei a prateleira das tímidas, e ela passou a noite brilhando na cara das outras.',
          'Fui ver, e é uma pedra de habilidade: tem um golpe inteiro guardado lá dentro, doido para sair. Vendo com o coração apertado. Ela precisa de ação, e o máximo que acontece aqui em casa é o espanador.',
        ],
        'Com a coleção outra vez em paz,',
      ),
      makeLetter(
        nilo,
        'Achei mais uma (desculpe a lama)',
        [
          'Eu só ia comprar pão. Mas alguma coisa brilhou no fundo do barranco e, quando dei por mim, estava de ponta-cabeça no brejo, muito feliz, com uma pedra de habilidade em cada mão.',
          'Uma fica comigo. A outra é repetida, e pensei logo em {nome}, que tem cara de quem dá valor a uma boa pedra. Está à venda, lavada e seca, o que é mais do que posso dizer de mim.',
        ],
        'Pingando no capacho,',
        'P.S.: Esqueci o pão.',
      ),
      makeLetter(
        nilo,
        'Uma pedra que zumbe',
        [
          'Faz três noites que não durmo. Desmontei a geladeira, acusei um pernilongo inocente e só hoje descobri: o zumbido vem da pedra número 388. É um fá sustenido, se interessa saber.',
          'Pedra que zumbe tem habilidade dentro, e esta zumbe mais alto quando {nome} passa na calçada. Entendi o recado. Compre, por favor: dizem que ela sossega assim que alguém aprende o golpe.',
        ],
        'De olheiras, mas fascinado,',
      ),
    ],
  },
  'tobias-acessorio': {
    type: 'offer',
    weight: 9,
    art: ['foto'],
    variants: [
      makeLetter(
        tobias,
        'O comerciante atrapalhado',
        [
          'Freguesia querida! Encomendei uma dúzia de panelas, preenchi o pedido sem óculos e recebi um acessório de mascote. Um só. Tentei fazer arroz nele e não recomendo.',
          'Brincadeira, está novinho! Mando a foto para você ver como veste bem. Se comprar, você sai na elegância e eu saio do prejuízo, que é um lugar onde já tenho até cadeira cativa.',
        ],
        'Tropeçando, mas sempre às ordens,',
      ),
      makeLetter(
        tobias,
        'Confundi as etiquetas',
        [
          'Bateu um vento na carroça e as etiquetas voaram todas. Colei de volta como pude. Desde então já vendi um guarda-chuva como espanador, e a minha mula está marcada como "tamanho único".',
          'O acessório da foto ficou com a etiqueta que ficou, e palavra de Tobias não volta atrás: vale o que está escrito. Não sei dizer se quem sai ganhando é você ou sou eu, e isso dá uma emoção danada ao negócio.',
        ],
        'Do seu vendedor (lavar à mão, secar à sombra),',
        'P.S.: Se aparecer alguém dizendo que comprou a mula, você não me viu.',
      ),
      makeLetter(
        tobias,
        'Achei no fundo da carroça',
        [
          'Fiz faxina na carroça pela primeira vez desde que ela era um carrinho de mão. Achei sete meias sem par, o almoço de uma terça-feira antiga e, bem no fundo, este acessório, ainda no papel de seda.',
          'Tirei a foto depressa, antes que eu o perdesse de novo. Se quiser comprar, não demore muito: já não tenho certeza de onde o coloquei enquanto escrevia esta carta.',
        ],
        'Espirrando de poeira,',
      ),
    ],
  },
  'bau-explorador': {
    type: 'offer',
    weight: 8,
    art: ['bau'],
    variants: [
      makeLetter(
        { sender: 'Um explorador anônimo', role: 'Sem endereço para resposta' },
        'O baú que ninguém quer abrir',
        [
          'Atravessei dois desertos e uma fila de cartório para trazer este baú. Ofereci em sete vilas. Em todas, o povo olhou para a fechadura, olhou para mim e lembrou que tinha deixado feijão no fogo.',
          'Vendo trancado, do jeito que achei. As chances do que há dentro estão escritas na tampa, com uma letra caprichada demais para uma ruína. Eu mesmo abriria, mas sou explorador: meu ramo é achar, não é conferir.',
        ],
        'De algum lugar fora do mapa,',
        'P.S.: Se ele roncar de madrugada, é só virar de lado.',
      ),
      makeLetter(
        { sender: 'Um explorador anônimo', role: 'Ainda tremendo' },
        'Ele piscou para mim',
        [
          'Já dormi em ninho de serpente e nunca perdi o sono. Mas ontem, no acampamento, eu disse "boa noite" por educação e o baú piscou. Com a fechadura. Devagar, como quem sabe de alguma coisa.',
          'Está à venda, trancado, com as chances escritas na tampa. Ouvi dizer que {nome} não tem medo de nada, e eu já fui assim também, até ontem. Deve ser só um tesouro simpático. Deve ser.',
        ],
        'Do alto de uma árvore,',
      ),
    ],
  },
  'coruja-cortesia': {
    type: 'offer',
    weight: 5,
    art: ['moedas', 'selo-honra'],
    variants: [
      makeLetter(
        coruja,
        'Um favor do Sr. Coruja',
        [
          'Ao fechar o balanço desta madrugada, encontrei algumas moedas que não pertencem a coluna nenhuma. Somei três vezes, girei a cabeça para olhar por outro ângulo, e elas continuaram sobrando.',
          'Como sobra me tira o sono (e eu já durmo de dia, com barulho), peço-lhe o favor de ficar com elas. É um presente, sem juros nem letras miúdas. Estranhei tanto quanto você.',
        ],
        'Com as contas finalmente redondas,',
      ),
      makeLetter(
        coruja,
        'Cortesia da prefeitura',
        [
          'A Prefeitura tem a honra de comunicar que {nome} recebeu a Menção de Boa Vizinhança, por relevantes serviços prestados ao bairro, entre os quais existir e não roer o coreto.',
          'Acompanha uma pequena gratificação em moedas. O prefeito solicitou a verba, o banqueiro resistiu bravamente e, após longa reunião diante do espelho, chegamos a um acordo.',
        ],
        'Publique-se e gaste-se,',
      ),
    ],
  },
  'coruja-engano': {
    type: 'chain',
    weight: 0,
    art: ['selo-honra', 'bilhete'],
    variants: [
      makeLetter(
        coruja,
        'Um pequeno engano administrativo',
        [
          'Lembra-se daquelas moedas que lhe enviei com tanta pompa? Pois bem. Uma auditoria rigorosa revelou que parte delas era o dinheiro do cafezinho da repartição. O responsável já foi advertido, e eu prometi que não se repetirá.',
          'Se quiser devolver uma pequena quantia, receberá uma lembrança pela honestidade. Se preferir ficar em silêncio, nada acontecerá, palavra de prefeito: presente dado é presente dado, e chá de boldo também acorda.',
        ],
        'Com as penas um tanto coradas,',
      ),
    ],
  },
  'amora-presente': {
    type: 'offer',
    weight: 6,
    art: ['presente', 'flor'],
    variants: [
      makeLetter(
        amora,
        'Presente entregue no endereço errado',
        [
          'Ai, meu bem, que cabeça a minha! Fiz um embrulho tão caprichado, com laço e tudo, e na hora de escrever o endereço estava conversando com as begônias. Saiu o seu.',
          'Agora não tem volta: presente é que nem muda de planta, não gosta de ficar trocando de vaso. Pode abrir, é seu. O outro destinatário é um senhor muito compreensivo e não há de fazer drama.',
        ],
        'Com cheirinho de terra molhada,',
      ),
      makeLetter(
        amora,
        'Era para o vizinho, mas...',
        [
          'Este pacote era para o seu vizinho, flor. Só que uma abelha pousou bem em cima do número da casa, o Lino não quis incomodar a coitadinha e entregou no palpite.',
          'Eu acredito muito em abelha: se ela escolheu você, algum motivo teve. Fique com o presente e com a florzinha que vai junto. Só abra longe da janela, que o vizinho anda de binóculo.',
        ],
        'Um beijo, e beba água, que você também é planta,',
      ),
    ],
  },
  'bartolomeu-procura': {
    type: 'chain',
    weight: 0,
    art: ['bilhete', 'flor'],
    variants: [
      makeLetter(
        bartolomeu,
        'Alguém viu o meu presente?',
        [
          'Esperei no portão. Choveu, e eu esperei. Parou de chover, o que foi pior, pois ninguém mais via que eu sofria. E então me contam, na fila da padaria, que o presente de Dona Amora, o MEU presente, foi aberto por outras mãos.',
          'Não o quero de volta. Não quero moedas, não quero nada deste mundo cruel. Peço apenas um pedido de desculpas, um só, pequenino, para eu reler nas noites de inverno.',
        ],
        'Estendido no divã, com a mão na testa,',
        'P.S.: O laço era bonito? Não, não me conte. Conte.',
      ),
    ],
  },
  'grifo-pergaminho': {
    type: 'offer',
    weight: 7,
    art: ['pergaminho'],
    variants: [
      makeLetter(
        grifo,
        'O pergaminho mal traduzido',
        [
          'Dediquei onze anos a este pergaminho, convicto de que era uma receita de pudim. Publiquei dois livros a respeito. Ontem resolvi enfim prepará-la e, na altura de "untar a forma", derrubei a parede da cozinha.',
          'Trata-se, ao que tudo indica, de uma técnica de batalha. Ponho o original à venda, já com a tradução corrigida, para que algum mascote a aprenda. A ciência avança assim: com humildade e um pedreiro.',
        ],
        'Cordialmente, ao ar livre,',
      ),
      makeLetter(
        grifo,
        'Decifrei (acho)',
        [
          'Eureca, com ressalvas! O manuscrito que me intrigava desde a Páscoa estava apenas de cabeça para baixo. Desvirado, ensina com toda a clareza uma habilidade de combate dos antigos (vide minha nota 214, que desmente a 213).',
          'Falta-me um discípulo com joelhos, e ocorreu-me o nome de {nome}. Vendo o pergaminho para custear a próxima pesquisa. O sinal redondo no rodapé, que tomei por um selo real, é a marca da minha xícara.',
        ],
        'Salvo melhor juízo,',
      ),
    ],
  },
  'celeste-heranca': {
    type: 'offer',
    weight: 5,
    art: ['foto', 'flor'],
    variants: [
      makeLetter(
        celeste,
        'O acessório herdado',
        [
          'Meu anjo, este acessório foi da minha tia-avó Eulália, que o deixou para a minha mãe, que o deixou para mim, que o deixei em cima do guarda-roupa. Foi a três casamentos e, num deles, chamou mais atenção que a noiva.',
          'Meus sobrinhos só querem saber de coisa que liga na tomada, então resolvi vender para gente de bom gosto. Vai o retrato, e uma hortênsia do quintal. Você tem comido direito? Achei sua letra tão magrinha.',
        ],
        'Com a bênção e um bolo de fubá em pensamento,',
      ),
      makeLetter(
        celeste,
        'Para quem vai usar de verdade',
        [
          'Passei a vida guardando as coisas boas para uma ocasião especial. Aos oitenta e três, descobri que a ocasião especial era a terça-feira. Agora tomo café na louça de visita e herança nenhuma fica na gaveta.',
          'Por isso vendo este acessório, que era da minha madrinha. Vejo {nome} da minha janela, sempre naquela correria, e é isso que eu quero para a peça: sol, vento e farelo de biscoito. Olhe a foto e me diga se não combina.',
        ],
        'Leve um casaquinho,',
      ),
    ],
  },
  'lino-encomenda': {
    type: 'offer',
    weight: 7,
    art: ['encomenda'],
    variants: [
      makeLetter(
        lino,
        'A encomenda misteriosa',
        [
          'Tem um pacote aqui na agência sem remetente, sem destinatário e sem a menor vontade de colaborar. Já sacudi, já cheirei, já levei para dar uma volta na rota para ver se ele reconhecia alguma casa. Nada.',
          'Venceu o prazo, e o regulamento manda vender lacrado. As chances do que vem dentro estão no carimbo. Se você comprar, me conta o que era? Carteiro entrega a história inteira e nunca fica sabendo o final.',
        ],
        'Morrendo de curiosidade, dentro do regulamento,',
      ),
      makeLetter(
        lino,
        'Pacote sem dono',
        [
          'Esta encomenda está há tanto tempo sem dono que o pessoal da agência pôs nome nela. É o Geraldo. Participou do amigo secreto e quase foi eleito funcionário do mês.',
          'Mas a chefia precisa da prateleira, e o Geraldo merece um lar. Está à venda, fechado, com as chances do conteúdo carimbadas do lado. O que ele tem por dentro é surpresa, como acontece com todo mundo.',
        ],
        'Com um cisco no olho,',
        'P.S.: Abra pela fita, com jeitinho. Ele nunca foi aberto antes.',
      ),
    ],
  },
  'gelido-estoque': {
    type: 'offer',
    weight: 4,
    art: ['caixote-gelo', 'foto'],
    variants: [
      makeLetter(
        gelido,
        'O estoque congelado',
        [
          'Olha o picolé! Digo, olha o acessório! Fui descongelar o freezer e encontrei este aqui entre o de coco e o de milho verde, dentro de um bloco de gelo. Não pergunte. Eu também não perguntei.',
          'Está conservadíssimo, como se vê na foto, e sai com desconto porque ocupa o lugar de quarenta picolés. Nos primeiros dias {nome} pode sentir um friozinho na espinha. É normal, chama-se estilo.',
        ],
        'Um abraço de gelar o nariz,',
      ),
      makeLetter(
        gelido,
        'Liquidação de inverno',
        [
          'Quando esfria, ninguém quer saber de sorveteiro. Ontem toquei a buzina a tarde toda e o único que veio foi um pombo, para se esquentar. Resolvi então diversificar os negócios.',
          'Derreti o preço do acessório da foto, que ganhei numa rifa e guardei junto com as casquinhas. É desconto de verdade, com cobertura. Aproveite, que oferta minha é igual a picolé no sol: quem pensa muito fica com o palito.',
        ],
        'Friamente, mas com carinho,',
      ),
    ],
  },
  'bento-rachada': {
    type: 'offer',
    weight: 6,
    art: ['pedra-rachada'],
    variants: [
      makeLetter(
        bento,
        'A pedra rachada',
        [
          'Ô de casa! Dei com a picareta numa pedra e ela respondeu. Rachou de fora a fora, e lá de dentro sai uma luzinha, uai. Quarenta anos de garimpo me dizem que pode ter habilidade aí. Também me dizem que pode ser vaga-lume.',
          'Vendo fechada, e a sorte é de quem abrir. Se tiver golpe dentro, é seu. Se não tiver, eu pago um trocado pelo cascalho, que estou mesmo precisando calçar a entrada do barraco.',
        ],
        'Com o pé no barro e fé na rachadura,',
      ),
      makeLetter(
        bento,
        'Promoção de pedregulho',
        [
          'Minha sobrinha, que estudou, disse que eu preciso fazer propaganda. Então lá vai: PEDRA. É dura, é cinza e já vem rachada, que é para poupar o seu serviço. Ela mandou pôr também "imperdível", mas eu já perdi duas.',
          'Agora a verdade, que eu não sei vender sem ela: de vez em quando uma dessas guarda uma habilidade das boas. No mais das vezes é cascalho, e aí eu compro os cacos por uma mixaria e a gente continua amigo.',
        ],
        'Sem mais, que o lápis acabou,',
      ),
    ],
  },
  'rafaela-leilao': {
    type: 'offer',
    weight: 4,
    art: ['martelo'],
    variants: [
      makeLetter(
        rafaela,
        'O leilão esquecido',
        [
          'Dou-lhe uma! Dou-lhe duas! Dou-lhe uma notícia: aquele seu anúncio continua aqui. Faz tanto tempo que uma aranha se mudou para ele e já recebe correspondência no endereço.',
          'A peça é boa, o preço é que assusta. Anotei abaixo um valor mais camarada; é só você concordar que eu troco a plaquinha. Meu martelo está com saudade de bater por você.',
        ],
        'Dou-lhe três, e um abraço,',
      ),
      makeLetter(
        rafaela,
        'Uma dica de amiga',
        [
          'Vou falar baixinho, o que para mim é um sacrifício. Tem gente namorando a sua peça no leilão. Chega perto, suspira, lê o preço e sai fingindo que procurava o banheiro.',
          'Conheço esse suspiro há trinta anos: é o de quem compra se baixar um pouquinho. Deixo minha sugestão aí embaixo. Quem manda é você, claro, mas elogio não paga ração.',
        ],
        'Cochichando para o salão inteiro ouvir,',
      ),
    ],
  },
  'barao-colecionador': {
    type: 'offer',
    weight: 5,
    art: ['lupa', 'foto'],
    variants: [
      makeLetter(
        barao,
        'O colecionador exigente',
        [
          'Examinei nesta temporada novecentas peças e detestei todas, algumas com gosto. Eis que, pela luneta, avisto em seu poder o item da fotografia. Meu monóculo caiu na sopa. Não caía desde 1987.',
          'Ofereço por ele a quantia abaixo, fixa, pois um Von Botão não pechincha: não saberíamos nem por onde começar. A peça terá redoma própria e um criado só para admirá-la quando eu estiver ocupado.',
        ],
        'Com a estima que me é possível,',
      ),
      makeLetter(
        barao,
        'Proposta irrecusável (eu acho)',
        [
          'Meu mordomo sugeriu que eu lhe fizesse uma proposta irrecusável. Perguntei o que acontece se a pessoa recusa, e ele disse que nada. Achei o sistema frágil, mas aqui estamos.',
          'Há um vão na minha vitrine com o formato exato da sua peça, a da foto, e ele me encara durante o jantar. Pago o valor indicado, nem um botão a mais. Caso diga não, suportarei com nobreza, gritando numa almofada de seda.',
        ],
        'Altivamente ansioso,',
      ),
    ],
  },
  'zeca-troca': {
    type: 'offer',
    weight: 4,
    art: ['foto', 'bilhete'],
    variants: [
      makeLetter(
        zeca,
        'A troca injusta',
        [
          'Chega mais, que hoje eu acordei ruim de negócio! Você me dá uma peça que já cansou de ver, eu te dou essa da foto, que você não tem, e ainda boto uns itens de batalha por cima. É injusto? É. Comigo!',
          'Minha mãe chora, meu contador mudou de cidade, mas eu sou assim: se passo um dia sem trocar nada, me dá coceira. Fecha logo, antes que eu aprenda a fazer conta.',
        ],
        'Aperta aqui esses ossos,',
      ),
      makeLetter(
        zeca,
        'Troco, destroco e retroco',
        [
          'Comecei a semana com um botão. Troquei por um apito, o apito por uma rede, a rede por um bode, e o bode por essa belezura da foto, que falta na sua coleção. O bode saiu no lucro, foi morar na praia.',
          'Agora preciso de uma peça sua para a corrente não parar, e mando de brinde uns itens de batalha. Pelos meus cálculos, mais seis trocas e eu consigo meu botão de volta. Era um botão muito bom.',
        ],
        'Troco um abraço por outro,',
      ),
    ],
  },
  'bambu-kit': {
    type: 'offer',
    weight: 5,
    art: ['kit-treino'],
    variants: [
      makeLetter(
        bambu,
        'O kit de treinamento',
        [
          'O bambu leva anos criando raiz antes de crescer. É uma bela lição sobre a paciência. Para quem não tem esse tempo todo, preparei um kit.',
          'Nele vão a experiência de muitas madrugadas de treino e alguns itens de batalha, tudo na medida de {nome}. A sabedoria não tem preço, jovem. O kit tem, pois o dono do dojô não aceita provérbios no aluguel.',
        ],
        'Curvando-me sem quebrar,',
      ),
      makeLetter(
        bambu,
        'Treino intensivo de fim de semana',
        [
          'Observei {nome} a meditar por três horas sem mover um músculo, e me emocionei. Depois ouvi o ronco. Há talento ali, mas está deitado.',
          'Ofereço à venda meu treino de fim de semana, em caixa: no sábado se ganha experiência, no domingo se descobre para que servem os itens de batalha. Na segunda-feira dói tudo, e a isso os antigos chamavam iluminação.',
        ],
        'Inspire, expire, alongue,',
      ),
    ],
  },
  'lumi-decoracao': {
    type: 'offer',
    weight: 5,
    art: ['foto'],
    variants: [
      makeLetter(
        lumi,
        'A decoração excedente',
        [
          'Chérie, uma tragédia: terminei a mansão de um cliente e sobrou um móvel. Tentei na sala, tentei no hall, tentei até no teto. A peça é divina, a casa é que não estava à altura.',
          'Veja a foto e sinta. Sentiu? É ela pedindo para morar com você. Vendo sem cobrar a consultoria, desde que me prometa nunca, jamais, usá-la para pendurar toalha molhada.',
        ],
        'Beijos no ar, um de cada lado,',
      ),
      makeLetter(
        lumi,
        'Seu cômodo merece',
        [
          'Passei diante da sua janela e espiei, por dever de ofício. Que potencial! Que luz! Mas há um canto ali que não conversa com ninguém, meu bem. Fiquei a noite inteira pensando nele, tão calado.',
          'A peça da foto resolve: ela puxa assunto com qualquer parede. Separei para vender a você antes de mostrar às minhas clientes, que têm muito dinheiro e o péssimo hábito de ter opinião.',
        ],
        'Com amor e luz indireta,',
      ),
    ],
  },
  'lino-atraso': {
    type: 'offer',
    weight: 4,
    art: ['encomenda', 'moedas'],
    variants: [
      makeLetter(
        lino,
        'A encomenda atrasada',
        [
          'Lembra daquela encomenda que era para ontem? Pois é, o ontem em questão foi no mês passado. Ela escorregou para o forro da minha bolsa e fez a rota comigo todo santo dia. Passou pela sua porta vinte e seis vezes.',
          'Os Correios mandam um agrado de compensação, e eu fiz questão de entregar correndo. É só receber. O forro já está costurado, com a minha caneta dentro, mas isso é problema meu.',
        ],
        'Sem fôlego, porém em dia,',
      ),
      makeLetter(
        lino,
        'Perdão pela demora',
        [
          'Sua entrega atrasou, e o formulário pede que eu marque o motivo: chuva, cachorro ou outros. Foi um ganso. Ele fechou a Rua das Hortênsias por três dias e não quis negociar.',
          'Segue uma compensação pela espera, por conta da casa. Aceite sem cerimônia, que assim eu durmo melhor. Já fiz as pazes com o ganso, e agora ele só fica com os folhetos de pizzaria.',
        ],
        'Mancando de leve, sempre a seu dispor,',
      ),
    ],
  },
} satisfies Record<string, LetterTemplate>
