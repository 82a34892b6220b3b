import { app, safeStorage } from 'electron'
import { existsSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { DEFAULT_API_URL } from '#shared/host/addresses.ts'
import { pretendPlatform } from '../../test/platform.ts'
import { readToken, writeToken } from './token-store.ts'

const TOKEN = 'abcdefghij_0123456789-XYZ'
let file: string

beforeEach(() => {
  const folder = mkdtempSync(join(tmpdir(), 'token-'))
  app.setPath('userData', folder)
  file = join(folder, 'session.bin')
  vi.unstubAllEnvs()
})

test('keeps the token encrypted, and forgets it', async () => {
  await writeToken(TOKEN)
  expect(readFileSync(file, 'utf8')).not.toContain(TOKEN)
  expect(await readToken()).toBe(TOKEN)
  await writeToken(null)
  expect(existsSync(file)).toBe(false)
  await writeToken(null)
  expect(await readToken()).toBeNull()
})

test('a sign-out is not overtaken by the sign-in before it', async () => {
  await Promise.all([writeToken(TOKEN), writeToken(null)])
  expect(existsSync(file)).toBe(false)
})

test('a damaged file means that nobody is signed in', async () => {
  writeFileSync(file, 'lixo')
  expect(await readToken()).toBeNull()
})

test.each([
  ['sound', { apiUrl: 'https://turma.test' }, true],
  ['missing', undefined, false],
  ['no record', 'lixo', false],
  ['reset, with the address of another server', { apiUrl: 'https://turma.test', window: 1 }, false],
  ['reset, with the default address', { apiUrl: DEFAULT_API_URL, window: 1 }, true],
])('the token goes to no other server when the configuration is %s', async (_what, config, stays) => {
  await writeToken(TOKEN)
  if (config) writeFileSync(join(dirname(file), 'config.json'), JSON.stringify(config))
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.resetModules()
  const electron = await import('electron')
  electron.app.setPath('userData', dirname(file))
  const { dropStrayToken } = await import('./token-store.ts')
  dropStrayToken()
  expect(existsSync(file)).toBe(stays)
})

test('refuses what is no token, and keeps the old one', async () => {
  await writeToken(TOKEN)
  await expect(writeToken('com espaço, 20 letras')).rejects.toThrow('token inválido')
  expect(await readToken()).toBe(TOKEN)
})

test.each([
  [
    'no protected storage',
    () => vi.spyOn(safeStorage, 'isAsyncEncryptionAvailable').mockResolvedValue(false),
  ],
  [
    'a key that everybody knows',
    () => vi.spyOn(safeStorage, 'getSelectedStorageBackend').mockReturnValue('basic_text'),
  ],
])('with %s nothing is written, and a local server’s token serves all the same', async (_what, lack) => {
  pretendPlatform('linux')
  await writeToken(TOKEN)
  lack()
  await writeToken(TOKEN)
  expect(existsSync(file)).toBe(false)
  vi.stubEnv('TALVIO_API_URL', 'http://127.0.0.1:4000')
  vi.stubEnv('TALVIO_DEV_TOKEN', TOKEN)
  expect(await readToken()).toBe(TOKEN)
  expect(existsSync(file)).toBe(false)
})

test.each([
  ['http://127.0.0.1:4000', true],
  ['http://localhost:4000', false],
  ['https://api.exemplo.test', false],
  ['http://127.0.0.1.mal.test', false],
])('a development token counts with the server %s: %s', async (api, counts) => {
  vi.stubEnv('TALVIO_API_URL', api)
  vi.stubEnv('TALVIO_DEV_TOKEN', TOKEN)
  expect(await readToken()).toBe(counts ? TOKEN : null)
})
