import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from './timers.ts'

/** `tap` knocks the microphone over and `lift` stands it up. Walks go to the right unless they say `-left`. */
export type CompanionAction =
  | 'none'
  | 'tap'
  | 'lift'
  | 'leave'
  | 'gone'
  | 'return'
  | 'leave-left'
  | 'return-left'

export const isWalking = (action: CompanionAction): boolean => /^(leave|return)/.test(action)

/** What the pet is doing in its room. */
export const usePetCompanion = createStore(() => ({
  inCall: false,
  muted: false,
  music: false,
  micDown: false,
  action: 'none' as CompanionAction,
  angry: false,
  silly: false,
  butterfly: false,
  /** The finished room is being unveiled. */
  revealing: false,
  /** It is setting out for a walk. */
  leaving: false,
}))
emptyOnSignOut(usePetCompanion)
