import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { showToast } from '#core/ui/store.ts'
import { useUnsaved } from '#core/ui/controls/use-draft.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { POLL_LIMITS } from '#shared/protocol/limits.ts'
import { createPoll } from '../actions.ts'
import { makeNonce } from '../delivery.ts'
import { useMessages } from '../store.ts'
import './poll-creator.css'

const { OPTIONS_MIN, OPTIONS_MAX, OPTION_MAX, QUESTION_MAX } = POLL_LIMITS

interface Option {
  /** Stays with the field when one above it is removed. */
  key: number
  text: string
}

export function PollCreator({ channelId }: { channelId: string }) {
  const close = useCloseDialog()
  const { busy, error, submit } = useSubmit()
  const [question, setQuestion] = useState('')
  const [options, setOptions] = useState<Option[]>(() =>
    Array.from({ length: OPTIONS_MIN }, (_, key) => ({ key, text: '' })),
  )
  const [multiple, setMultiple] = useState(false)
  const nextKey = useRef(OPTIONS_MIN)
  const [nonce] = useState(makeNonce)
  // Given up while it waits for its turn, it must not go out.
  useEffect(() => () => useMessages.getState().removePending(nonce), [nonce])

  const filled = options.map(({ text }) => text.trim()).filter(Boolean)
  useUnsaved(question !== '' || filled.length > 0)
  const isValid = question.trim() !== '' && filled.length >= OPTIONS_MIN
  const addOption = () => setOptions((old) => [...old, { key: nextKey.current++, text: '' }])

  const send = async () => {
    if (!isValid || !(await submit(() => createPoll(channelId, question.trim(), filled, multiple, nonce))))
      return
    if (!close()) showToast('A enquete já tinha sido enviada', 'success')
  }
  const enterAdds = (event: KeyboardEvent, at: number) => {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    if (at !== options.length - 1 || !options[at]!.text.trim() || options.length >= OPTIONS_MAX) return
    event.preventDefault()
    addOption()
  }
  return (
    <Modal
      size="sm"
      title="Criar enquete"
      onSubmit={() => void send()}
      footer={
        <>
          <button type="button" className="btn ghost" onClick={close}>
            Cancelar
          </button>
          <button type="submit" className="btn" disabled={!isValid || busy}>
            {busy ? 'Enviando…' : 'Enviar enquete'}
          </button>
        </>
      }
    >
      <Field label="Pergunta">
        <TextInput
          maxLength={QUESTION_MAX}
          placeholder="Ex.: Que horas a gente joga hoje?"
          value={question}
          onChange={(event) => setQuestion(event.currentTarget.value)}
        />
      </Field>
      <fieldset className="poll-options">
        <legend>Opções</legend>
        {options.map(({ key, text }, at) => (
          <div key={key}>
            <TextInput
              maxLength={OPTION_MAX}
              placeholder={`Opção ${at + 1}`}
              aria-label={`Opção ${at + 1}`}
              // A field that was just added is the next to be written in.
              autoFocus={key >= OPTIONS_MIN}
              value={text}
              onKeyDown={(event) => enterAdds(event, at)}
              onChange={({ currentTarget: { value } }) =>
                setOptions((old) => old.map((option) => (option.key === key ? { key, text: value } : option)))
              }
            />
            {options.length > OPTIONS_MIN && (
              <IconButton
                icon="x"
                size={16}
                label={`Remover opção ${at + 1}`}
                onClick={() => setOptions((old) => old.filter((option) => option.key !== key))}
              />
            )}
          </div>
        ))}
        {options.length < OPTIONS_MAX && (
          <button type="button" className="btn sm secondary" onClick={addOption}>
            <Icon name="plus" size={16} /> Adicionar opção
          </button>
        )}
      </fieldset>
      <CheckBox checked={multiple} onChange={setMultiple}>
        Permitir mais de uma resposta
      </CheckBox>
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
    </Modal>
  )
}
