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

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A stored record, whose fields the caller checks; an empty one where there is none. */
export const readStoredRecord = (key: string): Record<string, unknown> => readStored(key, isRecord) ?? {}

/** Single words, such as "off", are kept without quotes. */
export function readStoredWord(key: string): string | null {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

export function writeStoredWord(key: string, word: string): void {
  try {
    localStorage.setItem(key, word)
  } catch (error) {
    console.error('Não foi possível guardar neste computador:', key, error)
  }
}
