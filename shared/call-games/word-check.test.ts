/*
 * Runs the spelling check over accepted, rare and refused words and compares whole results, so a
 * changed message fails a row just as a changed verdict does.
 */
import { expect, test } from 'vitest'
import { checkWordPlausible } from './word-check.ts'

test.each(['termo', 'carro', 'ritmo', 'pão', 'ação', 'quilo', 'filho', 'trens', 'campo', 'honra'])(
  '"%s" passes',
  (word) => expect(checkWordPlausible(word)).toEqual({ ok: true, rare: false, word }),
)

test.each(['pneu', 'abba', 'kiwi', 'lhama', 'stop', 'aiai'])('"%s" passes as rare', (word) =>
  expect(checkWordPlausible(word)).toEqual({ ok: true, rare: true, word }),
)

// Some rows break several rules and so pin which reason comes first: "à" is too short before it is
// impossible, and "àsxx" stops at its "à" before the doubled x is looked at.
test.each([
  ['', 'Escreva uma palavra'],
  ['a b', 'Só uma palavra, sem espaço'],
  ['pé-de', 'Só letras: sem número, hífen ou símbolo'],
  ['qi', 'A palavra precisa ter de 3 a 5 letras'],
  ['à', 'A palavra precisa ter de 3 a 5 letras'],
  ['brrr', 'Toda palavra tem vogal'],
  ['àsxx', 'Essa palavra não existe'],
  ['aaa', 'Letra repetida três vezes seguidas'],
  ['qero', 'No português o Q vem sempre com U e vogal'],
  ['çapo', 'O Ç só vem antes de A, O ou U'],
  ['ãos', 'O til não fica nesse lugar'],
  ['savva', 'Essa letra nunca aparece dobrada'],
  ['rrato', 'Nenhuma palavra começa com letra dobrada'],
  ['carr', 'Nenhuma palavra termina em RR'],
  ['aeiou', 'Vogal demais seguida'],
  ['tchau', 'Nenhuma palavra começa assim'],
  ['raj', 'Nenhuma palavra termina assim'],
  ['canpo', 'Essas letras não ficam juntas no português'],
])('"%s" is refused: %s', (text, why) => expect(checkWordPlausible(text)).toEqual({ ok: false, why }))

test('the word comes back trimmed, composed and in lower case', () => {
  // The cedilla and the tilde are separate combining marks here; left uncomposed, they would fail
  // the check for permitted letters.
  expect(checkWordPlausible('  AC\u0327A\u0303O ')).toEqual({ ok: true, rare: false, word: 'ação' })
})
