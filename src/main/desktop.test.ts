import { screen, type BrowserWindow, type Rectangle } from 'electron'
import { expect, test, vi } from 'vitest'
import { pretendPlatform } from '../../test/platform.ts'
import { coveredByFullscreen } from './background.ts'
import { playable } from './music-player.ts'
import { createCallQos } from './qos.ts'
import { reactionBounds } from './stream-overlay.ts'
import { parseGpus, parseScheduling } from './system-info.ts'
import { redDot } from './taskbar.ts'
import type { Desktop } from './win32.ts'
import { reachable } from './window.ts'

const SCREEN = { x: 0, y: 0, width: 1920, height: 1080 }

const handle = Buffer.alloc(8)
handle.writeUInt8(3)
const win = { getNativeWindowHandle: () => handle, getBounds: () => SCREEN } as BrowserWindow
const inFront = (front: bigint, className: string, rectangle: Rectangle | null): Desktop => ({
  foreground: () => front,
  className: () => className,
  rectangle: () => rectangle,
  mouseRoom: () => null,
  bringToFront: () => {},
  isMaximized: (window: bigint) => window === 9n,
  message: () => 0,
})

test.each([
  ['a borderless game', 7n, 'Game', SCREEN, true],
  ['a maximised editor, without a taskbar', 9n, 'Editor', SCREEN, false],
  ['an ordinary window', 7n, 'Notepad', { ...SCREEN, width: 800 }, false],
  ['a game on another display', 7n, 'Game', { ...SCREEN, x: 1920 }, false],
  ['the desktop', 7n, 'Progman', SCREEN, false],
  ['the program itself', 3n, 'Chrome', SCREEN, false],
  ['nothing', 0n, '', null, false],
])('covered by %s in front', (_what, front, className, rectangle: Rectangle | null, covered) => {
  expect(coveredByFullscreen(win, inFront(front, className, rectangle))).toBe(covered)
})

test.each([1.25, 1.5, 1.75, 2.25])(
  'a game on every pixel covers the window at a scale of %d',
  (scaleFactor) => {
    const [display] = screen.getAllDisplays()
    const bounds = { x: 0, y: 0, width: Math.ceil(2560 / scaleFactor), height: Math.ceil(1600 / scaleFactor) }
    const scaled = { ...display!, bounds, scaleFactor }
    vi.spyOn(screen, 'getDisplayMatching').mockReturnValue(scaled)
    const game = inFront(7n, 'Game', { x: 0, y: 0, width: 2560, height: 1600 })
    expect(coveredByFullscreen(win, game)).toBe(true)
  },
)

test('a call takes processes out of the efficiency mode, new ones too, and gives them back once', () => {
  vi.useFakeTimers()
  const keepAwake = vi.fn((pid: number, _on: boolean) => pid !== 2)
  let processes = [1, 2]
  const setInCall = createCallQos(
    () => ({ keepAwake }),
    () => processes,
  )
  setInCall(true)
  setInCall(true)
  processes = [1, 2, 3]
  vi.advanceTimersByTime(5000)
  expect(keepAwake.mock.calls.map(([pid]) => pid)).toEqual([1, 2, 1, 2, 3])
  keepAwake.mockClear()
  setInCall(false)
  vi.advanceTimersByTime(20_000)
  expect(keepAwake.mock.calls).toEqual([
    [1, false],
    [3, false],
  ])
})

test('the badge is a red dot in the bottom right corner', () => {
  const dot = redDot()
  const pixel = (x: number, y: number) => [...dot.subarray((y * 32 + x) * 4, (y * 32 + x) * 4 + 4)]
  expect(pixel(23, 23)).toEqual([69, 66, 237, 255])
  expect(pixel(8, 8)).toEqual([0, 0, 0, 0])
})

test('a window that comes back from the tray gets the dot on its new button', async () => {
  pretendPlatform('win32')
  vi.resetModules()
  const { keepTaskbarBadge, setTaskbarBadge } = await import('./taskbar.ts')
  const dots = vi.fn()
  let made = () => {}
  const win = {
    isDestroyed: () => false,
    setOverlayIcon: (_image: unknown, words: string) => dots(words),
    hookWindowMessage: (_message: number, callback: () => void) => void (made = callback),
  } as unknown as BrowserWindow
  keepTaskbarBadge(win, { message: () => 1 } as unknown as Desktop)
  setTaskbarBadge(win, 2)
  made()
  expect(dots.mock.calls).toEqual([['2 notificações não vistas'], ['2 notificações não vistas']])
})

test.each([
  [
    { ax: 0, ay: 0, size: 1 },
    { x: 12, y: 12, width: 260, height: 300 },
  ],
  [
    { ax: 1, ay: 1, size: 1 },
    { x: 1648, y: 768, width: 260, height: 300 },
  ],
  [
    { ax: 1, ay: 1, size: 2.5 },
    { x: 1258, y: 318, width: 650, height: 750 },
  ],
])('reactions with the layout %o', (layout, bounds) => {
  expect(reactionBounds(SCREEN, layout)).toEqual(bounds)
})
test('reactions larger than the display start at its corner', () => {
  const display = { x: 100, y: 50, width: 200, height: 200 }
  expect(reactionBounds(display, { ax: 1, ay: 1, size: 1 })).toMatchObject({ x: 112, y: 62 })
})

test.each([
  ['on the display', { x: 200, y: 100 }, true],
  ['on a display that is gone', { x: 2400, y: 100 }, false],
  ['with its upper edge out of reach', { x: 200, y: -30 }, false],
  ['never placed', {}, false],
])('a window %s opens there: %s', (_where, place, there) => {
  expect(reachable({ ...place, width: 1280 }, [SCREEN])).toEqual(there ? place : {})
})

test.each([
  [
    { id: 'abcdefghij_', at: 3.5, play: true, volume: 1.5 },
    { id: 'abcdefghij_', at: 3.5, play: true, volume: 1 },
  ],
  [
    { id: 'abcdefghi.', at: '3', play: 1, volume: 'abc' },
    { id: null, at: 0, play: false, volume: 0 },
  ],
])('the player gets what can be played of %o', (given, sent) => expect(playable(given)).toEqual(sent))

test('reads the computer’s graphics', () => {
  const card = { Name: 'Placa', DriverVersion: '1.2', DriverDate: '/Date(1700000000000)/' }
  expect(parseGpus(JSON.stringify(card))).toEqual([{ name: 'Placa', driver: '1.2', date: '2023-11-14' }])
  expect(parseGpus('')).toBe('indisponível')
  expect(parseScheduling('    HwSchMode    REG_DWORD    0x2')).toBe('ligado')
  expect(parseScheduling('')).toBe('padrão')
})
