import { usePetLook } from '#core/people/pet-look.ts'
import type { PlaceProps } from '#core/ui/places.tsx'
import { PetRecordFigure } from '../widgets/figures.tsx'
import './call-pet-figure.css'

/** Somebody's pet in place of their avatar. */
export function CallPetFigure({ userId, size, speaking, fallback }: PlaceProps['callFigure']) {
  const look = usePetLook(userId)
  if (!look) return fallback
  return (
    <span title={look.name} className="call-pet-figure">
      <PetRecordFigure pet={look} size={size} talking={speaking} />
    </span>
  )
}
