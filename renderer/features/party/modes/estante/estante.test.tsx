import { expect, test } from 'vitest'
import { ROOM_PROP_KINDS } from '#shared/party/views/room-props.ts'
import type { ShelfView } from '#shared/party/views/shelf.ts'
import { click } from '../../../../../test/dom.tsx'
import { ANA, BRUNO, testMode } from '../../../../../test/party.tsx'
import { useParty } from '../../client.ts'
import { installMode } from '../../core/install.ts'
import { usePartyHud } from '../../hud/store.ts'
import estante from './index.ts'
import { SHELF_TARGETS } from './places.ts'

const START = [1, 0, -1, 2, 3, 4, 5, 6, -1, -1, -1, -1, -1, -1, -1, 7]
const SHELF: ShelfView = {
  phase: 'sort',
  round: 1,
  pieces: ROOM_PROP_KINDS.slice(0, 8).map((k) => ({ k, c: 0 })),
  start: START,
  done: [],
  totals: {},
}

async function open(shelf: Partial<ShelfView>, leftMs: number, cast = [ANA, BRUNO]) {
  const game = await testMode('estante', estante, (now) => ({
    cast,
    endsAt: now + leftMs,
    shelf: { ...SHELF, ...shelf },
  }))
  await game.play(16)
  function point(what: 'down' | 'up', place: number): void {
    const { x, y } = SHELF_TARGETS[place].heart.clone().project(game.mode.camera)
    game.mouse(what, (x + 1) * 400, (1 - y) * 250)
  }
  function drag(from: number, to = from): void {
    point('down', from)
    point('up', to)
  }
  return { ...game, drag }
}

test('clicks and drags rearrange the shelf, drafts go out once, and nothing moves after "Pronto!"', async () => {
  const game = await open({}, 15_000)
  // An empty niche can't be lifted; the lower row can, although places of the floor lie before it.
  for (const place of [2, 0, 1]) game.drag(place)
  game.drag(5, 2)
  game.drag(15, 5)
  await game.play(400)
  const arranged = [0, 1, 4, 2, 3, 7, 5, 6, ...Array(8).fill(-1)]
  expect(game.sentTo('/shelf')).toEqual([{ a: arranged, done: false }])

  await click(' Pronto! Enter')
  game.drag(0, 1)
  game.key('Enter')
  await game.play(400)
  expect(game.sentTo('/shelf').slice(1)).toEqual([{ a: arranged, done: true }])
})

test('a double click lifts an object, and puts it where the next one points', async () => {
  const game = await open({}, 15_000)
  for (const place of [0, 0, 1, 1]) game.drag(place)
  expect(game.mode.arr.slice(0, 2)).toEqual([0, 1])
  // A later press puts it down again.
  game.drag(3)
  await game.play(600)
  for (const place of [3, 2]) game.drag(place)
  expect(game.mode.arr.slice(2, 4)).toEqual([-1, 2])
})

test('"Pronto!" can be pressed again when it did not reach the server', async () => {
  const game = await open({}, 15_000)
  game.answers['/shelf'] = () => Promise.reject(new Error('Sem conexão'))
  await click(' Pronto! Enter')
  delete game.answers['/shelf']
  await click(' Pronto! Enter')
  expect(game.sentTo('/shelf')).toHaveLength(2)
  expect(game.banners).toContain('Sem conexão')
})

test('who looks elsewhere while sorting finds the shelf as they left it', async () => {
  const game = await open({}, 15_000)
  game.drag(0, 1)
  const left = game.mode.arr
  const mode = installMode(game.core, estante.Mode, ANA)
  mode.view(useParty.getState().v!)
  expect(mode.arr).toEqual(left)
  await game.view((now) => ({ endsAt: now + 15_000, shelf: { ...SHELF, round: 2 } }))
  mode.view(useParty.getState().v!)
  expect(mode.arr).toEqual(START)
})

test('a watcher picks nothing up', async () => {
  const game = await open({}, 15_000, [BRUNO])
  game.drag(0, 1)
  expect(game.mode.arr).toEqual(START)
  expect(game.hud.textContent).toContain('Assistindo')
})

test('the reveal marks niche by niche, waits in a pause, and ends with the solution', async () => {
  const mine = [0, 1, -1, 3, 5, 4, 6, 7, 2, ...Array(7).fill(-1)]
  const game = await open({ phase: 'reveal', mine, key: [0, 1, 2, 3, 4, 5, 6, 7] }, 10_000)
  const count = () => usePartyHud.getState().count
  await game.play(1000)
  await game.pause(6000)
  await game.play(16)
  expect(count()).toBe(1)
  await game.play(3500)
  expect([count(), game.mode.arr]).toEqual([5, mine])
  await game.play(1000)
  expect(game.mode.arr.slice(0, 9)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, -1])
})
