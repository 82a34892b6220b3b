import { expect, test } from 'vitest'
import { votesNeeded } from './call-bets.ts'
import { dealCityRoles } from './city.ts'
import type { Stroke } from './drawing.ts'
import { fitDrawing } from './drawing.ts'
import { lyricLineWords, lyricVocabulary, singableLines, tokenizeLyric } from './karaoke.ts'

test.each([
  [0, 1],
  [1, 1],
  [2, 2],
  [10, 9],
  [11, 10],
  [12, 11],
  [20, 18],
  [30, 27],
])('%i bettors need %i equal votes', (bettors, votes) => expect(votesNeeded(bettors)).toBe(votes))

test('a drawing is kept up to the first stroke that does not fit', () => {
  const stroke = (numbers: number): Stroke => ({ id: 'a', c: '#000000', w: 3, p: Array(numbers).fill(1) })
  const kept = (...lengths: number[]) => fitDrawing(lengths.map(stroke)).map(({ p }) => p.length)
  expect(kept(...Array<number>(700).fill(2))).toHaveLength(600)
  expect(kept(3, 12_001, 12_000, 12_000, 12_000, 12_000, 2)).toEqual([2, 12_000, 12_000, 12_000, 12_000])
})

test('words of a line', () => {
  const line = "Não, você é d'água (ê)?"
  expect(tokenizeLyric(line)).toEqual(['nao', 'voce', 'e', 'dagua', 'e'])
  expect(lyricLineWords(line)).toEqual(['nao', 'voce', 'e', 'dagua'])
})

test('the vocabulary knows spoken and written forms', () => {
  const words = lyricVocabulary([{ x: "Pra você (oh) 'bem-te-vi'" }, { x: 'Pra mim' }])
  expect(words).toEqual(['pra', 'você', 'bem', 'te', 'vi', 'mim', 'para', 'pro', 'cê'])
  const many = Array.from({ length: 2000 }, (_, i) => ({ x: `a${i}` }))
  expect(lyricVocabulary(many)).toHaveLength(1500)
})

test('who sings which line', () => {
  const lines = [{ x: 'minha' }, { x: 'de todos' }, { x: 'dela' }, { x: '(oh)' }, { x: '' }]
  expect(singableLines(lines, ['1', null, '2', null, null], '1')).toEqual([true, true, false, false, false])
  expect(singableLines(lines, null, '1')).toEqual([true, true, true, false, false])
})

test.each([
  [5, [1, 1, 0, 3]],
  [6, [1, 1, 1, 3]],
  [9, [2, 1, 1, 5]],
  [12, [2, 1, 1, 8]],
])('roles of %i players', (players, counts) => {
  const roles = dealCityRoles(players)
  const count = (name: string) => roles.filter((role) => role === name).length
  expect(['assassino', 'medico', 'detetive', 'cidadao'].map(count)).toEqual(counts)
})
