import type { Load } from '#core/ui/loading/use-load.ts'

/** The figures of other filters stay until the new ones are there, but not when those can't be had. */
export const freshOnly = <T>(load: Load<T>): Load<T> => (load.error ? { ...load, value: undefined } : load)
