import { wallTime } from '#core/graphics/frames.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import type { Pet, PetHome } from '#shared/pet/records.ts'
import { localTime } from './clock.ts'

type Time = string | number | null | undefined

const toMs = (time: Time) => (typeof time === 'string' ? localTime(time) : time)

export const isFuture = (time: Time, now = wallTime()): boolean => (toMs(time) ?? -Infinity) > now

/** Redraws when the building ends. */
export const useIsBuilding = (home: Pick<PetHome, 'buildingUntil'>): boolean =>
  useIsBefore(toMs(home.buildingUntil))

export interface CareState {
  away: boolean
  building: boolean
  asleep: boolean
  fainted: boolean
  /** What keeps it from eating, playing and going out, in a word; null when nothing does. */
  busy: 'Passeando' | 'Construindo' | 'Dormindo' | null
}

export function careState(pet: Pet, building = isFuture(pet.home.buildingUntil)): CareState {
  const away = Boolean(pet.expedition)
  const busy = away ? 'Passeando' : building ? 'Construindo' : pet.sleeping ? 'Dormindo' : null
  return { away, building, asleep: pet.sleeping, fainted: pet.fainted, busy }
}

export const useCareState = (pet: Pet): CareState => careState(pet, useIsBuilding(pet.home))
