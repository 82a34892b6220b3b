import { EMOJI_CATEGORIES } from './catalogue.ts'

const plain = (text: string) =>
  text
    .trim()
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036F]/g, '')

/** Emojis whose keywords hold what was typed, each once, in the catalogue's order. */
export function searchEmoji(query: string): string[] {
  const wanted = plain(query)
  if (!wanted) return []
  const found = EMOJI_CATEGORIES.flatMap(({ items }) => items).filter(([, keywords]) =>
    keywords.includes(wanted),
  )
  return [...new Set(found.map(([emoji]) => emoji))]
}
