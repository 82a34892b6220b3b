import { accentFold } from '#shared/accents.ts'

/** A test for texts that hold what was typed, whatever its accents and capitals. Nothing typed fits every text. */
export function matcher(typed: string): (...texts: (string | null | undefined)[]) => boolean {
  const wanted = accentFold(typed.trim())
  return (...texts) => texts.some((text) => accentFold(text ?? '').includes(wanted))
}
