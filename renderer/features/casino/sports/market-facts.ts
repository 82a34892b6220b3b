import { findSportsMarket } from '#shared/casino/sports.ts'
import type { SportsGame, SportsMarket } from '#shared/casino/sports-records.ts'

/** The server may know markets that this version doesn't. */
export const marketName = (kind: string): string => findSportsMarket(kind)?.name ?? 'Esportes'

const isMain = ({ kind }: SportsMarket) => findSportsMarket(kind)?.main === true

export const mainMarket = ({ markets }: SportsGame): SportsMarket | undefined =>
  markets.find(isMain) ?? markets[0]

export const mainFirst = (markets: readonly SportsMarket[]): SportsMarket[] =>
  markets.toSorted((one, other) => Number(isMain(other)) - Number(isMain(one)))
