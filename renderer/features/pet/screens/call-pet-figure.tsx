import { usePetLook } from '#core/people/pet-look.ts'
import type { PlaceProps } from '#core/ui/places.tsx'
import { useActivePet } from '../state/store.ts'
import { useMyId } from '../visits/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import './call-pet-figure.css'

/** Somebody's pet in place of their avatar. */
export function CallPetFigure({ userId, size, speaking, fallback }: PlaceProps['callFigure']) {
  const own = useActivePet()
  const known = usePetLook(userId)
  const look = userId === useMyId() ? (own ?? known) : known
  if (!look) return fallback
  return (
    <span title={look.name} className="call-pet-figure">
      <PetRecordFigure pet={look} size={size} talking={speaking} />
    </span>
  )
}
