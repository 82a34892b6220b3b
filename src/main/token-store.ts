import { lane } from '#shared/lane.ts'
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

/** Linux without a keyring encrypts with a key that everybody knows. */
async function isProtected(): Promise<boolean> {
  if (!(await safeStorage.isAsyncEncryptionAvailable())) return false
  return process.platform !== 'linux' || safeStorage.getSelectedStorageBackend() !== 'basic_text'
}

/** Encrypting takes a while: a sign-out must not be overtaken by the sign-in before it. */
const inTurn = lane()

export const readToken = (): Promise<string | null> => inTurn(read)
export const writeToken = (token: string | null): Promise<void> => inTurn(() => write(token))

/** A token opens the account to whoever gets it: when its server's address is lost, it goes too. */
export function dropStrayToken(): void {
  if (fellBackToDefaultServer()) forget()
}

async function read(): Promise<string | null> {
  try {
    const token = devToken()
    if (token) {
      await write(token)
      return token
    }
    if (!(await isProtected())) return null
    const stored = patiently(() => readFileSync(file()), 6)
    const { result, shouldReEncrypt } = await safeStorage.decryptStringAsync(stored)
    if (!isToken(result)) return null
    // The system has a new key. Where the file can't be written now, the old one still opens it.
    if (shouldReEncrypt) await write(result).catch(() => {})
    return result
  } catch {
    return null // nobody is signed in, or the file belongs to another user of this computer
  }
}

async function write(token: string | null): Promise<void> {
  if (token && !isToken(token)) throw new Error('token inválido')
  if (token && (await isProtected())) return writeWhole(file(), await safeStorage.encryptStringAsync(token))
  // Never in clear: without protected storage the sign-in lasts as long as the program runs.
  forget()
}

function forget(): void {
  try {
    rmSync(file(), { force: true })
  } catch {
    truncateSync(file()) // held by another program; an empty file signs out as well
  }
}
