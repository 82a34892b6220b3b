import { spawnSync } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, resolve } from 'node:path'
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import type { TalvioBridge } from '#shared/host/bridge.ts'
import { startClient, type ClientOptions } from './client.ts'
import { recordPassing } from './passing.ts'
import { startSmallSite } from './small-site.ts'

declare const talvio: TalvioBridge
const root = resolve(import.meta.dirname, '../..')
const until = <T>(work: () => T) => vi.waitFor(work, { timeout: 500_000, interval: 30 })

let site: Awaited<ReturnType<typeof startSmallSite>>
beforeAll(async () => void (site = await startSmallSite()))
afterAll(() => site.close())

/** A client for this test alone. */
async function start(options: ClientOptions = {}) {
  const client = await startClient({
    pages: site.url,
    ...options,
    env: { TALVIO_API_URL: site.url, ...options.env },
  })
  onTestFinished(client.close)
  const visible = () =>
    client.evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows().map((win) => win.isVisible()))
  await client.page.locator('#oi').waitFor()
  // The window comes up with its first picture, which may be later than the page's load.
  if (!options.args?.includes('--hidden')) await until(async () => expect(await visible()).toEqual([true]))
  return { ...client, visible }
}

test('the page reaches the host, and nothing else of the system', async () => {
  const { page } = await start()
  expect(await page.evaluate(() => talvio.info())).toMatchObject({
    platform: process.platform,
    packaged: false,
  })
  expect(await page.evaluate(() => Object.isFrozen(talvio))).toBe(true)
  const refused = page.evaluate(() => talvio.setBadge(-1).catch((error: Error) => error.message))
  expect(await refused).toMatch(/^Pedido recusado \(window:badge\)/)
})

test('a subscription ends once, and only its own', async () => {
  const client = await start()
  const heard = await client.page.evaluate(() => {
    const heard: string[] = []
    Object.assign(globalThis, { heard })
    const listener = (link: string) => void heard.push(link)
    const stop = talvio.onDeepLink(listener)
    talvio.onDeepLink(listener)
    stop()
    stop()
    return talvio.takeDeepLink()
  })
  expect(heard).toBeNull()
  const args = [
    '-r',
    `${root}/dist/devshell/index.cjs`,
    `${root}/dist/main/index.cjs`,
    'bramblo://invite/abc',
  ]
  const env = { ...process.env, TALVIO_USER_DATA: client.userData, DEVSHELL_HEADLESS: '1' }
  expect(spawnSync(process.execPath, args, { env, timeout: 500_000 }).status).toBe(0)
  await until(async () =>
    expect(await client.page.evaluate('globalThis.heard')).toEqual(['bramblo://invite/abc']),
  )
})

test('the page stays where it is, and links leave the program', async () => {
  const { page, evaluate } = await start()
  expect(await page.evaluate(() => window.open('https://exemplo.test/fora'))).toBeNull()
  await page.evaluate(() => void (location.href = 'https://exemplo.test/longe'))
  await until(async () =>
    expect(await evaluate(({ shell }) => shell.opened)).toEqual(['https://exemplo.test/fora']),
  )
  expect(page.url()).toBe(site.url)
})

test('a share gets the picked source, once', async () => {
  const { page } = await start()
  await page.locator('#oi').click()
  const share = () =>
    page.evaluate(() =>
      navigator.mediaDevices.getDisplayMedia({ video: true }).then(
        (stream) => stream.getVideoTracks().length,
        (error: Error) => error.name,
      ),
    )
  expect(await share()).toBe('NotAllowedError')
  const [source] = await page.evaluate(() => talvio.screen.getSources())
  await page.evaluate((id) => talvio.screen.select(id, false), source!.id)
  expect(await share()).toBe(1)
  expect(await share()).toBe('NotAllowedError')
})

test('opens, places and closes the windows over a game', async () => {
  const { page, evaluate } = await start()
  const state = () => page.evaluate(() => talvio.overlay.state())
  const stranger = page.evaluate(() => window.open('https://exemplo.test/x', 'kiv-ovl-voice'))
  expect(await stranger).toBeNull()
  const size = await page.evaluate(async () => {
    const piece = window.open('', 'kiv-ovl-voice', 'popup,width=10,height=10')!
    await talvio.overlay.place('kiv-ovl-voice', { x: 700.4, y: 30, width: 260, height: 120 })
    if (piece.innerWidth !== 260)
      await new Promise((resized) => piece.addEventListener('resize', resized, { once: true }))
    return [piece.innerWidth, piece.innerHeight]
  })
  expect(size).toEqual([260, 120])
  const bounds = { x: 700, y: 30, width: 260, height: 120 }
  expect(await state()).toEqual([{ name: 'kiv-ovl-voice', visible: true, focused: false, bounds }])
  const looks = await evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows().map(({ extra }) => extra))
  expect(looks).toContainEqual(
    expect.objectContaining({
      ignoreMouseEvents: true,
      alwaysOnTop: 'screen-saver',
      contentProtection: true,
    }),
  )
  // Another document has come, so nothing of the old one may stay over the game.
  await page.reload()
  await until(async () => expect(await state()).toEqual([]))
})

test('plays music out of sight', async () => {
  const { page, evaluate } = await start()
  const events = () => page.evaluate('globalThis.music')
  await page.evaluate(() => {
    const music: unknown[] = []
    Object.assign(globalThis, { music })
    talvio.music.onEvent((event) => void music.push(event))
    return talvio.music.open()
  })
  expect(await page.evaluate(() => talvio.music.open())).toBe(true)
  await until(async () => expect(await events()).toEqual([{ source: 'kivcall-music', type: 'loaded' }]))
  await page.evaluate(() => talvio.music.sync({ id: 'abcdefghijk', at: 3, play: true, volume: 2 }))
  await until(async () =>
    expect(await events()).toContainEqual(expect.objectContaining({ type: 'time', id: 'abcdefghijk', t: 3 })),
  )
  const views = () =>
    evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows().map((win) => win.views.size))
  expect(await views()).toEqual([1])
  await page.reload()
  await until(async () => expect(await views()).toEqual([0]))
})

test('shows reactions over the share', async () => {
  const { page, evaluate, visible } = await start()
  // The first one opens the window, which hides again by itself.
  await page.evaluate(() => talvio.streamReact.show('👋', 'Caio'))
  await until(async () => expect(await visible()).toEqual([true, false]))
  const overlay = await until(() => {
    const found = page
      .context()
      .pages()
      .find((other) => other.url().startsWith('data:'))
    if (!found) throw new Error('No page of reactions')
    return found
  })
  const shown = await recordPassing(overlay, '.r')
  await evaluate(({ BrowserWindow }) => {
    BrowserWindow.getAllWindows()[1]!.once('show', () => Object.assign(globalThis, { cameUp: true }))
  })
  await page.evaluate(async () => {
    await talvio.streamReact.show('🎉', '<b>Ana</b>')
    await talvio.streamReact.show('Boa!', 'Bruno', true)
  })
  await until(async () => expect((await shown()).slice(-2)).toEqual(['🎉<b>Ana</b>', 'BrunoBoa!']))
  await until(async () => expect(await evaluate(() => 'cameUp' in globalThis)).toBe(true))
  await page.evaluate(() => talvio.streamReact.close())
  expect(await visible()).toEqual([true])
})

test('tells the page when nobody can see it, and when the user is away', async () => {
  const { page, evaluate } = await start()
  await page.evaluate(() => {
    const told: unknown[] = []
    Object.assign(globalThis, { told })
    talvio.onBackground((hidden) => void told.push(['hidden', hidden]))
    talvio.onIdle((idle) => void told.push(['idle', idle]))
    talvio.onNotificationClick((tag) => void told.push(tag))
    talvio.onResume(() => void told.push('resume'))
    void talvio.takeDeepLink() // from now on the page listens
    return talvio.notify({ title: 'Ana', body: 'oi', tag: 'channel:1' })
  })
  await evaluate(({ BrowserWindow, Notification, powerMonitor }) => {
    const [win] = BrowserWindow.getAllWindows()
    win!.minimize()
    win!.minimize()
    powerMonitor.emit('lock-screen')
    Notification.shown.at(-1)!.emit('click', {})
  })
  await until(async () =>
    expect(await page.evaluate('globalThis.told')).toEqual([
      ['hidden', true],
      ['idle', true],
      ['hidden', false],
      'channel:1',
    ]),
  )
  // Requests would wait on connections that ended while the computer slept.
  await evaluate(({ BrowserWindow, powerMonitor, session }) => {
    const { webContents } = BrowserWindow.getAllWindows()[0]!
    session.defaultSession.closeAllConnections = async () => webContents.send('notification:click', 'closed')
    powerMonitor.emit('resume')
  })
  await until(async () =>
    expect(((await page.evaluate('globalThis.told')) as unknown[]).slice(4)).toEqual(['closed', 'resume']),
  )
})

test('loads a crashed page again', async () => {
  const { page, evaluate } = await start()
  await page.evaluate('globalThis.old = true')
  await evaluate(({ BrowserWindow }) => {
    BrowserWindow.getAllWindows()[0]!.webContents.emit('render-process-gone', {}, { reason: 'crashed' })
  })
  await until(async () =>
    expect(await page.evaluate('typeof globalThis.old + typeof talvio')).toBe('undefinedobject'),
  )
})

test('hides in the tray, quits from there in the middle of a share, and leaves nothing behind', async () => {
  const engine = resolve(root, 'test/engine/stream-engine.mjs')
  const folder = mkdtempSync(resolve(tmpdir(), 'engines-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const ids = resolve(folder, 'ids')
  // What a desktop with a tray answers.
  writeFileSync(resolve(folder, 'dbus-send'), '#!/bin/sh\necho "variant boolean true"', { mode: 0o755 })
  const own = await start({
    env: {
      PATH: folder + delimiter + process.env.PATH,
      NODE_OPTIONS: '--require ./test/engine/start-scripts.cjs',
      TALVIO_NATIVE_STREAM_PROGRAM: engine,
      STREAM_ENGINE: 'stubborn',
      STREAM_ENGINE_IDS: ids,
    },
  })
  await until(async () => expect(await own.evaluate(({ Tray }) => Tray.all.length)).toBe(1))
  await own.evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.close())
  expect(await own.visible()).toEqual([false])
  await own.evaluate(({ app }) => void app.emit('activate', {}, false)) // a click in the Dock of macOS
  expect(await own.visible()).toEqual([true])
  await own.evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]!.close())

  await own.page.evaluate(() =>
    talvio.nativeStream.start({
      url: 'wss://media.exemplo.test',
      token: 'x'.repeat(20),
      iceServers: [],
      sourceId: 'screen:1:0',
      width: 1280,
      height: 720,
      fps: 30,
      bitrate: 1_000_000,
      audio: true,
    }),
  )
  const pid = await until(() => /^\d+/.exec(readFileSync(ids, 'utf8'))![0])
  await own.evaluate(({ Tray }) => {
    const items = Tray.all[0]!.menu!.items
    setImmediate(() => items.find(({ label }) => label === 'Sair').click())
  })
  expect(await own.exited).toBe(0)
  const runs = () => {
    try {
      process.kill(Number(pid), 0)
      // On Linux one that has ended still takes signals until somebody asks how.
      return process.platform !== 'linux' || readFileSync(`/proc/${pid}/cmdline`, 'utf8') !== ''
    } catch {
      return false
    }
  }
  await until(() => expect(runs()).toBe(false))
  expect(readdirSync(resolve(own.userData, 'devshell'))).toEqual([])
})

// Windows and macOS always have one.
test.runIf(process.platform === 'linux')('without a tray, closing the window ends the program', async () => {
  const { evaluate, exited } = await start({ env: { DBUS_SESSION_BUS_ADDRESS: 'unix:path=/nowhere' } })
  await evaluate(({ BrowserWindow }) => void setImmediate(() => BrowserWindow.getAllWindows()[0]!.close()))
  expect(await exited).toBe(0)
})

test('leaves it to whoever started it with a server of its own to open it again', async () => {
  const { page, exited } = await start({ env: { TALVIO_RESTART_CODE: '75' } })
  page.evaluate(() => talvio.relaunch()).catch(() => {}) // never answers
  expect(await exited).toBe(75)
})

test('opens where it was, and hidden when the system starts it', async () => {
  const first = await start({ env: { TALVIO_SPLASH: '1' } })
  await first.evaluate(({ BrowserWindow }) =>
    BrowserWindow.getAllWindows()[0]!.setBounds({ x: 120, y: 90, width: 1000, height: 700 }),
  )
  await first.page.evaluate(() => talvio.config.set({ startMinimized: true }))
  await first.evaluate(({ app }) => void setImmediate(() => app.quit()))
  await first.exited
  const second = await start({ userData: first.userData, args: ['--hidden'] })
  // A window would come up when its page has loaded; the host hears of that before this request.
  await second.page.waitForFunction(() => performance.getEntriesByType('navigation')[0]!.duration > 0)
  await second.page.evaluate(() => talvio.info())
  const [state] = await second.evaluate(({ BrowserWindow }) =>
    BrowserWindow.getAllWindows().map((win) => ({ ...win.getBounds(), visible: win.isVisible() })),
  )
  expect(state).toEqual({ x: 120, y: 90, width: 1000, height: 700, visible: false })
})
