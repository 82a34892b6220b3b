import { expect, test } from 'vitest'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'
import { shortcutFromKeyEvent, singleKey } from './keys.ts'

const press = (code: string, key: string, held = '') => ({
  code,
  key,
  ctrlKey: held.includes('c'),
  altKey: held.includes('a'),
  shiftKey: held.includes('s'),
})

test.each([
  ['KeyM', 'm', 'cs', 77, 'CTRL + SHIFT + M', 'CommandOrControl+Shift+M'],
  ['Numpad5', '5', '', 101, 'NUM 5', 'Numpad5'],
  ['F5', 'F5', 'a', 116, 'ALT + F5', 'Alt+F5'],
  ['Backslash', ']', 'a', 220, 'ALT + \\', 'Alt+\\'],
  ['Semicolon', 'ç', '', 186, 'Ç', 'Ç'],
  ['ArrowUp', 'ArrowUp', 's', 38, 'SHIFT + SETA CIMA', 'Shift+ArrowUp'],
])('%s (%s, held: "%s") becomes a shortcut', (code, key, held, vk, label, accelerator) => {
  expect(shortcutFromKeyEvent(press(code, key, held))).toMatchObject({ vk, label, accelerator })
})

test.each([
  ['ControlLeft', 'Control', 'c'],
  ['AltRight', 'AltGraph', 'ca'],
  ['Enter', 'Enter', ''],
  ['MetaLeft', 'Meta', ''],
])('%s becomes none', (code, key, held) => {
  expect(shortcutFromKeyEvent(press(code, key, held))).toBeNull()
})

test.each([
  ['Numpad5', '5', { vk: 101, label: 'Num 5' }],
  ['AltRight', 'AltGraph', { vk: 165, label: 'Alt Gr' }],
  ['Digit7', '&', { vk: 55, label: '7' }],
  ['Comma', ',', { vk: 188, label: ',' }],
])('%s alone can open the microphone', (code, key, expected) => {
  expect(singleKey(press(code, key))).toEqual(expected)
})

test('only the 24 function keys that Windows knows count', () => {
  expect(['F0', 'F1', 'F24', 'F25'].map(keyCodeToVk)).toEqual([null, 112, 135, null])
})
