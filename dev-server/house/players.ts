// House players have no window: the server plays them, so that one person can try every game. They sit in
// "Varanda". The client can't tell them from people.
import { callers } from '../calls/voice-states.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import type { Session } from '../people/records.ts'

export const isHousePlayer = (app: App, userId: string): boolean =>
  app.data.accounts.get(userId)?.lively === true

export const housePlayersIn = (app: App, channelId: string): string[] =>
  callers(app, channelId).filter((userId) => isHousePlayer(app, userId))

export const realPeople = (app: App, userIds: Iterable<string>): string[] =>
  [...userIds].filter((userId) => !isHousePlayer(app, userId))

/**
 * A house player's request, through the handler that takes a person's. Gives its answer, or undefined when it
 * is refused: the game may have moved on while they thought.
 */
export function playAs(app: App, userId: string, method: string, path: string, body: object = {}): unknown {
  const route = app.routes.find(method, path)
  if (!route) throw new Error(`No route takes ${method} ${path}`)
  const me = app.data.accounts.get(userId)!
  try {
    const session = { userId } as Session
    return route.handler({ me, session, params: route.params, query: {}, body, files: [] })
  } catch (error) {
    if (error instanceof Failure) return undefined
    throw error
  }
}

/** Lets a house player think for a while before `move`. Returns the function that cancels. */
export const afterThinking = (app: App, move: () => void, fromMs = 1000, toMs = 5000): (() => void) =>
  app.clock.after(Math.round(fromMs + app.random() * (toMs - fromMs)), move)
