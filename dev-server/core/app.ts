import type { Clock } from './clock.ts'
import type { Data } from './data.ts'
import type { Gateway } from './gateway.ts'
import type { Habits } from './habits.ts'
import type { Media } from '../calls/media.ts'
import type { Call, Routes } from './routes.ts'
import type { Troubles } from './troubles.ts'

/** What every area of the server works with. */
export interface App {
  data: Data
  /** Where this server is reached, such as `http://127.0.0.1:4000`. */
  url: string
  /** The time of games and worlds. */
  clock: Clock
  /** Their chance, in [0, 1). A test puts its own here. */
  random: () => number
  routes: Routes
  gateway: Gateway
  troubles: Troubles
  habits: Habits
  media?: Media
  /** Tokens that must not come back to life. */
  endedTokens: Set<string>
  /** Called after each request that was to change something: its answer tells only the window that asked. */
  onChange: ((call: Call, path: string) => void)[]
  /** Called with a person whose first connection has opened. */
  onOnline: ((userId: string) => void)[]
  /** Called with a person who has just been told the whole state. */
  onReady: ((userId: string) => void)[]
  /** Called with a person whose last connection has closed. */
  onOffline: ((userId: string) => void)[]
  /** Called with a person who hasn't come back in time: a line may fail for a moment, or a page be loaded again. */
  onGone: ((userId: string) => void)[]
  /** Called with a person who has left a call, and the call's channel. */
  onLeftCall: ((userId: string, channelId: string) => void)[]
}

/** An area registers its calls, and may keep state of its own. */
export type Area = (app: App) => void

export const together =
  (...parts: Area[]): Area =>
  (app) => {
    for (const part of parts) part(app)
  }

/** State that belongs to one area. Gives the function that finds a server's own, made on first use. */
export function areaState<State extends object>(make: (app: App) => State): (app: App) => State {
  const states = new WeakMap<App, State>()
  return (app) => {
    let state = states.get(app)
    if (!state) states.set(app, (state = make(app)))
    return state
  }
}
