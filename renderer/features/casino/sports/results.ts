import { api } from '#core/net/api.ts'
import { playCue } from '#core/sound/play-cue.ts'
import type { SportsTicket } from '#shared/casino/sports-records.ts'
import { useSportsBets } from './store.ts'

/** The first result has been seen. */
export function nextResult(): void {
  const [seen, ...r] = useSportsBets.getState().r
  if (!seen) return
  useSportsBets.setState({ r })
  // Should this fail, it is shown again at the next start.
  api.post('/bets/sports/seen', { ids: [seen.id] }).catch(() => {})
}

/** Gives those that were not yet waiting. */
function queue(bets: SportsTicket[]): SportsTicket[] {
  const { r } = useSportsBets.getState()
  const added = bets.filter(({ id }) => !r.some((waiting) => waiting.id === id))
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
  const answer = await api.get<{ bets: SportsTicket[] }>('/bets/sports/unseen').catch(() => null)
  if (answer) queue(answer.bets)
}
