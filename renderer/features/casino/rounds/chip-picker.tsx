import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { chipColorFor } from './colors.ts'
import './rounds.css'

interface ChipPickerProps {
  chips: readonly number[]
  value: number
  /** What the user has. */
  coins: number
  onChange: (value: number) => void
}

/** Which chip the next click lays. */
export function ChipPicker({ chips, value, coins, onChange }: ChipPickerProps) {
  return (
    <div
      className="chip-picker"
      role="radiogroup"
      aria-label="Valor da ficha"
      onKeyDown={(event) => arrowKeys(event, '[role=radio]')}
    >
      {chips.map((chip) => (
        <button
          key={chip}
          type="button"
          role="radio"
          className="bet-chip"
          style={chipStyle(chip)}
          aria-checked={chip === value}
          tabIndex={chip === value ? 0 : -1}
          disabled={chip > coins}
          onClick={() => onChange(chip)}
        >
          {chip}
        </button>
      ))}
    </div>
  )
}

/** The lightest chip has stripes that show on paper. */
export const chipStyle = (chip: number) =>
  cssVars({ tone: chipColorFor(chip), stripe: chip < 2 ? '#8b8b95' : undefined })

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
