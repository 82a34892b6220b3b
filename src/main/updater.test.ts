import { EventEmitter } from 'node:events'
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { DEFAULT_API_URL } from '#shared/host/addresses.ts'
import type * as StandIn from '../devshell/index.ts'

const engine = Object.assign(new EventEmitter(), {
  setFeedURL: vi.fn(),
  checkForUpdates: vi.fn(),
  downloadUpdate: vi.fn(),
  quitAndInstall: vi.fn(),
})
vi.mock('node:module', async (original) => ({
  ...(await original<object>()),
  createRequire: () => () => ({ autoUpdater: engine }),
}))

/** The module in an installed copy that has just been started. */
async function installed(apiUrl = DEFAULT_API_URL) {
  vi.resetModules()
  const electron = await import('electron')
  const { app } = electron
  const { dialog } = electron as unknown as typeof StandIn
  Object.assign(app, { isPackaged: true })
  app.setPath('userData', folder)
  app.setPath('exe', join(folder, 'Bramblo.exe'))
  const { saveConfig } = await import('./config.ts')
  saveConfig({ apiUrl })
  const { host } = await import('./host.ts')
  return { ...(await import('./updater.ts')), host, dialog }
}
let folder: string
/** The answer of the feed: an update that is downloaded a moment later, or nothing new. */
function feed(version?: string) {
  engine.checkForUpdates.mockResolvedValue({ isUpdateAvailable: !!version, updateInfo: { version } })
  engine.downloadUpdate.mockImplementation(async () => {
    setTimeout(() => engine.emit('update-downloaded', { version }), 500)
  })
}

beforeEach(() => {
  vi.useFakeTimers()
  engine.removeAllListeners()
  folder = mkdtempSync(join(tmpdir(), 'updater-'))
  writeFileSync(join(folder, 'Uninstall Bramblo.exe'), '')
  vi.resetAllMocks()
})

test('follows a download to its end, and doesn’t check again', async () => {
  const { checkForUpdates, getUpdateStatus } = await installed()
  feed('1.2.0')
  await checkForUpdates()
  expect(engine.setFeedURL).toHaveBeenCalledWith({
    provider: 'generic',
    url: `${DEFAULT_API_URL}/api/v1/updates`,
  })
  engine.emit('download-progress', { percent: 41.6 })
  expect(await checkForUpdates()).toEqual({ state: 'downloading', version: '1.2.0', percent: 42 })
  await vi.advanceTimersByTimeAsync(500)
  engine.emit('error', new Error('tarde demais'))
  engine.emit('download-progress', { percent: 50 })
  expect(getUpdateStatus()).toEqual({ state: 'ready', version: '1.2.0' })
  expect(engine.checkForUpdates).toHaveBeenCalledTimes(1)
})

test('reports a feed that is no YAML in one short line', async () => {
  const { checkForUpdates } = await installed()
  engine.checkForUpdates.mockRejectedValue(new Error(`Cannot parse update info${'x'.repeat(300)}\n<html>`))
  const status = await checkForUpdates()
  expect(status).toMatchObject({ state: 'error', message: expect.stringMatching(/^Cannot parse.{188}$/) })
})

test.each([
  ['http://api.exemplo.test', 'disabled'],
  ['http://127.0.0.1:4000', 'none'],
])('a server at %s: %s', async (apiUrl, state) => {
  feed()
  expect((await (await installed(apiUrl)).checkForUpdates()).state).toBe(state)
})

test('from another address it installs nothing that the user has not confirmed', async () => {
  feed('6.6.6')
  const focused = vi.fn(() => false)
  /** A start of the program: its own check, or the user's, and how the question ends if it comes. */
  async function check(byUser: boolean, response?: number) {
    const program = await installed('https://outro.test:8443')
    program.host.win = { isFocused: focused } as never
    Object.assign(program.dialog, { response })
    const { state } = await program.checkForUpdates(byUser)
    await vi.advanceTimersByTimeAsync(500)
    return [state, program.dialog.asked.length, engine.downloadUpdate.mock.calls.length]
  }
  expect(await check(false, 1)).toEqual(['none', 0, 0]) // the user is elsewhere
  focused.mockReturnValue(true)
  expect(await check(false)).toEqual(['disabled', 1, 0])
  expect(await check(false, 1)).toEqual(['disabled', 0, 0]) // not asked again
  expect(await (await installed('https://outro.test:8443')).startupUpdate(vi.fn())).toBe(false)
  expect(await check(true, 1)).toEqual(['downloading', 1, 1])
  expect(await check(false)).toEqual(['downloading', 0, 2])

  const elsewhere = await installed('https://mais-um.test')
  elsewhere.host.win = { isFocused: focused } as never
  expect((await elsewhere.checkForUpdates()).state).toBe('disabled')
  expect(elsewhere.dialog.asked[0]!.detail).toContain('https://mais-um.test\n')
  expect(engine.downloadUpdate).toHaveBeenCalledTimes(2)
})

test('what another address answers late is not taken for the own server’s', async () => {
  const { checkForUpdates } = await installed('https://outro.test')
  const { saveConfig } = await import('./config.ts')
  let answer = (_found: object) => {}
  // The library gives a check that is under way to whoever asks for another.
  engine.checkForUpdates.mockReturnValue(new Promise((ok) => (answer = ok)))
  const checks = ['https://outro.test', 'http://outro.test', DEFAULT_API_URL].map((apiUrl) => {
    saveConfig({ apiUrl })
    return checkForUpdates()
  })
  await vi.advanceTimersByTimeAsync(0)
  answer({ isUpdateAvailable: true, updateInfo: { version: '6.6.6' } })
  await Promise.all(checks)
  expect(engine.downloadUpdate).not.toHaveBeenCalled()
})

test('at the start it installs an update once, and opens when the installer does nothing', async () => {
  feed('1.2.0')
  const first = await installed()
  const progress = vi.fn()
  const start = first.startupUpdate(progress)
  await vi.advanceTimersByTimeAsync(2000)
  expect(progress.mock.calls.map(([state]) => state)).toEqual(['check', 'download', 'download', 'install'])
  expect(engine.quitAndInstall).toHaveBeenCalledTimes(1)
  expect(first.host.quitting).toBe(true)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await start).toBe(false)
  expect(first.host.quitting).toBe(false)

  const second = (await installed()).startupUpdate(progress)
  await vi.advanceTimersByTimeAsync(2000)
  expect(await second).toBe(false)
  expect(engine.quitAndInstall).toHaveBeenCalledTimes(1)
})

test('a server that never answers holds the start for ten seconds', async () => {
  engine.checkForUpdates.mockReturnValue(new Promise(() => {}))
  const start = (await installed()).startupUpdate(vi.fn())
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await start).toBe(false)
})
