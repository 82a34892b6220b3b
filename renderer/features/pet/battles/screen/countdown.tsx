import { useState } from 'react'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Cover } from '#core/ui/play/stage.tsx'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { Countdown } from '#core/ui/play/voices.tsx'
import type { BattleSide, BattleView } from '#shared/battle/records.ts'
import { MAX_BATTLE_BET } from '#shared/battle/rules.ts'
import { clamp } from '#shared/numbers.ts'
import { localTime } from '../../state/clock.ts'
import { BattleFrontPet } from '../arena/fighter.tsx'
import { battleActions } from '../actions.ts'
import { inCoins } from './coins.ts'
import './countdown.css'

const STAKE_PRESETS = [1, 5, 10, 25, 50]

/** Between the challenge and the first turn. The owners of a duel agree on what it is worth. */
export function BattleCountdown({ view, calm }: { view: BattleView; calm: boolean }) {
  const { sides, you, mode, startsAt } = view
  const startTime = localTime(startsAt)
  const seconds = useSecondsLeft(startTime)
  const hasStarted = Boolean(startTime) && seconds <= 0
  return (
    <Cover className="battle-countdown" aria-label="Contagem para a batalha" role="group">
      <div className="battle-versus">
        <Fighter side={sides[you]} calm={calm} />
        <div role="timer" aria-label="Tempo para a luta começar">
          <Countdown value={startTime ? (hasStarted ? 'Já!' : seconds) : '…'} />
          <small>{hasStarted ? 'preparando a arena' : 'para começar'}</small>
        </div>
        <Fighter side={sides[you ? 0 : 1]} calm={calm} />
      </div>
      {mode === 'duel' ? (
        <Stakes view={view} isClosed={hasStarted} />
      ) : (
        <p className="muted">
          {mode === 'training'
            ? 'Treino: não vale nada, só para praticar.'
            : 'Um mascote selvagem apareceu! Prepare-se.'}
        </p>
      )}
    </Cover>
  )
}

const Fighter = ({ side, calm }: { side: BattleSide; calm: boolean }) => (
  <div className="battle-versus-pet">
    <BattleFrontPet side={side} size={86} calm={calm} />
    <b>{side.name}</b>
    <small>Nv {side.level}</small>
  </div>
)

const offerText = (offer: number | null, undecided: string) =>
  offer === null ? undecided : offer > 0 ? inCoins(offer) : 'sem aposta'

function Stakes({ view, isClosed }: { view: BattleView; isClosed: boolean }) {
  const { id, stake, sides, you } = view
  const { yours, theirs, agreed } = stake
  const [text, setText] = useState(String(yours ?? 0))
  const { busy, submit } = useSubmit()
  const typed = Number(text)
  const amount = Number.isFinite(typed) ? clamp(typed, 0, MAX_BATTLE_BET) : 0
  const bet = (coins: number) => void submit(() => battleActions.bet(id, coins))
  const canBet = !isClosed && !busy && amount > 0
  return (
    <div className="battle-stakes">
      <p className="battle-agreed" aria-live="polite">
        <Icon name="coin" size={18} />
        Valendo {inCoins(agreed)}
      </p>
      <dl className="battle-offers">
        <div>
          <dt>Você</dt>
          <dd>{offerText(yours, 'ainda não apostou')}</dd>
        </div>
        <div>
          <dt>{sides[you ? 0 : 1].name}</dt>
          <dd>{offerText(theirs, 'ainda pensando…')}</dd>
        </div>
      </dl>
      <div className="battle-bet">
        <TextInput
          type="number"
          aria-label={`Aposta (0 a ${MAX_BATTLE_BET})`}
          min={0}
          max={MAX_BATTLE_BET}
          step={1}
          value={text}
          disabled={isClosed}
          onFocus={(event) => event.currentTarget.select()}
          onChange={(event) => setText(event.currentTarget.value)}
          // Scrolling past it would change the bet.
          onWheel={(event) => event.currentTarget.blur()}
          onKeyDown={({ key }) => key === 'Enter' && canBet && bet(amount)}
        />
        <SegmentedChoice
          label="Valores rápidos"
          value={amount}
          options={STAKE_PRESETS}
          disabled={isClosed}
          onChange={(preset) => setText(String(preset))}
        />
        <button type="button" className="btn" disabled={!canBet} onClick={() => bet(amount)}>
          Apostar{amount > 0 && ` ${formatAmount(amount)}`}
        </button>
        <button type="button" className="btn secondary" disabled={isClosed || busy} onClick={() => bet(0)}>
          Sem aposta
        </button>
      </div>
      <p className="hint">
        Só vale ouro se os dois apostarem. Se só um apostar (ou ninguém), a luta vale apenas XP e a aposta
        volta. Se os valores forem diferentes, vale o menor.
      </p>
    </div>
  )
}
