import { useEffect, useEffectEvent, useState } from 'react'
import { errorText, isCancelled } from '../../net/errors.ts'

export interface Load<T> {
  /** Undefined until the first success. */
  value: T | undefined
  loading: boolean
  error: string | null
  /** Loads again; what is shown stays until the answer. */
  reload: () => void
  /** For changes made here, such as a removed entry. */
  set: (update: (value: T) => T) => void
}

/**
 * Loads when the component appears and whenever an input changes. An answer that another request has overtaken is
 * dropped. With `keepOld` the former inputs' value stays until the new one is there.
 */
export function useLoad<T>(
  loader: (signal: AbortSignal) => Promise<T>,
  inputs: readonly (string | number | boolean | null | undefined)[],
  keepOld = false,
): Load<T> {
  const key = JSON.stringify(inputs)
  const [turn, setTurn] = useState(0)
  const asked = `${turn} ${key}`
  const [state, setState] = useState<{ answered?: string; key: string; value?: T; error: string | null }>({
    key,
    error: null,
  })
  const load = useEffectEvent(loader)

  useEffect(() => {
    const ending = new AbortController()
    const { signal } = ending
    const run = async () => {
      try {
        const value = await load(signal)
        if (!signal.aborted) setState({ answered: asked, key, value, error: null })
      } catch (error) {
        if (signal.aborted) return
        setState((now) => ({
          answered: asked,
          key,
          value: now.key === key || keepOld ? now.value : undefined,
          error: isCancelled(error) ? null : errorText(error),
        }))
      }
    }
    void run()
    return () => ending.abort()
  }, [asked, key, keepOld])

  const current = state.key === key
  return {
    value: current || keepOld ? state.value : undefined,
    loading: state.answered !== asked,
    error: current ? state.error : null,
    reload: () => setTurn((now) => now + 1),
    set: (update) =>
      setState((now) => (now.value === undefined ? now : { ...now, value: update(now.value) })),
  }
}
