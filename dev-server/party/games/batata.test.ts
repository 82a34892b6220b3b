import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { batata } from './batata.ts'

const PEOPLE = ['1', '2', '3']

function lit() {
  const game = testMatch(batata, { people: PEOPLE })
  const pot = () => game.view().pot!
  game.until(() => pot().phase === 'play')
  const first = pot().holder!
  const [second, third] = PEOPLE.filter((id) => id !== first)
  const toss = (from: string, to: string, d = 12) => game.move(from, 'pot', { to, d })
  return { ...game, until: (isSo?: () => unknown) => game.until(isSo), pot, toss, first, second, third }
}

test('a throw needs the holder, a target in range and the hold times; the fuse rests in the air', () => {
  const { pot, toss, advance, until, first, second, third } = lit()
  const fuse = pot().peek!
  expect(() => toss(first, second)).toThrow('Segura mais')
  advance(1000)
  expect(() => toss(second, first)).toThrow('não está com você')
  expect(() => toss(first, first)).toThrow('não está na rodada')
  expect(() => toss(first, second, 14.1)).toThrow('Longe demais')
  toss(first, second)
  expect(() => toss(first, third)).toThrow('não está com você')
  expect(until(() => !pot().fly)).toBe(1100)
  expect(pot()).toMatchObject({ holder: second, from: first, held: 1000 })

  advance(1000)
  expect(() => toss(second, first)).toThrow('devolver')
  advance(1000)
  expect(pot().peek).toBeNull()
  expect(3000 + until(() => pot().phase === 'boom')).toBe(Math.ceil(fuse / 100) * 100)
  expect(pot()).toMatchObject({ burned: second, burns: { [second]: 1 } })
  expect(pot().spawns).toHaveProperty(second)

  until(() => pot().phase === 'play')
  expect(pot()).toMatchObject({ round: 1, held: 0, from: null })
  expect(pot().spawns).not.toHaveProperty(second)
})

test('when the target of a flight leaves, another potato is lit and the round ends', () => {
  const { pot, toss, advance, until, match, first, second } = lit()
  advance(1000)
  toss(first, second)
  match.drop(second)
  const { holder, fly } = pot()
  expect(fly).toBeNull()
  until()
  expect(match.placing()).toEqual([match.players.filter((id) => id !== holder), [holder]])
})

test.each([1, 2])('seed %i: guests pass it on, so whoever never throws burns first', (seed) => {
  const game = testMatch(batata, { people: ['1'], guests: ['7', '8'], seed })
  expect(game.until()).toBeLessThan(60_000)
  expect(game.match.placing().at(-1)).toEqual(['1'])
})
