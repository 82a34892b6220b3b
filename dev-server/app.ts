import type { Clock } from './clock.ts'
import type { Data } from './data.ts'
import type { Gateway } from './gateway.ts'
import type { Media } from './media.ts'
import type { Routes } from './routes.ts'
import type { Troubles } from './troubles.ts'

/** What every area of the server works with. */
export interface App {
  data: Data
  /** Where this server is reached, such as `http://127.0.0.1:4000`. */
  url: string
  clock: Clock
  routes: Routes
  gateway: Gateway
  troubles: Troubles
  media?: Media
  /** Tokens that must not come back to life. */
  endedTokens: Set<string>
  /** Called with a person whose last connection has closed. */
  onOffline: ((userId: string) => void)[]
  /** Called with a person who has left a call, and the call's channel. */
  onLeftCall: ((userId: string, channelId: string) => void)[]
}

/** An area registers its calls, and may keep state of its own. */
export type Area = (app: App) => void
