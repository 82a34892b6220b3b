import { app, safeStorage } from 'electron'
import { readFileSync, rmSync, truncateSync } from 'node:fs'
import { join } from 'node:path'
import { fellBackToDefaultServer } from './config.ts'
import { patiently, writeWhole } from './files.ts'

const file = () => join(app.getPath('userData'), 'session.bin')
const isToken = (text: string) => /^[\w-]{20,200}$/.test(text)

/** A token for development and tests, taken with a server on this machine alone. */
function devToken(): string | undefined {
  const { TALVIO_DEV_TOKEN, TALVIO_API_URL = '' } = process.env
  if (!TALVIO_DEV_TOKEN || !URL.canParse(TALVIO_API_URL)) return undefined
  const { protocol, hostname } = new URL(TALVIO_API_URL)
  return protocol === 'http:' && hostname === '127.0.0.1' ? TALVIO_DEV_TOKEN : undefined
}

export function readToken(): string | null {
  try {
    const token = devToken()
    if (token) writeToken(token)
    if (!safeStorage.isEncryptionAvailable()) return null
    const text = safeStorage.decryptString(patiently(() => readFileSync(file()), 6))
    return isToken(text) ? text : null
  } catch {
    return null // nobody is signed in, or the file belongs to another user of this computer
  }
}

/** A token opens the account to whoever gets it: when its server's address is lost, it goes too. */
export function dropStrayToken(): void {
  if (fellBackToDefaultServer()) writeToken(null)
}

export function writeToken(token: string | null): void {
  if (token && !isToken(token)) throw new Error('token inválido')
  if (token && safeStorage.isEncryptionAvailable())
    return writeWhole(file(), safeStorage.encryptString(token))
  // Never in clear: without protected storage the sign-in lasts as long as the program runs.
  try {
    rmSync(file(), { force: true })
  } catch {
    truncateSync(file()) // held by another program; an empty file signs out as well
  }
}
