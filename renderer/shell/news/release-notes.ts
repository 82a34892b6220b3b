import type { IconName } from '#core/ui/icon.tsx'
import type { MascotMood } from '#core/ui/mascot.tsx'

export interface ReleaseNote {
  /** Year, month and a short word. */
  id: string
  when: string
  title: string
  intro: string
  mood: MascotMood
  items: { icon: IconName; title: string; text: string }[]
  /** Small corrections. */
  fixes?: string[]
  /** A button that tries the new thing; the note is shown where that can't be done. */
  action?: { k: 'overlayEdit'; label: string; note?: string }
  /** As the newest note it lights the dot on the settings button. */
  dot?: boolean
}

/** What changed, newest first, as the mascot tells it. */
export const RELEASE_NOTES: readonly ReleaseNote[] = [
  {
    id: '2026-12-sobreposicao',
    when: 'dezembro de 2026',
    title: 'A turma aparece em cima do jogo',
    intro: 'Quem está falando, as câmeras e as reações agora cabem no canto da tela enquanto você joga.',
    mood: 'acenando',
    items: [
      {
        icon: 'maximize',
        title: 'Você monta o seu canto',
        text: 'Escolha o que aparece, arraste para onde quiser e ajuste o tamanho, tudo por cima do jogo.',
      },
      {
        icon: 'mic',
        title: 'Só quem fala',
        text: 'A lista da chamada pode mostrar todo mundo ou só quem está com a palavra.',
      },
    ],
    fixes: ['A sobreposição some sozinha quando você volta para o app.'],
    action: {
      k: 'overlayEdit',
      label: 'Montar a minha',
      note: 'A sobreposição funciona no aplicativo para computador.',
    },
  },
  {
    id: '2026-11-retrospectiva',
    when: 'novembro de 2026',
    title: 'O seu ano com a turma',
    intro: 'Na aba Você mora agora a retrospectiva: o que você escreveu, com quem falou e quando riu mais.',
    mood: 'acenando',
    items: [
      {
        icon: 'sparkle',
        title: 'Retrospectiva',
        text: 'Só você vê. Se quiser mostrar, cada cartão vira uma imagem para mandar na conversa.',
      },
      {
        icon: 'history',
        title: 'Nesse dia',
        text: 'As mensagens deste mesmo dia em outros anos, para matar a saudade.',
      },
    ],
  },
  {
    id: '2026-10-clipes',
    when: 'outubro de 2026',
    title: 'Perdeu? Faz um clipe',
    intro: 'O último minuto fica guardado no seu computador. Aconteceu algo bom, é só apertar.',
    mood: 'acenando',
    items: [
      {
        icon: 'clip',
        title: 'Clipe do último minuto',
        text: 'Assista antes, depois salve no computador ou mande para quem está na chamada.',
      },
    ],
    fixes: ['O som do clipe acompanha a imagem também em chamadas longas.'],
  },
  {
    id: '2026-09-voz',
    when: 'setembro de 2026',
    title: 'Robô, esquilo ou locutor',
    intro: 'Os efeitos de voz chegaram à chamada, com botão próprio ao lado dos efeitos sonoros.',
    mood: 'acenando',
    items: [
      {
        icon: 'voiceFx',
        title: 'Efeitos de voz',
        text: 'Escolha um pronto ou misture o seu. Dá para se ouvir antes de estrear.',
      },
      {
        icon: 'soundboard',
        title: 'Efeitos sonoros',
        text: 'Cada servidor tem os seus. Suba um som e toque para todo mundo.',
      },
    ],
  },
  {
    id: '2026-08-mundos',
    when: 'agosto de 2026',
    title: 'O mascote ganhou o mundo',
    intro: 'A porta da casa abre: lá fora tem fazenda, vila, caverna e um lago cheio de peixe.',
    mood: 'acenando',
    items: [
      {
        icon: 'paw',
        title: 'Passeios',
        text: 'Ande com o seu mascote e encontre os da turma pelo caminho.',
      },
      {
        icon: 'fish',
        title: 'Pescaria',
        text: 'Jogue a linha no lago e conte a história do tamanho que quiser.',
      },
      {
        icon: 'door',
        title: 'Visitas',
        text: 'Peça para entrar na fazenda de um amigo. Ele decide se abre a porteira.',
      },
    ],
    dot: true,
  },
  {
    id: '2026-07-festa',
    when: 'julho de 2026',
    title: 'Dez jogos para a chamada',
    intro: 'Torre, ponte invisível, corrida e mais sete. Ninguém instala nada: é abrir e jogar.',
    mood: 'acenando',
    items: [
      {
        icon: 'trophy',
        title: 'Jogos de festa',
        text: 'Abra em Atividades, espere a turma entrar e valendo.',
      },
    ],
    fixes: ['Quem cai da chamada volta para a mesma partida.'],
  },
  {
    id: '2026-06-karaoke',
    when: 'junho de 2026',
    title: 'Solta a voz',
    intro: 'O karaokê acompanha a letra e dá nota. A nota é de brincadeira, o vexame é de verdade.',
    mood: 'acenando',
    items: [
      { icon: 'music', title: 'Karaokê', text: 'Um canta, a plateia reage, o próximo da fila se prepara.' },
      {
        icon: 'palette',
        title: 'Jogo do desenho',
        text: 'Um desenha, os outros adivinham. Vale até boneco palito.',
      },
    ],
  },
  {
    id: '2026-05-musica',
    when: 'maio de 2026',
    title: 'Música para a chamada inteira',
    intro: 'Cole um link no canal da baladinha e todo mundo ouve a mesma coisa ao mesmo tempo.',
    mood: 'acenando',
    items: [
      {
        icon: 'listMusic',
        title: 'Fila da turma',
        text: 'Cada um põe a sua. Dá para pular, embaralhar e furar a fila com jeitinho.',
      },
      {
        icon: 'volume',
        title: 'Volume só seu',
        text: 'Abaixe a música sem abaixar as pessoas.',
      },
    ],
  },
  {
    id: '2026-04-apostas',
    when: 'abril de 2026',
    title: 'Quem errar lava a louça',
    intro: 'Faça uma aposta na chamada, com fichas de mentira, e deixe a turma decidir quem ganhou.',
    mood: 'acenando',
    items: [
      {
        icon: 'coin',
        title: 'Apostas da chamada',
        text: 'Pergunta, opções e prazo. No fim, quem apostou vota no resultado.',
      },
    ],
    fixes: ['Uma aposta cancelada devolve as fichas na hora.'],
  },
  {
    id: '2026-03-figurinhas',
    when: 'março de 2026',
    title: 'Figurinhas da casa',
    intro: 'Recorte qualquer imagem, escreva em cima e pronto: virou figurinha.',
    mood: 'acenando',
    items: [
      {
        icon: 'sticker',
        title: 'Editor de figurinhas',
        text: 'O mesmo editor também ajeita a sua foto de perfil.',
      },
      { icon: 'star', title: 'Guarde as boas', text: 'Gostou da figurinha de alguém? Salve na sua coleção.' },
    ],
  },
  {
    id: '2026-02-enquetes',
    when: 'fevereiro de 2026',
    title: 'Decidam logo',
    intro: 'Enquetes, dados, cara ou coroa: chega de duas horas para escolher a pizza.',
    mood: 'acenando',
    items: [
      { icon: 'poll', title: 'Enquetes', text: 'Uma ou várias respostas, com o resultado na hora.' },
      {
        icon: 'shuffle',
        title: 'Sorteios',
        text: 'Digite /ajuda na conversa para ver todos os comandos.',
      },
    ],
  },
  {
    id: '2026-01-mascote',
    when: 'janeiro de 2026',
    title: 'Adote um mascote',
    intro: 'Ele come, dorme, brinca e sente a sua falta. Cuide bem que ele cresce.',
    mood: 'acenando',
    items: [
      {
        icon: 'heart',
        title: 'Seu mascote',
        text: 'Ele mora na página inicial e acompanha você ao lado da lista de membros.',
      },
      { icon: 'sofa', title: 'Casa nova', text: 'Arrume o quarto dele do seu jeito.' },
    ],
    fixes: ['O mascote não acorda mais de madrugada com fome de ontem.'],
  },
  {
    id: '2025-12-tela',
    when: 'dezembro de 2025',
    title: 'Mostre a sua tela',
    intro: 'Compartilhe um jogo ou uma janela, e a turma assiste e reage por cima.',
    mood: 'acenando',
    items: [
      {
        icon: 'screen',
        title: 'Transmissão',
        text: 'Clique em AO VIVO ao lado de um nome para ver uma prévia antes de entrar.',
      },
      { icon: 'pip', title: 'Janelinha', text: 'Volte para a conversa sem perder a chamada de vista.' },
    ],
  },
  {
    id: '2025-11-oi',
    when: 'novembro de 2025',
    title: 'Oi, turma!',
    intro: 'Um canto só de vocês: conversas, chamadas e nenhuma propaganda.',
    mood: 'acenando',
    items: [
      {
        icon: 'message',
        title: 'Conversas e servidores',
        text: 'Crie o servidor da turma e mande o convite.',
      },
      { icon: 'phone', title: 'Chamadas', text: 'Entre em um canal de voz e a porta está aberta.' },
    ],
  },
]
