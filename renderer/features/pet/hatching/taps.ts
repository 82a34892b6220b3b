/*
 * Counts egg taps locally and sends the running total after a pause, one request at a time. The
 * count is module state, so resetEggTaps should run before a new scene starts tapping.
 */
import { api } from '#core/net/api.ts'
import { expectPet, usePet } from '../state/store.ts'
import { oneTimer } from '../state/timers.ts'

const QUIET_MS = 300
const RETRY_MS = 250

const flushTimer = oneTimer()
let total = 0
let isSending = false

const flushIn = (ms: number) => flushTimer(ms, () => void flushEggTaps())

function hasUnsentTaps(): boolean {
  const { pet } = usePet.getState()
  return pet?.phase === 'egg' && total > pet.taps
}

export function resetEggTaps(): void {
  total = usePet.getState().pet?.taps ?? 0
}

/** Counts a tap, to be sent with those that follow. Gives the count to show. */
export function tapEgg(): number {
  const { pet } = usePet.getState()
  if (pet?.phase !== 'egg') return pet?.taps ?? 0
  total = Math.min(Math.max(total, pet.taps) + 1, pet.tapsRequired)
  flushIn(QUIET_MS)
  return total
}

export async function flushEggTaps(): Promise<void> {
  if (isSending) return flushIn(RETRY_MS)
  if (!hasUnsentTaps()) return
  isSending = true
  // Remembered because taps may arrive during the request. If total has grown by then, it is kept
  // and the rest is sent after RETRY_MS, as is a total whose request failed.
  const sent = total
  const put = expectPet()
  const pet = await api.post('/pets/@me/taps', { total: sent }).catch(() => null)
  isSending = false
  if (pet && put(pet) && total === sent) total = pet.taps
  if (hasUnsentTaps()) flushIn(RETRY_MS)
}
