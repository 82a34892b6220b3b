/*
 * Plays the cave through the server's own routes, from the first rock to the boss. `openCave`
 * stops the clock, fixes the day and the dice and brings Ana in; its helpers then act, walk and
 * read the farm for the tests. Nothing passes unless a test or helper advances the clock, so
 * torches, countdowns and late notes can be checked to the second. Where play alone would take too
 * long, `wish` or a direct change to the server's records sets the scene.
 */
import { expect, test, vi } from 'vitest'
import { BOSS_INTRO_MS } from '#shared/world/cave/bosses.ts'
import { CAVE_ROCKS, caveFloorRocks, type CaveRock } from '#shared/world/cave/rocks.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { nearHouseSpot } from '#shared/world/farm/land/interiors.ts'
import { CAVE_SPAWN, FARM_SPAWN } from '#shared/world/arrivals.ts'
import { fightById } from '../../battles/fights.ts'
import { openDemo } from '../../test-client.ts'
import { findFarm } from '../farm/farms.ts'
import { worldNow } from '../rooms.ts'

async function openCave(time = '2026-01-06T15:00Z') {
  const demo = await openDemo()
  const { ana, server } = demo
  const { app } = server
  app.clock.hold()
  vi.stubEnv('DEV_WORLD_TIME', time)
  // Must run while the variable is stubbed, as the next line takes it away again. The tests count
  // on the day that this sets.
  worldNow(app)
  vi.unstubAllEnvs()
  // Above both the ladder's 1/8 and the creature's 0.12, so neither turns up by luck.
  app.random = () => 0.5

  const wish = (body: object) => ana.call('POST', '/dev/farm', body)
  async function act(path: string, body?: object) {
    // `hitRock` minds the pace of the blows, and the held clock doesn't move by itself.
    app.clock.advance(500)
    const answer = await ana.call('POST', `/cave/@me/${path}`, body)
    // A refusal comes back as its bare text, so that a test can compare it directly.
    return answer.status === 200 ? answer.body : answer.body.error.message
  }
  const enter = async () => (await ana.call('POST', '/world/enter', { area: 'caverna' })).body
  const farm = async (): Promise<FarmState> => (await ana.call('GET', '/farm/@me')).body
  async function walk({ x, y }: Point): Promise<Point> {
    const { walkers } = (await ana.call('POST', '/world/move', { x, y })).body
    app.clock.advance(5000)
    // Where the pet really went, which need not be the point asked for.
    return { x: walkers[0].tx, y: walkers[0].ty }
  }
  /** Strikes until it breaks or is refused. */
  async function breakRock({ id }: CaveRock) {
    let answer
    // A refusal is a string without `done`, so it ends the loop just as a broken rock does.
    do answer = await act('hit', { id })
    while (answer.done === false)
    return answer
  }
  /** The rocks that stand, the nearest first. */
  async function rocksFrom(at: Point): Promise<CaveRock[]> {
    const { cave } = await farm()
    // The farm keeps only the ids of broken rocks; the rocks themselves follow from floor and day.
    return caveFloorRocks(cave.floor, cave.day)
      .rocks.filter(({ id }) => !cave.broken.includes(id))
      .sort((a, b) => distance(a, at) - distance(b, at))
  }
  await enter()
  return { ...demo, app, wish, act, enter, farm, walk, breakRock, rocksFrom }
}

test('one digs to the ladder and goes down, comes back to what one has broken, and tomorrow to new rocks', async () => {
  const { ana, app, act, farm, walk, breakRock, rocksFrom, enter, close } = await openCave()
  app.random = () => 0.9
  // Arriving put her on floor 1, where no ladder is known yet.
  expect([(await farm()).cave.floor, await act('down')]).toEqual([1, 'Ache a escada primeiro'])
  expect(await act('floor', { n: 40 })).toBe('O carrinho ainda não chega nesse andar')
  const far = (await rocksFrom(CAVE_SPAWN)).at(-1)!
  expect(await act('hit', { id: far.id })).toBe('Chegue mais perto')

  const found = []
  let at: Point = CAVE_SPAWN
  while (found.length < 12) {
    const [rock] = await rocksFrom(at)
    at = await walk(rock)
    found.push((await breakRock(rock)).ladder)
  }
  // 0.9 never meets the chance of 1/8. Eleven rocks give nothing, and at the twelfth
  // `LADDER.surely` leaves out the dice.
  expect(found).toEqual([...Array(11).fill(false), true])
  const { cave } = await farm()
  // She still stands at the twelfth rock, which is where the ladder is, so she is near enough to
  // go down.
  const { state, room } = await act('down')
  expect([state.cave.floor, state.cave.ladder, state.cave.broken, room.walkers[0]]).toEqual([
    2,
    -1,
    [],
    expect.objectContaining(CAVE_SPAWN),
  ])
  // The day is the same, so floor 1 still has its record, with the broken rocks and the ladder.
  expect((await act('floor', { n: 1 })).state.cave).toEqual(cave)

  // Midnight doesn't move the rocks around a pet, nor does closing the window.
  app.clock.advance(86_400_000)
  await ana.call('POST', '/world/leave')
  await enter()
  // Arriving with a floor already set doesn't call `changeFloor`, so the old day stays.
  expect((await farm()).cave).toEqual(cave)
  // The cart does call it, and there the new day throws away the records of all floors.
  expect((await act('floor', { n: 1 })).state.cave).toMatchObject({
    day: '2026-01-07',
    broken: [],
    ladder: -1,
  })
  await close()
})

test('a pickaxe that is too weak is told so; a better one needs fewer blows', async () => {
  const { wish, act, walk, rocksFrom, close } = await openCave()
  await wish({ caveDeep: 40 })
  await act('floor', { n: 39 })
  const gold = (await rocksFrom(CAVE_SPAWN)).find(({ kind }) => kind === 'ouro')!
  // 40 is within `REACH`. While the walk ends farther off, the rock nearest to where she stopped
  // is cleared away and she tries again.
  for (let end = await walk(gold); distance(end, gold) > 40; end = await walk(gold)) {
    const [near] = await rocksFrom(end)
    while ((await act('hit', { id: near.id })).done === false);
  }
  const blows = []
  // Tier 1 is refused and leaves no blow behind. Tier 2 just suffices, so its blow is the first of
  // three.
  for (const tier of [1, 2]) {
    await wish({ tier })
    blows.push(await act('hit', { id: gold.id }))
  }
  expect(blows).toEqual(['Veio de ouro pede picareta de aço', expect.objectContaining({ done: false })])
  await wish({ tier: 4 })
  // Two tiers to spare bring the need down from 3 blows to 2. The one struck with tier 2 still
  // counts, so this one breaks it.
  expect(await act('hit', { id: gold.id })).toMatchObject({
    done: true,
    drops: { ouro: 2 },
    xp: CAVE_ROCKS.ouro.xp * 2,
  })
  await close()
})

test('a torch burns only in the dark, and one of crystal keeps creatures off', async () => {
  const { ana, app, wish, act, enter, farm, breakRock, rocksFrom, close } = await openCave()
  // With `ambush` set, a creature comes at the next chance whatever the dice say.
  await wish({ caveDeep: 40, ambush: true, tier: 4 })
  const crystal = (await farm()).bag.findIndex((slot) => slot?.id === 'tocha_forte')
  await ana.call('POST', '/farm/@me/inv', { from: { box: 'bag', i: crystal }, to: { box: 'equip', i: 1 } })
  // In seconds: 23 minutes.
  expect((await act('torch')).torch).toEqual({ k: 'tocha_forte', left: 1380 })
  expect(await act('torch')).toBe('Já tem uma tocha acesa.')
  app.clock.advance(60_000)
  await enter()
  await act('floor', { n: 35 })
  const [first, second] = await rocksFrom(CAVE_SPAWN)
  // The torch turns the creature away without using up the ambush, which waits for the second
  // rock.
  expect(await breakRock(first)).not.toHaveProperty('battle')
  const { torch } = await farm()
  // The minute spent on floor 1 cost nothing; had it counted, at most 1320 would be left.
  expect(torch?.left).toBeGreaterThan(1370)
  app.clock.advance(30_000)
  await ana.call('POST', '/world/leave')
  app.clock.advance(30_000)
  await enter()
  // Of the 60 seconds only the 30 before leaving count, because `onLeave` settles the torch at
  // that moment.
  expect((await farm()).torch?.left).toBe(torch!.left - 30)
  for (let minute = 0; minute < 23; minute++) {
    app.clock.advance(60_000)
    await enter()
  }
  // 23 more minutes are a whole burn, so whatever was left is gone.
  expect((await farm()).torch).toBeNull()

  const { battle } = await breakRock(second)
  expect(battle).toMatchObject({ mode: 'cave', phase: 'countdown', canFlee: true })
  expect(await act('hit', { id: first.id })).toBe('Termine a batalha primeiro')
  app.clock.advance(3000)
  await ana.call('POST', `/battle/${battle.id}/action`, { k: 'forfeit' })
  // As long as `NEWS_AFTER_MS`, which holds the note back.
  app.clock.advance(5000)
  expect(await ana.next('FARM_NOTE')).toMatchObject({ kind: 'faint' })
  // She wakes beside her bed, and comes by the gate the next time.
  const arrive = async () => (await ana.call('POST', '/world/enter', { area: 'fazenda' })).body.walkers[0]
  expect(nearHouseSpot(await arrive(), 'cama')).toBe(true)
  await enter()
  // Being carried home counts for one arrival only.
  expect(await arrive()).toMatchObject(FARM_SPAWN)
  await close()
})

test.each([
  ['to who beats it', false, ''],
  [
    'until there is room for it',
    true,
    ' Sua bolsa está cheia: o que não coube chega assim que houver lugar.',
  ],
])('the boss rises, speaks and fights, and leaves its treasure %s', async (_, isFull, rest) => {
  const { ana, app, wish, act, farm, close } = await openCave()
  await wish({ boss: true, caveDeep: 40 })
  const { boss } = await act('floor', { n: 40 })
  const { bag: slots, chests } = findFarm(app, ana.id)
  // With a pickaxe in every slot of the bag and the chests, the loot finds no room.
  if (isFull)
    for (const box of [slots, ...chests.map(({ slots }) => slots)]) box.fill({ id: 'picareta', n: 1 })
  // `v` is 0.5 × 256, rounded down.
  expect(boss).toMatchObject({ id: 'agua', v: 128, line: expect.any(String) })
  const view = async () => (await ana.call('GET', '/battle/@me')).body.active
  expect(await view()).toMatchObject({ id: boss.battleId, mode: 'boss', phase: 'countdown', canFlee: false })
  expect(await act('floor', { n: 1 })).toBe('Termine a batalha primeiro')
  app.clock.advance(BOSS_INTRO_MS)
  expect(await view()).toMatchObject({ phase: 'fighting' })
  const { battle } = fightById(app, boss.battleId)!
  while (!battle.end) {
    // The boss is side 1. At 1 hp any blow that lands ends the fight, so the test doesn't hang on
    // its strength.
    battle.sides[1].hp = 1
    await ana.call('POST', `/battle/${boss.battleId}/action`, { k: 'skill', skill: 'effort' })
    app.clock.advance(10_000)
  }
  const { result } = (await ana.call('GET', `/battle/${boss.battleId}`)).body
  // 500 is twice `BOSS.farmXp`: the result shows what `earnXp` gave back, not what was put in.
  expect(result).toMatchObject({ won: true, home: false, xp: 56, farmXp: 500 })
  expect(await ana.next('FARM_NOTE')).toEqual({
    kind: 'loot',
    text: 'O chefe caiu e deixou 5× Minério de irídio e 1× Diamante.' + rest,
  })
  if (isFull) {
    expect((await farm()).bag).not.toContainEqual({ id: 'iridio', n: 5 })
    // Makes room from the fourth slot on; the waiting treasure has to be in the bag when the farm
    // is next read.
    findFarm(app, ana.id).bag.fill(null, 3)
    await wish({})
  }
  const { bag, cave } = await farm()
  // 3 is `BOSS.days`. Until it is back to 0, the lowest floor can be visited without a fight.
  expect([cave.boss, bag.find((slot) => slot?.id === 'iridio')]).toEqual([3, { id: 'iridio', n: 5 }])
  expect(await act('floor', { n: 40 })).not.toHaveProperty('boss')
  await close()
})

test('from the village one comes to the first floor, and not before level 4', async () => {
  const { ana, caio, wish, act, farm, close } = await openCave()
  await wish({ caveDeep: 40 })
  await act('floor', { n: 20 })
  await ana.call('POST', '/world/enter', { area: 'vila' })
  await ana.call('POST', '/world/enter', { area: 'caverna' })
  // `onArrive` sets floor 1 only if there is none, so the way through the village must have
  // cleared floor 20.
  expect((await farm()).cave.floor).toBe(1)
  const refused = await caio.call('POST', '/world/enter', { area: 'caverna' })
  expect(refused.body.error.message).toBe('Isso abre no nível 4 de fazendeiro')
  await close()
})
