import { memo } from 'react'
import type { Facing } from '#shared/world/walking.ts'
import { PetBackFigure, type PetBackFigureProps } from './back-figure.tsx'
import { PetFigure } from './pet-figure.tsx'
import './walker-pet.css'

interface WalkerPetProps extends PetBackFigureProps, Facing {
  sleeping: boolean
  moving: boolean
}

/**
 * A pet that walks: from behind while it goes away from the viewer, else from the front. Its steps are the
 * style sheet's, and it redraws only when a property changes: place it by its parent's `transform`.
 */
export const WalkerPet = memo(function WalkerPet({ sleeping, moving, left, up, ...pet }: WalkerPetProps) {
  if (!up || sleeping)
    return <PetFigure {...pet} mood={sleeping ? 'sleep' : 'idle'} pose={moving ? 'walk' : null} flip={left} />
  return (
    <div
      className={moving && !pet.calm ? 'wld-back is-walking' : 'wld-back'}
      style={{ width: pet.size, height: pet.size }}
    >
      <PetBackFigure {...pet} />
    </div>
  )
})
