/*
 * Plays the rooms through the demo server's routes with several users at once: meeting, doors,
 * silence and the house players. The clock is held, so walks, removals and strollers move on when
 * a test advances it. Events are read in the order in which they were sent, so each test must take
 * the earlier ones before the one it's after.
 */
import { expect, test } from 'vitest'
import { type DevServerOptions } from '../index.ts'
import { openDemo } from '../test-client.ts'
import { distance } from '#shared/world/geometry.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import type { Walker, WorldRoom } from '#shared/world/room.ts'
import { mapOf, moveWithin } from './rooms.ts'

async function openWorld(options?: DevServerOptions) {
  const demo = await openDemo(options)
  demo.server.app.clock.hold()
  const walkerOf = (room: WorldRoom, { id }: { id: string }): Walker =>
    room.walkers.find(({ userId }) => userId === id)!
  return { ...demo, clock: demo.server.app.clock, walkerOf }
}

test('two pets meet in the field, see each other walk, talk, and take the road to the fair', async () => {
  const { ana, bruno, clock, walkerOf, close } = await openWorld()
  const first = (await ana.call('POST', '/world/enter', { area: 'campo' })).body
  expect(walkerOf(first, ana)).toMatchObject({ petName: 'Pipoca', x: 240, y: 278 })
  const met = (await bruno.call('POST', '/world/enter', { area: 'campo' })).body
  // Ana already stands at the spawn, so Bruno is moved aside to the first free spot.
  expect(walkerOf(met, bruno).x).not.toBe(240)
  // Ana has been told of her own arrival and of Bruno's. Both are taken here, so that the next
  // event is that of the walk.
  await ana.next('WORLD_ROOM')
  await ana.next('WORLD_ROOM')

  // Off the floor, and from a place that it can't have reached.
  const walk = { x: 240, y: 0, from: { x: 400, y: 278 } }
  // The claimed start is more than 100 from where the server has him, so his walk begins at the
  // server's place. The target above the floor is brought down to y 198.
  await bruno.call('POST', '/world/move', walk)
  const seen = walkerOf(await ana.next('WORLD_ROOM'), bruno)
  expect(seen).toMatchObject({ x: walkerOf(met, bruno).x, tx: 240, ty: 198 })
  clock.advance(5000)
  // Entering the area where he already is doesn't place him anew: it only shows that he's still
  // there.
  const heartbeat = (await bruno.call('POST', '/world/enter', { area: 'campo' })).body
  expect(walkerPosition(walkerOf(heartbeat, bruno), heartbeat.now)).toMatchObject({ x: 240, y: 198 })

  // Bruno has walked too far from the exit, while Ana, still at the spawn, goes through it below.
  expect((await bruno.call('POST', '/world/go', { to: 'feira' })).status).toBe(409)
  expect((await ana.call('POST', '/world/go', { to: 'lago' })).status).toBe(409)
  await ana.call('POST', '/world/chat', { text: ' Oi! ' })
  expect(await bruno.next('WORLD_CHAT')).toMatchObject({ userId: ana.id, text: 'Oi!' })
  const fair = (await ana.call('POST', '/world/go', { to: 'feira' })).body
  expect([fair.area, walkerOf(fair, ana).y]).toEqual(['feira', 124])
  await close()
})

test('friends who go through a door together stand side by side behind it, and not in a doorway', async () => {
  const { server, ana, bruno, walkerOf, close } = await openWorld()
  await ana.call('POST', '/world/enter', { area: 'fazenda' })
  await bruno.call('POST', '/farm/visit/ask', { ownerId: ana.id })
  await ana.call('POST', '/farm/visit/answer', { from: bruno.id, ok: true })
  await bruno.call('POST', '/farm/visit/enter', {})
  const doors = mapOf(server.app, { area: 'fazenda', owner: ana.id }).doors!
  expect(doors).toHaveLength(4)
  // Ana comes first and gets the exact spot. Bruno must then keep 0.8 × 26 = 20.8 from her and 16
  // from each door; the limits of 20 and 14 lie just below that.
  for (const { arrive } of doors) {
    moveWithin(server.app, ana.id, arrive)
    const room = moveWithin(server.app, bruno.id, arrive) as WorldRoom
    expect(walkerOf(room, ana)).toMatchObject(arrive)
    expect(distance(walkerOf(room, bruno), arrive)).toBeGreaterThan(20)
    for (const { at } of doors) expect(distance(walkerOf(room, bruno), at)).toBeGreaterThan(14)
  }
  await close()
})

test('who says nothing for 70 seconds, or goes offline, is gone', async () => {
  const { ana, bruno, caio, clock, close } = await openWorld()
  for (const one of [ana, bruno, caio]) await one.call('POST', '/world/enter', { area: 'campo' })
  // At 60 seconds Ana and Caio are heard again and Bruno isn't, so his 70 seconds run out within
  // the next 20. Caio would have until 130, so only his closed connection can remove him.
  clock.advance(60_000)
  await ana.call('POST', '/world/enter', { area: 'campo' })
  await caio.call('POST', '/world/move', { x: 0, y: 0, stop: true })
  caio.close()
  clock.advance(20_000)
  expect((await bruno.call('POST', '/world/chat', { text: 'Alguém aí?' })).status).toBe(409)
  // The server learns of the closed connection in its own time, which the held clock doesn't
  // steer, so this asks until both are gone.
  for (;;) {
    const { walkers } = (await ana.call('POST', '/world/enter', { area: 'campo' })).body as WorldRoom
    if (!walkers.some(({ userId }) => [bruno.id, caio.id].includes(userId))) break
  }
  await close()
})

test('house players come along, stroll, answer the first hello and go home after the last guest', async () => {
  const { server, ana, clock, close } = await openWorld()
  await ana.call('POST', '/world/enter', { area: 'campo' })
  // The three come after 1.5, 3 and 4.5 seconds, which with Ana makes four walkers.
  clock.advance(5000)
  const { walkers } = (await ana.call('POST', '/world/enter', { area: 'campo' })).body as WorldRoom
  expect(walkers.map(({ trail }) => trail).filter(Boolean)).toEqual(['brilho'])
  expect(walkers).toHaveLength(4)
  await ana.call('POST', '/world/chat', { text: 'Oi, gente' })
  clock.advance(2000)
  expect(await ana.next('WORLD_CHAT')).toMatchObject({ userId: ana.id })
  expect((await ana.next('WORLD_CHAT')).userId).toBe(server.userId('duda'))
  await ana.call('POST', '/world/leave')
  // A stroller's turns are at most 10 seconds apart, so by now each has had one that found nobody
  // and has left. Ana's return calls them again, but they wait for the clock.
  clock.advance(10_000)
  const again = (await ana.call('POST', '/world/enter', { area: 'campo' })).body as WorldRoom
  expect(again.walkers).toHaveLength(1)
  await close()
})
