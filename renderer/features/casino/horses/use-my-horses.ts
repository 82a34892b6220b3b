import { useSession } from '#core/session/store.ts'
import { parseHorseSpot } from '#shared/casino/horses.ts'
import type { HorsesRound, TablePlayer } from '#shared/casino/records.ts'

/** The runners that somebody has bet on; of an exacta the first. */
export const horsesOf = ({ bets }: TablePlayer): Set<number> =>
  new Set(bets.flatMap(({ spot }) => parseHorseSpot(spot)?.first ?? []))

export function useMyHorses({ players }: HorsesRound): Set<number> {
  const myId = useSession(({ user }) => user?.id)
  const me = players.find(({ userId }) => userId === myId)
  return me ? horsesOf(me) : new Set()
}
