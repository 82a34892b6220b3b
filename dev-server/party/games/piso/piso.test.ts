import { expect, test } from 'vitest'
import { type FloorEvent, floorTileCenter } from '#shared/party/floor-rules.ts'
import { mulberry32 } from '#shared/random.ts'
import { testMatch } from '../../test-match.ts'
import { sequenceBoard, wayThrough } from './board.ts'
import { wordsOf } from './floor.ts'
import { piso } from './index.ts'

function atFirstPick(ev: FloorEvent, options: Parameters<typeof testMatch>[1] = { people: ['1', '2', '3'] }) {
  const game = testMatch(piso, options)
  game.state().ev = ev
  const reach = (phase: string) => game.until(() => game.state().phase === phase)
  reach('pick')
  const { tiles = [], word, ink } = game.state()
  const safe = tiles.flatMap((color, tile) => (color === word ? [tile] : []))
  const stand = (id: string, tile: number, fell = false) =>
    game.move(id, 'piso', { ...floorTileCenter(tile), fell })
  return { ...game, reach, stand, safe, inked: tiles.indexOf(ink!) }
}

test('the ink drops a player, and some of the wrong tiles stay holes', () => {
  const game = atFirstPick('vento')
  game.stand('1', game.safe[0])
  game.stand('2', game.safe[1])
  game.stand('3', game.inked)
  game.reach('drop')
  expect(game.view().piso).toMatchObject({ out: ['3'], alive: ['1', '2'], holes: [] })
  game.reach('pick')
  const { holes, tiles, surv } = game.view().piso!
  expect(holes.map((tile) => tiles![tile])).toEqual(Array(9).fill(-1))
  expect(holes.filter((tile) => game.safe.includes(tile))).toEqual([])
  expect(surv).toEqual({ 1: 1, 2: 1, 3: 0 })
})

test('a chosen tile is secret until it falls with whoever stands on it', () => {
  const game = atFirstPick('corte')
  for (const id of ['1', '2', '3']) game.stand(id, game.safe[Number(id)])
  game.reach('mark')
  game.move('1', 'piso/mark', { i: game.safe[2] })
  expect(() => game.move('1', 'piso/mark', { i: 0 })).toThrow('já escolheu')
  const { marks, marked, mine } = game.view('2').piso!
  expect([marks, marked, mine]).toEqual([{}, ['1'], null])
  game.reach('drop')
  expect(game.view().piso).toMatchObject({ out: ['2'], cuts: [game.safe[2]], marks: { 1: game.safe[2] } })
})

test('a punch lands only nearby, and who falls during the brawl is out', () => {
  const game = atFirstPick('briga')
  for (const id of ['1', '2']) game.stand(id, game.safe[0])
  game.stand('3', game.safe.at(-1)!)
  game.reach('drop')
  game.move('1', 'piso/punch', { to: '2', dx: 1, dz: 0 })
  game.move('2', 'piso/punch', { to: '3', dx: 1, dz: 0 })
  expect(game.fx).toMatchObject([{ to: '2' }, { to: undefined }])
  game.stand('2', game.inked, true)
  expect(game.view().piso!.out).toEqual(['2'])
})

test('each step of a sequence counts once, however the reports overlap', () => {
  const game = atFirstPick('seq')
  const { tiles, spawns } = game.state()
  const way = wayThrough(tiles!, wordsOf(game.state()), spawns[1])!
  const report = (id: string, n: number, fell = false) =>
    game.move(id, 'piso', { ...floorTileCenter(way[n - 1]), n, t: way.slice(0, n), fell })
  for (const n of [1, way.length, 2]) report('1', n)
  report('2', way.length - 1, true)
  game.reach('drop')
  expect(game.view().piso).toMatchObject({ prog: { 1: 2, 2: 0 }, out: ['2', '3'] })
})

test('every sequence has a way through for everybody', () => {
  const standOn = [0, 5, 14, 21, 30, 35]
  for (let seed = 1; seed <= 30; seed++) {
    const { tiles, seq } = sequenceBoard(mulberry32(seed), 3, standOn)
    const words = seq!.map(({ w }) => w)
    expect(standOn.filter((tile) => tiles[tile] >= 0 || !wayThrough(tiles, words, tile))).toEqual([])
  }
})

test.each(['vento', 'seq', 'corte', 'briga'] as const)('%s: guests who make no mistake stay up', (ev) => {
  const game = testMatch(piso, { people: ['1'], guests: ['7'] })
  game.state().ev = ev
  game.venue.random = () => 0.99
  game.until(() => game.state().phase === 'over')
  expect(game.view().piso!.surv[7]).toBeGreaterThan(0)
})
