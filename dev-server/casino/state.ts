/*
 * Builds the casino snapshot by merging what each game has registered through addToState with the
 * person's chips and the feed. Fetching it also makes the person watch the lobby.
 */
import type { BetsState } from '#shared/casino/records.ts'
import { areaState, type App } from '../core/app.ts'
import { purseOf } from '../wallet/wallet.ts'
import { feed, LOBBY } from './feed.ts'
import { watch } from './tables.ts'

type Share = (userId: string) => Partial<BetsState>

const shares = areaState(() => ({ all: [] as Share[] }))

/** What a game has to say in the snapshot that the casino's pages fetch. */
export const addToState = (app: App, share: Share): void => void shares(app).all.push(share)

export default function state(app: App): void {
  app.routes.get('/bets/state', ({ me }) => {
    watch(app, LOBBY, me.id)
    const ours = { coins: purseOf(app, me.id)?.chips ?? 0, feed: feed(app).entries }
    // ours comes last, so no share can overwrite coins or feed.
    return Object.assign({}, ...shares(app).all.map((share) => share(me.id)), ours) as BetsState
  })
}
