import type { MissionGoal } from '#shared/pet/letters/goals.ts'
import type { PetFriend } from '#shared/pet/social.ts'
import { areaState, type App } from '../core/app.ts'
import type { StoredPet } from './records.ts'

type Listener = (pet: StoredPet) => void

/** What the record needs of the topics that build on it. Each fills in its own while the server starts. */
interface PetHooks {
  unreadMail: (userId: string) => number
  sendLetter: (userId: string, templateId: string) => void
  countForMissions: (userId: string, goal: MissionGoal, amount: number, match?: string) => void
  /** Before the owner is sent their pet by `GET`: for what comes with time, such as letters. */
  onLoad: Listener[]
  /** The battle that it is in. */
  fightOf: (userId: string) => PetFriend['fight']
  /** It sets out for a walk. */
  onWalk: Listener[]
  /** Somebody looks at their friends' houses. */
  onHousesListed: (() => void)[]
  /** It has become an egg again. */
  onReset: Listener[]
  /** What a visitor sees of the pet or its room is no longer true. */
  onRoomChange: Listener[]
}

export const petHooks = areaState((): PetHooks => ({
  unreadMail: () => 0,
  sendLetter: () => {},
  countForMissions: () => {},
  fightOf: () => null,
  onWalk: [],
  onHousesListed: [],
  onLoad: [],
  onReset: [],
  onRoomChange: [],
}))

export function sendLetter(app: App, userId: string, templateId: string): void {
  petHooks(app).sendLetter(userId, templateId)
}

/** `match` is the person or the game, for the missions that name one. */
export function countForMissions(
  app: App,
  userId: string,
  goal: MissionGoal,
  amount = 1,
  match?: string,
): void {
  petHooks(app).countForMissions(userId, goal, amount, match)
}

export function roomChanged(app: App, pet: StoredPet): void {
  for (const listener of petHooks(app).onRoomChange) listener(pet)
}
