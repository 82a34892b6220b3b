import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { useUi } from '#core/ui/store.ts'
import { callEngine } from '#features/call/index.ts'
import { useOverlayRuntime } from '#features/overlay/index.ts'
import { lockMouse, render } from '../../../test/dom.tsx'
import { ana, channel } from '../../../test/records.ts'
import { enter } from '../../../test/signed-in.ts'
import { useHotkeys } from './hotkeys.ts'

let onShortcut: (action: string) => void
const openSwitcher = vi.fn()

function Frame() {
  useHotkeys(openSwitcher)
  return null
}
async function open() {
  vi.stubGlobal('talvio', {
    overlay: {},
    onShortcut: (callback: typeof onShortcut) => {
      onShortcut = callback
      return () => {}
    },
  })
  await render(<Frame />)
}
const press = (key: string, more: KeyboardEventInit = {}) =>
  act(async () => void dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey: true, ...more })))

test('one press mutes once, though the busy page hears of it from the host as well, and the key is held', async () => {
  await open()
  const now = vi.spyOn(performance, 'now').mockReturnValue(1000)
  const toggle = vi.spyOn(callEngine, 'toggleMute').mockResolvedValue()
  await press('M', { shiftKey: true })
  await press('M', { shiftKey: true, repeat: true })
  expect(toggle).toHaveBeenCalledTimes(1)
  await press('M', { shiftKey: true })
  now.mockReturnValue(1800)
  await act(async () => onShortcut('toggleMute'))
  await act(async () => onShortcut('toggleMute'))
  expect(toggle).toHaveBeenCalledTimes(2)
  // From another program.
  await act(async () => onShortcut('toggleMute'))
  expect(toggle).toHaveBeenCalledTimes(3)
})

test('the overlay is arranged by its shortcut, but not while somebody types here', async () => {
  await open()
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  const field = document.body.appendChild(document.createElement('input'))
  field.focus()
  onShortcut('overlayEdit')
  await vi.dynamicImportSettled()
  expect(useOverlayRuntime.getState().editing).toBe(false)
  field.remove()
  onShortcut('overlayEdit')
  await vi.dynamicImportSettled()
  expect(useOverlayRuntime.getState().editing).toBe(true)
})

test('keys open the switcher, the settings and a search of what is on screen', async () => {
  await open()
  useUi.getState().navigate({ kind: 'dm', channelId: '7' })
  await press('k')
  await press(',')
  await press('f')
  await press('f')
  await press('f', { shiftKey: true })
  // From the host, also for a key pressed in another program.
  for (const hasFocus of [false, true]) {
    vi.spyOn(document, 'hasFocus').mockReturnValue(hasFocus)
    onShortcut('toggleOverlay')
  }
  expect(openSwitcher).toHaveBeenCalledTimes(2)
  expect(useUi.getState().modals).toMatchObject([
    { kind: 'settings' },
    { kind: 'search', serverId: null, channelId: '7' },
  ])
})

test('Alt and an arrow step through the channels that the user sees, without going round', async () => {
  await open()
  const channels = [
    channel('1', { type: 'category' }),
    channel('2', { type: 'voice', parentId: '1' }),
    channel('3', { position: 1, parentId: '1' }),
    channel('4', { position: 9 }),
  ]
  enter({ ownerId: ana.id, channels })
  useUi.getState().navigate({ kind: 'server', serverId: '9', channelId: '4' })
  const seen: (string | null)[] = []
  for (const key of ['ArrowUp', 'ArrowDown', 'ArrowDown', 'ArrowDown']) {
    await press(key, { ctrlKey: false, altKey: true })
    const { view } = useUi.getState()
    seen.push(view.kind === 'server' ? view.channelId : null)
  }
  expect(seen).toEqual(['4', '2', '3', '3'])
  lockMouse()
  await press('ArrowUp', { ctrlKey: false, altKey: true })
  expect(useUi.getState().view).toMatchObject({ channelId: '3' })
  Reflect.deleteProperty(document, 'pointerLockElement')
  await render(
    <Popover anchor={document.body} onClose={() => {}}>
      Emojis
    </Popover>,
  )
  await press('ArrowUp', { ctrlKey: false, altKey: true })
  expect(useUi.getState().view).toMatchObject({ channelId: '2' })
  await render(<Modal label="Batalha" />)
  await press('ArrowDown', { ctrlKey: false, altKey: true })
  expect(useUi.getState().view).toMatchObject({ channelId: '2' })
})

test('Escape cancels the edit that is on screen, and none that waits in another channel', async () => {
  await open()
  const { navigate, setEditing } = useUi.getState()
  setEditing({ channelId: '7', messageId: '70' })
  const left = []
  for (const channelId of ['8', '7']) {
    navigate({ kind: 'dm', channelId })
    await press('Escape', { ctrlKey: false })
    left.push(useUi.getState().editing?.messageId)
  }
  expect(left).toEqual(['70', undefined])
})
