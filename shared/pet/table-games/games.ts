/** A game that ends sooner than `minSeconds` earns nothing. */
export const PET_TABLE_GAMES = [
  { id: 'velha', name: 'Jogo da velha', description: 'Três em linha no tabuleiro 3×3', minSeconds: 3 },
  { id: 'quatro', name: 'Quatro em linha', description: 'Solte as peças e alinhe quatro', minSeconds: 6 },
  {
    id: 'pontinhos',
    name: 'Pontinhos e quadrados',
    description: 'Feche mais quadrados que a máquina',
    minSeconds: 10,
  },
  { id: 'memoria', name: 'Jogo da memória', description: 'Ache os pares antes da máquina', minSeconds: 8 },
] as const

export type TableGameId = (typeof PET_TABLE_GAMES)[number]['id']

/** The difficulties; `level` is the pet's level that unlocks one. */
export const TABLE_GAME_LEVELS = [
  { id: 1, name: 'Fácil', level: 1 },
  { id: 2, name: 'Médio', level: 3 },
  { id: 3, name: 'Difícil', level: 8 },
] as const

export type TableGameDifficulty = (typeof TABLE_GAME_LEVELS)[number]['id']

export const TABLE_GAME_RESULTS = ['win', 'draw', 'loss'] as const
export type TableGameResult = (typeof TABLE_GAME_RESULTS)[number]

/** The games that two people can play against each other. */
export const VERSUS_GAMES = ['velha', 'quatro', 'pontinhos'] as const satisfies readonly TableGameId[]
export type VersusGameId = (typeof VERSUS_GAMES)[number]

const edges = (direction: 'h' | 'v', rows: number, columns: number) =>
  Array.from(
    { length: rows * columns },
    (_, index) => `${direction}${Math.floor(index / columns)}${index % columns}`,
  )

/** The edges of the 3 × 3 boxes of "pontinhos": direction, row, column. */
export const DOTS_EDGES: readonly string[] = [...edges('h', 4, 3), ...edges('v', 3, 4)]

export const isVersusGame = (id: string): id is VersusGameId => VERSUS_GAMES.some((game) => game === id)

export const tableGameName = (id: string): string =>
  PET_TABLE_GAMES.find((game) => game.id === id)?.name ?? id

/** What a win gives at the lowest difficulty, and at the highest. */
export const TABLE_GAME_XP: Record<TableGameId, [least: number, most: number]> = {
  velha: [10, 25],
  quatro: [15, 35],
  pontinhos: [20, 40],
  memoria: [15, 30],
}
