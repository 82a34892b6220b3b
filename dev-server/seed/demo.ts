import { mulberry32 } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { findByName } from '../people/people.ts'
import type { StoredChannel } from '../servers/records.ts'

// For an area that sets up its share of the demo while the server starts.

export const demoUser = (app: App, username: string): string => findByName(app, username)!.id

/** With the same chance at every start. */
export function alike(app: App, work: () => void): void {
  const chance = app.random
  app.random = mulberry32(1)
  work()
  app.random = chance
}

/** As if it were that moment. */
export function backThen(app: App, at: number, work: () => void): void {
  const { clock } = app
  app.clock = { ...clock, now: () => at }
  work()
  app.clock = clock
}

export const demoChannel = (app: App, name: string): StoredChannel =>
  [...app.data.channels.values()].find((channel) => channel.name === name)!
