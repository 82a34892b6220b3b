import { createStore } from '../state/store.ts'

/** A report of the microphone's gate, about every 50 ms; all levels in dBFS. */
export interface GateLevel {
  /** Rises at once and falls slowly. */
  level: number
  threshold: number
  /** The gate lets the voice through. */
  open: boolean
  /** The estimated background noise. */
  floor: number
}

export const useMicLevel = createStore<{ level: GateLevel | null }>(() => ({ level: null }))
