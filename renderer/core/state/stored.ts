/**
 * A value that this device keeps. `form` says whether what was found can be used: people and older versions leave
 * all kinds of things in local storage.
 */
export function readStored<T>(key: string, form: (value: unknown) => value is T): T | undefined {
  try {
    const value: unknown = JSON.parse(localStorage.getItem(key) ?? 'null')
    return form(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** Full or forbidden storage only costs the value its life past this page. */
export function writeStored(key: string, value: unknown): void {
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch (error) {
    console.error('Não foi possível guardar neste computador:', key, error)
  }
}
