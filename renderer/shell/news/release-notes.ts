import type { IconName } from '#core/ui/controls/icon.tsx'
import type { MascotMood } from '#core/ui/look/mascot.tsx'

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
    id: '2026-12-jogando',
    when: 'dezembro de 2026',
    title: 'Fale sem sair do jogo',
    intro: 'Os atalhos valem com o jogo em tela cheia: ninguém mais morre procurando o botão do microfone.',
    mood: 'acenando',
    items: [
      {
        icon: 'mic',
        title: 'Pressione para falar',
        text: 'Escolha a sua tecla em Voz e vídeo. Soltou, silêncio.',
      },
      {
        icon: 'bolt',
        title: 'Atalhos só seus',
        text: 'Microfone, áudio e o que mais você usa, na tecla ou no botão do mouse que preferir.',
      },
    ],
    action: { k: 'overlayEdit', label: 'Ver a turma em cima do jogo' },
  },
  {
    id: '2026-11-retrospectiva',
    when: 'novembro de 2026',
    title: 'O seu ano com a turma',
    intro:
      'Na aba Você mora agora a retrospectiva: quanto você escreveu, com quem mais falou e o que fez rir.',
    mood: 'acenando',
    items: [
      {
        icon: 'sparkle',
        title: 'Retrospectiva',
        text: 'Só você vê. Se quiser mostrar, ela vira uma imagem para mandar na conversa.',
      },
      {
        icon: 'history',
        title: 'Nesse dia',
        text: 'As mensagens e chamadas de um dia como hoje, para matar a saudade.',
      },
    ],
  },
  {
    id: '2026-10-clipes',
    when: 'outubro de 2026',
    title: 'Perdeu? Faz um clipe',
    intro: 'O último minuto da chamada fica guardado no seu computador. Aconteceu algo bom, é só apertar.',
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
    id: '2026-09-ruido',
    when: 'setembro de 2026',
    title: 'O ventilador saiu da chamada',
    intro:
      'A supressão de ruído fica com a sua voz e dispensa o resto: teclado, rua e o cachorro do vizinho.',
    mood: 'acenando',
    items: [
      {
        icon: 'headphones',
        title: 'Ouça antes',
        text: 'Teste o microfone em Voz e vídeo e escute como a turma vai ouvir você.',
      },
      {
        icon: 'volume',
        title: 'Cada um no seu volume',
        text: 'Clique com o botão direito em alguém da chamada e deixe a voz na altura certa.',
      },
    ],
  },
  {
    id: '2026-08-busca',
    when: 'agosto de 2026',
    title: 'Quem foi que disse isso?',
    intro: 'A busca acha a mensagem e leva você até ela. Acabou a discussão, ou começou de vez.',
    mood: 'acenando',
    items: [
      {
        icon: 'search',
        title: 'Busca em tudo',
        text: 'Procure num canal, num servidor ou em todas as conversas de uma vez.',
      },
      {
        icon: 'pin',
        title: 'Mensagens fixadas',
        text: 'O endereço da festa fica no alto do canal, onde todo mundo acha.',
      },
    ],
    dot: true,
  },
  {
    id: '2026-07-audios',
    when: 'julho de 2026',
    title: 'Fala que eu te escuto',
    intro: 'Mensagens de voz nas conversas, para quando a história não cabe no teclado.',
    mood: 'acenando',
    items: [
      {
        icon: 'mic',
        title: 'Áudios',
        text: 'Grave, pause para pensar e continue. Quem ouve pode acelerar.',
      },
    ],
  },
  {
    id: '2026-06-lembretes',
    when: 'junho de 2026',
    title: 'O bolo está no forno',
    intro: 'Digite /lembrete na conversa e eu aviso na hora certa. Comigo ninguém queima nada.',
    mood: 'acenando',
    items: [
      { icon: 'clock', title: 'Lembretes', text: 'Só você vê, e só neste computador.' },
      {
        icon: 'eyeOff',
        title: 'Spoilers',
        text: 'Esconda o final da novela: texto e imagem só aparecem para quem clicar.',
      },
    ],
  },
  {
    id: '2026-05-cargos',
    when: 'maio de 2026',
    title: 'Cada um no seu cargo',
    intro: 'O servidor é de vocês, e as regras também: quem entra, quem escreve e quem manda na cozinha.',
    mood: 'acenando',
    items: [
      {
        icon: 'shield',
        title: 'Cargos com cor',
        text: 'Dê um nome, uma cor e as permissões que a pessoa merece.',
      },
      {
        icon: 'lock',
        title: 'Canais reservados',
        text: 'A festa surpresa já pode ser combinada sem o aniversariante.',
      },
    ],
  },
  {
    id: '2026-04-silencio',
    when: 'abril de 2026',
    title: 'Psiu!',
    intro: 'Agora é você quem decide o que faz barulho e o que pode esperar.',
    mood: 'acenando',
    items: [
      {
        icon: 'bell',
        title: 'Silencie um canal ou um servidor inteiro',
        text: 'As mensagens continuam lá, só não chamam você.',
      },
      { icon: 'at', title: 'Menções', text: 'Escolha se o @todos também vale para você.' },
    ],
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
    id: '2026-01-aparencia',
    when: 'janeiro de 2026',
    title: 'Acenda a luz',
    intro: 'O tema claro chegou. O escuro continua aqui, para quem já nasceu depois da meia-noite.',
    mood: 'acenando',
    items: [
      { icon: 'sun', title: 'Claro, escuro ou como o sistema', text: 'Troque em Configurações › Aparência.' },
      {
        icon: 'type',
        title: 'Letra no seu tamanho',
        text: 'Aumente a fonte ou ligue o modo compacto para caber mais conversa.',
      },
    ],
  },
  {
    id: '2025-12-tela',
    when: 'dezembro de 2025',
    title: 'Mostre a sua tela',
    intro: 'Compartilhe um jogo ou uma janela, e a turma assiste com você.',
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
