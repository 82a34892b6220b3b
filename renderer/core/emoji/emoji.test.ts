import { beforeEach, expect, test, vi } from 'vitest'
import { EMOJI_CATEGORIES } from './catalogue.ts'
import { recentEmojis, rememberEmoji } from './recent.ts'
import { searchEmoji } from './search.ts'

const all = EMOJI_CATEGORIES.flatMap(({ items }) => items)
const kept = new Map<string, string>()
beforeEach(() => {
  kept.clear()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  })
})

test('every entry is one emoji with a name of its own and keywords that a search can meet', () => {
  const characters = new Intl.Segmenter()
  const wrong = all.filter(
    ({ emoji, name, keywords }) =>
      [...characters.segment(emoji)].length !== 1 ||
      !/\p{Extended_Pictographic}/u.test(emoji) ||
      all.some((other) => other.name === name && other.emoji !== emoji) ||
      !/^[a-z-]+(?: [a-z-]+)*$/.test(keywords.trim()),
  )
  expect(wrong).toEqual([])
  expect(new Set(all.map(({ emoji }) => emoji)).size).toBe(all.length - 1)
})

test.each([
  ['Coração', '❤️'],
  ['kkk', '🤣'],
  [' JOGO ', '🎮'],
  ['arco í', '🌈'],
  ['maçã', '🍎'],
])('finds "%s"', (query, emoji) => {
  const found = searchEmoji(query)
  expect(found).toContain(emoji)
  expect(new Set(found).size).toBe(found.length)
})

test('nothing is found for nothing', () => expect([searchEmoji(' '), searchEmoji('xyz')]).toEqual([[], []]))

test('recent emojis: newest first, each once, at most 24, whatever was stored', () => {
  for (const broken of ['{', '{}', '[1,"🔥",null]']) {
    kept.set('talvio.recentEmojis', broken)
    expect(recentEmojis()).toEqual(broken.startsWith('[') ? ['🔥'] : [])
  }
  for (const { emoji } of all.slice(0, 30)) rememberEmoji(emoji)
  rememberEmoji(all[20]!.emoji)
  expect(recentEmojis().slice(0, 2)).toEqual([all[20]!.emoji, all[29]!.emoji])
  expect(recentEmojis()).toHaveLength(24)
})
