import {
  cloneElement,
  type ComponentProps,
  type CSSProperties,
  isValidElement,
  type KeyboardEvent,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  useId,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { clamp } from '#shared/numbers.ts'
import { focusBack } from '../layers/keyboard.ts'
import { Icon } from './icon.tsx'

interface FieldProps {
  label: ReactNode
  error?: string | null
  hint?: ReactNode
  children: ReactNode
}

/** A labelled control; a single child gets the label's id. */
export function Field({ label, error, hint, children }: FieldProps) {
  const fresh = useId()
  const control = isValidElement(children) ? (children as ReactElement<ComponentProps<'input'>>) : null
  const id = control?.props.id ?? fresh
  const errorId = `${id}-error`
  return (
    <div className="field">
      <label htmlFor={control ? id : undefined}>
        {label} {hint && <span className="hint">— {hint}</span>}
      </label>
      {control ? cloneElement(control, error ? { id, 'aria-describedby': errorId } : { id }) : children}
      {error && (
        <span id={errorId} className="error" role="alert">
          {error}
        </span>
      )}
    </div>
  )
}

const join = (...names: (string | false | null | undefined)[]) => names.filter(Boolean).join(' ')

export function TextInput({ invalid, className, ...rest }: ComponentProps<'input'> & { invalid?: boolean }) {
  return (
    <input
      {...rest}
      className={join('input', invalid && 'invalid', className)}
      aria-invalid={invalid || undefined}
    />
  )
}

interface TextBoxProps extends ComponentProps<'textarea'> {
  value: string
}

/** A plain `textarea`. Given to one by React, the text would begin anew at each letter, and Ctrl+Z take back only the last. */
export function TextBox({ ref, value, ...rest }: TextBoxProps) {
  const field = useRef<HTMLTextAreaElement>(null)
  useImperativeHandle(ref, () => field.current!, [])
  useLayoutEffect(() => {
    if (field.current!.value !== value) field.current!.value = value
  }, [value])
  return <textarea ref={field} {...rest} />
}

export function TextArea({ invalid, className, ...rest }: TextBoxProps & { invalid?: boolean }) {
  return (
    <TextBox
      {...rest}
      className={join('input', invalid && 'invalid', className)}
      aria-invalid={invalid || undefined}
    />
  )
}

export function SearchBox(props: ComponentProps<'input'>) {
  return (
    <div className="search-box">
      <Icon name="search" size={18} />
      <TextInput type="search" aria-label={props.placeholder} {...props} />
    </div>
  )
}

interface ToggleProps {
  role?: 'switch'
  checked: boolean
  onChange: (checked: boolean) => void
  label: ReactNode
  description?: ReactNode
  disabled?: boolean
}

export function Toggle({ checked, onChange, label, description, disabled, role }: ToggleProps) {
  return (
    <label className={join('toggle-row', disabled && 'disabled')}>
      <span className="toggle-label">{label}</span>
      <input
        className="toggle"
        type="checkbox"
        role={role}
        checked={checked}
        disabled={disabled}
        onChange={(event) => onChange(event.currentTarget.checked)}
      />
      {description && <span className="toggle-desc">{description}</span>}
    </label>
  )
}

/** A row like a toggle's, with any control on the right. */
export function FormRow({
  label,
  description,
  children,
}: Pick<ToggleProps, 'label' | 'description'> & { children: ReactNode }) {
  return (
    <div className="form-row">
      <span className="toggle-label">{label}</span>
      <span className="form-row-control">{children}</span>
      {description && <span className="toggle-desc">{description}</span>}
    </div>
  )
}

interface SliderProps {
  value: number
  min: number
  max: number
  step?: number
  onChange: (value: number) => void
  format?: (value: number) => string
  id?: string
  /** Needed where no `Field` names it. */
  label?: string
  disabled?: boolean
}

/** What makes an input a slider. A finger that goes on to scroll the page leaves the value as it was. */
export function useRange(value: number, onChange: (value: number) => void): ComponentProps<'input'> {
  const before = useRef(value)
  return {
    type: 'range',
    value,
    onChange: ({ currentTarget }) => onChange(currentTarget.valueAsNumber),
    onPointerDown: () => void (before.current = value),
    onPointerCancel: () => value !== before.current && onChange(before.current),
  }
}

export function Slider({ value, min, max, step = 0.01, onChange, format, id, label, disabled }: SliderProps) {
  const range = useRange(value, onChange)
  const share = max > min ? clamp((value - min) / (max - min), 0, 1) : 0
  return (
    <div className="slider-row">
      <input
        className="slider"
        // The middle of the thumb never reaches the ends of the track.
        style={{ '--at': `calc(${share} * (100% - 22px) + 11px)` } as CSSProperties}
        {...{ id, min, max, step, disabled, ...range }}
        aria-label={label}
        aria-valuetext={format?.(value)}
      />
      {format && <span className="slider-value">{format(value)}</span>}
    </div>
  )
}

/** Arrow keys, Home and End move between the buttons of a group, as in a native one. */
export function arrowKeys(event: KeyboardEvent<HTMLElement>, selector: string, choose = true): void {
  const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>(selector)]
  const at = buttons.indexOf(event.currentTarget.ownerDocument.activeElement as HTMLElement)
  const last = buttons.length - 1
  const steps: Record<string, number> = {
    ArrowRight: at === last ? 0 : at + 1,
    ArrowDown: at === last ? 0 : at + 1,
    ArrowLeft: at <= 0 ? last : at - 1,
    ArrowUp: at <= 0 ? last : at - 1,
    Home: 0,
    End: last,
  }
  const next = buttons[steps[event.key] ?? -1]
  if (!next) return
  event.preventDefault()
  next.focus()
  if (choose) next.click()
}

export interface Tab<T extends string> {
  id: T
  label: ReactNode
  badge?: number | string | null
}

interface TabsProps<T extends string> {
  tabs: readonly Tab<T>[]
  value: T
  onChange: (id: T) => void
  label: string
}

export function Tabs<T extends string>({ tabs, value, onChange, label }: TabsProps<T>) {
  const chosen = tabs.some(({ id }) => id === value)
  return (
    <div
      className="tabs"
      role="tablist"
      aria-label={label}
      onKeyDown={(event) => arrowKeys(event, '[role=tab]')}
    >
      {tabs.map(({ id, label, badge }, at) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={id === value}
          tabIndex={id === value || (!chosen && at === 0) ? 0 : -1}
          className={join('grow', id === value && 'active')}
          onClick={() => onChange(id)}
        >
          {label}
          {Boolean(badge) && <span className="badge">{badge}</span>}
        </button>
      ))}
    </div>
  )
}

export interface Choice<T extends string | number> {
  value: T
  label: ReactNode
  description?: ReactNode
  /** A small picture before the label. */
  art?: ReactNode
  disabled?: boolean
}

interface ChoicesProps<T extends string | number> {
  choices: readonly Choice<T>[]
  value: T
  onChange: (value: T) => void
  /** One below the other: for long labels and descriptions. */
  stacked?: boolean
  label?: string
  id?: string
}

/** Cards of which one is chosen. */
export function Choices<T extends string | number>({
  choices,
  value,
  onChange,
  stacked,
  label,
  id,
}: ChoicesProps<T>) {
  const chosen = choices.some((choice) => choice.value === value)
  return (
    <div
      id={id}
      className="choices"
      data-stacked={stacked || undefined}
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => arrowKeys(event, '[role=radio]:not(:disabled)')}
    >
      {choices.map((choice, at) => (
        <button
          key={choice.value}
          type="button"
          className="choice"
          role="radio"
          aria-checked={choice.value === value}
          tabIndex={choice.value === value || (!chosen && at === 0) ? 0 : -1}
          disabled={choice.disabled}
          onClick={() => onChange(choice.value)}
        >
          {choice.art}
          <span>
            {choice.label}
            {choice.description && <small>{choice.description}</small>}
          </span>
        </button>
      ))}
    </div>
  )
}

export function Spinner({ large }: { large?: boolean }) {
  return <span className={large ? 'spinner lg' : 'spinner'} role="status" aria-label="Carregando" />
}

export interface BusyButtonProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  onClick?: (event: MouseEvent<HTMLButtonElement>) => unknown
  /** Shares the flag of a form that is sent in other ways, too. */
  busy?: boolean
  /** Each of several quick presses counts. Otherwise a double click asks the server once. */
  quick?: boolean
}

const DOUBLE_CLICK_MS = 350
/**
 * The last press or click that was no second half of a double click. The browser counts on for as long as one removes one
 * thing after the other: by its count alone only the first of five would go.
 */
let counted: globalThis.MouseEvent | undefined
if (globalThis.document) {
  const count = (event: globalThis.MouseEvent) => {
    const isLater = event.type === 'click' && event.timeStamp - (counted?.timeStamp ?? 0) >= DOUBLE_CLICK_MS
    if (event.detail < 2 || isLater) counted = event
  }
  addEventListener('click', count, true)
  // The press that closes a menu is followed by no click.
  addEventListener('mousedown', count, true)
}

/** Shows a spinner and takes no second click until the promise of its click settles. */
export function BusyButton({
  onClick,
  busy = false,
  quick = false,
  children,
  className = 'btn',
  disabled,
  type = 'button',
  ...rest
}: BusyButtonProps) {
  const [waiting, setWaiting] = useState(false)
  // Two clicks may come before the next redraw.
  const running = useRef(false)
  const press = async (event: MouseEvent<HTMLButtonElement>) => {
    // A form would be sent all the same.
    const isSecondHalf = event.detail > 1 && event.nativeEvent !== counted
    if (running.current || (isSecondHalf && !quick)) return event.preventDefault()
    const task = onClick?.(event)
    if (!(task instanceof Promise)) return
    running.current = true
    setWaiting(true)
    try {
      await task
    } finally {
      running.current = false
      setWaiting(false)
    }
  }
  const isBusy = busy || waiting
  const button = useRef<HTMLButtonElement>(null)
  useLayoutEffect(() => {
    // Whoever pressed it with the keyboard goes on from there: a disabled button loses the focus.
    if (!isBusy || document.activeElement !== button.current) return
    // It may go right after this, together with the screen that it led away from.
    return () => queueMicrotask(focusBack)
  }, [isBusy])
  return (
    <button
      ref={button}
      {...rest}
      type={type}
      className={className}
      disabled={disabled || isBusy}
      aria-busy={isBusy || undefined}
      // A click that fails reports it itself; what it let through is a fault for the log.
      onClick={(event) => void press(event).catch((error) => globalThis.reportError(error))}
    >
      {children}
      {isBusy && <Spinner />}
    </button>
  )
}
