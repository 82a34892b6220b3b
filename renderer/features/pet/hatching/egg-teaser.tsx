/*
 * Draws a button that opens the hatching scene by setting scene in the pet store. Before hatching
 * it shows the egg as cracked as its taps make it, afterwards the pet itself, each with its own
 * speech bubble.
 */
import { EggArt } from '#art/egg.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import type { Pet } from '#shared/pet/records.ts'
import { usePet } from '../state/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import './egg-teaser.css'

const SOMETHING_INSIDE = 'Tem alguma coisa aqui dentro…'

export function EggTeaser({ pet, size }: { pet: Pet; size: number }) {
  // Checked together with the phase below: a hatched pet without an appearance is still drawn as
  // an egg.
  const { appearance } = pet
  const isHatched = pet.phase === 'hatched'
  return (
    <button
      type="button"
      className="egg-teaser"
      title={SOMETHING_INSIDE}
      onClick={() => usePet.setState({ scene: true })}
    >
      <SpeechBubble>{isHatched ? 'Alguém quer te conhecer!' : SOMETHING_INSIDE}</SpeechBubble>
      {isHatched && appearance ? (
        <PetRecordFigure pet={{ ...pet, appearance }} size={size} mood="happy" />
      ) : (
        <EggArt egg={pet.egg} taps={pet.taps} required={pet.tapsRequired} size={0.85 * size} />
      )}
    </button>
  )
}
