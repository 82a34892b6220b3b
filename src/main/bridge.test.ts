import { app, ipcMain, Notification } from 'electron'
import { mkdirSync, mkdtempSync, rmdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { pretendPlatform } from '../../test/platform.ts'
import type { ipcMain as StandIn, Notification as Shown } from '../devshell/index.ts'
import { registerIpc } from './bridge.ts'
import { forgetListener, receiveDeepLink } from './deep-links.ts'
import { host } from './host.ts'
import { followNotifications } from './notify.ts'

app.setPath('userData', mkdtempSync(join(tmpdir(), 'bridge-')))
registerIpc()
beforeEach(forgetListener)

const page = { url: 'app://talvio/index.html', parent: null }
const call = (channel: string, args: unknown[] = [], senderFrame: unknown = page) =>
  (ipcMain as unknown as typeof StandIn).call({ senderFrame }, channel, args)

test.each([
  ['another origin', { url: 'https://mal.test/', parent: null }],
  ['a frame inside the page', { url: page.url, parent: page }],
  ['a frame that is gone', null],
])('refuses a call from %s', async (_who, frame) => {
  await expect(call('auth:getToken', [], frame)).rejects.toThrow('Origem de IPC não autorizada')
})

const huge = 'x'.repeat(1_000_000)
test.each([
  ['window:badge', [1.5]],
  ['window:badge', [-1]],
  ['window:badge', [1_000_001]],
  ['window:badge', []],
  ['notify', [{ title: 'x'.repeat(201), body: '' }]],
  ['notify', [huge]],
  ['auth:setToken', ['curto']],
  ['config:set', [null]],
  ['config:set', [['startMinimized']]],
  ['config:set', [{ startMinimized: 'sim' }]],
  ['shell:openExternal', [`https://exemplo.test/${huge}`]],
  ['overlay:place', ['kiv-ovl-Voice', null]],
  ['overlay:place', [`kiv-ovl-${'a'.repeat(41)}`, null]],
  ['overlay:place', ['kiv-ovl-voice', { x: 0, y: 0, width: 0, height: 10 }]],
  ['streamReact:show', ['x'.repeat(33), 'Ana', 1]],
  ['streamReact:show', ['x'.repeat(81), 'Ana', true]],
  ['streamReact:layout', [{ ax: 0, ay: 2, size: 1 }]],
  ['screen:select', ['screen: 1', false]],
  ['shortcuts:setPaused', ['sim']],
  ['stream:start', [{ fps: 121 }]],
])('%s refuses bad arguments', async (channel, args) => {
  await expect(call(channel, args)).rejects.toThrow()
})

test.each([
  ['window:badge', '3', 'Entrada inválida'],
  ['config:set', { apiUrl: 5 }, 'apiUrl: Entrada inválida'],
])('%s says in Portuguese why it refuses', async (channel, arg, reason) => {
  await expect(call(channel, [arg])).rejects.toThrow(`Pedido recusado (${channel}): ${reason}`)
})

test('says in Portuguese what the system refuses', async () => {
  const blocked = join(app.getPath('userData'), 'config.json.tmp')
  mkdirSync(blocked)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await expect(call('config:set', [{ startMinimized: true }])).rejects.toThrow(/^este computador não deixou/)
  rmdirSync(blocked)
})

test('drops what nobody asked for', async () => {
  const config = await call('config:set', [{ startMinimized: true, window: null }, huge])
  expect(config).toMatchObject({ startMinimized: true })
  expect(config).not.toHaveProperty('window')
})

test('a malformed log record troubles nobody', async () => {
  const answers = [call('diag:log', [null]), call('diag:log', [{ huge }]), call('diag:ack', [1, 'x'])]
  expect(await Promise.all(answers)).toEqual([undefined, undefined, undefined])
})

test('shows a notification, and takes away the one before of the same conversation', async () => {
  const close = vi.spyOn(Notification.prototype, 'close')
  for (const [title, tag] of [
    ['Ana', 'channel:1'],
    ['Bia', 'channel:2'],
    ['Ana de novo', 'channel:1'],
  ])
    expect(await call('notify', [{ title, body: 'oi', tag }])).toBe(true)
  const { shown } = Notification as unknown as { shown: { options: unknown }[] }
  expect(shown.at(-1)!.options).toMatchObject({ title: 'Ana de novo', body: 'oi', silent: false })
  expect(close.mock.contexts).toEqual([shown.at(-3)])
})

test('a click in Windows’ list of notifications reaches a page that is still loading', async () => {
  pretendPlatform('win32')
  followNotifications()
  const send = vi.fn()
  const win = { isDestroyed: () => false, isMinimized: () => false, show() {}, focus() {} }
  host.win = { ...win, webContents: { send } } as never
  const { activated, shown } = Notification as unknown as typeof Shown
  await call('notify', [{ title: 'Ana & "Bia"', body: '<b>\u0007\ud83d</b>', tag: 'channel:1' }])
  const { toastXml } = shown.at(-1)!.options as { toastXml: string }
  expect(toastXml).toContain('<text>&#60;b&#62;&#60;/b&#62;</text>')
  const launch = /launch="([^"]*)"/.exec(toastXml)![1]!.replaceAll('&#38;', '&')
  activated!({ type: 'click', arguments: launch })
  expect(send).not.toHaveBeenCalled()
  await call('app:takeDeepLink')
  expect(send.mock.calls).toEqual([['notification:click', 'channel:1']])
})

test('gives the deep link once', async () => {
  receiveDeepLink('bramblo://invite/a%20b?c=<d>')
  expect(await call('app:takeDeepLink')).toBe('bramblo://invite/a%20b?c=<d>')
  expect(await call('app:takeDeepLink')).toBeNull()
})
