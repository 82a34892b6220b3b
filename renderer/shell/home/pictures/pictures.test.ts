import { expect, test } from 'vitest'
import { formatMinutes } from '#shared/durations.ts'
import type { Recap } from '#shared/protocol/answers.ts'
import { fishName } from '#shared/world/fish.ts'
import { type Measure, wrapCanvasText } from './canvas.ts'
import { nameLines, recapFacts } from './recap-image.ts'

/** Every character is 10 wide. */
const ctx = { measureText: (text: string) => ({ width: text.length * 10 }) } as Measure

test.each([
  ['um dois três', 80, 3, ['um dois', 'três']],
  ['um\n\ndois', 80, 3, ['um', '', 'dois']],
  ['kkkkkkkkkk sim', 40, 9, ['kkkk', 'kkkk', 'kk', 'sim']],
  ['um dois três quatro', 80, 1, ['um…']],
  ['um três quatro', 60, 2, ['um', '…']],
  ['🇧🇷🇧🇷', 40, 9, ['🇧🇷', '🇧🇷']],
])('"%s" on lines of %i', (text, width, max, lines) => {
  expect(wrapCanvasText(ctx, text, width, max)).toEqual(lines)
})

test('a name too long for two lines is cut where the second ends', () => {
  expect(nameLines(ctx, 'Maria  Albuquerque Cavalcanti', 120)).toEqual(['Maria', 'Albuquerque…'])
  expect(nameLines(ctx, 'Ana', 120)).toEqual(['Ana'])
})

const EMPTY: Recap = {
  year: 2026,
  messages: {
    total: 0,
    voiceNotes: 0,
    gifs: 0,
    topChannel: null,
    busiestDay: null,
    favoriteHour: null,
    dmBuddy: null,
  },
  calls: { minutes: 0, longestMinutes: 0, buddies: [] },
  reactions: { received: 0, given: 0, topEmojis: [], mostReacted: null },
  fun: { fish: 0, bestFish: null, casinoNet: 0, casinoRounds: 0 },
}

test('facts are told where there are some, and keep the name recognizable', () => {
  expect(recapFacts(ctx, EMPTY, 300)).toEqual([])
  const bia = { displayName: 'Beatriz Nogueira', username: 'bia' } as never
  const recap: Recap = {
    ...EMPTY,
    messages: { ...EMPTY.messages, topChannel: { name: 'receitas-da-vovó', server: '', count: 9 } },
    calls: { ...EMPTY.calls, buddies: [{ user: bia, minutes: 75 }] },
    fun: { ...EMPTY.fun, bestFish: { species: 'lambari', kg: 1 } },
  }
  expect(recapFacts(ctx, recap, 300)).toEqual([
    'Canal favorito: #receitas-da-…',
    'Parceria de call: Beat… (1h15)',
    'Melhor peixe: Lambari Preguiç…',
  ])
})

test('durations and fish in words', () => {
  expect([0, 59, 60, 75, 605].map(formatMinutes)).toEqual(['0 min', '59 min', '1h', '1h15', '10h05'])
  expect([fishName('lambari'), fishName('novo')]).toEqual(['Lambari Preguiçoso', 'novo'])
})
