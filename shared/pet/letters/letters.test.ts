import { expect, test } from 'vitest'
import { getLetter, LETTER_TEMPLATES } from './catalog.ts'
import { FIXED_LETTERS } from './fixed.ts'
import { missionGoalText } from './goals.ts'
import { fillTemplate } from './letter.ts'

test('no letter holds a placeholder that its reader would leave unfilled', () => {
  const plain = { nome: 'Pipoca' }
  const mission = { ...plain, alvo: 'Ana', n: 2, horas: 24, jogo: 'Mines' }
  const fixed = { type: 'fixed', variants: Object.values(FIXED_LETTERS) }
  for (const { type, variants } of [...Object.values(LETTER_TEMPLATES), fixed])
    for (const { subject, body, postscript, signature } of variants) {
      const filled = fillTemplate(
        [subject, ...body, postscript].join(' '),
        type === 'mission' ? mission : plain,
      )
      expect(filled + signature).not.toMatch(/[{}]/)
    }
})

test('a seed chooses among the variants of a template, and nothing else', () => {
  const { variants } = LETTER_TEMPLATES['nilo-pedra']
  expect([undefined, 4, -4].map((seed) => getLetter('nilo-pedra', seed))).toEqual([
    variants[0],
    variants[1],
    variants[1],
  ])
  expect(getLetter('intro', 5)).toBe(FIXED_LETTERS.intro)
  expect(getLetter('toString')).toBeUndefined()
})

test('values are filled in as they are, and a placeholder without one stays', () => {
  const values = { nome: '$& {n}', n: 0, alvo: undefined }
  expect(fillTemplate('{nome}, {n}, {alvo}, {constructor}', values)).toBe('$& {n}, 0, {alvo}, {constructor}')
})

test.each([
  [{ goal: 'wild_wins', n: 1 }, 'Vencer 1 mascote selvagem'],
  [{ goal: 'wild_wins', n: 3 }, 'Vencer 3 mascotes selvagens'],
  [{ goal: 'casino_wins', n: 2, game: 'horses' }, 'Vencer 2 rodadas de Corrida de Cavalos'],
  [{ goal: 'casino_wins', n: 1 }, 'Vencer 1 rodada de cassino'],
  [{ goal: 'duel_target', n: 1 }, 'Terminar um duelo contra a pessoa indicada'],
  [{ goal: 'constructor', n: 1 }, undefined],
])('%j reads %s', (mission, text) => expect(missionGoalText(mission)).toBe(text))
