import { app, ipcMain, screen, type Rectangle } from 'electron'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { deviceConfigSchema, OVERLAY_EDIT_SHORTCUT, type CustomShortcut } from '#shared/host/device-config.ts'
import { workingList } from '#shared/host/talk-shortcuts.ts'
import type { ipcMain as StandIn } from '../devshell/index.ts'
import { registerIpc } from './bridge.ts'
import { saveConfig } from './config.ts'
import { createKeyWatch, mayTakeGlobally, refreshShortcuts, stopGlobalShortcuts } from './global-shortcuts.ts'
import { host } from './host.ts'

/** The other program in front, and the keys that are held. */
const system = vi.hoisted(() => ({
  rectangle: null as Rectangle | null,
  mouseRoom: null as Rectangle | null,
  down: [0],
}))
vi.mock('./win32.ts', async (original) => ({
  ...(await original<object>()),
  handleOf: () => 3n,
  keyboard: () => ({ isDown: (vk: number) => system.down.includes(vk) }),
  desktop: () => ({
    foreground: () => 7n,
    className: () => 'Outro',
    isMaximized: () => false,
    rectangle: () => system.rectangle,
    mouseRoom: () => system.mouseRoom,
  }),
}))

const CTRL = 17
const ALT = 18
const SHIFT = 16
const shortcut = (id: string, vk: number, rest: Partial<CustomShortcut> = {}): CustomShortcut => ({
  id,
  action: 'clip',
  enabled: true,
  vk,
  label: id,
  ...rest,
})

/** Plays a series of held keys and tells what the page hears. */
function play(list: CustomShortcut[], ...steps: (number[] | 'release')[]) {
  const heard: unknown[] = []
  const watch = createKeyWatch({
    shortcut: ({ action }) => heard.push(action),
    ptt: (held) => heard.push(held),
  })
  for (const keys of steps)
    if (keys === 'release') watch.release()
    else watch.poll(list, { isDown: (vk) => keys.includes(vk) })
  return heard
}

test('a held shortcut is one press', () => {
  expect(play([shortcut('a', 70)], [70], [70], [], [70])).toEqual(['clip', 'clip'])
})

test('the longer of two shortcuts on one key wins', () => {
  const list = [
    shortcut('short', 70, { action: 'toggleMute', modifiers: { shift: true } }),
    shortcut('long', 70, { action: 'toggleDeafen', modifiers: { shift: true, ctrl: true } }),
  ]
  expect(play(list, [CTRL, SHIFT, 70])).toEqual(['toggleDeafen'])
  expect(play(list, [SHIFT, 70])).toEqual(['toggleMute'])
})

test('Alt held by chance silences a shortcut, unless Alt is its key', () => {
  expect(play([shortcut('a', 5)], [ALT, 5])).toEqual([])
  expect(play([shortcut('a', 164)], [ALT, 164])).toEqual(['clip'])
})

test('disabled and unrecorded entries never fire', () => {
  expect(play([shortcut('a', 70, { enabled: false }), shortcut('b', 0)], [70, 0])).toEqual([])
})

const talk = (id: string, vk: number) => shortcut(id, vk, { action: 'ptt' })
test.each([
  ['a key is let go', [[86], [86], []], [true, false]],
  ['one of two keys is let go', [[86, 87], [87], []], [true, false]],
  ['the watch pauses while it is held', [[86], 'release', [86]], [true, false, true]],
] as const)('the microphone when %s', (_when, steps, heard) => {
  const changed = steps as unknown as (number[] | 'release')[]
  expect(play([talk('a', 86), talk('b', 87)], ...changed)).toEqual(heard)
})

test('the older push-to-talk key counts until one in the list has a key, and not while that is off', () => {
  const { audio, shortcuts } = deviceConfigSchema.parse({})
  const listed = (...customList: CustomShortcut[]) =>
    workingList({ audio, shortcuts: { ...shortcuts, customList } }).map(({ id }) => id)
  expect(listed(talk('own', 0))).toEqual(['own', 'legacy-ptt'])
  for (const enabled of [true, false]) expect(listed({ ...talk('own', 70), enabled })).toEqual(['own'])
})

test.each([
  ['CommandOrControl+Shift+M', true],
  ['Alt+X', true],
  ['F9', true],
  ['G', false],
  ['Shift+G', false],
])('%s may be taken from other programs: %s', (key, may) => expect(mayTakeGlobally(key)).toBe(may))

const [display] = screen.getAllDisplays()
const OTHER = { ...display!.bounds, x: display!.bounds.width }
const DESKTOP = { ...display!.bounds, width: 2 * OTHER.width }
const WINDOW = { x: 100, y: 100, width: 800, height: 600 }
/** Presses keys of the whole system, and tells what the page hears. */
function pressGlobally(...down: number[]): unknown[][] {
  const send = vi.fn()
  host.win = { isDestroyed: () => false, getNativeWindowHandle: () => null, webContents: { send } } as never
  system.down = down
  vi.advanceTimersByTime(30)
  return send.mock.calls
}
beforeEach(() => {
  vi.useFakeTimers()
  app.setPath('userData', mkdtempSync(join(tmpdir(), 'shortcuts-')))
})
afterEach(stopGlobalShortcuts)

test('of several shortcuts on one key the first counts, and the one for talking only where the user talks by a key', async () => {
  registerIpc()
  const { audio, shortcuts } = deviceConfigSchema.parse({})
  const save = (patch: object) =>
    (ipcMain as unknown as typeof StandIn).call(
      { senderFrame: { url: 'app://talvio/index.html', parent: null } },
      'config:set',
      [patch],
    )
  const mute = shortcut('mute', 5, { action: 'toggleMute' })
  await save({ shortcuts: { ...shortcuts, customList: [talk('own', 5), mute, shortcut('clip', 5)] } })
  expect(pressGlobally(5)).toEqual([['shortcut', 'toggleMute']])
  pressGlobally()
  await save({ audio: { ...audio, inputMode: 'ptt' } })
  expect(pressGlobally(5)).toEqual([['ptt', true]])
})

test.each([
  ['a full-screen game on the other display', OTHER, DESKTOP, {}, true],
  ['a game in a window', WINDOW, { ...WINDOW, y: 130, height: 570 }, {}, true],
  ['a text, where the key types a quote', WINDOW, DESKTOP, {}, false],
  ['a text, with a key of the user’s own', WINDOW, DESKTOP, { vk: 119 }, true],
])('the overlay’s editor over %s', (_what, rectangle, mouseRoom, recorded, opens) => {
  vi.spyOn(screen, 'getAllDisplays').mockReturnValue([display!, { ...display!, id: 2, bounds: OTHER }])
  const entry = { ...OVERLAY_EDIT_SHORTCUT, ...recorded }
  saveConfig({ shortcuts: { ...deviceConfigSchema.parse({}).shortcuts, customList: [entry] } })
  Object.assign(system, { rectangle, mouseRoom })
  refreshShortcuts()
  expect(pressGlobally(SHIFT, entry.vk)).toEqual(opens ? [['shortcut', 'overlayEdit']] : [])
})
