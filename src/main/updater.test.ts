import { EventEmitter } from 'node:events'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'

const engine = Object.assign(new EventEmitter(), {
  setFeedURL: vi.fn(),
  checkForUpdates: vi.fn(),
  quitAndInstall: vi.fn(),
})
vi.mock('node:module', async (original) => ({
  ...(await original<object>()),
  createRequire: () => () => ({ autoUpdater: engine }),
}))

/** The module in an installed copy that has just been started. */
async function installed(apiUrl = 'https://api.exemplo.test/') {
  vi.resetModules()
  const { app } = await import('electron')
  Object.assign(app, { isPackaged: true })
  app.setPath('userData', folder)
  const { saveConfig } = await import('./config.ts')
  saveConfig({ apiUrl })
  const { host } = await import('./host.ts')
  return { ...(await import('./updater.ts')), host }
}
let folder: string
/** The answer of the feed: an update that is downloaded a moment later, or nothing new. */
const feed = (version?: string) =>
  engine.checkForUpdates.mockImplementation(async () => {
    if (version) {
      engine.emit('update-available', { version })
      setTimeout(() => engine.emit('update-downloaded', { version }), 500)
    }
    return { isUpdateAvailable: !!version }
  })

beforeEach(() => {
  vi.useFakeTimers()
  engine.removeAllListeners()
  folder = mkdtempSync(join(tmpdir(), 'updater-'))
  vi.resetAllMocks()
})

test('follows a download to its end, and doesn’t check again', async () => {
  const { checkForUpdates, getUpdateStatus } = await installed()
  feed('1.2.0')
  await checkForUpdates()
  expect(engine.setFeedURL).toHaveBeenCalledWith({
    provider: 'generic',
    url: 'https://api.exemplo.test/api/v1/updates',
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
