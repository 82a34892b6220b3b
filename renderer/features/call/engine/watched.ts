import { myId } from '#core/session/store.ts'

/** Whose screens the user watches, in the order in which they began. */
export const watched = new Set<string>()

/** The one that the others are told of: the latest that isn't the user's own. */
export function watchTarget(): string | null {
  const me = myId()
  return [...watched].findLast((userId) => userId !== me) ?? null
}
