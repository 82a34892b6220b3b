/**
 * A value that this device keeps. `form` says whether what was found can be used: people and older versions leave
 * all kinds of things in local storage.
 */
export function readStored<T>(key: string, form: (value: unknown) => value is T): T | undefined {
  try {
    const value: unknown = JSON.parse(readStoredWord(key) ?? 'null')
    return form(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** Without a value the key is forgotten. */
export const writeStored = (key: string, value?: unknown): void => writeStoredWord(key, JSON.stringify(value))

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

/** Full or forbidden storage only costs the word its life past this page. */
export function writeStoredWord(key: string, word: string | undefined): void {
  try {
    if (word === undefined) localStorage.removeItem(key)
    else localStorage.setItem(key, word)
  } catch (error) {
    console.error('Não foi possível guardar neste computador:', key, error)
  }
}
