import type { CustomShortcut } from '#shared/host/device-config.ts'

/** A key with what is held beside it. */
export type KeyBinding = Pick<CustomShortcut, 'vk' | 'modifiers' | 'label' | 'accelerator'>
/** A key alone, as push-to-talk takes it. */
export interface SingleKey {
  vk: number
  label: string
}
type KeyPress = Pick<KeyboardEvent, 'code' | 'key' | 'ctrlKey' | 'altKey' | 'shiftKey'>

const NAMED_KEYS: Record<string, number> = {
  Space: 32,
  Tab: 9,
  CapsLock: 20,
  Backquote: 192,
  Minus: 189,
  Equal: 187,
  BracketLeft: 219,
  BracketRight: 221,
  Backslash: 220,
  IntlBackslash: 226,
  Semicolon: 186,
  Quote: 222,
  Comma: 188,
  Period: 190,
  Slash: 191,
  IntlRo: 193,
  ShiftLeft: 160,
  ShiftRight: 161,
  ControlLeft: 162,
  ControlRight: 163,
  AltLeft: 164,
  AltRight: 165,
  Insert: 45,
  Delete: 46,
  Home: 36,
  End: 35,
  PageUp: 33,
  PageDown: 34,
  ArrowUp: 38,
  ArrowDown: 40,
  ArrowLeft: 37,
  ArrowRight: 39,
  NumpadAdd: 107,
  NumpadSubtract: 109,
  NumpadMultiply: 106,
  NumpadDivide: 111,
  NumpadDecimal: 110,
  Pause: 19,
  ScrollLock: 145,
}

/** The Windows code of a physical key; null for one that can't be a shortcut. */
export function keyCodeToVk(code: string): number | null {
  const [, kind, rest] = /^(Key|Digit|Numpad|F)([A-Z]|\d{1,2})$/.exec(code) ?? []
  if (kind === 'Key' || kind === 'Digit') return rest!.charCodeAt(0)
  if (kind === 'Numpad') return 96 + Number(rest)
  if (kind === 'F') return Number(rest) >= 1 && Number(rest) <= 24 ? 111 + Number(rest) : null
  return NAMED_KEYS[code] ?? null
}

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
