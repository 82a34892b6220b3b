import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { openModal } from '#core/ui/store.ts'
import { type ActivePet, isActive } from '#shared/pet/records.ts'
import { formName } from '#shared/pet/species.ts'
import { EggTeaser } from '../hatching/egg-teaser.tsx'
import { usePet } from '../state/store.ts'
import type { PetTabId } from '../state/tabs.ts'
import { PetXpBar } from '../widgets/bars.tsx'
import { PetNeeds } from './pet-needs.tsx'
import { useOfferedTabs } from './offered-tabs.ts'
import { RestingBeside } from './resting-beside.tsx'
import { SceneStage } from './scene-stage.tsx'
import './beside.css'

const SHORTCUTS: PetTabId[] = ['care', 'games', 'bets', 'shop', 'visit', 'style']

export function PetHomeScreen() {
  const pet = usePet(({ pet }) => pet)
  if (!pet || pet.phase === 'naming') return null
  return (
    <section className="pet-home">
      <h2>Seu mascote</h2>
      <RestingBeside>
        {isActive(pet) ? (
          <AtHome pet={pet} />
        ) : (
          <>
            <EggTeaser pet={pet} size={130} />
            {pet.phase === 'egg' && (
              <p className="pet-home-hint">Clique no ovo para descobrir quem está aí dentro.</p>
            )}
          </>
        )}
      </RestingBeside>
    </section>
  )
}

function AtHome({ pet }: { pet: ActivePet }) {
  const offered = useOfferedTabs()
  return (
    <>
      <SceneStage pet={pet} variant="home" />
      <p className="pet-home-name">
        <b>{pet.name}</b>{' '}
        <small>
          {formName(pet.appearance.species, pet.stage)} · nível {pet.level}
        </small>
      </p>
      <PetXpBar pet={pet} />
      <PetNeeds pet={pet} />
      <div className="pet-home-buttons">
        {SHORTCUTS.flatMap((id) => offered.filter((tab) => tab.id === id)).map(({ id, icon, label }) => (
          <Piece key={id} onClick={() => openModal({ kind: 'pet', tab: id })}>
            <Icon name={icon} />
            {id === 'care' ? 'Interagir' : label}
          </Piece>
        ))}
      </div>
    </>
  )
}
