import { OVERLAY_EDIT_SHORTCUT, type CustomShortcut } from '#shared/host/device-config.ts'
import { workingList } from '#shared/host/talk-shortcuts.ts'
import { BrowserWindow, globalShortcut } from 'electron'
import { isDeepStrictEqual } from 'node:util'
import { gameInFront } from './background.ts'
import { loadConfig } from './config.ts'
import { host, sendToRenderer } from './host.ts'
import { keyboard, type Keyboard } from './win32.ts'

const POLL_MS = 15
const SHIFT = 16
const CONTROL = 17
const ALT = 18
const isAltKey = (vk: number) => [ALT, 164, 165].includes(vk)

/** The keys that must be down beside the shortcut's own. */
const modifierKeys = ({ modifiers }: CustomShortcut) => [
  ...(modifiers?.ctrl ? [CONTROL] : []),
  ...(modifiers?.alt ? [ALT] : []),
  ...(modifiers?.shift ? [SHIFT] : []),
]

/** With Shift+F and Control+Shift+F both set, holding all three keys means the longer one only. */
export function shortcutHeld(
  shortcut: CustomShortcut,
  all: readonly CustomShortcut[],
  isDown: Keyboard['isDown'],
): boolean {
  const { id, vk, modifiers } = shortcut
  const keys = modifierKeys(shortcut)
  if (!isDown(vk) || !keys.every(isDown)) return false
  if (!modifiers?.alt && !isAltKey(vk) && isDown(ALT)) return false
  return !all.some((other) => {
    const others = modifierKeys(other)
    return (
      other.id !== id &&
      other.enabled &&
      other.vk === vk &&
      others.length > keys.length &&
      others.every(isDown)
    )
  })
}

/** A key that people type with would be taken from every other program. */
export const mayTakeGlobally = (accelerator: string) =>
  /(^|\+)(Command|Cmd|Control|Ctrl|CommandOrControl|CmdOrCtrl|Alt|Option|AltGr|Super|Meta|F\d{1,2})(\+|$)/i.test(
    accelerator,
  )

interface Outlets {
  shortcut: (shortcut: CustomShortcut) => void
  ptt: (held: boolean) => void
}

/** Watches the keys of the whole system while it runs. */
export function createKeyWatch(outlets: Outlets) {
  const held = new Map<string, boolean>()
  let talking = false
  /** The microphone follows whether any push-to-talk entry is held, however it came to be released. */
  const settle = (list: readonly CustomShortcut[]) => {
    const now = list.some(({ id, action }) => action === 'ptt' && held.get(id))
    if (now === talking) return
    talking = now
    outlets.ptt(now)
  }
  return {
    poll(list: readonly CustomShortcut[], keys: Keyboard): void {
      const states = new Map<number, boolean>()
      const isDown = (vk: number) => {
        let state = states.get(vk)
        if (state === undefined) states.set(vk, (state = keys.isDown(vk)))
        return state
      }
      for (const shortcut of list) {
        const { id, action, enabled, vk } = shortcut
        if (!enabled || !vk) {
          held.delete(id)
          continue
        }
        const was = held.get(id) ?? false
        const is = shortcutHeld(shortcut, list, isDown)
        held.set(id, is)
        if (is && !was && action !== 'ptt') outlets.shortcut(shortcut)
      }
      settle(list)
    },
    release(): void {
      held.clear()
      settle([])
    },
  }
}

const binding = ({ action, vk, modifiers }: CustomShortcut) => ({ action, vk, modifiers })

function sendShortcut(shortcut: CustomShortcut): void {
  // The key that the editor comes with types a quote, which must not open it over another program.
  if (isDeepStrictEqual(binding(shortcut), binding(OVERLAY_EDIT_SHORTCUT))) {
    const focused = BrowserWindow.getAllWindows().some((win) => !win.isDestroyed() && win.isFocused())
    if (!focused && !(host.win && gameInFront(host.win))) return
  }
  sendToRenderer('shortcut', shortcut.action)
}

const watch = createKeyWatch({ shortcut: sendShortcut, ptt: (held) => sendToRenderer('ptt', held) })
let timer: NodeJS.Timeout | undefined
let paused = false

export const isGlobalHookAvailable = () => keyboard() !== null

/** Starts the watch anew from the configuration. */
export function refreshShortcuts(): void {
  clearInterval(timer)
  globalShortcut.unregisterAll()
  const config = loadConfig()
  if (!config.shortcuts.globalEnabled || paused) return watch.release()
  const list = workingList(config)
  const keys = keyboard()
  if (keys) {
    timer = setInterval(() => watch.poll(list, keys), POLL_MS)
    timer.unref()
  } else for (const shortcut of list) takeAccelerator(shortcut)
}

function takeAccelerator(shortcut: CustomShortcut): void {
  const { enabled, accelerator } = shortcut
  if (!enabled || !accelerator || !mayTakeGlobally(accelerator)) return
  let taken = false
  try {
    taken = globalShortcut.register(accelerator, () => sendShortcut(shortcut))
  } catch {
    // Not a key that the system knows.
  }
  if (!taken) console.warn(`Atalho inválido ou em uso: ${accelerator}`)
}

/** While the settings record a key, nothing reacts to it. */
export function setShortcutsPaused(on: boolean): void {
  paused = on
  refreshShortcuts()
}

export function stopGlobalShortcuts(): void {
  clearInterval(timer)
  globalShortcut.unregisterAll()
  watch.release()
}
