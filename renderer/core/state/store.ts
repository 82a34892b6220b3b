import { useRef, useSyncExternalStore } from 'react'

type Update<T> = Partial<T> | ((state: T) => Partial<T>)
type Listener<T> = (state: T, previous: T) => void
export interface Store<T> {
  (): T
  <U>(selector: (state: T) => U): U
  getState: () => T
  setState: (update: Update<T>) => void
  subscribe: (listener: Listener<T>) => () => void
}

let depth = 0
let running: object | null = null
const waiting = new Set<() => void>()

/** Several changes that observers see as one: each store tells its listeners once, at the end. */
export function batch<T>(work: () => T): T {
  running ??= {}
  depth++
  try {
    return work()
  } finally {
    if (--depth === 0) {
      running = null
      const flushes = [...waiting]
      waiting.clear()
      for (const flush of flushes) flush()
    }
  }
}

/** In which batch a map was made: nobody has seen it yet, so it may still be changed in place. */
const madeIn = new WeakMap<object, object>()

/** A copy to write into. Within one batch a map is copied once: with thousands of entries a copy is what costs. */
export function writable<T extends object>(map: T): T {
  if (running && madeIn.get(map) === running) return map
  const copy = { ...map }
  if (running) madeIn.set(copy, running)
  return copy
}

/** Runs once, at the end of the running batch; without one, at once. */
export function afterBatch(work: () => void): void {
  if (depth) waiting.add(work)
  else work()
}

/** Equal when identical, or when arrays or plain records whose fields are identical. */
function same(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false
  const proto = Object.getPrototypeOf(a)
  if (proto !== Object.getPrototypeOf(b) || (proto !== Array.prototype && proto !== Object.prototype))
    return false
  const keys = Object.keys(a)
  return (
    keys.length === Object.keys(b).length &&
    keys.every((key) => Object.hasOwn(b, key) && Object.is(Reflect.get(a, key), Reflect.get(b, key)))
  )
}

export function createStore<T extends object>(
  init: (set: Store<T>['setState'], get: () => T) => T,
): Store<T> {
  const listeners = new Set<Listener<T>>()
  let state: T
  let told: T
  const getState = () => state
  const tell = () => {
    const previous = told
    told = state
    for (const listener of [...listeners]) listener(state, previous)
  }
  const setState = (update: Update<T>) => {
    state = { ...state, ...(typeof update === 'function' ? update(state) : update) }
    afterBatch(tell)
  }
  const subscribe = (listener: Listener<T>) => {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }
  state = told = init(setState, getState)

  // Keeping the last equal value lets a selector build an array or a record without redrawing for ever.
  const useStore = <U>(selector: (state: T) => U = (s) => s as unknown as U): U => {
    const last = useRef<U>(undefined)
    return useSyncExternalStore(subscribe, () => {
      const next = selector(state)
      return same(last.current, next) ? (last.current as U) : (last.current = next)
    })
  }
  return Object.assign(useStore, { getState, setState, subscribe }) as Store<T>
}
