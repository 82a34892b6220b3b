import type { ReactNode } from 'react'
import { BusyButton, Spinner } from '../controls/controls.tsx'
import { EmptyState } from './empty-state.tsx'
import type { Load } from './use-load.ts'
import './loaded.css'

interface LoadedProps<T> {
  from: Pick<Load<T>, 'value' | 'loading' | 'error' | 'reload'>
  /** Shown instead of an empty list. */
  empty?: ReactNode
  children: (value: T) => ReactNode
}

export const Waiting = () => (
  <div className="loaded-wait">
    <Spinner large />
  </div>
)

/** What was loaded, or its loading, error or empty state. A failed reload leaves the old content in sight. */
export function Loaded<T>({ from, empty, children }: LoadedProps<T>) {
  const { value, loading, error, reload } = from
  const retry = (
    <BusyButton className="btn sm secondary" busy={loading} onClick={reload}>
      Tentar de novo
    </BusyButton>
  )
  if (value === undefined) {
    if (!error) return <Waiting />
    return (
      <EmptyState mascot="triste" title={error}>
        {retry}
      </EmptyState>
    )
  }
  const isEmpty = empty !== undefined && Array.isArray(value) && value.length === 0
  return (
    <>
      {error && (
        <p className="loaded-error" role="alert">
          <span className="error grow">{error}</span>
          {retry}
        </p>
      )}
      {isEmpty ? empty : children(value)}
    </>
  )
}
