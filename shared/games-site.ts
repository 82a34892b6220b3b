import { GAMES_ORIGIN as GAMES_SITE_ORIGIN } from './host/addresses.ts'
import { parseUrl } from './links.ts'

export { GAMES_SITE_ORIGIN }

export interface SiteGame {
  id: string
  name: string
  path: string
  color: string
  description: string
}

const LOBBY: SiteGame = {
  id: 'lobby',
  name: 'Vortil',
  path: '/',
  color: '#00f3ff',
  description: 'Escolha o jogo lá dentro',
}
const WORD_SEARCH: SiteGame = {
  id: 'caca-palavras',
  name: 'Caça-palavras',
  path: '/caca-palavras/',
  color: '#a3e635',
  description: 'Ache as palavras escondidas antes da turma',
}
/** The race lives on the word search's page, under a fragment of its own. */
const TYPING_RACE_HASH = '#digitacao'
const TYPING_RACE: SiteGame = {
  id: 'digitacao',
  name: 'Corrida de digitação',
  path: WORD_SEARCH.path + TYPING_RACE_HASH,
  color: '#fb923c',
  description: 'Quem digita mais rápido chega primeiro',
}

/** The games of the Vortil site, as it lists them. */
export const GAMES_SITE_GAMES: readonly SiteGame[] = [
  LOBBY,
  WORD_SEARCH,
  TYPING_RACE,
  {
    id: 'xadrez',
    name: 'Xadrez',
    path: '/xadrez/',
    color: '#c4b5fd',
    description: 'O clássico, com relógio e revanche',
  },
  {
    id: 'damas',
    name: 'Damas',
    path: '/damas/',
    color: '#f87171',
    description: 'Capture tudo e vire dama',
  },
  {
    id: 'domino',
    name: 'Dominó',
    path: '/domino/',
    color: '#f8fafc',
    description: 'Em dupla ou cada um por si',
  },
  {
    id: 'sinuca',
    name: 'Sinuca',
    path: '/sinuca/',
    color: '#34d399',
    description: 'Mire, dose a força e encaçape',
  },
  {
    id: 'batalha-naval',
    name: 'Batalha naval',
    path: '/batalha-naval/',
    color: '#60a5fa',
    description: 'Ache a frota antes que achem a sua',
  },
]

/** The game that an address of the site shows; null for any other address. */
export function gameIdFromUrl(address: string, origin = GAMES_SITE_ORIGIN): string | null {
  const url = parseUrl(address)
  if (url?.origin !== origin) return null
  const { pathname, hash } = url
  if (pathname.startsWith(WORD_SEARCH.path.slice(0, -1)) && hash === TYPING_RACE_HASH) return TYPING_RACE.id
  const game = GAMES_SITE_GAMES.find((entry) => entry !== LOBBY && pathname.startsWith(entry.path))
  return (game ?? LOBBY).id
}
