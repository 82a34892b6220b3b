/** The system's own functions, for Windows alone. Each set is loaded on first use; null where it can't be. */
import type { Rectangle } from 'electron'
import type koffi from 'koffi'
import { createRequire } from 'node:module'

/** A window's handle as a number; 0 stands for none. */
export type Handle = bigint

export interface Keyboard {
  /** Whether a key, by its virtual-key code, is down right now. */
  isDown: (vk: number) => boolean
}
export interface Desktop {
  foreground: () => Handle
  className: (window: Handle) => string
  /** Merely maximised: a window with a title bar, unlike a full-screen one. */
  isMaximized: (window: Handle) => boolean
  /** The number under which the system sends one of its named messages. */
  message: (name: string) => number
  /** In physical pixels. */
  rectangle: (window: Handle) => Rectangle | null
  /** Where the mouse can go: anywhere, unless a program keeps it in its window. */
  mouseRoom: () => Rectangle | null
  /** Puts a window in front, also from behind a program that holds the focus. */
  bringToFront: (window: Handle) => void
}
export interface Power {
  /** Takes a process out of power throttling, or leaves the choice to the system again. */
  keepAwake: (pid: number, on: boolean) => boolean
}

function onWindows<T>(what: string, load: (ffi: typeof koffi) => T): () => T | null {
  let loaded: T | null | undefined
  return () => {
    if (loaded !== undefined) return loaded
    loaded = null
    if (process.platform !== 'win32') return null
    try {
      loaded = load(createRequire(import.meta.url)('koffi'))
    } catch (error) {
      console.warn(`${what} indisponível:`, error)
    }
    return loaded
  }
}

export const keyboard = onWindows('GetAsyncKeyState', (ffi): Keyboard => {
  const state = ffi.load('user32.dll').func('int16_t __stdcall GetAsyncKeyState(int)')
  return { isDown: (vk) => (state(vk) & 0x8000) !== 0 }
})

export const desktop = onWindows('Janelas do sistema', (ffi): Desktop => {
  const user32 = ffi.load('user32.dll')
  const foregroundWindow = user32.func('uintptr_t __stdcall GetForegroundWindow()')
  const classNameOf = user32.func('int __stdcall GetClassNameW(uintptr_t, _Out_ uint16_t *, int)')
  const rectangleOf = user32.func('int __stdcall GetWindowRect(uintptr_t, _Out_ int32_t *)')
  const mouseRoomOf = user32.func('int __stdcall GetClipCursor(_Out_ int32_t *)')
  const styleOf = user32.func('int32_t __stdcall GetWindowLongW(uintptr_t, int)')
  const messageOf = user32.func('uint32_t __stdcall RegisterWindowMessageW(str16)')
  const isWindow = user32.func('int __stdcall IsWindow(uintptr_t)')
  const threadOf = user32.func('uint32_t __stdcall GetWindowThreadProcessId(uintptr_t, void *)')
  const attachInput = user32.func('int __stdcall AttachThreadInput(uint32_t, uint32_t, int)')
  const raise = user32.func('int __stdcall BringWindowToTop(uintptr_t)')
  const setForeground = user32.func('int __stdcall SetForegroundWindow(uintptr_t)')
  const ownThread = ffi.load('kernel32.dll').func('uint32_t __stdcall GetCurrentThreadId()')

  const STYLE = -16
  const MAXIMIZED_WITH_TITLE = 0x01c0_0000
  const foreground = () => BigInt(foregroundWindow())
  function rectangle(read: (sides: Int32Array) => number): Rectangle | null {
    const sides = new Int32Array(4)
    if (!read(sides)) return null
    const [x, y, right, bottom] = sides as unknown as [number, number, number, number]
    return right > x ? { x, y, width: right - x, height: bottom - y } : null
  }
  return {
    foreground,
    className(window) {
      const name = new Uint16Array(256)
      const length = classNameOf(window, name, name.length)
      return String.fromCharCode(...name.subarray(0, length))
    },
    isMaximized: (window) => (styleOf(window, STYLE) & MAXIMIZED_WITH_TITLE) === MAXIMIZED_WITH_TITLE,
    message: messageOf,
    rectangle: (window) => rectangle((sides) => rectangleOf(window, sides)),
    mouseRoom: () => rectangle(mouseRoomOf),
    bringToFront(window) {
      if (!window || !isWindow(window)) return
      // Windows lets only the program in front choose the next one; sharing its input counts as being it.
      const own = ownThread()
      const other = threadOf(foreground(), null)
      const attached = other && other !== own && attachInput(own, other, 1)
      try {
        raise(window)
        setForeground(window)
      } finally {
        if (attached) attachInput(own, other, 0)
      }
    },
  }
})

export const power = onWindows('Modo de eficiência', (ffi): Power => {
  const kernel32 = ffi.load('kernel32.dll')
  const open = kernel32.func('uintptr_t __stdcall OpenProcess(uint32_t, int, uint32_t)')
  const setInformation = kernel32.func(
    'int __stdcall SetProcessInformation(uintptr_t, int, uint32_t *, uint32_t)',
  )
  const close = kernel32.func('int __stdcall CloseHandle(uintptr_t)')
  const SET_INFORMATION = 512
  const POWER_THROTTLING = 4
  const SPEED = 1
  const TIMERS = 4
  return {
    keepAwake(pid, on) {
      const handle = open(SET_INFORMATION, 0, pid)
      if (!handle) return false
      // Version, what is decided here, and throttling itself: off.
      const decide = (what: number) =>
        setInformation(handle, POWER_THROTTLING, new Uint32Array([1, what, 0]), 12) !== 0
      // Windows 10 doesn't know of timers, and refuses both.
      const done = on ? decide(SPEED | TIMERS) || decide(SPEED) : decide(0)
      close(handle)
      return done
    },
  }
})

/** The handle that Electron gives as bytes. */
export const handleOf = (bytes: Buffer): Handle =>
  bytes.length >= 8 ? bytes.readBigUInt64LE() : bytes.length >= 4 ? BigInt(bytes.readUInt32LE()) : 0n
