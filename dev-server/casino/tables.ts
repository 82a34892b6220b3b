import type { Events } from '#shared/protocol/events.ts'
// One alarm moves all tables on, and only while somebody watches them or has chips there.
import { areaState, type App } from '../core/app.ts'
import { isHousePlayer } from '../house/players.ts'
import { TICK_MS, WATCH_MS } from './numbers.ts'

/** All that the rules of a game may know of time and chance. */
export interface Moment {
  now: number
  /** In [0, 1). */
  random: () => number
}

export interface Table {
  /** The event that carries its view. */
  event: keyof Events
  /** What `reader` sees. */
  view: (reader: string) => unknown
  /** Who has chips or a seat there. */
  players: () => Iterable<string>
  /** Moves it on. True when there is something new to see. */
  tick: (moment: Moment) => boolean
  /** Somebody comes after it stood still: a new round is better than an old one's end. */
  wake?: (moment: Moment) => void
  /** House players think about their next move. Runs while a person watches. */
  company?: (moment: Moment) => void
}

interface Watched {
  /** The lobby has none: it only passes events on. */
  table?: Table
  /** Until when, by person. */
  watchers: Map<string, number>
  isAwake: boolean
}

const frames = areaState(() => ({ tables: new Map<string, Watched>(), isTicking: false }))

function find(app: App, id: string): Watched {
  const { tables } = frames(app)
  let watched = tables.get(id)
  if (!watched) tables.set(id, (watched = { watchers: new Map(), isAwake: false }))
  return watched
}

const moment = (app: App): Moment => ({ now: app.clock.now(), random: app.random })

/** `id` is any name that no other table has, such as "roulette:neon". */
export function addTable(app: App, id: string, table: Table): void {
  find(app, id).table = table
}

/** Those who look at it now, without house players. */
const watchersOf = (app: App, id: string): string[] =>
  [...find(app, id).watchers].filter(([, until]) => until > app.clock.now()).map(([userId]) => userId)

const audienceOf = (app: App, id: string): Set<string> =>
  new Set([...watchersOf(app, id), ...(find(app, id).table?.players() ?? [])])

/** Call it whenever somebody fetches the table, and when chips come to lie on it. */
export function watch(app: App, id: string, userId: string): void {
  const watched = find(app, id)
  if (!isHousePlayer(app, userId)) watched.watchers.set(userId, app.clock.now() + WATCH_MS)
  if (!watched.isAwake) watched.table?.wake?.(moment(app))
  watched.isAwake = true
  wind(app)
}

/** Shows the table as it is now, or another event, to all who watch it or play there. */
export function tell<Name extends keyof Events>(
  app: App,
  id: string,
  event?: Name,
  payload?: Events[Name],
): void {
  const { table } = find(app, id)
  if (event && payload) app.gateway.send(audienceOf(app, id), event, payload)
  else if (table) app.gateway.send(audienceOf(app, id), table.event, table.view as (reader: string) => never)
}

function wind(app: App): void {
  const frame = frames(app)
  if (frame.isTicking) return
  frame.isTicking = true
  app.clock.after(TICK_MS, () => {
    frame.isTicking = false
    for (const [id, watched] of frame.tables) if (watched.isAwake) tickOne(app, id, watched)
    if ([...frame.tables.values()].some(({ isAwake }) => isAwake)) wind(app)
  })
}

function tickOne(app: App, id: string, watched: Watched): void {
  const { table } = watched
  if (table?.tick(moment(app))) tell(app, id)
  if (watchersOf(app, id).length) table?.company?.(moment(app))
  watched.isAwake = Boolean(table) && audienceOf(app, id).size > 0
}
