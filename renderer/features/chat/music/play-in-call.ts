import { createStore } from '#core/state/store.ts'

type QueueMusic = (input: string) => Promise<boolean>

/** The music of calls is a later room: it puts its queue in here. */
export const usePlayInCall = createStore<{ queue: QueueMusic | null }>(() => ({ queue: null }))

/** Lets songs of the chat be added to the user's call; the function reports its result itself. */
export const offerPlayInCall = (queue: QueueMusic): void => usePlayInCall.setState({ queue })
