import { expect, test, vi } from 'vitest'
import type { CityView } from '#shared/call-games/city-view.ts'
import { CITY_RULES } from '#shared/call-games/city.ts'
import { mulberry32 } from '#shared/random.ts'
import type { Media } from '../../calls/media.ts'
import { sourcesOf } from '../../calls/sources.ts'
import { callers } from '../../calls/voice-states.ts'
import { playAs } from '../../house/players.ts'
import { openGame } from '../test-game.ts'
import { countVotes } from './phases.ts'

const { ROLES_MS, NIGHT_MIN_MS, DAWN_MS, VERDICT_MS } = CITY_RULES

/** The first night. Ana kills, Bruno protects, Caio investigates; the three house players are citizens. */
async function firstNight() {
  const game = await openGame<CityView>('city', 'Varanda', 'ana', 'bruno', 'caio')
  const { ana, app, post } = game
  // Those who sat down first move to the end of the row, and two stay to watch.
  const house = (await game.view(ana)).players.slice(1, 6).map(({ id }) => id)
  for (const id of house) playAs(app, id, 'POST', `${game.base}/leave`)
  for (const id of house.slice(0, 3)) playAs(app, id, 'POST', `${game.base}/join`)
  app.random = () => 0.99
  await post(ana, '/start')
  app.clock.advance(ROLES_MS)
  return { ...game, citizens: house.slice(0, 3) }
}

test.each([
  [['a', 'b', 'a'], { out: 'a' }],
  [['a', 'b'], { tie: true }],
  [['a', 'ninguem'], { tie: true }],
  [['a', 'ninguem', 'ninguem'], {}],
  [[], {}],
])('the votes %j give %j', (targets, verdict) => expect(countVotes(targets)).toEqual(verdict))

test('a night tells each only their own, and a rescue is not told as care', async () => {
  const { ana, bruno, caio, app, post, view, citizens } = await firstNight()
  expect((await post(ana, '/night', { target: ana.id })).status).toBe(400)
  await post(ana, '/night', { target: citizens[0] })
  await post(bruno, '/night', { target: citizens[0] })
  expect((await post(caio, '/night', { target: ana.id })).body.view.checks).toEqual([
    { id: ana.id, killer: true, day: 1 },
  ])
  expect((await post(caio, '/night', { target: bruno.id })).status).toBe(400)
  const seen = await view(bruno)
  expect([seen.players.flatMap(({ role }) => role ?? []), seen.checks, seen.night?.team]).toEqual([
    ['medico'],
    [],
    [],
  ])

  app.clock.advance(NIGHT_MIN_MS - 1)
  expect((await view(ana)).phase).toBe('night')
  app.clock.advance(1)
  expect((await view(ana)).dawn).toEqual({ saved: citizens[0] })
  while ((await view(bruno)).phase !== 'night') app.clock.advance(VERDICT_MS)
  expect((await view(bruno)).night?.blocked).toBe(citizens[0])
})

test("the dead stay silent until they leave or the game ends, and a moderator's mute outlives the gag", async () => {
  const { ana, bruno, caio, app, base, channelId, post, view } = await firstNight()
  const permit = vi.fn<Media['permit']>()
  app.media = { permit, close() {} } as unknown as Media
  const speakers = () =>
    [ana, bruno, caio].map(({ id }) =>
      sourcesOf(app, app.data.channels.get(channelId)!, app.data.voice.get(id)!).includes('microphone'),
    )
  expect(speakers()).toEqual([false, false, false])
  app.data.voice.get(bruno.id)!.serverMute = true
  await post(ana, '/night', { target: caio.id })
  app.clock.advance(CITY_RULES.NIGHT_MS + DAWN_MS)
  expect(speakers()).toEqual([true, false, false])
  expect(permit).toHaveBeenCalledWith(ana.id, channelId, expect.arrayContaining(['microphone']))
  expect((await view(bruno)).players[2]).toMatchObject({ alive: false, role: 'detetive', outDay: 1 })

  await caio.call('DELETE', base)
  expect(speakers()).toEqual([true, false, true])
  await ana.call('DELETE', base)
  expect(await view(bruno)).toMatchObject({ phase: 'end', winner: 'town', hostId: bruno.id, gagged: false })
})

test('guests make six of one person, spare her in the first night, finish the game and go home with it', async () => {
  const { ana, app, base, channelId, post, view } = await openGame<CityView>('city', 'Varanda', 'ana')
  app.random = mulberry32(3)
  await post(ana, '/start')
  app.clock.advance(60 * 60_000)
  const { phase, players } = await view(ana)
  expect([phase, players.length]).toEqual(['end', 6])
  expect(players[0]).not.toMatchObject({ cause: 'night', outDay: 1 })
  await ana.call('DELETE', base)
  expect(callers(app, channelId)).toHaveLength(4)
})
