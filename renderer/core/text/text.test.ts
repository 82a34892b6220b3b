import { expect, test, vi } from 'vitest'
import { agreeing } from './agreeing.ts'
import { formatClock, formatFullDateTime, formatLongDate, formatWhen } from './dates.ts'
import { colorFromId, colorToHex, displayName, initials } from './names.ts'

test('the name to show', () => {
  const ana = { username: 'ana', displayName: 'Ana Lu' }
  expect(displayName(ana, 'Chefe')).toBe('Chefe')
  expect(displayName(ana, '')).toBe('Ana Lu')
  expect(displayName({ username: 'ana', displayName: '' })).toBe('ana')
  expect(displayName(null, 'Chefe')).toBe('Desconhecido')
})

test.each([
  ['  bia   de  nogueira ', 'BD'],
  ['   ', '?'],
  ['e\u0301rica Ó', 'E\u0301Ó'],
  ['👩‍🌾 fazenda', '👩‍🌾F'],
  ['🇧🇷', '🇧🇷'],
])('initials of "%s"', (name, letters) => expect(initials(name)).toBe(letters))

test.each([
  ['Poção de Vida P', 'usada'],
  ['Erva Cura-Tudo', 'usada'],
  ['Escudo de Ferro', 'usado'],
  ['Apagão', 'usado'],
  ['Fantasma', 'usado'],
])('%s was %s', (name, used) => expect(agreeing(name, 'usado', 'usada')).toBe(used))

test('colours', () => {
  // Beyond 2^32 the hash wraps; the exact product modulo 2^32 is the reference.
  const id = '900000000000000001'
  const hash = id.split('').reduce((h, c) => (h * 31n + BigInt(c.charCodeAt(0))) % 2n ** 32n, 0n)
  expect(colorFromId(id)).toBe(`hsl(${hash % 360n} 55% 45%)`)
  expect([255, 0, null].map(colorToHex)).toEqual(['#0000ff', undefined, undefined])
})

test('times, near and far', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 0, 5) })
  const at = (...parts: [number, number, number, number, number]) => new Date(...parts).getTime()
  expect(formatWhen(at(2026, 2, 1, 0, 0))).toBe('Hoje às 00:00')
  expect(formatWhen(at(2026, 1, 28, 23, 59))).toBe('Ontem às 23:59')
  expect(formatWhen(at(2026, 1, 27, 9, 7))).toBe('27/02/2026 09:07')
  expect(formatLongDate(at(2025, 2, 3, 12, 0))).toBe('3 de março de 2025')
  expect(formatFullDateTime(at(2026, 11, 26, 19, 42))).toBe('sábado, 26 de dezembro de 2026 às 19:42')
  expect([formatClock('ontem'), formatWhen(Number.NaN)]).toEqual(['', ''])
  // And after a journey.
  vi.stubEnv('TZ', 'Asia/Tokyo')
  const shown = formatClock('2026-02-28T15:05:00Z')
  vi.unstubAllEnvs()
  expect(shown).toBe('00:05')
})
