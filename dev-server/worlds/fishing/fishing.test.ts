/*
 * Plays the fishing routes through test clients against a world with the demo anglers, moving the
 * clock by hand instead of waiting. openLake supplies the steps that the tests string together: go
 * to a place, cast until the bite, hook and land. Covered are a whole catch with its sale, the
 * order and timing of the steps, leaving the lake, rods that wear out, refusals and the single
 * skeleton fish. The last test needs no world: it asks fishFor directly about many combinations.
 */
import { expect, test } from 'vitest'
import { FISH } from '#shared/world/fish.ts'
import type { Point } from '#shared/world/geometry.ts'
import { RAIN_WINDOW_MS } from '#shared/world/lake/biomes.ts'
import type { FishingCast } from '#shared/world/lake/fishing.ts'
import { FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { BAIT_IDS, ROD_IDS, RODS } from '#shared/world/lake/tackle.ts'
import type { TestClient } from '../../test-client.ts'
import { putInRoom } from '../rooms.ts'
import { openWorlds } from '../test-world.ts'
import { anglerOf } from './anglers.ts'
import { fishFor } from './bites.ts'

/** From here a full cast to the north falls into the water. */
const JETTY: Point = { x: 420, y: 1360 }

/**
 * The time sets day or night and the date, so a test that needs a special night passes its own.
 */
async function openLake(time = '2026-01-06T13:00Z') {
  const demo = await openWorlds(time)
  const { app } = demo

  // Puts the person there directly, without walking or a call to a route.
  const goTo = (who: TestClient, at: Point) => putInRoom(app, who.id, { area: 'lago', owner: '' }, at)
  const post = (who: TestClient, path: string, body: object = {}) =>
    who.call('POST', `/fishing/@me/${path}`, body)
  const cast = (who: TestClient, more: object = {}) =>
    post(who, 'cast', { bait: 'minhoca', power: 1, ...more })
  /** Casts, and waits for the bite. */
  async function bite(who: TestClient): Promise<FishingCast> {
    const { body } = await cast(who)
    // Stops exactly at the bite, which hook already accepts.
    app.clock.advance(body.biteInMs)
    return body
  }
  const finish = (who: TestClient, { castId }: FishingCast, result: string) =>
    post(who, 'finish', { castId, result, quality: 0.5 })
  /** Hooks it, and fights for as long as it takes. */
  async function land(who: TestClient, line: FishingCast) {
    await post(who, 'hook', { castId: line.castId })
    // Has to cover the shortest fight that finish allows for whichever fish was drawn.
    app.clock.advance(8500)
    return (await finish(who, line, 'caught')).body
  }
  return { ...demo, app, goTo, post, cast, bite, finish, land }
}

test('a fish is hooked, landed before the eyes of others, and sold', async () => {
  const { ana, bruno, app, goTo, post, bite, land, close } = await openLake()
  goTo(ana, { x: 400, y: 1420 })
  goTo(bruno, JETTY)
  // Ana enters again each time to get a fresh list of walkers, so this is what somebody else sees
  // of bruno and not his own state.
  const seen = async () => {
    const { walkers } = (await ana.call('POST', '/world/enter', { area: 'lago' })).body
    return walkers.find(({ userId }: { userId: string }) => userId === bruno.id)
  }
  expect(await seen()).toMatchObject({ rod: 'iniciante', bucket: 0 })

  const line = await bite(bruno)
  // Straight north from the jetty: x stays 420, and y goes from 1360 to 1300, so a full cast with
  // this rod is 60 long.
  expect(line).toMatchObject({ at: { x: 420, y: 1300 }, zone: 'meio', hookWindowMs: 1500 })
  expect(await seen()).toMatchObject({ line: { x: 420, y: 1300 } })
  const caught = await land(bruno, line)
  const { speciesId, kg, value, id } = caught.caught
  const species = FISH.find((fish) => fish.id === speciesId)!
  // The middle of the range comes from a draw of 0.5 with the quality of 0.5 that finish sends:
  // (0.5 + 0.5) / 2.
  expect([kg, value]).toEqual([
    (species.kg[0] + species.kg[1]) / 2,
    expect.closeTo(kg * species.pricePerKg, 1),
  ])
  expect(caught).toMatchObject({ leveledUp: false, rodBroke: false })
  // One hook has taken one of 15 baits and one of 30 casts.
  expect(caught.state).toMatchObject({
    xp: caught.xpGained,
    baits: { minhoca: 14 },
    rod: { left: 29 },
    bucket: [{ id }],
    discovered: [speciesId],
  })
  expect(await seen()).toMatchObject({ bucket: 1 })
  expect((await seen()).line).toBeUndefined()
  expect((await ana.call('GET', `/fishing/bucket/${bruno.id}`)).body).toMatchObject({ fish: [{ id }] })

  // A fixed value makes the sums below independent of the fish: 15 percent of 10 is 1.5, which
  // leaves 8.5. It works because anglerOf returns the live record.
  anglerOf(app, bruno.id).bucket[0].value = 10
  const before = (await bruno.call('GET', '/pets/@me')).body.coins
  const sale = (await post(bruno, 'sell', { fishIds: [id] })).body
  expect(sale).toMatchObject({ lines: [{ paid: 10 }], tax: 1.5, net: 8.5, coins: before + 8.5 })
  expect(sale.state).toMatchObject({ bucket: [], soldToday: 8.5 })
  // The fish has left the bucket, so it cannot be sold twice.
  expect((await post(bruno, 'sell', { fishIds: [id] })).status).toBe(409)
  await close()
})

test('a catch counts once, after its hook, and no sooner than a fight takes', async () => {
  const { bruno, app, goTo, post, cast, bite, finish, land, close } = await openLake()
  goTo(bruno, JETTY)
  const early = (await cast(bruno)).body
  // The clock has not moved since the cast, so the bite is still to come.
  expect((await post(bruno, 'hook', { castId: early.castId })).status).toBe(409)
  const line = await bite(bruno)
  // Long enough for a fight, so the refusal that follows can only come from the missing hook.
  app.clock.advance(9000)
  expect((await finish(bruno, line, 'caught')).status).toBe(409)
  // The second cast took the first one's place.
  expect((await finish(bruno, early, 'caught')).status).toBe(409)

  const quick = await bite(bruno)
  await post(bruno, 'hook', { castId: quick.castId })
  // Hooked this time, but 2000 ms are too few. The refused line stays out until the next cast
  // replaces it.
  app.clock.advance(2000)
  expect((await finish(bruno, quick, 'caught')).status).toBe(409)
  const third = await bite(bruno)
  expect((await land(bruno, third)).state.bucket).toHaveLength(1)
  // Landing the fish took the line out of the water, so the same castId brings nothing more.
  expect((await finish(bruno, third, 'caught')).status).toBe(409)

  // What was never hooked costs nothing; what gets off the hook has eaten the bait.
  const missed = (await finish(bruno, await bite(bruno), 'missed')).body
  // Two hooks so far, the quick one and the third: 15 - 2 = 13 baits and 30 - 2 = 28 casts. The
  // missed line adds nothing to that.
  expect([missed.caught, missed.state.baits.minhoca, missed.state.rod.left]).toEqual([null, 13, 28])
  const fight = await bite(bruno)
  await post(bruno, 'hook', { castId: fight.castId })
  const { state } = (await finish(bruno, fight, 'escaped')).body
  // One more of each, though the fish escaped: the hook is what costs.
  expect([state.baits.minhoca, state.rod.left]).toEqual([12, 27])
  await close()
})

test('who has just left the lake can still land a hooked fish, also after coming back', async () => {
  const { bruno, app, goTo, post, bite, finish, close } = await openLake()
  // The fight's time passes after the leave, so the line has to outlast the absence for finish to
  // succeed.
  const hookAndLeave = async () => {
    goTo(bruno, JETTY)
    const line = await bite(bruno)
    await post(bruno, 'hook', { castId: line.castId })
    await bruno.call('POST', '/world/leave')
    app.clock.advance(8500)
    return line
  }
  expect((await finish(bruno, await hookAndLeave(), 'caught')).body.state.bucket).toHaveLength(1)
  const line = await hookAndLeave()
  // The second time bruno is back at the lake before he finishes; coming back must not drop the
  // hooked line.
  goTo(bruno, JETTY)
  expect((await finish(bruno, line, 'caught')).body.state.bucket).toHaveLength(2)
  const late = await hookAndLeave()
  // After a further minute away the hooked line is lost as well.
  app.clock.advance(60_000)
  expect((await finish(bruno, late, 'caught')).status).toBe(409)
  await close()
})

test('a worn rod breaks after its last fight, lava melts the line, and the next rod comes to hand', async () => {
  const { ana, app, goTo, cast, bite, land, close } = await openLake()
  goTo(ana, JETTY)
  const angler = anglerOf(app, ana.id)
  // The demo gives ana one of each rod. Two are kept, so that it is certain which one follows when
  // the first breaks.
  angler.rods = angler.rods.filter(({ id }) => id === 'iniciante' || id === 'bambu')
  // One cast left: the hook brings it to 0, and the rod still lasts until that fish is landed.
  angler.rods.find(({ id }) => id === 'iniciante')!.left = 1
  const last = await land(ana, await bite(ana))
  expect(last).toMatchObject({ caught: {}, rodBroke: true, state: { rod: { id: 'bambu' } } })

  goTo(ana, { x: 1900, y: 530 })
  // A copy, because hooking changes the angler's baits in place and a mere reference would agree
  // with any outcome.
  const baits = { ...angler.baits }
  const melted = (await cast(ana)).body
  // 30 percent of 120 is 36, which leaves 84. The baits are those from before the cast.
  expect(melted).toMatchObject({
    snapped: true,
    rodBroke: false,
    state: { baits, rod: { left: 84, max: 120 } },
  })
  // Exactly one melted share, so the next cast ends at 0 and breaks the last rod, leaving the hand
  // empty.
  angler.rods[0].left = 36
  expect((await cast(ana)).body).toMatchObject({ rodBroke: true, state: { rods: [], rod: null } })
  await close()
})

test('what is missing or not one’s own is refused and costs nothing', async () => {
  const { ana, bruno, caio, app, goTo, post, cast, close } = await openLake()
  // Bruno has not been put in the lake yet.
  expect((await cast(bruno)).status).toBe(409)
  // In the lake, but too far from the water to cast.
  goTo(bruno, { x: 270, y: 1610 })
  goTo(ana, JETTY)
  goTo(caio, JETTY)
  // Ana's bucket supplies the id of a real fish that is not bruno's.
  const { bucket } = anglerOf(app, ana.id)
  const before = (await bruno.call('GET', '/fishing/@me')).body
  const coins = (await bruno.call('GET', '/pets/@me')).body.coins
  // Each row fails for a reason of its own: caio owns no rod, a cast without power does not reach
  // the water, and bruno with 0 xp is below level 3.
  const refused: [who: TestClient, path: string, body: object, text: string][] = [
    [bruno, 'cast', { bait: 'minhoca', power: 1 }, 'Chegue mais perto da água'],
    [caio, 'cast', { bait: 'minhoca', power: 1 }, 'Você está sem vara'],
    [ana, 'cast', { bait: 'minhoca', power: 0 }, 'A boia caiu fora da água'],
    [bruno, 'buy', { item: 'rod', rod: 'pescador' }, 'Essa vara pede o nível 3 de pesca'],
    [bruno, 'buy', { item: 'bucket' }, 'Você já tem um balde'],
    [bruno, 'equip', { rod: 'bambu' }, 'Você não tem essa vara'],
    [bruno, 'sell', { fishIds: [bucket[0].id] }, 'Esse peixe não está mais no balde'],
    [bruno, 'sell', {}, 'Esse peixe não está mais no balde'],
    [bruno, 'discard', { fishId: bucket[0].id }, 'Esse peixe não está mais no balde'],
  ]
  // The path stands on both sides so that a failing row names itself.
  for (const [who, path, body, text] of refused)
    expect([path, (await post(who, path, body)).body.error?.message]).toEqual([path, text])
  // Compares the whole state, so a refused call that changed even one field would show up.
  expect((await bruno.call('GET', '/fishing/@me')).body).toEqual(before)
  expect((await bruno.call('GET', '/pets/@me')).body.coins).toBe(coins)

  // A second rod of the same kind is not added to the list: its 30 casts join the 30 that are
  // left.
  const { state } = (await post(bruno, 'buy', { item: 'rod', rod: 'iniciante' })).body
  expect(state.rods).toEqual([{ id: 'iniciante', kind: 'casts', left: 60, max: 60 }])
  await close()
})

test('whoever leaves the lake leaves their line behind', async () => {
  const { bruno, goTo, bite, finish, close } = await openLake()
  goTo(bruno, JETTY)
  const line = await bite(bruno)
  await bruno.call('POST', '/world/leave')
  // The unhooked line went with its owner, yet reporting a miss is still answered normally, and
  // all 15 baits are there.
  const { status, body } = await finish(bruno, line, 'missed')
  expect([status, body.caught, body.state.baits.minhoca]).toEqual([200, null, 15])
  await close()
})

test('there is one skeleton fish, in its night, until somebody has it on the wall', async () => {
  const { ana, bruno, app, goTo, post, cast, bite, land, close } = await openLake('2026-10-31T23:30Z')
  for (const one of [ana, bruno]) goTo(one, JETTY)
  // Below the 0.05 of the skeleton's chance, so during its night each cast draws it while it is
  // still free.
  app.random = () => 0.01
  // Both lines carry the fish before either is landed, which sets up the case where only the first
  // gets it.
  const [mine, theirs] = [await bite(ana), await bite(bruno)]
  expect([mine.halloween, theirs.halloween]).toEqual([true, true])
  expect((await land(ana, mine)).caught.speciesId).toBe('peixe_esqueleto')
  // Bruno's fight was valid, but ana was faster: he gets a normal answer without a fish.
  expect((await land(bruno, theirs)).caught).toBeNull()
  expect((await cast(bruno)).body.halloween).toBe(false)

  // Bruno has no skeleton fish to frame. That is told by success, not by an error.
  expect((await post(bruno, 'frame-skeleton')).body).toEqual({ success: false })
  expect((await post(ana, 'frame-skeleton')).body).toEqual({ success: true })
  const { furniture } = (await ana.call('GET', '/pets/@me')).body
  expect(furniture).toContainEqual(expect.objectContaining({ item: 'esqueleto-peixe-madeira' }))
  // Framing moves the fish from ana's things to her wall, and it still counts as taken.
  expect((await cast(bruno)).body.halloween).toBe(false)
  await close()
})

test('every other fish bites somewhere', () => {
  const start = Date.parse('2026-01-06T00:00Z')
  // Thirty rain windows in a row, so that fish bound to weather or hour get their turn.
  const times = Array.from({ length: 30 }, (_, i) => start + i * RAIN_WINDOW_MS)
  const seen = new Set(
    FISHING_SPOTS.flatMap((spot) =>
      ROD_IDS.flatMap((rod) =>
        BAIT_IDS.flatMap((bait) =>
          times.flatMap((now) =>
            [0.05, 0.2, 0.4, 1].flatMap((depth) => {
              // Limits the depth to what the spot holds and the rod reaches, so no fish counts as
              // found at a depth that this pair cannot have.
              const reached = Math.min(depth, spot.depth.max, RODS[rod].reach)
              return fishFor({ spot, depth: reached, rod, bait, now }).map(({ id }) => id)
            }),
          ),
        ),
      ),
    ),
  )
  // Fish whose conditions no combination meets are listed here by id. The skeleton fish is left
  // over because fishFor drops whatever is eventOnly.
  expect(FISH.filter(({ id }) => !seen.has(id)).map(({ id }) => id)).toEqual(['peixe_esqueleto'])
})
