import { useEffect } from 'react'
import { CountBadge } from '#core/ui/controls/count-badge.tsx'
import { loadTrades } from './actions.ts'
import { useOpenTrades } from './open-trades.ts'

/** How many trades wait for the user. It appears with the panel, and so asks for them at each opening. */
export function TradeBadge() {
  const { length } = useOpenTrades().mine
  useEffect(() => void loadTrades(), [])
  return length > 0 && <CountBadge count={length} />
}
