import { type KeyboardEvent, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { mentionsToIds } from '#core/text/mentions.ts'
import { TextBox } from '#core/ui/controls/controls.tsx'
import { isWriting } from '#core/ui/layers/keyboard.ts'
import { useLayer } from '#core/ui/layers/layers.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Message } from '#shared/protocol/records.ts'
import { confirmDeleteMessage, editMessage } from '../actions.ts'
import { asWritten } from '../names.ts'
import { openEdit } from '../targets.ts'
import { goOnWriting } from './list-keys.ts'

const stop = () => useUi.getState().setEditing(null)

/** Edits a message in its place. A failed edit stays open with its text. */
export function InlineEdit({ message }: { message: Message }) {
  const { content, serverId } = message
  const stored = useMemo(() => asWritten(content, serverId), [content, serverId])
  // Until something is typed the field shows what the message says by now, perhaps changed on another computer.
  const [draft, setDraft] = useState(openEdit.draft)
  const { text, labels } = draft ?? stored
  const [saving, setSaving] = useState(false)
  const box = useRef<HTMLDivElement>(null)
  const field = useRef<HTMLTextAreaElement>(null)
  useLayer(box, { close: stop, closesOn: () => false })

  useLayoutEffect(() => {
    const input = field.current!
    input.focus({ preventScroll: true })
    input.setSelectionRange(input.value.length, input.value.length)
  }, [])
  // Not before the list has put itself back in its place, which would undo it.
  useEffect(() => {
    box.current!.scrollIntoView({ block: 'nearest' })
  }, [])

  useEffect(() => goOnWriting, [])
  useEffect(() => {
    openEdit.draft = draft?.text.trim() ? draft : null
  }, [draft])

  const save = async () => {
    if (saving) return
    if (!text.trim()) return confirmDeleteMessage(message)
    setSaving(true)
    // The next message may be begun while a slow line saves this one.
    field.current!.blur()
    goOnWriting()
    const saved = await editMessage(message, mentionsToIds(text, labels))
    setSaving(false)
    if (!saved && !isWriting()) field.current?.focus()
    // Another message may be open for editing by now.
    if (saved && useUi.getState().editing?.messageId === message.id) stop()
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return
    event.preventDefault()
    void save()
  }
  return (
    <div ref={box} className="inline-edit">
      <TextBox
        ref={field}
        className="input"
        aria-label="Editar mensagem"
        maxLength={LIMITS.MESSAGE_MAX}
        value={text}
        readOnly={saving}
        onChange={({ currentTarget: { value } }) =>
          setDraft(value === stored.text ? null : { text: value, labels })
        }
        onKeyDown={onKeyDown}
        onPaste={({ clipboardData: { types, files } }) => {
          if (files.length && !types.includes('text/plain'))
            showToast('Uma mensagem enviada não ganha anexos. Cole no campo de mensagem para enviar outra.')
        }}
      />
      {saving ? (
        <p className="muted small" role="status">
          Salvando…
        </p>
      ) : (
        <p className="muted small">
          Esc para{' '}
          <button type="button" className="link" onClick={stop}>
            cancelar
          </button>{' '}
          · Enter para{' '}
          <button type="button" className="link" onClick={() => void save()}>
            salvar
          </button>
        </p>
      )}
    </div>
  )
}
