import { type FormEvent, type SyntheticEvent, useEffect, useRef, useState } from 'react'
import { EmojiPicker } from '#core/emoji/emoji-picker.tsx'
import { useFullscreenElement } from '#core/ui/layers/fullscreen.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { CALL_REACTION_LIMITS } from '#shared/protocol/limits.ts'
import { quickReactions, sendStreamReact } from './send.ts'
import { setReactDrawer, useStreamReactions } from './store.ts'
import './reactions.css'

const stop = (event: SyntheticEvent) => event.stopPropagation()
/** Below it the picker finds room above its button. */
const ROOM_ABOVE_PX = 400

/** Answers a stream with an emoji or a few words. */
export function StreamReactDrawer({ streamerId }: { streamerId: string }) {
  const open = useStreamReactions((s) => s.drawer)
  const [isWriting, setIsWriting] = useState<boolean>()
  const [picker, setPicker] = useState<Element | null>(null)
  const [quick, setQuick] = useState(quickReactions)
  const fullscreen = useFullscreenElement()
  // The picker would be left beside a button that has moved away.
  useEffect(() => () => setPicker(null), [fullscreen])

  const react = (emoji: string) => void sendStreamReact(streamerId, { emoji })
  // The quick ones follow what was used last, but never under the pointer or the focus: the next click would send another.
  const isPointedAt = useRef(false)
  const reorder = () => setQuick(quickReactions())
  const label = open ? 'Fechar reações' : 'Reagir'
  return (
    <div
      className="react-drawer"
      data-open={open || undefined}
      onClick={stop}
      onDoubleClick={stop}
      onContextMenu={stop}
    >
      <div
        className="react-bar"
        inert={!open}
        onPointerEnter={() => void (isPointedAt.current = true)}
        onPointerLeave={({ currentTarget }) => {
          isPointedAt.current = false
          if (!currentTarget.contains(document.activeElement)) reorder()
        }}
        onBlur={({ currentTarget, relatedTarget }) => {
          if (!isPointedAt.current && !currentTarget.contains(relatedTarget)) reorder()
        }}
      >
        {open && isWriting ? (
          <TextForm streamerId={streamerId} onClose={() => setIsWriting(false)} />
        ) : (
          <>
            {quick.map((emoji) => (
              <button
                key={emoji}
                type="button"
                title={`Reagir com ${emoji}`}
                aria-label={`Reagir com ${emoji}`}
                onClick={() => react(emoji)}
              >
                {emoji}
              </button>
            ))}
            <button
              type="button"
              title="Todos os emojis"
              aria-label="Todos os emojis"
              aria-expanded={picker !== null}
              onClick={({ currentTarget }) => setPicker(picker ? null : currentTarget)}
            >
              +
            </button>
            <button
              type="button"
              title="Mandar um texto curto"
              aria-label="Mandar um texto curto"
              // The keyboard comes back from the text to where it went.
              autoFocus={isWriting === false}
              onClick={() => {
                setPicker(null)
                setIsWriting(true)
              }}
            >
              <Icon name="message" size={18} />
            </button>
          </>
        )}
      </div>
      <button
        type="button"
        className="react-toggle"
        title={label}
        aria-label={label}
        aria-expanded={open}
        onClick={() => {
          setReactDrawer(!open)
          reorder()
          setPicker(null)
          setIsWriting(false)
        }}
      >
        <Icon name="smile" size={18} />
      </button>
      {picker && (
        <EmojiPicker
          anchor={picker}
          side={picker.getBoundingClientRect().top < ROOM_ABOVE_PX ? 'bottom' : 'top'}
          onPick={(emoji) => {
            react(emoji)
            reorder()
          }}
          onClose={() => setPicker(null)}
        />
      )}
    </div>
  )
}

function TextForm({ streamerId, onClose }: { streamerId: string; onClose: () => void }) {
  const [text, setText] = useState('')
  const words = text.trim().replace(/\s+/g, ' ')
  const send = async (event: FormEvent) => {
    event.preventDefault()
    if (!words) return
    // At once: a second Enter would send it again, and until the answer the next words are being written.
    setText('')
    if (!(await sendStreamReact(streamerId, { text: words }))) setText((since) => since || words)
  }
  return (
    <form onSubmit={(event) => void send(event)}>
      <input
        autoFocus
        className="input"
        maxLength={CALL_REACTION_LIMITS.TEXT_MAX}
        placeholder="Mensagem curta"
        aria-label="Mensagem curta para a transmissão"
        value={text}
        onChange={(event) => setText(event.currentTarget.value)}
        onKeyDown={(event) => {
          if (event.key !== 'Escape') return
          // It leaves the field, not the large view.
          event.preventDefault()
          onClose()
        }}
      />
      <button type="submit" title="Enviar" aria-label="Enviar" disabled={!words}>
        <Icon name="send" size={18} />
      </button>
      <button type="button" title="Voltar aos emojis" aria-label="Voltar aos emojis" onClick={onClose}>
        <Icon name="smile" size={18} />
      </button>
    </form>
  )
}
