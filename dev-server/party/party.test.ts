import { expect, onTestFinished, test } from 'vitest'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { openCall } from '../activities/test-call.ts'
import type { TestClient } from '../test-client.ts'
import { GAME_RULES } from './games/index.ts'
import { type GameRules, groupsBy } from './games/rules.ts'
import { testMatch } from './test-match.ts'

const { INTRO_MS, INTRO_MIN_MS, RESULT_MS, PAUSE_ASK_MS, PAUSE_GO_MS } = PARTY_RULES
const ROUND_MS = 1000

/** Who reports the highest z wins. */
const race: GameRules<Record<string, number>> = {
  begin(match) {
    match.lasts(ROUND_MS)
    return {}
  },
  tick(counts, match) {
    if (match.isPast()) match.finish({ groups: groupsBy(match.players, (id) => counts[id] ?? 0) })
  },
  moves: { ponte: (counts, _, userId, { z }) => void (counts[userId] = z) },
  view: () => ({}),
  drop() {},
  guest: (_, match, guest) => () => guest.play('ponte', { x: 0, z: match.players.indexOf(guest.id) }),
}

async function openParty(channel: 'Sala' | 'Varanda', ...names: ('ana' | 'bruno' | 'caio')[]) {
  const call = await openCall(channel, ...names)
  const real = GAME_RULES.ponte
  GAME_RULES.ponte = race
  onTestFinished(() => {
    GAME_RULES.ponte = real
    return call.close()
  })
  const send = (who: TestClient, suffix: string, body?: object, method = 'POST') =>
    who.call(method, `/party/${call.channelId}${suffix}`, body)
  const view = async (who = call.ana): Promise<PartyView> => (await send(who, '', undefined, 'GET')).body.view
  const leave = (who: TestClient) => send(who, '', undefined, 'DELETE')
  const advance = (ms: number) => call.app.clock.advance(ms)
  for (const name of names) await send(call[name], '/open')
  await send(call.ana, '/config', { count: 1, games: ['ponte'] }, 'PUT')
  async function begin(): Promise<void> {
    await send(call.ana, '/start')
    advance(INTRO_MS)
  }
  return { ...call, send, view, leave, advance, begin }
}

test('a person alone plays with the guests from the lobby to the podium, and again', async () => {
  const { ana, send, view, advance } = await openParty('Varanda', 'ana')
  const guests = (await view()).players.slice(1).map(({ id }) => id)
  expect((await send(ana, '/start')).body.view).toMatchObject({
    phase: 'intro',
    game: 'ponte',
    ready: guests,
  })
  await send(ana, '/ready')
  advance(INTRO_MIN_MS)
  expect(await view()).toMatchObject({ phase: 'play', cast: [ana.id, ...guests], rnd: { n: 1, of: 1 } })
  expect((await send(ana, '/ponte', { x: 0, z: 900 })).status).toBe(400)
  await send(ana, '/ponte', { x: 0, z: 9 })
  advance(ROUND_MS)
  const { last } = await view()
  expect(last!.groups).toEqual([[ana.id], ...guests.toReversed().map((id) => [id])])
  expect(last!.gained).toEqual({ [ana.id]: 2, [guests[2]]: 1 })
  advance(RESULT_MS)
  expect((await view()).phase).toBe('end')
  expect((await send(ana, '/again')).body.view.players[0]).toMatchObject({ score: 0, firsts: 0 })
})

test('a party that nobody touches ends after two extra rounds in each game and two tie-breaks', async () => {
  const { ana, bruno, view, advance, begin } = await openParty('Sala', 'ana', 'bruno')
  await begin()
  advance(2 * ROUND_MS)
  expect((await view()).rnd).toMatchObject({ n: 3, of: 3, extra: 2 })
  advance(ROUND_MS + RESULT_MS + INTRO_MS + 3 * ROUND_MS)
  expect(await view()).toMatchObject({ roster: [ana.id, bruno.id], last: { tiebreak: true } })
  expect((await view()).last!.gained).toEqual({})
  advance(2 * RESULT_MS + INTRO_MS + 3 * ROUND_MS)
  expect(await view()).toMatchObject({ phase: 'end', idx: 2 })
})

test('only the host starts, a watcher has no moves and waits for the next game', async () => {
  const { ana, bruno, caio, send, view, advance, begin } = await openParty('Sala', 'ana', 'bruno', 'caio')
  await send(ana, '/config', { count: 2, games: ['ponte'] }, 'PUT')
  await send(caio, '/leave')
  expect((await send(bruno, '/start')).status).toBe(403)
  await begin()
  expect((await send(caio, '/ponte', { x: 0, z: 1 })).status).toBe(409)
  expect((await send(caio, '/pause', { k: 'pause' })).status).toBe(409)
  expect((await send(caio, '/join')).body.view.wait).toEqual([caio.id])
  await send(ana, '/ponte', { x: 0, z: 1 })
  advance(ROUND_MS + RESULT_MS)
  expect(await view()).toMatchObject({ phase: 'intro', idx: 1, wait: [], cast: [ana.id, bruno.id, caio.id] })
})

test('a report that changes nothing in the view sends no event', async () => {
  const { ana, send, view, begin } = await openParty('Sala', 'ana', 'bruno')
  await begin()
  while ((await ana.next('PARTY')).view.phase !== 'play');
  await send(ana, '/ponte', { x: 0, z: 1 })
  await send(ana, '/pause', { k: 'pause' })
  expect((await ana.next('PARTY')).view).toEqual(await view())
})

test('party time stands still through each pause', async () => {
  const { ana, bruno, send, view, advance, begin } = await openParty('Sala', 'ana', 'bruno')
  await begin()
  const { endsAt, serverTime } = await view()
  for (const pauses of [1, 2]) {
    await send(ana, '/pause', { k: 'pause' })
    advance(60_000)
    expect((await view()).pause).toMatchObject({ at: serverTime, by: ana.id, ask: null, go: null })
    expect((await send(ana, '/ponte', { x: 0, z: 1 })).status).toBe(409)
    await send(bruno, '/pause', { k: 'go' })
    advance(PAUSE_GO_MS)
    expect(await view()).toMatchObject({ endsAt, lag: pauses * (60_000 + PAUSE_GO_MS) })
  }
  advance(ROUND_MS)
  expect((await view()).rnd!.n).toBe(2)
})

test('silence drops who has left, and the party ends with the last but one', async () => {
  const { ana, bruno, caio, view, leave, advance, begin } = await openParty('Sala', 'ana', 'bruno', 'caio')
  await begin()
  await leave(ana)
  expect(await view(bruno)).toMatchObject({
    hostId: bruno.id,
    away: [ana.id],
    pause: { gone: ana.id, ask: PAUSE_ASK_MS },
  })
  advance(PAUSE_ASK_MS + PAUSE_GO_MS)
  expect(await view(bruno)).toMatchObject({ phase: 'play', cast: [bruno.id, caio.id] })
  await leave(caio)
  advance(PAUSE_ASK_MS)
  expect((await view(bruno)).phase).toBe('end')
  expect((await view(bruno)).pause).toBeUndefined()
})

test.each([
  ['redo', 'intro'],
  ['go', 'play'],
])('after a return and two picks of redo and %s, the party is in its %s', async (k, phase) => {
  const { ana, bruno, send, view, leave, advance, begin } = await openParty('Sala', 'ana', 'bruno')
  await begin()
  await leave(bruno)
  await send(ana, '/pause', { k: 'yes' })
  advance(60_000)
  expect((await send(bruno, '/open')).body.view).toMatchObject({ away: [], pause: { back: true, ask: null } })
  await send(ana, '/pause', { k: 'redo' })
  await send(bruno, '/pause', { k })
  advance(PAUSE_GO_MS)
  expect(await view()).toMatchObject({ phase, idx: 0 })
  expect((await view()).pause).toBeUndefined()
})

test('players are placed by wins, then by their places; who counted nothing is named', () => {
  const counting: typeof race = {
    ...race,
    tick(counts, match) {
      if (match.isPast()) match.finish({ groups: groupsBy(Object.keys(counts), (id) => counts[id]), counts })
    },
  }
  const game = testMatch(counting, { people: ['1', '2', '3', '4'], rounds: 2 })
  for (const round of [1, 2]) {
    for (const z of [1, 2, 3]) game.move(String(z), 'ponte', { x: 0, z })
    game.until(() => game.match.results.length === round)
  }
  expect(game.match.placing()).toEqual([['3'], ['2'], ['1'], ['4']])
  expect(game.match.scoreless()).toEqual(['4'])
})
