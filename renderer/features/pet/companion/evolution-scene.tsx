import { useEffect, useRef, useState } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import type { ActivePet } from '#shared/pet/records.ts'
import { formName } from '#shared/pet/species.ts'
import { react } from '../state/reactions.ts'
import { useCalmMode, usePet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import './moments.css'

interface Frame {
  phase: 'glow' | 'swap' | 'done'
  isNew: boolean
  flash: boolean
}

const FIRST: Frame = { phase: 'glow', isNew: false, flash: false }
const LAST: Frame = { phase: 'done', isNew: true, flash: false }

/** The figure blinks ever faster between its two stages. */
const FLIPS_AT = [1420, 1880, 2280, 2620, 2900, 3130, 3320, 3480, 3610, 3720, 3820, 3910]

const STEPS: [ms: number, change: Partial<Frame>][] = [
  [900, { phase: 'swap' }],
  ...FLIPS_AT.map((ms, flip): [number, Partial<Frame>] => [ms, { isNew: flip % 2 === 0 }]),
  [4110, { flash: true }],
  [4230, { phase: 'done', isNew: true }],
  [4430, { flash: false }],
]

function finish(): void {
  usePet.setState({ evolving: null })
  react('excited', 2500)
}

export function EvolutionScene({ pet, from, to }: { pet: ActivePet; from: number; to: number }) {
  const calm = useCalmMode()
  const [played, setPlayed] = useState(FIRST)
  useEffect(() => {
    const cancels = STEPS.map(([ms, change]) =>
      later(ms, () => setPlayed((frame) => ({ ...frame, ...change }))),
    )
    return () => cancels.forEach((cancel) => cancel())
  }, [])
  const { phase, isNew, flash } = calm ? LAST : played
  const isDone = phase === 'done'
  const foot = useRef<HTMLDivElement>(null)
  // A battle may have begun over it, whose keys these are.
  useEffect(() => {
    if (isDone && isOnTop(foot.current)) foot.current!.querySelector('button')!.focus()
  }, [isDone])
  return (
    <GameDialog
      mood="pet"
      calm={calm}
      label="Evolução"
      className="pet-moment evolution"
      onClose={() => isDone && finish()}
    >
      <Shout role="status">
        {isDone ? `${pet.name} evoluiu!` : `O que está acontecendo com ${pet.name}?`}
      </Shout>
      <div className="play-rays" data-phase={phase}>
        <PetFigure
          appearance={pet.appearance}
          accessories={pet.accessories}
          stage={isNew ? to : from}
          size={230}
          mood={isDone ? 'excited' : 'idle'}
          calm={calm || phase === 'swap'}
        />
      </div>
      <div ref={foot} className="pet-moment-foot">
        {isDone && (
          <>
            <p>
              Agora é <b>{formName(pet.appearance.species, to)}</b>
            </p>
            <GoButton onClick={finish}>Uau!</GoButton>
          </>
        )}
      </div>
      {isDone && !calm && <Sprinkles />}
      {flash && <div className="pet-flash" />}
    </GameDialog>
  )
}
