import { useTimed } from '#core/ui/play/time.ts'
import { isTradeOpen, type Trade, tradeAwaitsMe } from '#shared/pet/social.ts'
import { deadlineNow } from '../state/clock.ts'
import { useMyId, usePetSocial } from '../visits/store.ts'

const CHECK_MS = 1000

/** The open trades by whose move it is. Redraws when one runs out. */
export function useOpenTrades(): { mine: Trade[]; theirs: Trade[] } {
  const me = useMyId()
  const trades = usePetSocial(({ trades }) => trades)
  const openAt = (now: number) => trades.filter((trade) => isTradeOpen(trade, now))
  const now = deadlineNow()
  const open = openAt(now)
  // None may seem open yet where this computer's clock is ahead and the server hasn't told its time.
  useTimed(() => openAt(deadlineNow()).length, trades.length ? CHECK_MS : null)
  const mine = open.filter((trade) => tradeAwaitsMe(trade, me, now))
  return { mine, theirs: open.filter((trade) => !mine.includes(trade)) }
}
