/** A participant of a call is named by the user's id; a second connection that only shares the screen adds this. */
const COMPANION = '~tela'

/** The user whose screen this second connection shares; null for a person. */
export const screenOwnerId = (identity: string): string | null =>
  identity.endsWith(COMPANION) ? identity.slice(0, -COMPANION.length) : null
export const userIdOf = (identity: string): string => screenOwnerId(identity) ?? identity
export const companionOf = (userId: string): string => userId + COMPANION

/** The name of the second voice track, which carries the voice with its effect. */
export const FX = 'fx'

export const tileKey = (userId: string, source: 'camera' | 'screen'): string => `${userId}:${source}`

/** For whoever is put out of their call by themselves. */
export const ELSEWHERE_TEXT = 'Você entrou em uma chamada com outro aparelho'
