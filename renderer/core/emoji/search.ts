import { accentFold } from '#shared/accents.ts'
import { EMOJI_CATEGORIES } from './catalogue.ts'

/** Emojis whose keywords hold what was typed, each once, in the catalogue's order. */
export function searchEmoji(query: string): string[] {
  const wanted = accentFold(query.trim())
  if (!wanted) return []
  const found = EMOJI_CATEGORIES.flatMap(({ items }) => items).filter(({ keywords }) =>
    keywords.includes(wanted),
  )
  return [...new Set(found.map(({ emoji }) => emoji))]
}
