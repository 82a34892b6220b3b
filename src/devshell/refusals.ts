/** What Electron refuses, so that no test passes with it. */

/** Unknown in a test that uses the stand-in without starting it. */
let phase: 'loading' | 'ready' | undefined
export const enter = (next: typeof phase) => void (phase = next)

export function onlyReady(what: string): void {
  if (phase === 'loading') throw new Error(`${what} can't be used before the app is ready`)
}
export function onlyLoading(what: string): void {
  if (phase === 'ready') throw new Error(`${what} should be called before the app is ready`)
}

export function onlyWhole(bounds: object): void {
  if (!Object.values(bounds).every(Number.isInteger))
    throw new TypeError('Error processing argument at index 0, conversion failure')
}

const STILL_ANSWERS = new Set(['constructor', 'isDestroyed'])
/** From now on the object answers as Electron's do once they are gone. `own` are names that only the stand-in uses. */
export function refuseAll(gone: object, own: string[]): void {
  const refuse = () => {
    throw new TypeError('Object has been destroyed')
  }
  for (const name of Object.getOwnPropertyNames(Object.getPrototypeOf(gone)))
    if (!STILL_ANSWERS.has(name) && !own.includes(name)) Object.defineProperty(gone, name, { value: refuse })
}
