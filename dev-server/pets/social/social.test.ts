/*
 * Plays the pets' social side through signed-in clients of a demo server: visits, treatment of
 * other pets, trades, games, duels and the house players' replies. Each test opens a fresh demo
 * and closes it afterwards. Time passes only as far as a test advances the app's clock, which is
 * what makes delays and expiries fire. Results are read from response statuses and bodies, from
 * events that the clients wait for, and at times straight from the stored pets.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { RETURN_MS } from '../../core/gateway.ts'
import { openDemo, testClient, type TestClient } from '../../test-client.ts'
import { DAY, HOUR, MINUTE, SECOND } from '../numbers.ts'
import { activePet } from '../pet.ts'
import { takePiece } from '../pieces.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // Noon in Brasília, so that no test runs into the next day by chance.
  const { app } = demo.server
  // Noon there is 15:00 UTC. The remainder is the time since the last 15:00, and the clock moves
  // by what is missing to a full day: at 16:00 the remainder is 1 hour, so it advances 23.
  app.clock.advance(DAY - ((app.clock.now() - 15 * HOUR) % DAY))
  // A fixed value makes whatever draws on app.random come out the same in each run.
  app.random = () => 0.5
})
afterEach(() => demo.close())

const pass = (ms: number) => demo.server.app.clock.advance(ms)
const petOf = ({ id }: TestClient) => activePet(demo.server.app, id)
const get = async (who: TestClient, path: string) => (await who.call('GET', `/pets/${path}`)).body
const post = async (who: TestClient, path: string, body = {}) =>
  (await who.call('POST', `/pets/${path}`, body)).body
const status = async (who: TestClient, path: string, body = {}) =>
  (await who.call('POST', `/pets/${path}`, body)).status
/**
 * Takes the first piece of that kind and throws if the pet has none, so a changed demo home shows
 * up at once.
 */
const pieceOf = (who: TestClient, item: string) =>
  petOf(who).furniture.find((piece) => piece.item === item)!.id
const offer = (items: string[], accessories: string[] = []) => ({ items, accessories })

test('a visit lasts while it is pinged, and only its two people can end it', async () => {
  const { ana, bruno, caio } = demo
  const { id } = await post(ana, 'visits', { hostId: bruno.id })
  expect((await bruno.next('PET_VISIT')).visitor.name).toBe('Pipoca')
  // A third person doesn't even find the visit.
  expect(await status(caio, `visits/${id}/end`)).toBe(404)
  pass(2 * MINUTE)
  // Four minutes pass in all, which is longer than a silent visit lasts. Only this ping in the
  // middle keeps the visit there for the host to end.
  await post(ana, `visits/${id}/ping`)
  pass(2 * MINUTE)
  await post(bruno, `visits/${id}/end`)
  // expelled is true because the host ended it, not the visitor.
  expect(await ana.next('PET_VISIT_END')).toMatchObject({ id, expelled: true })

  await post(ana, 'visits', { hostId: bruno.id })
  // Without a ping, 150 seconds are enough for the visit to end by itself.
  pass(150 * SECOND)
  expect(await get(bruno, 'visits/here')).toEqual([])
})

test('pets treat each other only in one room, and only so often a day', async () => {
  const { ana, bruno } = demo
  // as const keeps this a tuple, so that it can be spread into the parameters of status.
  const insult = [ana, `rooms/${bruno.id}/social`, { action: 'ofender', targetId: bruno.id }] as const
  // Refused because the visit hasn't begun and the two pets share no room.
  expect(await status(...insult)).toBe(409)
  await post(ana, 'visits', { hostId: bruno.id })
  for (const answer of [200, 200, 200, 409]) expect(await status(...insult)).toBe(answer)
  // This is the event of the first insult, hence a score of -12. The 3 insults left are the
  // target's own, who has used none.
  expect((await bruno.next('PET_SOCIAL')).relation).toMatchObject({ score: -12, left: { ofender: 3 } })
  // Three insults went through, at -12 each; the fourth was refused and moved nothing.
  expect((await get(ana, `rooms/${bruno.id}`)).host.relation).toMatchObject({
    level: 'implicancia',
    score: -36,
  })
})

test('a trade swaps all or nothing, once, and takes the pieces out of the room', async () => {
  const { ana, bruno } = demo
  // Brings a trade to the point where only the proposer may accept, checking on the way that
  // neither side can accept out of turn.
  const countered = async (want: object) => {
    const { id } = await post(ana, 'trades', {
      toId: bruno.id,
      give: offer([pieceOf(ana, 'sofa')], ['laco']),
    })
    expect(await status(ana, `trades/${id}/accept`)).toBe(409)
    await post(bruno, `trades/${id}/counter`, { want })
    expect(await status(bruno, `trades/${id}/accept`)).toBe(409)
    return id as string
  }
  const globe = pieceOf(bruno, 'globo')
  const spoiled = await countered(offer([globe]))
  // Removes the wanted piece behind the trade's back. The given side is still in order, so the
  // refusal has to come from the check of the other side.
  takePiece(demo.server.app, petOf(bruno), 'item', globe)
  expect(await status(ana, `trades/${spoiled}/accept`)).toBe(409)
  // The accessory is still on the pet, so the failed trade moved neither side.
  expect(petOf(ana).accessories).toEqual(['laco'])
  // Lets the spoiled trade expire. While it is open, a second offer to the same person would be
  // refused.
  pass(2 * MINUTE)

  const sound = await countered(offer([], ['cowboy']))
  const { pet } = await post(ana, `trades/${sound}/accept`)
  expect(pet).toMatchObject({ accessories: [], inventory: expect.arrayContaining(['cowboy']) })
  expect(JSON.stringify([pet.home, pet.furniture])).not.toContain('"item":"sofa"')
  expect(pieceOf(bruno, 'sofa')).toBeDefined()
  // An accepted trade is no longer open, so it can't be accepted twice.
  expect(await status(ana, `trades/${sound}/accept`)).toBe(409)
  // Duda has that flower already.
  expect(await status(ana, 'trades', { toId: demo.server.userId('duda'), give: offer([], ['flor']) })).toBe(
    409,
  )
})

test('a game pays once, nothing when it was too quick, and at most 150 XP in three hours', async () => {
  const play = async (result: string, ms = 10 * SECOND) => {
    const { id } = await post(demo.bruno, '@me/games', { game: 'pontinhos', difficulty: 3 })
    pass(ms)
    const { xpGained, xpCapped } = await post(demo.bruno, `@me/games/${id}/finish`, { result })
    // Finishing the same game a second time is refused, whatever it paid.
    expect(await status(demo.bruno, `@me/games/${id}/finish`, { result })).toBe(409)
    return xpCapped ? `${xpGained} capped` : xpGained
  }
  expect(await status(demo.caio, '@me/games', { game: 'velha', difficulty: 3 })).toBe(409)
  const gains = [await play('win', 9 * SECOND)]
  for (const result of ['loss', 'draw', 'win', 'win', 'win', 'win']) gains.push(await play(result))
  // The three hours pass inside this game, so by its end the earlier gains no longer count.
  gains.push(await play('win', 3 * HOUR))
  // The 9-second win pays 0. Then 12 + 24 + 40 + 40 = 116, which leaves 34 of the 150 for the next
  // win and nothing for the one after.
  expect(gains).toEqual([0, 12, 24, 40, 40, '34 capped', '0 capped', 40])
})

test('a duel checks turn and move, and is lost by staying offline', async () => {
  const { ana, bruno, caio } = demo
  const invite = await post(ana, 'pvp/invite', { targetId: bruno.id, game: 'pontinhos' })
  expect(await status(caio, `pvp/invite/${invite.id}/accept`)).toBe(409)
  const { id } = await post(bruno, `pvp/invite/${invite.id}/accept`)
  const move = (who: TestClient, edge: string) => status(who, `pvp/${id}/move`, { move: edge })
  // The first move is out of turn, the second names an edge that isn't on the board, and the third
  // is valid.
  expect([await move(bruno, 'h00'), await move(ana, 'h99'), await move(ana, 'h00')]).toEqual([409, 409, 200])
  bruno.close()
  // Waits until the server has noticed the lost connection. Advancing the clock earlier could pass
  // the time before the wait for a return has begun.
  while ((await ana.next('PRESENCE_UPDATE')).status !== 'offline');
  pass(RETURN_MS)
  await ana.next('PET_PVP')
  await ana.next('PET_PVP')
  // Two earlier events are read first, so this is the one that ends the match in favour of player
  // 1.
  expect((await ana.next('PET_PVP')).match).toMatchObject({ leftBy: bruno.id, state: { winner: 1 } })
  const back = await testClient(demo.server, 'bruno')
  await get(back, '@me')
  // Whoever lost by staying away still learns of it on coming back.
  expect((await back.next('PET_PVP')).match.leftBy).toBe(bruno.id)
  back.close()
})

test('a duel goes on for both who come back in time', async () => {
  const { ana, bruno, server } = demo
  const invite = await post(ana, 'pvp/invite', { targetId: bruno.id, game: 'velha' })
  await post(bruno, `pvp/invite/${invite.id}/accept`)
  await server.restart()
  for (const name of ['ana', 'bruno']) {
    const back = await testClient(server, name)
    await get(back, '@me')
    // Half the time passes after each return. The second player is thus back halfway through, and
    // the match is still on when the full time is over.
    pass(RETURN_MS / 2)
    expect((await back.next('PET_PVP')).match.status).toBe('playing')
  }
})

test('a house player says yes to dating, trades, duels, and pays the visit back', async () => {
  const { ana } = demo
  const duda = demo.server.userId('duda')
  const visit = await post(ana, 'visits', { hostId: duda })
  // The demo pet is one carinho short of being able to ask, which the next call makes up for.
  expect(await status(ana, `relations/${duda}/love`)).toBe(409)
  await post(ana, `rooms/${duda}/social`, { action: 'carinho', targetId: duda })
  await post(ana, `relations/${duda}/love`)
  await post(ana, 'trades', { toId: duda, give: offer([pieceOf(ana, 'cacto')]) })
  await post(ana, 'pvp/invite', { targetId: duda, game: 'velha' })
  // Long enough for the house player's delayed answers to the request, the trade and the
  // challenge.
  pass(2 * SECOND)
  expect((await ana.next('PET_RELATION')).relation.level).toBe('namorando')
  expect(await get(ana, 'trades')).toMatchObject([{ status: 'countered' }])
  const { match } = await ana.next('PET_PVP')
  await post(ana, `pvp/${match.id}/move`, { move: 0 })
  await post(ana, `visits/${visit.id}/end`)
  pass(10 * SECOND)
  await ana.next('PET_PVP')
  // The house player is second in this match, so its pieces are 2, and it answers the move on cell
  // 0 with cell 4.
  expect((await ana.next('PET_PVP')).match.state.board[4]).toBe(2)
  // The visit is paid back with the roles reversed: the former visitor is now the host.
  expect(await get(ana, 'visits/here')).toMatchObject([{ hostId: ana.id, visitorId: duda }])

  // Whoever signs in as them later finds no board of theirs.
  await post(ana, `pvp/${match.id}/leave`)
  const late = await testClient(demo.server, 'duda')
  await get(late, '@me')
  await late.catchUp()
  expect(late.events.filter(({ name }) => name === 'PET_PVP')).toEqual([])
  late.close()
})
