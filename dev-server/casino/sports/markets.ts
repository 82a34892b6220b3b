/*
 * Lists the markets of a match and works out who won each from what has happened up to a given
 * time. The keys made by optionsOf and those returned by decide must stay the same, as index.ts
 * matches them to pay. Nothing is stored: decide reads the match afresh on each call.
 */
import { type SportsMarketDef, type SportsMarketKind, SPORTS_MARKETS } from '#shared/casino/sports.ts'
import type { MarketOption, SportsMarket } from '#shared/casino/sports-records.ts'
import { SPORTS } from '../numbers.ts'
import { isCard, isCorner, type Match, scoreOf, seenOf } from './matches.ts'
import { DRIVERS } from './teams.ts'

/** Refunds all who bet. */
export const NOBODY = Symbol('nobody')
type Winner = string | typeof NOBODY

const YES_NO: MarketOption[] = [
  { k: 'sim', l: 'Sim' },
  { k: 'nao', l: 'Não' },
]

function optionsOf({ home, away }: Match, { kind, line }: SportsMarketDef): MarketOption[] {
  // Has to return before home and away are read, since a race has neither.
  if (kind === 'corr') return DRIVERS.map((l, at) => ({ k: `p${at}`, l }))
  if (kind === 'ambos' || kind === 'verm') return YES_NO
  if (line) {
    const threshold = String(line).replace('.', ',')
    return [
      { k: 'mais', l: `Mais de ${threshold}` },
      { k: 'menos', l: `Menos de ${threshold}` },
    ]
  }
  const [h, a] = [
    { k: 'h', l: home!.short! },
    { k: 'a', l: away!.short! },
  ]
  if (kind === 'res') return [h, { k: 'x', l: 'Empate' }, a]
  return kind === 'prim' ? [h, a, { k: 'x', l: 'Sem gols' }] : [h, a]
}

export type PlannedMarket = Pick<SportsMarket, 'id' | 'kind' | 'line' | 'outcomes'>

/**
 * The id is the match id plus the place among the sport's own markets, so reordering
 * SPORTS_MARKETS changes ids.
 */
export const marketsOf = (match: Match): PlannedMarket[] =>
  SPORTS_MARKETS.filter(({ sport }) => sport === match.sport).map((market, at) => ({
    id: `${match.id}${at}`,
    kind: market.kind,
    line: market.line ?? null,
    outcomes: optionsOf(match, market),
  }))

const leader = ({ h, a }: { h: number; a: number }) => (h > a ? 'h' : a > h ? 'a' : null)

/** The winning option as soon as it is certain; null before. */
export function decide(match: Match, kind: SportsMarketKind, now: number): Winner | null {
  if (now < match.start) return null
  if (match.isCalledOff) return NOBODY
  const isOver = now >= match.end
  const seen = seenOf(match, now)
  const score = scoreOf(seen)
  const count = (is: (happening: { t: string }) => boolean) => seen.filter(is).length
  const atEnd = <T>(result: T) => (isOver ? result : null)
  // With a line of 2.5, a third goal wins 'mais' at once, while 2 goals must wait for the end to
  // become 'menos'.
  const passed = (sum: number) =>
    sum > SPORTS_MARKETS.find((market) => market.kind === kind)!.line! ? 'mais' : atEnd('menos')

  switch (kind) {
    case 'res':
      return atEnd(leader(score) ?? 'x')
    case 'gols':
    case 'pts':
      return passed(score.h + score.a)
    case 'ambos':
      return score.h && score.a ? 'sim' : atEnd('nao')
    case 'prim':
      return seen.find(({ points }) => points)?.s ?? atEnd('x')
    case 'cart':
      // No card at all by the end refunds the bets instead of paying 'menos'.
      return isOver && !count(isCard) ? NOBODY : passed(count(isCard))
    case 'esc':
      return passed(count(isCorner))
    case 'verm':
      return count(({ t }) => t === 'vermelho') ? 'sim' : atEnd('nao')
    case 'venc':
      return atEnd(leader(score))
    case 'q1': {
      const end = match.start + SPORTS.times.basquete.lastsMs / 4
      // Reads the score at the end of the quarter, not now, so a late call gives the same answer.
      // A tie refunds.
      return now < end ? null : (leader(scoreOf(seenOf(match, end))) ?? NOBODY)
    }
    case 'corr':
      return atEnd(`p${match.winner}`)
  }
}
