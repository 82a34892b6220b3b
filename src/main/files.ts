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
  writeFileSync(beside, data, { mode: 0o600 })
  patiently(() => renameSync(beside, file), 4)
}
