import { accentFold } from '#shared/accents.ts'
import { EMOJI_CATEGORIES } from './catalogue.ts'

/** Emojis whose keywords hold what was typed, each once: whole words first, then words that begin so. */
export function searchEmoji(query: string): string[] {
  const wanted = accentFold(query.trim())
  if (!wanted) return []
  const farness = ({ keywords }: { keywords: string }) =>
    ` ${keywords} `.includes(` ${wanted} `) ? 0 : ` ${keywords}`.includes(` ${wanted}`) ? 1 : 2
  const found = EMOJI_CATEGORIES.flatMap(({ items }) => items).filter(({ keywords }) =>
    keywords.includes(wanted),
  )
  found.sort((a, b) => farness(a) - farness(b))
  return [...new Set(found.map(({ emoji }) => emoji))]
}
