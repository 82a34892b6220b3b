import { mkdirSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const BUSY = new Set(['EPERM', 'EACCES', 'EBUSY'])

/** Tries again when another program, such as a virus scanner, holds the file for a moment. */
export function patiently<T>(work: () => T, attempts: number): T {
  for (let attempt = 1; ; attempt++) {
    try {
      return work()
    } catch (error) {
      if (attempt === attempts || !BUSY.has((error as NodeJS.ErrnoException).code ?? '')) throw error
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 50)
    }
  }
}

/** Writes a file whole or not at all, readable for its owner alone. */
export function writeWhole(file: string, data: string | Uint8Array): void {
  mkdirSync(dirname(file), { recursive: true })
  const beside = `${file}.tmp`
  // Without the flush a power cut leaves the new name on an empty file.
  writeFileSync(beside, data, { mode: 0o600, flush: true })
  patiently(() => renameSync(beside, file), 4)
}

/** Why the system refused a file, for people; undefined for other errors. */
export function fileErrorText(error: unknown): string | undefined {
  const { code, syscall } = (error ?? {}) as NodeJS.ErrnoException
  if (!code || !syscall) return undefined
  if (code === 'ENOSPC' || code === 'EDQUOT') return 'o disco deste computador está cheio'
  return 'este computador não deixou ler ou gravar um arquivo do Bramblo'
}
