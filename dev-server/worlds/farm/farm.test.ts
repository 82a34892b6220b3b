import { expect, test, vi } from 'vitest'
import type { FarmState } from '#shared/world/farm/state.ts'
import { DEBRIS_KINDS, type DebrisPiece, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { tileCenter, tileIndex } from '#shared/world/farm/land/grid.ts'
import { HOUSE_PATH } from '#shared/world/farm/land/map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { openDemo, type TestClient } from '../../test-client.ts'
import { worldNow } from '../rooms.ts'

/** On a dry day. */
async function openFarms(time = '2026-01-06T01:10Z') {
  const demo = await openDemo()
  const { app } = demo.server
  app.clock.hold()
  vi.stubEnv('DEV_WORLD_TIME', time)
  worldNow(app)
  vi.unstubAllEnvs()
  app.random = () => 0.5

  const enter = (who: TestClient) => who.call('POST', '/world/enter', { area: 'fazenda' })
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
    if (answer.status !== 200) throw new Error(`${path}: ${answer.body.error.message}`)
    return answer.body
  }
  /** Gives where the way ended. */
  async function walk(who: TestClient, { x, y }: Point): Promise<Point> {
    const { walkers } = (await who.call('POST', '/world/move', { x, y })).body
    app.clock.advance(15_000)
    const { tx, ty } = walkers.find(({ userId }: { userId: string }) => userId === who.id)
    return { x: tx, y: ty }
  }
  async function clear(who: TestClient, { id, kind }: DebrisPiece) {
    while (!(await act(who, 'hit', { id, tool: DEBRIS_KINDS[kind].tool })).done);
  }
  const farmOf = async (who: TestClient): Promise<FarmState> => (await who.call('GET', '/farm/@me')).body
  /** Clears what stands in the way. */
  async function makeWay(who: TestClient, to: Point) {
    for (let at = await walk(who, to); distance(at, to) > 20; at = await walk(who, to)) {
      const { cleared } = await farmOf(who)
      const left = FARM_DEBRIS.filter(({ id }) => !cleared.includes(id))
      await clear(
        who,
        left.reduce((best, piece) => (distance(piece, at) < distance(best, at) ? piece : best)),
      )
    }
  }
  return { ...demo, app, enter, stay, act, walk, clear, makeWay, farmOf }
}

test('a new farm gets from the owl to its first harvest', async () => {
  const { caio, enter, stay, act, walk, clear, makeWay, farmOf, close } = await openFarms()
  await enter(caio)
  const place = { k: 'horta', x: 51, y: 19, r: 0 }
  await act(caio, 'coruja')
  await expect(act(caio, 'build', place)).rejects.toThrow('Limpe o lugar antes: ainda tem 4 coisas')

  for (const at of HOUSE_PATH.slice(0, -1)) await walk(caio, at)
  for (const piece of FARM_DEBRIS) {
    const { x, y, r } = piece
    if (x + r <= 870 || x - r >= 990 || y + r <= 440 || y - r >= 480) continue
    await makeWay(caio, piece)
    if (!(await farmOf(caio)).cleared.includes(piece.id)) await clear(caio, piece)
  }
  expect((await act(caio, 'build', place)).builds).toEqual([place])

  const tile = tileIndex(51, 19)
  await makeWay(caio, tileCenter(tile))
  await act(caio, 'hoe', { tile })
  await act(caio, 'shop/free')
  await act(caio, 'plant', { tile, seed: 's_rabanete' })
  await stay(caio, 1)
  expect((await farmOf(caio)).crops[tile].p).toBe(0)
  await act(caio, 'water', { tile })
  await stay(caio, 4)
  await expect(act(caio, 'harvest', { tile })).rejects.toThrow('Ainda não está pronta')
  await stay(caio, 1)
  expect(await act(caio, 'harvest', { tile })).toMatchObject({
    got: { rabanete: 1 },
    q: 0,
    tiles: [tile],
    state: { crops: {}, tilled: [tile], trophies: ['chapeu-furado'] },
  })
  expect(await caio.next('PET_PRIZE')).toMatchObject({ source: 'fazenda', accessory: 'chapeu-furado' })
  await close()
})
