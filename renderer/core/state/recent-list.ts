/*
 * Keeps a short list of texts under one storage key. It is read afresh for each call, so no copy
 * here can go stale.
 */
import { readStored, writeStored } from './stored.ts'

/** The texts that this device used last, the newest first. */
export function recentList(key: string, max: number) {
  const read = (): string[] =>
    (readStored<unknown[]>(key, Array.isArray) ?? [])
      .filter((entry): entry is string => typeof entry === 'string')
      .slice(0, max)
  // A text used again moves to the front.
  const remember = (entry: string): void =>
    writeStored(key, [entry, ...read().filter((other) => other !== entry)].slice(0, max))
  const forget = (): void => writeStored(key)
  return { read, remember, forget }
}
