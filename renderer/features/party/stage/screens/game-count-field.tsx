import { type KeyboardEvent, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { clamp } from '#shared/numbers.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'

const { COUNT_MIN, COUNT_MAX } = PARTY_RULES

interface GameCountFieldProps {
  value: number
  /** The number is none of those that have a button. */
  on: boolean
  disabled: boolean
  onChange: (count: number) => void
}

export function GameCountField({ value, on, disabled, onChange }: GameCountFieldProps) {
  const [edit, setEdit] = useState<string | null>(null)
  const typed = edit ? Number(edit) : value

  function commit(wanted: number): void {
    const count = clamp(Math.round(wanted), COUNT_MIN, COUNT_MAX)
    setEdit(null)
    if (count !== value) onChange(count)
  }
  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    if (event.key === 'ArrowUp') commit(typed + 1)
    else if (event.key === 'ArrowDown') commit(typed - 1)
    else if (event.key === 'Enter') event.currentTarget.blur()
    else if (event.key === 'Escape') setEdit(null)
    else return
    event.preventDefault()
  }
  const arrow = (by: 1 | -1, title: string, limit: number) => (
    <button
      type="button"
      title={title}
      aria-label={title}
      disabled={value === limit}
      onClick={() => commit(value + by)}
    >
      <Icon name={by > 0 ? 'chevronUp' : 'chevronDown'} size={14} />
    </button>
  )

  return (
    <span className="party-count" data-on={on || undefined}>
      <input
        aria-label="Quantos jogos na festa"
        title={`De ${COUNT_MIN} a ${COUNT_MAX} jogos`}
        inputMode="numeric"
        maxLength={2}
        disabled={disabled}
        value={edit ?? value}
        onFocus={(event) => event.currentTarget.select()}
        onChange={(event) => setEdit(event.currentTarget.value.replace(/\D/g, '').slice(0, 2))}
        onBlur={() => commit(typed)}
        onKeyDown={onKeyDown}
      />
      {!disabled && arrow(1, 'Mais um jogo', COUNT_MAX)}
      {!disabled && arrow(-1, 'Menos um jogo', COUNT_MIN)}
    </span>
  )
}
