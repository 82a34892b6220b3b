import { useEntities } from '#core/entities/store.ts'
import { createStore } from '#core/state/store.ts'
import { clipTime, fileSlug } from '#core/text/file-names.ts'
import { displayName } from '#core/text/names.ts'

/** A clip that somebody sent to the call. */
export interface ClipOffer {
  clipId: string
  userId: string
  blob: Blob
  size: number
  /** 0 when the sender didn't tell. */
  seconds: number
}

const MAX_OFFERS = 3

export const useClipOffers = createStore<{ offers: ClipOffer[] }>(() => ({ offers: [] }))

export const addClipOffer = (offer: ClipOffer): void =>
  useClipOffers.setState(({ offers }) => ({ offers: [...offers, offer].slice(-MAX_OFFERS) }))

export const removeClipOffer = (clipId: string): void =>
  useClipOffers.setState(({ offers }) => ({ offers: offers.filter((offer) => offer.clipId !== clipId) }))

/** The next account must not find them. */
export const clearClipOffers = (): void => useClipOffers.setState({ offers: [] })

/** The name under which a clip of that user is saved. */
export function clipFileName(userId: string): string {
  const slug = fileSlug(displayName(useEntities.getState().users[userId]))
  return `clipe-de-${/[a-z0-9]/i.test(slug) ? slug : 'amigo'}-${clipTime(new Date())}.mp4`
}
