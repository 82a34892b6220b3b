import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { chipColorFor, LIGHT_CHIP_STRIPE } from './colors.ts'
import './rounds.css'

interface ChipPickerProps {
  chips: readonly number[]
  value: number
  /** What the user has. */
  coins: number
  onChange: (value: number) => void
  label?: string
  disabled?: boolean
}

/** The table's chips to choose from. `value` may also be an amount that none of them has. */
export function ChipPicker({
  chips,
  value,
  coins,
  onChange,
  label = 'Valor da ficha',
  disabled,
}: ChipPickerProps) {
  const reached = chips.includes(value) ? value : chips[0]
  return (
    <div
      className="chip-picker"
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => arrowKeys(event, '[role=radio]:not(:disabled)')}
    >
      {chips.map((chip) => (
        <button
          key={chip}
          type="button"
          role="radio"
          className="bet-chip"
          style={chipStyle(chip)}
          aria-checked={chip === value}
          tabIndex={chip === reached ? 0 : -1}
          disabled={disabled || chip > coins}
          onClick={() => onChange(chip)}
        >
          {chip}
        </button>
      ))}
    </div>
  )
}

export const chipStyle = (chip: number) =>
  cssVars({ tone: chipColorFor(chip), stripe: chip < 2 ? LIGHT_CHIP_STRIPE : undefined })

/** A table's chips, to look at. */
export function ChipRow({ chips }: { chips: readonly number[] }) {
  return (
    <span className="chip-row">
      {chips.map((chip) => (
        <span key={chip} className="bet-chip" style={chipStyle(chip)}>
          {chip}
        </span>
      ))}
    </span>
  )
}
