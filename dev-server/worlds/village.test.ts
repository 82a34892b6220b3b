/*
 * Follows a walk from the farm to the shared village, and the flag that arriving there sets.
 */
import { expect, test } from 'vitest'
import { VILLAGE_FROM_FARM } from '#shared/world/arrivals.ts'
import { FARM_EXIT } from '#shared/world/farm/land/map.ts'
import { openWorlds } from './test-world.ts'

test("the farm's gate leads to the village that all share, and the diary notes the first visit", async () => {
  const { ana, caio, app, close } = await openWorlds('2026-01-06T01:10Z')
  await ana.call('POST', '/world/enter', { area: 'vila' })
  await caio.call('POST', '/world/enter', { area: 'fazenda' })
  await caio.call('POST', '/world/move', FARM_EXIT)
  // `/world/go` wants the pet near the exit, so the walk gets time to end.
  app.clock.advance(15_000)
  expect((await caio.call('GET', '/farm/@me')).body.flags.vila).toBeUndefined()

  const { area, walkers } = (await caio.call('POST', '/world/go', { to: 'vila' })).body
  // Walkers are listed in the order in which they came, Ana first. Exactly two also shows that the
  // village is one room for both.
  expect([area, walkers]).toEqual([
    'vila',
    [expect.objectContaining({ userId: ana.id }), expect.objectContaining(VILLAGE_FROM_FARM)],
  ])
  expect((await caio.call('GET', '/farm/@me')).body.flags.vila).toBe(true)
  await close()
})
