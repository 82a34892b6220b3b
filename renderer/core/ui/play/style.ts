import type { CSSProperties } from 'react'

export const classes = (...names: (string | false | null | undefined)[]): string =>
  names.filter(Boolean).join(' ')

/** `cssVars({ tone: 'red' })` sets `--tone`. */
export const cssVars = (values: Record<string, string | number | undefined>): CSSProperties =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [`--${name}`, value]))

/** Between 0 and 1, also of a whole of nothing. */
export const shareOf = (part: number, whole: number): number =>
  whole > 0 && part > 0 ? Math.min(1, part / whole) : 0
