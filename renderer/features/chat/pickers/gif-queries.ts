import { recentList } from '#core/state/recent-list.ts'

const GIF_SUGGESTIONS = ['risada', 'ok', 'tchau', 'parabéns', 'chorando', 'dançando', 'susto', 'facepalm']
const SUGGESTIONS_MAX = 8

const recent = recentList('kiv.gif.recent', 6)
export const { read: recentGifQueries, forget: forgetGifQueries } = recent

export function rememberGifQuery(query: string): void {
  const plain = query.trim().toLowerCase()
  if (plain) recent.remember(plain)
}

/** What was searched last, filled up with what people often look for. */
export const suggestedGifQueries = (): string[] =>
  [...new Set([...recentGifQueries(), ...GIF_SUGGESTIONS])].slice(0, SUGGESTIONS_MAX)
