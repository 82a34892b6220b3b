import { type ComponentType, createElement, lazy } from 'react'
import { NOT_LOADED_TEXT } from '../../net/errors.ts'

let shownFailures = 0
/** The user has seen a failure; whatever is shown again afterwards may try again. */
export function failureShown(): void {
  shownFailures++
}

const waiting = new Set<() => void>()
/** Calls back whenever the code of a lazy component has come, until the result is called. */
export function onLazyLoad(listener: () => void): () => void {
  waiting.add(listener)
  return () => void waiting.delete(listener)
}

/** A component whose code comes when it is first shown. React's `lazy` alone would keep a failed load for ever. */
export function lazily<P extends object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  let failedBefore = Infinity
  const code = async () => {
    try {
      return { default: await load() }
    } catch (cause) {
      failedBefore = shownFailures
      throw new Error(NOT_LOADED_TEXT, { cause })
    }
  }
  const fresh = () =>
    lazy(() => {
      const loading = code()
      // React must know of it before them: if it draws for another reason just then, it would miss it.
      queueMicrotask(() => loading.then(() => waiting.forEach((listener) => listener())).catch(() => {}))
      return loading
    }) as unknown as ComponentType<P>
  let Screen = fresh()
  return function Lazily(props: P) {
    if (shownFailures > failedBefore) {
      failedBefore = Infinity
      Screen = fresh()
    }
    return createElement(Screen, props)
  }
}
