import { useContext } from 'react'
import { At } from '../../kit/index.ts'
import { PetFigure } from '../../pet/pet-figure.tsx'
import { DEFAULT_OWNER_PET, OwnerPetContext } from '../owner-pet.ts'

/** The pet whose room this is, sitting still in a square whose upper left corner is (x, y). */
export function OwnerPetFigure({
  x,
  y,
  size,
  filter,
}: {
  x: number
  y: number
  size: number
  filter?: string
}) {
  const { appearance, stage, accessories } = useContext(OwnerPetContext) ?? DEFAULT_OWNER_PET
  return (
    <At x={x} y={y} filter={filter}>
      <PetFigure
        appearance={appearance}
        stage={stage}
        accessories={accessories}
        size={size}
        mood="idle"
        calm
      />
    </At>
  )
}
