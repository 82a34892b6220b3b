type Listener = (channelIds: readonly string[]) => void
const listeners: Listener[] = []

/** Tells of channels that the user lost: deleted, hidden, or gone with their server. */
export const onChannelsGone = (listener: Listener): void => void listeners.push(listener)

export function tellChannelsGone(channelIds: readonly string[]): void {
  for (const listener of listeners) listener(channelIds)
}
