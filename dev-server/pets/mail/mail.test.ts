import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { missionGoalText } from '#shared/pet/letters/goals.ts'
import { MISSION_TEMPLATES } from '#shared/pet/letters/missions.ts'
import type { Mailbox, MissionDeal } from '#shared/pet/mail.ts'
import { mulberry32 } from '#shared/random.ts'
import { openDemo } from '../../test-client.ts'
import { charge, purseOf } from '../../wallet/wallet.ts'
import { countForMissions } from '../hooks.ts'
import { DAY, MINUTE } from '../numbers.ts'
import { activePet } from '../pet.ts'
import { deliver } from './mailbox.ts'
import { OFFERS } from './offers.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  demo.server.app.clock.hold()
  demo.server.app.random = mulberry32(7)
})
afterEach(() => demo.close())

const mailbox = async (): Promise<Mailbox> => (await demo.bruno.call('GET', '/pets/@me/mail')).body
const send = (kind: string) => deliver(demo.server.app, activePet(demo.server.app, demo.bruno.id), kind)!
const answer = (id: string, word: string) => demo.bruno.call('POST', `/pets/@me/mail/${id}/${word}`, {})
const coins = () => purseOf(demo.server.app, demo.bruno.id)!.coins

test('every offer can be accepted, and only once', async () => {
  activePet(demo.server.app, demo.bruno.id).inventory.push('espiritos')
  for (const kind of Object.keys(OFFERS)) {
    const { id } = send(kind)
    const { body } = await answer(id, 'accept')
    expect([kind, body.mail.letters[0].state, body.pet.coins]).toEqual([kind, 'accepted', coins()])
    expect((await answer(id, 'accept')).status).toBe(409)
  }
})

test('too few coins leave the offer open, and a piece that is gone costs nothing', async () => {
  const { app } = demo.server
  const [one, other] = [send('tobias-acessorio'), send('tobias-acessorio')]
  other.deal = one.deal
  await answer(one.id, 'accept')
  const before = coins()
  expect((await answer(other.id, 'accept')).body.mail.letters[0].state).toBe('gone')
  expect(coins()).toBe(before)
  charge(app, demo.bruno.id, before)
  const kit = send('bambu-kit')
  expect((await answer(kit.id, 'accept')).status).toBe(409)
  expect(kit.state).toBe('open')
})

test('letters come with time up to five open ones, offers expire, and a story goes on', async () => {
  const { clock } = demo.server.app
  await answer(send('coruja-cortesia').id, 'accept')
  clock.advance(MINUTE)
  const [sequel] = (await mailbox()).letters
  expect(sequel.kind).toBe('coruja-engano')
  const tell = vi.spyOn(demo.server.app.gateway, 'send')
  clock.advance(3 * DAY)
  const { letters } = await mailbox()
  expect(letters.filter(({ state }) => state === 'open')).toHaveLength(5)
  expect(tell.mock.calls.filter(([, event]) => event === 'PET_MAIL')).toHaveLength(1)
  expect((await answer(sequel.id, 'accept')).body.error.message).toBe('Essa proposta já expirou')
})

test('each mission of the letters comes, and its goal can be told', () => {
  for (const kind of Object.keys(MISSION_TEMPLATES)) {
    const { deal } = send(kind)
    expect([kind, missionGoalText(deal as MissionDeal)]).toEqual([
      kind,
      expect.not.stringMatching(/indicada|de cassino/),
    ])
  }
})

test('a mission counts its own goal from its acceptance to its deadline, and pays once', async () => {
  const { app } = demo.server
  const [visit, games] = [send('missao-visita'), send('missao-minijogos')]
  countForMissions(app, demo.bruno.id, 'visit_target', 1, visit.match)
  await answer(visit.id, 'accept')
  await answer(games.id, 'accept')
  countForMissions(app, demo.bruno.id, 'visit_target', 1, 'somebody else')
  expect((await answer(visit.id, 'claim')).status).toBe(409)
  countForMissions(app, demo.bruno.id, 'visit_target', 1, visit.match)
  const before = coins()
  await answer(visit.id, 'claim')
  await answer(visit.id, 'claim')
  expect(coins()).toBe(before + 25)
  app.clock.advance(DAY)
  countForMissions(app, demo.bruno.id, 'minigame_wins', 3)
  expect(games.state).toBe('failed')
})
