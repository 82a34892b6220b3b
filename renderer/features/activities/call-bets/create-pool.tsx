import { type FormEvent, useState } from 'react'
import { ungrouped } from '#core/text/amounts.ts'
import { BusyButton, Field, TextInput } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { useUnsaved } from '#core/ui/controls/use-draft.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { CALL_BET_LIMITS as LIMITS } from '#shared/call-games/call-bets.ts'
import { AnswerMark, letterOf, toneOf } from './answer-mark.tsx'
import { formatPoolCoins, openPoolPanel, postPoolAction } from './store.ts'

const EXAMPLES = ['Ex.: Marina', 'Ex.: Téo']

export function CreatePool({ onDone }: { onDone: () => void }) {
  const [title, setTitle] = useState('')
  const [answers, setAnswers] = useState(['', ''])
  const [amount, setAmount] = useState('10')
  const [minutes, setMinutes] = useState<number>(5)
  const [isSending, setSending] = useState(false)

  useUnsaved(title !== '' || answers.some(Boolean))

  const options = answers.map((answer) => answer.trim())
  const differ = new Set(options.map((option) => option.toLowerCase())).size === options.length
  const stake = Number(ungrouped(amount).replace(',', '.'))
  const isStakeRight = stake >= LIMITS.STAKE_MIN && stake <= LIMITS.STAKE_MAX
  const isComplete =
    title.trim().length >= LIMITS.TITLE_MIN && options.every(Boolean) && differ && isStakeRight

  const send = async (event: FormEvent) => {
    event.preventDefault()
    if (!isComplete || isSending) return
    setSending(true)
    const pool = await postPoolAction('/call-pools', { title: title.trim(), options, stake, minutes })
    setSending(false)
    if (pool) openPoolPanel(false, pool.id)
  }
  return (
    // Without any bet the panel shows the form by itself, and would leave it for the first one that a friend opens.
    <form className="create-pool" noValidate onSubmit={send} onChange={() => openPoolPanel(true)}>
      <div className="pool-body">
        <Field label="Pergunta">
          <TextInput
            autoFocus
            value={title}
            maxLength={LIMITS.TITLE_MAX}
            placeholder="Ex.: quem morre primeiro nessa partida?"
            aria-label="Título da aposta"
            onChange={(event) => setTitle(event.currentTarget.value)}
          />
        </Field>
        <Answers answers={answers} onChange={setAnswers} />
        {!differ && (
          <p className="error" data-quiet={options.includes('') || undefined}>
            As respostas precisam ser diferentes.
          </p>
        )}
        <label className="pool-stake">
          <b className="grow">Valor</b>
          <Icon name="coin" size={18} />
          <TextInput
            value={amount}
            inputMode="decimal"
            invalid={!isStakeRight}
            aria-label="Valor da aposta"
            title={`De ${LIMITS.STAKE_MIN} a ${formatPoolCoins(LIMITS.STAKE_MAX)} moedas`}
            onChange={(event) => setAmount(event.currentTarget.value)}
          />
        </label>
        <div className="field">
          <b>Entradas abertas por</b>
          <SegmentedChoice
            label="Tempo para entrar"
            value={minutes}
            options={LIMITS.WINDOWS}
            format={(option) => `${option} min`}
            onChange={setMinutes}
          />
        </div>
        <p className="pool-hint">
          Cada um escolhe uma resposta e paga o valor. Depois quem apostou vota no que aconteceu: com 90% de
          acordo, quem acertou divide o pote.
        </p>
      </div>
      <footer>
        <button type="button" className="btn ghost" onClick={onDone}>
          Voltar
        </button>
        <BusyButton type="submit" busy={isSending} disabled={!isComplete}>
          Abrir aposta
        </BusyButton>
      </footer>
    </form>
  )
}

function Answers({ answers, onChange }: { answers: string[]; onChange: (answers: string[]) => void }) {
  return (
    <div className="field" role="group" aria-label="Respostas">
      <b>Respostas</b>
      {answers.map((answer, at) => (
        <div key={at} className="pool-answer-field" style={toneOf(at)}>
          <AnswerMark answer={at} />
          <TextInput
            // Only one that the user has just added.
            autoFocus={at >= LIMITS.OPTIONS_MIN}
            value={answer}
            maxLength={LIMITS.OPTION_MAX}
            placeholder={EXAMPLES[at] ?? 'Outra resposta'}
            aria-label={`Resposta ${letterOf(at)}`}
            onChange={(event) => onChange(answers.with(at, event.currentTarget.value))}
          />
          {answers.length > LIMITS.OPTIONS_MIN && (
            <IconButton
              icon="x"
              size={16}
              label={`Tirar a resposta ${letterOf(at)}`}
              onClick={() => onChange(answers.toSpliced(at, 1))}
            />
          )}
        </div>
      ))}
      {answers.length < LIMITS.OPTIONS_MAX && (
        <button type="button" className="link" onClick={() => onChange([...answers, ''])}>
          <Icon name="plus" size={16} />
          Mais uma resposta
        </button>
      )}
    </div>
  )
}
