import { PetFigure, type PetFigureProps } from '#art/pet/pet-figure.tsx'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import { useCalmMode } from '../state/store.ts'

interface PetRecordFigureProps extends Omit<PetFigureProps, 'appearance'> {
  /** One's own or anybody's. */
  pet: { appearance: PetAppearance; stage: number; accessories: readonly string[]; sleeping?: boolean }
}

export function PetRecordFigure({
  pet,
  mood = pet.sleeping ? 'sleep' : 'idle',
  ...rest
}: PetRecordFigureProps) {
  const { appearance, stage, accessories } = pet
  return <PetFigure {...{ appearance, stage, accessories, mood }} calm={useCalmMode()} {...rest} />
}
