/*
 * Plays the pet's life through the server's routes, from the egg to walks and battles with
 * mosquitoes, and checks unique pieces by calling the piece functions directly. Each test gets a
 * fresh demo with Ana and Bruno, both at known needs. Time passes only where a test moves the
 * clock, so the expected numbers follow from the minutes and hours it names.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Pet } from '#shared/pet/records.ts'
import { openSession } from '../people/sessions.ts'
import { openDemo, testClient, type TestClient } from '../test-client.ts'
import { vault } from '../wallet/vault.ts'
import { DAY, HOUR, MINUTE, SECOND } from './numbers.ts'
import { activePet } from './pet.ts'
import { drawPiece, givePiece, takePiece } from './pieces.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // Noon in Brasília, so that no test runs into the next day by chance.
  const { clock } = demo.server.app
  // Moves on to the next 15:00 UTC: from 16:00 the remainder is one hour, so the clock goes 23
  // hours ahead.
  clock.advance(DAY - ((clock.now() - 15 * HOUR) % DAY))
  // `activePet` first counts the skipped hours, and only then are the needs replaced; the other
  // way round the jump would wear them down.
  for (const { id } of [demo.ana, demo.bruno])
    activePet(demo.server.app, id).needs = { health: 100, hunger: 60, energy: 60, happiness: 60, fun: 60 }
})
afterEach(() => demo.close())

const pass = (ms: number) => demo.server.app.clock.advance(ms)
/**
 * This read has effects: the first one after a walk settles it and carries `returned`, the next no
 * longer does.
 */
const petOf = async (owner: TestClient) => (await owner.call('GET', '/pets/@me')).body as Pet
/**
 * Gives the body alone, so a refusal is recognised by `refused` or `error` instead of by its
 * status.
 */
const post = async (owner: TestClient, path: string, body = {}) =>
  (await owner.call('POST', `/pets/@me/${path}`, body)).body
const act = (action: string, foodId?: string) => post(demo.ana, 'actions', { action, foodId })

test('an egg is tapped open, named once and once again, and builds a furnished room', async () => {
  const joao = await testClient(demo.server, 'joaopedro')
  const name = (text: string) => joao.call('PUT', '/pets/@me/name', { name: text })
  expect(await petOf(joao)).toMatchObject({ phase: 'egg', coins: 50 })
  expect((await name('Cedo')).status).toBe(409)
  await post(joao, 'taps', { total: 20 })
  // The taps come as a running total, so a late, lower one takes nothing back: 3 after 20 leaves
  // 20.
  expect(await post(joao, 'taps', { total: 3 })).toMatchObject({ phase: 'egg', taps: 20 })
  expect((await post(joao, 'taps', { total: 25 })).phase).toBe('hatched')
  // Others see no pet until it has its name.
  expect((await demo.ana.call('GET', `/pets/look/${joao.id}`)).body).toBeNull()
  expect((await post(joao, 'introduce')).phase).toBe('naming')

  await name('Zé')
  // The same name with spaces around it does not use up the one renaming; `Juca` below does, and
  // `Tito` is then refused.
  const { body: pet } = await name(' Zé ')
  expect(pet).toMatchObject({ phase: 'active', name: 'Zé', canRename: true })
  expect([pet.furniture.length, pet.home.placed.length]).toEqual([3, 3])
  expect((await post(joao, 'actions', { action: 'feed', foodId: 'biscoito' })).refused).toBe('building')
  pass(MINUTE)
  expect((await petOf(joao)).home.buildingUntil).toBeNull()
  expect([(await name('Juca')).status, (await name('Tito')).status]).toEqual([200, 409])
  expect((await demo.ana.call('GET', `/pets/look/${joao.id}`)).body.name).toBe('Juca')
  joao.close()
})

test('what its owner does or is told in one window shows in the others', async () => {
  const { server, ana } = demo
  // A second session of the same person, to receive what the first one causes.
  const there = await testClient(server, 'ana', openSession(server.app, ana.id).token)
  await post(ana, 'expedition')
  expect((await there.next('PET_SYNC')).expedition).toBeDefined()
  pass(HOUR)
  // Both drop the events so far, so that what follows can only come from the walk's end.
  await Promise.all([ana.forget(), there.forget()])
  const { returned } = await petOf(ana)
  expect((await there.next('PET_SYNC')).returned).toEqual(returned)
  // The window that asked has the news in its answer, so no `PET_SYNC` may reach it as well.
  await ana.catchUp()
  expect(ana.events.filter(({ name }) => name === 'PET_SYNC')).toEqual([])
  there.close()
})

test('a meal is paid once, into the vault, at the price of the crisis', async () => {
  await demo.ana.call('PUT', '/dev/bank', { balance: 5000 })
  // Sent together, the two meals must not both pass the cooldown. The one that counts costs 3.6
  // coins, which leave the purse and turn up in the vault.
  const meals = await Promise.all([act('feed', 'biscoito'), act('feed', 'biscoito')])
  expect(meals.filter(({ refused }) => refused === 'cooldown')).toHaveLength(1)
  expect(await petOf(demo.ana)).toMatchObject({ coins: 19_996.4, hunger: 30, cooldowns: { feed: 60 } })
  expect(vault(demo.server.app).balance).toBe(5003.6)

  // The cooldown is over after the minute, so only the 3.5 coins stand in the way. The refused
  // meal must not start a new one, nor still any hunger.
  pass(MINUTE)
  await demo.ana.call('PUT', '/dev/coins', { coins: 3.5 })
  expect((await act('feed', 'biscoito')).error.message).toBe('Você não tem moedas suficientes')
  expect(await petOf(demo.ana)).toMatchObject({ coins: 3.5, hunger: 30, cooldowns: { feed: 0 } })
})

test('the first meal brings mosquitoes, and the last of them the evolution', async () => {
  const { pet } = await act('feed', 'sanduba')
  const hit = () => post(demo.ana, `pest/${pet.pest.id}/hit`, { hit: 2 })
  // Each call reports two hits, so the second brings the count to four and ends it. A third finds
  // no mosquitoes left and must not pay again.
  expect(await hit()).toMatchObject({ done: false, xpGained: 0, pet: { pest: { killed: 2 } } })
  expect(await hit()).toMatchObject({ done: true, xpGained: 10, evolved: true, pet: { level: 18, stage: 2 } })
  expect((await hit()).error).toBeDefined()
})

test('needs follow the time that has passed, asleep and awake', async () => {
  await act('sleep')
  pass(2 * MINUTE)
  // Sleep gives 10 energy a minute here, 60 to 80 in two, while hunger stands still.
  expect(await petOf(demo.ana)).toMatchObject({ sleeping: true, energy: 80, hunger: 60 })
  expect([(await act('feed', 'biscoito')).refused, (await act('pet')).refused]).toEqual([
    'sleeping',
    undefined,
  ])
  // It wakes after two more minutes, and starves for the last three of eight hours.
  pass(2 * MINUTE + 8 * HOUR)
  // Energy reaches 100 on waking and falls by 4 an hour to 68. Hunger goes from 60 to its limit,
  // and three starved hours at 5 each take health from 100 to 85.
  expect(await petOf(demo.ana)).toMatchObject({ sleeping: false, energy: 68, hunger: 100, health: 85 })
})

test('a walk pays once, to the answer that shows it, and two a day are all', async () => {
  const { ana, server } = demo
  // A fixed draw makes the walk's outcome the same on each run.
  server.app.random = () => 0.01
  expect((await post(ana, 'expedition')).pet).toMatchObject({ energy: 40, expeditionsLeft: 1 })
  expect((await act('pet')).refused).toBe('away')
  pass(20 * SECOND)
  await ana.call('POST', '/battle/wild/flee', {})
  pass(25 * MINUTE)
  // An action's answer still shows the walk and pays nothing; the five coins come with the `GET`
  // after it.
  expect((await act('pet')).pet).toMatchObject({ coins: 20_000, expedition: {} })
  expect(await petOf(ana)).toMatchObject({ coins: 20_005, returned: { kind: 'coins', coins: 5 } })
  expect((await petOf(ana)).returned).toBeUndefined()

  await post(ana, 'expedition')
  // Called home early, it brings nothing, yet the walk counts towards the day's two.
  expect(await post(ana, 'expedition/recall')).toMatchObject({
    coins: 20_005,
    returned: { kind: 'recalled' },
  })
  expect((await post(ana, 'expedition')).refused).toBe('limit')
  // Past midnight both walks are available again, but two walks at 20 energy each and twelve
  // waking hours have left the pet too tired.
  pass(12 * HOUR)
  expect(await post(ana, 'expedition')).toMatchObject({ refused: 'tired', pet: { expeditionsLeft: 2 } })
})

test('a unique piece has one owner, and what is taken comes off the pet and out of the room', async () => {
  const { app } = demo.server
  const [ana, bruno] = [activePet(app, demo.ana.id), activePet(app, demo.bruno.id)]
  // A draw of 0 picks the first free piece, so the same piece comes back for as long as nobody
  // owns it.
  const draw = () => drawPiece(app, bruno, 'lendário', { accessories: true }, () => 0)!
  const first = draw()
  givePiece(app, ana, first)
  expect(draw()).not.toEqual(first)
  expect(() => givePiece(app, bruno, first)).toThrow('já tem dono')

  // Takes a piece that stands in the room, so that both the ownership and the place must go.
  const { itemId } = ana.storeys[0].placed[0]
  takePiece(app, ana, 'item', itemId)
  takePiece(app, ana, 'accessory', 'laco')
  expect(() => takePiece(app, ana, 'item', itemId)).toThrow('não está mais')
  const { home, accessories } = await petOf(demo.ana)
  expect([home.placed.some((piece) => piece.itemId === itemId), accessories]).toEqual([false, []])
  expect((await demo.ana.call('PUT', '/pets/@me/accessories', { accessories: ['laco'] })).status).toBe(409)
})
