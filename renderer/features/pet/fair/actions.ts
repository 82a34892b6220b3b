import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { findStallType, type RestockResult, type RestockSessionInfo } from '#shared/pet/stalls.ts'
import { coinsText, react } from '../state/reactions.ts'
import { loadPet } from '../state/store.ts'
import { expectStalls, loadStalls, setBuyingSlot, useStalls } from './stalls-store.ts'

const nameOf = (stallType: string) => findStallType(stallType)?.name ?? stallType

function reportUnpaid(error: unknown): void {
  reportError(error)
  // Where only the answer was lost, the coins have changed hands all the same.
  void loadPet()
  void loadStalls({ quiet: true })
}

/** Gives whether there was anything to collect. */
async function collect(path: 'collect-all' | `${string}/collect`, from: string): Promise<boolean> {
  const show = expectStalls()
  try {
    const { collected, tax, taxPct, stalls } = await api.post(`/pets/@me/stalls/${path}`)
    if (!(collected > 0)) return false
    const taxNote = tax > 0 ? ` (${formatAmount(tax)} de imposto, ${taxPct}%)` : ''
    showToast(`Você recolheu +${coinsText(collected)} ${from}${taxNote}!`)
    show(stalls)
    void loadPet()
    return true
  } catch (error) {
    reportUnpaid(error)
    return false
  }
}

export async function collectStall(stallType: string): Promise<void> {
  if (await collect(`${stallType}/collect`, `da Barraca de ${nameOf(stallType)}`)) react('happy', 2000)
}

export async function collectAllStalls(): Promise<void> {
  if (await collect('collect-all', 'de todas as barracas da feira')) react('excited', 2500)
}

export async function buyStall(stallType: string): Promise<void> {
  const { buyingSlot: slotIndex } = useStalls.getState()
  if (slotIndex === null) return
  const show = expectStalls()
  try {
    show(await api.post('/pets/@me/stalls/buy', { stallType, slotIndex }))
    showToast(`Obras iniciadas! Barraca de ${nameOf(stallType)} pronta em 1 minuto!`)
    react('excited', 2500)
    setBuyingSlot(null)
    void loadPet()
  } catch (error) {
    reportUnpaid(error)
  }
}

export async function startRestock(stallType: string): Promise<RestockSessionInfo | null> {
  try {
    return await api.post('/pets/@me/stalls/minigame/start', { stallType })
  } catch (error) {
    reportError(error)
    return null
  }
}

export const completeRestock = (sessionId: string, score: number): Promise<RestockResult> =>
  api.post('/pets/@me/stalls/minigame/complete', { sessionId, score })
