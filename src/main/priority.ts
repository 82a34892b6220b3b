import { constants, setPriority } from 'node:os'
import { appProcesses } from './processes.ts'

let raised: number[] = []

/** A game that keeps the processor busy would leave too little of it to the screen share. */
export function setSharingPriority(on: boolean): void {
  const { PRIORITY_ABOVE_NORMAL, PRIORITY_NORMAL } = constants.priority
  if (process.platform !== 'win32') return
  for (const pid of raised) change(pid, PRIORITY_NORMAL)
  raised = on ? appProcesses() : []
  for (const pid of raised) change(pid, PRIORITY_ABOVE_NORMAL)
}

function change(pid: number, priority: number): void {
  try {
    setPriority(pid, priority)
  } catch {
    // The process has ended, or the system refuses; the share goes on as it can.
  }
}
