import { expect, test } from 'vitest'
import type { PartyMoveBody } from '#shared/party/requests.ts'
import { TOWER_RULES as RULES } from '#shared/party/tower-rules.ts'
import type { TowerFx } from '#shared/party/views/tower.ts'
import { testMatch } from '../../test-match.ts'
import { torre } from './index.ts'

const TOP = { x: 0, y: 14, z: 0 }
const LAWN = { x: 20, y: 0, z: 0 }

function inPlay(options?: Parameters<typeof testMatch>[1]) {
  const game = testMatch(torre, options)
  game.advance(RULES.READY_MS)
  const stand = (id: string, at: typeof TOP) => game.move(id, 'tower/me', { ...at, top: true })
  return {
    ...game,
    stand,
    tower: () => game.view().tower!,
    holdTop(ids: string[], ms: number) {
      for (let left = ms; left > 0 && !game.match.isOver; left -= 50) {
        for (const id of ids) stand(id, TOP)
        game.advance(50)
      }
    },
    use(id: string, use: PartyMoveBody<'tower/use'>) {
      if (!game.state().held[id]) game.move(id, 'tower/give', { k: use.k })
      game.move(id, 'tower/use', use)
    },
  }
}

test('time counts on the top only, and only while the reports come', () => {
  const game = inPlay()
  game.stand('2', LAWN)
  game.holdTop(['1'], 2000)
  expect(Object.keys(game.tower().on)).toEqual(['1'])
  game.until()
  expect(game.match.results).toEqual([{ groups: [['1'], ['2']], winners: ['1'], counts: { 1: 3100, 2: 0 } }])
})

test.each([
  ['the first lead decides', ['1', '2'], ['2'], ['2']],
  ['without one it is shared', ['1', '2'], [], ['1', '2']],
  ['0 s wins nothing', [], [], []],
])('overtime: %s', (_, before, after, winners) => {
  const game = inPlay()
  game.holdTop(before, 1000)
  game.until(() => game.tower().ot)
  game.holdTop(after, 200)
  game.until(() => game.match.results.length)
  expect(game.match.results[0].winners).toEqual(winners)
})

test('a box needs an empty hand nearby, and comes back with a new id', () => {
  const game = inPlay()
  expect(game.until(() => game.tower().boxes.length)).toBe(RULES.ITEM_DELAY_MS)
  const [box, other] = game.tower().boxes
  expect(Object.keys(box)).toEqual(['id', 'x', 'y', 'z'])
  expect(() => game.move('1', 'tower/pick', { id: box.id })).toThrow('Longe')
  expect(game.move('1', 'tower/pick', box)).toEqual({ ok: true })
  expect(() => game.move('2', 'tower/pick', box)).toThrow('sumiu')
  expect(() => game.move('1', 'tower/pick', other)).toThrow('já tem')
  game.advance(RULES.ITEM_RESPAWN_MS)
  expect(game.tower().boxes.at(-1)).toEqual({ ...box, id: expect.not.stringMatching(`^${box.id}$`) })
})

test('what is dropped in a jump lands on the ground, with its uses', () => {
  const game = inPlay()
  game.use('1', { k: 'banana', ...LAWN })
  game.stand('1', { ...TOP, y: 15.5 })
  game.move('1', 'tower/drop', {})
  const [box] = game.tower().boxes
  expect(box).toMatchObject({ ...TOP, d: true })
  expect(() => game.move('1', 'tower/pick', box)).toThrow('Agora não')
  game.move('2', 'tower/pick', box)
  expect(game.tower().held).toEqual({ 2: { k: 'banana', n: 2 } })
})

test.each([
  [9, false, { to: '2' }],
  [9, true, { to: '2', b: true }],
  [10, false, {}],
])('the glove at %i m, shield %s', (away, isShielded, outcome) => {
  const game = inPlay()
  game.stand('1', LAWN)
  game.stand('2', { ...LAWN, z: away })
  if (isShielded) game.use('2', { k: 'escudo' })
  game.use('1', { k: 'luva', to: '2', dx: 0, dz: 1 })
  expect(game.fx.at(-1)).toEqual({ k: 'luva', by: '1', dx: 0, dz: 1, ...outcome })
})

test('marks go when they are used up or old', () => {
  const game = inPlay()
  const kinds = () => game.tower().marks.map(({ k }) => k)
  for (const k of ['trampolim', 'fumaca', 'portal', 'portal', 'banana'] as const)
    game.use('1', { k, ...LAWN })
  game.use('2', { k: 'portal', ...TOP })
  const [trampoline, , entry, exit, peel] = game.tower().marks
  expect([entry.pair, exit.pair]).toEqual([exit.id, entry.id])
  game.move('2', 'tower/step', peel)
  game.move('2', 'tower/bounce', trampoline)
  expect(kinds()).toEqual(['trampolim', 'fumaca', 'portal', 'portal', 'portal'])
  game.move('2', 'tower/bounce', trampoline)
  game.advance(RULES.PORTAL_WAIT_MS)
  expect(kinds()).toEqual(['portal', 'portal'])
  expect(game.tower().held[2]).toBeUndefined()
  game.advance(RULES.PORTAL_MS - RULES.PORTAL_WAIT_MS)
  expect(kinds()).toEqual([])
})

test.each([1, 2, 3])('guests reach the top and end the game by themselves, seed %i', (seed) => {
  const game = inPlay({ people: ['1'], guests: ['7', '8', '9'], rounds: 2, seed })
  const level = game.tower().seed
  game.until()
  expect(game.match.results.every(({ winners }) => winners?.length)).toBe(true)
  expect(game.match.scoreless()).toContain('1')
  expect(game.tower().seed).toBe(level)
})

test('a guest punches who stays near, and starts again below when it is hit', () => {
  const game = inPlay({ people: ['1'], guests: ['7'] })
  game.until(() => game.tower().on[7])
  game.until(() => game.stand('1', game.poses[7]) ?? (game.fx as TowerFx[]).some(({ k }) => k === 'soco'))
  game.move('1', 'tower/punch', { to: '7', dx: 1, dz: 0 })
  game.advance(1200)
  expect(game.poses[7].y).toBeCloseTo(0)
})
