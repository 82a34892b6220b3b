import { useEntities } from '#core/entities/store.ts'

/** How many people wait for the user's answer. */
export const useFriendRequests = (): number =>
  useEntities((s) => Object.values(s.relationships).filter(({ type }) => type === 'incoming').length)
