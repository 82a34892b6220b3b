import { type FormEvent, type KeyboardEvent, type SyntheticEvent, useEffect, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { focusFirstOf, isKeyFor } from '#core/ui/layers/keyboard.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { WorldChatRequest } from '#shared/protocol/requests/world.ts'
import { worldOnScreen } from '../input/world-on-screen.ts'
import { clearWorldChat, LINE_MS } from './store.ts'
import { useFreshLines } from './use-fresh-lines.ts'
import './chat.css'

const LINES = 8
const LONGEST = 120

/** What is said in the world on the screen, and a field to join in. */
export function WorldChat({ live }: { live: boolean }) {
  return live ? <Chat /> : null
}

/** The world behind walks by keys, and opens what is pressed. */
const keepFromWorld = (event: SyntheticEvent) => event.stopPropagation()

function Chat() {
  const field = useRef<HTMLInputElement>(null)
  const [text, setText] = useState('')
  useEffect(() => clearWorldChat, [])

  useEffect(() => {
    function onKeyDown(event: globalThis.KeyboardEvent): void {
      const isPlain =
        event.key === 'Enter' && !event.repeat && !event.ctrlKey && !event.altKey && !event.metaKey
      if (!isPlain || event.defaultPrevented || !isKeyFor(worldOnScreen(), event)) return
      event.preventDefault()
      field.current!.focus()
    }
    addEventListener('keydown', onKeyDown)
    return () => removeEventListener('keydown', onKeyDown)
  }, [])

  function walkOn(): void {
    field.current!.blur()
    focusFirstOf([worldOnScreen()])
  }

  async function send(event: FormEvent): Promise<void> {
    event.preventDefault()
    const line = text.trim()
    if (!line) return walkOn()
    // At once: until the answer the next line is being written, or the pet walks on.
    setText('')
    try {
      await api.post('/world/chat', { text: line } satisfies WorldChatRequest)
    } catch (error) {
      reportError(error)
      setText((since) => `${line} ${since}`.trim())
    }
  }

  function onKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Escape') return
    // It leaves the field, not the panel.
    event.preventDefault()
    walkOn()
  }

  return (
    <form
      className="wld-chat"
      onSubmit={send}
      onClick={keepFromWorld}
      onPointerDown={keepFromWorld}
      onPointerUp={keepFromWorld}
      onWheel={keepFromWorld}
    >
      <Lines />
      <input
        ref={field}
        className="input"
        maxLength={LONGEST}
        placeholder="Falar aqui... (Enter)"
        aria-label="Mensagem para quem está aqui"
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={onKeyDown}
      />
    </form>
  )
}

function Lines() {
  const lines = useFreshLines(LINES, LINE_MS)
  return (
    <ul aria-live="polite">
      {lines.map(({ id, name, text }) => (
        <li key={id}>
          <b>{name}</b> {text}
        </li>
      ))}
    </ul>
  )
}
