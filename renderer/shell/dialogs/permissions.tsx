import { arrowKeys, FormRow, Toggle } from '#core/ui/controls/controls.tsx'
import {
  CHANNEL_PERMISSIONS,
  PERMISSION_LABELS,
  type PermissionName,
  PERMISSIONS,
} from '#shared/protocol/permissions.ts'
import './permissions.css'

const NAMES = Object.keys(PERMISSIONS) as PermissionName[]
const has = (mask: bigint, name: PermissionName) => (mask & PERMISSIONS[name]) !== 0n
const byName = <T,>(value: (name: PermissionName) => T) =>
  Object.fromEntries(NAMES.map((name) => [name, value(name)])) as Record<PermissionName, T>

// A form holds each permission by itself: saving one must not undo what somebody else did to another.

export type Grants = Record<PermissionName, boolean>
export const grantsOf = (mask: bigint): Grants => byName((name) => has(mask, name))
export const maskOf = (isSet: (name: PermissionName) => boolean): bigint =>
  NAMES.reduce((mask, name) => (isSet(name) ? mask | PERMISSIONS[name] : mask), 0n)

type TriState = 'deny' | 'inherit' | 'allow'
export type Overrides = Record<PermissionName, TriState>
export const overridesOf = (allow: bigint, deny: bigint): Overrides =>
  byName((name) => (has(allow, name) ? 'allow' : has(deny, name) ? 'deny' : 'inherit'))

interface PermissionTogglesProps {
  value: bigint
  onChange: (mask: bigint) => void
  disabled: boolean
  /** What may be switched on; what is on may always be switched off. */
  grantable: bigint
}

export function PermissionToggles({ value, onChange, disabled, grantable }: PermissionTogglesProps) {
  return NAMES.map((name) => (
    <Toggle
      key={name}
      {...PERMISSION_LABELS[name]}
      checked={has(value, name)}
      disabled={disabled || !has(value | grantable, name)}
      onChange={(on) => onChange(on ? value | PERMISSIONS[name] : value & ~PERMISSIONS[name])}
    />
  ))
}

const CHOICES: { state: TriState; sign: string; title: string }[] = [
  { state: 'deny', sign: '✕', title: 'Negar' },
  { state: 'inherit', sign: '/', title: 'Herdar' },
  { state: 'allow', sign: '✓', title: 'Permitir' },
]

interface PermissionTriStateProps {
  allow: bigint
  deny: bigint
  onChange: (allow: bigint, deny: bigint) => void
}

/** What a channel changes for somebody. */
export function PermissionTriState({ allow, deny, onChange }: PermissionTriStateProps) {
  const current = overridesOf(allow, deny)
  const choose = (name: PermissionName, state: TriState) => {
    const bit = PERMISSIONS[name]
    onChange(state === 'allow' ? allow | bit : allow & ~bit, state === 'deny' ? deny | bit : deny & ~bit)
  }
  return NAMES.filter((name) => has(CHANNEL_PERMISSIONS, name)).map((name) => (
    <FormRow key={name} {...PERMISSION_LABELS[name]}>
      <span
        className="tri-state"
        role="radiogroup"
        aria-label={PERMISSION_LABELS[name].label}
        onKeyDown={(event) => arrowKeys(event, '[role=radio]')}
      >
        {CHOICES.map(({ state, sign, title }) => (
          <button
            key={state}
            type="button"
            role="radio"
            title={title}
            aria-label={title}
            aria-checked={current[name] === state}
            tabIndex={current[name] === state ? 0 : -1}
            data-state={state}
            onClick={() => choose(name, state)}
          >
            {sign}
          </button>
        ))}
      </span>
    </FormRow>
  ))
}
