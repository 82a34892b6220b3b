import { api } from '#core/net/api.ts'
import { playCue } from '#core/sound/play-cue.ts'
import type { SportsTicket } from '#shared/casino/sports-records.ts'
import { useSportsBets } from './store.ts'

const tellSeen = (ids: string[]) => void api.post('/bets/sports/seen', { ids }).catch(() => {})

/** The first result has been seen. */
export function nextResult(): void {
  const { r: waiting, seen } = useSportsBets.getState()
  const [first, ...r] = waiting
  if (!first) return
  useSportsBets.setState({ r, seen: [...seen, first.id] })
  tellSeen([first.id])
}

/** Gives those that are new. */
function queue(bets: SportsTicket[]): SportsTicket[] {
  const { r, seen } = useSportsBets.getState()
  const added = bets.filter(({ id }) => !seen.includes(id) && !r.some((waiting) => waiting.id === id))
  if (added.length) useSportsBets.setState({ r: [...r, ...added] })
  return added
}

export function onBetSportResult({ bets }: { bets: SportsTicket[] }): void {
  if (queue(bets).some(({ s }) => s === 'won')) playCue('mention')
  useSportsBets.setState(({ mine }) => ({
    mine: mine.map((ticket) => bets.find(({ id }) => id === ticket.id) ?? ticket),
  }))
}

/** What was decided while the user was away. */
export async function loadUnseenSportsResults(): Promise<void> {
  const answer = await api.get('/bets/sports/unseen').catch(() => null)
  if (!answer) return
  queue(answer.bets)
  // These were closed while the connection was down: the server hasn't heard of it.
  const { seen } = useSportsBets.getState()
  const untold = answer.bets.map(({ id }) => id).filter((id) => seen.includes(id))
  if (untold.length) tellSeen(untold)
}
