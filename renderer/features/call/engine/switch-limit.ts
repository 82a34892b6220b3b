import { showToast } from '#core/ui/store.ts'

const MOST = 5
const WINDOW_MS = 30_000
const BLOCK_MS = 15_000

/** When the camera or the screen was switched on lately. */
let times: number[] = []
let blockedUntil = 0

/** Whether camera or screen may be switched on once more; each time sets off sounds and pictures at everybody's. */
export function allowToggle(): boolean {
  const now = performance.now()
  if (now < blockedUntil) {
    showToast(`Calma! Espere ${Math.ceil((blockedUntil - now) / 1000)} s para ligar de novo.`)
    return false
  }
  times = times.filter((time) => now - time < WINDOW_MS)
  if (times.length >= MOST) {
    blockedUntil = now + BLOCK_MS
    times = []
    showToast('Você ligou e desligou muitas vezes. Espere 15 s para ligar de novo.')
    return false
  }
  times.push(now)
  return true
}
