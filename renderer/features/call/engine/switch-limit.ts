import { atMostWithin } from '#core/state/at-most-every.ts'
import { showToast } from '#core/ui/store.ts'

const BLOCK_MS = 15_000
const countAnew = () => atMostWithin(5, 30_000)

let oneMore = countAnew()
let blockedUntil = 0

/** Whether camera or screen may be switched on once more; each time sets off sounds and pictures at everybody's. */
export function allowToggle(): boolean {
  const now = performance.now()
  if (now < blockedUntil) {
    showToast(`Calma! Espere ${Math.ceil((blockedUntil - now) / 1000)} s para ligar de novo.`)
    return false
  }
  if (oneMore()) return true
  blockedUntil = now + BLOCK_MS
  oneMore = countAnew()
  showToast('Você ligou e desligou muitas vezes. Espere 15 s para ligar de novo.')
  return false
}
