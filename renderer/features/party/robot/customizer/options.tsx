import type { ReactNode } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'

export function CustomizerSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="robot-section">
      <h3>{title}</h3>
      {children}
    </section>
  )
}

interface OptionsProps {
  label: string
  list: readonly string[]
  /** Null while none is in force. */
  value: number | null
  onPick: (index: number) => void
  /** Swatches in these colours, in place of the names. */
  tones?: readonly string[]
  /** Over each name. */
  picture?: (index: number) => ReactNode
  className?: string
}

export function OptionChips({ label, list, value, onPick, tones, picture, className }: OptionsProps) {
  return (
    <div
      className={`robot-options ${className ?? ''}`}
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => arrowKeys(event, '[role=radio]')}
    >
      {list.map((name, index) => (
        <Piece
          key={name}
          role="radio"
          className={tones && 'robot-swatch'}
          style={cssVars({ tone: tones?.[index] })}
          title={tones && name}
          aria-label={name}
          aria-checked={index === value}
          tabIndex={index === (value ?? 0) ? 0 : -1}
          onClick={() => onPick(index)}
        >
          {picture?.(index)}
          {!tones && name}
        </Piece>
      ))}
    </div>
  )
}
