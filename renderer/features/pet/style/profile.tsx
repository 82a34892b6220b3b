import { type FormEvent, useState } from 'react'
import { BusyButton, TextInput, Toggle } from '#core/ui/controls/controls.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { showToast } from '#core/ui/store.ts'
import { cleanPetName, PET_NAME_MAX, petNameError } from '#shared/pet/name.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { petRequest } from '../state/requests.ts'
import { setPrefs, usePet } from '../state/store.ts'

export function Profile({ pet }: { pet: ActivePet }) {
  const { chatter, calm } = usePet(({ prefs }) => prefs)
  return (
    <>
      <NameCard pet={pet} />
      <Panel title="Comportamento">
        <Toggle
          label="Falas espontâneas"
          description="O mascote comenta algo de vez em quando."
          checked={chatter}
          onChange={(on) => setPrefs({ chatter: on })}
        />
        <Toggle
          label="Reduzir animações"
          description="Deixa o mascote e as cenas mais paradinhos."
          checked={calm}
          onChange={(on) => setPrefs({ calm: on })}
        />
      </Panel>
    </>
  )
}

function NameCard({ pet: { name, canRename } }: { pet: ActivePet }) {
  const [typed, setTyped] = useState(name)
  const [step, setStep] = useState<'typing' | 'asking' | 'sending'>('typing')
  const wanted = cleanPetName(typed)
  const error = canRename && wanted ? petNameError(wanted) : null
  const canSend = canRename && step !== 'sending' && Boolean(wanted) && wanted !== name && !error
  const isAsking = canRename && step !== 'typing'

  function ask(event: FormEvent): void {
    event.preventDefault()
    if (canSend) setStep('asking')
  }

  async function rename(): Promise<void> {
    setStep('sending')
    if (await petRequest('put', '/pets/@me/name', { name: wanted })) showToast('Nome atualizado', 'success')
    setStep('typing')
  }

  return (
    <Panel title="Nome" className="pet-rename">
      <form onSubmit={ask}>
        <TextInput
          aria-label="Nome do mascote"
          maxLength={PET_NAME_MAX}
          value={canRename ? typed : name}
          invalid={error !== null}
          disabled={!canRename}
          readOnly={step === 'sending'}
          onChange={(event) => {
            setTyped(event.currentTarget.value)
            setStep('typing')
          }}
        />
        <button type="submit" className={isAsking ? 'btn secondary' : 'btn'} disabled={!canSend}>
          Trocar nome
        </button>
      </form>
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
      {isAsking ? (
        <div className="pet-rename-question" role="alert" aria-label="Confirmar nome">
          <p>
            O nome só pode ser trocado <b>uma vez</b>. Depois disso {name} vai se chamar <b>{wanted}</b> para
            sempre. Confirmar?
          </p>
          <BusyButton className="btn sm" onClick={rename}>
            Confirmar
          </BusyButton>
          <button
            type="button"
            className="btn ghost sm"
            disabled={step === 'sending'}
            onClick={() => setStep('typing')}
          >
            Cancelar
          </button>
        </div>
      ) : (
        <p className="style-hint">
          {canRename
            ? 'O nome só pode ser trocado uma vez.'
            : 'O nome já foi trocado uma vez e agora é para sempre.'}
        </p>
      )}
    </Panel>
  )
}
