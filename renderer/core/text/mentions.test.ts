import { expect, test } from 'vitest'
import { idsToMentions, mentionLabel, mentionsToIds, splitMentionRuns } from './mentions.ts'

const people: Record<string, { username: string; name: string }> = {
  5: { username: 'ana', name: 'Ana' },
  6: { username: 'ana.lu', name: 'Ana' },
  7: { username: 'lu', name: 'Ana Lu' },
  8: { username: 'todos', name: 'todos' },
  9: { username: 'c', name: 'constructor' },
  10: { username: 'bia', name: 'Ana-Bia /\\^$.*+?()[]{}|' },
}
const find = (id: string) => (people[id] ? { user: { id, ...people[id] }, name: people[id].name } : null)

test.each([
  ['<@5> e <@6>', '@Ana e @ana.lu'],
  ['<@5> e @Ana', '@ana e @Ana'],
  ['<@7>, <@5>!', '@Ana Lu, @Ana!'],
  ['<@5> Lu e <@7>', '<@5> Lu e <@7>'],
  ['<@8> <@404> @todos', '<@8> <@404> @todos'],
  ['<@9>', '@constructor'],
  ['<@10>!', `@${people[10].name}!`],
])('%j is edited as %j and sent unchanged', (text, written) => {
  const edited = idsToMentions(text, find)
  expect(edited.text).toBe(written)
  expect(mentionsToIds(edited.text, edited.labels)).toBe(text)
})

test('picking two people of one name tells them apart', () => {
  const labels = new Map([['Ana', '5']])
  expect(mentionLabel(labels, 'oi @Ana ', { id: '5', username: 'ana' }, 'Ana')).toBe('Ana')
  expect(mentionLabel(labels, 'oi @Ana ', { id: '6', username: 'ana.lu' }, 'Ana')).toBe('ana.lu')
})

test('marks the mentions of a draft, but no longer words that begin like one', () => {
  const runs = splitMentionRuns('@Ana @Anabela @todos', new Map([['Ana', '5']]))
  expect(runs.filter(({ mention }) => mention).map(({ text }) => text)).toEqual(['@Ana', '@todos'])
  expect(runs.map(({ text }) => text).join('')).toBe('@Ana @Anabela @todos')
})
