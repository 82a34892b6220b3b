import type { CustomShortcut } from '#shared/host/device-config.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'

/** A key with what is held beside it. */
export type KeyBinding = Pick<CustomShortcut, 'vk' | 'modifiers' | 'label' | 'accelerator'>
/** A key alone, as push-to-talk takes it. */
export interface SingleKey {
  vk: number
  label: string
}
type KeyPress = Pick<KeyboardEvent, 'code' | 'key' | 'ctrlKey' | 'altKey' | 'shiftKey'>

const SINGLE_KEY_LABELS: Record<string, string> = {
  Space: 'Espaço',
  CapsLock: 'Caps Lock',
  ShiftLeft: 'Shift esquerdo',
  ShiftRight: 'Shift direito',
  ControlLeft: 'Ctrl esquerdo',
  ControlRight: 'Ctrl direito',
  AltLeft: 'Alt',
  AltRight: 'Alt Gr',
  Backquote: "'",
  Tab: 'Tab',
}

/** How a key alone is called. */
export function vkLabel({ code, key }: Pick<KeyboardEvent, 'code' | 'key'>): string {
  if (SINGLE_KEY_LABELS[code]) return SINGLE_KEY_LABELS[code]
  if (code.startsWith('Numpad')) return `Num ${code.slice(6)}`
  if (/^(Key|Digit)/.test(code)) return code.at(-1)!
  return key.length === 1 ? key.toUpperCase() : code
}

export function singleKey(press: KeyPress): SingleKey | null {
  const vk = keyCodeToVk(press.code)
  return vk === null ? null : { vk, label: vkLabel(press) }
}

const SHORTCUT_KEY_LABELS: Record<string, string> = {
  Backslash: '\\',
  Slash: '/',
  Space: 'ESPAÇO',
  Tab: 'TAB',
  CapsLock: 'CAPS LOCK',
  ArrowUp: 'SETA CIMA',
  ArrowDown: 'SETA BAIXO',
  ArrowLeft: 'SETA ESQUERDA',
  ArrowRight: 'SETA DIREITA',
}

function shortcutKeyLabel({ code, key }: KeyPress): string {
  if (SHORTCUT_KEY_LABELS[code]) return SHORTCUT_KEY_LABELS[code]
  if (/^(Key|Digit)/.test(code)) return code.at(-1)!
  if (/^Numpad\d$/.test(code)) return `NUM ${code.at(-1)}`
  return (key.length === 1 ? key : code).toUpperCase()
}

const MODIFIERS = [
  { name: 'ctrl', held: 'ctrlKey', label: 'CTRL', accelerator: 'CommandOrControl' },
  { name: 'alt', held: 'altKey', label: 'ALT', accelerator: 'Alt' },
  { name: 'shift', held: 'shiftKey', label: 'SHIFT', accelerator: 'Shift' },
] as const

/** The binding that a key press stands for; null for a modifier alone and for keys that can't be one. */
export function shortcutFromKeyEvent(press: KeyPress): KeyBinding | null {
  if (['Control', 'Shift', 'Alt', 'AltGraph', 'Meta'].includes(press.key)) return null
  const vk = keyCodeToVk(press.code)
  if (vk === null) return null
  const held = MODIFIERS.filter((modifier) => press[modifier.held])
  const label = shortcutKeyLabel(press)
  return {
    vk,
    modifiers: held.length ? Object.fromEntries(held.map(({ name }) => [name, true])) : undefined,
    label: [...held.map((modifier) => modifier.label), label].join(' + '),
    accelerator: [
      ...held.map((modifier) => modifier.accelerator),
      label.length === 1 ? label : press.code,
    ].join('+'),
  }
}

// By the number of the pointer event's button. Left and right stay the page's own.
export const MOUSE_BUTTON_KEYS: Record<number, SingleKey> = {
  1: { vk: 4, label: 'MOUSE3' },
  3: { vk: 5, label: 'MOUSE4' },
  4: { vk: 6, label: 'MOUSE5' },
}
export const PTT_MOUSE_BUTTONS: Record<number, SingleKey> = {
  1: { vk: 4, label: 'Botão do meio do mouse' },
  3: { vk: 5, label: 'Mouse 4 (lateral)' },
  4: { vk: 6, label: 'Mouse 5 (lateral)' },
}
