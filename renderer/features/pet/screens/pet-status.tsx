import { Tag } from '#core/ui/play/facts.tsx'
import type { ActivePet } from '#shared/pet/records.ts'
import { formName, speciesById } from '#shared/pet/species.ts'
import { RoomCameraControls } from '../room/camera-controls.tsx'
import { OwnStoreysBar } from '../room/storeys.tsx'
import { PetXpBar } from '../widgets/bars.tsx'
import { PetNeeds } from './pet-needs.tsx'

function stateTag({ expedition, fainted, sleeping }: ActivePet) {
  if (expedition) return { icon: 'paw', tone: 'var(--toy-green)', children: 'Passeando' } as const
  if (fainted) return { icon: 'heart', tone: 'var(--toy-red)', children: 'Desmaiado' } as const
  return sleeping && ({ icon: 'moon', tone: 'var(--toy-blue)', children: 'Dormindo' } as const)
}

export function PetStatus({ pet }: { pet: ActivePet }) {
  const { species } = pet.appearance
  const state = stateTag(pet)
  return (
    <section className="pet-status" aria-label={`Estado de ${pet.name}`}>
      <header className="play-title">
        <b>{pet.name}</b>
        <small>{[...new Set([formName(species, pet.stage), speciesById(species).name])].join(' · ')}</small>
        {state && <Tag {...state} />}
      </header>
      <div className="pet-status-room">
        <OwnStoreysBar pet={pet} />
        <RoomCameraControls home={pet.home} />
      </div>
      <PetXpBar pet={pet} />
      <PetNeeds pet={pet} />
    </section>
  )
}
