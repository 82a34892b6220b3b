/*
 * Checks the pure rules behind the party games, and the schemas that guard its requests, with
 * fixed inputs and expected results. Time enters as a plain number of milliseconds, so nothing is
 * mocked or waited for, and the tests run in any order. Tables mostly take values on and just past
 * an edge. The expected numbers are written out rather than taken from the rule constants, so
 * retuning a constant can fail a test here.
 */
import { describe, expect, test } from 'vitest'
import { bomberSpeed, spiralOrder, suddenClosedCount } from './bomber-rules.ts'
import { advanceSequence, floorPickMs, floorTileAt, floorTileCenter, nearestFreeTile } from './floor-rules.ts'
import { fitsPlayerCap, gameRounds, PARTY_GAME_INFO, PARTY_GAMES } from './games.ts'
import { partyConfigSchema, partyMoveSchemas } from './requests.ts'
import { defaultRobotLook, emptyRobotFace, faceCellChar, faceCellColor, robotLookSchema } from './robots.ts'
import { formatBombClock, shelfHitPoints } from './rules.ts'
import { runnerSpeed } from './runner-rules.ts'
import { onTowerTop, smokeFlightMs } from './tower-rules.ts'

// `gameRounds` limits for itself: 99 gives the tower 5, although `partyConfigSchema` would let 8
// through.
test.each([
  [null, 1],
  [{ rounds: { torre: 0 } }, 1],
  [{ rounds: { torre: 2.5 } }, 3],
  [{ rounds: { torre: 99 } }, 5],
])('the tower with %j is played for %i rounds', (config, rounds) => {
  expect(gameRounds(config, 'torre')).toBe(rounds)
})

test('only the bomber game admits fewer players than a party', () => {
  expect(PARTY_GAMES.filter((game) => !fitsPlayerCap(game, 7))).toEqual(['bomber'])
})

// The lookahead refuses a text in which a missing constant left "undefined" or "NaN". The dot
// matches no line break, so a card's line must also be a single line.
test.each(PARTY_GAMES)('the card of %s reads well', (game) => {
  const { how, keys } = PARTY_GAME_INFO[game]
  expect(keys.length).toBeGreaterThan(0)
  for (const line of how) expect(line).toMatch(/^[A-ZÀ-Ú](?!.*(undefined|NaN)).*[.!]$/)
})

// 123456 ms are 12345 hundredths: the seconds stop at 99 while the hundredths run on, hence 45.
test.each([
  [-5, '00.00'],
  [8250, '08.25'],
  [123_456, '99.45'],
])('the bomb clock at %i ms reads %s', (ms, text) => expect(formatBombClock(ms)).toBe(text))

// Linear from 5 down to 1: half the time gives 1 + 4 × 0.5 = 3. Past 15 s the clamp holds the
// minimum.
test.each([
  [0, 5],
  [7500, 3],
  [15_000, 1],
  [20_000, 1],
])('an object put right after %i ms gives %i points', (ms, points) => expect(shelfHitPoints(ms)).toBe(points))

describe('trick floor', () => {
  test('every tile lies under its own centre', () => {
    const centers = Array.from({ length: 36 }, (_, tile) => floorTileCenter(tile))
    expect(centers.map(({ x, z }) => floorTileAt(x, z))).toEqual(centers.map((_, tile) => tile))
    expect(floorTileAt(-6.6, -6.6)).toBe(0)
    // The middle is a corner shared by four tiles and goes to the higher column and row: 3 × 6 + 3
    // = 21.
    expect(floorTileAt(0, 0)).toBe(21)
    expect(floorTileAt(6.7, 0)).toBeNull()
  })

  // Tiles 1, 6, 8 and 13 are equally near to 7, so the lowest free number wins. With the whole
  // floor taken the wish itself comes back, so the result is not proof of a free tile.
  test('a taken tile gives way to the nearest free one, the lower of two', () => {
    expect(nearestFreeTile(7, [1])).toBe(7)
    expect(nearestFreeTile(7, [7])).toBe(1)
    expect(nearestFreeTile(7, [7, 1, 6])).toBe(8)
    const all = Array.from({ length: 36 }, (_, i) => i)
    expect(nearestFreeTile(7, all)).toBe(7)
  })

  // Standing still on the last right colour costs nothing. A wrong step on the sequence's first
  // colour counts as a new start, hence 1 and not 0; -1 changes nothing, and a finished sequence
  // stays finished.
  test.each([
    [1, 9, 2],
    [2, 9, 2],
    [2, 4, 1],
    [2, 7, 0],
    [2, -1, 2],
    [3, 7, 3],
  ])('%i done, then a step on %i: %i done', (done, step, after) => {
    expect(advanceSequence([4, 9, 2], done, step)).toBe(after)
  })

  test('time to reach the colour', () => {
    expect(floorPickMs(0, 'vento')).toBe(4500)
    // Round 5 uses the last pick time, 3000, plus 5500 for four colours.
    expect(floorPickMs(5, 'seq', 4)).toBe(8500)
  })
})

describe('bomber', () => {
  // Cells are numbered row by row. The single column guards against walking back over cells
  // already closed.
  test.each([
    [3, 2, [0, 1, 2, 5, 4, 3]],
    [1, 3, [0, 1, 2]],
    [3, 3, [0, 1, 2, 5, 8, 7, 6, 3, 4]],
  ])('the walls of a %i by %i board close in a spiral', (columns, rows, order) => {
    expect(spiralOrder(columns, rows)).toEqual(order)
  })

  test('one more cell closes at each step', () => {
    expect([-1, 0, 229, 230].map(suddenClosedCount)).toEqual([0, 1, 1, 2])
  })

  test('skates add speed up to a limit, curses overrule them', () => {
    expect(bomberSpeed(9)).toBeCloseTo(6.35)
    expect(bomberSpeed(9, 'slow')).toBe(1.7)
    expect(bomberSpeed(0, 'inv')).toBe(3.6)
  })
})

test('runner and tower', () => {
  // 7.5 + 0.11 × 150 reaches the limit of 24 exactly. `map` also passes the index, so an optional
  // second parameter on these functions would change the results.
  expect([-1000, 0, 150_000, 200_000].map(runnerSpeed)).toEqual([7.5, 7.5, 24, 24])
  expect([0, 20].map(smokeFlightMs)).toEqual([260, 900])
  expect(onTowerTop(4.25, 14, 0)).toBe(true)
  expect(onTowerTop(0, 13.7, 0)).toBe(false)
})

describe('robots', () => {
  // Slot 9 wraps to body 1, whose lights are 0. Another hash would change the robots of players
  // who never saved a look.
  test('the id fixes hat and eyes, the player colour body and lights', () => {
    expect(defaultRobotLook('123456789012345678', 9)).toMatchObject({ body: 1, led: 0, hat: 3, eyes: 2 })
    expect(defaultRobotLook('', 0)).toMatchObject({ body: 0, led: 1, hat: 2, eyes: 2 })
  })

  test('cells of a drawn face', () => {
    // An unknown character is found at -1 and ends at -2, still below 0 and so empty. On the way
    // back, places outside the alphabet fall to "0".
    expect(['c', '0', 'z'].map(faceCellColor)).toEqual([11, -1, -2])
    expect([11, 12, -1, -2].map(faceCellChar)).toEqual(['c', '0', '0', '0'])
  })

  test('only a whole drawing can be saved', () => {
    const look = defaultRobotLook('1', 0)
    const accepts = (draw: string | null) => robotLookSchema.safeParse({ ...look, draw }).success
    expect([null, emptyRobotFace()].map(accepts)).toEqual([true, true])
    // One cell short of 1536, then one character just past the alphabet's "c".
    expect([emptyRobotFace().slice(1), emptyRobotFace().replace('0', 'd')].map(accepts)).toEqual([
      false,
      false,
    ])
  })
})

describe('requests', () => {
  // Each config has a single fault, and the whole list of issues is compared, so a second
  // complaint would fail too.
  test.each([
    [{ count: 5, games: ['mira', 'mira'] }, 'games', 'Cada jogo só pode aparecer uma vez'],
    [{ count: 5, games: [] }, 'games', 'Escolha pelo menos um jogo'],
    [{ count: 31, games: ['mira'] }, 'count', 'Máximo de 30'],
    [{ count: 5, games: ['mira'], rounds: { mira: 9 } }, 'rounds.mira', 'Máximo de 8'],
  ])('%j is refused', (config, path, message) => {
    const issues = partyConfigSchema.safeParse(config).error!.issues
    expect(issues.map((issue) => [issue.path.join('.'), issue.message])).toEqual([[path, message]])
  })

  test('rounds may be set for some of the games', () => {
    const config = { count: 3, games: ['mira', 'torre'], rounds: { torre: 2 } }
    expect(partyConfigSchema.parse(config)).toEqual(config)
  })

  // In the second body `to` alone is at fault. The third shows that a direction rounded slightly
  // above 1 still passes.
  test('a position that is no number is refused', () => {
    expect(partyMoveSchemas.ponte.safeParse({ x: NaN, z: 0 }).success).toBe(false)
    expect(partyMoveSchemas['tower/punch'].safeParse({ to: 'x', dx: 0, dz: 1 }).success).toBe(false)
    expect(partyMoveSchemas['tower/punch'].safeParse({ dx: 1.005, dz: 0 }).success).toBe(true)
  })
})
