import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { GAME_RULES } from './index.ts'

test.each(Object.entries(GAME_RULES))('%s ends with idle players, whoever leaves and when', (_, rules) => {
  for (let seed = 1; seed <= 8; seed++) {
    const game = testMatch(rules, { people: ['1', '2'], guests: ['3', '4'], rounds: 2, seed })
    const { match } = game
    game.advance(9000 * seed)
    if (!match.isOver) match.drop(match.players[seed % 4])
    game.until()
    expect(match.placing().flat().toSorted()).toEqual(match.players.toSorted())
  }
})
