import { useEffect } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import type { AuctionPrice } from '#shared/casino/auction.ts'
import { emptyOnSignOut } from '../state/timers.ts'

const FRESH_MS = 60_000

type Prices = Record<string, AuctionPrice | undefined>

const useCache = createStore(() => ({ at: -Infinity, prices: {} as Prices }))
emptyOnSignOut(useCache)

async function refresh(): Promise<void> {
  if (wallTime() - useCache.getState().at < FRESH_MS) return
  const reply = await api.get('/bank/auction/prices').catch(() => null)
  if (reply) useCache.setState({ at: wallTime(), prices: reply.prices })
}

/** By `catalogKey`. Where they can't be had, the last ones stay. */
export function useAuctionPrices(): Prices {
  useEffect(() => void refresh(), [])
  return useCache(({ prices }) => prices)
}
