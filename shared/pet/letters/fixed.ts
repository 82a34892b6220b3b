import { type Letter, makeLetter } from './letter.ts'
import { LETTER_SENDERS } from './senders.ts'

const { coruja } = LETTER_SENDERS

const valleyLetter = (lastWords: string) =>
  makeLetter(
    coruja,
    'Bem-vindos ao Vale dos Lagos',
    [
      'É com imenso alívio que comunico: as bruxas foram embora. Partiram de madrugada, sem pagar a taxa da barraca, e a Prefeitura decidiu, com grande coragem, não cobrar.',
      'O velho lago, infelizmente, não resistiu. A água ficou grossa, verde e deu para responder quando alguém fala com ela. Mandei cercar. Foram belos anos, e muitas botas pescadas.',
      'Mas um bom prefeito nunca fecha um lago sem abrir vários. Declaro, portanto, inaugurado o Vale dos Lagos! Cortei a fita pessoalmente, com o bico, pois a tesoura não coube no orçamento.',
      'Há água para todos os gostos e peixes que nunca viram um anzol, os inocentes. Leve {nome}, leve a vara e leve os amigos, que pescador sem testemunha não tem história.',
      lastWords,
    ],
    'De galochas e faixa de prefeito,',
    'P.S.: Se o lago antigo chamar você pelo nome, continue andando.',
  )

const THANKS =
  'Obrigado por não ter se mudado durante a confusão. Um bairro é feito de quem fica, e eu conto vocês toda noite, com mais gosto do que conto as moedas.'

/** The mayor's announcements. */
export const FIXED_LETTERS = {
  intro: makeLetter(
    coruja,
    'Bem-vindo aos Correios',
    [
      'Tenho a satisfação de anunciar que o nosso bairro agora tem Correios. Até ontem as notícias eram gritadas por cima do muro, sistema veloz, porém pouco adequado a extratos bancários.',
      'A caixa de correio que apareceu no cômodo é sua. Sei que o costume é instalá-la do lado de fora, mas lá fora chove. Peço que explique a {nome} que não se trata de cama, de inimigo nem de comida.',
      'Os vizinhos já estão apontando os lápis. Vão escrever para pedir ajuda, propor negócios e contar da vida, quase sempre na ordem inversa. São boa gente. Responda quando puder.',
      'Aproveito para informar, em letra menor, que a comida subiu de preço. A causa são certas perdas no cassino, sofridas por uma autoridade que não convém identificar e que estava a uma rodada de recuperar tudo.',
      'A propósito, não lhe parece que os crupiês são gentis demais? Puxam a cadeira, elogiam as penas, dizem "volte sempre". Ninguém jamais me disse isso no banco. Ficarei de olhos bem abertos, como de costume.',
    ],
    'Selado, carimbado e com muito gosto,',
    'P.S.: Se a caixa estiver no caminho, você pode mudá-la de lugar quando for decorar o cômodo.',
  ),
  halloween: makeLetter(
    coruja,
    'As bruxas voltaram à feira',
    [
      'Peço à população que mantenha a calma, de preferência melhor do que eu. O Halloween chegou e, com ele, as bruxas.',
      'Pousaram na feira à meia-noite e armaram uma barraca. Fui até lá exigir o alvará. Elas me entregaram um sapo, o sapo disse que estava tudo em ordem, e eu achei melhor carimbar.',
      'Devo admitir que a mercadoria é excelente. São móveis e acessórios que não se encontram em nenhum outro lugar, e alguns até pararam de se mexer. Vi coisas ali que ficariam um assombro em {nome}.',
      'Quando a festa acabar, a barraca some, e leva junto tudo o que não foi vendido. Não adianta reclamar na Prefeitura depois: o último fiscal que tentou segurá-las hoje é uma abóbora muito respeitada.',
      'Há também umas figuras pálidas vagando entre as bancas. Não compram nada, não dizem nada e atravessam a fila, literalmente. Pensei que fossem auditores, mas felizmente são só assombrações.',
      'Vá, divirta-se e volte com a mesma quantidade de pernas. Eu estarei no cofre, trancado por dentro, cuidando de assuntos administrativos.',
    ],
    'Arrepiado até a última pena,',
    'P.S.: Se lhe oferecerem uma provinha do caldeirão, diga que já jantou.',
  ),
  halloween_peixe: makeLetter(
    coruja,
    'Algo muito estranho no lago',
    [
      'Interrompo o seu sossego com um comunicado que eu preferiria não ter de fazer, sobretudo no escuro.',
      'Apareceu no lago uma mancha verde e brilhante. A Prefeitura gostaria de dizer que é a nova iluminação pública, mas ninguém acreditaria que entregamos uma obra.',
      'Dentro dela nada um peixe. Ou o que sobra de um peixe depois do almoço: cabeça, espinha e rabo. Apesar disso, aparenta ótima saúde.',
      'O Professor Grifo consultou os livros, desmaiou, consultou de novo e confirmou: é o lendário Peixe Esqueleto, que assombra estas águas desde antes do primeiro imposto.',
      'Qualquer vara serve, e qualquer isca também. Ele não é exigente, uma vez que a comida passa direto. Basta lançar na mancha verde, de modo que {nome} tem tanta chance quanto o maior dos pescadores.',
      'Existe um só no mundo inteiro. Quem o fisgar poderá pendurá-lo na parede do cômodo e tocar no assunto com todas as visitas, pelo resto da vida.',
      'Atenção ao horário: ele fica apenas esta noite, das 20h às 2h. Depois disso desaparece. Nem morto aceita fazer hora extra.',
      'Eu iria pessoalmente, sendo ave noturna e destemida, mas alguém precisa ficar aqui embaixo da mesa, coordenando.',
    ],
    'Com a lanterna acesa,',
    'P.S.: Ele usa uma coisa parecida com uma coleira. Não há de ser nada.',
  ),
  coruja_vale: valleyLetter(THANKS),
  coruja_vale_presente: valleyLetter(
    `${THANKS} Mandei um presente junto com esta carta. É de graça; li o recibo duas vezes para ter certeza.`,
  ),
  coruja_bruxa_lago: makeLetter(
    coruja,
    'A bruxa, o lago e uma notícia em andamento',
    [
      'Comecemos pela boa notícia: a vizinhança pescou o peixe estranho! Foi uma noite gloriosa, e eu já tinha um discurso pronto, no qual a ideia era minha.',
      'Estava na segunda página quando o lago ferveu e de dentro dele subiu uma bruxa. Encharcada, furiosa e segurando um potinho de ração.',
      'Ocorre que o peixe era o bichinho de estimação dela. Chama-se Fofinho. Ela o procura por toda parte, aos berros, e eu gostaria de registrar que a ideia nunca foi minha.',
      'Recomendo que você e {nome} fiquem longe da margem. Se uma senhora pingando perguntar por um peixe magro, falem do tempo, que aliás ela mesma fechou.',
      'Para que ninguém fique sem pescar, já temos outro lugar em vista. Está sendo vistoriado antes de abrir: o Guarda Ipê vai de água em água, perguntando com educação se mora alguém ali.',
      'Mandarei notícias assim que for seguro. Até lá, cuidem uns dos outros, que é a única política pública que sempre funcionou neste bairro.',
    ],
    'De endereço provisoriamente ignorado,',
    'P.S.: Se eu parecer um pouco mais verde na próxima inauguração, não comente.',
  ),
} satisfies Record<string, Letter>
