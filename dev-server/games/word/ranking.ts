import type { WordRankEntry } from '#shared/call-games/word-view.ts'
import { type App, areaState } from '../../core/app.ts'
import { demoChannel, demoUser } from '../../seed/demo.ts'

const rankings = areaState(() => new Map<string, Map<string, WordRankEntry>>())

/** One for each server, and one for each direct call. */
function tableOf(app: App, channelId: string): Map<string, WordRankEntry> {
  const place = app.data.channels.get(channelId)?.serverId ?? channelId
  if (!rankings(app).has(place)) rankings(app).set(place, new Map())
  return rankings(app).get(place)!
}

export const rankingOf = (app: App, channelId: string): WordRankEntry[] =>
  [...tableOf(app, channelId).values()].sort((a, b) => b.points - a.points)

interface Finished {
  app: App
  channelId: string
  state: { players: string[]; scores: Map<string, number> }
}

export function addToRanking({ app, channelId, state: { players, scores } }: Finished): void {
  const table = tableOf(app, channelId)
  const best = Math.max(...players.map((userId) => scores.get(userId) ?? 0))
  // Nobody found a word.
  if (!best) return
  for (const userId of players) {
    const score = scores.get(userId) ?? 0
    const { points = 0, wins = 0, games = 0 } = table.get(userId) ?? {}
    table.set(userId, {
      userId,
      points: points + score,
      wins: wins + Number(score === best),
      games: games + 1,
    })
  }
}

const DEMO_RANKING = [
  ['duda', 1412, 3, 5],
  ['bruno', 980, 1, 4],
  ['teodoro', 655, 1, 3],
  ['rafa_r', 310, 0, 2],
] as const

export function seedRanking(app: App): void {
  const table = tableOf(app, demoChannel(app, 'Varanda').id)
  for (const [username, points, wins, games] of DEMO_RANKING) {
    const userId = demoUser(app, username)
    table.set(userId, { userId, points, wins, games })
  }
}
