/*
 * Asks for the pet's name in a dialog whose onClose does nothing, so it can't be dismissed
 * unanswered. The text is cleaned and checked here, then sent through useSubmit, which also holds
 * the busy flag and the error shown under the input. Once the name is accepted, the input gives
 * way to thanks; removing the dialog is up to its parent.
 */
import { useId, useState } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { cleanPetName, PET_NAME_MAX, petNameError } from '#shared/pet/name.ts'
import type { Pet } from '#shared/pet/records.ts'
import { PET_PHRASES } from '../state/phrases.ts'
import { react } from '../state/reactions.ts'
import { sendForPet } from '../state/requests.ts'
import { useCalmMode } from '../state/store.ts'
import './hatching.css'

const ASKS =
  'Oi! Eu sou seu novo amigo aqui no Bramblo. Ainda não temos um nome um para o outro. Como você quer me chamar?'
const THANKS_MS = 2600

export function PetNamingDialog({ pet: { appearance } }: { pet: Pet }) {
  const calm = useCalmMode()
  const [typed, setTyped] = useState('')
  // Also the key of the speech bubble, so acceptance mounts a new bubble instead of changing the
  // text in the old one.
  const [isAccepted, setAccepted] = useState(false)
  const { busy, submit, error, setError } = useSubmit()
  // Ties the error text to the input for screen readers, with an id that is unique on the page.
  const errorId = useId()

  function send(): void {
    // Cleaning comes before the check, so what is checked is exactly what is sent: "  ねこ   2 "
    // becomes "ねこ 2", while spaces alone are refused without a request.
    const name = cleanPetName(typed)
    const refusal = petNameError(name)
    if (refusal) return setError(refusal)
    void submit(async () => {
      await sendForPet('put', '/pets/@me/name', { name }, () => {
        setAccepted(true)
        return THANKS_MS
      })
      // Reached only when sendForPet succeeds; a rejection skips it and goes to useSubmit.
      react('excited', 2000)
    })
  }

  return (
    <GameDialog
      mood="pet"
      calm={calm}
      size="sm"
      label="Nome do mascote"
      className="pet-naming"
      onClose={() => {}}
      onSubmit={send}
    >
      <SpeechBubble key={String(isAccepted)} role="status">
        {isAccepted ? PET_PHRASES.named[0] : ASKS}
      </SpeechBubble>
      <div className="play-rays">
        {appearance && (
          <PetFigure
            appearance={appearance}
            stage={0}
            size={120}
            mood={isAccepted ? 'excited' : 'happy'}
            calm={calm}
          />
        )}
      </div>
      {!isAccepted && (
        <>
          <input
            className="input"
            autoFocus
            maxLength={PET_NAME_MAX}
            placeholder="Nome do mascote"
            aria-label="Nome do mascote"
            aria-invalid={error !== null}
            aria-describedby={errorId}
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          {error && (
            <p id={errorId} className="error" role="alert">
              {error}
            </p>
          )}
          <GoButton type="submit" busy={busy}>
            Escolher nome
          </GoButton>
        </>
      )}
    </GameDialog>
  )
}
