import { app, screen, type Rectangle } from 'electron'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { deviceConfigSchema, OVERLAY_EDIT_SHORTCUT, type CustomShortcut } from '#shared/host/device-config.ts'
import { saveConfig } from './config.ts'
import {
  createKeyWatch,
  mayTakeGlobally,
  refreshShortcuts,
  stopGlobalShortcuts,
  workingList,
} from './global-shortcuts.ts'
import { host } from './host.ts'

/** The other program in front, and the keys that are held. */
const system = vi.hoisted(() => ({
  rectangle: null as Rectangle | null,
  mouseRoom: null as Rectangle | null,
  down: [0],
}))
vi.mock('./win32.ts', () => ({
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
  const { shortcuts } = deviceConfigSchema.parse({})
  const older = { id: 'legacy-ptt', action: 'ptt', vk: 86 }
  expect(workingList(shortcuts).at(-1)).toMatchObject(older)
  expect(workingList({ ...shortcuts, customList: [talk('own', 0)] }).at(-1)).toMatchObject(older)
  for (const enabled of [true, false]) {
    const customList = [{ ...talk('own', 70), enabled }]
    expect(workingList({ ...shortcuts, customList })).toEqual(customList)
  }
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
test.each([
  ['a full-screen game on the other display', OTHER, DESKTOP, {}, true],
  ['a game in a window', WINDOW, { ...WINDOW, y: 130, height: 570 }, {}, true],
  ['a text, where the key types a quote', WINDOW, DESKTOP, {}, false],
  ['a text, with a key of the user’s own', WINDOW, DESKTOP, { vk: 119 }, true],
])('the overlay’s editor over %s', (_what, rectangle, mouseRoom, recorded, opens) => {
  vi.useFakeTimers()
  vi.spyOn(screen, 'getAllDisplays').mockReturnValue([display!, { ...display!, id: 2, bounds: OTHER }])
  app.setPath('userData', mkdtempSync(join(tmpdir(), 'shortcuts-')))
  const entry = { ...OVERLAY_EDIT_SHORTCUT, ...recorded }
  saveConfig({ shortcuts: { ...deviceConfigSchema.parse({}).shortcuts, customList: [entry] } })
  const send = vi.fn()
  host.win = { isDestroyed: () => false, getNativeWindowHandle: () => null, webContents: { send } } as never
  Object.assign(system, { rectangle, mouseRoom, down: [SHIFT, entry.vk] })
  refreshShortcuts()
  vi.advanceTimersByTime(30)
  stopGlobalShortcuts()
  expect(send.mock.calls).toEqual(opens ? [['shortcut', 'overlayEdit']] : [])
})
