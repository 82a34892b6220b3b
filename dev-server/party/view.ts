import type { ActivityView } from '#shared/call-games/activities.ts'
import type { PartyLook, PartyPause, PartyView } from '#shared/party/views.ts'
import { areaState } from '../core/app.ts'
import { screenEndsAt } from './frame.ts'
import type { PartyRoom, Pause } from './party.ts'

/** By person, the saved robot as the others see it. */
export const partyLooks = areaState(() => new Map<string, PartyLook>())

function pauseView({ askUntil, goAt, ...pause }: Pause, now: number): PartyPause {
  const left = (until?: number) => (until ? Math.max(0, until - now) : null)
  return { ...pause, ask: left(askUntil), go: left(goAt) }
}

export function partyView(room: PartyRoom, readerId: string): Omit<PartyView, keyof ActivityView> {
  const { app, hostId, state: party } = room
  const { phase, game, idx, players, ready, cast, roster, away, wait, config, last, lag, match, pause } =
    party
  const looks = [...partyLooks(app)].filter(([userId]) => players.some(({ id }) => id === userId))
  return {
    ...{ phase, game, idx, hostId, players, ready, cast, roster, away, wait, config, last, lag },
    total: config.count,
    looks: Object.fromEntries(looks),
    endsAt: match ? match.endsAt : screenEndsAt(party),
    rnd: match && { n: match.round, of: match.rounds, wins: match.wins, extra: match.extra },
    pause: pause && pauseView(pause, app.clock.now()),
    ...match?.viewFor(readerId),
  }
}
