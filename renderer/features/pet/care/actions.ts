import type { IconName } from '#core/ui/controls/icon.tsx'
import type { CareAction, Pet } from '#shared/pet/records.ts'
import type { CareState } from '../state/care-state.ts'
import { act } from '../state/requests.ts'

export interface CareButton {
  action: CareAction
  icon: IconName
  label: string
  tone: string
  /** The need that it serves, and how well that is met. */
  need: string
  value: number
  /** What keeps it from being used, cooldowns aside. */
  blocked: CareState['busy']
}

/** The three ways to care, for the dock and the care tab. Petting works asleep and while building. */
export function careButtons(pet: Pet, { away, building, busy }: CareState): CareButton[] {
  const bed = pet.sleeping
    ? ({ action: 'wake', icon: 'sun', label: 'Acordar' } as const)
    : ({ action: 'sleep', icon: 'moon', label: 'Dormir' } as const)
  return [
    {
      action: 'pet',
      icon: 'heart',
      label: 'Carinho',
      tone: '#f472b6',
      need: 'Felicidade',
      value: pet.happiness,
      blocked: away ? busy : null,
    },
    {
      action: 'feed',
      icon: 'food',
      label: 'Alimentar',
      tone: '#fb923c',
      need: 'Alimentação',
      value: 100 - pet.hunger,
      blocked: busy,
    },
    { ...bed, tone: '#818cf8', need: 'Energia', value: pet.energy, blocked: away || building ? busy : null },
  ]
}

/** For a press on one of them. Strokes don't wait for each other's answers. */
export const startCare = (action: CareAction, openFood: () => void) => (): unknown => {
  if (action === 'feed') return openFood()
  const done = act(action)
  if (action !== 'pet') return done
}
