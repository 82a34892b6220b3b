import { clamp } from '#shared/numbers.ts'
import { BOMBER_RULES } from './bomber-rules.ts'
import { FLOOR_EVENTS } from './floor-rules.ts'
import { BRIDGE_RULES } from './levels/bridge.ts'
import { PARTY_RULES } from './rules.ts'
import { RUNNER_POWERS, RUNNER_RULES } from './runner-rules.ts'
import { TOWER_ITEM_IDS, TOWER_ITEMS, TOWER_RULES } from './tower-rules.ts'

/** In the lobby's order. */
export const PARTY_GAMES = [
  'mira',
  'estante',
  'batata',
  'torre',
  'crime',
  'piso',
  'bomba',
  'ponte',
  'bomber',
  'corre',
] as const
export type PartyGame = (typeof PARTY_GAMES)[number]

export const PARTY_MAX_ROUNDS: Readonly<Record<PartyGame, number>> = {
  mira: 7,
  estante: 7,
  batata: 7,
  torre: 5,
  crime: 8,
  piso: 7,
  bomba: 7,
  ponte: 7,
  bomber: 7,
  corre: 7,
}

/** The most players that a game admits; the others have no cap of their own. */
export const PARTY_PLAYER_CAPS: Readonly<Partial<Record<PartyGame, number>>> = {
  bomber: BOMBER_RULES.PLAYERS_MAX,
}

/** Games that run until one player is left and so have no rounds to show. */
export const LAST_STANDING_GAMES: ReadonlySet<PartyGame> = new Set()

export function fitsPlayerCap(game: PartyGame, players: number): boolean {
  return players <= (PARTY_PLAYER_CAPS[game] ?? Infinity)
}

/** The rounds that a game is played. */
export function gameRounds(
  config: { rounds?: Partial<Record<PartyGame, number>> } | null | undefined,
  game: PartyGame,
): number {
  return clamp(Math.round(config?.rounds?.[game] ?? 1), 1, PARTY_MAX_ROUNDS[game])
}

export interface PartyGameInfo {
  name: string
  tag: string
  /** What the players read before the game, a line each. */
  how: readonly string[]
  /** A key and what it does. */
  keys: readonly (readonly [key: string, action: string])[]
  /** One and several of its rounds, where they are not called "rodada". */
  unit?: readonly [one: string, several: string]
}

const seconds = (ms: number) => String(ms / 1000).replace('.', ',')
const namesOf = (list: readonly { name: string }[], type: 'conjunction' | 'disjunction') =>
  new Intl.ListFormat('pt-BR', { type }).format(list.map(({ name }) => name))

const P = PARTY_RULES

export const PARTY_GAME_INFO: Readonly<Record<PartyGame, PartyGameInfo>> = {
  mira: {
    name: 'Mira Cega',
    tag: 'Ninguém se vê. Todo mundo atira.',
    how: [
      `Você tem ${seconds(P.MIRA_AIM_MS)} segundos para tomar posição. Ninguém vê ninguém, e a linha verde é a sua mira.`,
      'Acabou o tempo, todo mundo congela e atira, um por um. Quem estiver na linha de alguém está fora.',
      `Caiu da plataforma? Você volta em ${seconds(P.FALL_BACK_MS)} segundos.`,
      'A plataforma encolhe depois de cada tiroteio. A rodada acaba quando sobra um só.',
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Mouse', 'mirar'],
      ['Shift', 'correr'],
      ['Espaço', 'pular'],
    ],
  },
  estante: {
    name: 'Bagunça na Estante',
    tag: 'Decore. Bagunçou. Arrume.',
    how: [
      `A estante aparece por ${seconds(P.SHELF_SHOW_MS)} segundos. Memorize!`,
      'A cortina fecha, e as coisas trocam de lugar ou vão parar no chão.',
      `Você tem ${seconds(P.SHELF_SORT_MS)} segundos para arrumar: clique em um objeto e depois em um lugar, no nicho ou no chão.`,
      `Cada lugar certo vale ${P.SHELF_HIT_MAX} pontos na hora e vai caindo até ${P.SHELF_HIT_MIN}. Terminou? Aperte Pronto logo.`,
      'Quem somar mais pontos vence a rodada.',
    ],
    keys: [
      ['Clique', 'pegar e trocar'],
      ['Arrastar', 'levar até outro lugar'],
      ['Enter', 'pronto'],
    ],
  },
  batata: {
    name: 'Batata Quente',
    tag: 'Ninguém sabe quando estoura.',
    how: [
      `A batata começa na mão de alguém, e o tempo do pavio só aparece nos primeiros ${seconds(P.POT_PEEK_MS)} segundos.`,
      `Segure o clique para mirar e solte para jogar, depois de ficar ${seconds(P.POT_HOLD_MS)} s com ela na mão.`,
      'O pavio só queima na mão de alguém; no ar, ele para. Perto do fim, o chiado acelera.',
      'Quem estiver com a batata quando ela estourar está fora. Aí vem outra, até sobrar um.',
      'Agachar (segure C) esconde você melhor, e seu nome some quando ninguém está vendo.',
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Mouse', 'olhar'],
      ['Shift', 'correr'],
      ['Espaço', 'pular'],
      ['Segurar C', 'agachar'],
      ['Segurar clique', 'mirar e jogar'],
    ],
  },
  torre: {
    name: 'Topo da Torre',
    tag: 'Lá em cima, todo mundo quer o seu lugar.',
    how: [
      'Suba o pilar pulando de plataforma em plataforma. O percurso muda a cada partida, e na metade um túnel atravessa a pedra.',
      'Quem ficar mais tempo no topo vence a rodada. Em cada rodada, todo mundo começa lá embaixo de novo.',
      `Caixas de item aparecem pelo mapa: passe por cima para pegar, um item por vez. Depois de ${seconds(TOWER_RULES.ITEM_RESPAWN_MS)} segundos, a caixa volta.`,
      'Com a mão vazia, o clique é um soco que empurra.',
      `Os itens: ${namesOf(
        TOWER_ITEM_IDS.map((id) => TOWER_ITEMS[id]),
        'conjunction',
      )}.`,
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Mouse', 'olhar'],
      ['Espaço', 'pular'],
      ['Clique', 'socar (mão vazia) ou usar o item'],
      ['Q', 'largar o item'],
    ],
  },
  crime: {
    name: 'Cena do Crime',
    tag: 'Alguém mexeu nas coisas. Você percebeu?',
    how: [
      'Cada rodada tem um vilão, e os outros são detetives. O vilão muda a cada rodada.',
      `Os detetives têm ${seconds(P.CRIME_LOOK_MS)} segundos para memorizar a sala. A luz apaga, e o vilão troca ${P.CRIME_SWAPS} pares de coisas.`,
      `Depois, cada detetive tem ${seconds(P.CRIME_GUESS_MS)} segundos e ${P.CRIME_MOVES} trocas para pôr tudo de volta.`,
      'Mexer em uma coisa trocada vale 1 ponto. Pôr de volta no lugar vale 2 e um visto verde.',
      'Quem somar mais pontos vence a rodada.',
    ],
    keys: [
      ['Clique', 'pegar e trocar'],
      ['Arrastar', 'levar até a outra coisa'],
    ],
  },
  piso: {
    name: 'Piso Pegadinha',
    tag: 'Leia a palavra. Ignore a cor.',
    how: [
      'O painel mostra o nome de uma cor pintado com outra cor. O que vale é a palavra!',
      'O chão acende, e todo mundo fica invisível. Corra para a cor escrita: na metade do tempo, a palavra some.',
      `Caiu? Você volta em ${seconds(P.FALL_BACK_MS)} segundos. No fim, todos congelam e aparecem, e os quadrados errados caem com quem estiver em cima.`,
      `Cada rodada dura até ${P.PISO_ROUND_MS / 60_000} minuto e tem um evento: ${namesOf(Object.values(FLOOR_EVENTS), 'disjunction')}.`,
      'Quem continuar de pé vence.',
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Shift', 'correr'],
      ['Espaço', 'pular'],
      ['Clique', 'Exclusão: derrubar um quadrado'],
      ['Clique ou F', 'Porradaria: soco'],
    ],
  },
  bomba: {
    name: 'Bomba Relógio',
    tag: 'Pare antes do fim. Sem ver o relógio.',
    how: [
      `Antes de cada bomba, você vê o tempo dela: de ${seconds(P.BOMB_MIN_MS)} a ${seconds(P.BOMB_MAX_MS)} segundos (por exemplo, 8,25 s).`,
      'Na sua vez, aperte o botão: o relógio continua de onde o último jogador parou.',
      `O relógio só aparece nos primeiros ${seconds(P.BOMB_SHOW_MS)} s da bomba e de novo na explosão.`,
      'Aperte outra vez para parar e passar a vez. Se passar do tempo, ela explode em você, e você está fora.',
      'O último robô de pé vence.',
    ],
    keys: [
      ['Clique ou Espaço', 'apertar o botão'],
      ['De novo', 'pausar e passar a vez'],
    ],
  },
  ponte: {
    name: 'Ponte Misteriosa',
    tag: 'As lamparinas mostram um pedaço. Boa sorte.',
    how: [
      'Uma única ponte de madeira e pedra, invisível, longa e cheia de curvas, leva da largada à chegada.',
      `De tempos em tempos, lamparinas acendem por ${seconds(BRIDGE_RULES.SHOW_MS)} segundos e mostram pedaços dela. Cada vez, outros pedaços.`,
      'Fora da ponte é buraco, e você volta para a largada.',
      'Quem chegar primeiro vence a rodada.',
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Shift', 'correr'],
    ],
  },
  bomber: {
    name: 'Bombardeio',
    tag: 'Bombas, blocos e a caveira do azar.',
    how: [
      'Ponha bombas para abrir caminho e encurralar os outros. O fogo sai em 4 direções.',
      'Os blocos de tijolo quebram e podem esconder itens: mais bombas, mais fogo, velocidade, chute, luva, controle remoto, coração e passes.',
      'A caveira é azar: rápido demais, devagar, bombas que caem sozinhas ou controles invertidos.',
      'O último de pé vence. Perto do fim, as paredes se fecham.',
    ],
    keys: [
      ['W A S D', 'andar'],
      ['Espaço', 'pôr bomba'],
      ['E', 'luva: arremessar / controle: detonar'],
    ],
  },
  corre: {
    name: 'Corre, Robô!',
    tag: 'Corre, pula, rola. Cada vez mais rápido.',
    how: [
      'O robô corre sozinho, e a pista fica cada vez mais rápida. Para a frente acelera, para trás freia.',
      'Pule caixas (dá para pousar nelas), serras e buracos. Pule de novo no ar para o pulo duplo. Pelo vidro pendurado, só passa robô rolando.',
      'Bater de lado, tocar em uma serra ou cair acaba com a sua corrida.',
      `Nos lugares difíceis há poderes: ${namesOf(Object.values(RUNNER_POWERS), 'conjunction')}. Use com E.`,
      `Quem fizer mais metros vence a rodada. Quando sobra um só, ele tem ${RUNNER_RULES.SOLO_MS / 60_000} minuto para ir o mais longe que puder.`,
    ],
    keys: [
      ['D / seta direita', 'acelerar'],
      ['A / seta esquerda', 'frear'],
      ['W / Espaço', 'pular (de novo no ar: pulo duplo)'],
      ['S / seta baixo', 'rolar (no ar: desce rápido)'],
      ['E ou clique', 'usar o poder'],
    ],
  },
}
