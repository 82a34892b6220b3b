import type { BattleUpdate } from '#shared/battle/records.ts'
import type { DuelEvent } from '#shared/pet/table-games/records.ts'
import type { RelationEvent, SocialEvent, Trade, VisitEnd } from '#shared/pet/social.ts'
import type { Events } from '#shared/protocol/events.ts'
import { type App, areaState } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { isHousePlayer } from '../../house/players.ts'
import { isBlocked, relationOf, shareServer } from '../../people/people.ts'
import { findActivePet } from '../pet.ts'
import type { StoredPet } from '../records.ts'

export const areNeighbours = (app: App, one: string, other: string): boolean =>
  one !== other &&
  !app.data.accounts.get(other)?.deleted &&
  !isBlocked(app, one, other) &&
  (relationOf(app, one, other) === 'friend' || shareServer(app, one, other))

/** The pet of somebody whom the asker may visit, trade with and challenge. */
export function neighbourPet(app: App, askerId: string, userId: string): StoredPet {
  const pet = areNeighbours(app, askerId, userId) && findActivePet(app, userId)
  if (!pet) throw new Failure(404, 'Não encontramos o mascote dessa pessoa')
  return pet
}

/** A house player as whom nobody is signed in. */
export const isPlayed = (app: App, userId: string): boolean =>
  isHousePlayer(app, userId) && !app.gateway.online(userId)

interface News {
  PET_VISIT_END: VisitEnd
  PET_SOCIAL: SocialEvent
  PET_RELATION: RelationEvent
  PET_TRADE: Trade
  PET_PVP: DuelEvent
  PET_BATTLE: Exclude<BattleUpdate, { kind?: undefined }>
}

/** What a played person `me` does on hearing an event that concerns them and `other`. */
export type Ears = { [Name in keyof News]?: (payload: News[Name], me: string, other: string) => void }

export const companyEars = areaState((): Ears => ({}))

/** Sends an event about two people to one of them, who hears it also while the server plays them. */
export function tell<Name extends keyof News>(
  app: App,
  to: string,
  other: string,
  event: Name,
  payload: News[Name],
): void {
  app.gateway.send(to, event, payload as Events[Name])
  if (isPlayed(app, to) && !isPlayed(app, other)) companyEars(app)[event]?.(payload, to, other)
}
