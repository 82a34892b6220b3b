import { accentFold } from '#shared/accents.ts'

/**
 * A test for names that hold what was typed, whatever its accents and capitals and whether or not it begins with the
 * sign of people or channels. Nothing typed fits every name.
 */
export function matcher(typed: string): (...texts: (string | null | undefined)[]) => boolean {
  const wanted = accentFold(typed.trim().replace(/^[@#](?=.)/, '')).split(/[\s-]+/)
  return (...texts) => {
    const held = accentFold(texts.join(' '))
    return wanted.every((word) => held.includes(word))
  }
}
