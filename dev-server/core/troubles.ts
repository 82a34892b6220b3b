import { pathFits } from './routes.ts'

/** What goes wrong with a call. */
export interface Trouble {
  /** Milliseconds until it is carried out. */
  delay?: number
  /** Milliseconds until the finished answer leaves. */
  answerDelay?: number
  /** The status to answer with, instead of carrying it out. */
  fail?: number
  message?: string
  /** The connection breaks: before it is carried out, or after. */
  cut?: 'request' | 'answer'
}

interface Planned extends Trouble {
  method: string
  pattern: string
  arrived?: () => void
  hold?: Promise<void>
  holdAnswer?: Promise<void>
}

/** Troubles planned by a test, each for the next call that fits. */
export function createTroubles() {
  const planned: Planned[] = []
  return {
    next: (method: string, pattern: string, trouble: Trouble) =>
      void planned.push({ method, pattern, ...trouble }),
    /** Holds a call back, or its finished answer, until `release`; `arrived` tells that it has come so far. */
    hold: (method: string, pattern: string, what: 'request' | 'answer' = 'request') => {
      let release = () => {}
      const held = new Promise<void>((resolve) => (release = resolve))
      const arrived = new Promise<void>((resolve) => {
        planned.push({
          method,
          pattern,
          arrived: resolve,
          [what === 'request' ? 'hold' : 'holdAnswer']: held,
        })
      })
      return { arrived, release }
    },
    take(method: string, path: string): Planned | undefined {
      const at = planned.findIndex((trouble) => trouble.method === method && pathFits(trouble.pattern, path))
      return at < 0 ? undefined : planned.splice(at, 1)[0]
    },
  }
}

export type Troubles = ReturnType<typeof createTroubles>
