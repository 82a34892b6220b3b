import { app } from 'electron'
import { existsSync, mkdirSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, describe, expect, test, vi } from 'vitest'

let folder: string
const file = (name = 'config.json') => join(folder, name)
const stored = () => JSON.parse(readFileSync(file(), 'utf8'))

/** The module as a new start of the program has it. */
async function fresh() {
  vi.resetModules()
  const electron = await import('electron')
  electron.app.setPath('userData', folder)
  return import('./config.ts')
}

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'config-'))
  app.setPath('userData', folder)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.unstubAllEnvs()
})

test('a first start writes the defaults, with the shortcut of the overlay editor added once', async () => {
  const { loadConfig, writeSeededConfig, saveConfig } = await fresh()
  loadConfig()
  expect(existsSync(file())).toBe(false) // a second start reads before it knows that it is one
  writeSeededConfig()
  expect(stored().shortcuts.customList.map((entry: { id: string }) => entry.id)).toEqual([
    'sc-mute',
    'sc-deafen',
    'sc-overlay',
    'sc-ovl-edit',
  ])
  saveConfig({ shortcuts: { ...loadConfig().shortcuts, customList: [] } })
  expect((await fresh()).loadConfig().shortcuts.customList).toEqual([])
})

describe('a file that can not be used gives the defaults and is kept', () => {
  test.each([
    ['broken', '{"apiUrl":'],
    ['empty', ''],
    ['with one bad value', '{"startMinimized":true,"window":{"width":1,"height":1,"maximized":false}}'],
  ])('%s', async (_what, text) => {
    writeFileSync(file(), text)
    const { loadConfig, writeSeededConfig } = await fresh()
    expect(loadConfig().startMinimized).toBe(false)
    writeSeededConfig()
    expect(readFileSync(file('config.invalido.json'), 'utf8')).toBe(text)
    expect(stored().window.width).toBe(1280)
  })
})

test('a write that fails leaves the old file whole', async () => {
  const { saveConfig } = await fresh()
  saveConfig({ startMinimized: true })
  const before = readFileSync(file(), 'utf8')
  mkdirSync(file('config.json.tmp'))
  expect(() => saveConfig({ startMinimized: false })).toThrow()
  expect(readFileSync(file(), 'utf8')).toBe(before)
})

test('the page changes exactly the fields that it names, and only those that it may', async () => {
  const { loadConfig, parseRendererPatch } = await fresh()
  const { audio } = loadConfig()
  const { inputProfile: _profile, ...older } = audio
  const { inputVolume: _volume, ...broken } = audio
  expect(parseRendererPatch({})).toEqual({})
  expect(parseRendererPatch({ startMinimized: true, mediaUrl: 'x', window: 1, ovlSeeded: false })).toEqual({
    startMinimized: true,
  })
  expect(parseRendererPatch({ audio: older }).audio?.inputProfile).toBe('isolation')
  expect(() => parseRendererPatch({ audio: broken })).toThrow()
  expect(() => parseRendererPatch({ apiUrl: 'javascript:alert(1)' })).toThrow()
})

test.each([
  ['http://127.0.0.1:4000', 'http://127.0.0.1:4000'],
  ['nada', 'https://api.bramblo.example'],
])('the address %s of the environment gives %s', async (given, held) => {
  vi.stubEnv('TALVIO_API_URL', given)
  const { loadConfig } = await fresh()
  expect(loadConfig().apiUrl).toBe(held)
})
