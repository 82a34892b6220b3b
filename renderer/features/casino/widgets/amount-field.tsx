import { type ComponentProps, type ReactNode, useState } from 'react'
import { ungrouped } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { classes } from '#core/ui/play/style.ts'
import '#core/ui/play/play.css'
import { betAmountText, parseBetAmount } from './amounts.ts'

interface AmountFieldProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  /** Its accessible name. */
  label: string
  value: number
  onChange: (value: number, text: string) => void
  /** The value for a typed amount, where it may not be just any. */
  read?: (typed: number) => number
  /** Only whole amounts. */
  whole?: boolean
  /** For large amounts: "1.500" is fifteen hundred. */
  grouped?: boolean
  invalid?: boolean
  /** Before the number. */
  sign?: ReactNode
}

/** An amount that can be typed at leisure: the text stays as it is while it means the value, or until the field is left. */
export function AmountField({
  label,
  value,
  onChange,
  read = (typed) => typed,
  whole,
  grouped,
  invalid,
  sign = <Icon name="coin" size={15} />,
  className,
  onBlur,
  ...rest
}: AmountFieldProps) {
  const [text, setText] = useState<string | null>(null)
  const typed = text === null ? null : parseBetAmount(text)
  const isKept = typed !== null && read(typed) === value

  function edit(raw: string): void {
    const plain = grouped ? ungrouped(raw) : raw
    const next = plain.replace(whole ? /\D/g : /[^\d.,]/g, '')
    const amount = parseBetAmount(next)
    if (amount === null) return
    setText(next)
    onChange(read(amount), next)
  }

  return (
    <label className={classes('bet-field', invalid && 'bad', className)}>
      {sign}
      <input
        inputMode={whole ? 'numeric' : 'decimal'}
        autoComplete="off"
        aria-label={label}
        aria-invalid={invalid || undefined}
        {...rest}
        value={isKept ? text! : betAmountText(value)}
        onChange={(event) => edit(event.target.value)}
        onFocus={(event) => event.target.select()}
        onBlur={(event) => {
          if (typed !== value) setText(null)
          onBlur?.(event)
        }}
      />
    </label>
  )
}
