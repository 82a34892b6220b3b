export const SPORT_NAMES = { futebol: 'Futebol', basquete: 'Basquete', f1: 'Fórmula 1' } as const
export type Sport = keyof typeof SPORT_NAMES

export interface SportsLeague<Key extends string = LeagueKey> {
  key: Key
  sport: Sport
  name: string
  short: string
  /** Where the server finds it at the provider of fixtures and results. */
  path: string
  color: string
}

const LEAGUES = [
  {
    key: 'bra1',
    sport: 'futebol',
    name: 'Brasileirão Série A',
    short: 'Série A',
    path: 'soccer/bra.1',
    color: '#22c55e',
  },
  {
    key: 'bra2',
    sport: 'futebol',
    name: 'Brasileirão Série B',
    short: 'Série B',
    path: 'soccer/bra.2',
    color: '#84cc16',
  },
  {
    key: 'cdb',
    sport: 'futebol',
    name: 'Copa do Brasil',
    short: 'Copa do Brasil',
    path: 'soccer/bra.copa_do_brazil',
    color: '#facc15',
  },
  {
    key: 'lib',
    sport: 'futebol',
    name: 'Libertadores',
    short: 'Libertadores',
    path: 'soccer/conmebol.libertadores',
    color: '#f59e0b',
  },
  {
    key: 'epl',
    sport: 'futebol',
    name: 'Premier League',
    short: 'Premier',
    path: 'soccer/eng.1',
    color: '#a855f7',
  },
  {
    key: 'ucl',
    sport: 'futebol',
    name: 'Champions League',
    short: 'Champions',
    path: 'soccer/uefa.champions',
    color: '#3b82f6',
  },
  { key: 'nba', sport: 'basquete', name: 'NBA', short: 'NBA', path: 'basketball/nba', color: '#f97316' },
  { key: 'f1', sport: 'f1', name: 'Fórmula 1', short: 'F1', path: 'racing/f1', color: '#ef4444' },
] as const satisfies readonly SportsLeague<string>[]

export type LeagueKey = (typeof LEAGUES)[number]['key']

export const SPORTS_LEAGUES: readonly SportsLeague[] = LEAGUES

export const findLeague = (key: string): SportsLeague | undefined =>
  SPORTS_LEAGUES.find((league) => league.key === key)

/** Something that can be bet on in a match. */
export interface SportsMarketDef<Kind extends string = SportsMarketKind> {
  kind: Kind
  sport: Sport
  name: string
  /** One in each sport: who wins. */
  main?: true
  /** The threshold of "more" and "less": always a half, so that no result lands on it. */
  line?: number
  /** How it is settled. */
  hint: string
}

const MARKETS = [
  {
    kind: 'res',
    sport: 'futebol',
    name: 'Resultado',
    main: true,
    hint: 'Vale o placar dos 90 minutos mais acréscimos. Prorrogação e pênaltis não contam.',
  },
  {
    kind: 'gols',
    sport: 'futebol',
    name: 'Total de gols',
    line: 2.5,
    hint: 'Paga assim que o terceiro gol é confirmado. "Menos" só no fim dos 90 minutos.',
  },
  {
    kind: 'ambos',
    sport: 'futebol',
    name: 'Os dois marcam',
    hint: 'O "Sim" paga assim que os dois marcarem. O "Não" só no fim dos 90 minutos.',
  },
  {
    kind: 'prim',
    sport: 'futebol',
    name: 'Primeiro gol',
    hint: 'Paga assim que o primeiro gol é confirmado, gol contra incluso.',
  },
  {
    kind: 'cart',
    sport: 'futebol',
    name: 'Total de cartões',
    line: 4.5,
    hint: 'Amarelos e vermelhos dos 90 minutos. Se o provedor não trouxer nenhum cartão, devolve.',
  },
  {
    kind: 'esc',
    sport: 'futebol',
    name: 'Total de escanteios',
    line: 9.5,
    hint: 'Se o jogo for para a prorrogação e a linha não tiver sido passada, devolve.',
  },
  {
    kind: 'verm',
    sport: 'futebol',
    name: 'Cartão vermelho',
    hint: 'O "Sim" paga no primeiro vermelho. O "Não" só no fim dos 90 minutos.',
  },
  { kind: 'venc', sport: 'basquete', name: 'Vencedor', main: true, hint: 'Prorrogação conta.' },
  {
    kind: 'pts',
    sport: 'basquete',
    name: 'Total de pontos',
    line: 226.5,
    hint: 'Prorrogação conta. O "Mais" paga assim que a linha é passada.',
  },
  {
    kind: 'q1',
    sport: 'basquete',
    name: 'Vencedor do 1º quarto',
    hint: 'Paga no fim do 1º quarto. Empate no quarto devolve.',
  },
  {
    kind: 'corr',
    sport: 'f1',
    name: 'Vencedor da corrida',
    main: true,
    hint: 'Vale o resultado da corrida de domingo. Piloto fora da lista ou corrida cancelada devolve.',
  },
] as const satisfies readonly SportsMarketDef<string>[]

export type SportsMarketKind = (typeof MARKETS)[number]['kind']

export const SPORTS_MARKETS: readonly SportsMarketDef[] = MARKETS

export const findSportsMarket = (kind: string): SportsMarketDef | undefined =>
  SPORTS_MARKETS.find((market) => market.kind === kind)

export const SPORTS_STAKE_MIN = 1
export const SPORTS_STAKE_MAX = 10_000_000
export const SPORTS_TICKET_ITEMS_MAX = 12

/**
 * What each chip of a stake would pay if the market closed now: itself, and its share of the other
 * options' chips after the house has taken `cut` percent of them. `pool` holds the chips by option.
 */
export function poolOdds(
  pool: Readonly<Record<string, number>>,
  option: string,
  stake: number,
  cut: number,
): number {
  const total = Object.values(pool).reduce((sum, chips) => sum + chips, 0) + stake
  const onOption = (Object.hasOwn(pool, option) ? pool[option] : 0) + stake
  return onOption <= 0 ? 1 : 1 + ((total - onOption) * (100 - cut)) / 100 / onOption
}
