import { useEffect, useEffectEvent, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { Pet } from '#shared/pet/records.ts'
import type { MarketOffer } from '#shared/pet/shop.ts'
import { petRequest } from '../../state/requests.ts'
import { later } from '../../state/timers.ts'
import { cheerFor } from '../goods.ts'

interface Purchase {
  pet: Pet
  offers: MarketOffer[]
  bought?: MarketOffer
}

/** Until a second into the next day of this computer. */
export const msUntilMarketRefresh = (now = wallTime()): number => new Date(now).setHours(24, 0, 1, 0) - now

/** The merchant's goods while his scene shows. `onCrisis` is told when they come at a crisis' prices. */
export function useMarketOffers(onCrisis: () => void) {
  const [stall, setStall] = useState({ offers: [] as MarketOffer[], crisis: false })
  const [load, setLoad] = useState(1)
  const [settled, setSettled] = useState(0)
  const [busySlot, setBusySlot] = useState<number | null>(null)
  const tellOfCrisis = useEffectEvent(onCrisis)
  const reload = () => setLoad((last) => last + 1)

  useEffect(() => {
    let isWanted = true
    api
      .get('/pets/@me/market')
      .then(
        ({ offers, crisis }) => {
          if (!isWanted) return
          setStall((held) => ({ offers, crisis: held.crisis || crisis }))
          if (crisis) tellOfCrisis()
        },
        (error: unknown) => isWanted && reportError(error),
      )
      .finally(() => isWanted && setSettled(load))
    const cancel = later(msUntilMarketRefresh(), reload)
    return () => {
      isWanted = false
      cancel()
    }
  }, [load])

  /** True when it was bought. */
  async function buy(slot: number): Promise<boolean> {
    if (busySlot !== null) return false
    setBusySlot(slot)
    const reply = await petRequest<Purchase>('post', '/pets/@me/market/buy', { slot })
    setBusySlot(null)
    if (reply) {
      setStall((held) => ({ ...held, offers: reply.offers }))
      cheerFor(reply.bought)
    } else {
      // It may be sold all the same: to somebody else, or to us with a lost answer.
      reload()
    }
    return reply !== null
  }

  return { ...stall, loading: settled !== load, busySlot, buy, reload }
}
