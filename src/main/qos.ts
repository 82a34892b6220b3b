import { appProcesses } from './processes.ts'
import { power, type Power } from './win32.ts'

/** Keeps the program's processes out of the system's efficiency mode during a call. */
export function createCallQos(system: () => Power | null, processes: () => number[]) {
  const touched = new Set<number>()
  let timer: NodeJS.Timeout | undefined
  const apply = () => {
    for (const pid of processes()) if (system()?.keepAwake(pid, true)) touched.add(pid)
  }
  return (on: boolean): void => {
    if (on) {
      if (timer || !system()) return
      apply()
      timer = setInterval(apply, 5000) // new processes come during the call
      timer.unref()
      return
    }
    clearInterval(timer)
    timer = undefined
    for (const pid of touched) system()?.keepAwake(pid, false)
    touched.clear()
  }
}
export const setInCallQos = createCallQos(power, appProcesses)
