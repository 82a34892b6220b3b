import { wallTime } from '#core/graphics/frames.ts'
import { useSession } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut, useCrisis } from '#features/pet/index.ts'
import { answeredOffset, mergeWalkers, withNews } from '#features/pet/world/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import type { BankRoom } from '#shared/casino/bank.ts'
import type { Walker } from '#shared/world/room.ts'

interface Bank {
  /** Everybody in the hall, while the user is one of them. */
  room: BankRoom | null
  /** By how much the server's clock is ahead, smoothed. */
  offset: number
  auctionOpen: boolean
  /** Null until they were first loaded. */
  listings: AuctionListing[] | null
  /** The jeweller hasn't opened yet, so nothing on the screen sets it. */
  luxuryOpen: boolean
}

/** What happens to it stands in `actions.ts`. Whether there is a crisis is known to the whole pet: `useCrisis`. */
export const useBank = createStore<Bank>(() => ({
  room: null,
  offset: 0,
  auctionOpen: false,
  listings: null,
  luxuryOpen: false,
}))
emptyOnSignOut(useBank)

/** The server's time, for `walkerPosition`. */
export const bankTime = (): number => wallTime() + useBank.getState().offset

export function myBankWalker(): Walker | undefined {
  const { user } = useSession.getState()
  return useBank.getState().room?.walkers.find(({ userId }) => userId === user?.id)
}

/**
 * Takes a room of the server. `isMoving` while some of the user's moves are unanswered, `sentAt` for the answer to a
 * request of that moment. As in the worlds, answers and news overtake each other, and only answers tell of the clock.
 */
export function putBankRoom(fresh: BankRoom, isMoving: boolean, sentAt?: number): void {
  const { room: held, offset: old } = useBank.getState()
  const isOvertaken = held !== null && fresh.now < held.now
  if (isOvertaken && sentAt === undefined) return
  const room = isOvertaken ? withNews(fresh, held) : fresh
  const offset = sentAt === undefined ? old : answeredOffset(fresh.now, sentAt, held ? old : undefined)
  const walkers = mergeWalkers(room.walkers, held?.walkers, { time: wallTime() + offset, isMoving })
  useBank.setState({ room: { ...room, walkers }, offset })
  useCrisis.setState({ crisis: room.crisis === true })
}
