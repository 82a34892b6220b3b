import { type FormEvent, useEffect, useId, useRef, useState } from 'react'
import { playCue } from '#core/sound/play-cue.ts'
import { BusyButton, TextInput } from '#core/ui/controls/controls.tsx'
import { settle } from '#core/ui/layers/keyboard.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import { checkWordPlausible } from '#shared/call-games/word-check.ts'
import type { WordView } from '#shared/call-games/word-view.ts'
import { WORD_RULES } from '#shared/call-games/word.ts'
import { passWord, pickWord, useWord } from '../client.ts'
import { LetterRow } from '../letter-row.tsx'
import { TurnOrder } from './turn-order.tsx'
import './turn.css'

const { LETTERS_MIN, LETTERS_MAX } = WORD_RULES

export function ChooseWordView({ view }: { view: WordView }) {
  const text = useWord(({ secret }) => secret)
  const letters = Array.from(text)
  const [refusal, setRefusal] = useState<string | null>(null)
  const [busy, setBusy] = useState(false)
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => settle(field.current!), [])
  const noteId = useId()
  const check = checkWordPlausible(text)
  const error = refusal ?? (!check.ok && letters.length >= LETTERS_MIN ? check.why : null)

  function write(typed: string): void {
    const letters = Array.from(typed.normalize('NFC').replace(/\s/g, ''))
    useWord.setState({ secret: letters.slice(0, LETTERS_MAX).join('') })
    setRefusal(null)
  }
  async function pick(event: FormEvent): Promise<void> {
    event.preventDefault()
    if (!check.ok) return setRefusal(check.why)
    setBusy(true)
    const why = await pickWord(text)
    setBusy(false)
    setRefusal(why)
    if (why) playCue('nope', 0.12)
  }

  return (
    <StageBody className="word-turn">
      <form className="play-panel word-choice" onSubmit={(event) => void pick(event)}>
        <Tag icon="crown" tone="var(--spark-fill)">
          Sua vez
        </Tag>
        <h2>Escolha a palavra secreta</h2>
        <p className="muted small">De 3 a 5 letras, em português. Acento é opcional: a gente acha sozinho.</p>
        <div aria-hidden="true">
          <LetterRow
            length={letters.length ? Math.max(LETTERS_MIN, letters.length) : LETTERS_MAX}
            letters={letters}
            marks={'g'.repeat(letters.length)}
          />
        </div>
        <TextInput
          ref={field}
          aria-label="Palavra secreta"
          aria-describedby={noteId}
          placeholder="Ex.: termo"
          spellCheck={false}
          autoComplete="off"
          invalid={Boolean(error)}
          value={text}
          onChange={(event) => write(event.currentTarget.value)}
        />
        <p id={noteId} className={error ? 'error' : 'muted small'} aria-live="polite">
          {error ?? 'A palavra passa pelo dicionário antes de valer.'}
        </p>
        <div className="word-choice-buttons">
          <GoButton type="submit" icon="check" busy={busy} disabled={!check.ok}>
            {busy ? 'Conferindo' : 'Usar esta'}
          </GoButton>
          <BusyButton className="btn secondary" disabled={busy} onClick={passWord}>
            Passar a vez
          </BusyButton>
        </div>
      </form>
      <TurnOrder view={view} />
    </StageBody>
  )
}
