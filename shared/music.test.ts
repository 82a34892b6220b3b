import { expect, test } from 'vitest'
import { describeMusicCommand, MUSIC_COMMANDS } from './music.ts'

test.each([
  [{ c: 'next', title: 'Um', to: 'Dois' }, 'pulou **Um** e agora toca **Dois**'],
  [{ c: 'next' }, 'pulou a música e a fila acabou'],
  [{ c: 'esvaziar', n: 1 }, 'esvaziou a fila (saiu 1 música)'],
  [{ c: 'esvaziar' }, 'esvaziou a fila (saíram 0 músicas)'],
  [{ c: 'fila' }, 'mostrou a fila: depois desta, não tem mais nada'],
  [{ c: 'fila', n: 2 }, 'mostrou a fila: 2 músicas esperando'],
  [{ c: 'tocando' }, 'perguntou o que está tocando: nada no momento'],
  [{ c: 'dançar' }, undefined],
])('%o is told', (record, text) => expect(describeMusicCommand(record)).toBe(text))

test('every command can be told', () => {
  expect(MUSIC_COMMANDS.filter((c) => !describeMusicCommand({ c }))).toEqual([])
})
