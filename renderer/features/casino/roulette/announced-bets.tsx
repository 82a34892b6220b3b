import { useState } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { ANNOUNCED_BETS, wheelNeighbors } from '#shared/casino/roulette-tables.ts'

type Chips = readonly { spot: string; units: number }[]

interface AnnouncedBetsProps {
  chip: number
  disabled: boolean
  /** Numbers to light on the cloth. */
  onGlow: (numbers: readonly number[]) => void
  onBet: (chips: Chips) => void
}

const NUMBERS = Array.from({ length: 37 }, (_, number) => number)

/** Bets on stretches of the wheel. */
export function AnnouncedBets({ chip, disabled, onGlow, onBet }: AnnouncedBetsProps) {
  const [centre, setCentre] = useState<number | null>(null)
  const neighbors = centre === null ? [] : wheelNeighbors(centre)
  const glowing = (numbers: readonly number[]) => ({
    onPointerEnter: () => onGlow(numbers),
    onPointerLeave: () => onGlow([]),
    onFocus: () => onGlow(numbers),
    onBlur: () => onGlow([]),
  })
  return (
    <div className="announced-bets" role="group" aria-label="Apostas anunciadas do cilindro">
      {ANNOUNCED_BETS.map(({ id, name, numbers, chips }) => {
        const units = chips.reduce((sum, bet) => sum + bet.units, 0)
        return (
          <button
            key={id}
            type="button"
            className="btn sm secondary"
            title={`${numbers.length} números · ${units} fichas de ${chip} = ${formatAmount(units * chip)}`}
            disabled={disabled}
            onClick={() => onBet(chips)}
            {...glowing(numbers)}
          >
            {name}
          </button>
        )
      })}
      <span className="neighbor-bet">
        <button
          type="button"
          className="btn sm secondary"
          disabled={disabled || centre === null}
          onClick={() => onBet(neighbors.map((number) => ({ spot: `pleno:${number}`, units: 1 })))}
          {...glowing(neighbors)}
        >
          Vizinhos de
        </button>
        <select
          className="input"
          aria-label="Número dos vizinhos"
          value={centre ?? ''}
          onChange={({ target }) => setCentre(target.value === '' ? null : Number(target.value))}
        >
          <option value="">nº</option>
          {NUMBERS.map((number) => (
            <option key={number}>{number}</option>
          ))}
        </select>
      </span>
    </div>
  )
}
