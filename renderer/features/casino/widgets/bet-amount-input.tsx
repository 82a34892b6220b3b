import { useId, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { classes } from '#core/ui/play/style.ts'
import { MAX_BET, MIN_BET } from '#shared/casino/games.ts'
import { clamp, roundCents } from '#shared/numbers.ts'
import { AmountField } from './amount-field.tsx'
import { betAmountError, useChips } from './amounts.ts'
import { CashierDialog } from './cashier-dialog.tsx'

export const BET_AMOUNT_CHIPS = [1, 5, 10, 25, 50] as const

interface BetAmountInputProps {
  value: number
  onChange: (amount: number) => void
  disabled: boolean
}

/** The stake of a game, with quick amounts. `useBetAmountValid` says whether it can be bet. */
export function BetAmountInput({ value, onChange, disabled }: BetAmountInputProps) {
  const chips = useChips()
  const errorId = useId()
  // An empty field asks for nothing yet. A typed 0 does.
  const [isZeroTyped, setZeroTyped] = useState(false)
  const [isCashierOpen, setCashierOpen] = useState(false)
  const error = value === 0 && !isZeroTyped ? null : betAmountError(value, chips)
  const scaled = (factor: number) =>
    onChange(clamp(roundCents(value * factor), MIN_BET, Math.max(MIN_BET, Math.min(MAX_BET, chips))))
  return (
    <div className="bet-input">
      <AmountField
        label="Valor da aposta"
        placeholder="0,00"
        sign={<Icon name="chip" size={15} />}
        value={value}
        onChange={(amount, text) => {
          setZeroTyped(text !== '')
          onChange(amount)
        }}
        disabled={disabled}
        invalid={error !== null}
        aria-describedby={error && !disabled ? errorId : undefined}
      />
      {error && !disabled && (
        <p id={errorId} className="error" role="alert">
          {error}
        </p>
      )}
      {chips < MIN_BET && !disabled && (
        <button type="button" className="btn sm secondary" onClick={() => setCashierOpen(true)}>
          Pegar fichas no Caixa
        </button>
      )}
      {isCashierOpen && <CashierDialog onClose={() => setCashierOpen(false)} />}
      <div className="play-segments" role="group" aria-label="Valores rápidos">
        {BET_AMOUNT_CHIPS.map((amount) => (
          <button
            key={amount}
            type="button"
            className={classes(value === amount && 'on')}
            aria-pressed={value === amount}
            disabled={disabled || amount > chips}
            onClick={() => onChange(amount)}
          >
            {amount}
          </button>
        ))}
        <button type="button" title="Metade" disabled={disabled} onClick={() => scaled(0.5)}>
          ½
        </button>
        <button type="button" title="Dobro" disabled={disabled} onClick={() => scaled(2)}>
          2×
        </button>
      </div>
    </div>
  )
}
