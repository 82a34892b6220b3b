import type { App } from '../core/app.ts'
import { playAs } from '../house/players.ts'
import { isPlayed } from '../pets/social/neighbours.ts'
import { demoUser } from '../seed/demo.ts'

const NAMES = { duda: 'duda', teo: 'teodoro', rafa: 'rafa_r' } as const
export type Regular = keyof typeof NAMES
export const REGULARS: readonly Regular[] = ['duda', 'teo', 'rafa']

export const regular = (app: App, name: Regular): string => demoUser(app, NAMES[name])

/** One of the casino's regulars does what a person could. Undefined when it is refused, or somebody plays as them. */
export function playRegular(app: App, name: Regular, method: string, path: string, body?: object): unknown {
  const userId = regular(app, name)
  return isPlayed(app, userId) ? playAs(app, userId, method, path, body) : undefined
}
