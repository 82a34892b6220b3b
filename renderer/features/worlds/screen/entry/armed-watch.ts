import { isLedHere } from '#features/pet/world/index.ts'

export interface ArmedWatch {
  reached: (distance: number) => boolean
  /** For somebody who asked to go there from close by. */
  arm: () => void
}

/**
 * Tells when somebody reaches a place: they count only after they have been beyond `arms`, for who arrives through a
 * door stands in it.
 */
export function armedWatch(arms: number, fires: number): ArmedWatch {
  let isArmed = false
  return {
    reached(distance) {
      if (distance > arms) isArmed = true
      if (!isArmed || distance > fires || !isLedHere()) return false
      isArmed = false
      return true
    },
    arm: () => void (isArmed = true),
  }
}
