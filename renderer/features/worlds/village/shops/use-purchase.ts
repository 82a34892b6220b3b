import { useEffect, useState } from 'react'
import { showToast } from '#core/ui/store.ts'
import { useCalmMode } from '#features/pet/index.ts'
import type { FarmSaleRequest } from '#shared/protocol/requests/farm.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import { playNoticeSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'

const FLASH_MS = 900

/** The row that last got something. */
function useFlash() {
  const calm = useCalmMode()
  const [flash, setFlash] = useState<{ id: string } | null>(null)
  useEffect(() => {
    if (!flash) return
    const timer = setTimeout(() => setFlash(null), FLASH_MS)
    return () => clearTimeout(timer)
  }, [flash])
  return { flash: calm ? null : flash?.id, mark: (id: string) => setFlash({ id }) }
}

/** For rows of which only one buys at a time. */
export function usePurchase() {
  const { busy, act, submit } = useFarmAct()
  const { flash, mark } = useFlash()
  /** Says `text` and marks the row `id` once the request was granted. */
  async function buy(id: string, request: () => Promise<boolean>, text: string): Promise<boolean> {
    const isBought = await act(request, { text })
    if (isBought) mark(id)
    return isBought
  }
  return { busy, flash, buy, submit }
}

export type Purchase = ReturnType<typeof usePurchase>

export interface SectionProps {
  s: FarmState
  shop: Purchase
}

export function shopSuccess(text: string): void {
  playNoticeSound()
  showToast(text, 'success')
}

/** Sells slots of the bag: goods, or as `scrap` materials. */
export async function sellItems(slots: FarmSaleRequest['items'], scrap = false): Promise<void> {
  const answer = await (scrap ? farm.sellScrap(slots) : farm.sell(slots))
  if (answer) shopSuccess(`+${formatEspigas(answer.paid)} Espigas`)
}
