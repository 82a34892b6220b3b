/** What runs in a call, in each phase, with the least that any server sends of it. */
import { act } from 'react'
import { expect, test } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { PARTY_GAME_INFO, PARTY_GAMES, type PartyGame } from '#shared/party/games.ts'
import { ROOM_PROP_KINDS } from '#shared/party/views/room-props.ts'
import { settle } from '../../../test/dom.tsx'
import { openWindow, tell } from '../../../test/whole-window.tsx'

const now = wallTime()
/** Only of what runs out. */
const timed = { serverTime: now, endsAt: now + 3_600_000 }
const players = [{ id: '1' }, { id: '2' }]

const word = {
  ...{ players, config: { rounds: 1, seconds: 60, specials: true }, schedule: ['1', '2'] },
  ...{ turn: 0, powers: [], len: 4 },
}
const grid = { rows: [], done: false, solved: false }

const city = {
  ...{ day: 1, config: { talk: 60, vote: 30 } },
  players: ['1', '2', '3', '4'].map((id) => ({ id, alive: true })),
}

const art = {
  players: players.map((player) => ({ ...player, score: 0, got: false, gone: false, gain: 0 })),
  config: { mode: 'classico', category: 0, seconds: 80, target: 50 },
}
const turn = { ...art, ...timed, turn: 1, drawerId: '2', skipVotes: 0, skipNeeded: 1 }
const chain = { ...art, config: { ...art.config, mode: 'fone' }, step: 0, steps: 3, done: false }
const step = { ...chain, ...timed }
const album = { owner: '1', chain: 0, chains: 2, entries: [{ u: '1', kind: 'text', text: 'oi' }], total: 3 }

const karaoke = {
  ...{ queue: [], config: { mode: 'juntos', version: 'karaoke' }, singers: [], live: {} },
  people: [{ id: '1', pts: 0, wins: 0, songs: 0, mic: true }],
}
const song = {
  ...{ id: '7', title: 'Sol', artist: 'Bramblo', by: '2', synced: true, videos: {} },
  lines: [
    { t: 1, x: 'oi sol' },
    { t: null, x: '' },
  ],
}
const singing = { ...karaoke, song, startAt: now, video: 'abcdefghijk', singers: ['2'] }

const party = {
  ...{ idx: 0, total: 1, ready: [], away: [], wait: [], config: { count: 1, games: ['mira'] } },
  players: players.map((player, color) => ({ ...player, color, score: 0, firsts: 0 })),
}
const game = { ...party, ...timed, game: 'mira' }
/** What each of its games shows while it is played. */
const spawns = { 1: 0, 2: 1 }
const round = { round: 1, rounds: 1, phase: 'play', startAt: now }
const things = ROOM_PROP_KINDS.map((k) => ({ k, c: 0 }))
const alive = { alive: true, b: 1, f: 2, sp: 0, heart: 0 }
const GAMES: Record<PartyGame, object> = {
  mira: { mira: { r: 9, round: 1, phase: 'aim', alive: ['1', '2'] } },
  estante: { shelf: { phase: 'show', round: 1, items: things.slice(0, 8), done: [] } },
  batata: {
    pot: {
      ...{ round: 1, phase: 'play', spawns, holder: '2', from: null, since: now, held: 0, peek: null },
      ...{ fly: null, burns: {} },
    },
  },
  torre: {
    tower: { ...round, spawns, boxes: [], marks: [], held: {}, conf: {}, shield: {}, on: {}, score: {} },
  },
  crime: {
    crime: { phase: 'look', round: 1, rounds: 3, villain: '2', items: things, board: [...things.keys()] },
  },
  piso: {
    piso: {
      ...{
        round: 1,
        rounds: 3,
        turn: 1,
        phase: 'pick',
        spawns,
        alive: ['1', '2'],
        holes: [],
        word: 1,
        ink: 1,
      },
      ...{
        tiles: Array(36).fill(1),
        roundAt: 0,
        prog: {},
        surv: {},
        marked: [],
        out: [],
        spots: {},
        cuts: [],
      },
      marks: {},
    },
  },
  bomba: {
    bomba: {
      ...{
        phase: 'wait',
        round: 1,
        order: ['1', '2'],
        turn: '1',
        prev: null,
        runAt: now,
        acc: 0,
        target: 9000,
      },
      ...{ last: null, victim: null, lives: { 1: 1, 2: 1 }, max: 1, out: [] },
    },
  },
  ponte: { ponte: { ...round, seed: 5, spawns, done: [], got: {}, pts: {}, falls: {} } },
  bomber: {
    bomber: {
      ...{
        ...round,
        w: 13,
        h: 11,
        spawns,
        players: { 1: alive, 2: alive },
        grid: '0'.repeat(143),
        items: [],
      },
      ...{ bombs: [], blasts: [], sdAt: now + 60_000, wins: {}, pts: {} },
    },
  },
  corre: {
    corre: {
      ...{
        ...round,
        seed: 4,
        racers: ['1', '2'],
        dead: [],
        used: [],
        held: {},
        boost: {},
        inv: {},
        slow: {},
      },
      ...{ dist: {}, pts: {} },
    },
  },
}
const last = { game: 'mira', tiebreak: false, groups: [['1'], ['2']], gained: {}, stat: {}, zero: [] }

/** The last is what the user reads there. */
const VIEWS: readonly (readonly [name: string, phase: string, view: object, shown: string])[] = [
  ['WORD', 'lobby', word, 'Começar e sortear a ordem'],
  ['WORD', 'choose', { ...word, ...timed, chooserId: '2' }, 'bruno está escolhendo a palavra'],
  ['WORD', 'choose', { ...word, ...timed, chooserId: '1' }, 'Escolha a palavra secreta'],
  ['WORD', 'play', { ...word, ...timed, chooserId: '2', mine: grid }, 'Linha 1 de 6'],
  ['WORD', 'play', { ...word, ...timed, chooserId: '2' }, 'Você entra para chutar na próxima palavra'],
  [
    ...(['WORD', 'play'] as const),
    { ...word, ...timed, chooserId: '1', word: 'gato', board: [{ ...grid, id: '2', draft: '    ', cur: 0 }] },
    '0/1 já acertaram',
  ],
  ['WORD', 'reveal', { ...word, ...timed, chooserId: '2', word: 'gato' }, 'A palavra de bruno era'],
  ['WORD', 'end', { ...word, recap: [{ chooserId: '2', word: null, results: [] }] }, 'passou a vez'],

  ['CITY', 'lobby', city, 'Precisa de 5 moradores'],
  ['CITY', 'roles', { ...city, ...timed, role: 'medico' }, 'Time da cidade'],
  ['CITY', 'night', { ...city, ...timed, role: 'assassino', night: { kind: 'kill' } }, 'para atacar'],
  ['CITY', 'night', { ...city, ...timed, role: 'cidadao' }, 'você está dormindo'],
  ['CITY', 'dawn', { ...city, ...timed }, 'A cidade acorda'],
  ['CITY', 'day', { ...city, ...timed }, 'Hora de conversar'],
  ['CITY', 'vote', { ...city, ...timed }, 'Toque em quem deve sair'],
  ['CITY', 'verdict', { ...city, ...timed }, 'Ninguém foi expulso'],
  ['CITY', 'end', { ...city, winner: 'town' }, 'A cidade venceu'],

  ['ART', 'lobby', art, 'Telefone sem fio'],
  ['ART', 'choose', turn, 'bruno vai desenhar'],
  ['ART', 'choose', { ...turn, drawerId: '1', choices: ['gato', 'sol'] }, 'Escolha o que desenhar'],
  ['ART', 'draw', { ...turn, mask: '__ _' }, '3 letras'],
  ['ART', 'reveal', { ...turn, word: 'gato' }, 'Ninguém pontuou'],
  ['ART', 'end', art, 'Fim de jogo'],
  ['ART', 'write', { ...step, task: { kind: 'write' } }, 'Escreva uma frase'],
  ['ART', 'pdraw', { ...step, task: { kind: 'draw', prompt: 'gato' } }, 'Desenhe isto'],
  ['ART', 'describe', { ...step, task: { kind: 'describe', drawing: [] } }, 'O que é este desenho?'],
  ['ART', 'describe', step, 'Você está só assistindo'],
  ['ART', 'album', { ...chain, album }, 'Mostrar a próxima'],

  ['KARAOKE', 'lobby', karaoke, 'Que música vai ser?'],
  ['KARAOKE', 'count', { ...singing, ...timed }, 'oi sol'],
  ['KARAOKE', 'sing', { ...singing, serverTime: now }, 'Você está assistindo'],
  ['KARAOKE', 'score', { ...singing, ...timed }, 'Apurando as notas'],
  ['KARAOKE', 'end', singing, 'Ninguém cantou desta vez'],

  ['PARTY', 'lobby', party, 'Personalizar robô'],
  ['PARTY', 'intro', game, 'Estou pronto'],
  ...PARTY_GAMES.map(
    (id) => ['PARTY', 'play', { ...game, game: id, ...GAMES[id] }, PARTY_GAME_INFO[id].name] as const,
  ),
  ['PARTY', 'result', { ...game, last }, 'Placar da festa'],
  ['PARTY', 'end', party, 'Nova festa'],
]

test.each(VIEWS)('%s: %s', async (name, phase, view, shown) => {
  const page = await openWindow('call')
  // A server may have another word for it than "view".
  await tell(name, { channelId: '5', t: 'state', view: { channelId: '5', hostId: '1', phase, ...view } })
  await act(async () => useCall.setState({ focusKey: name.toLowerCase() }))
  await settle()
  await settle()
  expect(page.faults()).toEqual([])
  expect(page.text()).toContain(shown)
})
