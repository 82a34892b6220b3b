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
