import { useRef, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { openModal } from '#core/ui/store.ts'
import { type ActivePet, isActive } from '#shared/pet/records.ts'
import { careButtons, startCare } from '../care/actions.ts'
import { usePettingGesture } from '../companion/petting.ts'
import { EggTeaser } from '../hatching/egg-teaser.tsx'
import { PetRoomView } from '../room/room-view.tsx'
import { useCareState } from '../state/care-state.ts'
import { react } from '../state/reactions.ts'
import { usePet } from '../state/store.ts'
import { MiniBar } from '../widgets/bars.tsx'
import { RestingBeside } from './resting-beside.tsx'
import './beside.css'

const FeedModal = lazily(async () => (await import('../care/feed-modal.tsx')).FeedModal)

const HOVER_PAUSE_MS = 20_000

export function PetDock() {
  const pet = usePet(({ pet }) => pet)
  if (!pet || pet.phase === 'naming') return null
  return (
    <section className="pet-dock" aria-label="Seu mascote">
      <RestingBeside>
        {isActive(pet) ? <DockedPet pet={pet} /> : <EggTeaser pet={pet} size={86} />}
      </RestingBeside>
    </section>
  )
}

function DockedPet({ pet }: { pet: ActivePet }) {
  const [isFeeding, setFeeding] = useState(false)
  const stopFeeding = () => setFeeding(false)
  const greetedAt = useRef(-Infinity)
  const buttons = careButtons(pet, useCareState(pet))

  function greet(): void {
    if (pet.sleeping || wallTime() - greetedAt.current < HOVER_PAUSE_MS) return
    greetedAt.current = wallTime()
    react('happy', 900)
  }

  return (
    <>
      <PetRoomView
        variant="dock"
        title={`Abrir ${pet.name} · nível ${pet.level}`}
        onPetClick={() => openModal({ kind: 'pet' })}
        onPetHover={greet}
        {...usePettingGesture()}
      />
      <div className="pet-dock-bar">
        <p>
          <b>{pet.name}</b> <small>nv. {pet.level}</small>
        </p>
        {buttons.map(({ action, icon, label, need, value, blocked }) => (
          <Piece
            key={need}
            title={action === 'pet' || action === 'feed' ? `${label} · ${need} ${value}%` : label}
            aria-label={label}
            disabled={blocked !== null}
            quick={action === 'pet'}
            onClick={startCare(action, () => setFeeding(true))}
          >
            <Icon name={icon} size={16} />
            <MiniBar value={value} label={need} />
          </Piece>
        ))}
      </div>
      {isFeeding && (
        <FailsAlone label="comida" onClose={stopFeeding}>
          <FeedModal pet={pet} onClose={stopFeeding} />
        </FailsAlone>
      )}
    </>
  )
}
