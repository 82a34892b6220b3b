/*
 * Plays the farm through the same requests a client sends, with a clock that the tests move by
 * hand. openFarms opens the worlds and hands out helpers that walk, act and let time pass; the
 * tests string these together into whole stories. They cover a first harvest, a moved bed,
 * refusals that must cost nothing, a visit, and the passing of time. Many expected numbers come
 * from the demo farms of ana and bruno, so a change there shows up here.
 */
import { expect, test } from 'vitest'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { CropId } from '#shared/world/farm/goods/crops.ts'
import { DEBRIS_KINDS, type DebrisPiece, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { CORNER_COLS, tileCenter, tileIndex } from '#shared/world/farm/land/grid.ts'
import { FARM_CHEST, HOUSE_DOOR, HOUSE_PATH } from '#shared/world/farm/land/map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { testClient, type TestClient } from '../../test-client.ts'
import { openWorlds } from '../test-world.ts'

/**
 * The keys of crops are tile numbers as text, hence Number. It throws if no ripe plant of that
 * kind is there.
 */
const ripeTile = ({ crops }: FarmState, crop: CropId) =>
  Number(Object.entries(crops).find(([, { c, ripe }]) => ripe && c === crop)![0])

/** On a dry day. */
async function openFarms(time = '2026-01-06T01:10Z') {
  const demo = await openWorlds(time)
  const { app } = demo
  const enter = (who: TestClient) => who.call('POST', '/world/enter', { area: 'fazenda' })
  // Advances in half minutes and enters the area again before each, so the player stays present: 4
  // minutes are 8 rounds.
  async function stay(who: TestClient, minutes: number) {
    for (let half = 0; half < 2 * minutes; half++) {
      await enter(who)
      app.clock.advance(30_000)
    }
  }
  /** An action, long enough after the one before. */
  async function act(who: TestClient, path: string, body?: object) {
    app.clock.advance(500)
    const answer = await who.call('POST', `/farm/@me/${path}`, body)
    // Turns a refusal into an exception, so that tests can expect its text with rejects.toThrow,
    // and no step fails unnoticed.
    if (answer.status !== 200) throw new Error(`${path}: ${answer.body.error.message}`)
    return answer.body
  }
  /** Gives where the way ended. */
  async function walk(who: TestClient, { x, y }: Point): Promise<Point> {
    // The answer holds the spot the walker is heading for, which may lie short of the one asked
    // for. The 15 seconds give them time to get there.
    const { walkers } = (await who.call('POST', '/world/move', { x, y })).body
    app.clock.advance(15_000)
    const { tx, ty } = walkers.find(({ userId }: { userId: string }) => userId === who.id)
    return { x: tx, y: ty }
  }
  async function clear(who: TestClient, { id, kind }: DebrisPiece) {
    // The loop has no body: each round is one more hit with the tool that suits the piece, until
    // the answer says done.
    while (!(await act(who, 'hit', { id, tool: DEBRIS_KINDS[kind].tool })).done);
  }
  const farmOf = async (who: TestClient): Promise<FarmState> => (await who.call('GET', '/farm/@me')).body
  /** Clears what stands in the way. */
  async function makeWay(who: TestClient, to: Point) {
    // When the walk ends more than 20 away from the goal, the uncleared piece nearest to the
    // stopping point is taken for the obstacle. It is removed, and the walk is tried again.
    for (let at = await walk(who, to); distance(at, to) > 20; at = await walk(who, to)) {
      const { cleared } = await farmOf(who)
      const left = FARM_DEBRIS.filter(({ id }) => !cleared.includes(id))
      await clear(
        who,
        left.reduce((best, piece) => (distance(piece, at) < distance(best, at) ? piece : best)),
      )
    }
  }
  return { ...demo, enter, stay, act, walk, clear, makeWay, farmOf }
}

test('a new farm gets from the owl to its first harvest', async () => {
  const { caio, enter, stay, act, walk, clear, makeWay, farmOf, close } = await openFarms()
  await enter(caio)
  const place = { k: 'horta', x: 51, y: 19, r: 0 }
  await act(caio, 'coruja')
  // The second talk must not bring a second kit.
  expect((await act(caio, 'coruja')).kits).toEqual(['horta'])
  await expect(act(caio, 'build', place)).rejects.toThrow('Limpe o lugar antes: ainda tem 4 coisas')

  for (const at of HOUSE_PATH.slice(0, -1)) await walk(caio, at)
  for (const piece of FARM_DEBRIS) {
    const { x, y, r } = piece
    // The bed covers 12 by 4 tiles, here 870 to 990 by 440 to 480, so a tile measures 10. Pieces
    // whose circle at most touches that edge are passed over.
    if (x + r <= 870 || x - r >= 990 || y + r <= 440 || y - r >= 480) continue
    await makeWay(caio, piece)
    // Making way may already have removed this very piece, and then there is nothing left to hit.
    if (!(await farmOf(caio)).cleared.includes(piece.id)) await clear(caio, piece)
  }
  expect((await act(caio, 'build', place)).builds).toEqual([place])

  const tile = tileIndex(51, 19)
  await makeWay(caio, tileCenter(tile))
  await act(caio, 'hoe', { tile })
  await act(caio, 'shop/free')
  await act(caio, 'plant', { tile, seed: 's_rabanete' })
  await stay(caio, 1)
  // A minute without water brings no growth at all.
  expect((await farmOf(caio)).crops[tile].p).toBe(0)
  await act(caio, 'water', { tile })
  // Four minutes after watering the plant isn't ripe yet, and the fifth makes it so. This pins the
  // growing time from both sides.
  await stay(caio, 4)
  await expect(act(caio, 'harvest', { tile })).rejects.toThrow('Ainda não está pronta')
  await stay(caio, 1)
  // The plant is gone, but its tile stays tilled for the next seed.
  expect(await act(caio, 'harvest', { tile })).toMatchObject({
    got: { rabanete: 1 },
    q: 0,
    tiles: [tile],
    state: { crops: {}, tilled: [tile], trophies: ['chapeu-furado'] },
  })
  expect(await caio.next('PET_PRIZE')).toMatchObject({ source: 'fazenda', accessory: 'chapeu-furado' })
  await close()
})

test('a bed that is moved and turned takes its soil, plants and seeders along', async () => {
  const { caio, enter, act, walk, farmOf, close } = await openFarms()
  const tile = tileIndex(51, 19)
  await enter(caio)
  await act(caio, 'coruja')
  // Clears the land, and gives the money and the seeder that the steps below use up.
  await caio.call('POST', '/dev/farm', { clearAll: true, espigas: 200, give: { id: 'semeador', n: 1 } })
  await act(caio, 'build', { k: 'horta', x: 51, y: 19, r: 0 })
  for (const at of [...HOUSE_PATH.slice(0, -1), tileCenter(tile)]) await walk(caio, at)
  await act(caio, 'hoe', { tile })
  await act(caio, 'shop/free')
  await act(caio, 'plant', { tile, seed: 's_rabanete' })
  // This corner lies at the lower right of the tile, one column and one row into the bed.
  await act(caio, 'pin/place', { v: 20 * CORNER_COLS + 52 })

  // Turned right, its top left corner is the top right one.
  const turned = await act(caio, 'build/move', { i: 0, x: 60, y: 30, r: 1 })
  // The bed is 4 tiles high, so after a right turn its first column becomes the top row's right
  // end: 60 + 3 = 63.
  expect(Object.keys(turned.crops)).toEqual([String(tileIndex(63, 30))])
  expect(turned).toMatchObject({
    tilled: [tileIndex(63, 30)],
    auto: { pins: [{ v: 31 * CORNER_COLS + 63 }] },
  })
  // Going from r 1 back to r 0 takes three more right turns, and everything must end up exactly
  // where it began. Two moves have brought the 200 down to 10, which doesn't pay for a third.
  const back = await act(caio, 'build/move', { i: 0, x: 51, y: 19, r: 0 })
  expect(back).toMatchObject({ espigas: 10, tilled: [tile], auto: { pins: [{ v: 20 * CORNER_COLS + 52 }] } })
  await expect(act(caio, 'build/move', { i: 0, x: 60, y: 30, r: 1 })).rejects.toThrow('Faltam Espigas')
  expect(await farmOf(caio)).toMatchObject({ espigas: 10, builds: back.builds })
  await close()
})

test('a full bag or something missing costs nothing', async () => {
  const { ana, enter, act, walk, farmOf, close } = await openFarms()
  await enter(ana)
  const tile = ripeTile(await farmOf(ana), 'nabo')
  for (const at of [...HOUSE_PATH.slice(0, 5), tileCenter(tile)]) await walk(ana, at)
  // Four kinds the bag doesn't hold yet, each taking a slot of its own, to fill it up.
  for (const id of ['feno', 'pedra', 'madeira', 'fibra'])
    await ana.call('POST', '/dev/farm', { give: { id, n: 1 } })

  const before = await farmOf(ana)
  // The first five fail for lack of room, the next two for lack of goods, and the others because
  // of the place or slot they name. animals[2] is the sheep, which has 3 products waiting.
  const refused: [path: string, body: object, text: string][] = [
    ['harvest', { tile }, 'A bolsa está cheia'],
    ['barn/collect', { id: before.barn.animals[2].id }, 'A bolsa está cheia'],
    ['factory/claim', {}, 'A bolsa está cheia'],
    ['cook', { recipe: 'salada' }, 'A bolsa está cheia'],
    ['silo/take', { i: 1 }, 'A bolsa está cheia'],
    ['cook', { recipe: 'omelete' }, 'Falta na bolsa: 2× Cebola'],
    ['auto/charge', { item: 'bat_media' }, 'Falta na bolsa: 1× Bateria média'],
    ['build', { k: 'coreto', x: 10, y: 30, r: 0 }, 'Limpe o lugar antes'],
    ['inv', { from: { box: 'bag', i: 0 }, to: { box: 'equip', i: 1 } }, 'Enxada não serve nessa vaga'],
    [
      'inv',
      { from: { box: 'bag', i: 6 }, to: { box: 'bag', i: 0 }, n: 3 },
      'Essa vaga já guarda outra coisa',
    ],
  ]
  for (const [path, body, text] of refused) {
    const { status, body: answer } = await ana.call('POST', `/farm/@me/${path}`, body)
    // The path stands in the compared list so that a failure shows which request it was.
    expect([path, status, answer.error?.message]).toEqual([path, 409, expect.stringContaining(text)])
  }
  // The loop doesn't move the clock, so the whole state can be compared, not only the bag.
  expect(await farmOf(ana)).toEqual(before)

  // Moves the last gift into the chest, which frees exactly one slot.
  await act(ana, 'inv', { from: { box: 'bag', i: 24 }, to: { box: 'chest', i: 21 } })
  const { barn, bag } = await act(ana, 'barn/collect')
  // There was room for one kind; the others still wait.
  expect(bag[24]).toEqual({ id: 'la', n: 3 })
  // The sheep's wool took the free slot. The cow and the last hen are at 0 too, as their products
  // fit onto stacks already in the bag, while the three between them keep their 2, 3 and 1.
  expect(barn.animals.map(({ ready }: { ready: number }) => ready)).toEqual([0, 0, 0, 0, 2, 3, 1, 0])
  await close()
})

test('a guest looks, helps when the owner lets them, leaves a gift and goes', async () => {
  const { ana, bruno, app, enter, walk, farmOf, close } = await openFarms()
  const visit = (path: string, body = {}) => {
    app.clock.advance(500)
    return bruno.call('POST', `/farm/visit/${path}`, body)
  }
  await enter(ana)
  // Nobody has let the guest in yet.
  expect((await visit('enter')).status).toBe(409)
  // auto is false, so the visit has to wait for the owner's answer.
  expect((await visit('ask', { ownerId: ana.id })).body).toEqual({ auto: false })
  expect(await ana.next('FARM_VISIT')).toMatchObject({ kind: 'ask', from: bruno.id })
  await ana.call('POST', '/farm/visit/answer', { from: bruno.id, ok: true })
  expect(await bruno.next('FARM_VISIT')).toMatchObject({ kind: 'go', ownerId: ana.id })
  const { state, room } = (await visit('enter')).body
  expect([state.level, room.host, room.walkers.length]).toEqual([20, { perm: 'view' }, 2])
  expect((await enter(ana)).body.guests).toMatchObject([{ userId: bruno.id, perm: 'view' }])

  const tile = ripeTile(state, 'alho')
  for (const at of HOUSE_PATH.slice(0, 5)) await walk(bruno, at)
  // With 'view' a guest can neither harvest nor feed; the same harvest succeeds below once the
  // owner grants 'help'.
  expect((await visit('harvest', { tile })).status).toBe(409)
  expect((await visit('barn/feed')).status).toBe(409)
  await ana.call('POST', '/farm/visit/perm', { userId: bruno.id, perm: 'help' })
  const before = await farmOf(bruno)
  expect((await visit('harvest', { tile })).body).toMatchObject({ got: { alho: 1 }, xp: 2 })
  expect((await ana.next('PET_FX')).bag).toContainEqual({ id: 'alho', n: 1 })
  // The work is shared out: the helper gets the 2 XP, and the harvest goes into the owner's bag.
  // That is why the guest's own bag must be unchanged.
  expect(await farmOf(bruno)).toMatchObject({ xp: before.xp + 2, bag: before.bag })
  expect((await farmOf(ana)).bag).toContainEqual({ id: 'alho', n: 1 })

  for (const at of [...HOUSE_PATH.slice(5), FARM_CHEST]) await walk(bruno, at)
  // Slot 0 holds something that can't be given away, so the refusal is about the item and not
  // about the visit.
  expect((await visit('donate', { i: 0 })).body.error.message).toBe('Isso fica com você')
  expect((await visit('donate', { i: 6 })).body.mine.bag[6]).toBeNull()
  // Presents aren't work: one may follow the other at once.
  const second = await bruno.call('POST', '/farm/visit/donate', { i: 7 })
  expect(second.body.mine.bag[7]).toBeNull()
  // These are the 12 seeds from bruno's demo bag, now in the owner's chest.
  expect((await farmOf(ana)).chest).toContainEqual({ id: 's_cenoura', n: 12 })

  await ana.call('POST', '/farm/visit/kick', { userId: bruno.id })
  // Being sent away takes effect at once, for helping as well as for looking.
  expect((await visit('harvest', { tile })).status).toBe(409)
  expect((await bruno.call('GET', '/farm/visit/state')).status).toBe(409)

  await visit('ask', { ownerId: ana.id })
  // After 61 seconds the request has lapsed, so the owner's yes comes too late and the door stays
  // shut.
  app.clock.advance(61_000)
  const late = await ana.call('POST', '/farm/visit/answer', { from: bruno.id, ok: true })
  expect(late.body.error.message).toBe('Esse pedido de visita já expirou')
  expect((await visit('enter')).status).toBe(409)
  await close()
})

test('time passes while the owner is connected, and a night in bed moves it on', async () => {
  const { server, ana, bruno, app, enter, act, walk, farmOf, close } = await openFarms('2026-01-06T02:05Z')
  await enter(ana)
  for (const at of HOUSE_PATH) await walk(ana, at)
  await walk(ana, HOUSE_DOOR)
  await ana.call('POST', '/world/door', { id: 'casa' })
  const evening = await farmOf(ana)
  const morning = await act(ana, 'sleep')
  // A night counts as one farm day and moves the farm's clock on by 3600 seconds, though the
  // test's clock has hardly moved.
  expect(morning).toMatchObject({ fDay: evening.fDay + 1, clock: evening.clock + 3600 })
  await expect(act(ana, 'sleep')).rejects.toThrow('Você já dormiu esta noite')

  const { clock } = await farmOf(ana)
  ana.close()
  // Waits until the server has noticed that ana is gone. If the hour began earlier, part of it
  // could still count as time connected.
  while ((await bruno.next('PRESENCE_UPDATE')).status !== 'offline');
  app.clock.advance(3_600_000)
  const again = await testClient(server, 'ana')
  app.clock.advance(60_000)
  // Of the hour away and the minute back, only the 60 seconds of the minute have passed on the
  // farm.
  expect((await farmOf(again)).clock).toBe(clock + 60)
  again.close()
  await close()
})
