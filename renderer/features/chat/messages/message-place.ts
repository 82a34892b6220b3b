import { createContext, use } from 'react'

/** Where the rows of a list stand, and before whose eyes. */
export interface MessagePlace {
  channelId: string
  /** Absent in a direct message. */
  serverId: string | undefined
  me: string | undefined
  /** What the user may do in the channel. */
  perms: bigint
  /** Rows that name the day are drawn again when it changes. */
  today: string
}

export const MessagePlaceContext = createContext<MessagePlace>({
  channelId: '',
  serverId: undefined,
  me: undefined,
  perms: 0n,
  today: '',
})
export const useMessagePlace = (): MessagePlace => use(MessagePlaceContext)
