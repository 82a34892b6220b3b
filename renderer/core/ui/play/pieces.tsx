import type { ReactNode } from 'react'
import { arrowKeys, BusyButton, type BusyButtonProps } from '../controls/controls.tsx'
import { Icon, type IconName } from '../controls/icon.tsx'
import { classes } from './style.ts'
import './play.css'

/** The step that the whole screen waits for. */
export function GoButton({ icon, className, children, ...rest }: BusyButtonProps & { icon?: IconName }) {
  return (
    <BusyButton className={classes('btn play-go', className)} {...rest}>
      {icon && <Icon name={icon} />}
      {children}
    </BusyButton>
  )
}

/** A thick thing to press; chosen with `aria-pressed` or `aria-checked`. */
export function Piece({ className, ...rest }: BusyButtonProps) {
  return <BusyButton quick className={classes('play-piece', className)} {...rest} />
}

export function KeyCap({ children }: { children: ReactNode }) {
  return <kbd className="key-cap">{children}</kbd>
}

interface OptionProps {
  icon?: IconName
  label: ReactNode
  hint?: ReactNode
  children: ReactNode
}

/** A rule of the room: its name over its control. */
export function PlayOption({ icon, label, hint, children }: OptionProps) {
  return (
    <div className="play-option">
      <span>
        {icon && <Icon name={icon} size={16} />}
        {label}
        {hint && <small className="hint">{hint}</small>}
      </span>
      {children}
    </div>
  )
}

interface SegmentedChoiceProps<T> {
  label: string
  value: T | null
  options: readonly T[]
  onChange: (value: T) => void
  format?: (value: T) => ReactNode
  /** Stays readable: guests see the host's choice. */
  disabled?: boolean
}

/** A row of short options of which one is on. */
export function SegmentedChoice<T extends string | number>({
  label,
  value,
  options,
  onChange,
  format = String,
  disabled,
}: SegmentedChoiceProps<T>) {
  const tabStop = options.find((option) => option === value) ?? options[0]
  return (
    <div
      className="play-segments"
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => arrowKeys(event, '[role=radio]')}
    >
      {options.map((option) => (
        <button
          key={option}
          type="button"
          role="radio"
          aria-checked={option === value}
          tabIndex={option === tabStop ? 0 : -1}
          disabled={disabled}
          onClick={() => onChange(option)}
        >
          {format(option)}
        </button>
      ))}
    </div>
  )
}
